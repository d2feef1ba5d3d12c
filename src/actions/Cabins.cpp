/*
 * Runs the upgrades of cabins and deck facilities and places sailors in them. Requests are checked
 * against the player's record and the tables; a failed check answers through Refuse and ends the
 * action there. What passes is changed in UserModel, then announced to the screens, then answered
 * with 0. An upgrade has two steps: StartUpLevelShipBuild takes the payment and UpLevelShipBuild
 * raises the level, which needs a cabin that is Pending. The automatic crew assignment goes
 * through ShipBuildOnWarHero, so its checks and announcement apply there too.
 */
#include "Cabins.h"

#include "Goods.h"
#include "StaticData/StaticShipBuild.h"
#include "StaticData/StaticShipData.h"
#include "StaticData/StaticTranslationText.h"
#include "core/Routes.h"
#include "model/UserModel.h"
#include "rules/Heroes.h"
#include "rules/Ship.h"
#include "rules/Tasks.h"
#include "screens/guide/GuideManager.h"

using namespace StaticDataInterface;

namespace ApiHelper {

// --- Building

void StartUpLevelShipBuild(ShipBuildType buildType, const Callback& callBack) {
    auto& player = UserModel::Writable();
    auto* cabin = player.mShipBuildInfos.Find(buildType);
    if (!cabin) return Refuse(callBack, "未达到建筑条件");
    if (cabin->buildLevel >= ShipBuild->GetShipBuildMaxLevel(buildType)) return Refuse(callBack, "已达最大等级");
    // The row of the current level holds the price, the time and the conditions for leaving that
    // level, not those of the level to be reached.
    auto* row = ShipBuild->GetShipBuildData(buildType, cabin->buildLevel);
    if (!row) return Refuse(callBack, "未达到建筑条件");
    // mUnlockChapterID is the chapter the player has reached, so the message names the one before
    // it: a row asking for 5 tells the player to pass chapter 4.
    if (player.mUnlockChapterID < row->UnlcokChapterID)
        return Refuse(callBack, Translated("通过第{chapter}章可升级", {{"chapter", row->UnlcokChapterID - 1}}));
    if (player.mFleetLevel < row->UnlcokFleetLevel)
        return Refuse(callBack, Translated("舰队等级达到{level}可升级", {{"level", row->UnlcokFleetLevel}}));
    // A second limit, below the table's own maximum: the size of the ship caps the level until the
    // ship itself grows.
    if (cabin->buildLevel >= ShipData->GetShipBuildIsMaxLevel(buildType, player.mShipStage))
        return Refuse(callBack, "升级船规模可解锁更大等级");
    // Nobody pays twice for the same level.
    bool isUnderWay = cabin->buildStatus == TaskStatus::Pending;
    // A Pending cabin is refused in any case, but the queue matters only when building takes time.
    // A row with BuildTime 0 goes through while the queue is full.
    if (isUnderWay || (row->BuildTime > 0 && !GameFunction::ShipBuildIsCanStartMark()))
        return Refuse(callBack, "建造队列已满");
    // Payment comes last, so that no earlier refusal can cost the player anything. CostProps is
    // not reached when the goods are not payable.
    if (!GameFunction::ShipWorkIsPayable(row->UseGoodsIDs, row->UseGoodsCounts, true) ||
        !CostProps(row->UseGoodsIDs, row->UseGoodsCounts, PropChannelType::StartUpLevelShipBuild))
        return Refuse(callBack);

    // This has to come before UpLevelShipBuild, which turns away a cabin that is not Pending. The
    // inner call gets no callback, so the caller is answered once, below.
    player.StartUpLevelShipBuild(buildType);
    if (row->BuildTime <= 0) UpLevelShipBuild(buildType);
    callBack(0);
}

void UpLevelShipBuild(ShipBuildType buildType, const Callback& callBack) {
    auto& player = UserModel::Writable();
    auto* cabin = player.mShipBuildInfos.Find(buildType);
    if (!cabin || cabin->buildStatus != TaskStatus::Pending) return Refuse(callBack, "设施能量不足");
    // The level changes before the announcements, so listeners read the new one. The rudder check
    // below reads it through the same pointer: 1 means that the rudder has just got its first
    // level.
    player.UpLevelShipBuild(buildType);
    Announce(Constant::MSG_NOTIFY_REFRESH_SHIP_INFO);
    Announce(Constant::MSG_NOTIFY_BUILD_SHIP, buildType);
    Announce(Constant::MSG_NOTIFY_REFRESH_BUILDSHIP_STATEEND);
    GameFunction::ExecTaskEvent(TaskType::ShipBuildUpLv);
    // With a rudder there is somewhere to go.
    if (buildType == ShipBuildType::Rudder && cabin->buildLevel == 1) {
        if (GuideManager::Exists()) GuideManager::Instance().TriggerCommand(GuideCommand::ShowSeaMap);
        Announce(Constant::MSG_NOTIFY_SHOW_SAILMAP);
    }
    callBack(0);
}

void ActivateShipBuildBuf(ShipBuildType buildType, const Callback& callBack) {
    UserModel::Writable().ActivateShipBuildBuf(buildType);
    callBack(0);
}

// --- Crew

void ShipBuildOnWarHero(ShipBuildType buildType, int64_t heroUID, const Callback& callBack) {
    auto& player = UserModel::Writable();
    auto* cabin = player.mShipBuildInfos.Find(buildType);
    if (!cabin) return Refuse(callBack, "该设施暂未解锁");
    if (std::ranges::count(cabin->heroUIDs, heroUID) > 0) return Refuse(callBack, "该船员已经在该设施上了");
    player.ShipBuildOnWarHero(buildType, heroUID);
    Announce(Constant::MSG_NOTIFY_REFRESH_SHIP_INFO);
    callBack(0);
}

void ShipBuildOffWarHero(int64_t heroUID, const Callback& callBack) {
    auto& player = UserModel::Writable();
    if (!player.mMyHeroInfos.contains(heroUID))
        return Refuse(callBack, Translated("不存在的英雄UID{0}", {{"0", heroUID}}));
    // The caller names only the sailor, so all cabins are searched for the one where he works.
    if (std::ranges::none_of(player.mShipBuildInfos,
                             [&](auto& cabin) { return std::ranges::count(cabin.second.heroUIDs, heroUID) > 0; }))
        return Refuse(callBack, "该船员不在阵上");
    player.ShipBuildOffWarHero(heroUID);
    Announce(Constant::MSG_NOTIFY_REFRESH_SHIP_INFO);
    callBack(0);
}

void ShipBuildOneKeyOnWarHero(const Callback& callBack) {
    auto& player = UserModel::Instance();
    // One list serves all cabins. Whoever gets a place is erased from it and can't be sent to a
    // second cabin.
    auto idle = GameFunction::GetHeroNotOnShipBuild();
    for (auto* kind : ShipBuild->GetAllOneShipCabineBuildData()) {
        auto type = ShipBuildType(kind->BuildTypeId);
        auto* cabin = player.mShipBuildInfos.Find(type);
        auto* row = cabin && cabin->buildLevel > 0 ? ShipBuild->GetShipBuildData(type, cabin->buildLevel) : nullptr;
        // With 3 places at this level and 1 sailor there, 2 are free. A cabin that is missing, at
        // level 0 or without a row counts as having none.
        int free = row ? row->HeroSlotCount - int(cabin->heroUIDs.size()) : 0;
        if (free <= 0 || idle.empty()) continue;
        // Sorted anew for each cabin, best first: the skill decides, the attribute only between
        // equal skills. Equals in both keep the order they had.
        std::ranges::stable_sort(idle, std::greater(), [&](int64_t uid) {
            return std::pair(GameFunction::HeroSkillIsAbountShipBuild(uid, type),
                             GameFunction::HeroAttrIsAboutShipBuild(uid, type));
        });
        for (; free > 0 && !idle.empty(); --free) {
            int64_t best = idle.front();
            idle.erase(idle.begin());
            ShipBuildOnWarHero(type, best);
            Tip("上阵成功");
            Announce(Constant::MSG_NOTIFY_UPHEROUID_CABINSHIPBUILD,
                     Parameters{{"heroUid", best}, {"shipBuildType", type}});
        }
    }
    callBack(0);
}

}  // namespace ApiHelper
