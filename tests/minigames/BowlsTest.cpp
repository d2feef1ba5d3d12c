/*
 * Plays the game of three bowls through its dialog as a player would, by presses, taps and passing
 * time. Watch has to come first in a test that picks a bowl: it starts a round, notes which bowls
 * show a prize, and returns when the shuffling is over. The bowl objects it noted stay valid while
 * they move, so tapping one of them means having followed it. Payment is judged by comparing
 * snapshots of the player's props.
 */
#include "GameTest.h"
#include "core/GameSettings.h"
#include "engine/animation/Rig.h"
#include "engine/controls/Panel.h"
#include "engine/controls/Text.h"
#include "engine/input/Input.h"
#include "engine/object/Object.h"
#include "model/SailRouteInfo.h"
#include "model/UserModel.h"
#include "rules/SailRoute.h"

namespace {

// Watches the bowls: knows where a prize was shown, and follows the bowl with the eyes.
class BowlsTest : public GameTest {
  protected:
    void SetUp() override {
        isDrawn = std::getenv("BOWLS_PICTURES");
        EnterGame();
        SailTo(SailRouteEventType::SanXianGuiDong);
        Run(2);
    }
    // Returns a copy, so a snapshot stays as it was when the player's props change.
    static std::map<std::string, int64_t> Props() {
        auto& props = UserModel::Instance().mProps;
        return {props.begin(), props.end()};
    }
    static Object* Bowl(const char* name) { return Game::Find(std::string("SanYuanGuiDongDialog/") + name); }
    static float X(const Object* bowl) { return bowl->AsPanel()->AnchoredPosition().x; }
    static bool ShowsPrize(const Object* bowl) { return bowl->Find("mGoodsReward")->IsActiveInTree(); }
    // Press and release share one pixel, and frames run between them so that the game sees a tap
    // and not a drag.
    static void Tap(const Object* bowl) {
        Vec2 pixel = Input::PixelOf(*bowl);
        Input::Instance().Press(0, pixel);
        Run(0.05f);
        Input::Instance().Release(0, pixel);
        Run(0.1f);
    }
    // With BOWLS_PICTURES=/tmp/bowls it is saved there.
    void Look(const char* name) {
        if (isDrawn) game->SavePicture(fmt::format("{}/{}.png", std::getenv("BOWLS_PICTURES"), name));
    }
    // Up to the question which bowl to lift. Finds those with a prize and the empty one.
    void Watch() {
        Look("bowls-start");
        Press("SanYuanGuiDongDialog/StartOnce");
        Run(1);
        Look("bowls-look");
        // A second Watch must not add to the bowls of the first.
        full.clear();
        for (auto* name : {"LeftBtn", "MiddleBtn", "RightBtn"}) {
            if (ShowsPrize(Bowl(name)))
                full.push_back(Bowl(name));
            else
                empty = Bowl(name);
        }
        // A failed ASSERT leaves only this method, which is why callers wrap it in
        // ASSERT_NO_FATAL_FAILURE.
        ASSERT_EQ(full.size(), 2u);
        PressTwice("SanYuanGuiDongDialog/StartGame");
        Run(0.7f);
        Look("bowls-shuffle");
        WaitForRest();
        EXPECT_EQ(Game::Find("SanYuanGuiDongDialog/mRemainTxt")->Get<Text>()->GetText(), "Which one shall I lift?");
    }
    // Ten equal readings in a row, about 0.6 seconds, count as rest. One move sets the count back
    // to zero, so a short pause between two swaps isn't mistaken for the end.
    static void WaitForRest() {
        for (int quiet = 0; quiet < 10;) {
            float before[] = {X(Bowl("LeftBtn")), X(Bowl("MiddleBtn")), X(Bowl("RightBtn"))};
            Run(0.06f);
            bool rests = before[0] == X(Bowl("LeftBtn")) && before[1] == X(Bowl("MiddleBtn")) &&
                         before[2] == X(Bowl("RightBtn"));
            quiet = rests ? quiet + 1 : 0;
        }
    }
    void Leave() {
        EXPECT_FALSE(IsShown("SanYuanGuiDongDialog/mHint"));
        PressTwice("SanYuanGuiDongDialog/Close");
        Run(2);
        EXPECT_FALSE(IsShown("SanYuanGuiDongDialog"));
        EXPECT_FALSE(Route().isArrived);
    }
    std::vector<Object*> full;
    Object* empty = nullptr;
};

TEST_F(BowlsTest, WhoeverFollowsTheBowlGetsItsPrizeAndThatOfASecondOne) {
    auto before = Props();
    ASSERT_NO_FATAL_FAILURE(Watch());
    EXPECT_EQ(Props(), before);
    Tap(full[0]);
    Tap(full[1]);  // too late: one bowl
    while (!ShowsPrize(full[0])) Run(1 / 60.f);
    Run(0.2f);  // the bowl is still being lifted
    // The prize is already active, which ended the loop above, but it has no size until the bowl
    // is up.
    EXPECT_EQ(full[0]->Find("mGoodsReward")->Scale().x, 0);
    Run(2);
    ASSERT_TRUE(IsShown("ShowRewardPropsDialog"));
    auto first = Props();
    EXPECT_NE(first, before);
    PressTwice("ShowRewardPropsDialog/ok");
    Run(1);
    // The prize was paid before its window appeared, so confirming it, even twice, adds nothing.
    EXPECT_EQ(Props(), first);
    EXPECT_TRUE(IsShown("SanYuanGuiDongDialog/PassOnce"));
    Look("bowls-offer");

    UserModel::Writable().mProps["VipAdsFree"] = 1;
    // Taken anew because the line above changed the props itself; otherwise the later comparison
    // would hold without any prize.
    first = Props();
    Tap(full[1]);
    Run(4);
    EXPECT_NE(Props(), first);
    Press("ShowRewardPropsDialog/ok");
    Run(2);
    Leave();
}

TEST_F(BowlsTest, WhileNoAdvertisementIsLoadedNoBowlIsLost) {
    ASSERT_NO_FATAL_FAILURE(Watch());
    Tap(empty);
    Run(4);
    auto before = Props();
    auto& ads = GameSettings::Instance().AdShowType;
    // In this mode neither tap pays. The choice must not be used up by it, so the same bowl still
    // pays once the mode is changed back.
    ads = TQ::Settings::AD_SHOW_TYPE::Real;
    Tap(full[0]);
    Tap(full[1]);
    Run(1);
    EXPECT_EQ(Props(), before);
    ads = TQ::Settings::AD_SHOW_TYPE::Simulation;
    Tap(full[0]);
    Run(1);
    EXPECT_NE(Props(), before);
}

TEST_F(BowlsTest, UnderTheEmptyBowlThereIsNothing) {
    auto before = Props();
    ASSERT_NO_FATAL_FAILURE(Watch());
    Tap(empty);
    Run(1.5f);
    Look("bowls-empty");
    Run(2.5f);
    EXPECT_FALSE(IsShown("ShowRewardPropsDialog"));
    PressTwice("SanYuanGuiDongDialog/PassOnce");
    Run(1);
    EXPECT_EQ(Props(), before);
    Leave();
}

TEST_F(BowlsTest, TheBowlsWaitWhileThePlayerIsAsked) {
    Press("SanYuanGuiDongDialog/StartOnce");
    Run(1);
    Press("SanYuanGuiDongDialog/StartGame");
    Run(0.6f);
    Engine::Instance().BackKeyUp();
    Run(0.1f);
    // The weight 3 makes a swap of these two bowls visible: at -200 and 0 the sum is -200, after
    // swapping it is -600. A plain sum would be the same.
    float place = X(Bowl("LeftBtn")) + X(Bowl("MiddleBtn")) * 3;
    Run(3);
    EXPECT_EQ(X(Bowl("LeftBtn")) + X(Bowl("MiddleBtn")) * 3, place);
    // Cancelling lets the shuffle go on from where it stood; confirming, further down, ends the
    // visit.
    Press("PopComponent/cancel");
    Run(0.3f);
    EXPECT_NE(X(Bowl("LeftBtn")) + X(Bowl("MiddleBtn")) * 3, place);
    Engine::Instance().BackKeyUp();
    Run(0.5f);
    PressTwice("PopComponent/ok");
    Run(2);
    EXPECT_FALSE(IsShown("SanYuanGuiDongDialog"));
    EXPECT_FALSE(Route().isArrived);
}

}  // namespace
