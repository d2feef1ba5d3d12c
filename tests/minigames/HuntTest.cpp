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
    HuntTest() { SailTo(SailRouteEventType::CatchAnimal); }

    static std::string TextAt(const char* path) { return Game::Find(path)->Get<Text>()->GetText(); }
    static float Blood() { return Game::Find("m_BossSlider")->Get<Slider>()->Value(); }
    // Pulls back so far that the shell bursts there: the aim moves three times as far as the finger, from its anchor.
    void Shoot(Vec2 place) {
        Vec2 finger = Vec2(0, -5) - place * (1 / 3.f);
        Vec2 pixel = Camera::Instance().ToWindow() * finger, begin = Camera::Instance().ToWindow() * Vec2(0, -5);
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
        return {100, 0};
    }
    static int64_t Food() { return UserModel::Instance().PropCount("Food"); }
};

TEST_F(HuntTest, WhoHuntsTheStagBringsHomeFoodAndTheLargeChest) {
    Press("start");
    int64_t before = Food();
    for (int shots = 0; shots < 150 && !IsShown("MiniGameClearDialog"); ++shots) {
        Vec2 stag = Seen("m_Boss");
        Shoot(stag.x < 50 ? stag : Seen("HuntHare"));
    }
    ASSERT_TRUE(IsShown("MiniGameClearDialog"));
    EXPECT_GT(Food(), before);
    EXPECT_TRUE(IsShown("MiniGameClearDialog/mBaoXiang"));
    size_t collection = UserModel::Instance().mCollectInfos.size();
    PressTwice("MiniGameClearDialog/OneReward");
    Run(3);
    EXPECT_EQ(UserModel::Instance().mCollectInfos.size(), collection + 1);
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
    Run(60);
    ASSERT_TRUE(IsShown("MiniGameClearDialog"));
    EXPECT_FALSE(IsShown("MiniGameClearDialog/mBaoXiang"));
    Press("MiniGameClearDialog/OneReward");
    Run(4);
    EXPECT_TRUE(IsShown("MainDialog"));
    EXPECT_FALSE(HasArrived());
}

}  // namespace
