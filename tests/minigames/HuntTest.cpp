/*
 * Fires a cannon at moving animals by pulling a touch back and letting go, and checks loading,
 * aiming, pay and the clock. Animals() and Seen() read places from the rigs that aren't playing
 * "dead"; BestAim() compares two such looks to foresee where a shell will meet them, and Shoot()
 * turns the chosen place into a pull. Looking ahead and shooting both run the game, so it may end
 * between them.
 */
#include <map>
#include <set>

#include "MiniGameTest.h"
#include "engine/animation/Rig.h"
#include "engine/controls/Slider.h"
#include "engine/controls/Text.h"
#include "engine/draw/Camera.h"
#include "engine/object/Object.h"
#include "model/UserModel.h"

namespace {

class HuntTest : public MiniGameTest {
  protected:
    HuntTest() { Visit(SailRouteEventType::CatchAnimal); }

    static float Energy() { return Game::Find("m_EnergySlider")->Get<Slider>()->Value(); }
    // Pulls back so far that the shell bursts there: the aim moves three times as far as the finger, from its anchor.
    void Shoot(Vec2 place) {
        auto* anchor = Game::Find("m_GlassStartPosition");
        // Time passes here too, so loops that count shots still let the result appear.
        if (!anchor) return Run(0.5f);  // it is over
        Vec2 begin = Input::PixelOf(*anchor);
        // Pulling left aims right, and pulling down aims up, since pixels count downwards: for {0,
        // 3} the finger goes 3 * 100 / 3 = 100 canvas units down, times the scale of the screen.
        Vec2 pixel = begin + Vec2(-place.x, place.y) * (100 / 3.f * Engine::Instance().CanvasScale());
        Input::Instance().Press(0, begin);
        Run(1 / 60.f);
        Input::Instance().Move(0, pixel);
        Run(0.1f);
        Input::Instance().Release(0, pixel);
        Run(0.4f);
    }
    // Where such an animal shows; far away when there is none.
    static Vec2 Seen(const std::string& name) {
        for (auto* rig : Engine::Instance().Scene().GetAllBelow<Rig>())
            if (rig->object->Parent()->name == name && rig->Current().name != "dead")
                return Vec2(rig->object->WorldPosition()) + Vec2(0, 0.5f);
        // The stag's test tells a real place from this one by x < 50.
        return {100, 0};
    }
    // All that can be hunted for food, and where it is.
    static std::map<const Object*, Vec2> Animals() {
        // The object is the key that lets BestAim() find the same animal in two looks.
        std::map<const Object*, Vec2> places;
        for (auto* animal : Game::Find("m_AnimalSpawnPoint")->Children())
            if (auto* rig = animal->GetBelow<Rig>(); rig && rig->Current().name != "dead")
                places[animal] = rig->object->WorldPosition();
        return places;
    }
    // Where a shell meets most of them, as far as one can foresee it.
    static Vec2 BestAim() {
        // Seconds between the two looks, and from the shot to the burst. An animal that moves 0.2
        // during kLook is expected 0.2 * 7 = 1.4 further on.
        constexpr float kLook = 0.1f, kFlight = 0.7f;
        auto before = Animals();
        Run(kLook);
        if (IsShown("MiniGameClearDialog")) return {};
        std::vector<Vec2> places;
        // Newcomers have no earlier place and thus no speed; they are left out, as are those 5 or
        // more from the middle.
        for (auto& [animal, place] : Animals())
            if (auto old = before.find(animal); old != before.end() && std::abs(place.x) < 5)
                places.push_back(place + (place - old->second) * (kFlight / kLook) + Vec2(0, 0.5f));
        auto near = [&](Vec2 aim) {
            return std::ranges::count_if(places, [&](Vec2 place) { return (place - aim).Length() < 1; });
        };
        // The places themselves are the candidates: the one with the largest number within 1 unit,
        // itself included, wins, and the first among equals. Without candidates the aim is the
        // origin.
        auto best = std::ranges::max_element(places, {}, near);
        return best == places.end() ? Vec2() : *best;
    }
    static int64_t Food() { return UserModel::Instance().PropCount("Food"); }
};

TEST_F(HuntTest, WhoHuntsTheStagBringsHomeFoodAndTheLargeChest) {
    Press("start");
    size_t collection = UserModel::Instance().mCollectInfos.size();
    int64_t before = Food();
    for (int shots = 0; shots < 150 && !IsShown("MiniGameClearDialog"); ++shots) {
        Vec2 stag = Seen("m_Boss");
        Shoot(stag.x < 50 ? stag : Seen("HuntHare"));
    }
    ASSERT_TRUE(IsShown("MiniGameClearDialog"));
    EXPECT_GT(Food(), before);
    EXPECT_TRUE(IsShown("MiniGameClearDialog/mBaoXiang"));
    EXPECT_EQ(UserModel::Instance().mCollectInfos.size(), collection + 1) << "it is the player's before it opens";
    PressTwice("MiniGameClearDialog/OneReward");
    Run(3);
    EXPECT_TRUE(IsShown("CollectionShowDialog"));
    EXPECT_EQ(UserModel::Instance().mCollectInfos.size(), collection + 1);
}

// Three minutes each: one who aims at where an animal will be when the shell is there, and one who fires anywhere.
TEST_F(HuntTest, AimingPaysTwiceWhatBlindShotsDo) {
    std::map<bool, int64_t> gathered;
    // Both ways of play get the same seeds 1 to 3, set before Visit() enters the game.
    for (bool isBlind : {true, false})
        for (seed = 1; seed <= 3; ++seed) {
            Visit(SailRouteEventType::CatchAnimal);
            Press("start");
            int64_t before = Food();
            // The blind aim strides through remainders: shot 1 gives 79 / 12 - 4 = 2.58 and 60 /
            // 10 - 4 = 2. So x stays within -4 to 4 and y within -4 to 4.8.
            for (int shots = 0; shots < 150 && !IsShown("MiniGameClearDialog"); ++shots)
                Shoot(isBlind ? Vec2(float(shots * 79 % 97) / 12 - 4, float(shots * 60 % 89) / 10 - 4) : BestAim());
            EXPECT_TRUE(IsShown("MiniGameClearDialog"));
            gathered[isBlind] += Food() - before;
        }
    EXPECT_GT(gathered[true], 0);
    EXPECT_GT(double(gathered[false]), 1.4 * double(gathered[true]));
    EXPECT_LT(double(gathered[false]), 3 * double(gathered[true]));
}

TEST_F(HuntTest, TheCannonIsLoadedWhenTheHuntBegins) {
    Press("start");
    float full = Energy();
    Shoot({0, 3});
    EXPECT_LT(Energy(), full);
}

TEST_F(HuntTest, HandTouchAndAimKeepTogetherOnEveryScreen) {
    for (Vec2 size : {Vec2(1080, 2400), Vec2(1536, 2048)}) {
        screen = size;
        Visit(SailRouteEventType::CatchAnimal);
        Press("start");
        Vec2 hand = Input::PixelOf(*Game::Find("mHint"));
        EXPECT_EQ(Input::HitAt(hand)->name, "aim");
        Input::Instance().Press(0, hand);
        // Low enough for the first aim; after that, 50 more pixels must raise it by over 1.
        float last = -10;
        for (float pull : {0.f, 50.f, 100.f, 150.f}) {
            Input::Instance().Move(0, hand + Vec2(0, pull));
            Run(0.05f);
            float aim = Game::Find("m_Trajectory")->Position().y;
            EXPECT_GT(aim, last + 1) << size.y;
            last = aim;
        }
    }
}

TEST_F(HuntTest, AnimalsComeAndGoBehindTheStartPanel) {
    Run(60);
    // Starting crosswise makes the spread -20 when there are no animals, so the last check can't
    // pass on an empty meadow.
    float left = 10, right = -10;
    auto animals = Animals();
    for (auto& [animal, place] : animals) left = std::min(left, place.x), right = std::max(right, place.x);
    EXPECT_GT(animals.size(), 3u);
    EXPECT_LT(animals.size(), 15u);
    EXPECT_GT(right - left, 4);
}

TEST_F(HuntTest, TimeStandsStillUnderAQuestionAndRunsOut) {
    EXPECT_FALSE(IsShown("pause"));
    Press("start");
    Run(2);
    Press("pause");
    std::string time = TextAt("m_GameTimeText");
    Vec2 stag = Seen("m_Boss");
    Run(5);
    EXPECT_EQ(TextAt("m_GameTimeText"), time);
    EXPECT_EQ(Seen("m_Boss"), stag);
    Engine::Instance().BackKeyUp();
    std::set<std::string> said;
    // Sixty seconds in half steps, as a tip may be gone again by the end; the set keeps each text
    // once.
    for (int i = 0; i < 120; ++i) {
        Run(0.5f);
        for (auto* tip : Game::Find("TipComponent")->GetAllBelow<Text>()) said.insert(tip->GetText());
    }
    EXPECT_TRUE(said.contains("Hold to keep firing!"));
    EXPECT_TRUE(said.contains("Here comes a whole herd!"));
    ASSERT_TRUE(IsShown("MiniGameClearDialog"));
    EXPECT_TRUE(IsShown("MiniGameClearDialog/mNothing"));
    EXPECT_FALSE(IsShown("MiniGameClearDialog/mBaoXiang"));
    Press("MiniGameClearDialog/OneReward");
    Run(4);
    EXPECT_TRUE(IsShown("MainDialog"));
    EXPECT_FALSE(Route().isArrived);
}

}  // namespace
