#include "DataAnalyticsManager.h"

#include "core/Constant.h"

namespace DataAnalyticsManager {

void OnGameInit(DataGameInitSetp step, int64_t duration) {
    LogInfo(fmt::format("wendal_game_init: initid {}, initname {}, duration {}", int(step), EnumName(step), duration));
}

void OnLoginEvent() { LogInfo("login"); }

void OnGuideEvent(int groupId, int index, const std::string& desc) {
    if (index <= 10) LogInfo(fmt::format("wendal_game_guide: guideid {}, guidedesc {}", groupId * 1000 + index, desc));
}

void OnRewardVideoButtonClick(const std::string& adPosition) {
    LogInfo(fmt::format("wendal_game_button_click: ad_position {}", adPosition));
}

void DiamondChange(const std::string& changePosition, int64_t changeNum, int64_t curNum) {
    LogInfo(fmt::format("custom_event_diamoind_change: change_position {}, change_num {}, cur_num {}", changePosition,
                        changeNum, curNum));
}

void TaskMainThread(const std::string& taskID, const std::string& description) {
    LogInfo(fmt::format("wendal_game_task: task_id {}, task_name {}", taskID, description));
}

void UpdateProps(const std::string& propsID, int64_t count, PropChannelType channel) {
    static constexpr std::pair<std::string_view, const char*> reported[] = {{Constant::Food_ID, "food"},
                                                                            {Constant::Wood_ID, "wood"},
                                                                            {Constant::Gold_ID, "gold"},
                                                                            {Constant::TechnologyPoint, "technology"},
                                                                            {Constant::Diamond_ID, "diamond"}};
    for (auto& [id, name] : reported)
        if (id == propsID)
            LogInfo(fmt::format("custom_event_change_{}: getNum {}, useNum {}, channel {}", name,
                                std::max<int64_t>(count, 0), std::min<int64_t>(count, 0), EnumName(channel)));
}

void HeroGet(const std::string& heroTypeID, bool isNew, PropChannelType channel) {
    LogInfo(
        fmt::format("custom_event_hero_get: roleId {}, isNew {}, channel {}", heroTypeID, isNew, EnumName(channel)));
}

void HeroUpgrade(const std::string& heroTypeID, int level) {
    LogInfo(fmt::format("custom_event_hero_upgrade: type {}, level {}", heroTypeID, level));
}

void HeroUpgradeStar(const std::string& heroTypeID, int star) {
    LogInfo(fmt::format("custom_event_hero_upgrade_star: type {}, star {}", heroTypeID, star));
}

void DrawCard(int times) { LogInfo(fmt::format("custom_event_draw_card: times {}", times)); }

void GetGun(const std::string& gunID, int aptitude, int quality, int aptitudeScore) {
    LogInfo(fmt::format("custom_event_get_gun: gunID {}, gunAptitude {}, quality {}, aptitudeScore {}", gunID, aptitude,
                        quality, aptitudeScore));
}

void DrawGun(int roomID, bool isAdRefresh) {
    LogInfo(fmt::format("custom_event_draw_gun: roomID {}, isAdRefresh {}", roomID, isAdRefresh ? "是" : "否"));
}

void CannonUpgrade(int slotIndex, int level) {
    LogInfo(fmt::format("custom_event_cannon_upgrade: index {}, level {}", slotIndex, level));
}

void GetCollection(const std::string& collectionID, int level) {
    LogInfo(fmt::format("custom_event_get_collection: collectionType {}, level {}", collectionID, level));
}

void CabinBuildStartProuction(const std::string& collectionID, int level) {
    LogInfo(fmt::format("custom_event_cabin_build_start_production: collectionType {}, level {}", collectionID, level));
}

void OpenBaoTu(GoodsType rewardType) {
    LogInfo(fmt::format("custom_event_open_baotu: rewardType {}", int(rewardType)));
}

void ShipPromotion(int stage) { LogInfo(fmt::format("custom_event_ship_promotion: level {}", stage)); }

void StartBattle(int levelID, int64_t fightPower) {
    LogInfo(fmt::format("custom_event_start_battle: levelid {}, curPower {}", levelID, fightPower));
}

void EndBattle(int levelID, int64_t fightPower, bool isWin) {
    LogInfo(fmt::format("custom_event_end_battle: levelid {}, curPower {}, win {}", levelID, fightPower,
                        isWin ? "胜利" : "失败"));
}

void StartChallageBattle(int levelID, int64_t fightPower) {
    LogInfo(fmt::format("custom_event_start_challage: levelid {}, curPower {}", levelID, fightPower));
}

void SelectIsLand(const std::string& eventName) {
    LogInfo(fmt::format("custom_event_select_island: name {}", eventName));
}

void PopEvent(int eventID, bool isAccepted) {
    LogInfo(fmt::format("custom_event_pop_event: eventid {}, selected {}", eventID, isAccepted ? "是" : "否"));
}

// --- The fleet

void FleetLevelUp(int level) { LogInfo(fmt::format("custom_event_fleet_lvup: level {}", level)); }
void FleetShipLevelUp(int slot, int level) {
    LogInfo(fmt::format("custom_event_fleetship_lvup: slot {}, level {}", slot, level));
}
void FleetQuicklyEndLevelUp(int slot, int64_t pcount) {
    LogInfo(fmt::format("custom_event_quickend_lvup: slot {}, pcount {}", slot, pcount));
}
void FleetStartReconnaissance(int slot) { LogInfo(fmt::format("custom_event_start_reconnaissance: slot {}", slot)); }
void FleetQuicklyEndReconnaissance(int slot, int64_t pcount) {
    LogInfo(fmt::format("custom_event_quickend_reconnaissance: slot {}, pcount {}", slot, pcount));
}
void FleetStartDispatch(int slot) { LogInfo(fmt::format("custom_event_start_dispatch: slot {}", slot)); }
void FleetQuicklyEndDispatch(int slot, int64_t pcount) {
    LogInfo(fmt::format("custom_event_quickend_dispatch: slot {}, pcount {}", slot, pcount));
}
void FleetWorkShipReceiveReward(int slot) { LogInfo(fmt::format("custom_event_get_workreward: slot {}", slot)); }
void FleetStartMake(int slot, const std::string& formulasID) {
    LogInfo(fmt::format("custom_event_start_make: slot {}, formulasID {}", slot, formulasID));
}
void FleetStartTech(int slot, const std::string& technologyID) {
    LogInfo(fmt::format("custom_event_start_tech: slot {}, technologyID {}", slot, technologyID));
}
void FleetQuicklyEndTech(const std::string& technologyID, int64_t pcount) {
    LogInfo(fmt::format("custom_event_quickend_tech: technologyID {}, pcount {}", technologyID, pcount));
}
void FleetStartRecruit(int slot) { LogInfo(fmt::format("custom_event_start_recruit: slot {}", slot)); }
void FleetQuicklyEndRecruit(int slot, int64_t pcount) {
    LogInfo(fmt::format("custom_event_quickend_recruit: slot {}, pcount {}", slot, pcount));
}
void FleetStartAlchemy(int slot) { LogInfo(fmt::format("custom_event_start_alchemy: slot {}", slot)); }
void FleetStartTrade(int slot, const std::string& orderID) {
    LogInfo(fmt::format("custom_event_start_trade: slot {}, orderID {}", slot, orderID));
}
void FleetQuicklyEndTrade(int slot, int64_t pcount) {
    LogInfo(fmt::format("custom_event_quickend_trade: slot {}, pcount {}", slot, pcount));
}
void FleetStartSupervisor(int slot) { LogInfo(fmt::format("custom_event_start_supervisor: slot {}", slot)); }

}  // namespace DataAnalyticsManager
