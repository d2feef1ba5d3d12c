/*
 * Plays the game without a screen, as a steady player would, and keeps books on it. A step takes
 * the expected price and reward from the tables, calls the game's own action and has the result
 * checked against mLedger; the answer of Try() tells loops whether to go on. SpendMinute() is the
 * heartbeat: it lets time pass, then salvages, sails, builds, trains and, when due, fights. The
 * state lies in Session() and User(), which the actions change underneath, and the first fault
 * found stays in mFaults.
 */
#include "Captain.h"

#include "StaticData/AllTables.h"
#include "actions/Activities.h"
#include "actions/Ads.h"
#include "actions/Battles.h"
#include "actions/Cabins.h"
#include "actions/Collectibles.h"
#include "actions/Compass.h"
#include "actions/Events.h"
#include "actions/Fleet.h"
#include "actions/Gifts.h"
#include "actions/Guns.h"
#include "actions/Heroes.h"
#include "actions/Rewards.h"
#include "actions/Salvage.h"
#include "actions/Ship.h"
#include "actions/Shop.h"
#include "actions/ShopBoxes.h"
#include "actions/Tasks.h"
#include "actions/Treasures.h"
#include "core/Goods.h"
#include "core/helpers/RandomHelper.h"
#include "rules/Cabins.h"
#include "rules/Fleet.h"
#include "rules/Goods.h"
#include "rules/Heroes.h"
#include "rules/Power.h"
#include "rules/SailRoute.h"
#include "rules/Ship.h"
#include "rules/Tasks.h"
#include "rules/Unlock.h"

using namespace ApiHelper;
namespace Data = StaticDataInterface;

namespace {

int64_t Config(const char* key) { return Data::Configs->GetLongDataById(key); }

// Adds up repeated ids: {Wood, Wood, Gold} with {10, 5, 3} costs 15 Wood and 3 Gold. at() throws
// when a row has fewer counts than ids.
Amounts Price(const std::vector<std::string>& ids, const std::vector<int64_t>& counts) {
    Amounts price;
    for (size_t i = 0; i < ids.size(); ++i) price[ids[i]] += counts.at(i);
    return price;
}

int64_t Gold(const Amounts& price) {
    auto found = price.find(Constant::Gold_ID);
    return found == price.end() ? 0 : found->second;
}

Deal TaskReward(const std::string& id) {
    auto& row = *Data::Task->GetTask(id);
    return Reward(row.RewardTypes, row.RewardIDs, row.RewardCounts);
}

}  // namespace

Captain::Captain() {
    // The tables have to be there before the session is set up, and the ledger opens last, so that
    // it begins with the state of a new game.
    Session().InitStaticData();
    Session().Init();
    mLedger.Open();
}

// --- His books

void Captain::Take(const GoodsList& goods) {
    mLedger.Book({}, UpdateGoods(goods, PropChannelType::None));
    Check("a gift");
}

void Captain::Check(const std::string& after) {
    // The first fault stays: later checks return at once, so the text names the minute and the
    // action where the books first went wrong.
    if (!mFaults.empty()) return;
    mFaults = mLedger.Faults();
    if (!mFaults.empty()) mFaults += fmt::format("in minute {} after: {}", mMinute, after);
}

void Captain::Check(const Deal& deal, const std::string& answer) {
    // Puts the price in words for the fault: 50 Gold answered with 0 reads "paying 50 Gold", an
    // arrow and the 0. Without a price it begins at the arrow.
    std::string price;
    for (auto& [name, count] : deal.price) price += fmt::format("{} {} ", count, name);
    Check(fmt::format("{}{} -> {}", price.empty() ? "" : "paying ", price, answer));
}

// --- Time

void Captain::Wait(int seconds) {
    Run(float(seconds), 1);
    mLedger.TimePasses();
    Check("waiting");
}

void Captain::Sleep(int64_t seconds) {
    Restart(seconds);
    Session().UserGroup = 1;
    Session().Init();
    mLedger.TimePasses();
    Check("a night");
}

void Captain::SpendMinute() {
    ++mMinute;
    Wait(60);
    Session().UpdteSailRouteDistance(60);
    Salvage();
    Explore();
    FinishBuilding();
    Improve();
    TrainCrew();
    // The slower errands come in minutes 5, 10, 15 and so on. Ten sailors are asked for before
    // one, so the bundle gets the first chance at the diamonds.
    if (mMinute % 5 == 0) {
        TakeRewards();
        CallSailors(10);
        CallSailors(1);
        DrawGuns();
        OpenSeaMaps();
        SpendBadges();
        RunFleet();
        TendCabins();
    }
    // A claim can bring up a main task that is completed already, hence the loop. If a refusal
    // leaves the status as it is, only the break ends it.
    while (User().mMainTaskStatus == TaskStatus::Completed)
        if (!Try(TaskReward(User().mMainTaskID), ReceiveGuideTaskReward)) break;
    if (mMinute >= mNextFight) Fight();
}

// --- What is free

void Captain::Morning() {
    if (auto* day = Data::SignIn->GetSignInData(User().mSignInDayIndex))
        Try(Reward(std::to_string(day->GoodsType), day->GoodsID, std::to_string(day->GoodsCount)), SignIn);
    Try({}, ReceiveOffLineReward, 1);
    Try({}, PurchaseShopGoods, "FreeGift");
    for (auto source : {GetPropType::Gold, GetPropType::Wood, GetPropType::Food}) Try({}, BuyDailyAdResource, source);
    Try({.reward = {{Constant::SeaMap_ID, Config("AdSeaMapGetCount")}}}, AdGetSeaMap);
    Try({.reward = {{Constant::ShipCompassTicket, Config("CompassAdRecoveryCount")}}}, AddShipCompassCountByAd);
    Try({.reward = {{Constant::Diamond_ID, Config("ShopGoldAdsBoxReward")}}}, OpenShopGoldBoxByAds);
    Try({}, OpenShopSeaMapBoxByAds);
    for (auto& [id, isThere] : OrderedMap(User().mDungeonRewardInfos)) {
        auto& trial = *Data::Dungeon->GetDungeonData(id);
        Try(Reward(trial.SkipRewardTypes, trial.SkipRewardIDs, trial.SkipRewardCounts), ReceiveDungeonReward, id, 1);
    }
    // Only the first recommended power counts as the threshold. A trial is started until the game
    // refuses, and ended at once, with 5 plus a random number as the result.
    for (auto* trial : Data::Dungeon->Rows())
        if (Session().CurFightPower() > float(trial->RecommendFightPower[0]))
            while (Try({}, StartDungeon, trial->ID))
                Try({}, EndDungeon, trial->ID, 5 + RandomHelper::RandomRange(0, 6));
}

// Asks for task rewards without looking first whether the task is done: a refusal is simply passed
// over. Only chests already taken and chapters not reached yet are filtered here.
void Captain::TakeRewards() {
    for (auto& [id, task] : OrderedMap(User().mAllChallengeTaskInfos))
        Try(TaskReward(id), ReceiveChallengeTaskReward, id);
    for (auto& [id, isTaken] : OrderedMap(User().mChallengeTaskRoundRewards)) {
        auto& chest = *Data::SevenDayTaskReward->GetSevenTaskReward(id);
        if (!isTaken)
            Try(Reward(chest.RewardType, chest.RewardId, chest.RewardNum), ReceiveChallengeTaskRoundReward, id);
    }
    for (auto* task : Data::Task->GetTasksByKind(TaskKind::OnLine))
        Try(TaskReward(task->ID), ReceiveActiveDayOnLineTaskReward, task->ID);
    for (auto* chest : Data::OnlinePointTaskReward->GetAllDatas())
        Try(Reward(chest->RewardType, chest->RewardId, chest->RewardNum), ReceiveActiveDayOnLinePointReward, chest->Id);
    for (auto* task : Data::Task->GetTasksByKind(TaskKind::GoFishing))
        Try(TaskReward(task->ID), ReceiveActiveGoFishingTaskReward, task->ID);
    for (auto* task : Data::Task->GetTasksByKind(TaskKind::ActiveGoFishAchievement))
        Try(TaskReward(task->ID), ReceiveActiveGoFishingAchievement, task->ID);
    for (auto* chest : Data::FishTaskPointReward->GetAllData())
        Try(Reward(chest->RewardType, chest->RewardId, chest->RewardNum), ReceiveActiveGoFishingPointReward, chest->Id);
    // A cast costs one rod and brings one point, so three rods and no new ones make three casts;
    // the refusal without a rod ends the loop.
    while (Try({.price = {{Constant::FishingRod, 1}}, .reward = {{Constant::GoFishingTaskPoint, 1}}}, StartGoFish))
        Try({}, GetGoFishReward, "1");
    for (auto* task : Data::Task->GetTasksByKind(TaskKind::ActiveHero))
        Try(TaskReward(task->ID), ReceiveActiveHeroTaskReward, task->ID);

    for (auto* row : Data::PreFunctionReward->GetAllData())
        Try(Reward(row->RewardTypes, row->RewardIDs, row->RewardCounts), ReceivePreFunctionReward, row->Id);
    for (auto* row : Data::ChapterProgressReward->GetAllData())
        if (row->ChapterID <= User().mUnlockChapterID)
            Try(Reward(row->RewardTypes, row->RewardIDs, row->RewardCounts), ReceiveChapterReward, row->Id);
    for (auto* row : Data::BattlePass->Rows())
        Try(Reward(row->FreeRewardTypes, row->FreeRewardIDs, row->FreeRewardsCount), ReciveBattlePassReward,
            row->Chapter, true);
}

// --- The sea

void Captain::Salvage() {
    auto& chapter = *Data::Chapter->GetChapter(User().mUnlockChapterID);
    auto finds = Split(chapter.DriftIDs, ';');
    // One find per DriftCD seconds: 5 gives 60 / 5 = 12 in a minute. The value must be above 0 for
    // the loop to end.
    for (int second = 0; second < 60; second += chapter.DriftCD) {
        std::string id(RandomHelper::RandomItem(finds));
        // AddType 3 is collected through the Decomposing cabin; other finds are added to the
        // salvage, which the pier takes later.
        bool isBox = Data::Drift->GetDrift(id)->AddType == 3;
        if (isBox)
            Try({}, ReceiveShipBuildReward, ShipBuildType::Decomposing, id, Vec3());
        else
            Try({}, AddSalvageGoods, id);
    }
    if (User().mShipBuildInfos.contains(ShipBuildType::Food))
        for (int fish = 0; fish < 3; ++fish) {
            // An empty id means that the food went straight into the stock without a deal, so the
            // growth is measured: 100 before and 108 after books 8. With an id there is something
            // to collect.
            int64_t food = Props(Constant::Food_ID);
            std::string id = ExecFishing({});
            if (id.empty())
                mLedger.Book({}, {{GoodsType::Props, Constant::Food_ID, Props(Constant::Food_ID) - food}});
            else
                Try({}, ReceiveShipBuildReward, ShipBuildType::Food, id, Vec3());
        }
}

void Captain::Explore() {
    auto& route = Session().mSailRouteInfo;
    // An arrival is played and ended first. The method then goes on, since the last event of a
    // route leaves room for a new one.
    if (route.isArrived) {
        // A copy: the sea may change while they are there.
        Visit(SailRouteEventInfo(route.eventInfos[route.eventIndex]));
        Try({}, &RunningManager::EndSailRouteEvent, &Session());
    }
    if (route.eventIndex < int(route.eventInfos.size())) return;
    if (!Try({.price = {{Constant::ShipCompassTicket, 1}}}, StartShipCompass)) return;
    GameFunction::ExecTaskEvent(TaskType::UsingXCompasses);
    // He also goes where the screens are still to come: the game is balanced as a whole.
    auto events = Data::ShipCompassList->GetShipCompassEventList(User().mShipCompassExecTimes);
    if (events.empty()) events = Data::Chapter->GetRandomSailEventType(User().mUnlockChapterID);
    constexpr int pier = int(SailRouteEventType::ReceiveSalvageReward);
    // With 10 finds aboard he heads for the pier if it is on offer: 12 finds and the pier among
    // the events fix the goal, 12 without it leave it to chance.
    bool isLaden = User().mSalvageGoodsIDs.size() >= 10 && std::ranges::count(events, pier) > 0;
    int goal = isLaden ? pier : RandomHelper::RandomItem(events);
    if (auto discovery = GameFunction::GetExplorReward(goal)) Take({*discovery});
    Session().AddSailRoutEvent(goal);
}

void Captain::Visit(const SailRouteEventInfo& event) {
    using enum SailRouteEventType;
    auto* sea = &Session();
    switch (event.eventType) {
        case Battle:
        case EliteBattle: {
            auto& level = *Data::Level->GetChapter(event.levelInfo->levelID);
            // No battle is fought: power decides, and a power equal to the target wins. A defeat
            // expects an empty deal.
            bool isWin = Session().CurFightPower() >= float(level.TargetAttributeScore);
            Try({}, StartBattleChallage, level.Id);
            Try(isWin ? Reward(level.FirstRewardTypes, level.FirstRewardIDs, level.FirstRewardCounts) : Deal{},
                EndBattleChallage, level.Id, isWin, 1);
            return;
        }
        case Pub:
            for (auto& guest : event.pubInfo->heroInfos)
                if (!GameFunction::IsAlreadyHasHero(guest.heroTypeID))
                    Try({.price = {{guest.costPropsID, guest.costPropsCount}}}, &RunningManager::BuySailRoutePubHero,
                        sea, guest.heroTypeID);
            return;
        case Trade:
            return Barter(*event.tradeInfo);
        case Market:
            for (auto& offer : event.marketInfo->marketGoodsInfos) {
                auto& row = *Data::Market->GetMarket(offer.marketGoodsID);
                auto deal = Reward(std::to_string(row.RewardType), row.RewardID, std::to_string(row.RewardCount));
                deal.price = {{row.CostID, row.CostCount}};
                if (row.CostID == Constant::Gold_ID) Try(deal, &RunningManager::BuySailRouteMarketGoods, sea, row.ID);
            }
            return;
        case Tribe:
            Try({}, &RunningManager::BuySailRouteTriber, sea, 1);
            return;
        case Altar:
            if (Props(event.altarInfo->costPropsID) >= event.altarInfo->costPropsCount)
                Try({.price = {{event.altarInfo->costPropsID, event.altarInfo->costPropsCount}}},
                    &RunningManager::BuySailRouteAltar, sea, false);
            return;
        case ReceiveSalvageReward:
            // All finds are handed over together, so their whole number is the price, under the
            // same name "finds" that a lost fight uses.
            Try({.price = {{"finds", int64_t(User().mSalvageGoodsIDs.size())}}}, ReceiveSalvageGoods);
            return;
        case BoxIsland:
            Try({}, &RunningManager::ReceiveBoxIslandReward, sea);
            return;
        case DriftingGroup:
            return Salvage();
        case SanXianGuiDong:
            Try({}, StartPlaySanXianGuiDong, false);
            return Take({Result<SanXianGuiDongInfo>().goodsList[0]});
        case FoodField:
            return Take(event.foodFieldInfo->rewardInfos);
        case DiamondField:
            return Take(event.diamondFieldInfo->rewardInfos);
        case WoodField:
            return Take(event.woodFieldInfo->rewardInfos);
        case CatchAnimal:
            Try({}, ReceiveSmallGameCollections, int(CollectType::RareAnimals), 1);
            return;
        case CutGrass:
            Try({}, ReceiveSmallGameCollections, int(CollectType::SpiritPlant), 1);
            return;
        default:
            return;
    }
}

// Sells what has risen and buys what is cheap.
void Captain::Barter(const TradeInfo& port) {
    // Sales go before purchases, so their gold can be spent in the same port. The whole stock of a
    // good is sold at BasePrice or above: 20 pieces at 12 over a base of 10 bring 240.
    for (auto& [id, price, isAdUsed] : port.sellGoods) {
        auto* held = User().mDealGoodsIDs.Find(id);
        if (!held || price < Data::Trade->GetTrade(id)->BasePrice) continue;
        // Copied, for held points into the very goods that the sale changes.
        int64_t count = *held;
        Try({.price = {{id, count}}, .reward = {{Constant::Gold_ID, count * price}}},
            &RunningManager::SellSailRouteTrade, &Session(), id, count, false);
    }
    for (auto& [id, price, isAdUsed] : port.buyGoods) {
        // At most a quarter of the gold and a quarter of the full hold go into one offer: 4000
        // gold at a price of 100 gives 10 pieces, unless the hold allows fewer. The gold is read
        // anew per offer, so the next one gets 3000 / 4 = 750.
        int64_t count = std::min(Props(Constant::Gold_ID) / 4 / price, GameFunction::GetMaxCapacity() / 4);
        if (count > 0 && price < Data::Trade->GetTrade(id)->BasePrice)
            Try({.price = {{Constant::Gold_ID, count * price}}, .reward = {{id, count}}},
                &RunningManager::BuySailRouteTrade, &Session(), id, count, false);
    }
}

void Captain::Fight() {
    auto& level = *Data::Level->GetChapter(User().mUnlcokLevelID);
    // When the start is refused, mNextFight stays as it is and he tries again next minute.
    if (!Try({}, StartBattle, level.Id)) return;
    bool isWin = Session().CurFightPower() >= float(level.TargetAttributeScore);
    // The fight takes a minute of game time, though mMinute doesn't count it. Kills and effects
    // are reported by hand, as nothing is really fought.
    Wait(60);
    GameFunction::ExecTaskEvent(TaskType::KillEnemyID, 15);
    GameFunction::ExecTaskEvent(TaskType::SpecialEffectsCount, 3);
    if (!isWin) {
        Try({}, EndBattle, level.Id, false, 1);
        // The salvage lost with the fight is booked as a price, so that the ledger still agrees.
        // After a loss in minute 42 the next attempt comes in minute 52.
        mLedger.Book({.price = {{"finds", int64_t(RemoveSalvageGoodsByBattleLose().size())}}}, {});
        Check("a lost fight");
        ++mLostFights;
        mNextFight = mMinute + 10;
        return;
    }
    Deal victory = Reward(level.FirstRewardTypes, level.FirstRewardIDs, level.FirstRewardCounts);
    Try(victory, EndBattle, level.Id, true, 1);
    if (User().mChapterState != ChapterState::WaitEnd) return;
    auto& chapter = *Data::Chapter->GetChapter(User().mUnlockChapterID);
    Try(Reward(chapter.UnlockPropTypes, chapter.UnlockPropIDs, chapter.UnlockPropCounts), EndBattleState);
}

// --- The ship

void Captain::Improve() {
    // A refused ShipUpStage ends the method, so nothing below eats into the savings; after a
    // success, or when no ship is due, cabins and guns get their turn.
    auto& ship = *Data::ShipData->GetShipData(User().mShipStage);
    // Once everything else is done they save for the next ship.
    if (WantsNextShip() && GameFunction::ShipCanUpStage() &&
        !Try({Price(ship.UseGoodsIDs, ship.UseGoodsCounts)}, ShipUpStage))
        return;

    // Offers are gathered first and bought afterwards, because buying changes the cabins and guns
    // walked here. The calls therefore keep type and place by value.
    std::vector<std::pair<Amounts, std::function<void(const Amounts&)>>> offers;
    for (auto& [type, cabin] : User().mShipBuildInfos)
        if (auto* row = Data::ShipBuild->GetShipBuildData(type, cabin.buildLevel))
            offers.emplace_back(Price(row->UseGoodsIDs, row->UseGoodsCounts), [this, type, row](auto& price) {
                // BuildTime is turned into the unit of the clock: 90 becomes 90000. Work without a
                // build time leaves nothing for FinishBuilding().
                if (Try({price}, StartUpLevelShipBuild, type) && row->BuildTime > 0)
                    mUnderConstruction[type] = Clock::Now() + row->BuildTime * 1000;
            });
    for (auto& [place, gun] : User().mGunSlotInfos)
        if (auto* row = Data::GunUpLevel->GetGunData(gun.gunLevel))
            offers.emplace_back(Price(row->UseGoodsIDs, row->UseGoodsCounts),
                                [this, place](auto& price) { Try({price}, UpLevelGunSlot, place); });
    // The cheapest in gold goes first: 300, 0 and 120 become 0, 120 and 300, and equals keep their
    // order. A refused offer doesn't stop those after it.
    std::ranges::stable_sort(offers, {}, [](auto& offer) { return Gold(offer.first); });
    for (auto& [price, buy] : offers) buy(price);
}

void Captain::FinishBuilding() {
    std::erase_if(mUnderConstruction, [this](auto& cabin) {
        // Asks the game only once the time is up; a refusal keeps the entry for the next minute.
        return Clock::Now() >= cabin.second && Try({}, UpLevelShipBuild, cabin.first);
    });
}

void Captain::TendCabins() {
    Try({}, OneKeyReceiveCabinAllReward);
    Try({}, ShipBuildOneKeyOnWarHero);
    // An unlocked place gets the first collectible that GetFirstCollectUID finds, where -1 means
    // none. The cabin is looked up anew per place, and taken places keep what they have.
    for (auto type : {ShipBuildType::AnimalHouse, ShipBuildType::PlantHouse, ShipBuildType::TreasureHouse})
        for (int place = 0; place < GameFunction::GetUnLockCabinBuildSlotCount(type); ++place)
            if (auto item = GameFunction::GetFirstCollectUID(type); item != -1) {
                auto* cabin = User().mShipBuildInfos.Find(type);
                if (cabin && cabin->collectiblesSlotInfos.contains(place)) continue;
                Try({}, ShipBuildOnWearCollectibles, type, place, item);
            }
    Try({}, OneKeyCanbinPlant);
}

void Captain::DrawGuns() {
    if (!GameFunction::IsUnlockFunctionGunTechnology(false)) return;
    // The newest workshop has the best ones.
    auto& room =
        *Data::GunCardPool->GetGunCardData(Data::Chapter->GetChapter(User().mUnlockChapterID)->GunTechnologyQuality);
    // Runs until a draw is refused, as when the technology points run out. The lowest Quality
    // number counts as the best, and of the cards drawn only that gun is kept.
    while (Try({{{Constant::TechnologyPoint, room.CostTechnologyCount}}}, StartDrawGunCard, room.ID, 0, false)) {
        auto cards = Result<GunCards>();
        auto& best = *std::ranges::min_element(
            cards, {}, [](auto& card) { return Data::GunType->GetGunTypeData(card.gunId)->Quality; });
        Try({}, AddMyGunInfo, best.gunId, best.gunAptitude);
    }
    // A gun must add more than 0.1 percent, 1001 not being enough against 1000, so equal guns
    // aren't swapped back and forth. The power is read anew after a change.
    for (auto& [place, gun] : User().mGunSlotInfos)
        for (auto& [id, owned] : User().mMyGunInfos)
            if (GameFunction::GetShipFightPower(place, id) > Session().CurFightPower() * 1.001f)
                Try({}, ChangeGun, place, id);
}

void Captain::OpenSeaMaps() {
    while (Try({.price = {{Constant::SeaMap_ID, Config("SeaMapFragmentCount")}}, .isOpen = false}, OpenSeaMap))
        if (auto offers = mReceived; !offers.empty()) Take({offers[0]});
    for (auto* treasure : Data::Treasure->Rows()) {
        // A treasure not owned yet counts as level 0. The price is booked under the treasure's own
        // id, and a level without a row has no step to buy.
        auto* owned = User().mTreasureInfos.Find(treasure->ID);
        if (auto* row = Data::TreasureUpLevel->GetData(owned ? owned->level : 0))
            Try({.price = {{treasure->ID, row->Exp}}}, UpLevelTreasure, treasure->ID);
    }
}

// --- The crew

void Captain::CallSailors(int times) {
    // Asked before the call, which may count the draw: the first ten are free and booked with a
    // price of 0.
    bool isFree = times == 10 && User().mTenDrawCardTimes == 0;
    Deal deal{
        .price = {{Constant::Diamond_ID, isFree ? 0 : Config(times == 10 ? "ShopHeroBoxGold10" : "ShopHeroBoxGold1")}},
        .reward = {{Constant::GachaPoints, times * Config("DrawCardScorePoint")}}};
    if (!GameFunction::IsUnlockShop(false)) return;
    // Call() is used instead of Try() because the number of badges is known only afterwards, in
    // mNumber, and is booked separately. An answer starting with 0 means success.
    std::string answer = Call(OpenShopHeroBoxByGold, times, GameFunction::ShopDrowBoxType::None);
    if (answer.starts_with('0')) {
        mLedger.Book(deal, mReceived);
        mLedger.Book({.reward = {{Constant::HeroBadge_ID, mNumber}}}, {});
    }
    Check(answer);
}

void Captain::TrainCrew() {
    for (auto& [uid, sailor] : User().mMyHeroInfos) {
        auto& row = *Data::Hero->GetData(sailor.heroID);
        // Stars are tried for the whole crew, while levels are paid only for those on deck. An
        // empty NextID marks the last star.
        if (!row.NextID.empty()) Try({Price(row.UsePropIDs, row.UsePropCounts)}, UpStarHero, uid);
        if (GameFunction::HeroOnShipBuildType(uid) != ShipBuildType::Deck) continue;
        auto& level = *Data::HeroUpLevel->GetData(sailor.level);
        Try({Price(level.UseGoodsIDs, level.UseGoodsCounts)}, UpLevelHero, uid);
    }
}

// Copies of those they know.
void Captain::SpendBadges() {
    StartEntryHeroBadgeShop();
    for (auto& [place, offer] : OrderedMap(User().mHeroBadgeShopInfos))
        Try({{{Constant::HeroBadge_ID, offer.price}}}, BuyHeroBadgeShop, place);
}

// Two are enough on deck. 0 when everybody else leads a ship already.
int64_t Captain::SpareSailor() {
    // Returns the first in the order of the map who neither leads a ship nor is needed: with three
    // on deck one of them may go, with two both stay. Sailors in other cabins count as spare.
    for (auto& [uid, sailor] : User().mMyHeroInfos) {
        auto place = GameFunction::HeroOnShipBuildType(uid);
        bool isNeeded = place == ShipBuildType::Deck && User().mShipBuildInfos.at(place).heroUIDs.size() <= 2;
        if (place != ShipBuildType::Fleet && !isNeeded) return uid;
    }
    return 0;
}

// --- The fleet

void Captain::RunFleet() {
    for (auto& [place, ship] : User().mFleetSlotInfos) RunFleetShip(place, ship);
    for (auto& [id, task] : OrderedMap(User().mFleetLevelTaskInfos))
        if (task.taskStatus == TaskStatus::Completed) Try(TaskReward(id), ReceiveChallengeTaskReward, id);
    if (auto* row = Data::FleetLevel->GetFleetLevelData(User().mFleetLevel); row && !User().mFleetSlotInfos.empty())
        Try(Reward(row->RewardTypes, row->RewardIDs, row->RewardCounts), FleetUpLevel);
}

void Captain::RunFleetShip(int place, const FleetSlotInfo& ship) {
    // A finished upgrade is closed first; ship refers to the live slot, so the row below is looked
    // up with the new level.
    Try({}, FleetEndUpLevelSlot, place);
    auto& row = *Data::FleetBuild->GetFleetBuild(place, ship.level);
    // Gears are rare and all ships want some.
    auto price = Price(row.UseGoodsIDs, row.UseGoodsCounts);
    // Holding three times the gears needed is the condition: a price of 5 asks for 15. A price
    // without gears gets an entry of 0 here and passes.
    if (price[Constant::Pinion] * 3 <= Props(Constant::Pinion)) Try({price}, FleetStartUpLevelSlot, place);
    if (ship.level == 0) return;
    bool isLeaderless = ship.heroUId == 0 && Data::FleetBuild->FleetBuildIsCanOnWar(place);
    // A uid of 0 means nobody and skips the block. The sailor leaves the old post before taking
    // the new one.
    if (int64_t leader = isLeaderless ? SpareSailor() : 0) {
        Try({}, ShipBuildOffWarHero, leader);
        Try({}, FleetSlotOnWarHero, place, leader);
    }

    switch (FleetShipKind(row.BuildType)) {
        case FleetShipKind::Work:
            Try({}, FleetWorkShipReceiveReward, place);
            return;
        case FleetShipKind::Reconnaissance:
            if (ship.reconnaissanceIslands.empty()) Try({}, FleetStartReconnaissance, place);
            return;
        case FleetShipKind::Transport:
            // Comes back before it is sent out again. Then the islands found by all scouts are
            // tried in turn, and refused ones are passed over.
            Try({}, FleetEndDispatch, place);
            for (auto& [scout, found] : User().mFleetSlotInfos)
                for (auto& [island, land] : found.reconnaissanceIslands)
                    Try({}, FleetStartDispatch, place, scout, island, 0);
            return;
        case FleetShipKind::Factory:
            if (!ship.factoryFormulaList.empty()) {
                auto& made = *Data::FleetMaker->GetFleetMaker(ship.factoryFormulaList[0].formulaID);
                Try({.reward = {{made.FormulasProp, made.FormulasPropNum}}}, FleetShipReceiveMakeReward, place, 0);
            }
            for (auto* formula : Data::FleetMaker->Rows())
                Try({Price(formula->UseGoodsIDs, formula->UseGoodsCounts)}, FleetShipStarMake, place,
                    formula->FormulasID);
            return;
        case FleetShipKind::Development:
            for (auto& [id, study] : ship.technologyInfos) Try({}, FleetShipEndUpLevelTechnology, place, id);
            // A technology never studied counts as level 1, so only rows for that level are tried;
            // with a study at level 3 it is row 3.
            for (auto* technology : Data::FleetTech->Rows()) {
                auto* study = ship.technologyInfos.Find(technology->TechID);
                if (technology->TechLevel == (study ? study->technologyLevel : 1))
                    Try({Price(technology->UseGoodsIDs, technology->UseGoodsCounts)}, FleetShipStartUpLevelTechnology,
                        place, technology->TechID);
            }
            return;
        case FleetShipKind::Trade:
            // The order under way is settled with its expected pay before new ones are tried.
            if (ship.tradeInfo) {
                auto& order = *Data::FleetTrade->GetFleeTrade(ship.tradeInfo->orderID);
                Try(Reward("1", order.OrderProp, std::to_string(order.OrderPropNum)), FleetEndTrade, place);
            }
            for (auto* order : Data::FleetTrade->Rows())
                Try({Price(order->UseGoodsIDs, order->UseGoodsCounts)}, FleetStartTrade, place, order->OrderID);
            return;
        case FleetShipKind::Recrui:
            if (ship.recruitInfo && ship.recruitInfo->statue == TaskStatus::Completed) Try({}, FleetEndRecruit, place);
            Try({}, FleetStartRecruit, place);
            return;
        case FleetShipKind::Supervisor:
            Try({}, StartSupervisor, place, 1);
            return;
        default:
            return;
    }
}
