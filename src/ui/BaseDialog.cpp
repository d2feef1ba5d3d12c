#include "BaseDialog.h"

#include "DialogManager.h"
#include "engine/object/Register.h"

COMPONENT(BaseDialog)

Value BaseDialog::GetParameter(const std::string& key) const {
    auto* value = parameters.Find(key);
    return value ? *value : Value();
}

void BaseDialog::Close() { DialogManager::Instance().DestroyDialog(this); }

void BaseDialog::CancelHide() {
    if (mHideTimer > 0) RemoveScheduler(mHideTimer);
    mHideTimer = -1;
}

void BaseDialog::SetDestroy(bool destroy) {
    isDestroy = destroy;
    CancelHide();
}

void BaseDialog::Hide(float delay) {
    CancelHide();
    if (delay > 0) mHideTimer = StartSchedulerOnce(On(this, [this] { SetActive(false); }), delay);
}

void BaseDialog::Show() {
    CancelHide();
    SetActive(true);
}
