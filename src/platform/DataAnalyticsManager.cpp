/*
 * Turns what happens in the game into named events with fields and sends them along two paths.
 * Game reports end in Report, which hands them to SDKManager and needs it to exist by then. Events
 * for Facebook, Firebase and AppsFlyer go through ReportTo instead, which keeps a mark for each
 * event name in PlayerPrefsEx, the one state held here between calls. Some reports set off the
 * second path as well: the first start-up step, a successful login and one step of the guide.
 */
#include "DataAnalyticsManager.h"

#include <ifaddrs.h>
#include <net/if.h>
#include <netinet/in.h>

#include "AdManager.h"
#include "CommonEvent.h"
#include "SDKManager.h"
#include "core/GameSettings.h"
#include "core/Goods.h"
#include "core/PlayerPrefsEx.h"
#include "sdk/KavoAppsFlyer.h"
#include "sdk/KavoFirebase.h"
#include "sdk/OutsideSdks.h"

namespace DataAnalyticsManager {

// The fields are taken by value, so the two common ones are added to a copy and the caller's data
// stays as it was.
void Report(const std::string& eventName, EventData fields) {
    // Without an SDKManager the event is logged as an error and dropped. Nothing queues it for
    // later.
    if (!SDKManager::Exists()) return LogError("数据接口未初始化");
    fields.Add("CommonData_GameTime", CommonEvent::Instance().GetTotalGameTime());
    fields.Add("CommonData_AdsNum", AdManager::Instance().GetTotalShowAdsNum());
    SDKManager::Instance().ReportEvent(eventName, fields);
}

namespace {

const char* YesOrNo(bool yes) { return yes ? "是" : "否"; }

// Every device gives itself one that holds only among its neighbours.
bool IsAddressInANetwork(const sockaddr* address) {
    // The system may list an interface without an address, so null is an ordinary case here and
    // counts as no network.
    if (!address) return false;
    if (address->sa_family == AF_INET)
        return ntohl(reinterpret_cast<const sockaddr_in*>(address)->sin_addr.s_addr) >> 16 != 0xA9FE;  // 169.254.…
    // The list also holds entries of other families, such as the hardware addresses of interfaces.
    // They say nothing about a connection.
    if (address->sa_family != AF_INET6) return false;
    auto& bytes = reinterpret_cast<const sockaddr_in6*>(address)->sin6_addr;
    return !IN6_IS_ADDR_LINKLOCAL(&bytes);
}

// Answers with a text for the report: empty if the interfaces can't be listed, 无网络 if none is in
// use, otherwise the kind of network. The pointer is to a literal, so it stays valid after the
// list is freed.
const char* NetworkName() {
    ifaddrs* all = nullptr;
    if (getifaddrs(&all) != 0) return "";
    const char* name = "无网络";
    for (auto* one = all; one; one = one->ifa_next) {
        // An interface counts if it is running, isn't the loopback and has an address that reaches
        // beyond its own link. One interface can appear several times, once for each address.
        bool isUsed =
            IsAddressInANetwork(one->ifa_addr) && (one->ifa_flags & IFF_RUNNING) && !(one->ifa_flags & IFF_LOOPBACK);
        if (!isUsed) continue;
        std::string_view device = one->ifa_name;
        // The kind is told by the start of the device's name. Cables (eth) are reported as WiFi
        // too, and whatever matches none of the three counts as mobile.
        bool isLocal = device.starts_with("wl") || device.starts_with("en") || device.starts_with("eth");
        name = isLocal ? "WiFi" : "移动网络";
        // A local network wins over a mobile one wherever it stands in the list. With rmnet0
        // before wlan0, the name is first 移动网络, then WiFi, and the search ends; a mobile interface
        // alone lets it run on to the end.
        if (isLocal) break;
    }
    freeifaddrs(all);
    return name;
}

// The text sent beside the step's number. A step without a case, such as InitUserData, gets an
// empty name and is told apart by its number alone.
const char* InitName(DataGameInitSetp step) {
    using enum DataGameInitSetp;
    switch (step) {
        case SDKInit:
            return "SDK初始化";
        case InitTime:
            return "初始化时间";
        case FinsihedLoadRes:
            return "加载配置文件";
        case LoadStaticData:
            return "加载资源";
        case Login:
            return "登录";
        case LoadSaveData:
            return "加载用户存档";
        case EnterMain:
            return "进入主界面";
        default:
            return "";
    }
}

// Main and daily tasks share one event and differ only in tasktype. The result is a constant 1, as
// a task is reported when it is done.
void ReportTask(const std::string& taskID, const std::string& description, const char* taskType) {
    Report("wendal_game_task", {{"tasktype", taskType}, {"taskid", taskID}, {"taskname", description}, {"result", 1}});
}

// The fields shared by the advertisement events. Requests and load results use this form, as they
// belong to no place in the game; the form below adds the place and its type.
EventData Advertisement() { return {{"ad_type", "激励视频"}, {"rit_id", GameSettings::Instance().AdId_Android}}; }
EventData Advertisement(const std::string& adPosition) {
    EventData fields = Advertisement();
    fields.Add("ad_position", adPosition);
    fields.Add("ad_position_type", GetPositionType(adPosition));
    return fields;
}

}  // namespace

void OnGameInit(DataGameInitSetp step, int64_t duration) {
    // The platform is told that loading has begun, and Facebook of the installation, before the
    // step itself is reported.
    if (step == DataGameInitSetp::SDKInit) {
        SDKManager::Instance().OnGameLoadingShow();
        FirstOpen();
    }
    if (step == DataGameInitSetp::EnterMain) SDKManager::Instance().OnGameAppShow();
    // The duration is narrowed to int, which holds about 24 days of milliseconds.
    Report(
        "wendal_game_init",
        {{"initid", int(step)}, {"duration", int(duration)}, {"initname", InitName(step)}, {"network", NetworkName()}});
}

void OnLoginEvent() { Report("login"); }

void Login(const std::string& loginType, const std::string& step, const std::string& errMsg) {
    Report("custom_event_user_login", {{"loginType", loginType}, {"step", step}, {"errMsg", errMsg}});
    // The step is compared as text, so a caller must pass exactly 成功 for the login to count. Other
    // steps end here, after being reported. CompleteRegistration sends its events once for each
    // installation, so later logins matter only to Launch.
    if (step != "成功") return;
    CompleteRegistration();
    Launch();
}

void RequestGameData(const std::string& step, const std::string& errMsg) {
    Report("custom_event_request_game_data", {{"step", step}, {"errMsg", errMsg}});
}

void RealName() { Report("custom_event_real_name"); }

void OnGuideEvent(int groupId, int index, const std::string& desc) {
    // Steps after the tenth are left out altogether, which also keeps the id below unambiguous:
    // group 117, step 2 gives 117002, and a group's steps can't run into the next thousand.
    if (index > 10) return;
    Report("wendal_game_guide", {{"guideid", groupId * 1000 + index}, {"guidedesc", desc}});
    // With the first task's reward the player knows how to build, fight and find the way. What comes later has lessons of
    // its own.
    if (groupId == 117 && index == 2) TutorialCompletion();
}

void DiamondChange(const std::string& changePosition, int64_t changeNum, int64_t curNum) {
    Report("custom_event_diamoind_change",
           {{"change_position", changePosition}, {"change_num", changeNum}, {"cur_num", curNum}});
}

void TaskMainThread(const std::string& taskID, const std::string& description) {
    ReportTask(taskID, description, "主线任务");
}
void TaskDaliy(const std::string& taskID, const std::string& description) {
    ReportTask(taskID, description, "每日任务");
}

// --- Advertisements

void OnRewardVideoRequest() { Report("wendal_game_request", Advertisement()); }

// The code is passed on as it came. The outcome is a text here, unlike the number in the task
// reports.
void OnRewardVideoSend(const std::string& errCode, bool isSuccess) {
    EventData fields = Advertisement();
    fields.Add("ad_code", errCode);
    fields.Add("result", isSuccess ? "成功" : "失败");
    Report("wendal_game_send", fields);
}

void OnRewardVideoButtonShow(const std::string& adPosition) {
    Report("wendal_game_button_show", Advertisement(adPosition));
}

void OnRewardVideoButtonClick(const std::string& adPosition) {
    EventData fields = Advertisement(adPosition);
    fields.Add("growth_deepevent", 1);
    Report("wendal_game_button_click", fields);
}

void OnRewardVideoShow(const std::string& adPosition) {
    EventData fields = Advertisement(adPosition);
    fields.Add("rit_scene", "0");
    // The scene's number is derived in two steps, place to type and type to number. As
    // GetPositionType answers 多倍奖励 for every place, this is "3" at present.
    fields.Add("rit_scene_describe", GetRitSceneDescribe(GetPositionType(adPosition)));
    fields.Add("growth_deepevent", 1);
    Report("wendal_game_show", fields);
}

void OnRewardVideoShowEnd(const std::string& adPosition, AdCloseType closeType, double revenue) {
    EventData fields = Advertisement(adPosition);
    // Only a failed load and an early close are named. Any other close type counts as 成功, so a new
    // value of AdCloseType would be reported as a success unless it gets a case here.
    fields.Add("result1", closeType == AdCloseType::LOAD_FAILED ? "失败"
                          : closeType == AdCloseType::CLOSE     ? "跳过"
                                                                : "成功");
    fields.Add("growth_deepevent", 1);
    fields.Add("revenue", revenue);
    Report("wendal_game_show_end", fields);
}

// The place is ignored: all of them count as multiplied rewards.
std::string GetPositionType(const std::string&) { return "多倍奖励"; }

std::string GetRitSceneDescribe(const std::string& adPositionType) {
    // The position in this list is the number reported, counted from 1: 抽奖 is "1", 分享 is "12".
    // Inserting or reordering entries would renumber the others. An unknown type falls back to
    // "3", the number of 多倍奖励.
    static constexpr std::string_view types[] = {"抽奖", "复活",     "多倍奖励", "体力获取", "解锁物品", "解锁关卡",
                                                 "加速", "升级物品", "跳过",     "保留进度", "每日任务", "分享"};
    auto* found = std::find(std::begin(types), std::end(types), adPositionType);
    return found == std::end(types) ? "3" : std::to_string(found - types + 1);
}

// --- What the player owns and does

void UpdateProps(const std::string& propsID, int64_t count, PropChannelType channel) {
    // Only these resources are reported, and other ids pass without a trace. The second text
    // becomes the end of the event's name, as in custom_event_change_food. The sign of the count
    // picks the field: 50 gives getNum 50 and useNum 0, while -30 gives getNum 0 and useNum -30,
    // still negative.
    static constexpr std::pair<std::string_view, const char*> reported[] = {{Constant::Food_ID, "food"},
                                                                            {Constant::Wood_ID, "wood"},
                                                                            {Constant::Gold_ID, "gold"},
                                                                            {Constant::TechnologyPoint, "technology"},
                                                                            {Constant::Diamond_ID, "diamond"}};
    for (auto& [id, name] : reported)
        if (id == propsID)
            Report(fmt::format("custom_event_change_{}", name), {{"getNum", std::max<int64_t>(count, 0)},
                                                                 {"useNum", std::min<int64_t>(count, 0)},
                                                                 {"channel", channel}});
}

void HeroGet(const std::string& heroTypeID, bool isNew, PropChannelType channel) {
    Report("custom_event_hero_get", {{"channel", channel}, {"roleId", heroTypeID}, {"isNew", isNew}});
}

void HeroUpgrade(const std::string& heroTypeID, int level) {
    Report("custom_event_hero_upgrade", {{"type", heroTypeID}, {"level", level}});
}

void HeroUpgradeStar(const std::string& heroTypeID, int star) {
    Report("custom_event_hero_upgrade_star", {{"type", heroTypeID}, {"star", star}});
}

void DrawCard(int times) { Report("custom_event_draw_card", {{"times", times}}); }

// Aptitude and quality are sent as texts, the score as a number. Those who read the reports rely
// on the kind as well as the name, so keep each as it is.
void GetGun(const std::string& gunID, int aptitude, int quality, int aptitudeScore) {
    Report("custom_event_get_gun", {{"gunID", gunID},
                                    {"gunAptitude", std::to_string(aptitude)},
                                    {"quality", std::to_string(quality)},
                                    {"aptitudeScore", aptitudeScore}});
}

void DrawGun(int roomID, bool isAdRefresh) {
    Report("custom_event_draw_gun", {{"roomID", std::to_string(roomID)}, {"isAdRefresh", YesOrNo(isAdRefresh)}});
}

void CannonUpgrade(int slotIndex, int level) {
    Report("custom_event_cannon_upgrade", {{"index", std::to_string(slotIndex)}, {"level", level}});
}

void CannonTechUpgrade(const std::string& gunType, int level) {
    Report("custom_event_cannon_tech_upgrade", {{"guntype", gunType}, {"level", level}});
}

void GetCollection(const std::string& collectionID, int level) {
    Report("custom_event_get_collection", {{"collectionType", collectionID}, {"level", level}});
}

void CabinBuildStartProuction(const std::string& collectionID, int level) {
    Report("custom_event_cabin_build_start_production", {{"collectionType", collectionID}, {"level", level}});
}

// The reward's type is sent as the enum's number in text form, so renumbering GoodsType would
// change what older and newer reports mean.
void OpenBaoTu(GoodsType rewardType) {
    Report("custom_event_open_baotu", {{"rewardType", std::to_string(int(rewardType))}});
}

void ShipPromotion(int stage) { Report("custom_event_ship_promotion", {{"level", stage}}); }

void StartBattle(int levelID, int64_t fightPower) {
    Report("custom_event_start_battle", {{"levelid", levelID}, {"curPower", fightPower}});
    // Besides the report, the platform hears of the level through its own call, which EndBattle
    // later answers with a win or a loss. Challenges are only reported.
    SDKManager::Instance().OnGameLevelStart(std::to_string(levelID));
}

void EndBattle(int levelID, int64_t fightPower, bool isWin) {
    Report("custom_event_end_battle",
           {{"levelid", levelID}, {"curPower", fightPower}, {"win", isWin ? "胜利" : "失败"}});
    auto& platform = SDKManager::Instance();
    // The platform takes the score as an int, so a larger power is capped instead of wrapping
    // round: 3,000,000,000 becomes 2,147,483,647. The report above keeps the full value.
    int score = int(std::min<int64_t>(fightPower, std::numeric_limits<int>::max()));
    if (isWin)
        platform.OnGameLevelFinished(std::to_string(levelID), score);
    else
        platform.OnGameLevelFail(std::to_string(levelID), score);
}

void StartChallageBattle(int levelID, int64_t fightPower) {
    Report("custom_event_start_challage", {{"levelid", levelID}, {"curPower", fightPower}});
}

void SelectIsLand(const std::string& eventName) { Report("custom_event_select_island", {{"islandType", eventName}}); }

void PopEvent(int eventID, bool isAccepted) {
    Report("custom_event_pop_event", {{"eventid", std::to_string(eventID)}, {"selected", YesOrNo(isAccepted)}});
}

// --- The fleet. Its reports hold texts only.

namespace {
// Most fleet events name a ship's slot, so these two turn it into text and add at most one further
// field. Events without a slot, such as the fleet's own level, call Report directly.
void ReportShip(const char* eventName, int slot) { Report(eventName, {{"slot", std::to_string(slot)}}); }
void ReportShip(const char* eventName, int slot, const char* field, const std::string& value) {
    Report(eventName, {{"slot", std::to_string(slot)}, {field, value}});
}
}  // namespace

void FleetLevelUp(int level) { Report("custom_event_fleet_lvup", {{"level", std::to_string(level)}}); }
void FleetShipLevelUp(int slot, int level) {
    ReportShip("custom_event_fleetship_lvup", slot, "level", std::to_string(level));
}
void FleetQuicklyEndLevelUp(int slot, int64_t pcount) {
    ReportShip("custom_event_quickend_lvup", slot, "pcount", std::to_string(pcount));
}
void FleetStartReconnaissance(int slot) { ReportShip("custom_event_start_reconnaissance", slot); }
void FleetQuicklyEndReconnaissance(int slot, int64_t pcount) {
    ReportShip("custom_event_quickend_reconnaissance", slot, "pcount", std::to_string(pcount));
}
void FleetStartDispatch(int slot) { ReportShip("custom_event_start_dispatch", slot); }
void FleetQuicklyEndDispatch(int slot, int64_t pcount) {
    ReportShip("custom_event_quickend_dispatch", slot, "pcount", std::to_string(pcount));
}
void FleetWorkShipReceiveReward(int slot) { ReportShip("custom_event_get_workreward", slot); }
void FleetStartMake(int slot, const std::string& formulasID) {
    ReportShip("custom_event_start_make", slot, "formulasID", formulasID);
}
void FleetStartTech(int slot, const std::string& technologyID) {
    ReportShip("custom_event_start_tech", slot, "technologyID", technologyID);
}
// This one is told by the technology and not by the slot, unlike the other events for finishing
// early.
void FleetQuicklyEndTech(const std::string& technologyID, int64_t pcount) {
    Report("custom_event_quickend_tech", {{"technologyID", technologyID}, {"pcount", std::to_string(pcount)}});
}
void FleetStartRecruit(int slot) { ReportShip("custom_event_start_recruit", slot); }
void FleetQuicklyEndRecruit(int slot, int64_t pcount) {
    ReportShip("custom_event_quickend_recruit", slot, "pcount", std::to_string(pcount));
}
void FleetStartAlchemy(int slot) { ReportShip("custom_event_start_alchemy", slot); }
void FleetStartTrade(int slot, const std::string& orderID) {
    ReportShip("custom_event_start_trade", slot, "orderID", orderID);
}
void FleetQuicklyEndTrade(int slot, int64_t pcount) {
    ReportShip("custom_event_quickend_trade", slot, "pcount", std::to_string(pcount));
}
void FleetStartSupervisor(int slot) { ReportShip("custom_event_start_supervisor", slot); }

// --- The services of others

namespace {
// Also an event that is sent each time counts as the first of its name.
template <class Send>
void ReportTo(const char* channel, const std::string& eventName, bool onlyReportFirst, Send send) {
    // The mark is kept by service and event, for example Facebook_Event_fb_mobile_launch. Changing
    // either text makes the event count as new on devices that have sent it already.
    std::string key = fmt::format("{}_Event_{}", channel, eventName);
    bool isKnown = PlayerPrefsEx::HasKey(key);
    if (onlyReportFirst && isKnown) return;
    send();
    LogInfo(fmt::format("<color=red>ReportEvent{}:{}</color>", channel, eventName));
    // Written only after the event was handed over. Its presence alone is checked, not its value.
    if (!isKnown) PlayerPrefsEx::SetString(key, "true");
}
}  // namespace

// The service is checked before ReportTo is entered, so an event that can't be sent leaves no mark
// and isn't lost as a first one. The same order holds for the two functions below. Capturing by
// reference is fine since ReportTo calls send before it returns.
void ReportEventFacebook(const std::string& eventName, bool onlyReportFirst, const EventData& data) {
    if (auto& sdk = OutsideSdks::Instance().social; sdk && sdk->IsStarted())
        ReportTo("Facebook", eventName, onlyReportFirst, [&] { sdk->LogAppEvent(eventName, data); });
}
void ReportEventFirebase(const std::string& eventName, bool onlyReportFirst, const EventData& data) {
    auto& firebase = KavoGameSDK_Firebase::KavoFirebase::Instance();
    if (firebase.isInitFirebase)
        ReportTo("Firebase", eventName, onlyReportFirst, [&] { firebase.logEvent(eventName, data); });
}
void ReportEventAppsflyer(const std::string& eventName, bool onlyReportFirst, const EventData& data) {
    if (OutsideSdks::Instance().attribution)
        ReportTo("Appsflyer", eventName, onlyReportFirst,
                 [&] { KavoGameSDK_AppsFlyer::KavoAppsFlyer::Instance().sendEvent(eventName, EventTexts(data)); });
}

// Tells Facebook alone; Firebase and AppsFlyer have calls of their own for the first start.
void FirstOpen() { ReportEventFacebook("Install", true); }
void FirstOpenFirebase() { ReportEventFirebase("first_open", true); }
void FirstOpenAppsflyer() { ReportEventAppsflyer("af_app_opened", true); }
void TutorialCompletion() {
    ReportEventFacebook("fb_mobile_tutorial_completion", true);
    ReportEventFirebase("Tutorial_Completed", true);
    ReportEventAppsflyer("af_tutorial_completion", true);
}
void CompleteRegistration() {
    ReportEventFacebook("fb_mobile_complete_registration", true);
    ReportEventFirebase("Completed_registration", true);
    ReportEventAppsflyer("af_complete_registration", true);
}
// Facebook hears of each launch, the other two only of the first.
void Launch() {
    ReportEventFacebook("fb_mobile_launch", false);
    ReportEventFirebase("Login_in", true);
    ReportEventAppsflyer("af_login", true);
}
void OpenStroe() {
    ReportEventFacebook("fb_mobile_store", false);
    ReportEventFirebase("to_ol_store", true);
    ReportEventAppsflyer("af_store", true);
}
// Mixes events sent once with events sent for each view. On a second view Facebook gets only the
// revenue, while AppsFlyer gets the impression and the revenue, but not af_ad_viewer again.
void AdImpressiom(double revenue) {
    ReportEventFacebook("fb_mobile_ad_viewer", true);
    ReportEventFacebook("fb_mobile_ad_impressiom", true);
    ReportEventFacebook("fb_mobile_ad_impressiom revenue", false, {{"revenue", revenue}});
    ReportEventAppsflyer("af_ad_viewer", true);
    ReportEventAppsflyer("af_ad_impressiom", false);
    ReportEventAppsflyer("af_ad_impressiom_revenue", false, {{"revenue", revenue}});
}

}  // namespace DataAnalyticsManager
