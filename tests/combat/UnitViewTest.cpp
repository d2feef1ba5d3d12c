// Units and their figures in a scene.

#include "EngineTest.h"
#include "TestPackage.h"
#include "combat/BattleContext.h"
#include "combat/GameUnitView.h"

namespace TQ::Combat {

class UnitViewTest : public EngineTest {
  protected:
    // Builds a figure by hand: view, model root, and below that the AnimationConfig with radius,
    // clip and point. Everything is set before the step at the end, which brings the unit, so
    // callers may use mUnitEntity at once.
    GameUnitView& AddUnit(GroupType group, float radius = 0.5f, float scale = 1) {
        auto data = std::make_shared<UnitDataObject>();
        data->UnitModeScale = scale;
        Object* object = Object::Make("unit");
        auto& view = *object->Add<GameUnitView>();
        view.mUnitData = data;
        view.mGroupType = group;
        view.mModelRoot = Object::Make("model", object);
        auto& config = *Object::Make("figure", view.mModelRoot.get())->Add<AnimationConfig>();
        config.mModeRadius = radius;
        config.mAnimationTimes = {{AnimationType::Attack, "bite", 0.8f, 0.3f}};
        config.mModelPoints = {{ViewPointType::HardTop, Object::Make("top", config.object)}};
        object->SetPosition({3, 4, 5});
        Run(1 / 60.f);
        return view;
    }
    // Made with the fixture, so the battle is there before a test adds its first unit.
    BattleContext& battle = *Object::Make("battle")->Add<BattleContext>();
};

TEST_F(UnitViewTest, BringsItsUnitAndFollowsIt) {
    auto& view = AddUnit(GroupType::EnemyTeam, 0.5f, 2);
    auto& unit = *view.mUnitEntity;
    EXPECT_EQ(battle.mEnemyTeamList, BattleContext::Units{&unit});
    EXPECT_EQ(unit.mPosition, Vec2(3, 4));
    // Radius 0.5 of the figure times scale 2 of the unit's data.
    EXPECT_EQ(unit.mRadius, 1);
    unit.mPosition = {1, 2};
    // The figure is mirrored by the sign of its x scale. Headings 0 and 180 lie halfway between
    // the two sides and pin where each of them falls.
    for (auto [heading, side] : {std::pair(90.f, -1.f), {180.f, -1.f}, {270.f, 1.f}, {0.f, 1.f}}) {
        unit.mRotation = heading;
        Run(1 / 60.f);
        EXPECT_EQ(view.mModelRoot->Scale().x, side) << heading;
    }
    EXPECT_EQ(Vec2(view.object->WorldPosition()), Vec2(1, 2));
}

TEST_F(UnitViewTest, KnowsItsClipsAndPoints) {
    auto& view = AddUnit(GroupType::SelfTeam);
    // DefaultAttack has no clip of its own here and answers with that of Attack. Idle has none
    // either and gets a length of 1 and a key point at 0.
    EXPECT_EQ(view.GetAnimKeyPointTime(AnimationType::DefaultAttack), 0.3f);
    // What is left after the key point: 0.8 - 0.3.
    EXPECT_FLOAT_EQ(view.GetAnimKeyPointLeftTime(AnimationType::Attack), 0.5f);
    EXPECT_EQ(view.GetAnimTotalTime(AnimationType::Idle), 1);
    EXPECT_EQ(view.GetAnimKeyPointTime(AnimationType::Idle), 0);
    EXPECT_EQ(view.GetPointObject(ViewPointType::HardTop)->name, "top");
    // A point that isn't listed falls back to the figure's own object.
    EXPECT_EQ(view.GetPointObject(ViewPointType::Foot)->name, "figure");
}

TEST_F(UnitViewTest, FigureAndUnitGoTogether) {
    auto &own = AddUnit(GroupType::SelfTeam), &dies = AddUnit(GroupType::EnemyTeam),
         &goes = AddUnit(GroupType::EnemyTeam);
    // Stays alive, so the enemy team isn't empty once the other two have gone.
    AddUnit(GroupType::EnemyTeam);
    battle.StartBattle();
    // A Ref turns false when its target goes, so it can be asked after the removal, unlike a plain
    // pointer.
    Ref<UnitEntity> unit = goes.mUnitEntity;
    Ref<GameUnitView> figure = &dies;
    Destroy(goes.object);
    dies.mUnitEntity->mIsDead = true;
    Run(0.1f);
    EXPECT_FALSE(unit);
    EXPECT_EQ(battle.mEnemyTeamList.size(), 1u);
    // The dead unit has left its team by now, but its figure is still there after 3.9 s and gone
    // after 4.1 s.
    Run(3.8f);
    EXPECT_TRUE(figure);  // it has time to fall
    Run(0.2f);
    EXPECT_FALSE(figure);
    figure = &own;
    // A reset grants no time to fall: the figure goes within the next 0.1 s.
    battle.ResetBattle();
    Run(0.1f);
    EXPECT_FALSE(figure);
}

TEST_F(UnitViewTest, ANewFigureBringsItsSize) {
    auto& view = AddUnit(GroupType::SelfTeam, 0.5f, 2);
    TestPackage package{{{"Whale.prefab", R"(<AnimationConfig mModeRadius="3"/>)"}}};
    view.UpdateMode(LoadAsset<Prefab>("Whale.prefab"), 1);
    Run(1 / 60.f);
    // The new radius 3 is multiplied by the scale 2 that the unit already had.
    EXPECT_EQ(view.mUnitEntity->mRadius, 6);
}

TEST_F(UnitViewTest, WhoHearsOfTheEndMayBeginAnew) {
    AddUnit(GroupType::SelfTeam);
    Ref<UnitEntity> enemy = AddUnit(GroupType::EnemyTeam).mUnitEntity;
    // Resets and refills the battle from inside its own callback. The code that raised it must
    // then leave the new battle running, with one unit on each side.
    battle.OnEnemyClear.Add(Always([&] {
        battle.ResetBattle();
        for (auto group : {GroupType::SelfTeam, GroupType::EnemyTeam}) {
            auto& view = *Object::Make("new", battle.object)->Add<UnitViewBase>();
            view.mUnitData = std::make_shared<UnitDataObject>();
            view.mGroupType = group;
            view.mModelRoot = view.object;
        }
        battle.StartBattle();
    }));
    battle.StartBattle();
    enemy->mIsDead = true;
    Run(1);
    EXPECT_TRUE(battle.IsRunning());
    EXPECT_EQ(battle.mSelfTeamList.size(), 1u);
    EXPECT_EQ(battle.mEnemyTeamList.size(), 1u);
}

TEST_F(UnitViewTest, AUnitMayBeSentAwayAsItComes) {
    battle.OnUnitInit.Add(Always([](UnitEntity* unit) { unit->Destroy(); }));
    // The view is already gone when AddUnit returns, so its result must not be used here.
    AddUnit(GroupType::SelfTeam);
    EXPECT_TRUE(Engine::Instance().Scene().GetAllBelow<GameUnitView>().empty());
    EXPECT_TRUE(battle.mSelfTeamList.empty());
}

TEST_F(UnitViewTest, NobodyHasLostWhenTheSceneIsLeft) {
    // Hung below the battle's object, the units go together with it, and that must not be reported
    // as deaths or a defeat.
    for (auto group : {GroupType::SelfTeam, GroupType::EnemyTeam}) AddUnit(group).object->SetParent(battle.object);
    std::string heard;
    battle.OnUnitDead.Add(Always([&] { heard += "dead "; }));
    battle.OnSelfClear.Add(Always([&] { heard += "lost "; }));
    battle.StartBattle();
    Destroy(battle.object);
    Run(0.1f);
    EXPECT_EQ(heard, "");
}

}  // namespace TQ::Combat
