/*
 * Turns a task into the screen or the place on deck where it is done. The row found by task ID
 * gives a type, and the switch in TaskJump picks the target by it, using the task's condition
 * where that names a cabin, a level, a room or a sailor. Locked features are checked first and end
 * the jump with 10. The helpers above it differ in when they answer: OpenAndWait once the dialog
 * reports back, Open at once. Types that only ask for fleet ships of some level are left to the
 * table behind FindFleetShipTask.
 */
#include "rules/TaskJump.h"

#include "EntryType.h"
#include "StaticData/StaticHero.h"
#include "StaticData/StaticHeroUpLevel.h"
#include "StaticData/StaticShipBuild.h"
#include "StaticData/StaticShipData.h"
#include "actions/Answers.h"
#include "actions/Heroes.h"
#include "battle/BattleManager.h"
#include "battle/object/BattleBaseObjectUnit.h"
#include "battle/ship/BattleBuildingObjectData.h"
#include "core/Dialogs.h"
#include "core/Routes.h"
#include "core/Utils/Parse.h"
#include "model/UserModel.h"
#include "rules/Heroes.h"
#include "rules/Ship.h"
#include "rules/Tasks.h"
#include "rules/Unlock.h"
#include "scene/BattleScene.h"
#include "ui/DialogManager.h"

namespace {

constexpr int kJumped = 0, kNowhere = 10;

// Answers once the screen is open.
void OpenAndWait(const char* dialog, const Parameters& parameters, const Action<int>& callBack) {
    // The answer follows what the dialog reports: 0 when it opened, 10 when it did not.
    DialogManager::Instance().CreateDialog(
        dialog, parameters, Action<bool>(Always([callBack](bool opened) { callBack(opened ? kJumped : kNowhere); })));
}

// Answers at once.
void Open(const char* dialog, const Parameters& parameters, const Action<int>& callBack) {
    auto& dialogs = DialogManager::Instance();
    // A dialog that is already up is closed first, so that the new one is built with these
    // parameters.
    if (dialogs.IsDialogExist(dialog)) dialogs.DestroyDialog(dialog);  // under the list, showing another ship
    dialogs.CreateDialog(dialog, parameters);
    // Unlike OpenAndWait this does not look at how the opening went. The answer is 0 as soon as
    // the dialog has been asked for.
    callBack(kJumped);
}

// Three outcomes: without a slot of that kind there is nowhere to go, at level 0 the list of
// fleets opens on that kind, and from level 1 on the dialog of the ship itself.
void OpenFleetShip(const char* dialog, FleetShipKind kind, const Action<int>& callBack) {
    auto* slot = BattleManager::Instance().GetFleetShipInfoByType(kind);
    if (!slot) return callBack(kNowhere);
    if (slot->level == 0) return Open(Constant::ListOfFleetsDialog, {{"BuildType", kind}}, callBack);
    // Only the quick dialog turns the view to the ship, and only while a battle scene exists to be
    // turned.
    if (dialog == Constant::FleetShipQuickDialog && BattleScene::Exists())
        BattleScene::Instance().LookAtFleetShip(slot->slotId);
    Open(dialog, {{"FleetSlotInfo", UserModel::Instance().mFleetSlotInfos.Share(slot->slotId)}}, callBack);
}

// The quick upgrade serves as long as the bar with the screens is away.
void OpenUpgrade(const char* dialog, const Parameters& parameters, ShipBuildType build, const Action<int>& callBack) {
    // The choice also decides when the caller hears back: the full screen answers once it is open,
    // the quick one at once.
    if (GameFunction::IsUnlockFunctionDownWidget(false)) return OpenAndWait(dialog, parameters, callBack);
    Open(Constant::QuickBuildDialog, {{"buildType", build}}, callBack);
}

void OpenCabin(ShipBuildType cabin, const Action<int>& callBack) {
    // The row of level 1 is enough here, as only the kind of page is read from it. A cabin without
    // a row is treated like one on deck and goes to the ship dialog, which is told the cabin.
    auto* row = StaticDataInterface::ShipBuild->GetShipBuildData(cabin, 1);
    if (!row || row->BuildPageType == int(BuildPageType::Deck))
        return OpenUpgrade(Constant::BuildShipDialog, {{"buildTypeId", cabin}}, cabin, callBack);
    // The cabin screen gets no parameters, so by itself it can't tell which cabin is meant.
    OpenUpgrade(Constant::CabinBuildOneDialog, {}, cabin, callBack);
    // Among all the rooms nobody would find the one that is meant.
    auto& dialogs = DialogManager::Instance();
    // If the bar is away, OpenUpgrade has just opened this very dialog. The check keeps a second
    // one from being laid over it.
    if (!dialogs.IsDialogExist(Constant::QuickBuildDialog))
        dialogs.CreateDialog(Constant::QuickBuildDialog, {{"buildType", cabin}});
}

// Work on deck, done where the hand points. What isn't there yet is built first.
void PointAt(ShipBuildType cabin, const Action<int>& callBack) {
    // Level 0 counts as not built. The hand needs the object on deck to point at, so a cabin that
    // has none also goes the way of OpenCabin.
    auto* built = UserModel::Instance().mShipBuildInfos.Find(cabin);
    auto* onDeck = BattleManager::Instance().GetBuildingDataByType(cabin);
    if (!built || built->buildLevel == 0 || !onDeck) return OpenCabin(cabin, callBack);
    BattleScene::Instance().SetCommonCameraMsg(false);
    ApiHelper::Announce(Constant::MSG_NOTIFY_SHOW_GUIDERHAND, onDeck->mBattleBaseObjectUnit->mObj);
    callBack(kJumped);
}

// The gun that needs the fewest upgrades to that level.
ShipBuildType GunBelow(int level) {
    // Takes the highest gun that is still below the level. With level 10 and guns at 4, 7 and 12
    // it is the one at 7, three upgrades away. Slots beyond the GunCount of the present stage are
    // passed over, and of equal guns the first one met stays.
    auto& player = UserModel::Instance();
    auto* ship = StaticDataInterface::ShipData->GetShipData(player.mShipStage);
    const GunInfo* best = nullptr;
    for (auto& [slot, gun] : player.mGunSlotInfos)
        if (ship && slot <= ship->GunCount && gun.gunLevel < level && (!best || gun.gunLevel > best->gunLevel))
            best = &gun;
    // With no gun below the level the general recommendation takes over, which may be a cabin or
    // None.
    return best ? GunAt(best->gunSlot) : GameFunction::GetMinLvShipBuildType();
}

// The sailor with the best chance of rising; of several the strongest.
template <class F>
void OpenSailor(F&& chance, const Action<int>& callBack) {
    const MyHeroInfo* best = nullptr;
    // Pairs compare from the left, so power decides only between sailors with an equal chance. A
    // chance may itself be a pair, as it is for raising levels.
    auto rank = [&](auto& sailor) { return std::pair(chance(sailor), GameFunction::GetHeroPower(sailor)); };
    for (auto& [uid, sailor] : UserModel::Instance().mMyHeroInfos)
        if (!best || rank(sailor) > rank(*best)) best = &sailor;
    // The dialog wants the type of the sailor, not the ID of the hero row. With an empty crew it
    // still opens, only with an empty heroID.
    auto* row = best ? StaticDataInterface::Hero->GetData(best->heroID) : nullptr;
    OpenAndWait(Constant::MyHerosDialog, {{"Type", EntryType::Task}, {"heroID", row ? row->HeroTypeID : ""}}, callBack);
}

}  // namespace

// Each branch has to see to its own answer, since nothing is answered after the switch. A new type
// that a caller waits for must call callBack itself or pass it on.
void GameFunction::TaskJump(const std::string& taskID, const Action<int>& callBack) {
    auto* task = StaticDataInterface::Task->GetTask(taskID);
    if (!task) {
        LogError(fmt::format("不存在的{}", taskID));
        return callBack(kNowhere);
    }
    auto type = TaskType(task->TaskType);
    switch (type) {
        case TaskType::KillEnemyID:
        case TaskType::ChapterID:
        case TaskType::BattleOnce:
        case TaskType::SpecialEffectsCount:
            // Passing true lets the check tell the player what is missing before the jump is given
            // up. The other checks in this switch are asked the same way.
            if (!IsUnlockFunctionSeaMap(true)) return callBack(kNowhere);
            return OpenAndWait(Constant::SeaMapDialog, {{"isPassChapter", false}}, callBack);
        case TaskType::PlayAdsOnce:
            return Open(Constant::ShopDialog, {}, callBack);
        case TaskType::HeroLevelUpOnce: {
            if (!IsUnlockCrew(true)) return callBack(kNowhere);
            // The highest level depends on how far the chapters are unlocked, so it is read anew
            // for each jump.
            int highest = StaticDataInterface::HeroUpLevel->GetCurMaxLv(UserModel::Instance().mUnlockChapterID);
            auto chance = [=](auto& sailor) {
                // First come sailors who can rise right now, then those merely below the highest
                // level. So (true, true) beats (true, false), and that beats (false, true).
                return std::pair(ApiHelper::HeroCanUpLevel(sailor), sailor.level < highest);
            };
            return OpenSailor(chance, callBack);
        }
        case TaskType::HeroStarUpOnce:
        case TaskType::HeroStarCount:
        case TaskType::HeroAllStarCount:
            if (!IsUnlockCrew(true)) return callBack(kNowhere);
            return OpenSailor(ApiHelper::HeroCanUpStar, callBack);
        case TaskType::HeroRecruitOnce:
            if (!IsUnlockShop(true)) return callBack(kNowhere);
            return OpenAndWait(Constant::ShopDialog, {{"pageIndex", 1}}, callBack);
        // The condition names the kind of sailor, so nobody has to be picked by rank.
        case TaskType::HeroIDUpLevelID:
        case TaskType::HeroIDUpStarID:
            if (!IsUnlockCrew(true)) return callBack(kNowhere);
            return OpenAndWait(Constant::MyHerosDialog,
                               {{"Type", EntryType::Task}, {"heroID", task->CompleteCondition}}, callBack);
        case TaskType::ShipBuildUpLv:
            return OpenCabin(ShipBuildType(Utils::IntParseByString(task->CompleteCondition)), callBack);
        case TaskType::ShipStage:
            return OpenAndWait(Constant::BuildShipDialog, {}, callBack);
        case TaskType::SeaMapOpenOnce:
        case TaskType::TreasureIdUpStarID:
            if (!IsUnlockFunctionTreasure(true)) return callBack(kNowhere);
            return OpenAndWait(Constant::TreasureDialog, {}, callBack);
        // The condition is the level that guns must reach, the same number that ExecTaskEvent
        // counts slots by.
        case TaskType::GunUpLvToLvCount: {
            auto gun = GunBelow(Utils::IntParseByString(task->CompleteCondition));
            return OpenUpgrade(Constant::GunDialog, {{"buildType", gun}}, gun, callBack);
        }
        case TaskType::ReceiveShipBuildRewardOnce:
            if (!IsUnlockFunctionCabinBuild(true)) return callBack(kNowhere);
            return Open(Constant::CabinBuildOneDialog, {}, callBack);
        case TaskType::ExtractXGun:
            if (!IsUnlockFunctionGunTechnology(true)) return callBack(kNowhere);
            return Open(Constant::BuyGunDialog, {{"room", Utils::IntParseByString(task->CompleteCondition)}}, callBack);
        case TaskType::GunPowerUpXQuality:
            if (!IsUnlockFunctionGunTechnology(true)) return callBack(kNowhere);
            return Open(Constant::BuyGunDialog, {}, callBack);
        case TaskType::CollectFoodCount:
            return PointAt(ShipBuildType::Food, callBack);
        case TaskType::CollectFishCount:
            return PointAt(ShipBuildType::Fishing, callBack);
        // Announced without an object, unlike in PointAt, where the hand is given the building.
        case TaskType::UsingXCompasses:
            ApiHelper::Announce(Constant::MSG_NOTIFY_SHOW_GUIDERHAND);
            return callBack(kJumped);

        // Done on the way, without a screen of their own.
        case TaskType::PropsCount:
        // They answer 0 although nothing opens, so to the caller this looks like a jump that went
        // well.
        case TaskType::LoginDayCount:
        case TaskType::SailDiastance:
        case TaskType::SellXGoodsCount:
        case TaskType::ActiveOnLine:
            return callBack(kJumped);

        case TaskType::FleetLevel:
            return Open(Constant::FleetLevelDialog, {}, nullptr);
        case TaskType::FleetShipOnHeroCount:
            return Open(Constant::ListOfFleetsDialog, {}, callBack);
        // The division drops the last two digits: 10302 / 100 is 103, and less 100 that leaves
        // kind 3. A type added to this group must be numbered in the same way, or another ship is
        // looked up.
        case TaskType::FleetWorkShipReceiveCount:
        case TaskType::FleetReconnaissanceCount:
        case TaskType::FleetShipDispatchOnce:
        case TaskType::FleetTecShipTecIdLevel:
        case TaskType::FleetTecShipTecTotalLevel:
        case TaskType::FleetTecShipLevelOnce:
        case TaskType::FleetFactoryShipMakeOnce:
        case TaskType::FleetShipTradeOnce:
        case TaskType::FleetShipRecruitOnce:
            // 10302 and its like: 100, the kind of ship, and the task.
            return OpenFleetShip(Constant::FleetShipQuickDialog, FleetShipKind(int(type) / 100 - 100), callBack);
        // It has a dialog of its own, so the view is not turned to the ship here.
        case TaskType::FleetShipAlchemyOnce:
            return OpenFleetShip(Constant::FleetAlchemyDialog, FleetShipKind::Alchemy, callBack);
        case TaskType::FleetSupervisorExecOnce:
        case TaskType::FleetSupervisorShipLevel:
            return OpenFleetShip(Constant::SupervisorDialog, FleetShipKind::Supervisor, nullptr);
        default:
            // Types that are neither listed above nor in the table end here without any answer.
            if (auto* ships = FindFleetShipTask(type)) {
                Parameters parameters{{"BuildType", ships->shipKind},
                                      {"Level", Utils::IntParseByString(task->CompleteCondition)}};
                // The list is narrowed to a child kind only if the task asks for one. The task for
                // wood ships passes 2, the one for work ships in general leaves the key out.
                if (ships->childShipKind != -1) parameters["BuildChildType"] = ships->childShipKind;
                Open(Constant::ListOfFleetsDialog, parameters, callBack);
            }
    }
}
