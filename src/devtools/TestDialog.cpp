// Drives the platform's services one by one and writes to the log what they answer.

#include "core/GameSettings.h"
#include "core/MessageManager.h"
#include "core/Routes.h"
#include "engine/object/Register.h"
#include "platform/AdManager.h"
#include "platform/SDKManager.h"
#include "platform/sdk/KavoAppsFlyer.h"
#include "platform/sdk/KavoFirebase.h"
#include "ui/BaseDialog.h"

// Takes the name of the pressed button as a string and picks one platform call by it. Names in the
// login table are tried first, then the chain of comparisons. Answers that come through a callback
// end in the log, and the event calls report nothing back here.
class TestDialog : public BaseDialog {
  public:
    void ButtonClick(std::string pamert);
    HANDLERS(ButtonClick)
};
COMPONENT(TestDialog)

void TestDialog::ButtonClick(std::string pamert) {
    if (!GameSettings::Instance().GM_TOOL_ENBALE) return;
    // Logged before the choice, so a name that matches no branch still leaves this line and does
    // nothing else.
    LogInfo("Test:" + pamert);
    auto& platform = SDKManager::Instance();
    // Shared by the three event branches; sendEvent gets it through EventTexts.
    static const EventData kTest{{"adpostion", "test"}};
    static const OrderedMap<std::string, std::string> kLogins{
        {"Guest", "guest"}, {"Facebook", "facebook"}, {"Apple", "apple"}};
    // Find gives null for a name that isn't a login. "Facebook" finds "facebook", which goes to
    // Login.
    if (auto* type = kLogins.Find(pamert))
        platform.Login(*type, Always([](bool isLoggedIn, const std::string& userID) {
            // A successful login with the ID 42 is logged as "true,42". The callback captures
            // nothing, so it doesn't depend on this dialog still being there.
            LogInfo(fmt::format("{},{}", isLoggedIn, userID));
        }));
    else if (pamert == "ResetCMP")
        platform.ResetCMP();
    else if (pamert == "DeleteData")
        platform.DeleteGameDdata(Always([](bool isDeleted) { LogInfo(fmt::format("{}", isDeleted)); }));
    else if (pamert == "UnloadData")  // the real record, if there is one already
        MessageManager::Instance().EmitMessage(Constant::MSG_NOTIFY_UPLOAD_REMOTE_DATA);
    else if (pamert == "AdShow")
        AdManager::Instance().ShowRewardAd("test",
                                           Always([](AdCloseType type) { LogInfo(std::string(EnumName(type))); }));
    else if (pamert == "TD")
        platform.ReportEvent("test", kTest);
    else if (pamert == "Firebase")
        KavoGameSDK_Firebase::KavoFirebase::Instance().logEvent("click_button", kTest);
    else if (pamert == "AppFlyer")
        KavoGameSDK_AppsFlyer::KavoAppsFlyer::Instance().sendEvent("click_button", EventTexts(kTest));
    else if (pamert == "Review")
        platform.InAppRating();
}
