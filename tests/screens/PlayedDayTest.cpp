// A day with the fleet, from the last save of the played hour. Fights, promotions and gun levels that would take the
// player hours are put into the record between the visits; whatever belongs to the fleet is tapped.

#include "DiligentPlayer.h"
#include "StaticData/FleetShipKind.h"
#include "StaticData/StaticFleetBuild.h"
#include "StaticData/StaticHero.h"
#include "StaticData/StaticLevel.h"
#include "StaticData/StaticTranslationText.h"
#include "actions/Battles.h"
#include "actions/Tasks.h"
#include "battle/BattleManager.h"
#include "battle/parts/SeaComponents.h"
#include "battle/ship/BattleFleetShipObjectData.h"
#include "engine/controls/Image.h"
#include "engine/controls/Text.h"
#include "engine/input/Input.h"
#include "engine/input/Reach.h"
#include "engine/object/Object.h"
#include "model/RunningManager.h"
#include "rules/Fleet.h"
#include "rules/Heroes.h"
#include "rules/Numbers.h"
#include "rules/Tasks.h"
#include "screens/voyage/SailShop.h"
#include "ui/DialogManager.h"
#include "ui/GoodsItem.h"
#include "ui/UnityHelper.h"

namespace {

using Kind = FleetShipKind;
using Counts = OrderedMap<std::string, int64_t>;

// Plays the fleet through its signs, lists and windows, and checks on the way that they keep their
// word. mEarned ties it together: the methods that collect count in it, IsNeeded reads it to
// decide which ship gets sailors, orders and goods, and the test checks at the end that each kind
// has brought something. Helpers that need the sea in view go home first, since a reward or story
// may have opened meanwhile.
class PlayedDay : public DiligentPlayer {
  protected:
    // --- What the day doesn't tell
    void SailTo(int level);
    void PromoteTo(int stage);
    void RaiseGunsTo(int level);
    void SkipQuestsTo(const std::string& quest);

    // --- A visit
    void Visit();
    void FollowQuest();
    void WearSkin();

    OrderedMap<Kind, int> mEarned;  // how often each kind of ship has brought something

  private:
    void Recruit();
    void TakeQuests();
    void Tend(int slot, int side);
    void TendShips();
    void SeeGoods(Kind kind, const Counts& before, const Counts& after);
    void WorkIn(int slot);
    void Man(int slot);
    bool IsNeeded(int slot);
    static bool IsAsked(const char* task);
    static bool HasFreeIsland();
    static bool IsBusy(const FleetSlotInfo& ship);
    const Static_Hero_t* FindIdler(int wanted);
    void TurnPage(const std::string& list);
    void BuildShips();
    void RaiseFleet();
    void ExpectThatAllRuns();
    Object* FindSign(int slot, int side);
};

// --- What the day doesn't tell

void PlayedDay::SailTo(int level) {
    // Each win unlocks the next level, so the fights are won one by one up to the wanted level. A
    // player who is already there fights none.
    while (Player().mUnlcokLevelID < level) {
        int chapter = Player().mUnlockChapterID;
        ApiHelper::EndBattle(Player().mUnlcokLevelID, true, 1);
        // A win that opens a new chapter has a further step to finish before the next fight.
        if (Player().mUnlockChapterID > chapter) ApiHelper::EndBattleState();
    }
}

void PlayedDay::PromoteTo(int stage) {
    while (Player().mShipStage < stage) Player().ShipUpStage();
    // The stage was written directly, so the tasks that wait for it are told here.
    GameFunction::ExecTaskEvent(TaskType::ShipStage);
}

void PlayedDay::RaiseGunsTo(int level) {
    // Raises without lowering: with 6 asked for, guns at 4 and 8 end at 6 and 8.
    for (auto& [place, gun] : Player().mGunSlotInfos) gun.gunLevel = std::max(gun.gunLevel, level);
    GameFunction::ExecTaskEvent(TaskType::GunUpLvToLvCount);
}

void PlayedDay::SkipQuestsTo(const std::string& quest) {
    // Marks each quest as done and claims it, which brings up the next. The wanted quest must lie
    // ahead, as the loop ends on an exact match.
    while (Player().mMainTaskID != quest) {
        Player().mMainTaskStatus = TaskStatus::Completed;
        ApiHelper::ReceiveGuideTaskReward();
    }
}

// --- A visit

// "Let a sailor board the fleet": the lessons may have led there already, otherwise "Go" does.
void PlayedDay::FollowQuest() {
    Wait(1);  // until the lesson begins
    GoHome();
    // The tour through the dialogs is skipped when the lessons have already completed the quest.
    if (Player().mMainTaskStatus != TaskStatus::Completed) {
        Tap("MainTask");
        Tap("MainTaskDialog/Go");
        EXPECT_TRUE(IsShown("ListOfFleetsDialog")) << Situation();
        if (Tap("ListOfFleetsDialog/mEmptySignObj")) Tap("MyHerosDialog/fast");
        GoHome();
    }
    EXPECT_EQ(Player().mMainTaskStatus, TaskStatus::Completed);
}

// New sailors come for diamonds, and for the badges that come with others.
void PlayedDay::Recruit() {
    // With too few diamonds the shop isn't even opened, as the tap comes second in the condition.
    if (Player().PropCount("Diamond") < 900 || !Tap("MainDialog/Shoping")) return;
    Tap("ShopDialog/hero10");
    GoHome();
    Tap("MainDialog/Shoping");
    if (!Tap("ShopDialog/exchange")) return GoHome();
    // Goes through a copy, since buying may change the offers while the loop runs.
    for (auto& [place, offer] : OrderedMap(Player().mHeroBadgeShopInfos)) {
        auto* hero = StaticDataInterface::Hero->GetData(offer.heroID);
        // Compared by type, so another hero entry of a type already owned isn't new.
        bool isNew = std::ranges::none_of(Player().mMyHeroInfos, [&](auto& owned) {
            return StaticDataInterface::Hero->GetData(owned.second.heroID)->HeroTypeID == hero->HeroTypeID;
        });
        if (!isNew || Player().PropCount("HeroBadge") < offer.price) continue;
        // The card is found by the name a player would read, then tapped on its own button,
        // because several cards have a button of that name.
        for (auto* card : Game::Find("ExChangeHeroDialog")->GetAllBelow<SailGoodsItem>())
            if (card->object->Find("mNameTxt")->Get<Text>()->GetText() == Translated(hero->Name)) {
                auto* buy = card->object->Find("buy");
                ASSERT_TRUE(IsReachable(*buy)) << "the card of " << hero->Name;
                TapAt(Input::PixelOf(*buy));
            }
        Wait(1);
        // One sailor for badges is enough for a visit.
        break;
    }
    GoHome();
    Note(fmt::format("sailors: {}", Player().mMyHeroInfos.size()));
}

void PlayedDay::Visit() {
    // A failure in an earlier step leaves the game in an unknown state, so later visits do
    // nothing.
    if (HasFailure()) return;
    GoHome();
    Recruit();
    // One round's rewards pay for the next one's building and orders, so a single pass would leave
    // work undone.
    for (int round = 0; round < 3 && !HasFailure(); ++round) {
        TakeQuests();
        TendShips();
        BuildShips();
        RaiseFleet();
    }
    // The last round may have completed another quest.
    TakeQuests();
    ExpectThatAllRuns();
    for (auto& [id, slot] : Player().mFleetSlotInfos)
        if (slot.level > 0)
            Note(fmt::format("ship {} level {} sailor {} holds {} gears {}", id, slot.level, slot.heroUId,
                             slot.produceCount, Player().PropCount("Pinion")));
    ASSERT_FALSE(HasFailure()) << Situation();
}

void PlayedDay::TakeQuests() {
    while (Player().mMainTaskStatus == TaskStatus::Completed) {
        auto quest = Player().mMainTaskID;
        if (!Tap("MainTask")) break;
        GoHome();
        // Without a new quest the loop would claim the same one forever, so this ends it with a
        // failure.
        ASSERT_NE(Player().mMainTaskID, quest) << "can't be claimed";
    }
}

Object* PlayedDay::FindSign(int slot, int side) {
    // A slot whose ship isn't at sea gives null, and so does a sign that is hidden.
    auto* ship = BattleManager::Instance().GetFromFleet<BattleFleetShipObjectData>(slot);
    auto* sign = ship ? ship->Signs()[side].get() : nullptr;
    return sign && sign->object->IsActiveInTree() ? sign->object : nullptr;
}

void PlayedDay::TendShips() {
    // The slots are copied, because tending a ship changes them. Each ship has two signs, and both
    // are looked at in turn.
    for (auto& [id, slot] : OrderedMap(Player().mFleetSlotInfos))
        for (int side : {0, 1}) {
            Wait(0.3f);
            if (FindSign(id, side)) Tend(id, side);
            GoHome();
            if (HasFailure()) return;
        }
}

void PlayedDay::Tend(int slot, int side) {
    GoHome();
    if (!BattleManager::Instance().mIsFleetMode) Tap("mToolsObj/Fleet");
    // Looked up again after going home, as the sign may have changed or vanished since TendShips
    // saw it.
    auto* sign = FindSign(slot, side);
    ASSERT_TRUE(sign) << slot;
    ASSERT_TRUE(IsReachable(*sign)) << "the sign of " << slot << " lies under something";
    auto before = Player().mProps;
    float power = RunningManager::Instance().CurFightPower();
    TapAt(Input::PixelOf(*sign));
    // Taken right after the tap, so that whatever other ships bring during the wait below isn't
    // mistaken for this sign's goods.
    auto after = Player().mProps;
    Wait(3);  // the goods of a chest show when no other one is tapped
    auto* row = GameFunction::GetFleetSlotRow(slot);
    Note(fmt::format("sign {} of {}: {}", side, slot, Screens()));
    // The screen that the tap has opened tells what the sign was for, and each case deals with its
    // own.
    if (IsShown("ShowRewardPropsDialog")) return SeeGoods(Kind(row->BuildType), before, after);
    if (IsShown("MyHerosDialog")) return Man(slot);
    if (IsShown("FleetShipQuickDialog") && IsNeeded(slot)) return WorkIn(slot);
    if (auto* kettle = Game::Find("FleetAlchemyDialog/start")) {
        ASSERT_TRUE(IsReachable(*kettle));
        // The kettle pays on a second tap, so the goods are counted anew around that one.
        before = Player().mProps;
        TapAt(Input::PixelOf(*kettle));
        after = Player().mProps;
        Wait(1);
        return SeeGoods(Kind::Alchemy, before, after);
    }
    if (IsShown("DevelopmentShowDialog")) {
        ++mEarned[Kind::Development];
        GoHome();
        Wait(2);
        // Compared with the power from before the tap, once the technology has had time to take
        // effect.
        EXPECT_GT(RunningManager::Instance().CurFightPower(), power) << "the technology makes nobody stronger";
        return;
    }
    if (Tap("SupervisorDialog/Normal")) ++mEarned[Kind::Supervisor];
}

// Each number on the screen is what the player has more of.
void PlayedDay::SeeGoods(Kind kind, const Counts& before, const Counts& after) {
    ++mEarned[kind];
    for (auto* cell : Game::Find("ShowRewardPropsDialog")->GetAllBelow<GoodsItem>()) {
        std::string shown = cell->mPropCountTxt->GetText();
        // A cell without a visible number promises nothing and passes. Otherwise some good must
        // have grown by just that amount: 200 before and 1700 after has to show as 1500 in the
        // game's short form. A good not owned before counts from 0.
        bool isTrue =
            shown.empty() || !cell->mPropCountTxt->object->IsActive() || std::ranges::any_of(after, [&](auto& prop) {
                auto* had = before.Find(prop.first);
                return GameFunction::GetScienceNumber(prop.second - (had ? *had : 0)) == shown;
            });
        EXPECT_TRUE(isTrue) << shown << " from ship " << int(kind);
    }
}

// Somebody who is free, or else whose ship has done enough for today.
void PlayedDay::Man(int slot) {
    // With a free sailor the quick button does. With none, one is taken from another ship, if this
    // ship is needed and somebody can be spared.
    if (GameFunction::GetHeroNotOnShipBuild().empty()) {
        if (auto* sailor = IsNeeded(slot) ? FindIdler(slot) : nullptr) {
            std::string cell = "MyHerosDialog/" + sailor->HeroTypeID + "/ButtonClick";
            // A sailor further down the list can't be tapped yet, so the list is drawn up once and
            // the tap tried again.
            if (!Tap(cell)) {
                TurnPage("MyHerosDialog/mHeroList");
                EXPECT_TRUE(Tap(cell));
            }
            // She has to leave her old ship before she can board this one.
            EXPECT_TRUE(Tap("MyHerosDialog/DownWarBtn"));
            EXPECT_TRUE(Tap("MyHerosDialog/UpOnWarBtn"));
            Tap("MyHerosDialog/CloseBtn");
        }
    } else {
        EXPECT_TRUE(Tap("MyHerosDialog/fast"));
    }
    Tap("MyHerosDialog/close");
}

// Whether there is something for her to do that the day still lacks. At last gears are always welcome.
bool PlayedDay::IsNeeded(int slot) {
    auto* row = GameFunction::GetFleetSlotRow(slot);
    int64_t rope = Player().PropCount("MaterialRope");
    // A kind not met before starts at 0.
    int done = mEarned[Kind(row->BuildType)];
    switch (Kind(row->BuildType)) {
        case Kind::Work:
            // The first two earnings come from gold ships, and from the third on from ships that
            // make gears.
            return row->Parameter1 == (done < 2 ? "Gold" : "Pinion");
        case Kind::Reconnaissance:
            // Scouting finds islands, so it goes on when the fleet's tasks ask for transports and
            // no island is free to send one to.
            return done == 0 || IsAsked("Fleet2_1") || (IsAsked("Fleet2_2") && !HasFreeIsland());
        case Kind::Transport:
            return (done == 0 || IsAsked("Fleet2_2")) && HasFreeIsland();
        case Kind::Factory:
            // Development takes 1 rope and trade 4, so 5 serve both. Once both have earned, no
            // more is made.
            return rope < 5 && (mEarned[Kind::Development] == 0 || mEarned[Kind::Trade] == 0);
        case Kind::Development:
            return done == 0 && rope >= 1;
        case Kind::Trade:
            return done == 0 && rope >= 4;
        default:
            return done == 0;
    }
}

// By the tasks of the fleet's level.
bool PlayedDay::IsAsked(const char* task) {
    // A task that isn't on the current level's list counts as not asked.
    auto* info = Player().mFleetLevelTaskInfos.Find(task);
    return info && info->taskStatus == TaskStatus::Pending;
}

bool PlayedDay::HasFreeIsland() {
    // The slot of the ship whose islands the transports go to. Without any islands found the
    // answer is false.
    constexpr int scout = 10201;
    return std::ranges::any_of(Player().mFleetSlotInfos.at(scout).reconnaissanceIslands,
                               [](auto& island) { return !GameFunction::GetIslandIsDispatching(scout, island.first); });
}

bool PlayedDay::IsBusy(const FleetSlotInfo& ship) {
    return ship.dispatchInfo || ship.tradeInfo || ship.recruitInfo || !ship.factoryFormulaList.empty() ||
           std::ranges::any_of(ship.technologyInfos,
                               [](auto& study) { return study.second.studyStatue != TaskStatus::None; });
}

// Somebody whose ship could do without.
const Static_Hero_t* PlayedDay::FindIdler(int wanted) {
    auto isWork = [](int slot) { return GameFunction::GetFleetSlotRow(slot)->BuildType == int(Kind::Work); };
    for (auto& [id, slot] : Player().mFleetSlotInfos) {
        auto* hero = Player().mMyHeroInfos.Find(slot.heroUId);
        // Her ship must have no order running. Then it either has nothing left to do today, or is
        // a work ship giving way to another kind; a work ship that is still needed isn't emptied
        // for another work ship.
        if (hero && !IsBusy(slot) && (!IsNeeded(id) || (isWork(id) && !isWork(wanted))))
            return StaticDataInterface::Hero->GetData(hero->heroID);
    }
    return nullptr;
}

// In the window of a ship that waits for orders.
void PlayedDay::WorkIn(int slot) {
    const std::string window = "FleetShipQuickDialog/";
    // Tries the places in turn and stops at the first island that takes the tap. Windows without a
    // search button skip this.
    for (int place = 0; place < 8; ++place)
        if (IsShown(window + "search") && Tap(window + "island" + std::to_string(place))) break;
    // The same recipe twice, for two orders in one go.
    for (auto* recipe : {"FormulaRope", "FormulaRope"}) Tap(window + recipe + "/make");
    // Each window has some of these choices at most; a tap on one that isn't there does nothing.
    for (auto* choice : {"TechPowder", "TechHull", "OrderTea"}) Tap(window + choice);
    bool isScout = GameFunction::GetFleetSlotRow(slot)->BuildType == int(Kind::Reconnaissance);
    // Scouting is counted when it sets out, other kinds when their goods are collected. The tap
    // comes first in the condition, so the order begins for other kinds too.
    if (Tap(window + "begin") && isScout) ++mEarned[Kind::Reconnaissance];
}

// Draws a list up.
void PlayedDay::TurnPage(const std::string& list) {
    Vec2 from = Input::PixelOf(*Game::Find(list));
    auto& input = Input::Instance();
    input.Press(0, from);
    // Ten moves of 50 pixels make 500 in all, spread over frames so that they are taken as a drag
    // and not as a tap.
    for (int step = 1; step <= 10; ++step) {
        Run(0.02f);
        input.Move(0, from - Vec2{0, 50.f * float(step)});
    }
    // The finger rests before it lifts, so that the list stays where it was drawn to.
    Run(0.2f);
    input.Release(0, from - Vec2{0, 500});
    Wait(0.5f);
}

// As long as the dot says that there is something to build.
void PlayedDay::BuildShips() {
    // A bound, in case the dot keeps lighting up.
    for (int ships = 0; ships < 15; ++ships) {
        Wait(1.2f);  // dots look once a second
        GoHome();    // something may have happened at sea
        if (!IsShown("Dispatch/mRedTip")) return;
        int before = GameFunction::GetFleetBuildingCount();
        ASSERT_TRUE(Tap("Dispatch")) << Situation();
        bool hasMark = false;
        // Looks at up to three pages of the list, and stops as soon as a new ship is being built.
        for (int page = 0; page < 3 && GameFunction::GetFleetBuildingCount() == before; ++page) {
            if (page > 0) TurnPage("ListOfFleetsDialog/mShips");
            for (auto& [id, slot] : Player().mFleetSlotInfos) {
                std::string ship = fmt::format("ListOfFleetsDialog/{}", id);
                // Ships that can be raised count as a reason for the dot as well, although only
                // new ones are built here.
                hasMark |= IsShown(ship + "/mCanBuildImage") || IsShown(ship + "/mCanLevelUpImage");
                auto kind = Kind(GameFunction::GetFleetSlotRow(id)->BuildType);
                bool isLater = kind == Kind::Treasure || kind == Kind::Dungeon;  // they earn nothing
                if (!isLater && IsShown(ship + "/mCanBuildImage") && Tap(ship) && Tap("ListOfFleetsDialog/build"))
                    break;
            }
        }
        EXPECT_TRUE(hasMark) << "a dot without anything to build";
        // No new ship was begun, so the dot stands for upgrades or for ships that are left for
        // later.
        if (GameFunction::GetFleetBuildingCount() == before) return GoHome();  // gears are kept for new ships
        if (Tap("ListOfFleetsDialog/hurry")) {
            Tap("CommonAccelerateDialog/skip");
            Tap("CommonAccelerateDialog/close");
        }
        // The new ship works once somebody is aboard, so a free sailor is sent at once.
        if (Tap("ListOfFleetsDialog/mEmptySignObj")) Tap("MyHerosDialog/fast");
        GoHome();
    }
}

void PlayedDay::RaiseFleet() {
    Wait(1.2f);
    if (!IsShown("FleetLevel/mRedTip")) return;
    int level = Player().mFleetLevel;
    bool hasReward = false;
    Tap("FleetLevel");
    // Takes one reward after another; each opens a screen that has to be closed before the next
    // can be tapped.
    for (; Tap("FleetLevelDialog/take"); hasReward = true) Tap("ShowRewardPropsDialog/ok");
    Tap("FleetLevelDialog/levelup");
    // The dot promised something: either a reward was taken or the level went up by one.
    EXPECT_TRUE(hasReward || Player().mFleetLevel == level + 1) << "a dot without a reward or a level to reach";
    GoHome();
}

void PlayedDay::WearSkin() {
    Player().AddFleetSkin("SkinKoi");
    GoHome();  // something may have happened at sea
    Tap("Dispatch");
    Tap("ListOfFleetsDialog/skins");
    Tap("FleetSkinDialog/SkinKoi");
    // Exactly one ship wears it, although the skin was chosen in a window for the whole fleet.
    EXPECT_EQ(GameFunction::GetFleetSkinWearCount("SkinKoi"), 1);
    GoHome();
}

void PlayedDay::ExpectThatAllRuns() {
    auto left = [](const FleetSlotInfo& slot) {
        // All of a ship's clocks in one number that shrinks while it works. The recruiting time
        // counts upwards, so it is subtracted: 10 growing to 13 lowers the sum by 3, just as a
        // countdown from 100 to 97 does.
        int64_t sum = slot.upLevelDownTime + (slot.dispatchInfo ? slot.dispatchInfo->dispatchTime : 0) +
                      (slot.tradeInfo ? slot.tradeInfo->downTime : 0) - (slot.recruitInfo ? slot.recruitInfo->time : 0);
        for (auto& order : slot.factoryFormulaList) sum += order.downTime;
        for (auto& [id, study] : slot.technologyInfos) sum += study.downTime;
        if (slot.alchemyInfo) sum += slot.alchemyInfo->CD;
        return sum;
    };
    // A copy, since the record itself goes on changing during the wait.
    auto before = Player().mFleetSlotInfos;
    Wait(3);
    for (auto& [id, slot] : Player().mFleetSlotInfos)
        if (left(before.at(id)) > 0 && GameFunction::IsFleetShipAtWork(slot)) {
            // Ships with nothing left to run down, or not at work, are passed over; the others
            // must have moved on in these three seconds.
            EXPECT_LT(left(slot), left(before.at(id))) << "ship " << id << " stands still";
        }
}

TEST_F(PlayedDay, WithTheFleet) {
    Continue(6);
    // A failed ASSERT inside Continue leaves just that method, so the test has to stop by itself.
    if (HasFatalFailure()) return;
    SailTo(100301);
    PromoteTo(5);
    RaiseGunsTo(6);
    // The visits start at the quest that sends a sailor to the fleet, which FollowQuest then
    // follows.
    SkipQuestsTo("MainTask30");
    FollowQuest();
    Visit();
    ComeBackAfter(0.3f, false);
    Visit();
    // Fights and promotions between the visits would take hours, so their results are written in
    // before coming back.
    RaiseGunsTo(10);
    ComeBackAfter(0.6f, true);
    Visit();
    SkipQuestsTo("MainTask32");  // over those for voyages and fights
    PromoteTo(7);
    ComeBackAfter(1, false);
    Visit();
    PromoteTo(8);
    ComeBackAfter(1.5f, true);
    Visit();
    SailTo(100401);
    // Adds 19 hours to the 3.4 before, so the slow orders have time to finish.
    for (float hours : {2.f, 3.f, 3.f, 3.f, 4.f, 4.f}) {
        ComeBackAfter(hours, true);
        Visit();
    }
    // From MainTask32 on, the quests were completed and claimed by tapping alone.
    EXPECT_EQ(Player().mMainTaskID, "MainTask35");
    WearSkin();
    // Relies on the order of the enum: each kind from Work to Alchemy must have earned. The
    // supervisor is checked separately.
    for (int kind = int(Kind::Work); kind <= int(Kind::Alchemy); ++kind)
        EXPECT_GT(mEarned[Kind(kind)], 0) << "ship of kind " << kind << " has earned nothing";
    EXPECT_GT(mEarned[Kind::Supervisor], 0);
    EXPECT_GE(Player().mFleetLevel, 3);
    for (auto& [kind, times] : mEarned) Note(fmt::format("ship kind {} earned {} times", int(kind), times));
}

}  // namespace
