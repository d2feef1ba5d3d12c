// The demo scene, played to its end: everything that files can say takes part, and chance alone decides.

#include <map>
#include <set>

#include "GameTest.h"
#include "combat/BattleContext.h"
#include "combat/BuffAbilityEntity.h"
#include "combat/BulletEntity.h"
#include "combat/SkillExecution.h"
#include "engine/time/Random.h"

namespace TQ::Combat {

class CombatFight : public GameTest {
  protected:
    // How a fight is played. The seed should change its course; the length of a frame and the time
    // scale should not.
    struct Play {
        uint64_t seed = 1;
        float frame = 1 / 60.f, timeScale = 1;
    };

    // Who died at which step, and what is left of the others.
    std::string Fight(const Play& play) {
        // Loads the scene anew, so that nothing of an earlier fight is left, and plays it to the
        // end. The story is told in fixed steps, not in seconds or frames, which is why two fights
        // can be compared as plain text.
        EXPECT_TRUE(Engine::Instance().LoadScene("Scene/CombatDemo.scene"));
        auto& battle = BattleContext::Instance();
        battle.mTimeScale = play.timeScale;
        // After loading, so that anything drawn at random by then doesn't shift the numbers that
        // the fight gets.
        Random::Instance().Seed(play.seed);
        std::string story;
        step = 0;
        runs.clear();
        battle.OnFixedUpdate.Add(Always([&] { ++step, Watch(battle); }));
        battle.OnUnitDead.Add(
            Always([&](UnitEntity* unit) { story += fmt::format("{} {}, ", unit->mUnitDataObject->Id, step); }));
        // One frame at a time, to stop as soon as the fight is over. 7200 frames of 1/60 s are two
        // minutes; a fight that takes longer fails at the next check and shows its story so far.
        for (int i = 0; i < 7200 && battle.Status() != BattleStatus::GameOver; ++i)
            EngineTest::Run(play.frame, play.frame);
        EXPECT_EQ(battle.Status(), BattleStatus::GameOver) << story;
        // Exactly one of the teams must be left.
        EXPECT_NE(battle.mSelfTeamList.empty(), battle.mEnemyTeamList.empty());
        for (auto* team : {&battle.mSelfTeamList, &battle.mEnemyTeamList})
            for (auto* unit : *team)
                story += fmt::format("{} has {}, ", unit->mUnitDataObject->Id,
                                     unit->mAttributeComponent->Get(AttributeType::Hp));
        return story;
    }

    template <class T>
    static std::string NameOf(const T& thing) {
        // Takes the class name out of a mangled one. In "N2TQ6Combat16Action_UnitDamgeE" the
        // digits after "Combat" give 1, then 1 * 10 + 6 = 16, and the next 16 characters are
        // "Action_UnitDamge". This works for classes that sit directly in this namespace, under
        // compilers that mangle names this way.
        std::string name = typeid(thing).name();  // "N2TQ6Combat9ActionTagE"
        size_t length = 0, at = name.find("Combat") + 6;
        while (std::isdigit(name[at])) length = length * 10 + size_t(name[at++] - '0');
        return name.substr(at, length);
    }
    void Watch(const BattleContext& battle) {
        // Called in each fixed step, so an action counts as seen if its entity is there at that
        // moment.
        for (auto* entity : battle.Master().Children()) {
            if (auto* action = dynamic_cast<ActionExecutionEntity*>(entity)) {
                std::string name = NameOf(*action->mData);
                seen.insert(name);
                // try_emplace keeps the step at which this action first turned up in this run of
                // its list. If that was step 100 and the same pair is there at step 130 or later,
                // the list has come back to it.
                int since = runs.try_emplace({action->mExecData, action->mData}, step).first->second;
                // Soup is eaten spoon by spoon, in one run of a list with a tag, a delay and a jump.
                if (name == "Action_UnitCure" && step >= since + 30) seen.insert("jumps back after a delay");
            }
            if (auto* bullet = dynamic_cast<BulletEntity*>(entity); bullet && bullet->mBulletObj)
                seen.insert(NameOf(*bullet->mBulletObj));
        }
        for (auto* team : {&battle.mSelfTeamList, &battle.mEnemyTeamList})
            for (auto* unit : *team)
                if (auto* behavior = unit->mAIComponent->mBehavior) {
                    seen.insert(std::string(EnumName(behavior->AIBehaviorType)));
                    for (auto& condition : behavior->AIConditionList) seen.insert(NameOf(*condition));
                }
    }
    int step = 0;
    // Holding shared pointers keeps the data of finished runs alive, so a later run can't get the
    // same address and be taken for an old one.
    std::map<std::pair<std::shared_ptr<const ExecData>, std::shared_ptr<const ActionBase>>, int> runs;  // since when
    std::set<std::string> seen;  // of actions, bullets, conditions and kinds of behaviours
};

TEST_F(CombatFight, TwoTeamsFightToTheEnd) {
    Start("CombatDemo");
    std::string story = Fight({});
    // Looks at the first fight alone, before the others add to what was seen.
    for (auto* name : {"Action_UnitDamge",
                       "Action_UnitCure",
                       "Action_AddBuff",
                       "Action_RemoveBuff",
                       "Action_PlayAnimation",
                       "Action_PlayEffect",
                       "Action_MoveToTarget",
                       "Action_Attack",
                       "Action_ReleaseSkill",
                       "Action_CreateCollider",
                       "Action_CreateBullet",
                       "Action_WaitTime",
                       "jumps back after a delay",
                       "BulletNormal",
                       "BulletCollider",
                       "BulletInertialTracking",
                       "AICondition_TargetNull",
                       "AICondition_TargetDist",
                       "AICondition_EnnemyDist",
                       "Move",
                       "NormalAttack",
                       "AutoReleaseSkill",
                       "ReleaseSkill",
                       "Custom"})
        EXPECT_TRUE(seen.contains(name)) << name << " took no part";

    EXPECT_EQ(Fight({}), story) << "again";
    // A slow frame holds more fixed steps, but the steps themselves stay the same. The last check,
    // with another seed, makes sure that the story does depend on chance, or the equal ones would
    // prove little.
    EXPECT_EQ(Fight({.frame = 1 / 30.f}), story) << "with slow frames";
    EXPECT_EQ(Fight({.timeScale = 2}), story) << "at double speed";
    EXPECT_NE(Fight({.seed = 2}), story);
}

TEST_F(CombatFight, EachFileAndSceneIsSound) {
    Start("CombatDemo");
    for (auto& path : ContentBelow("Common/Data/Combat")) {
        std::string name = path.substr(path.rfind('/') + 1);
        // Stays false for a file that is neither a prefab nor named by one of the three prefixes,
        // so a misnamed file fails as well.
        bool isRead = false;
        if (path.ends_with(".prefab")) isRead = Instantiate(LoadAsset<Prefab>(path), &Engine::Instance().Scene());
        if (name.starts_with("Unit_")) isRead = LoadAsset<UnitDataObject>(path) != nullptr;
        if (name.starts_with("Skill_")) isRead = LoadAsset<SkillDataObject>(path) != nullptr;
        if (name.starts_with("Buff_")) isRead = LoadAsset<BuffDataObject>(path) != nullptr;
        EXPECT_TRUE(isRead) << path;
    }
    int fights = 0;
    for (auto& path : ContentBelow("Scene")) {
        std::string text;
        // Scenes without a battle are passed over; the count below makes sure that some were
        // played.
        if (!path.ends_with(".scene") || !ReadContent(path, text) || text.find("<BattleContext") == text.npos) continue;
        SCOPED_TRACE(path);
        ++fights;
        EXPECT_TRUE(Engine::Instance().LoadScene(path));
        EngineTest::Run(1);
        BattleContext::Instance().StartBattle();  // of one that waits for the player
        EngineTest::Run(20);
    }
    EXPECT_GT(fights, 0);
    // Faults in the data are looked up in the log, as the checks above don't notice them.
    for (auto* fault : {"an action is left out", "never happens", "does nothing"})
        EXPECT_EQ(CountInLog(fault), 0) << fault;
}

}  // namespace TQ::Combat
