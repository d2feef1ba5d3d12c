/*
 * Lists the dialogs to be shown, each with the arguments it opens with, and brings the player into
 * one of two states to show them in. OwnNothing and OwnEverything both start from ComeFar, which
 * sets late progress, and then take away goods or hand out nearly all there is. AllScreens reads
 * that same player to choose entries and fill in ids, so the state has to be set before the list
 * is built. Everything works on the one shared UserModel, and AllScreens changes it too, so what
 * one call leaves behind is there for the next.
 */
#include "AllScreens.h"

#include "StaticData/StaticChapterProgressReward.h"
#include "StaticData/StaticCollectibles.h"
#include "StaticData/StaticDispatchLand.h"
#include "StaticData/StaticDrift.h"
#include "StaticData/StaticDungeon.h"
#include "StaticData/StaticFleetBuild.h"
#include "StaticData/StaticFleetMaker.h"
#include "StaticData/StaticFleetShip.h"
#include "StaticData/StaticFleetSkin.h"
#include "StaticData/StaticFleetTech.h"
#include "StaticData/StaticGetFunction.h"
#include "StaticData/StaticGunType.h"
#include "StaticData/StaticHero.h"
#include "StaticData/StaticPayShop.h"
#include "StaticData/StaticProp.h"
#include "StaticData/StaticShipData.h"
#include "StaticData/StaticShipPart.h"
#include "StaticData/StaticTrade.h"
#include "StaticData/StaticTreasure.h"
#include "actions/Heroes.h"
#include "battle/BattleManager.h"
#include "core/Dialogs.h"
#include "model/RunningManager.h"
#include "model/UserModel.h"
#include "rules/Ads.h"
#include "rules/Cabins.h"
#include "rules/ChallengeType.h"
#include "rules/EntryType.h"
#include "rules/Fleet.h"
#include "rules/Gifts.h"
#include "rules/Goods.h"
#include "rules/Heroes.h"
#include "rules/Power.h"
#include "rules/Unlock.h"

using namespace StaticDataInterface;

namespace {

UserModel& Player() { return UserModel::Writable(); }

// Uses the last sailor in the table. The dialogs that want the sailor alone take "heroInfo" out of
// the parameters with at(), which throws if the entry is not there.
GoodsInfo Sailor() { return GameFunction::GetGoodsInfo(GoodsType::Hero, Hero->GetAllDatas().back()->HeroTypeID, 1)[0]; }
GoodsList Collection() {
    return {{GoodsType::Collection, Collectibles->GetAllDatas().front()->CollectionID, 1},
            {GoodsType::Collection, Collectibles->GetAllDatas().back()->CollectionID, 3}};
}
// Gold has to stay first, since PropMsgDialog is given Finds()[0]. The count of seven digits shows
// how the dialogs cope with long numbers.
GoodsList Finds() {
    GoodsList goods;
    for (auto* prop : {"Gold", "Wood", "Food", "Diamond", "Pinion", "SeaMap"})
        goods.push_back({GoodsType::Props, prop, 1'234'567});
    return goods;
}
// A higher sea also makes a later record. Sea 4 gives 1,700,400,000,000 and sea 2 gives
// 1,700,200,000,000, so of the two records to choose from, the one on the phone is further on and
// about 55 hours newer. The product is worked out as an int before it is added, so sea must not go
// above 21.
std::shared_ptr<DataModel> RecordOf(int ship, int sea) {
    auto record = std::make_shared<DataModel>();
    record->mShipStage = ship;
    record->mUnlockChapterID = sea;
    record->mSaveDataTimestamp = 1'700'000'000'000 + sea * 100'000'000;
    return record;
}
// The ids keep the order of the table. The first one alone stands for a single find in
// SalvageDetail, so the table must not be empty.
std::vector<std::string> Flotsam() {
    auto rows = Drift->Rows();
    std::vector<std::string> ids;
    for (auto* row : rows) ids.push_back(row->ID);
    return ids;
}

// The backslashes are doubled, so the text holds a backslash and an n instead of a real line
// break, and the dialog receives those two characters as they are.
constexpr char kRules[] =
    "每日可完成任务获得鱼竿。\\n可消耗鱼竿参与钓鱼玩法。\\n通过钓鱼玩法可获得钻石、金币、科技点等资源奖励。\\n"
    "累计参与一定次数钓鱼可领取额外奖励。";

void AddShips(std::vector<Screen>& screens) {
    // One dialog serves several kinds of ship and is listed once for each. The ship for Work comes
    // twice, in its own window and in the choice of sailors.
    constexpr std::pair<const char*, FleetShipKind> kWindows[] = {
        {Constant::FleetShipQuickDialog, FleetShipKind::Work},
        {Constant::FleetShipQuickDialog, FleetShipKind::Reconnaissance},
        {Constant::FleetShipQuickDialog, FleetShipKind::Transport},
        {Constant::FleetShipQuickDialog, FleetShipKind::Development},
        {Constant::FleetShipQuickDialog, FleetShipKind::Factory},
        {Constant::FleetShipQuickDialog, FleetShipKind::Trade},
        {Constant::FleetShipQuickDialog, FleetShipKind::Recrui},
        {Constant::FleetAlchemyDialog, FleetShipKind::Alchemy},
        {Constant::SupervisorDialog, FleetShipKind::Supervisor},
        {Constant::MyHerosDialog, FleetShipKind::Work},
    };
    for (auto& [dialog, kind] : kWindows) {
        // The ship is used without a check, so each kind in the table must already have one. That
        // is why AllScreens calls this only when the fleet is unlocked.
        auto* ship = BattleManager::Instance().GetFleetShipInfoByType(kind);
        screens.push_back(
            {dialog,
             {{"FleetSlotInfo", Player().mFleetSlotInfos.Share(ship->slotId)}, {"Type", EntryType::Fleet_Hero}}});
    }
    // This is a reference into the player's slots, so the ship stays under way to its next level
    // for the other screens as well, not just for the dialogs added here.
    auto& raised = Player().mFleetSlotInfos[10101];
    raised.upLevelStatus = FleetShipStatus::Pending;
    // Time left and total time are equal, which puts the countdown at its very start.
    raised.upLevelDownTime = raised.uplevelTotalTime = 600;
    screens.push_back({Constant::FleetSkinDialog, {{"FleetID", 10101}}});
    screens.push_back({Constant::ListOfFleetsDialog});
    screens.push_back({"Dialog/AccelerateProductionDialog/AccelerateProductionDialog.prefab",
                       {{"AccelerateProductionID", FleetMaker->FirstRow()->FormulasID}}});
}

}  // namespace

// Call it after OwnNothing or OwnEverything. The ids are read while the list is built, and a later
// change to the player does not reach them. At least one sailor must be owned, because
// HeroUpStarDialog takes the uid of the first. Within this function the bare name Trade means the
// sail route event, as the using enum hides the table of that name, so the table is written with
// its namespace.
std::vector<Screen> AllScreens() {
    using enum SailRouteEventType;
    auto& player = Player();
    // The key 7 is the eventUid that EventDialog is opened with below; change both together.
    player.mTrainEventInfos.Add(7, {7, 4, 4});
    player.AddGiftPushInfo("HeroOffer1");
    // The same skin is shown by RewardSkinDialog.
    player.AddFleetSkin(FleetSkin->FirstRow()->ID);
    GoodsList offer;
    // Needs at least three treasures in the table, as at() throws beyond the end.
    for (size_t i = 0; i < 3; ++i) offer.push_back({GoodsType::Props, Treasure->GetAllDataList().at(i)->ID, 5});
    player.OfferTreasures(offer);
    auto& guns = *StaticDataInterface::GunType;
    // After the name and the arguments come optional fields, and an empty pair of braces keeps the
    // place of one that is skipped. A dialog stands here more than once where its arguments lead
    // to different views, such as a chapter won and a chapter lost.
    std::vector<Screen> screens = {
        {Constant::AdsAssistanceDialog},
        {Constant::AllShipPartDialog},
        {Constant::AltarDialog, {}, Altar},
        {Constant::AppraiseDialog},
        {Constant::BattlePassDialog},
        {Constant::BoatGameOverDialog, {{"row", 1}, {"1", 2}, {"2", 1}}},
        {Constant::BoxInTheGroundDialog, {}, BoxIsland},
        {Constant::BuildShipDialog, {{"shipPart", true}}},
        {Constant::BuildShipDialog},
        {Constant::BuyGunDialog, {}, {}, {"enter"}},
        {Constant::CabinBuildMsgDialog, {{"shipBuidType", ShipBuildType::AnimalHouse}}},
        {Constant::CabinBuildOneDialog},
        {Constant::CertificationDialog},
        {Constant::ChallengeDialog,
         {{"chapterID", 1}, {"levelInfo", LevelInfo{100105}}, {"challengeType", ChallengeType::BossChallenge}}},
        {Constant::ChangeLanguageDialog},
        {Constant::ChapterEndDialog, {{"chapterID", 100105}, {"isWin", false}}},
        {Constant::ChapterEndDialog, {{"chapterID", 100105}, {"isWin", true}}},
        {Constant::ChapterProcessRewardDialog},
        {Constant::CollectionBuildDialog, {{"shipBuildType", ShipBuildType::AnimalHouse}, {"slotIndex", 1}}},
        {Constant::CollectionDialog},
        {Constant::CollectionShowDialog, {{"collectionShowInfo", Collection()}}},
        {Constant::CommonAccelerateDialog, {{"CommonAccelerateDialogMaxCost", 200}}},
        {Constant::CommonAdGetRewardDialog, {{"adType", CommonAdType::SeaMap}}},
        {Constant::CommonPushGiftDialog, {{"GiftId", PayShop->GetPayShopByGiftType(3)[0]->ID}}},
        {Constant::CommonTipDialog},
        {Constant::CompassAdDialog},
        {Constant::DevelopmentShowDialog, {{"developmentID", FleetTech->FirstRow()->TechID}, {"developmentLevel", 2}}},
        {Constant::DiscoveryRewardDialog, {{"eventID", int(Pub)}}, {}, {}, 0.6f},
        {Constant::DungeonsBossDialog},
        {Constant::DungeonsChooseDialog},
        {Constant::DungeonsOverDialog, {{"dungonsID", 101}, {"rewardStage", 7}}},
        {Constant::DungeonsOverDialog, {{"dungonsID", 201}, {"rewardStage", 9}, {"isTimeUp", true}}},
        {Constant::DungeonsOverDialog, {{"dungonsID", 201}, {"rewardStage", 10}, {"isWin", true}}},
        {Constant::DungeonsWaveDialog},
        {Constant::EventDialog, {{"eventUid", 7}}},
        {Constant::ExChangeHeroDialog},
        {Constant::ExChangeHeroMsgDialog},
        {Constant::FireDialog},
        {Constant::FishDialog},
        {Constant::FishGameDialog},
        {Constant::FiveStarAppraiseDialog},
        {Constant::FleetAttributeInfoDialog},
        {Constant::FleetDispatchFinishDialog},
        {Constant::FleetDispatchMsgDialog, {{"Land", *DispatchLand->FirstRow()}}},
        {Constant::FleetDispatchQueueTaskDialog},
        {Constant::FleetHandBookDialog},
        {Constant::FleetHandBookMsgDialog, {{"FleetShipId", FleetShip->FirstRow()->ID}}},
        {Constant::FleetLevelDialog},
        {"Dialog/NewDiscoveriesDialog/FleetNewDiscoveriesDialog.prefab", {{"FleetNewDiscoveriesDialog", Finds()}}},
        {Constant::GameplayTrailerDialog},
        {Constant::GetFishOneDialog, {{"Goods", Finds()}}},
        {Constant::GetFunctionDialog, {{"getPropType", GetPropType::Gold}}},
        {Constant::GetNweGunDialog, {{"Id", guns.FirstRow()->ID}}},
        {Constant::GunDialog, {}, {}, {"change"}},
        {Constant::GunInfoDialog, {{"gunID", guns.LastRow()->ID}}},
        {Constant::GunSampleDialog},
        {Constant::GunStrengthenDialog,
         {{"gunID", guns.FirstRow()->ID}, {"oldGunAptitude", 1}, {"newGunAptitude", 60}}},
        {Constant::HeroMsgDialog, {{"heroBaseInfo", Sailor().parameters.at("heroInfo")}}},
        {Constant::HeroUpStarDialog, {{"heroUid", Player().mMyHeroInfos.begin()->first}}},
        {Constant::HuangJinKuangGongDialog, {}, HuangJinKuangGong, {"startGame"}},
        {Constant::InvitationRewardDialog},
        {Constant::LogisticsDialog, {}, RescueBoat, {"start"}},
        {Constant::MainTaskDialog},
        {Constant::MarketDialog, {}, Market},
        {Constant::MiniGameClearDialog, {{"goodsInfoList", Finds()}, {"rewardLever", 2}, {"ColectType", 1}}},
        {Constant::MiniGameClearDialog, {{"goodsInfoList", GoodsList{{GoodsType::Props, "Food", 0}}}}},
        {Constant::MiniGameExplainDialog, {{"des", kRules}}},
        {Constant::MyHerosDialog, {{"Type", EntryType::Normal}}, {}, {"Hero1001/ButtonClick"}},
        {Constant::MyHerosDialog, {{"Type", EntryType::Task}}},
        {Constant::NewDiscoveriesDialog},
        {Constant::NewPrivacyDialog},
        {Constant::NewVipPushDialog, {{"VIPType", VipType::OffLine}}},
        {Constant::OffLineDialog},
        {Constant::OnlineRewardDialog},
        {Constant::PreferentialGiftDialog},
        {Constant::PrivacyDialog},
        {Constant::PrivilegeDialog},
        {Constant::ProbabilityDialog},
        {Constant::PropMsgDialog, {{"goodsInfo", Finds()[0]}}},
        {Constant::PubDialog, {}, Pub},
        {Constant::PuzzleDialog, {}, PuzzleSeaMap, {"begin"}},
        {Constant::QuickBuildDialog, {{"buildType", ShipBuildType::Turret1}}},
        {Constant::RatInfestationDialog, {{"goodIds", Flotsam()}}},
        {Constant::RecruitActivityDialog},
        {Constant::ResearchMaterialDialog},
        {Constant::RewardSkinDialog, {{"SkinID", FleetSkin->FirstRow()->ID}, {"Exp", 1}}},
        {Constant::SailEventEntryDialog, {}, DriftingGroup},
        {Constant::SalvageClearDialog, {{"SalvageAppearNum", 40}, {"SalvageGetNum", 31}}},
        {Constant::SalvageDetail, {{"info", GoodsInfo{GoodsType::Salvage, Flotsam()[0], 1}}}},
        {Constant::SalvageDialog},
        {Constant::SanYuanGuiDongDialog, {}, SanXianGuiDong, {"StartOnce"}},
        {Constant::SeaMapDialog},
        {Constant::SettingDialog},
        {Constant::SevenDayTaskDialog},
        {Constant::ShopDialog},
        {Constant::ShowRewardPropsDialog, {{"goodlist", Finds()}}},
        {Constant::SignInDialog},
        {Constant::SkillInformationDialog, {{"skillID", FleetTech->FirstRow()->TechID}, {"skillLevel", 1}}},
        {Constant::SkillMsgDialog, {{"skillID", "100121"}}},
        {Constant::SkinSelectSelfDialog},
        {Constant::SturdyCrewDialog, {{"heroBaseInfo", Sailor().parameters.at("heroInfo")}}},
        {Constant::SuitableAgeDialog},
        {Constant::TenLotteriesDialog, {{"goodlist", Finds()}, {"badgeCount", 10}}},
        {Constant::ThreeDayDialog},
        {Constant::TradeDealDialog,
         {{"dealType", 1}, {"tradeGoodsInfo", TradeGoodsInfo{StaticDataInterface::Trade->FirstRow()->ID, 1234}}},
         Trade},
        {Constant::TradeDialog, {}, Trade},
        {Constant::TreasureChooseOnceDialog, {}, {}, {"ButtonClick", "choose"}},
        {Constant::TreasureDialog, {}, {}, {"hunt"}, 8},
        {Constant::TribeDialog, {}, Tribe},
        {Constant::VoyageSettlementDialog, {}, ReceiveSalvageReward},
        {"Dialog/Login/WhichRecordDialog.prefab", {{"phone", RecordOf(5, 4)}, {"cloud", RecordOf(3, 2)}}},
        {"Dialog/CabinBuildDialog/CabinBuildDialog.prefab"},
    };
    // The windows of the ships need ships to look up, so a player without a fleet gets the one
    // dialog for that case instead. The list therefore differs in length from one state to
    // another.
    if (GameFunction::IsUnlockFunctionFleet(false))
        AddShips(screens);
    else
        screens.push_back({Constant::ShipFleetRemainDialog});
    // These two belong to a player who has no ship parts yet, so they drop out once the parts are
    // unlocked.
    if (!GameFunction::IsUnlockShipPart(false)) {
        screens.push_back({Constant::ShipPartRemainDialog});
        screens.push_back({Constant::BuildShipUpStageDialog});
    }
    if (!GameFunction::GetPreferentialGifts().empty())  // nobody is offered whom they have
        screens.push_back({Constant::PreferentialGiftMsgDialog, {{"GiftId", "HeroOffer1"}}});
    // Needs a suit in effect. OwnEverything puts on all the parts of one suit, which is how this
    // screen comes into the list.
    if (GameFunction::GetShipPartSuitData()) screens.push_back({Constant::ShipPartEffectDialog});
    return screens;
}

namespace {

// The chapter is worked out from this number, so a new value must keep the chapter in the same two
// digits.
constexpr int kLastLevel = 100507;

// The progress is written first and the calls that update slots, functions and activities come
// after it, so that they work from the new level, chapter and stage and not from the old ones.
void ComeFar() {
    auto& player = Player();
    player.mUnlcokLevelID = kLastLevel;
    // The third and fourth digits from the right are the chapter: 100507 / 100 is 1005, and 1005 %
    // 100 is 5.
    player.mUnlockChapterID = player.mBattleChapterID = kLastLevel / 100 % 100;
    player.mShipStage = ShipData->LastKey();
    player.mFleetLevel = 3;
    player.UpdateFleetSlot();
    // Comes after UpdateFleetSlot so that any slots added there are raised as well.
    for (auto& [id, slot] : player.mFleetSlotInfos) slot.level = 1;
    RunningManager::Instance().UpdateFunctionActiveIsOpen();
    player.InitActiveInfo();
    player.InitFleetLevelTask();
}

// Collectibles, sailors and ships of the fleet, as far as there are any.
void PutToWork() {
    auto& player = Player();
    for (auto room : {ShipBuildType::AnimalHouse, ShipBuildType::PlantHouse, ShipBuildType::TreasureHouse}) {
        // The collectible must lie in slot 1 before work on that slot can start. at(0) throws if
        // there is none for the room.
        player.ShipBuildOnWearCollection(room, 1, GameFunction::GetAllCellectInfoInCollectType(room).at(0));
        player.ShipBuildCollectiblesStartMake(room, 1);
    }
    // The list is taken once, and each sailor who gets a post is removed from it, so nobody is
    // posted to two ships. With a single idle sailor 10401 gets them and 10101 goes without; with
    // none, both are passed over.
    auto idle = GameFunction::GetHeroNotOnShipBuild();
    for (int ship : {10401, 10101})
        if (!idle.empty()) {
            player.FleetSlotOnWarHero(ship, idle.back());
            idle.pop_back();
        }
    // From here on the ships get their different jobs, so that their windows have work in progress
    // to show. The sailor for 10401 was posted above, before its research starts.
    player.FleetShipStartUpLevelTechnology(10401, "TechPowder");
    player.FleetShipStarMake(10501, "FormulaRope");
    player.FleetStartTrade(10601, "OrderTea");
    player.FleetStartRecruit(10701);
    player.FleetStartAlchemy(10801);
    player.StartSupervisor(11101, 1);
    player.FleetStartReconnaissance(10201);
    player.FleetStartDispatch(10301, 10201, 0, 0);
}

// In each list it is the last one.
void LeaveSomethingToCollect() {
    auto& player = Player();
    player.UpdateSecond();  // the activities of the day begin
    // Has to follow UpdateSecond, which brings in the tasks of the day. The last entry is reached
    // by stepping size - 1 times from the first, 4 steps for 5 tasks. An empty list would give -1
    // steps, hence the check before it.
    for (auto* tasks : {&player.mAllChallengeTaskInfos, &player.mGoFishingTaskInfos, &player.mFleetLevelTaskInfos,
                        &player.mActiveHeroTaskInfos})
        if (!tasks->empty())
            std::next(tasks->begin(), int(tasks->size()) - 1)->second.taskStatus = TaskStatus::Completed;
    // Only the next goal of each kind is listed.
    for (auto& [id, goal] : player.mActiveGoFishingAchievementTaskInfos) goal.taskStatus = TaskStatus::Completed;
    // With chapter 5 unlocked, the rewards of chapters 1 to 4 are entered in the player's list and
    // those of chapter 5 are left out of it.
    for (auto* reward : ChapterProgressReward->GetAllData())
        if (reward->ChapterID < player.mUnlockChapterID) player.mChapterProcessRewardIDs.push_back(reward->Id);
    auto trials = Dungeon->GetAllDungeonDataByType(DungeonsType::WavesType);
    // The comparison is the value stored: false for each trial but the last, which gets true. With
    // three trials that makes false, false, true. There must be at least one, since back() is used
    // here and below.
    for (auto* trial : trials) player.mDungeonRewardInfos[trial->ID] = trial == trials.back();
    // One step above the hardest trial, so that the last one counts as passed and its reward makes
    // sense: a last difficulty of 10 gives 11.
    player.mDungeonInfos[trials.back()->Type].unlockDiff = trials.back()->Difficult + 1;
    player.mPurchaseGoodsInfos[GameFunction::GetVipIDByVipType(VipType::Fleet)].buyTimes = 1;
}

}  // namespace

// Only goods are taken away. Sailors, guns and cabins stay as they were, and the progress from
// ComeFar stays too, so the screens open as for a player far along who can pay for nothing.
void OwnNothing() {
    ComeFar();
    // The counts are set to zero and the entries kept, so a lookup by id still finds its prop.
    for (auto& [id, count] : Player().mProps) count = 0;
    for (auto& [type, trials] : Player().mDungeonInfos) trials.entryTimes = 2;
}

// The order matters: progress first, then possessions, then the work that uses them, and last the
// tasks and rewards left to collect.
void OwnEverything() {
    ComeFar();
    auto& player = Player();
    for (auto& [id, row] : Props->All()) player.UpdateProps(id, 999);
    // Follows the round over all props, which includes these four as far as the table has them, so
    // the large amounts are the last to be applied.
    for (auto* prop : {"Gold", "Wood", "Food", "Diamond"}) player.UpdateProps(prop, 123'456'789);
    // The highest level depends on the stage of the ship, so ComeFar must have set mShipStage
    // before this.
    for (auto& [type, cabin] : player.mShipBuildInfos)
        cabin.buildLevel = ShipData->GetShipBuildIsMaxLevel(type, player.mShipStage);
    for (auto* gun : StaticDataInterface::GunType->GetAllGunTypeDatas()) player.AddMyGunInfo(gun->ID, 100);
    for (auto& [place, gun] : player.mGunSlotInfos) gun.gunLevel = 20;
    for (auto* hero : Hero->GetAllDatas()) ApiHelper::AddMyHero(hero->HeroTypeID);
    // Runs after the sailors are added, so it raises the new ones together with any the player had
    // before.
    for (auto& [uid, hero] : player.mMyHeroInfos) hero.level = 34;
    for (auto* treasure : Treasure->GetAllDataList()) player.AddTreasure(treasure->ID);
    for (auto* find : Collectibles->GetAllDatas()) player.AddCollections(find->CollectionID, 3);
    for (auto& part : ShipPart->GetAllDiffData()) player.mNewShipPartInfos[part] = {part, 3};
    // The parts are entered as owned just above, before any is worn. One suit is enough, that of
    // the first row.
    for (auto* part : ShipPart->GetOneSuitDatas(ShipPart->FirstRow()->SuitId)) player.WearShipPart(part->PartID);
    for (auto* skin : FleetSkin->Rows()) player.AddFleetSkin(skin->ID);
    for (auto* ship : FleetShip->Rows()) player.AddFleetShip(ship->ID);
    // Climbs for as long as the table has a row for the next level. From level 1, with rows up to
    // 5, it stops at 5 because the lookup for 6 finds nothing. The ships were added before this,
    // so slots that came with them are raised too.
    for (auto& [id, slot] : player.mFleetSlotInfos)
        while (FleetBuild->GetFleetBuild(id, slot.level + 1)) ++slot.level;
    for (auto& id : Flotsam()) player.AddSalvageGoods(id);
    // Here the bare name is the table, since no using enum hides it in this function.
    for (auto* goods : Trade->Rows()) player.mDealGoodsIDs[goods->ID] = 12;
    for (auto* gift : {"HeroOffer1", "GunOffer1"}) player.AddGiftPushInfo(gift);
    player.mOffLineRewardTime = 40'000;
    // Moves the start back by 345,600,000 milliseconds, which is four days. It must come before
    // LeaveSomethingToCollect, where UpdateSecond starts the activities that fit the day.
    player.mActiveStartTimestampNow -= 4 * 86'400'000;  // fishing days and the crew's festival
    // Relies on the collectibles, sailors and ships handed out above; any earlier, there would be
    // nothing to put in the rooms and nobody to post.
    PutToWork();
    LeaveSomethingToCollect();
}
