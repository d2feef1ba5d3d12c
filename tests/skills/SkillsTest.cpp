// What each skill of the game has done after its time.

#include <filesystem>
#include <set>

#include "StaticData/StaticGunAptitudeScore.h"
#include "StaticData/StaticGunTechnology.h"
#include "StaticData/StaticGunType.h"
#include "battle/OpenSeaTest.h"
#include "battle/ship/BattleCrewObjectData.h"
#include "battle/ship/BattleTurretObjectData.h"
#include "battle/unit/BattleHurtData.h"
#include "core/helpers/RandomHelper.h"
#include "engine/assets/Asset.h"
#include "model/UserModel.h"
#include "rules/BattleData.h"

using enum AttributeType;

namespace {

// One is aimed at, one stands beside it, one behind it, and one on the other side.
constexpr Vec2 kPlaces[] = {{0, 5}, {0.9f, 5}, {0, 6.8f}, {-3, 5}};

// What StateOf reads off the enemy aimed at. One value comes out, so a stun hides a slowing, and a
// slowing hides a push.
enum After { Nothing, Pushed, Slowed, Stunned };

// One row of the table behind OfThePlayer. The sum of the damage is bounded on both sides, so a
// hit on an enemy without a flag still shows up there.
struct PlayerSkill {
    const char* id;
    // In the order of kPlaces. A flag left out is false and claims nothing: that enemy may be hurt
    // or spared, and its damage goes into the sum either way.
    std::array<bool, 4> hurt;  // for certain
    // Points of damage divided by 100. With the slack of 0.01, {2, 2.1f} lets 199 to 211 points
    // pass.
    float least, most;         // damage to all of them, in attacks
    // Nothing switches the check off; it does not demand that the enemy was left as it stood.
    After after = Nothing;     // to the one that was aimed at
};
// gun_firefly flags nobody and still asks for a sum of 1: one attack's worth has to land somewhere
// among the four. The ids also feed AreAllHere, which looks for each skill file in these tables.
constexpr PlayerSkill kPlayerSkills[] = {
    {"gun_tung", {true}, 1, 1},
    {"gun_bean", {true}, 1, 3},
    {"gun_tinder", {true, true}, 2, 2.1f},
    {"gun_horn", {true, true, true}, 3, 3},
    {"gun_frog", {true, true}, 1.8f, 2.3f},
    {"gun_needle", {true}, 1, 1},
    {"gun_candy", {true, true}, 1.7f, 1.8f, Slowed},
    {"gun_shell", {true, true, true}, 3, 3},
    {"gun_herring", {true}, 4, 4},
    {"gun_glass", {true, false, true}, 2, 2},
    {"gun_fruit", {true, true}, 1.6f, 2.6f},
    {"gun_thunder", {true, true, true, true}, 4, 4},
    {"gun_whale", {true}, 1, 1, Pushed},
    {"gun_molten", {true, true}, 1.9f, 2},
    {"gun_firefly", {}, 1, 1},
    {"gun_mirror", {true, true, true}, 3, 3, Pushed},
    {"gun_bell", {true, true}, 2, 2},
    {"hero_pole_strike", {true}, 15, 15, Pushed},
    {"hero_hot_soup", {true, true}, 54, 54},
    {"hero_whistle_shot", {true}, 126, 126},
    {"hero_cast_net", {true, true}, 68, 68, Slowed},
    {"hero_chart_ray", {true, true, true}, 240, 240},
    {"hero_hammer_fall", {true, true}, 140, 140, Stunned},
    {"hero_star_fall", {true, true}, 100, 300},
    {"hero_sky_bloom", {true, true, true}, 210, 300},
    {"hero_whirlpool", {true, true, true}, 165, 165},
    {"hero_gull_escort", {true, true}, 35, 63},
    {"hero_nine_bolts", {true, true, true, true}, 280, 280},
    {"CommonShoot", {true}, 1, 1},
};

// One row of the table behind OfEnemies. Unlike the player's skills, the damage has to match
// within 0.01, so 0 means that she is not hurt.
struct EnemySkill {
    const char* id;
    // The user is put at {0, distance}. The rows use 1.4 and 5.
    float distance;  // of its user from the middle of the ship
    float damage;    // to her, in attacks
    // Enemies that the skill adds beside its user. boss_ghosts has 2, so three are counted at the
    // end.
    int called = 0;
};
constexpr EnemySkill kEnemySkills[] = {
    {"enemy_bump", 1.4f, 1},     {"enemy_snip", 1.4f, 1},   {"enemy_ink", 5, 1},     {"enemy_toll", 5, 1},
    {"boss_broadside", 5, 1.6f}, {"boss_grapple", 5, 2.2f}, {"boss_stone", 5, 1},    {"boss_thump", 5, 2.4f},
    {"boss_toll", 5, 2},         {"boss_ghosts", 5, 0, 2},  {"enemy_snow", 5, 1},    {"enemy_bolt", 5, 1},
    {"enemy_lava", 5, 1},        {"enemy_cannon", 5, 1},    {"enemy_slam", 1.4f, 1}, {"enemy_blast", 1.4f, 1},
    {"boss_ink", 5, 1.6f},       {"boss_arms", 5, 2.4f},    {"boss_keg", 5, 2.4f},   {"boss_guns", 5, 2},
};

// Known to AreAllHere through this list, but tried out by hand in ForTheShip. A new id here needs
// a step there too, since no loop runs over the list.
constexpr const char* kHelp[] = {"hero_mend", "hero_open_umbrella", "hero_war_beat"};

class SkillsTest : public OpenSeaTest {
  protected:
    // The rows of a table share one battle, so what is left of a row has to go before the next. A
    // bullet still in flight could add to the next sum, and an enemy left over would spoil the
    // count in OfEnemies.
    static void ClearSea() {
        Session().ClearAllEnemy();
        Session().ClearAllPlayerSummon();
        Session().ClearAllBullet();
        Run(0.1f);
    }
    // Fits only an enemy that was put at kPlaces[0]: a push is measured from there and must exceed
    // 0.5, so at y 5.4 it counts as Nothing and at 5.6 as Pushed. The slowing test takes for
    // granted that an unhindered enemy has a MoveSpeed of at least 1.
    static After StateOf(const BattleUnitObjectData& unit) {
        if (unit.IsStunState()) return Stunned;
        if (unit.Ability(MoveSpeed) < 1) return Slowed;
        return unit.mPos.y > kPlaces[0].y + 0.5f ? Pushed : Nothing;
    }
};

}  // namespace

TEST_F(SkillsTest, OfThePlayer) {
    for (auto& skill : kPlayerSkills) {
        SCOPED_TRACE(skill.id);
        auto caster = PutFriend({0, 1.5f});
        std::vector<UnitPtr> enemies;
        for (Vec2 place : kPlaces) enemies.push_back(PutEnemy(place));
        Cast(*caster, skill.id, enemies[0]);
        Run(2);
        // Taken two seconds after the cast, while the damage gets a third. Read after the next
        // Run, a state that wears off might be missed.
        After after = StateOf(*enemies[0]);
        Run(1);
        float sum = 0;
        for (size_t i = 0; i < enemies.size(); ++i) {
            float damage = Damage(*enemies[i]);
            // Four enemies with 100 points each make 4, which is what gun_thunder asks for.
            sum += damage / 100;
            if (skill.hurt[i]) {
                EXPECT_GT(damage, 0) << "enemy " << i;
            }
        }
        EXPECT_GE(sum, skill.least - 0.01f);
        EXPECT_LE(sum, skill.most + 0.01f);
        if (skill.after != Nothing) {
            EXPECT_EQ(after, skill.after);
        }
        ClearSea();
    }
}

TEST_F(SkillsTest, OfEnemies) {
    for (auto& skill : kEnemySkills) {
        SCOPED_TRACE(skill.id);
        auto caster = PutEnemy({0, skill.distance});
        // She stays from row to row, so her life is filled up again here. A million is far beyond
        // the 240 points of the hardest row, and at that size a float still moves in steps of
        // 0.0625, well within the one point that the tolerance below allows.
        Ship().SetAbility(MaxHp, 1e6f);
        Ship().SetAbility(Hp, 1e6f);
        Cast(*caster, skill.id, Session().mBattleShipObjectData);
        Run(4);
        EXPECT_NEAR(Damage(Ship()) / 100, skill.damage, 0.01f);
        // The 1 is the caster, which is an enemy itself and must still be there.
        EXPECT_EQ(Session().GetBattleEnemyNum(), 1 + skill.called);
        ClearSea();
    }
}

TEST_F(SkillsTest, ForTheShip) {
    auto sailor = PutFriend({0, 1.5f});
    auto help = [&](const char* skill) {
        Cast(*sailor, skill, Session().mBattleShipObjectData);
        Run(1);
    };
    // Life lost to a single hit of 100, sent straight to the ship. No time passes in it, so
    // several calls in a row test a count of hits and not a duration.
    auto cost = [] {
        BattleHurtData hit;
        hit.mDamage = 100;
        float before = Ship().Ability(Hp);
        Ship().Onhurt(hit);
        return before - Ship().Ability(Hp);
    };
    // 900 of 1000 leaves room for the 80 points that hero_mend gives back, so the upper limit
    // can't cut them short. With the reduction at 0, an unprotected hit costs its full 100.
    Ship().mAttributeComponent.SetAll({{MaxHp, 1000}, {Hp, 900}, {CommonDamageReduce, 0}});
    sailor->SetAbility(HealingPower, 2);
    help("hero_mend");
    EXPECT_EQ(Ship().Ability(Hp), 980);

    help("hero_open_umbrella");
    // The umbrella lets 1 point through for five hits, and the sixth costs everything again. The
    // ship goes from 980 to 975 and then to 875.
    for (int i = 0; i < 5; ++i) EXPECT_EQ(cost(), 1);
    EXPECT_EQ(cost(), 100);

    auto& gun = *Session().GetTurretDataBySlot(1);
    gun.SetAbility(Attack, 100);
    help("hero_war_beat");
    EXPECT_FLOAT_EQ(gun.Ability(Attack), 130);
    // help has already let one second pass, so this looks six seconds after the cast, when the 30
    // extra points must be gone.
    Run(5);
    EXPECT_FLOAT_EQ(gun.Ability(Attack), 100);
}

// In a crowd, each grade is worth more than the one before.
TEST_F(SkillsTest, GunsGainWithEachGrade) {
    // Damage done by the crew would be counted as the gun's.
    for (auto* sailor : Session().GetCrewData()) sailor->End();
    auto& gun = *Session().GetTurretDataBySlot(1);
    auto& player = UserModel::Writable();
    std::vector<std::pair<UnitPtr, Vec2>> crowd;
    for (int i = 0; i < 60; ++i) {
        // Twenty columns, 0.2 apart from -1.9 to 1.9, in three rows at y 5.5, 5.87 and 6.24.
        // Number 30, the one aimed at below, is in column 10 of the middle row, at {0.1, 5.87}.
        Vec2 place = {0.2f * float(i % 20) - 1.9f, 5.5f + 0.37f * float(i / 20)};
        crowd.emplace_back(PutEnemy(place), place);
    }
    for (auto* row : StaticDataInterface::GunType->Rows()) {
        player.mGunSlotInfos[1].gunID = row->ID;
        // Starts at 0 for each gun, so its first grade has to do some damage. The comparison
        // relies on the grades coming lowest first.
        float before = 0;
        for (auto* grade : StaticDataInterface::GunTechnology->GetGunTechnologyData(row->ID)) {
            auto* score = StaticDataInterface::GunAptitudeScore->Find(grade->UnlockGunAptitudeScoreID);
            // The lowest whole aptitude that reaches the grade: a Stage of 0.25 with a MaxAptitude
            // of 10 gives 2.5, so 3. At least 1, which also keeps the division by it below from
            // meeting zero.
            int aptitude = std::max(1, int(std::ceil(score->Stage * float(row->MaxAptitude))));
            player.mMyGunInfos[row->ID] = {row->ID, aptitude};
            // The battle data is worked out anew, so the gun in the slot and its aptitude have to
            // be in the user model before this line.
            gun.InitByGunBattleData(GameFunction::GetBattleData(100101, BattleType::LevelId).gunDataInfos.at(1));
            gun.SetAbility(CurRage, 0);  // fires only when it is told to
            // Dividing by the aptitude keeps a grade from passing merely because Attack grew in
            // step with it.
            gun.SetAbility(Attack, gun.Ability(Attack) * 1000 / float(aptitude));
            // The average gain from critical hits, worked out instead of rolled: a probability of
            // 0.2 and an addition of 0.5 give 1 + 0.2 * 1 = 1.2. It has to be read before the next
            // line puts the probability out of reach.
            float luck = 1 + gun.Ability(CritProbability) * (0.5f + gun.Ability(CritDamageAddition));
            gun.SetAbility(CritProbability, -1);
            // The same sixty serve for all shots, so the places and the life that the last one
            // changed are restored.
            for (auto& [enemy, place] : crowd) {
                enemy->SetPosWithOutZ(place);
                enemy->SetAbility(Hp, enemy->Ability(MaxHp));
            }
            // The same seed before each shot, so that two grades don't differ by the luck of the
            // draw.
            Random::Instance().Seed(1);
            Cast(gun, row->SkillMod, crowd[30].first);
            Run(4);
            float damage = 0;
            for (auto& [enemy, place] : crowd) damage += Damage(*enemy);
            // Damage per second of cooldown: 600 points with a luck of 1.2 and a cooldown of 2 are
            // worth 360. A grade that only shortens the cooldown therefore counts as a gain.
            float worth = damage * luck / gun.Ability(GunCoolCD);
            EXPECT_GT(worth, before) << row->ID << ", grade " << grade->UnlockGunAptitudeScoreID;
            before = worth;
        }
    }
}

TEST_F(SkillsTest, AreAllHere) {
    std::set<std::string> tested(std::begin(kHelp), std::end(kHelp));
    for (auto& skill : kPlayerSkills) tested.insert(skill.id);
    for (auto& skill : kEnemySkills) tested.insert(skill.id);
    for (auto& path : ContentBelow("Common/Data/Skill")) {
        // The stem Skill_gun_tung becomes gun_tung. A file in that folder whose name lacks the
        // prefix would be cut wrongly or, if shorter than it, make substr throw.
        std::string id = std::filesystem::path(path).stem().string().substr(std::string("Skill_").size());
        EXPECT_TRUE(tested.contains(id)) << id << " needs a row above";
    }
}
