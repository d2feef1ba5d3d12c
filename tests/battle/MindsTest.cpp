// How enemies decide what to do next.

#include "OpenSeaTest.h"
#include "battle/object/BattleBaseObjectUnit.h"

using enum AttributeType;

namespace {

class MindsTest : public OpenSeaTest {
  protected:
    // Starts from PutEnemy's unit, which has no mind and known attributes, and adds the mind under
    // test. What the unit does then comes from that mind, not from the values of some enemy type.
    static UnitPtr PutMind(const std::string& key, Vec2 pos) {
        auto unit = PutEnemy(pos);
        unit->mBattleBaseAI = MakeEnemyAI(key, *unit);
        return unit;
    }
    static void Learn(BattleUnitObjectData& unit, const std::string& skill) {
        // The skill has to be in the mind's list as well as the unit's, since the mind chooses
        // from its own list.
        unit.mBattleBaseAI->mAiSkillList.push_back(unit.AddSkillById(skill));
    }
    // Runs for so long; answers how far it came from where it was, at most.
    static float Farthest(const BattleUnitObjectData& unit, float seconds) {
        Vec2 from = unit.mPos;
        float farthest = 0;
        for (float time = 0; time < seconds; time += 0.1f) {
            Run(0.1f);
            farthest = std::max(farthest, Distance(from, unit.mPos));
        }
        return farthest;
    }
};

}  // namespace

TEST_F(MindsTest, GoForTheShip) {
    auto enemy = PutMind("Normal", {0, 6});
    Run(2);
    // Put sets a MoveSpeed of 1, so 2 seconds bring it from y = 6 to about 4.
    EXPECT_NEAR(enemy->mPos.y, 4, 0.2f);
    Run(6);
    EXPECT_GT(Damage(Ship()), 0);
}

TEST_F(MindsTest, StayWhereTheyAre) {
    auto enemy = Session().CreateEnemyUnit("E304", {3, 5});
    EXPECT_EQ(Farthest(*enemy, 8), 0);
    EXPECT_GT(Damage(Ship()), 0);
}

TEST_F(MindsTest, WanderOnTheirSideAndShootFromAfar) {
    auto enemy = Session().CreateEnemyUnit("E103", {0, -7});
    // It starts below the ship, so the highest y is the nearest it came. Ending between -6.5 and
    // -2 shows that it moved but kept its distance.
    float nearest = -7;
    for (int i = 0; i < 300; ++i) {
        Run(0.1f);
        nearest = std::max(nearest, enemy->mPos.y);
    }
    EXPECT_LT(nearest, -2);
    EXPECT_GT(nearest, -6.5f);
    EXPECT_GT(Damage(Ship()), 0);
}

TEST_F(MindsTest, SomeBossesAlwaysLookTheSameWay) {
    using enum BattleObjectDirectionType;
    // Each boss stands on the side it looks towards, with its back to the middle, so one that
    // turned to the ship would be caught.
    for (auto& [key, looks, side] : {std::tuple{"Boss_Monkey", LEFT, -3.f}, {"Boss_Ship", RIGHT, 3.f}}) {
        auto boss = PutMind(key, {side, 5});
        for (int i = 0; i < 30; ++i) {
            Run(0.1f);
            ASSERT_EQ(boss->mCurDirection, looks) << key;
        }
        boss->End();
    }
}

TEST_F(MindsTest, ChooseTheSkillThatGoesFirst) {
    auto enemy = PutMind("NotMove", {0, 5});
    auto heal = [](const std::string& settings) {
        return Define(
            "ColdTime=\"99\" SkillCheckRange=\"9\" " + settings,
            R"(<SkillConfig_CommonBuff mNeedTime="0.1"><mAttributeBuffDataList mAttributeType="Armor" mAttributeValue="1"/></SkillConfig_CommonBuff>)");
    };
    std::string never = heal(R"(mSkillUsePriority="-9999")"), later = heal(R"(mSkillUsePriority="1")"),
                first = heal(R"(mSkillUsePriority="5")"), equal = heal(R"(mSkillUsePriority="5")"),
                bySelf = heal(R"(mSkillUsePriority="9" TriggerType="Dead")");
    // The order of learning settles the tie: first and equal both have priority 5, and first is
    // learned earlier. The one at -9999 is never chosen, nor is bySelf, whose Dead trigger
    // outweighs its 9.
    for (auto& skill : {never, later, first, equal, bySelf}) Learn(*enemy, skill);
    std::vector<std::string> order;
    for (int i = 0; i < 60; ++i) {
        Run(0.05f);
        for (auto& skill : enemy->mBattleBaseAI->mAiSkillList)
            if (skill->mCooldownTime > 0 && std::ranges::find(order, skill->mSkillId) == order.end())
                order.push_back(skill->mSkillId);
    }
    EXPECT_EQ(order, (std::vector{first, equal, later}));
}

TEST_F(MindsTest, OneFliesAcrossForItsStrongestSkill) {
    auto boss = PutMind("Boss_Plane", {0, 5});
    boss->SetAbility(MoveSpeed, 4);
    Learn(*boss,
          Define(R"(ColdTime="99" SkillCheckRange="9")", R"(<SkillConfig_CommonBuff mNeedTime="1"/>)", "Boss5_Skill4"));
    Run(1);
    EXPECT_NEAR(boss->mPos.x, -4, 0.2f);
    // At speed 4 it would be at -6.4 by now, but it stops at -5 to use the skill, and is back at 0
    // two seconds later.
    Run(0.6f);
    EXPECT_NEAR(boss->mPos.x, -5, 0.1f);
    EXPECT_TRUE(boss->IsHaveExecuteAction());
    Run(2);
    EXPECT_EQ(boss->mPos.x, 0);
}
