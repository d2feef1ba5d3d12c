/*
 * Opens the gun windows in a running game, taps their buttons and compares what they show with
 * what the player owns afterwards. The player's record is the shared state: the fixture fills it
 * with round sums and two guns, and tests change it before they open a window. Windows stay open
 * between steps unless a tap or DestroyAllDialog closes them. Several tests tap twice or too early
 * on purpose, to see that nothing is paid or given twice.
 */
#include "GameTest.h"
#include "actions/Goods.h"
#include "actions/Guns.h"
#include "battle/effect/BattleBubbleData.h"
#include "core/Dialogs.h"
#include "engine/Engine.h"
#include "engine/controls/Text.h"
#include "engine/input/Input.h"
#include "engine/object/Object.h"
#include "model/UserModel.h"
#include "ui/DialogManager.h"

namespace {

class GunScreensTest : public GameTest {
  protected:
    // Each place holds its number, a level and a gun, so places 1 and 2 start with G1001 at level
    // 1. A million of each good makes every expense easy to read off.
    GunScreensTest() {
        EnterGame();
        Player().mUnlcokLevelID = 100301;
        Player().mUnlockChapterID = 3;
        for (auto* prop : {"Gold", "Wood", "TechnologyPoint"}) Player().mProps[prop] = 1000000;
        for (int place : {1, 2}) Player().mGunSlotInfos[place] = {place, 1, "G1001"};
    }
};

TEST_F(GunScreensTest, ALevelCostsWhatIsShown) {
    Open(Constant::GunDialog);
    Tap("GunDialog/upgrade");
    EXPECT_EQ(Player().mGunSlotInfos.at(1).gunLevel, 2);
    EXPECT_EQ(TextAt("GunDialog/mGunLVTxt"), "Lv.2");
    EXPECT_LT(Player().mProps.at("Gold"), 1000000);

    // Without the money nothing happens, but the player hears where to get some.
    Player().mProps["Gold"] = 0;
    Tap("GunDialog/upgrade");
    EXPECT_EQ(Player().mGunSlotInfos.at(1).gunLevel, 2);
    EXPECT_TRUE(IsShown("GetFunctionDialog"));
}

TEST_F(GunScreensTest, ThePriceTurnsWhenTheMoneyComesIn) {
    for (auto& [dialog, name] :
         {std::pair(Constant::QuickBuildDialog, "QuickBuildDialog"), std::pair(Constant::GunDialog, "GunDialog")}) {
        // Also undoes the 100000 that the round before has paid in.
        Player().mProps["Gold"] = 0;
        Open(dialog, {{"buildType", ShipBuildType::Turret1}});
        // Looks the text up anew on each call, so the colour is the one shown at that moment. The
        // window isn't opened again between the two readings.
        auto price = [&] { return Game::Find(fmt::format("{}/mPropCosumeTxts", name))->Get<Text>()->colour; };
        auto missing = price();
        ApiHelper::UpdateProps("Gold", 100000, PropChannelType::None);
        Run(0.1f);
        EXPECT_NE(price(), missing) << name;
    }
    EXPECT_TRUE(IsShown("GunDialog/gun2/mGunRed"));
}

TEST_F(GunScreensTest, ANewGunIsBuiltOnDeckOnce) {
    // Level 0 stands for a gun that isn't built yet. The button then starts the work instead of
    // raising the level.
    Player().mGunSlotInfos.at(1).gunLevel = 0;
    for (int i = 0; i < 2; ++i) {
        Open(Constant::GunDialog);
        Tap("GunDialog/upgrade");
    }
    EXPECT_TRUE(IsShown("GunDialog"));  // the second time it is being built already
    EXPECT_TRUE(BattleBuildingEventData::IsUnderWay(ShipBuildType::Turret1));
    EXPECT_EQ(Player().mGunSlotInfos.at(1).gunLevel, 0);
    // Starting the work has taken no gold at this point, and neither has the second tap.
    EXPECT_EQ(Player().mProps.at("Gold"), 1000000);
}

// The first press starts the work and closes the window, so the second one falls on whatever lies
// behind the button. It must not use up a turn of the compass.
TEST_F(GunScreensTest, ATapAfterBuildingIsntForTheCompass) {
    Player().mGunSlotInfos.at(1).gunLevel = 0;
    Run(1);
    DialogManager::Instance().DestroyAllDialog();  // something has happened on deck
    auto left = Player().mShipCompassTimes;
    Open(Constant::GunDialog);
    // Taken beforehand, because the button is gone by the second press.
    Vec2 place = Input::PixelOf(*Game::Find("GunDialog/upgrade"));
    for (int taps = 0; taps < 2; ++taps) {
        PressOn(place, 1);
        Run(0.9f);
    }
    EXPECT_FALSE(IsShown("GunDialog"));
    EXPECT_EQ(Player().mShipCompassTimes, left);
}

// The label changes from Build to Upgrade under the finger. A tap meant for building must not buy
// level 2 in that moment.
TEST_F(GunScreensTest, AWindowThatIsOpenAsTheGunIsDoneShowsIt) {
    auto& gun = Player().mGunSlotInfos.at(1);
    gun.gunLevel = 0;
    Open(Constant::GunDialog);
    Tap("GunDialog/upgrade");
    Open(Constant::GunDialog);
    EXPECT_EQ(TextAt("GunDialog/upgrade/mUpLevelTxt"), "Build");
    Tap("GunDialog/upgrade");  // it is being built
    Vec2 place = Input::PixelOf(*Game::Find("GunDialog/upgrade"));
    // Stops as soon as the gun is done, so that the press falls right into the change.
    ASSERT_TRUE(RunUntil([&] { return gun.gunLevel == 1; }));
    Input::Instance().Press(0, place);  // by whoever is told to build it
    Run(0.05f);
    Input::Instance().Release(0, place);
    Run(0.1f);
    EXPECT_EQ(gun.gunLevel, 1);
    EXPECT_EQ(TextAt("GunDialog/mGunLVTxt"), "Lv.1");
    EXPECT_EQ(TextAt("GunDialog/upgrade/mUpLevelTxt"), "Upgrade");
}

TEST_F(GunScreensTest, AnotherGunTakesThePlace) {
    Player().AddMyGunInfo("G1005", 60);
    // Place 3 carries a G1005 already. Mounting another at place 1 makes two, which is why place 2
    // is refused one later.
    Player().mGunSlotInfos[3] = {3, 1, "G1005"};
    Open(Constant::GunDialog);
    Tap("GunDialog/change");
    // The best one is proposed, and shows what it does.
    Tap("GunDialog/new");
    EXPECT_EQ(TextAt("GunInfoDialog/mGunAptitudeValue"), "60");
    Engine::Instance().BackKeyUp();
    Run(0.4f);
    // The back key has just shut the information. A tap on the offer 0.4 seconds later has to
    // count and bring it up again.
    PressOn(Input::PixelOf(*Game::Find("GunDialog/new")), 1);
    EXPECT_TRUE(IsShown("GunInfoDialog")) << "the finger was at the back key";
    Run(0.5f);
    Engine::Instance().BackKeyUp();
    Run(0.5f);
    Tap("GunDialog/mount");
    EXPECT_EQ(Player().mGunSlotInfos.at(1).gunID, "G1005");
    EXPECT_FALSE(IsShown("GunDialog/mount"));  // it stands there now
    Tap("GunDialog/gun2");
    EXPECT_FALSE(IsShown("GunDialog/mFightPowerObj")) << "a third can't be mounted";
    // Place 1 gets its former G1001 back instead of staying empty.
    Tap("GunDialog/dismount");
    EXPECT_EQ(Player().mGunSlotInfos.at(1).gunID, "G1001");
    Tap("GunDialog/back");
    Tap("GunDialog/more");
    EXPECT_TRUE(IsShown("GunInfoDialog"));
}

TEST_F(GunScreensTest, ResearchShowsInTheFiguresOfItsKind) {
    Player().mGunSlotInfos.at(1).gunLevel = 15;
    // Reads the figures in two ways: from the window of the mounted gun, which gives damage as a
    // number, and from the information opened by gun ID alone, which gives a percentage.
    auto look = [this] {
        Open(Constant::GunDialog);
        std::string figures = TextAt("GunDialog/mBaseHurt") + " > " + TextAt("GunDialog/mNextHurt");
        Tap("GunDialog/more");
        figures += ", " + TextAt("GunInfoDialog/m_GunHurtRatio");
        DialogManager::Instance().DestroyAllDialog();
        Open(Constant::GunInfoDialog, {{"gunID", "G1001"}});
        figures += ", " + TextAt("GunInfoDialog/m_GunHurtRatio");
        DialogManager::Instance().DestroyAllDialog();
        return figures;
    };
    EXPECT_EQ(look(), "190 > 230, 190, 200%");
    auto& studies = Player().mFleetSlotInfos[10401].technologyInfos;
    studies["TechFuse"] = {10401, "TechFuse", 5};  // for others
    EXPECT_EQ(look(), "190 > 230, 190, 200%");
    studies["TechSight"] = {10401, "TechSight", 5};
    // The research turns 200% into 230%, a factor of 1.15. So 190 becomes 218.5 and 230 becomes
    // 264.5, both shown without the fraction.
    EXPECT_EQ(look(), "218 > 264, 218, 230%");
}

TEST_F(GunScreensTest, TheFoundryOffersThreeAndGivesOne) {
    size_t owned = Player().mMyGunInfos.size();
    Open(Constant::BuyGunDialog);
    Run(2);  // the lock falls off
    Tap("BuyGunDialog/enter");
    Run(2);
    int64_t left = Player().mProps.at("TechnologyPoint");
    EXPECT_LT(left, 1000000);
    // An offer isn't left by mistake.
    Tap("BuyGunDialog/Close");
    EXPECT_TRUE(IsShown("BuyGunDialog/gun1"));
    // Cancelling keeps the offer, so a gun can still be taken from it.
    Tap("PopComponent/cancel");
    Tap("BuyGunDialog/gun2/get");
    EXPECT_EQ(Player().mMyGunInfos.size(), owned + 1);
    ASSERT_TRUE(IsShown("GetNweGunDialog"));
    // Draws another offer while the window of the new gun is open. It has to be there once that
    // window closes.
    ApiHelper::StartDrawGunCard(1, 0, true, Always([](int, const ApiHelper::GunCards&) {}));  // an advertisement, late
    Tap("GetNweGunDialog/Close");
    ASSERT_TRUE(IsShown("BuyGunDialog/gun1"));
    Tap("BuyGunDialog/Close");
    Tap("PopComponent/ok");
    // Exactly one foundry in the list stands at full size after the offer has been given up.
    EXPECT_EQ(std::ranges::count_if(Game::Find("BuyGunDialog/mContentTran")->Children(),
                                    [](auto& room) { return room->Scale().x == 1; }),
              1)
        << "the chosen foundry";
    EXPECT_FALSE(IsShown("BuyGunDialog/gun1"));
    EXPECT_TRUE(IsShown("BuyGunDialog/enter"));
    // Neither the late offer nor giving it up has changed the points.
    EXPECT_EQ(Player().mProps.at("TechnologyPoint"), left);

    Player().mProps["TechnologyPoint"] = 0;
    Tap("BuyGunDialog/enter");
    EXPECT_FALSE(IsShown("BuyGunDialog/gun1"));
}

TEST_F(GunScreensTest, AnOfferIsPaidOnceAndOutlastsTheGame) {
    Open(Constant::BuyGunDialog);
    Run(2);
    // In haste, until the offer is in sight. There is another button now.
    Vec2 place = Input::PixelOf(*Game::Find("BuyGunDialog/enter")) + Vec2{120, 0};
    int64_t points = 0;
    // Seven taps of a quarter second each. The points are noted after the first, and the other six
    // must not take any more.
    for (int taps = 0; taps < 7; ++taps) {
        Input::Instance().Press(0, place);
        Run(0.05f);
        Input::Instance().Release(0, place);
        Run(0.2f);
        if (taps == 0) points = Player().mProps.at("TechnologyPoint");
    }
    EXPECT_EQ(Player().mProps.at("TechnologyPoint"), points);
    Run(1);
    int64_t price = 1000000 - points;
    // A new offer costs the same price again, and two quick presses pay it once.
    PressTwice("BuyGunDialog/again");
    Run(2);
    EXPECT_EQ(Player().mProps.at("TechnologyPoint"), points - price);

    // Enters the game anew. The paid offer has to be there still, and the gun is taken from it
    // without another payment, as the points at the end show.
    EnterGame();
    DialogManager::Instance().DestroyAllDialog();
    Run(1);
    size_t owned = Player().mMyGunInfos.size();
    Open(Constant::BuyGunDialog);
    Run(2);
    PressTwice("BuyGunDialog/gun2/get");
    Run(1);
    EXPECT_EQ(Player().mMyGunInfos.size(), owned + 1);
    EXPECT_TRUE(IsShown("GetNweGunDialog")) << "the second tap doesn't close it unseen";
    DialogManager::Instance().DestroyAllDialog();
    Run(1);
    // The offer is used up with the gun, so the foundry shows its entrance again.
    Open(Constant::BuyGunDialog);
    EXPECT_TRUE(IsShown("BuyGunDialog/enter"));
    EXPECT_EQ(Player().mProps.at("TechnologyPoint"), points - price);
}

TEST_F(GunScreensTest, ABetterCopyRaisesTheGrade) {
    Player().AddMyGunInfo("G1002", 100);
    DialogManager::Instance().CreateDialog(Constant::GunStrengthenDialog,
                                           {{"gunID", "G1002"}, {"oldGunAptitude", 1}, {"newGunAptitude", 100}});
    // Gives the figure time to climb from 1 to 100.
    Run(2.5f);
    EXPECT_EQ(TextAt("GunStrengthenDialog/mGunAptitudeValue"), "100");
    EXPECT_TRUE(IsShown("GunStrengthenDialog/mDownRootObj"));
    Tap("GunStrengthenDialog/Close");
    Open(Constant::GunSampleDialog);
    Run(0.5f);
    EXPECT_FALSE(IsShown("GunSampleDialog/mSelctFlag"));
    Tap("GunSampleDialog/ButtonOnclick");
    Engine::Instance().BackKeyUp();
    Run(0.5f);
    EXPECT_TRUE(IsShown("GunSampleDialog/mSelctFlag")) << "the player finds the place again";
}

}  // namespace
