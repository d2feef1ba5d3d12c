/*
 * Turns a failure of the store into a dialog with a text for its kind and two ways on, which the
 * caller passes in. For an unreadable save, Ask changes what the two buttons do. TellOfDamage
 * reports a damaged file that was put aside.
 */
#include "SaveTrouble.h"

#include "Constant.h"
#include "PlayerPrefsEx.h"
#include "StaticData/StaticTranslationText.h"
#include "ui/PopComponent.h"

namespace SaveTrouble {

namespace {

std::string Explain(StoreFailure::Kind kind) {
    switch (kind) {
        case StoreFailure::InUse:
            return "游戏已在运行。请先关闭它，再点确定。";
        case StoreFailure::Unreadable:
            return "存档无法读取。要重新开始游戏吗？旧存档文件会保留。点取消会再试一次。";
        case StoreFailure::TooNew:
            return "应用版本号过低，请更新应用";
        // Leaves the switch for the general text, which also serves a kind without a case.
        case StoreFailure::Unwritable:
            break;
    }
    return "无法保存游戏。请检查存储空间和存档文件夹的权限，然后点确定重试。";
}

}  // namespace

void Ask(const StoreFailure& failure, Action<> again, Action<> later) {
    LogError(failure.what());
    if (failure.kind == StoreFailure::Unreadable) {
        // Cancel now means trying again, and the caller's own `later` is dropped. This must come
        // before `again` is wrapped, or cancelling would start the game anew as well.
        later = again;
        again = Always([again] {
            Guard([] { PlayerPrefsEx::StartAnew(Constant::KEY_USER_SAVE_DATA); });
            again();
        });
    }
    PopComponent::Instance().AddPopDialog(Translated(Explain(failure.kind)), again, later);
}

void TellOfDamage(Action<> read) {
    std::string copy = PlayerPrefsEx::TakeDamagedCopy();
    if (copy.empty()) return read();
    // If the save's key is there, progress was recovered; if not, the game begins from nothing.
    std::string text = PlayerPrefsEx::HasKey(Constant::KEY_USER_SAVE_DATA)
                           ? "存档曾损坏，游戏进度已恢复。旧存档文件已保留："
                           : "存档已损坏，无法读取，游戏将重新开始。旧存档文件已保留：";
    PopComponent::Instance().AddPopDialog(Translated(text) + "\n" + copy.substr(copy.find_last_of("/\\") + 1), read,
                                          nullptr);
}

}  // namespace SaveTrouble
