/*
 * Picks the platform when the component is created and passes the game's calls to it, so Created
 * has to come before all else. Around logins it adds the retries, the 5 s limit for the server and
 * the change of account. Around the copy in the cloud it counts uploads and deletions, to keep
 * them apart.
 */
#include "SDKManager.h"

#include "DataAnalyticsManager.h"
#include "RemoteDataManager.h"
#include "SDKInterfaceDefault.h"
#include "SDKInterfaceKavo.h"
#include "StaticData/StaticTranslationText.h"
#include "core/Constant.h"
#include "core/GameSettings.h"
#include "core/PlayerPrefsEx.h"
#include "engine/Engine.h"
#include "engine/object/Register.h"
#include "sdk/KavoSettings.h"
#include "sdk/OutsideSdks.h"
#include "ui/DialogManager.h"
#include "ui/LoadingComponent.h"

COMPONENT(SDKManager)

void SDKManager::Created() {
    using TQ::Settings::AD_SHOW_TYPE;
    bool hasPublisher = !KavoGameSDK_Core::KavoSettings::Instance().ServerUrl.empty();
    if (hasPublisher)
        mSDKInterface = std::make_unique<SDKInterfaceKavo>();
    else
        mSDKInterface = std::make_unique<SDKInterfaceDefault>();
    // Advertisements are simulated until there is somebody who shows them.
    auto& ads = GameSettings::Instance().AdShowType;
    // Real stays only with both a publisher and a mediation. The reference changes GameSettings
    // itself, where SDKInterfaceKavo::Init later reads it.
    if (ads == AD_SHOW_TYPE::Real && !(hasPublisher && OutsideSdks::Instance().mediation))
        ads = AD_SHOW_TYPE::Simulation;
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
    // The old timer has to go, or it would cut the new time short: after logins at 0 s and 3 s the
    // server is late at 8 s, not at 5 s.
    RemoveScheduler(mServerTime);
    mServerTime = After(5, [this] { mIsServerLate = true; });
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
              // Written before the Task is completed, as the coroutine reads it once it goes on.
              // Its frame keeps the text alive during the wait.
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
    // Called once for all tries, so the 5 s aren't renewed by each failure.
    GiveServerTime();
    for (int failures = 1;; ++failures) {
        auto trying = TryLogin(loginType);
        bool isLoggedIn = co_await trying;
        if (isLoggedIn) co_return;
        if (mSDKInterface->IsLoginDeclined()) {
            // No answer is to be expected any more, so a player with a save needn't wait for the
            // timer.
            mIsServerLate = true;
            co_return;
        }
        float pause = RetryPause(failures);
        LogWarning(fmt::format("登录失败，{}s之后重试", pause));
        co_await Seconds(pause);
    }
}

Task<> SDKManager::BindAccount(std::string loginType, Action<bool> callback) {
    if (loginType != "facebook" && loginType != "apple") {
        LogWarning("无效的绑定类型：" + loginType);
        co_return;
    }
    // Read before the login, which may replace the account.
    std::string lastAccount = GetAccount(), lastType = PlayerPrefsEx::GetString(Constant::KEY_LAST_LOGIN_TYPE, "");
    Task<bool> answer;
    DialogManager::Instance().AddLoadingCricle(0);
    // Not TryLogin, which would store the new type before the player has agreed.
    Login(loginType, On(this, [answer](bool isLoggedIn, const std::string&) { answer.Complete(isLoggedIn); }));
    bool isBound = co_await answer;
    DialogManager::Instance().RemoveLoadingCricle();
    if (isBound && GetAccount() != lastAccount) {
        auto asking = MayReplaceSave();
        isBound = co_await asking;
        // The login has already changed the account, so the former one is logged in to again. The
        // callback doesn't wait for that.
        if (!isBound) KeepLoggingIn(lastType);
    }
    if (isBound) {
        PlayerPrefsEx::SetString(Constant::KEY_LAST_LOGIN_TYPE, loginType);
        RemoteDataManager::Instance().TakeOverAccount();
    }
    callback(isBound);
}

// The account may have a save already. If nobody can tell, it stays as it is.
Task<bool> SDKManager::MayReplaceSave() {
    Task<bool> answer;
    Action<> replace = Always([answer] { answer.Complete(true); });
    Action<> keep = Always([answer] { answer.Complete(false); });
    mSDKInterface->RequestGameData(On(this, [=](bool isKnown, const std::string& save) {
        // An account known to be empty may be taken at once, and an unknown one is refused. Only a
        // save that was found leads to the question.
        if (!isKnown || save.empty()) return answer.Complete(isKnown);
        DialogManager::Instance().AddPopDialog(Translated("这个账号已有存档，要用当前进度覆盖它吗？"), replace, keep,
                                               true);
    }));
    return answer;
}

bool SDKManager::StartsWithoutServer() const {
    return mIsServerLate && PlayerPrefsEx::HasKey(Constant::KEY_USER_SAVE_DATA);
}

Task<> SDKManager::AwaitServer(std::function<bool()> isOver) {
    auto isLate = [&] { return mIsServerLate || isOver(); };
    co_await Until(isLate);
    // Either condition may have ended the wait. If the start is over, the tip isn't shown.
    if (isOver()) co_return;
    auto& loading = LoadingComponent::Instance();
    std::string tip = loading.SetTip(Translated("服务器没有回应，请检查网络。正在重试…"));
    co_await Until(isOver);
    loading.SetTip(tip);
}

float SDKManager::RetryPause(int failures) {
    static constexpr float kPauses[] = {0.2f, 1, 5, 30};
    // Failures 1, 2 and 3 give 0.2, 1 and 5 s, and from the 4th on it stays at 30 s.
    return kPauses[std::clamp(failures, 1, 4) - 1];
}

Task<> SDKManager::ExecRequestGameData() { return RemoteDataManager::Instance().ExecRequestGameData(); }

void SDKManager::UploadGameData(const std::string& data, const Action<bool>& callback) {
    if (mDeletions > 0) return callback(false);
    // Counted before the call, since the platform may answer inside it.
    ++mUploads;
    auto answered = [=, this](bool isUploaded) {
        --mUploads;
        callback(isUploaded);
    };
    mSDKInterface->UploadGameData(data, On(this, answered));
}

Task<> SDKManager::DeleteGameDdata(Action<bool> callback) {
    // Raised before the wait, so that no new upload can begin and prolong it. As a count it holds
    // uploads back until the last of several deletions is answered.
    ++mDeletions;
    auto isQuiet = [this] { return mUploads == 0; };
    co_await Until(isQuiet);
    auto answered = [=, this](bool isDeleted) {
        // Lowered after a failure too, so that uploads can go on.
        --mDeletions;
        callback(isDeleted);
    };
    mSDKInterface->DeleteGameData(On(this, answered));
}
