#include "SDKManager.h"

#include "DataAnalyticsManager.h"
#include "SDKInterfaceDefault.h"
#include "SDKInterfaceKavo.h"
#include "core/Constant.h"
#include "core/PlayerPrefsEx.h"
#include "engine/Engine.h"
#include "engine/object/Register.h"
#include "sdk/KavoSettings.h"

COMPONENT(SDKManager)

void SDKManager::Created() {
    if (KavoGameSDK_Core::KavoSettings::Instance().ServerUrl.empty())
        mSDKInterface = std::make_unique<SDKInterfaceDefault>();
    else
        mSDKInterface = std::make_unique<SDKInterfaceKavo>();
    mSDKInterface->OnGameAwake();
    KeepAlive(object);
}

void SDKManager::Login(const std::string& loginType, const Action<bool, std::string>& callback) {
    auto answered = [=, this](bool isLoggedIn, const std::string& text) {
        if (isLoggedIn) mLogined.Complete();
        callback(isLoggedIn, text);
    };
    mSDKInterface->Login(loginType, On(this, answered));
}

void SDKManager::GiveServerTime() {
    mIsServerLate = false;
    RemoveScheduler(mServerTime);
    mServerTime = StartSchedulerOnce(On(this, [this] { mIsServerLate = true; }), 5);
}

Task<bool> SDKManager::ExecLogin(std::string loginType) {
    GiveServerTime();
    return TryLogin(loginType);
}

Task<bool> SDKManager::TryLogin(std::string loginType) {
    DataAnalyticsManager::Login(loginType, "开始", "");
    Task<bool> answer;
    std::string trouble;
    Login(loginType, On(this, [&trouble, answer](bool isLoggedIn, const std::string& text) {
              if (!isLoggedIn) trouble = text;
              answer.Complete(isLoggedIn);
          }));
    bool isLoggedIn = co_await answer;
    if (isLoggedIn) {
        PlayerPrefsEx::SetString(Constant::KEY_LAST_LOGIN_TYPE, loginType);
        OnLogined();
        DataAnalyticsManager::Login(loginType, "成功", "");
    } else {
        DataAnalyticsManager::Login(loginType, "失败", "登录失败:" + trouble);
    }
    co_return isLoggedIn;
}

Task<> SDKManager::KeepLoggingIn(std::string loginType) {
    GiveServerTime();
    for (int failures = 1;; ++failures) {
        auto trying = TryLogin(loginType);
        bool isLoggedIn = co_await trying;
        if (isLoggedIn) co_return;
        float pause = RetryPause(failures);
        LogWarning(fmt::format("登录失败，{}s之后重试", pause));
        co_await Seconds(pause);
    }
}

bool SDKManager::StartsWithoutServer() const {
    return mIsServerLate && PlayerPrefsEx::HasKey(Constant::KEY_USER_SAVE_DATA);
}

float SDKManager::RetryPause(int failures) {
    static constexpr float kPauses[] = {0.2f, 1, 5, 30};
    return kPauses[std::clamp(failures, 1, 4) - 1];
}
