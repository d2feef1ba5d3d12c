/*
 * Opens dialogs in turn, keeps track of them and closes them. CreateDialog queues a request,
 * WaitTurn holds it until it stands first, and Make loads the prefab, has Place build the dialog
 * and frees the queue. createdDialogs finds an open dialog by path, while the order of child
 * objects says which lies on top. A closing dialog leaves the map at once but stays a child until
 * its animation ends. Taking a request out of the queue calls it off, so WaitTurn and Make check
 * for it before going on.
 */
#include "DialogManager.h"

#include <algorithm>

#include "DialogActionComponent.h"
#include "LoadingCricleComponent.h"
#include "PopComponent.h"
#include "TipComponent.h"
#include "core/CommonEventType.h"
#include "core/MessageManager.h"
#include "core/ResourceManager.h"
#include "engine/assets/Pages.h"
#include "engine/controls/Panel.h"
#include "engine/input/Input.h"
#include "engine/object/Prefab.h"
#include "engine/object/Register.h"

COMPONENT(DialogManager)

namespace {
// "Dialog/Shop/ShopDialog.prefab" is made of the class ShopDialog.
std::string ClassName(const std::string& dialogRes) {
    std::string_view name = Stem(dialogRes);
    // Without a slash rfind gives npos, and npos + 1 wraps round to 0, so the whole name stays.
    return std::string(name.substr(name.rfind('/') + 1));
}
}  // namespace

// --- Opening

void DialogManager::CreateDialog(const std::string& dialogRes, Parameters parameters, Action<bool> completeCallback) {
    if (dialogRes.empty()) {
        LogError("无效的界面：" + dialogRes);
        return completeCallback(false);
    }
    if (Requested(dialogRes)) {
        LogError("界面已在创建中，请勿重复创建:" + dialogRes);
        return completeCallback(false);
    }
    if (BaseDialog* dialog = Open(dialogRes)) {
        LogError("界面已存在，请勿重复创建:" + dialogRes);
        // No second copy is made: the open dialog moves to the top and gets the new parameters.
        // The callback still hears false, as nothing was created.
        dialog->object->SetLast();
        dialog->SetParameter(std::move(parameters));
        dialog->Show();  // it may have been hidden under another one
        return completeCallback(false);
    }
    auto request =
        std::make_shared<const Request>(Request{dialogRes, std::move(parameters), std::move(completeCallback)});
    mCreatingDialog.push_back(request);
    WaitTurn(request);
}

DialogManager::RequestRef DialogManager::Requested(const std::string& dialogRes) const {
    for (auto& request : mCreatingDialog)
        if (request->dialogRes == dialogRes) return request;
    return nullptr;
}

// Compares the request itself and not its path, so one that was called off isn't mistaken for a
// later one for the same dialog.
bool DialogManager::IsWaiting(const RequestRef& request) const {
    return std::find(mCreatingDialog.begin(), mCreatingDialog.end(), request) != mCreatingDialog.end();
}

Task<> DialogManager::WaitTurn(RequestRef request) {
    // IsWaiting must be asked first: it ends the wait of a request called off, and it proves that
    // the queue isn't empty before front() is read. The warning comes at every eleventh pass.
    for (int waited = 1; IsWaiting(request) && mCreatingDialog.front() != request; ++waited) {
        if (waited % 11 == 0) LogWarning("正在等待上一个界面创建完成...");
        co_await NextFrame();
    }
    // It was called off: nobody is told.
    if (IsWaiting(request)) Make(request);
}

Task<> DialogManager::Make(RequestRef request) {
    // Each way out of this coroutine has its own RemoveLoadingCricle to match this.
    AddLoadingCricle(0.5f);
    auto loading = ResourceManager::LoadResourceAsync<Prefab>(request->dialogRes);
    auto prefab = co_await loading;
    BaseDialog* dialog = nullptr;
    // The request may have been withdrawn while the prefab was loading.
    if (!IsWaiting(request))
        LogWarning("界面已被删除，取消创建:" + request->dialogRes);
    else if (!prefab)
        LogError("界面预制体加载失败:" + request->dialogRes);
    // Whatever fails in there, the next dialog gets its turn.
    else
        Guard([&] { dialog = Place(*request, prefab); });

    if (!dialog) {
        RemoveLoadingCricle();
        // Without this the failed request would stay first and hold up all those behind it.
        std::erase(mCreatingDialog, request);
        request->completeCallback(false);
        co_return;
    }
    // It comes into sight, and takes taps, when all that it shows is ready.
    Ref<Panel> panel = dialog->object->AsPanel();
    panel->rehearses = true;
    Input::Instance().Pause();
    ExpectPictures();
    // Guarded like Place, so that an error in the opener's callback doesn't keep the request in
    // the queue.
    Guard([&] { request->completeCallback(true); });
    MessageManager::Instance().EmitMessage(CommonEventType::COMMON_DIALOG_CHANGED);
    // Done before the waits below: the next dialog may start loading while this one still gets its
    // pictures ready.
    std::erase(mCreatingDialog, request);
    if (panel && !PicturesAreReady()) {
        // Making it was enough for one frame: its texts and pictures are the next one's work.
        float alpha = std::exchange(panel->alpha, 0.f);
        co_await NextFrame();
        // The dialog may have been closed during the wait, so the panel is checked again before
        // its old alpha is put back.
        if (panel) panel->alpha = alpha;
        ExpectPictures();
    }
    // Until then no tap counts, not even when another dialog that closes takes the cover off.
    auto isReady = [] {
        Input::Instance().Pause();
        return PicturesAreReady();
    };
    co_await Until(isReady);
    if (panel) panel->rehearses = false;
    Input::Instance().Pause();
    RemoveLoadingCricle();
}

// Builds the dialog as a child of the manager's object and enters it in the map. Returns null,
// with the new object destroyed again, if no component has the class name taken from the path.
BaseDialog* DialogManager::Place(const Request& request, const std::shared_ptr<const Prefab>& prefab) {
    Object* made = Instantiate(prefab, object);
    BaseDialog* dialog = nullptr;
    for (auto* component : made->Components())
        if (component->Type().name == ClassName(request.dialogRes)) dialog = dynamic_cast<BaseDialog*>(component);
    if (!dialog) {
        LogError("界面控制脚本获取失败:" + request.dialogRes);
        Destroy(made);
        return nullptr;
    }
    dialog->SetParameter(request.parameters);
    createdDialogs[request.dialogRes] = dialog;
    // The lower ones vanish only after half a second, so they remain in view while the new dialog
    // comes in. Those that are closing or don't allow hiding are left alone.
    if (dialog->mHideLowerDialog)
        for (auto* lower : Stack())
            if (lower != dialog && !lower->GetDestroy() && lower->mHideEnable) lower->Hide(0.5f);
    LogInfo("创建界面:" + request.dialogRes);
    return dialog;
}

// --- Closing

bool DialogManager::DestroyDialog(BaseDialog* baseDialog) {
    if (!baseDialog) return true;
    std::string dialogRes;
    // The map is keyed by path, so the path is found by comparing pointers. A dialog that isn't
    // listed gets a warning but is closed all the same.
    for (auto& [path, dialog] : createdDialogs)
        if (dialog == baseDialog) dialogRes = path;
    if (dialogRes.empty()) LogWarning("界面不存在");
    createdDialogs.erase(dialogRes);
    // Has to come before the loop over the stack: the dialog is still a child there, and this mark
    // makes the loop pass over it.
    baseDialog->SetDestroy(true);
    LogInfo("销毁界面:" + dialogRes);

    Ref<Object> closed = baseDialog->object;
    Action<> gone = Always([closed] {
        Destroy(closed.get());
        MessageManager::Instance().EmitMessage(CommonEventType::COMMON_DIALOG_CHANGED);
    });
    // The animation is played only if it is active on screen; a hidden dialog, or one without the
    // component, goes at once.
    auto* animation = closed->GetBelow<DialogActionComponent>();
    if (animation && animation->object->IsActiveInTree())
        animation->DialogOut(gone);
    else
        gone();

    // What lies beneath shows again, down to the next one that covers the screen.
    auto stack = Stack();
    // Runs from the top down and stops after index 0 without going below it. With A, B and C from
    // bottom to top, C closing and B covering the screen, B is shown and A stays hidden.
    for (size_t i = stack.size(); i-- > 0;) {
        if (stack[i]->GetDestroy()) continue;
        stack[i]->Show();
        if (stack[i]->mHideLowerDialog) break;
    }
    return true;
}

// An open dialog is closed; one still in the queue is only called off. False means that the path
// was found in neither place.
bool DialogManager::DestroyDialog(const std::string& dialogRes) {
    if (BaseDialog* dialog = Open(dialogRes)) return DestroyDialog(dialog);
    auto request = Requested(dialogRes);
    if (!request) {
        LogError("界面不存在:" + dialogRes);
        return false;
    }
    // If it is already loading, Make notices this after the load and calls back with false.
    std::erase(mCreatingDialog, request);
    LogInfo("销毁界面:" + dialogRes);
    return true;
}

void DialogManager::DestroyAllDialog(const std::vector<std::string>& exceptArr) {
    // A copy, because DestroyDialog erases from createdDialogs while this loop runs.
    auto open = createdDialogs;
    for (auto& [path, dialog] : open)
        if (std::find(exceptArr.begin(), exceptArr.end(), path) == exceptArr.end()) DestroyDialog(dialog.get());
}

// --- Questions

BaseDialog* DialogManager::Open(const std::string& dialogRes) const {
    auto* dialog = createdDialogs.Find(dialogRes);
    return dialog ? dialog->get() : nullptr;
}

// From bottom to top, as the children lie. Closing dialogs are still among them, so callers that
// don't want those ask GetDestroy.
std::vector<BaseDialog*> DialogManager::Stack() const {
    std::vector<BaseDialog*> stack;
    for (auto* child : object->Children())
        if (auto* dialog = child->Get<BaseDialog>()) stack.push_back(dialog);
    return stack;
}

// What the back key may close. If the topmost dialog doesn't allow it the answer is null, not the
// next one beneath.
BaseDialog* DialogManager::GetTopDialog() {
    auto stack = Stack();
    return !stack.empty() && stack.back()->mBackCloseEnable ? stack.back() : nullptr;
}

bool DialogManager::IsDialogExist(const std::string& dialogRes) const {
    return Open(dialogRes) || Requested(dialogRes);
}

// A pop-up or a dialog still being created counts as lying above, too. Closing dialogs don't, so
// the one beneath is uncovered as soon as the closing begins.
bool DialogManager::IsCovered(const BaseDialog& dialog) const {
    auto stack = Stack();
    std::erase_if(stack, [](auto* other) { return other->GetDestroy(); });
    return PopComponent::Instance().IsOpen() || !mCreatingDialog.empty() || stack.empty() || stack.back() != &dialog;
}

// Counts hidden dialogs as well, unlike IsExitFullScreenDialog, which also wants the object to be
// active.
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
void DialogManager::AddPopDialog(const std::string& content, Action<> cbOK, Action<> cbCancel, bool destroys) {
    PopComponent::Instance().AddPopDialog(content, cbOK, cbCancel, destroys);
}
// DialogOut uses the result to know whether the cover is its own to take off.
bool DialogManager::AddLoadingCricle(float delay) { return LoadingCricleComponent::Instance().AddLoadingCricle(delay); }
void DialogManager::RemoveLoadingCricle() { LoadingCricleComponent::Instance().RemoveLoadingCricle(); }
