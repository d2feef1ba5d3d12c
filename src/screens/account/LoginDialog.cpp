// Lets the player in: at once when a kind of login is known from last time, else after a choice and, where there are
// documents to agree to, after a yes.

#include "core/Constant.h"
#include "core/GameSettings.h"
#include "core/PlayerPrefsEx.h"
#include "engine/object/Object.h"
#include "engine/object/Register.h"
#include "platform/DataAnalyticsManager.h"
#include "ui/BaseDialog.h"
#include "ui/DialogManager.h"
#include "ui/LoadingComponent.h"

class LoginDialog : public BaseDialog {
  public:
    void Started() override;

    FIELDS(mChoices)
    HANDLERS(ButtonClick)

  private:
    void ButtonClick(std::string loginType);
    void LoggedIn(const std::string& loginType);

    Ref<Object> mChoices;
};
COMPONENT(LoginDialog)

void LoginDialog::Started() {
    std::string known = PlayerPrefsEx::GetString(Constant::KEY_LAST_LOGIN_TYPE, "");
    if (!known.empty()) return LoggedIn(known);
    LoadingComponent::Instance().HideProgress();
    mChoices->SetActive(true);
}

void LoginDialog::ButtonClick(std::string loginType) {
    static constexpr char kAgreed[] = "KEY_PRIVACY_AGREED";
    if (!GameSettings::Instance().SHOW_PERSONALPRIVACY || PlayerPrefsEx::HasKey(kAgreed)) return LoggedIn(loginType);
    Action<> agreed = On(this, [=, this] {
        PlayerPrefsEx::SetInt(kAgreed, 1);
        LoggedIn(loginType);
    });
    DialogManager::Instance().CreateDialog(Constant::PrivacyDialog, {{"CallBack", agreed}});
}

void LoginDialog::LoggedIn(const std::string& loginType) {
    DataAnalyticsManager::Login(loginType, "开始", "");
    PlayerPrefsEx::SetString(Constant::KEY_LAST_LOGIN_TYPE, loginType);
    DataAnalyticsManager::Login(loginType, "成功", "");
    GetParameter("callback").Get<Action<>>()();
    DialogManager::Instance().DestroyDialog(this);
}
