/*
 * Checks how shots fly, turn, hit, jump on and set off others, each described by a
 * CommonBulletConfig. The Fire helpers wrap such a config in a skill and launch it from a caster
 * with a quarter of its attack, which makes 25 points a hit here. Targets are set on the returned
 * shot after firing and before the first Run, since the flight reads them as time passes. The
 * shared pointer lets a test still ask a shot that has ended.
 */
#include "OpenSeaTest.h"
#include "battle/bullet/BattleBulletObjectData.h"
#include "battle/object/BattleBaseObjectUnit.h"
#include "engine/object/Record.h"
#include "skills/SkillConfig_Common.h"

using enum AttributeType;

namespace {

class BulletTest : public OpenSeaTest {
  protected:
    static std::shared_ptr<SkillConfig_Common> Skill() {
        auto skill = std::make_shared<SkillConfig_Common>();
        skill->mDefaultBulletRes = LoadAsset<Prefab>("Common/Battle/Prefab/Bullet/gun_tung");
        skill->mDefaultBulletScale = -1;
        return skill;
    }
    // From the caster's place, as the first entry of that skill says.
    static std::shared_ptr<BattleBulletObjectData> Fire(const std::shared_ptr<SkillConfig_Common>& skill,
                                                        const UnitPtr& caster, float direction = 0) {
        // The entry lies inside the skill's own vector, so its address is handed over together
        // with the skill that keeps it alive. mBullets must not be empty, and adding to it later
        // could move the entry.
        return BattleBulletObjectData::Fire({skill, &skill->mBullets[0]}, skill, "test",
                                            caster->GetBattleHurtData(0.25f), caster, direction);
    }
    static std::shared_ptr<BattleBulletObjectData> Fire(CommonBulletConfig config, const UnitPtr& caster,
                                                        float direction = 0) {
        auto skill = Skill();
        skill->mBullets = {std::move(config)};
        return Fire(skill, caster, direction);
    }
};

// What a shot looks like after some time. It starts at (0, 4) to the right; its target stands at (0, 8), the place it
// was aimed at is (3, 8).
struct Flight {
    const char* name;
    CommonBulletConfig config;
    float seconds;
    Vec2 place;
    bool isThere = true;
};

}  // namespace

TEST_F(BulletTest, Flies) {
    // Circling shots start to the left of the caster, at 180 degrees. At 90 degrees a second one
    // is at 270 after a second, and a range of 3 - 2 = 1 puts it at (0, 3). In the next flight the
    // range falls to its limit of 1 in one second, turns, and is 2 again after 1.5 s, at (-2, 4).
    Flight flights[] = {
        {"straight on", {.mStartSpeed = 3}, 2, {6, 4}},
        {"a second later", {.mDelayTime = 1, .mStartSpeed = 3}, 2, {3, 4}},
        {"turned by its start direction", {.mStartDir = 180, .mStartSpeed = 3}, 1, {-3, 4}},
        {"falling faster and faster", {.mStartSpeed = 2, .mIsHaveAcceleration = true, .mAccelerationY = -4}, 1, {2, 2}},
        {"out, to where it turns",
         {.mStartSpeed = 15, .mIsBoomerangMode = true, .mBoomerangSpeed = 0.5f},
         0.5f,
         {3.6f, 4}},
        {"out and back", {.mStartSpeed = 15, .mIsBoomerangMode = true, .mBoomerangSpeed = 0.5f}, 1, {-0.2f, 4}},
        {"to its enemy, and ends there", {.mStartSpeed = 6, .mIsAppointTargetEnemy = true}, 1, {0, 8}, false},
        {"to a place, and stays", {.mStartSpeed = 6, .mIsMoveToTargetPos = true}, 1, {3, 8}},
        {"to a place, and ends there",
         {.mStartSpeed = 6, .mIsMoveToTargetPos = true, .mIsDestroyWhenArrive = true},
         1,
         {3, 8},
         false},
        {"to the left after standing still", {.mStartSpeed = 3, .mIsDelayAim = true, .mDelayAimTimer = 1}, 2, {-3, 4}},
        {"half round its caster", {.mIsSurroundMode = true, .mSurroundSpeedDir = 90, .mSurroundRange = 2}, 2, {2, 4}},
        {"nearer while it goes round",
         {.mIsSurroundMode = true,
          .mSurroundSpeedDir = 90,
          .mSurroundRange = 3,
          .mIsChangeRange = true,
          .mChangeRangeLimit = {1, 3},
          .mChangeRangeSpeed = -2},
         1,
         {0, 3}},
        {"and out again",
         {.mIsSurroundMode = true,
          .mSurroundRange = 3,
          .mIsChangeRange = true,
          .mChangeRangeLimit = {1, 3},
          .mChangeRangeSpeed = -2},
         1.5f,
         {-2, 4}},
        {"gone when its time is over", {.mStartSpeed = 3, .mDurationTime = 1}, 1.2f, {3, 4}, false},
    };
    auto caster = PutFriend({0, 4});
    auto target = PutEnemy({0, 8});
    // The target is not to be hit here, so that the flight alone decides where a shot is and
    // whether it is still there.
    target->mCanBulletHurt = false;
    for (auto& flight : flights) {
        SCOPED_TRACE(flight.name);
        auto bullet = Fire(flight.config, caster);
        // All flights get both an enemy and a place, and the config decides which of them is used,
        // if any.
        bullet->mTargetEnemy = target;
        bullet->mTargetPos = {3, 8};
        Run(flight.seconds);
        EXPECT_NEAR(bullet->mPos.x, flight.place.x, 0.25f);
        // A shot meant for an enemy ends 0.35 above the enemy's own position, hence the addition
        // for that flight.
        EXPECT_NEAR(bullet->mPos.y, flight.place.y + (flight.config.mIsAppointTargetEnemy ? 0.35f : 0), 0.25f);
        EXPECT_EQ(bullet->mIsActive, flight.isThere);
        // Some flights are still going on at this point and would otherwise fly through the next
        // one.
        Session().ClearAllBullet();
    }
}

TEST_F(BulletTest, TurnsTheShorterWay) {
    auto caster = PutFriend({0, 0});
    struct Turn {
        float from, to, after;  // half a second at 40 degrees a second
    } turns[] = {{350, 30, 10}, {10, 330, 350}, {90, 180, 110}, {10, 11, 11}};
    // Half a second allows 20 degrees. From 350 to 30 the shorter way is up by 40, so it gets to
    // 370, which is 10. From 10 to 11 it needs only 1 and must not swing past.
    for (auto [from, to, after] : turns) {
        // With no speed it stays where it is, so the direction to its target does not change while
        // it turns.
        auto bullet = Fire({.mStartSpeed = 0, .mIsUseAngleSpeed = true, .mAngleSpeed = 40, .mIsMoveToTargetPos = true},
                           caster, from);
        bullet->mTargetPos = Along(to, 5);
        Run(0.5f);
        EXPECT_NEAR(bullet->mMoveDir, after, 1) << "from " << from << " to " << to;
    }
}

TEST_F(BulletTest, WaitsUnseenForItsTime) {
    auto bullet = Fire({.mDelayTime = 0.5f, .mStartSpeed = 10}, PutFriend({0, 0}));
    // Frames last 0.2 s here, so the delay of 0.5 s ends inside the third one. The 0.1 s left over
    // at speed 10 gives 1, and dropping that rest would leave the shot at 0.
    EngineTest::Run(0.4f, 0.2f);
    EXPECT_EQ(bullet->mPos.x, 0);
    EngineTest::Run(0.2f, 0.2f);  // a tenth of a second is left of this frame
    EXPECT_NEAR(bullet->mPos.x, 1, 0.01f);
}

TEST_F(BulletTest, FrozenItStaysBesideItsCaster) {
    auto caster = PutFriend({0, 0});
    auto bullet = Fire({.mIsSurroundMode = true, .mSurroundSpeedDir = 90, .mSurroundRange = 2}, caster);
    // It keeps its angle of 180 degrees but still goes along with the caster: 3 - 2 = 1 in x, and
    // 3 in y.
    bullet->mIsStatic = true;
    caster->SetPosWithOutZ({3, 3});
    Run(1);
    EXPECT_NEAR(bullet->mPos.x, 1, 0.01f);
    EXPECT_NEAR(bullet->mPos.y, 3, 0.01f);
}

// How often each kind of damage hits two enemies that stand together, in four seconds.
TEST_F(BulletTest, HitsInItsOwnWay) {
    struct Kind {
        const char* name;
        CommonBulletConfig config;
        int first, second;
    } kinds[] = {
        {"ends with its first hit", {.mStartSpeed = 0}, 1, 0},
        {"ends with its second hit", {.mStartSpeed = 0, .mBulletCanAttackEnemyNum = 2}, 1, 1},
        {"bursts once", {.mStartSpeed = 0, .mBulletDamageType = BulletDamageType::Delay, .mDelayDamageTime = 1}, 1, 1},
        {"too late", {.mStartSpeed = 0, .mBulletDamageType = BulletDamageType::Delay, .mDelayDamageTime = 5}, 0, 0},
        {"each once",
         {.mStartSpeed = 0, .mBulletDamageType = BulletDamageType::Interval, .mIntervalDamageTime = 0.9f},
         1,
         1},
        {"again and again",
         {.mStartSpeed = 0,
          .mBulletDamageType = BulletDamageType::Interval,
          .mIntervalDamageTime = 0.9f,
          .mCanAttackRepeatEnemy = true},
         4,
         4},
        {"out of reach", {.mOffsetX = 0, .mStartSpeed = 0, .mCollisionRange = 0}, 0, 0},
        {"only the one it was meant for", {.mStartSpeed = 1, .mIsAppointTargetEnemy = true}, 0, 1},
    };
    auto caster = PutFriend({0, 5});
    auto first = PutEnemy({0.6f, 5}), second = PutEnemy({0.7f, 5});
    for (auto& kind : kinds) {
        SCOPED_TRACE(kind.name);
        // Setting Hp again starts the count anew for each kind. A million keeps both alive, and a
        // float still holds whole points exactly at that size, so the sums can be compared with
        // EXPECT_EQ.
        first->SetAbility(Hp, 1e6f), second->SetAbility(Hp, 1e6f);
        Fire(kind.config, caster)->mTargetEnemy = second;
        // Four whole intervals of 0.9 s fit into this time, hence four hits for the kind that may
        // repeat, while a delay of 5 s is too long to do harm.
        Run(4);
        EXPECT_EQ(Damage(*first), float(kind.first * 25));
        EXPECT_EQ(Damage(*second), float(kind.second * 25));
    }
}

TEST_F(BulletTest, JumpsOnToThoseNearBy) {
    auto caster = PutFriend({-4, 6});
    std::vector<UnitPtr> row;
    for (int i = 0; i < 6; ++i) row.push_back(PutEnemy({float(i) * 1.5f - 3, 6}));
    struct Spread {
        int most, least;
        float probability;
        int hurt;
    } spreads[] = {{3, 1, 1, 4}, {3, 1, 0, 2}, {0, 0, 1, 1}};
    // The first enemy hit is not a jump. Three jumps at most and a certain chance make 1 + 3 = 4
    // hurt. With no chance at all the least number of 1 still holds, which makes 2.
    for (auto& spread : spreads) {
        for (auto& enemy : row) enemy->SetAbility(Hp, 1e6f);
        auto skill = Skill();
        skill->mBullets.push_back({.mStartSpeed = 12,
                                   .mIsContagionMode = true,
                                   .mCanContagionMaxNum = spread.most,
                                   .mCanContagionMinNum = spread.least,
                                   .mContagionProbability = spread.probability,
                                   .mContagionRange = 3,
                                   .mIsContagionAutoAimTarget = true});
        Fire(skill, caster);
        Run(3);
        // Nobody is hit twice, and it goes from neighbour to neighbour.
        for (int i = 0; i < 6; ++i) EXPECT_EQ(Damage(*row[i]), i < spread.hurt ? 25 : 0) << i << " of " << spread.hurt;
    }
}

TEST_F(BulletTest, SetsOffOthers) {
    auto caster = PutFriend({0, 4});
    auto enemy = PutEnemy({3, 4}), above = PutEnemy({2.4f, 7});
    CommonBulletConfig second{.mOffsetY = 1.5f, .mStartDir = 90, .mStartSpeed = 12, .mAdditionalDamageRate = 0.5f};
    second.mBulletRes = LoadAsset<Prefab>("Common/Battle/Prefab/Bullet/gun_tung");
    struct When {
        TriggerBulletsType type;
        float damage;  // to the one above the first one
    } whens[] = {{TriggerBulletsType::Hit, 13}, {TriggerBulletsType::Immediately, 0}, {TriggerBulletsType::None, 0}};
    // Set off by a hit, the second shot starts near x = 2.4 and rises into the enemy above, for 25
    // * 0.5 = 12.5, rounded up to 13. Set off at once, it rises beside the caster at x = 0 and
    // misses.
    for (auto when : whens) {
        enemy->SetAbility(Hp, 1e6f), above->SetAbility(Hp, 1e6f);
        CommonBulletConfig first{.mStartSpeed = 12, .mIsUseTriggerBullets = true, .mTriggerBulletsType = when.type};
        first.mBullets = {second};
        first.mBullets[0].mCanAttackRepeatEnemy = false;
        Fire(first, caster);
        Run(2);
        // Only a lower limit, because the second shot starts close to this enemy and may touch it
        // as well.
        EXPECT_GE(Damage(*enemy), 25);
        EXPECT_EQ(Damage(*above), when.damage) << int(when.type);
    }
}

TEST_F(BulletTest, IsStretchedAsAChain) {
    auto caster = PutFriend({0, 4});
    auto bullet = Fire({.mStartSpeed = 0, .mIsChainMode = true, .mChainModeValue = 2}, caster);
    bullet->SetPosWithOutZ({0, 8});
    bullet->StretchToCreater();
    Run(0.1f);
    // From (0, 8) the caster at (0, 4) lies straight down, at 270 degrees. The distance of 4
    // divided by the chain value of 2 gives the scale of 2, whatever its sign.
    EXPECT_NEAR(bullet->mMoveDir, 270, 0.1f);
    EXPECT_NEAR(std::abs(bullet->mBattleBaseObjectUnit->mObj->Scale().x), 2, 0.01f);
}

TEST_F(BulletTest, GoesOnWithoutThoseWhoAreGone) {
    auto caster = PutFriend({0, 0}), target = PutEnemy({6, 0});
    auto follows = Fire({.mStartSpeed = 3, .mIsAppointTargetEnemy = true}, caster);
    follows->mTargetEnemy = target;
    auto depends = Fire({.mStartSpeed = 0, .mIsDestroyWithCreater = true}, caster);
    caster->End(), target->End();
    // The test's own pointers have to go too, or the units would live on and the shots could still
    // find them.
    caster.reset(), target.reset();
    Run(0.5f);
    EXPECT_FALSE(depends->mIsActive);
    EXPECT_TRUE(follows->mIsActive);
    // The way of 6 at speed 3 takes 2 s, so the shot is still flying at 0.5 s and has to be over
    // by 2.5 s, though nobody stands there any more.
    Run(2);
    EXPECT_FALSE(follows->mIsActive);
}
