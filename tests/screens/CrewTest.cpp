/*
 * Drives the crew dialog as a player would, by taps, and compares what it shows with the player's
 * record. The tests set up levels, goods and posts directly in Player(), open the dialog as one of
 * its kinds of entry (list, cabin, fleet ship or task) and go from the list to a sailor's page and
 * back. Changes made behind an open page may not show until it is drawn anew, so most of the setup
 * comes before the dialog opens.
 */
#include "GameTest.h"
#include "SlowPages.h"
#include "actions/Goods.h"
#include "actions/Heroes.h"
#include "core/Dialogs.h"
#include "engine/Engine.h"
#include "engine/controls/Image.h"
#include "engine/controls/Text.h"
#include "engine/input/Input.h"
#include "engine/input/Reach.h"
#include "model/UserModel.h"
#include "rules/EntryType.h"
#include "rules/Heroes.h"
#include "ui/DialogManager.h"

namespace {

// The first sailor, Hero1001, is at work on deck, which has two places.
class CrewTest : public GameTest {
  protected:
    CrewTest() { EnterGame(); }

    static MyHeroInfo& Sailor(const std::string& kind) {
        // Matches the beginning of the ID, so "Hero1001" finds the sailor at whatever star he has,
        // be it Hero1001_1 or Hero1001_3. The result refers to the player's own entry: a test may
        // set his level through it and read there what a tap has changed.
        for (auto& [uid, hero] : Player().mMyHeroInfos)
            if (hero.heroID.starts_with(kind)) return hero;
        throw std::runtime_error(kind + " is not aboard");
    }
    static void OpenCrew(Parameters parameters = {{"Type", EntryType::Normal}}) {
        Open(Constant::MyHerosDialog, std::move(parameters));
    }
    static const FleetSlotInfo& OpenCrewOfGoldShip() {
        // The entry is created if the fleet doesn't have it yet. The dialog gets a share of the
        // same entry that is returned, so a test sees in ship.heroUId whom the dialog has
        // assigned.
        auto& ship = Player().mFleetSlotInfos[10101];
        ship.slotId = 10101;
        ship.level = 1;
        OpenCrew({{"Type", EntryType::Fleet_Hero}, {"FleetSlotInfo", Player().mFleetSlotInfos.Share(ship.slotId)}});
        return ship;
    }
    static void Dismiss(const char* dialog) {
        if (!DialogManager::Instance().IsDialogExist(dialog)) return;
        DialogManager::Instance().DestroyDialog(dialog);
        // Gives the dialog time to close before the next tap, which it might catch otherwise.
        Run(0.5f);
    }
    void Tap(const std::string& path) {
        // Hides the Tap of GameTest, so every tap in these tests also clears away the hint that
        // would cover the page.
        GameTest::Tap(path);
        Dismiss(Constant::GetFunctionDialog);  // it tells where to find what is missing
    }
    // The list's first sailors, as it shows them.
    static std::vector<std::string> Shown(size_t count) {
        std::vector<std::string> names;
        // In the order of the rows, which is what the tests of sorting rely on. The result is
        // shorter than asked if the list is.
        for (auto* cell : Game::Find("MyHerosDialog/mHeroList/rows")->Children())
            if (names.size() < count) names.push_back(cell->name);
        return names;
    }
    static size_t CrewOf(ShipBuildType place) { return GameFunction::GetShipBuildOnWarHeroUIDs(place).size(); }
};

TEST_F(CrewTest, ASailorRisesForWhatTheButtonSays) {
    OpenCrew();
    Tap("Hero1001/ButtonClick");
    // The first case pays 40 of 45 food for level 2; with 39 nothing happens. Levels 6 and 19 show
    // the limit of a chapter from both sides: at 6 the first chapter's limit is already reached,
    // while 19 may still rise to 20 and then gets the notice. At 34 the end is reached, whatever
    // food there is.
    const struct {
        int level, chapter;
        int64_t food;
        int levelAfter;
        int64_t foodAfter;
        std::string notice;
    } cases[] = {{1, 1, 45, 2, 5, ""},
                 {1, 1, 39, 1, 39, ""},
                 {6, 1, 999, 6, 999, "Clear chapter 1 to upgrade"},
                 {6, 2, 100, 7, 0, ""},
                 {19, 3, 695, 20, 0, "Clear chapter 3 to upgrade"},
                 {34, 5, 99999, 34, 99999, "Highest level"}};
    for (auto& one : cases) {
        SCOPED_TRACE(fmt::format("level {} with {} food", one.level, one.food));
        auto& hero = Sailor("Hero1001");
        hero.level = one.level;
        Player().mUnlockChapterID = one.chapter;
        Player().mProps["Food"] = one.food;
        Tap("MyHerosDialog/RightBtn");  // there is no other, so it shows the same one anew
        // The button is absent where a limit holds, and then the notice alone is checked.
        if (IsShown("MyHerosDialog/UpLv")) Tap("MyHerosDialog/UpLv");
        EXPECT_EQ(hero.level, one.levelAfter);
        EXPECT_EQ(Player().mProps["Food"], one.foodAfter);
        // The two notices are joined, so one comparison also proves that the other isn't shown.
        EXPECT_EQ(TextAt("MyHerosDialog/mRemainLvText") + TextAt("MyHerosDialog/mMaxLvObj"), one.notice);
    }
    Tap("MyHerosDialog/Reborn");
    Tap("PopComponent/ok");
    EXPECT_EQ(Sailor("Hero1001").level, 1);
    EXPECT_GT(Player().mProps["Food"], 9999);
}

TEST_F(CrewTest, ASailorsPageComesWithAllItsPictures) {
    OpenCrew();
    SlowPages pages;
    // While the pictures are held back, the list stays in view and the page's buttons can't be
    // reached, though they exist already. Once the pictures are there, the page replaces the list.
    pages.areThere = false;
    Press("Hero1001/ButtonClick");
    Run(1);
    EXPECT_TRUE(IsShown("MyHerosDialog/mHeroList"));
    EXPECT_FALSE(IsReachable(*FindShown("MyHerosDialog/UpLv"))) << "a lesson would point at it";
    pages.areThere = true;
    Run(0.1f);
    EXPECT_FALSE(IsShown("MyHerosDialog/mHeroList"));
    EXPECT_TRUE(IsShown("MyHerosDialog/UpLv"));
}

TEST_F(CrewTest, EachStarIsPaidOnce) {
    OpenCrew();
    Tap("Hero1001/ButtonClick");
    // From 7 cards, the second star leaves 5 and the third leaves 1.
    Player().mProps["Hero1001"] = 7;  // 2 for the second star, 4 for the third
    Tap("MyHerosDialog/UpStar");
    const struct {
        std::string hero;
        int64_t cards;
    } steps[] = {{"Hero1001_2", 5}, {"Hero1001_3", 1}};
    for (auto& step : steps) {
        // Read before the tap: what was promised as the new value has to appear as the old one of
        // the next step.
        std::string promised = TextAt("HeroUpStarDialog/mNewValueTxts");
        Tap("HeroUpStarDialog/UpStar");
        EXPECT_EQ(Sailor("Hero1001").heroID, step.hero);
        EXPECT_EQ(Player().mProps["Hero1001"], step.cards);
        EXPECT_EQ(TextAt("HeroUpStarDialog/mOldValueTxts"), promised);
        Dismiss(Constant::ShowRewardPropsDialog);
    }
    EXPECT_FALSE(IsShown("HeroUpStarDialog/UpStar"));
    EXPECT_TRUE(IsShown("HeroUpStarDialog/mMaxStarObj"));
}

TEST_F(CrewTest, WithoutCardsThereIsNoStar) {
    Player().mProps["Hero1001"] = 1;
    Open(Constant::HeroUpStarDialog, {{"heroUid", Sailor("Hero1001").uid}});
    EXPECT_EQ(TextAt("HeroUpStarDialog/mSuiPianTxt"), "1/2");
    Tap("HeroUpStarDialog/UpStar");
    EXPECT_EQ(Sailor("Hero1001").heroID, "Hero1001_1");
    EXPECT_EQ(Player().mProps["Hero1001"], 1);
    // The dialog stays open meanwhile, so its count has to follow the goods by itself.
    ApiHelper::UpdateProps("Hero1001", 1, PropChannelType::None);  // from where the player was sent
    EXPECT_EQ(TextAt("HeroUpStarDialog/mSuiPianTxt"), "2/2");
}

TEST_F(CrewTest, TheDeckTakesAsManyAsItHasPlacesFor) {
    // Added straight to the record, these two have no post yet; only the first sailor is on deck.
    for (auto* hero : {"Hero1002_1", "Hero1003_1"}) Player().AddMyHero(hero);
    OpenCrew();
    // On the one in the first place, three millimetres towards the cross that sends him off.
    PressOn(Input::PixelOf(*Game::Find("MyHerosDialog/SailorClick")) + Vec2{33, -33}, 1);
    Run(0.5f);
    EXPECT_TRUE(IsShown("MyHerosDialog/DownWarBtn"));
    Engine::Instance().BackKeyUp();  // to the list, as the page's arrow
    Run(0.5f);
    EXPECT_EQ(CrewOf(ShipBuildType::Deck), 1u);
    Tap("Hero1002/ButtonClick");
    Tap("MyHerosDialog/UpOnWarBtn");
    EXPECT_EQ(CrewOf(ShipBuildType::Deck), 2u);
    while (TextAt("MyHerosDialog/mNameTxt") != "Inkpipe") Tap("MyHerosDialog/RightBtn");
    Tap("MyHerosDialog/UpOnWarBtn");
    // Both places are taken, so the third sailor stays without a post and nobody is pushed out.
    EXPECT_EQ(CrewOf(ShipBuildType::Deck), 2u);
    EXPECT_FALSE(GameFunction::HeroIsOnShipBuild(Sailor("Hero1003").uid));
    PressTwice("MyHerosDialog/CloseBtn");  // the second tap doesn't close the list, too
    Run(0.7f);
    EXPECT_EQ(TextAt("MyHerosDialog/mOnWarTxt"), "2/2");
    // Both taps hit the same place, but only one sailor may leave: from 2/2 to 1/2.
    PressTwice("MyHerosDialog/DownWarClick");  // the first place
    Run(0.7f);
    EXPECT_EQ(TextAt("MyHerosDialog/mOnWarTxt"), "1/2");
    Tap("Hero1003/ButtonClick");
    Tap("MyHerosDialog/UpOnWarBtn");
    EXPECT_TRUE(GameFunction::HeroIsOnShipBuild(Sailor("Hero1003").uid));
    // The second tap must not put him back at once.
    PressTwice("MyHerosDialog/DownWarBtn");
    EXPECT_FALSE(GameFunction::HeroIsOnShipBuild(Sailor("Hero1003").uid));
    ApiHelper::AddMyHero("Hero1004");  // from the shop, to which the page can lead
    Tap("MyHerosDialog/CloseBtn");
    // One sailor was left on deck after the last one had been sent off, so the second is the
    // newcomer, and the list has counted anew.
    EXPECT_EQ(TextAt("MyHerosDialog/mOnWarTxt"), "2/2");
}

TEST_F(CrewTest, AFreePlaceLeadsToTheOneWhoCanBestTakeIt) {
    OpenCrew();
    EXPECT_FALSE(IsShown("mCanTakeObj")) << "everybody is there";
    DialogManager::Instance().DestroyAllDialog();
    for (auto* hero : {"Hero1002_1", "Hero1003_1", "Hero1004_1"}) Player().AddMyHero(hero);
    Sailor("Hero1003").level = 20;
    // The posts are written straight into the record, which leaves Hero1004 as the one without
    // any.
    Player().mShipBuildInfos[ShipBuildType::AnimalHouse].heroUIDs = {Sailor("Hero1003").uid};
    Player().mShipBuildInfos[ShipBuildType::PlantHouse].heroUIDs = {Sailor("Hero1002").uid};
    OpenCrew();
    Tap("MyHerosDialog/free");
    EXPECT_EQ(TextAt("MyHerosDialog/mNameTxt"), "Tidewin") << "he alone has no post";
    EXPECT_FALSE(IsShown("MyHerosDialog/mJobTxt"));
    Tap("MyHerosDialog/CloseBtn");
    // Now everyone has a post. Hero1003 and Hero1004 are at level 20, so Hero1002 is the one to be
    // offered.
    Player().mShipBuildInfos[ShipBuildType::AnimalHouse].heroUIDs.push_back(Sailor("Hero1004").uid);
    Sailor("Hero1004").level = 20;
    Tap("MyHerosDialog/free");
    EXPECT_EQ(TextAt("MyHerosDialog/mNameTxt"), "Auntie Bean") << "the others do more where they are";
    EXPECT_EQ(TextAt("MyHerosDialog/mJobTxt"), "Gardener");
    // Whoever has a post must leave it first; then the same page offers the deck.
    Tap("MyHerosDialog/DownWarBtn");
    Tap("MyHerosDialog/UpOnWarBtn");
    EXPECT_EQ(TextAt("MyHerosDialog/mJobTxt"), "Deckhand");
}

TEST_F(CrewTest, ACabinGetsItsCrewFromThoseWhoAreFree) {
    for (auto* hero : {"Hero1002_1", "Hero1003_1"}) Player().AddMyHero(hero);
    Sailor("Hero1001").level = 20;
    Player().mShipBuildInfos[ShipBuildType::AnimalHouse].buildLevel = 1;
    int told = 0;
    OpenCrew({{"Type", EntryType::Cabin},
              {"shipBuildType", ShipBuildType::AnimalHouse},
              {"onWarCallBack", Action<>(Always([&told] { ++told; }))}});
    // The first sailor has the highest level but comes last, since those without a post go first.
    EXPECT_EQ(Shown(3), (std::vector<std::string>{"Hero1003", "Hero1002", "Hero1001"})) << "the best is on deck";
    Tap("Hero1002/ButtonClick");
    Tap("MyHerosDialog/UpOnWarBtn");
    EXPECT_EQ(GameFunction::HeroOnShipBuildType(Sailor("Hero1002").uid), ShipBuildType::AnimalHouse);
    Tap("MyHerosDialog/LeftBtn");
    Tap("MyHerosDialog/UpOnWarBtn");
    EXPECT_EQ(CrewOf(ShipBuildType::AnimalHouse), 1u) << "it has one place on its first level";
    Tap("MyHerosDialog/CloseBtn");
    Tap("MyHerosDialog/close");
    // One call for the whole visit, made by the time the dialog has closed, however many buttons
    // were tapped in it.
    EXPECT_EQ(told, 1);
    EXPECT_FALSE(IsShown("MyHerosDialog"));
}

TEST_F(CrewTest, AFleetShipGetsTheSailorWhoWasChosenForIt) {
    Player().AddMyHero("Hero1002_1");
    auto& ship = OpenCrewOfGoldShip();
    // Taken while the list is open, because the press below is meant for whatever lies at this
    // spot once the page has opened.
    Vec2 assign = Input::PixelOf(*Game::Find("MyHerosDialog/fast"));
    Tap("Hero1002/ButtonClick");
    PressOn(assign, 1);  // the page's own lies in the same place
    EXPECT_EQ(ship.heroUId, Sailor("Hero1002").uid);
    Tap("MyHerosDialog/DownWarBtn");
    EXPECT_FALSE(GameFunction::HeroIsOnShipBuild(Sailor("Hero1002").uid));
}

TEST_F(CrewTest, AFleetShipGetsTheOneInTheFrame) {
    for (auto* hero : {"Hero1002_1", "Hero1003_1"}) Player().AddMyHero(hero);
    auto& ship = OpenCrewOfGoldShip();
    Tap("Hero1003/ButtonClick");
    Tap("MyHerosDialog/CloseBtn");
    auto framed = [](const std::string& hero) { return IsShown("mHeroList/rows/" + hero + "/mChooseLightObj"); };
    // Looking at a sailor's page doesn't move the frame to him. It is on the list's first, and the
    // quick button takes the one in the frame.
    EXPECT_FALSE(framed("Hero1003")) << "the list begins with them";
    EXPECT_TRUE(framed("Hero1002"));
    Tap("MyHerosDialog/fast");
    EXPECT_EQ(ship.heroUId, Sailor("Hero1002").uid);
    auto* sign = Game::Find("mFleetMsgObj/mChangeSignObj")->GetBelow<Image>();
    EXPECT_EQ(sign->GetPicture(), FindPicture("ui/icon-info")) << "nobody is swapped by a tap";
    Tap("mFleetMsgObj/tap");
    EXPECT_EQ(TextAt("MyHerosDialog/mNameTxt"), "Auntie Bean");
}

TEST_F(CrewTest, WhereAllHavePostsOneIsAskedToChange) {
    for (auto* hero : {"Hero1002_1", "Hero1003_1"}) Player().AddMyHero(hero);
    // A reference to the cabin's own list, so the checks below see at once who has left it.
    auto& keepers = Player().mShipBuildInfos[ShipBuildType::AnimalHouse].heroUIDs;
    keepers = {Sailor("Hero1002").uid, Sailor("Hero1003").uid};
    Sailor("Hero1003").level = 20;
    auto& ship = OpenCrewOfGoldShip();
    // The checks at the top of the second pass prove that cancelling changed nothing: the ship is
    // still empty and both keepers are at work. Hero1002 is the one asked, as Hero1003 has the
    // higher level.
    for (auto* answer : {"PopComponent/cancel", "PopComponent/ok"}) {
        EXPECT_EQ(ship.heroUId, 0);
        EXPECT_EQ(keepers.size(), 2u);
        Tap("MyHerosDialog/fast");
        EXPECT_EQ(TextAt("PopComponent/content"), "Everyone has a post. Shall Auntie Bean leave theirs for this one?");
        Tap(answer);
    }
    EXPECT_EQ(ship.heroUId, Sailor("Hero1002").uid);
    EXPECT_EQ(keepers, std::vector{Sailor("Hero1003").uid});
    EXPECT_FALSE(IsShown("MyHerosDialog/fast"));
}

TEST_F(CrewTest, ADotTellsWhoseRestAFleetShipWaitsFor) {
    Player().AddMyHero("Hero1002_1");
    OpenCrewOfGoldShip();
    Tap("Hero1001/ButtonClick");
    EXPECT_FALSE(IsShown("MyHerosDialog/mRestRedObj")) << "somebody is free";
    Tap("MyHerosDialog/CloseBtn");
    // With this nobody is free any more, so the ship can get a sailor only if one leaves his post,
    // and the dot points at the button for that.
    Player().mShipBuildInfos[ShipBuildType::AnimalHouse].heroUIDs = {Sailor("Hero1002").uid};
    Tap("mFleetMsgObj/tap");
    EXPECT_TRUE(IsShown("MyHerosDialog/mRestRedObj"));
    Tap("MyHerosDialog/DownWarBtn");
    Tap("MyHerosDialog/UpOnWarBtn");
    EXPECT_FALSE(IsShown("MyHerosDialog/mRestRedObj"));
}

TEST_F(CrewTest, TheListIsSortedByEachTabAndTellsOfThoseWhoAreMissing) {
    for (auto* hero : {"Hero1002_2", "Hero1003_1"}) Player().AddMyHero(hero);
    // Each sailor leads in a different way: Hero1001 by his level, Hero1002 by his second star. So
    // each tab has to begin with someone else.
    Sailor("Hero1001").level = 9;
    OpenCrew();
    const struct { const char *tab, *first; } tabs[] = {{"1", "Hero1003"}, {"2", "Hero1001"}, {"3", "Hero1002"}};
    for (auto& one : tabs) {
        Tap(std::string("widgetControllerAttr/") + one.tab);
        Run(1);
        EXPECT_EQ(Shown(1)[0], one.first);
    }
    // Hero1004 isn't aboard, so his card leads to a description and not to a page with buttons.
    Tap("Hero1004/ButtonClick");
    EXPECT_TRUE(IsShown("HeroMsgDialog"));
    EXPECT_TRUE(IsShown("mContentViewBgObj")) << "there is no page of its own yet";
}

TEST_F(CrewTest, ATaskOpensTheSailorItNames) {
    for (auto* hero : {"Hero1002_1", "Hero1003_1"}) Player().AddMyHero(hero);
    for (auto [asked, shown] : {std::pair("Hero1002", "Auntie Bean"), {"", "Inkpipe"}}) {
        OpenCrew({{"Type", EntryType::Task}, {"heroID", asked}});
        EXPECT_EQ(TextAt("MyHerosDialog/mNameTxt"), shown);
        DialogManager::Instance().DestroyAllDialog();
        Run(0.5f);
    }
}

TEST_F(CrewTest, ALevelCanBePaidWhenTheFoodComesIn) {
    Player().mProps["Food"] = 0;
    OpenCrew();
    Tap("Hero1001/ButtonClick");
    EXPECT_FALSE(IsShown("MyHerosDialog/mLvRedObj"));
    // The page stays open, so the dot has to appear when the food arrives and not at the next
    // visit.
    ApiHelper::UpdateProps("Food", 1000, PropChannelType::None);
    EXPECT_TRUE(IsShown("MyHerosDialog/mLvRedObj"));
}

TEST_F(CrewTest, ACardHasADotWhenThePageHasOne) {
    // Enough for a level and a star alike, so whether the dots are there depends on the sailor's
    // post alone.
    for (auto* prop : {"Food", "Hero1001"}) Player().mProps[prop] = 1000;
    OpenCrew();
    for (bool isResting : {false, true}) {
        Tap("Hero1001/ButtonClick");  // whoever is new has been seen now
        if (isResting) Tap("MyHerosDialog/DownWarBtn");
        for (auto* dot : {"mLvRedObj", "mStarRedObj"})
            EXPECT_EQ(IsShown(std::string("MyHerosDialog/") + dot), !isResting) << dot;
        Tap("MyHerosDialog/CloseBtn");
        // The card has to agree with the page: dots on both while he works, and on neither while
        // he rests.
        EXPECT_EQ(IsShown("Hero1001/mUpRedObj"), !isResting);
    }
}

}  // namespace
