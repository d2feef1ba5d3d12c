// What the ship passes, and how she looks.

#include "battle/OpenSeaTest.h"
#include "battle/effect/BattleEffectWeatherData.h"
#include "battle/object/BattleBaseObjectUnit.h"
#include "battle/ship/BattleBuildingObjectData.h"
#include "engine/animation/Rig.h"
#include "engine/object/Object.h"
#include "model/RunningManager.h"
#include "model/UserModel.h"
#include "scene/BattleBanners.h"
#include "scene/BattleScene.h"

namespace {

class SeaTest : public OpenSeaTest {
  protected:
    // Where the stretches of scenery begin and end, when there is no gap between them.
    static std::pair<float, float> Scenery() {
        std::vector<float> places;
        for (auto* stretch : BattleScene::Instance().object->Find("mSeaSceneObject")->Children())
            places.push_back(stretch->Position().x);
        // The children need not come in order of x, and only after sorting are neighbours in the
        // list neighbours at sea.
        std::ranges::sort(places);
        for (size_t i = 1; i < places.size(); ++i) EXPECT_LE(places[i] - places[i - 1], 15.01f);
        // A stretch counts as 15 wide with its position in the middle, so outer centres at -30 and
        // 15 give edges of -37.5 and 22.5. There must be at least one stretch, as front and back
        // need an element.
        return {places.front() - 7.5f, places.back() + 7.5f};
    }
};

}  // namespace

TEST_F(SeaTest, SceneryReachesFromEdgeToEdge) {
    // With stretches of 15, 14.9 stops just short of one whole stretch and 31 just after two, the
    // places where a gap at an edge would show.
    for (float distance : {0.f, 14.9f, 31.f, 200.f}) {
        RunningManager::Instance().mSailRouteInfo.distance = distance;
        Run(0.1f);
        auto [left, right] = Scenery();
        EXPECT_LE(left, -25) << distance;
        EXPECT_GE(right, 7) << distance;
    }
}

TEST_F(SeaTest, TheWeatherClearsWhenTheFleetComes) {
    auto isBad = [] {
        return Session().GetLast<BattleEffectWeatherData>([](auto& weather) { return weather.mIsActive; }) != nullptr;
    };
    UserModel::Writable().mUnlcokLevelID = 100201;
    // An assertion, because if bad weather never came, the check that it clears would pass without
    // proving anything.
    ASSERT_TRUE(RunUntil(isBad, 600));
    UserModel::Writable().mUnlcokLevelID = 100301;
    EXPECT_TRUE(RunUntil([&] { return !isBad(); }, 10));
}

TEST_F(SeaTest, TheShipForPicturesHasAClearDeck) {
    auto& player = UserModel::Writable();
    for (auto cabin : {ShipBuildType::Food, ShipBuildType::OowderKeg}) {
        player.mShipBuildInfos.Add(cabin, {cabin, 1});
        player.mShipBuildInfos[cabin].buildLevel = 1;
    }
    // The cabin is looked up anew at each call, so the answer holds for whichever ship is there at
    // the time.
    auto isSeen = [](ShipBuildType cabin) { return !Session().GetBuildingDataByType(cabin)->mIsHide; };
    Run(1);
    EXPECT_TRUE(isSeen(ShipBuildType::Food));
    BattleScene::Instance().ChangeSpecialShip();
    Run(1);
    EXPECT_EQ(Ship().mUnitMod, "Ship9");
    EXPECT_FALSE(isSeen(ShipBuildType::Food));
    // The special ship hides some cabins, not all: both were built at level 1, yet the keg stays
    // in sight.
    EXPECT_TRUE(isSeen(ShipBuildType::OowderKeg));
    BattleScene::Instance().RefreshShip();
    Run(1);
    EXPECT_EQ(Ship().mUnitMod, "TreasureShip1");
    EXPECT_TRUE(isSeen(ShipBuildType::Food));
}

TEST_F(SeaTest, EffectsPlayAnewEachTime) {
    auto& scene = BattleScene::Instance();
    // The second round is the real check: a rig still standing at the end of its first play would
    // fail the limit of 0.5.
    for (int times = 0; times < 2; ++times) {
        scene.ShowEffect("BaoZha", {});
        Run(0.1f);
        auto* rig = scene.mBattleRootObject->Find("BaoZha")->Get<Rig>();
        EXPECT_TRUE(rig->Current());
        EXPECT_LT(rig->Progress(), 0.5f);
        Run(4);
    }
}

// Nothing shows them yet, but they are ready.
TEST_F(SeaTest, BannersComeAndGo) {
    auto& banners = *Game::Find("Hud")->GetBelow<BattleBanners>();
    banners.ShowWaveMsg("Wave 2");
    banners.ChangeHitPaintNum(25);
    banners.AppearSkillPaintName("Star fall", "hero1006");
    banners.AppearKillPaintName();
    Run(1);
    EXPECT_NEAR(banners.mWaveGroupObject->Position().x, 0, 1);
    EXPECT_TRUE(banners.mHitNumSpecialObject->IsActiveInTree());
    EXPECT_NEAR(banners.mSkillName->object->Position().x, 0, 1);
    // The special object shows for 25 and not for 3, so the count at which it appears lies
    // somewhere between.
    banners.ChangeHitPaintNum(3);
    EXPECT_FALSE(banners.mHitNumSpecialObject->IsActiveInTree());
    // Only the hit count is told to go. The wave and skill banners get no such call here, yet must
    // have left two seconds later.
    banners.DisappearHitPaintNum();
    Run(2);
    EXPECT_GT(std::abs(banners.mWaveGroupObject->Position().x), 1000);
    EXPECT_FALSE(banners.mHitGroupObject->IsActive());
    EXPECT_NEAR(banners.mSkillGroupObject->Scale().y, 0, 0.01f);
}
