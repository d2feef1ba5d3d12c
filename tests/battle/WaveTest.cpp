/*
 * Checks when the entries of a wave bring enemies and where those appear, and how much stronger a
 * session makes them by stage and level. The fixture builds an entry in code, and Play steps it
 * alone and notes each rise in the session's count of enemies. The later tests set the session's
 * damage or chapter by hand and read back what it works out. What a test creates stays in the
 * shared Session() for its later lines.
 */
#include "OpenSeaTest.h"
#include "StaticData/StaticDungeon.h"

using enum AttributeType;

namespace {

class WaveTest : public OpenSeaTest {
  protected:
    const Static_ChapterWave_t row{.Id = "W", .WaveMod = "none", .Enemys = "E101;E102", .Formation = "Line3"};

    static WaveFile::Entry Entry(float start, float perMinute, float duration, const char* place = "Around") {
        WaveFile::Entry entry{.ExecuteType = "RandomEnemy", .ExecuteStartTime = start};
        entry.EnemyList = {{.EnemyId = std::string("1"), .Weight = 1}};
        entry.EnemyCreateSpeed = perMinute;
        entry.ExecuteDurationTime = duration;
        entry.EnemyCreatePosType = place;
        return entry;
    }
    // When enemies come, and how many at once.
    std::vector<std::pair<float, int>> Play(const WaveFile::Entry& entry, float speed = 1) {
        BattleWaveExecuteData played(entry, row, speed);
        std::vector<std::pair<float, int>> times;
        // Starts at 0.25, so an enemy due at 0 is counted in that first step. The limit of 20 s
        // makes an entry that doesn't finish fail below instead of looping on.
        for (float time = 0.25f; time < 20 && !played.mIsFinish; time += 0.25f) {
            int before = Session().GetBattleEnemyNum();
            played.BattleUpdate(time, 0.25f);
            if (int came = Session().GetBattleEnemyNum() - before) times.emplace_back(time, came);
        }
        EXPECT_TRUE(played.mIsFinish);
        return times;
    }
};

using Times = std::vector<std::pair<float, int>>;

TEST_F(WaveTest, EnemiesComeAsTheFileSays) {
    // 30 a minute is one every 2 s: due at 0, 2 and 4, while 6 lies past the 5 s. At speed 2 the
    // pause shrinks to 1 s but the duration stays 3 s; halved to 1.5 s, it would leave out the one
    // at 2.
    EXPECT_EQ(Play(Entry(0, 30, 5)), (Times{{0.25f, 1}, {2, 1}, {4, 1}}));
    EXPECT_EQ(Play(Entry(3, 30, 2)), (Times{{3, 1}}));
    EXPECT_EQ(Play(Entry(0, 30, 3), 2), (Times{{0.25f, 1}, {1, 1}, {2, 1}}));
    auto one = Entry(2, 0, 0);
    one.ExecuteType = "AppointEnemy";
    one.EnemyCreatePosX = 100, one.EnemyCreatePosY = 4;
    EXPECT_EQ(Play(one), (Times{{2, 1}}));
    auto* enemy = Session().GetAppointCampUnitList(BattleObjectCampType::ENEMY).back();
    EXPECT_EQ(Vec2(enemy->mPos), Vec2(Session().mBoundaryMax.x, 4));  // nobody starts outside

    auto formation = Entry(0, 1, 1, "Formation");
    formation.FormationList = {{.FormationId = 1, .Weight = 1}};
    formation.EnemyCreatePosY = 5;
    EXPECT_EQ(Play(formation), (Times{{0.25f, 3}}));
}

TEST_F(WaveTest, WrongEntriesAreRefused) {
    auto nobody = Entry(0, 30, 5), tooHigh = nobody, noSpeed = nobody, unknown = nobody;
    auto noFormation = Entry(0, 30, 5, "Formation");
    nobody.EnemyList.clear();
    // The row names just two enemies.
    tooHigh.EnemyList[0].EnemyId = 3;
    noSpeed.EnemyCreateSpeed = 0;
    unknown.ExecuteType = "Someday";
    for (auto* entry : {&nobody, &tooHigh, &noSpeed, &unknown, &noFormation})
        EXPECT_ANY_THROW(BattleWaveExecuteData(*entry, row, 1));
}

TEST_F(WaveTest, TrialsForDamageGrowHarderByStage) {
    StartFight(201, BattleType::Dungeon);
    auto* trial = StaticDataInterface::Dungeon->GetDungeonData(201);
    std::vector<int64_t> stages;
    ParseText(trial->RewardStage, stages);
    float attack = Session().GetCurDifficultyAttackCoefficient();

    // Stages are sizes, not running totals: 5 past the first means state 1 with 5 of stages[1]
    // done. Once both are full, the attack has gone up twice, hence the factor taken twice below.
    Session().mBossDamage = stages[0] + 5;
    EXPECT_EQ(Session().GetCurDamageState(), 1);
    EXPECT_EQ(Session().GetCurDamageNum(), 5);
    EXPECT_EQ(Session().GetMaxDamageNum(), stages[1]);
    Session().mBossDamage = stages[0] + stages[1];
    EXPECT_NEAR(Session().GetCurDifficultyAttackCoefficient(), attack * trial->EnemyAttackUp * trial->EnemyAttackUp,
                1e-3f);
    Session().mBossDamage = 1'000'000;
    EXPECT_TRUE(Session().IsMaxDamageState());
    EXPECT_EQ(Session().GetCurDamageNum(), stages.back());
    EXPECT_EQ(Session().GetMaxDamageNum(), stages.back());
}

// The weaker the ship for this level, the harder its enemies.
TEST_F(WaveTest, EnemiesOfALevelTooHighAreStronger) {
    auto enemy = [](int level) {
        Session().mCurSelectChapter = level;
        auto unit = Session().CreateEnemyUnit("E101", {0, 5});
        // Divides out the coefficient while this chapter is still selected, so that it has no part
        // in the difference compared below.
        unit->SetAbility(Attack, unit->Ability(Attack) / Session().GetCurDifficultyAttackCoefficient());
        return unit;
    };
    auto easy = enemy(100101), hard = enemy(100305);
    EXPECT_GT(hard->Ability(Attack), 1.5f * easy->Ability(Attack));
    EXPECT_GT(hard->Ability(CommonDamageReduce), easy->Ability(CommonDamageReduce));
}

}  // namespace
