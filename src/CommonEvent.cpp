/*
 * Passes on that the game comes to the front, leaves it or quits, first as a message to the game
 * and then to the platform kit, adds up the time played, and finds a taker for the back key.
 * Listeners for that key wait in one list in the single instance; the static functions change it
 * and do nothing while there is no instance. A key press asks the possible takers in a fixed order
 * and stops at the first.
 */
#include "CommonEvent.h"

#include <algorithm>

#include "StaticData/StaticTranslationText.h"
#include "core/CommonEventType.h"
#include "core/MessageManager.h"
#include "core/PlayerPrefsEx.h"
#include "engine/Engine.h"
#include "engine/object/Register.h"
#include "platform/sdk/KavoGame.h"
#include "screens/guide/GuideManager.h"
#include "ui/DialogManager.h"
#include "ui/PopComponent.h"

COMPONENT(CommonEvent)

void CommonEvent::Created() { KeepAlive(object); }

void CommonEvent::Started() {
    mTotalGameTime = PlayerPrefsEx::GetInt(SaveKey_Total_Game_Time, 0);
    // Only full steps count: after 25 seconds the total has grown by 20.
    Every(10, [this] {
        mTotalGameTime += 10;
        PlayerPrefsEx::SetIntLater(SaveKey_Total_Game_Time, mTotalGameTime);
    });
    KavoGameSDK_Core::KavoGame::Instance().gameActive(true);  // the system tells only of those who come back
}

// --- Leaving and coming back. The game is saved by the time these return.

void CommonEvent::OnGameShow() {
    LogInfo("游戏进入前台");
    MessageManager::Instance().EmitMessage(CommonEventType::COMMON_EVENT_TYPE_GAME_SHOW);
    KavoGameSDK_Core::KavoGame::Instance().gameActive(true);
}

void CommonEvent::OnGameHide() {
    LogInfo("游戏进入后台");
    MessageManager::Instance().EmitMessage(CommonEventType::COMMON_EVENT_TYPE_GAME_HIDE);
    KavoGameSDK_Core::KavoGame::Instance().gameActive(false);
}

void CommonEvent::OnGameQuit() {
    LogInfo("游戏进入后台");
    MessageManager::Instance().EmitMessage(CommonEventType::COMMON_EVENT_TYPE_GAME_QUIT);
    KavoGameSDK_Core::KavoGame::Instance().gameActive(false);
}

// --- The back key

void CommonEvent::AddBackKeyListenner(Action<> callback, Object* bindObj) {
    if (!Exists()) return;
    if (!bindObj || !callback) return LogError("AddBackKeyListenner:参数错误");
    auto& list = Instance().mBackKeyListennerList;
    // A callback is kept once, even when it comes with another object; the first object stays its
    // owner.
    if (std::any_of(list.begin(), list.end(), [&](auto& known) { return known.callback == callback; }))
        return LogWarning("AddBackKeyListenner:请勿重复添加监听");
    list.push_back({std::move(callback), bindObj});
}

void CommonEvent::RemoveBackKeyListenner(const Action<>& callback) {
    if (!Exists()) return;
    auto& list = Instance().mBackKeyListennerList;
    std::erase_if(list, [&](auto& known) { return known.callback == callback; });  // there is at most one
}

void CommonEvent::RemoveBackKeyListenner(Object* obj) {
    if (!Exists()) return;
    // Entries whose object is gone go along with those of the given object.
    std::erase_if(Instance().mBackKeyListennerList,
                  [&](auto& known) { return !known.bindObj || known.bindObj == obj; });
}

void CommonEvent::OnBackKeyUp() {
    if (GuideManager::Exists() && GuideManager::Instance().IsGuiding()) return;
    if (PopComponent::Exists() && PopComponent::Instance().IsOpen()) return PopComponent::Instance().Decline();
    auto& dialogs = DialogManager::Instance();
    if (BaseDialog* top = dialogs.GetTopDialog()) return top->Close();
    // Swept before the newest is taken, so that the last entry is one that can still be called.
    std::erase_if(mBackKeyListennerList, [](auto& known) { return !known.bindObj || !known.callback; });
    if (!mBackKeyListennerList.empty()) {
        // A copy, because the listener may remove itself or add another, which would destroy or
        // move the entry while it runs.
        Action<> newest = mBackKeyListennerList.back().callback;
        return newest();
    }
    dialogs.AddPopDialog(Translated("是否退出游戏?"), Always([] { Engine::Instance().Quit(); }), Always([] {}));
}
