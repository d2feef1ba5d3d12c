#include "BaseDialog.h"

#include <strings.h>

#include "DialogManager.h"
#include "engine/input/Input.h"
#include "engine/object/Register.h"

COMPONENT(BaseDialog)

Value BaseDialog::GetParameter(const std::string& key) const {
    // One written with other capitals is the same: callBack, callback.
    for (auto& [name, value] : parameters)
        if (strcasecmp(name.c_str(), key.c_str()) == 0) return mUnread.erase(name), value;
    mMissed.insert(key);
    return {};
}

void BaseDialog::SetParameter(Parameters map) {
    parameters = std::move(map);
    mMissed.clear();
    mUnread.clear();
    for (auto& [name, value] : parameters) mUnread.insert(name);
}

void BaseDialog::Close() { DialogManager::Instance().DestroyDialog(this); }

void BaseDialog::CancelHide() {
    if (mHideTimer > 0) RemoveScheduler(mHideTimer);
    mHideTimer = -1;
}

void BaseDialog::SetDestroy(bool destroy) {
    // One may be left out, and one may matter only after a tap. Both at once is a slip in a name.
    if (destroy && !isDestroy && !mMissed.empty() && !mUnread.empty())
        LogError(fmt::format("{} looked for the parameter {} in vain, and nobody read {}", Type().name,
                             fmt::join(mMissed, ", "), fmt::join(mUnread, ", ")));
    if (destroy && !isDestroy) Input::Instance().Pause(0.3);  // so long it takes to leave
    isDestroy = destroy;
    CancelHide();
}

Task<> BaseDialog::WhenOnTop(Action<> call) {
    auto isCovered = [this] { return DialogManager::Instance().IsCovered(*this); };
    auto isOnTop = [=] { return !isCovered(); };
    while (true) {
        call();
        co_await Until(isCovered);
        co_await Until(isOnTop);
    }
}

void BaseDialog::Hide(float delay) {
    CancelHide();
    if (delay > 0) mHideTimer = After(delay, [this] { SetActive(false); });
}

void BaseDialog::Show() {
    CancelHide();
    SetActive(true);
}
