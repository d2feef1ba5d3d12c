// The documents that a player has to agree to. The opener hears only of a yes.

#include "actions/Answers.h"
#include "engine/object/Object.h"
#include "engine/object/Register.h"
#include "platform/SDKManager.h"
#include "ui/BaseDialog.h"

class PrivacyDialog : public BaseDialog {
  public:
    void ButtonClick(std::string name) {
        if (name == "Agree") {
            if (!mObjectSelect->IsActive()) return ApiHelper::Tip("请确认已阅读并同意完整版");
            // Before it leaves: a wheel that turns by then stays.
            GetParameter("callback").Get<Action<>>({})();
            Close();
        } else if (name == "Select") {
            mObjectSelect->SetActive(!mObjectSelect->IsActive());
        } else if (name == "Privacy") {
            SDKManager::Instance().OpenPersonalPrivacySettingWindow();
        } else if (name == "UserProtocol") {
            SDKManager::Instance().OpenUserProtocol();
        }
    }
    FIELDS(mObjectSelect)
    HANDLERS(ButtonClick)

  private:
    Ref<Object> mObjectSelect;  // the tick
};
COMPONENT(PrivacyDialog)
