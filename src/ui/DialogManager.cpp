#include "DialogManager.h"

#include <algorithm>

#include "DialogActionComponent.h"
#include "LoadingCricleComponent.h"
#include "PopComponent.h"
#include "TipComponent.h"
#include "core/CommonEventType.h"
#include "core/MessageManager.h"
#include "core/ResourceManager.h"
#include "engine/object/Prefab.h"
#include "engine/object/Register.h"

COMPONENT(DialogManager)

namespace {
// "Dialog/Shop/ShopDialog.prefab" is made of the class ShopDialog.
std::string ClassName(const std::string& dialogRes) {
    std::string_view name = Stem(dialogRes);
    return std::string(name.substr(name.rfind('/') + 1));
}
}  // namespace

// --- Opening

void DialogManager::CreateDialog(const std::string& dialogRes, Parameters parameters, Action<bool> completeCallback) {
    if (dialogRes.empty()) {
        LogError("无效的界面：" + dialogRes);
        return completeCallback(false);
    }
    if (IsCreating(dialogRes)) {
        LogError("界面已在创建中，请勿重复创建:" + dialogRes);
        return completeCallback(false);
    }
    if (BaseDialog* dialog = Open(dialogRes)) {
        LogError("界面已存在，请勿重复创建:" + dialogRes);
        dialog->object->SetLast();
        dialog->SetParameter(std::move(parameters));
        dialog->Show();  // it may have been hidden under another one
        return completeCallback(false);
    }
    mCreatingDialog.push_back(dialogRes);
    WaitTurn(dialogRes, std::move(parameters), completeCallback);
}

Task<> DialogManager::WaitTurn(std::string dialogRes, Parameters parameters, Action<bool> completeCallback) {
    for (int waited = 1; !mCreatingDialog.empty() && mCreatingDialog.front() != dialogRes; ++waited) {
        if (waited % 11 == 0) LogWarning("正在等待上一个界面创建完成...");
        co_await NextFrame();
    }
    // Called off meanwhile: nobody is told.
    if (IsCreating(dialogRes)) Make(dialogRes, std::move(parameters), completeCallback);
}

Task<> DialogManager::Make(std::string dialogRes, Parameters parameters, Action<bool> completeCallback) {
    AddLoadingCricle(0.5f);
    auto loading = ResourceManager::LoadResourceAsync<Prefab>(dialogRes);
    auto prefab = co_await loading;
    BaseDialog* dialog = nullptr;
    if (!IsCreating(dialogRes)) LogWarning("界面已被删除，取消创建:" + dialogRes);
    else if (!prefab) LogError("界面预制体加载失败:" + dialogRes);
    // Whatever fails in there, the next dialog gets its turn.
    else Guard([&] { dialog = Place(dialogRes, prefab, std::move(parameters)); });

    if (dialog) {
        Guard([&] { completeCallback(true); });
        MessageManager::Instance().EmitMessage(CommonEventType::COMMON_DIALOG_CHANGED);
    }
    RemoveLoadingCricle();
    Leave(dialogRes);
    if (!dialog) completeCallback(false);
}

BaseDialog* DialogManager::Place(const std::string& dialogRes, const std::shared_ptr<const Prefab>& prefab,
                                 Parameters parameters) {
    Object* made = Instantiate(prefab, object);
    BaseDialog* dialog = nullptr;
    for (auto* component : made->Components())
        if (component->Type().name == ClassName(dialogRes)) dialog = dynamic_cast<BaseDialog*>(component);
    if (!dialog) {
        LogError("界面控制脚本获取失败:" + dialogRes);
        Destroy(made);
        return nullptr;
    }
    dialog->SetParameter(std::move(parameters));
    createdDialogs[dialogRes] = dialog;
    if (dialog->mHideLowerDialog)
        for (auto* lower : Stack())
            if (lower != dialog && !lower->GetDestroy() && lower->mHideEnable) lower->Hide(0.5f);
    LogInfo("创建界面:" + dialogRes);
    return dialog;
}

bool DialogManager::IsCreating(const std::string& dialogRes) const {
    return std::find(mCreatingDialog.begin(), mCreatingDialog.end(), dialogRes) != mCreatingDialog.end();
}

void DialogManager::Leave(const std::string& dialogRes) { std::erase(mCreatingDialog, dialogRes); }

// --- Closing

bool DialogManager::DestroyDialog(BaseDialog* baseDialog) {
    if (!baseDialog) return true;
    std::string dialogRes;
    for (auto& [path, dialog] : createdDialogs)
        if (dialog == baseDialog) dialogRes = path;
    if (dialogRes.empty()) LogWarning("界面不存在");
    createdDialogs.erase(dialogRes);
    baseDialog->SetDestroy(true);
    LogInfo("销毁界面:" + dialogRes);

    Ref<Object> closed = baseDialog->object;
    Action<> gone = Always([closed] {
        Destroy(closed.get());
        MessageManager::Instance().EmitMessage(CommonEventType::COMMON_DIALOG_CHANGED);
    });
    if (auto* animation = closed->Get<DialogActionComponent>()) animation->DialogOut(gone);
    else gone();

    // What lies beneath shows again, down to the next one that covers the screen.
    auto stack = Stack();
    for (size_t i = stack.size(); i-- > 0;) {
        if (stack[i]->GetDestroy()) continue;
        stack[i]->Show();
        if (stack[i]->mHideLowerDialog) break;
    }
    return true;
}

bool DialogManager::DestroyDialog(const std::string& dialogRes) {
    if (BaseDialog* dialog = Open(dialogRes)) return DestroyDialog(dialog);
    if (!IsCreating(dialogRes)) {
        LogError("界面不存在:" + dialogRes);
        return false;
    }
    Leave(dialogRes);
    LogInfo("销毁界面:" + dialogRes);
    return true;
}

void DialogManager::DestroyAllDialog(const std::vector<std::string>& exceptArr) {
    auto open = createdDialogs;
    for (auto& [path, dialog] : open)
        if (std::find(exceptArr.begin(), exceptArr.end(), path) == exceptArr.end()) DestroyDialog(dialog.get());
}

// --- Questions

BaseDialog* DialogManager::Open(const std::string& dialogRes) const {
    auto* dialog = createdDialogs.Find(dialogRes);
    return dialog ? dialog->get() : nullptr;
}

std::vector<BaseDialog*> DialogManager::Stack() const {
    std::vector<BaseDialog*> stack;
    for (auto* child : object->Children())
        if (auto* dialog = child->Get<BaseDialog>()) stack.push_back(dialog);
    return stack;
}

BaseDialog* DialogManager::GetTopDialog() {
    auto stack = Stack();
    return !stack.empty() && stack.back()->mBackCloseEnable ? stack.back() : nullptr;
}

bool DialogManager::IsDialogExist(const std::string& dialogRes) const {
    return Open(dialogRes) || IsCreating(dialogRes);
}

bool DialogManager::IsExistFullSceenDialog() const {
    return std::any_of(createdDialogs.begin(), createdDialogs.end(),
                       [](auto& open) { return open.second && open.second->mHideLowerDialog; });
}

bool DialogManager::IsExitFullScreenDialog() const {
    return std::any_of(createdDialogs.begin(), createdDialogs.end(), [](auto& open) {
        return open.second && open.second->mHideLowerDialog && open.second->object->IsActive();
    });
}

void DialogManager::ShowAllDialog() {
    for (auto& [path, dialog] : createdDialogs)
        if (dialog) dialog->SetActive(true);
}

void DialogManager::HideAllDialog() {
    for (auto& [path, dialog] : createdDialogs)
        if (dialog) dialog->SetActive(false);
}

// --- The overlays

void DialogManager::AddTipDialog(const std::string& content) { TipComponent::Instance().AddTip(content); }
void DialogManager::ShowTip(const std::string& content) { TipComponent::Instance().ShowTip(content); }
void DialogManager::AddPopDialog(const std::string& content, Action<> cbOK, Action<> cbCancel) {
    PopComponent::Instance().AddPopDialog(content, cbOK, cbCancel);
}
void DialogManager::AddLoadingCricle(float delay) { LoadingCricleComponent::Instance().AddLoadingCricle(delay); }
void DialogManager::RemoveLoadingCricle() { LoadingCricleComponent::Instance().RemoveLoadingCricle(); }
