// Lets the player in: silently when a kind of login is known from last time, else after a choice and, where there are
// documents to agree to, after a yes.

#include "actions/Answers.h"
#include "core/Constant.h"
#include "core/Dialogs.h"
#include "core/GameSettings.h"
#include "core/PlayerPrefsEx.h"
#include "engine/object/Object.h"
#include "engine/object/Register.h"
#include "platform/SDKManager.h"
#include "ui/BaseDialog.h"
#include "ui/DialogManager.h"
#include "ui/LoadingComponent.h"

// Started picks the path: a stored login type goes to LoginAsLastTime, none to ShowLogin. A tap on
// a login button passes through AgreeAndLogin, which may open the privacy dialog first, to
// ExecLogin. Both tasks replace the choice with a waiting circle and end either in Finish, which
// calls the opener back and destroys the dialog, or in ShowLogin again.
class LoginDialog : public BaseDialog {
  public:
    void Started() override;

    FIELDS(mLoginRoot, mFacebook, mPrivacy)
    HANDLERS(ButtonClick)

  private:
    void ButtonClick(std::string name);
    void ShowLogin();
    void HideLogin();
    void AgreeAndLogin(const std::string& loginType);
    Task<> ExecLogin(std::string loginType);
    Task<> LoginAsLastTime(std::string loginType);
    void Finish();

    Ref<Object> mLoginRoot;  // the choice
    Ref<Object> mFacebook;   // its button
    Ref<Object> mPrivacy;    // what leads to the privacy policy
};
COMPONENT(LoginDialog)

void LoginDialog::Started() {
    mFacebook->SetActive(SDKManager::Instance().HasFacebookLogin());
    mPrivacy->SetActive(GameSettings::Instance().SHOW_PERSONALPRIVACY);
    std::string lastLoginType = PlayerPrefsEx::GetString(Constant::KEY_LAST_LOGIN_TYPE, "");
    if (lastLoginType.empty())
        ShowLogin();
    else
        LoginAsLastTime(lastLoginType);
}

void LoginDialog::ShowLogin() {
    LoadingComponent::Instance().HideProgress();
    LoadingComponent::Instance().ShowTip(false);  // it lies where the choice does
    mLoginRoot->SetActive(true);
    DialogManager::Instance().RemoveLoadingCricle();
}

// The circle added here is removed in ShowLogin or Finish, so a login attempt has to end in one of
// the two.
void LoginDialog::HideLogin() {
    mLoginRoot->SetActive(false);
    DialogManager::Instance().AddLoadingCricle(0);
}

void LoginDialog::ButtonClick(std::string name) {
    if (name == "Guest")
        AgreeAndLogin("guest");
    else if (name == "Facebook")
        AgreeAndLogin("facebook");
    else if (name == "privacy")
        SDKManager::Instance().OpenPersonalPrivacySettingWindow();
}

void LoginDialog::AgreeAndLogin(const std::string& loginType) {
    static constexpr char kAgreed[] = "KEY_PRIVACY_AGREED";
    // The mere presence of the key counts as agreement, whatever its value. It is written only
    // when the privacy dialog calls back, so a player who leaves that without a yes is asked
    // again.
    if (!GameSettings::Instance().SHOW_PERSONALPRIVACY || PlayerPrefsEx::HasKey(kAgreed)) {
        ExecLogin(loginType);
        return;
    }
    Action<> agreed = On(this, [=, this] {
        PlayerPrefsEx::SetInt(kAgreed, 1);
        ExecLogin(loginType);
    });
    DialogManager::Instance().CreateDialog(Constant::PrivacyDialog, {{"callback", agreed}});
}

Task<> LoginDialog::ExecLogin(std::string loginType) {
    HideLogin();
    auto trying = SDKManager::Instance().ExecLogin(loginType);
    bool isLoggedIn = co_await trying;
    if (isLoggedIn) {
        Finish();
    } else {
        ShowLogin();
        ApiHelper::Tip("登录失败，请稍后再试");
    }
}

// Unlike ExecLogin this shows no tip when it fails: the choice simply comes back.
Task<> LoginDialog::LoginAsLastTime(std::string loginType) {
    HideLogin();
    auto& sdk = SDKManager::Instance();
    auto login = sdk.KeepLoggingIn(loginType);
    // Either condition ends the wait, so a login still under way does not hold the player up once
    // the game may start without the server.
    auto isOver = [login, &sdk] { return login.Done() || sdk.StartsWithoutServer(); };
    auto waiting = sdk.AwaitServer(isOver);
    co_await waiting;
    // Whoever gave no account needs a record to play on without.
    if (sdk.Logined().Done() || sdk.StartsWithoutServer())
        Finish();
    else
        ShowLogin();
}

void LoginDialog::Finish() {
    LoadingComponent::Instance().ShowTip(true);
    DialogManager::Instance().RemoveLoadingCricle();
    // The callback is one of this dialog's own parameters, so it is called before the dialog is
    // destroyed.
    GetParameter("callback").Get<Action<>>()();
    DialogManager::Instance().DestroyDialog(this);
}
