/*
 * Checks the feedback for rewards and for a change of fight power, inside a running game. The
 * fixture enters the game before a test's body, as the effects and their counters are looked up
 * there. A test asks the shared instance for an effect, lets time run and then looks at its active
 * children, or at texts and flags found by name.
 */
#include "ui/ShowRewardComponent.h"

#include "GameTest.h"
#include "core/Dialogs.h"
#include "engine/controls/Text.h"
#include "engine/draw/Camera.h"
#include "engine/draw/View.h"
#include "ui/DialogManager.h"

namespace {

class ShowRewardComponentTest : public GameTest {
  protected:
    ShowRewardComponentTest() { EnterGame(); }

    static ShowRewardComponent& Feedback() { return ShowRewardComponent::Instance(); }
    static std::vector<Object*> Shown(const std::string& name) {
        std::vector<Object*> shown;
        for (auto* child : Feedback().object->Children())
            if (child->name == name && child->IsActive()) shown.push_back(child);
        return shown;
    }
};

TEST_F(ShowRewardComponentTest, MoreIconsFlyForMore) {
    static constexpr struct {
        const char *prop, *icon, *counter;
    } kinds[] = {{"Gold", "mGoldImage", "mGoldDefaultEndPosition"},
                 {"Diamond", "mDiamondImage", "mDiamondDefaultEndPosition"},
                 {"Wood", "mWoodImage", "mWoodDefaultEndPosition"},
                 {"Food", "mFoodImg", "mFoodDefaultEndPosition"}};
    static constexpr struct {
        // The number of icons goes up at 100, 500 and 2000; each limit is tested with itself and
        // the number below it.
        int64_t count;
        size_t icons;
    } cases[] = {{99, 4}, {100, 7}, {499, 7}, {500, 10}, {1999, 10}, {2000, 15}};
    for (auto& kind : kinds)
        for (auto& one : cases) {
            Feedback().ShowRewardEffect(kind.prop, one.count, ShowRewardEffectType::Fly, {});
            Run(0.45f);
            EXPECT_EQ(Shown(kind.icon).size(), one.icons) << kind.prop << " " << one.count;
            Vec2 end = Game::Find(kind.counter)->WorldPosition();
            float nearest = 9999;
            // Runs until the last icon is gone, so that none is left to spoil the count of the
            // next case.
            while (!Shown(kind.icon).empty()) {
                nearest = std::min(nearest, (Vec2(Shown(kind.icon)[0]->WorldPosition()) - end).Length());
                Run(1 / 60.f);
            }
            EXPECT_LT(nearest, 40) << kind.prop;  // what is one frame of flight
        }
    Feedback().ShowRewardEffect("HeroBadge", 5, ShowRewardEffectType::Fly, {});
    Feedback().ShowRewardEffect("Gold", 5, ShowRewardEffectType::None, {});
    Run(0.1f);
    EXPECT_TRUE(Shown("mGoldImage").empty());
}

TEST_F(ShowRewardComponentTest, NumbersRiseFromTheSeaWithoutCoveringEachOther) {
    const Vec3 place{-2, -3};
    for (auto* prop : {"Gold", "HeroBadge", "nothing"})
        Feedback().ShowRewardEffect(prop, 1500, ShowRewardEffectType::Slip, place);
    auto numbers = Shown("mRewardNumberPrefab");
    // An unknown name gives no number, so three calls leave two.
    ASSERT_EQ(numbers.size(), 2u);
    EXPECT_EQ(numbers[0]->GetBelow<Text>()->GetText(), "1.5K");
    // The number lies on a canvas and the place in the world, so both are turned into window
    // pixels to be compared.
    Vec2 pixel = View::ToWindow(*numbers[1]) * Vec2(), expected = Camera::Instance().ToWindow() * Vec2(place);
    EXPECT_NEAR(pixel.x, expected.x, 0.1f);
    EXPECT_NEAR(pixel.y, expected.y, 0.1f);
    float height = numbers[1]->AsPanel()->Size().y;
    EXPECT_GT(height, 30);
    // Both were asked for at the same place, so one stands a full height above the other.
    EXPECT_NEAR(numbers[0]->Position().y - numbers[1]->Position().y, height, 0.1f);
    float before = numbers[1]->Position().y;
    Run(0.25f);
    EXPECT_NEAR(numbers[1]->Position().y, before + 100, 0.1f);
    Run(0.3f);
    EXPECT_TRUE(Shown("mRewardNumberPrefab").empty());
    DialogManager::Instance().CreateDialog(Constant::SeaMapDialog);
    Run(0.5f);
    Feedback().ShowRewardEffect("Gold", 5, ShowRewardEffectType::Slip, place);
    EXPECT_TRUE(Shown("mRewardNumberPrefab").empty()) << "over a window";
}

TEST_F(ShowRewardComponentTest, FightPowerRollsToItsNewValue) {
    constexpr float frame = 1 / 60.f;
    static constexpr struct {
        float from, to;
        int frames;  // 0: the change is too small to be told
    } cases[] = {{100, 100.5f, 0}, {100, 130, 60}, {100, 105, 5}, {130, 100, 30}, {800, 200, 60}};
    for (auto& one : cases) {
        SCOPED_TRACE(testing::Message() << one.from << " to " << one.to);
        Feedback().ShowEffectByFightPower(one.from, one.to);
        EXPECT_EQ(IsShown("mFightPowerBanner"), one.frames > 0);
        if (one.frames == 0) continue;
        EXPECT_EQ(TextAt("mChangeFightPowerValue"), std::to_string(int(std::abs(one.to - one.from))));
        EXPECT_EQ(IsShown("mFightPowerUpFlag"), one.to > one.from);
        EXPECT_EQ(IsShown("mFightPowerDownFlag"), one.to < one.from);
        int frames = 0;
        // Counts the frames until the goal is shown: 100 to 130 takes 60, half a point a frame,
        // and 800 to 200 takes 60 as well, ten points a frame. The limit of 100 ends the loop if
        // the goal is not reached.
        do Run(frame), ++frames;
        while (TextAt("mFightPowerValue") != std::to_string(int(one.to)) && frames < 100);
        EXPECT_EQ(frames, one.frames);
        // The banner stays for about a second after the roll: still there at 0.9, gone at 1.1.
        Run(0.9f);
        EXPECT_TRUE(IsShown("mFightPowerBanner"));
        Run(0.2f);
        EXPECT_FALSE(IsShown("mFightPowerBanner"));
    }
    // A second change begins anew, and the first one's end does not end it.
    Feedback().ShowEffectByFightPower(100, 101);
    Run(0.8f);
    // The first banner would go about a second after its start, so the 0.8 and 0.5 seconds
    // together reach past its end. 60 points in 60 frames make 501 after one frame.
    Feedback().ShowEffectByFightPower(500, 560);
    Run(frame);
    EXPECT_EQ(TextAt("mFightPowerValue"), "501");
    Run(0.5f);
    EXPECT_TRUE(IsShown("mFightPowerBanner"));
    // Next to so large a number a step of less than one is nothing.
    Feedback().ShowEffectByFightPower(2e7f, 2e7f + 20);
    // Floats of this size are 2 apart, so adding 20 / 60 a frame would change nothing, and the
    // roll must still end. The time covers a second of rolling and one of standing.
    Run(2.5f);
    EXPECT_FALSE(IsShown("mFightPowerBanner"));
}

}  // namespace
