#pragma once
// Opens and closes every dialog. A dialog is known by the path of its template, which bears the name of its class; each
// is open at most once. They are made one at a time, in the order of the requests, and lie above each other in the
// order of their making.

#include "BaseDialog.h"

namespace engine {
class Prefab;
}

class DialogManager : public Component, public SingleComponent<DialogManager> {
  public:
    // Answers true once the dialog is open; false when this call opens none.
    void CreateDialog(const std::string& dialogRes, Parameters parameters = {},
                      Action<bool> completeCallback = nullptr);
    bool DestroyDialog(BaseDialog* baseDialog);
    // Also calls off a dialog that is still to be made. False when there is neither.
    bool DestroyDialog(const std::string& dialogRes);
    void DestroyAllDialog(const std::vector<std::string>& exceptArr = {});

    // The topmost dialog, if the back key may close it.
    BaseDialog* GetTopDialog();
    bool IsDialogExist() const { return !createdDialogs.empty() || !mCreatingDialog.empty(); }
    bool IsDialogExist(const std::string& dialogRes) const;
    // Something lies over it, or is about to: another dialog, or a question.
    bool IsCovered(const BaseDialog& dialog) const;
    bool IsExistFullSceenDialog() const;  // one that covers the screen is open, hidden or not
    bool IsExitFullScreenDialog() const;  // … and active
    void ShowAllDialog();
    void HideAllDialog();

    void AddTipDialog(const std::string& content);  // a toast; it translates itself
    void ShowTip(const std::string& content);       // the single tip in the middle
    void AddPopDialog(const std::string& content, Action<> cbOK, Action<> cbCancel, bool destroys = false);
    bool AddLoadingCricle(float delay);  // false: it is on already
    void RemoveLoadingCricle();

  private:
    struct Request {
        std::string dialogRes;
        Parameters parameters;
        Action<bool> completeCallback;
    };
    // Shared, so that a request that was called off differs from a later one for the same dialog.
    using RequestRef = std::shared_ptr<const Request>;

    engine::Task<> WaitTurn(RequestRef request);
    engine::Task<> Make(RequestRef request);
    BaseDialog* Place(const Request& request, const std::shared_ptr<const Prefab>& prefab);
    BaseDialog* Open(const std::string& dialogRes) const;
    RequestRef Requested(const std::string& dialogRes) const;
    bool IsWaiting(const RequestRef& request) const;
    std::vector<BaseDialog*> Stack() const;  // the lowest first, those being closed included

    OrderedMap<std::string, Ref<BaseDialog>> createdDialogs;  // open and not being closed
    std::vector<RequestRef> mCreatingDialog;                  // the first is being made
};
