// Who does what to whom, without a scene: what a hit does, what units choose by themselves, how skills are used.

#include "Define.h"
#include "EngineTest.h"
#include "combat/BattleContext.h"
#include "combat/BuffAbilityEntity.h"
#include "combat/Damage.h"
#include "combat/SkillExecution.h"

namespace TQ::Combat {
namespace {

const std::string kAttack = R"(<DefaultNormalAttack><SkillDataObject Id="hit"><SkillTemplateConfig>
    <SkillConfig_ActionList><mEventData><ActionList>
        <Action_UnitDamge/>
    </ActionList></mEventData></SkillConfig_ActionList></SkillTemplateConfig></SkillDataObject></DefaultNormalAttack>)";
// No critical hits unless a test asks for them, so that an ordinary hit takes 10 each time.
const std::string kNoLuck = R"(<mUnitAttributeList AttributeType="CritProbabilityBase" Value="0"/>)";

// The settings are put in as attributes of the skill, the actions as its list.
std::string Skill(const std::string& id, const std::string& settings, const std::string& actions) {
    return "<SkillDataObject Id=\"" + id + "\" " + settings +
           "><SkillTemplateConfig><SkillConfig_ActionList><mEventData><ActionList>" + actions +
           "</ActionList></mEventData></SkillConfig_ActionList></SkillTemplateConfig></SkillDataObject>";
}

// Units are defined by text right in the test, and the battle runs without a scene file. A test
// adds units, starts the battle, lets time pass and compares what each has lost. Those that go
// through several cases reset the battle after each, so that units of one case don't meet those of
// the next.
class CombatMindsTest : public EngineTest {
  protected:
    UnitEntity& AddUnit(GroupType group, Vec2 position, const std::string& settings = "") {
        auto& unit = battle.Master().CreateChild<UnitEntity>(
            Define<UnitDataObject>("<UnitDataObject>" + kNoLuck + settings + "</UnitDataObject>"));
        unit.mGroupType = group;
        unit.mPosition = position;
        unit.mRadius = 0.5f;
        battle.AddUnitEntity(unit);
        return unit;
    }
    // Units here start with 100 Hp.
    static int32_t Lost(const UnitEntity& unit) { return 100 - unit.mAttributeComponent->Get(AttributeType::Hp); }
    // The settings are attributes of the mind as a whole, such as its ranges; the behaviors are
    // the elements it chooses from.
    static std::string Mind(const std::string& behaviors, const std::string& settings = "") {
        return "<AIData Enable=\"true\" " + settings + ">" + behaviors + "</AIData>";
    }

    BattleContext& battle = *Object::Make("battle")->Add<BattleContext>();
};
using enum GroupType;

const std::string kFights = R"(<AIBehaviorConfigList AIBehaviorType="NormalAttack"/>)";

// Writes down what happens to a unit, with the damage if the event carries one, as in
// "a:PostCauseDamage15". The text is shared by all listeners, so it also keeps the order between
// two units. It outlives a test and has to be cleared before use.
class Listener : public IEventHandler {
  public:
    explicit Listener(std::string name) : mName(std::move(name)) {}
    void EventHandler(EventTriggerType type, const TriggerDataBase& data) override {
        auto* hurt = dynamic_cast<const TriggerDataReceiveDamage*>(&data);
        gHeard += mName + ":" + std::string(EnumName(type)) + (hurt ? std::to_string(hurt->mDamage) : "") + " ";
    }
    static inline std::string gHeard;

  private:
    std::string mName;
};

TEST_F(CombatMindsTest, WhatAHitDoes) {
    using enum AttributeType;
    // From an attack of 10: 10 * 1.5 + 3 - 4 = 14. However strong the defence, 1 gets through. A
    // critical hit takes half as much again, or double with a multiplier of 100, and defence comes
    // off first: (10 - 4) * 2 = 12. A miss takes nothing and returns false. The last row goes far
    // beyond 32 bits and must kill, not wrap round.
    struct {
        std::vector<std::pair<AttributeType, int>> attacker, target;
        float rate, more;
        int lost;
    } const rows[] = {
        {{}, {}, 1, 0, 10},
        {{}, {{DefenseBase, 4}}, 1.5f, 3, 14},
        {{}, {{DefenseBase, 99}}, 1, 0, 1},
        {{{CritProbabilityBase, 100}}, {}, 1, 0, 15},
        {{{CritProbabilityBase, 100}, {CritMultiplierBase, 100}}, {{DefenseBase, 4}}, 1, 0, 12},
        {{}, {{MissPRBase, 100}}, 1, 0, 0},
        {{{AttackPowerBase, 2'000'000'000}}, {}, 5, 0, 100},
    };
    for (auto& row : rows) {
        auto &attacker = AddUnit(SelfTeam, {}), &target = AddUnit(EnemyTeam, {});
        for (auto [type, value] : row.attacker) attacker.mAttributeComponent->Set(type, value);
        for (auto [type, value] : row.target) target.mAttributeComponent->Set(type, value);
        EXPECT_EQ(DamageUnit(attacker, target, row.rate, row.more, std::make_shared<ExecData>()), row.lost > 0);
        EXPECT_EQ(Lost(target), row.lost) << "row " << &row - rows;
        EXPECT_EQ(target.mIsDead, row.lost == 100);
    }
}

TEST_F(CombatMindsTest, BothSidesHearOfAHit) {
    auto &attacker = AddUnit(SelfTeam, {}), &target = AddUnit(EnemyTeam, {});
    attacker.mAttributeComponent->Set(AttributeType::CritProbabilityBase, 100);
    Listener gives("a"), takes("b");
    // Listens to every kind of event, so that one too many would show up in the text as well. The
    // "Pre" events carry 0, as the damage isn't known by then.
    for (auto& entry : EnumEntries(EventTriggerType())) {
        attacker.mEventComponent->AddListener(entry.value, gives);
        target.mEventComponent->AddListener(entry.value, takes);
    }
    Listener::gHeard.clear();
    DamageUnit(attacker, target, 1, 0, std::make_shared<ExecData>());
    EXPECT_EQ(Listener::gHeard,
              "a:PreCauseDamage0 b:PreReceiveDamage0 a:PostCauseDamage15 b:PostReceiveDamage15 "
              "a:PostGiveCrit15 b:PostReceiveCrit15 ");
    // The listeners are locals and the units outlive them, so they must be taken off before the
    // test ends.
    attacker.mEventComponent->RemoveAllListener(gives);
    target.mEventComponent->RemoveAllListener(takes);
}

TEST_F(CombatMindsTest, AttacksTheNearestAgainAndAgain) {
    auto& unit = AddUnit(SelfTeam, {}, kAttack + Mind(kFights));
    auto &far = AddUnit(EnemyTeam, {-6, 0}), &near = AddUnit(EnemyTeam, {-3, 0});
    battle.StartBattle();
    Run(1);
    EXPECT_EQ(Lost(near), 10);
    // Facing left is 90 degrees here, as 0 is up.
    EXPECT_NEAR(unit.mRotation, 90, 1e-3f);
    Run(2);  // with an attack speed of 10 the pause is 1.8 s
    EXPECT_EQ(Lost(near), 20);
    EXPECT_EQ(Lost(far), 0);
    // Now the nearer one, but not yet the target. Hits come at about 0, 1.8, 3.6 and 5.4 s, so the
    // checks after 1, 3, 5 and 7 s each find one more.
    far.mPosition = {-1, 0};
    Run(2);
    EXPECT_EQ(Lost(near), 30);  // its target as long as that lives
    near.mAttributeComponent->Set(AttributeType::Hp, 0);
    Run(2);
    EXPECT_EQ(Lost(far), 10);
}

TEST_F(CombatMindsTest, ChoosesItsTarget) {
    // Without a WarningRange even an enemy at 50 is attacked; with 5, one at 5 is and one at 6
    // isn't. A unit with IsActiveAttack off only strikes back.
    struct {
        const char* settings;
        float distance;
        bool wasHurt, attacks;
    } const rows[] = {
        {"", 50, false, true},
        {R"(WarningRange="5")", 5, false, true},
        {R"(WarningRange="5")", 6, false, false},
        {R"(IsActiveAttack="false")", 1, false, false},
        {R"(IsActiveAttack="false")", 1, true, true},
    };
    for (auto& row : rows) {
        SCOPED_TRACE(row.settings);
        auto &unit = AddUnit(SelfTeam, {}, kAttack + Mind(kFights, row.settings)),
             &enemy = AddUnit(EnemyTeam, {0, row.distance});
        battle.StartBattle();
        // The enemy strikes first, and does so after the start, so that the unit's mind is already
        // at work.
        if (row.wasHurt) DamageUnit(enemy, unit, 1, 0, std::make_shared<ExecData>());
        Run(1);
        EXPECT_EQ(Lost(enemy) > 0, row.attacks);
        battle.ResetBattle();
    }
}

TEST_F(CombatMindsTest, LetsGoOfWhoIsTooFar) {
    auto &unit = AddUnit(SelfTeam, {}, kAttack + Mind("", R"(WarningRange="5" OutOfRange="8")")),
         &enemy = AddUnit(EnemyTeam, {0, 4});
    battle.StartBattle();
    // Two limits keep a unit from wavering. The target is dropped between 8.9 and 9.1, which fits
    // OutOfRange plus both radii: 8 + 0.5 + 0.5. At 7 it would still be kept, but it isn't taken
    // again until it is within the WarningRange of 5.
    for (auto [distance, isTarget] : {std::pair(4.f, true), {8.9f, true}, {9.1f, false}, {7.f, false}, {5.f, true}}) {
        enemy.mPosition.y = distance;
        Run(0.1f);
        EXPECT_EQ(unit.mAIComponent->mTargetUnit == &enemy, isTarget) << distance;
    }
}

// Walks up to its target and attacks when there. Both distances are 0.4 on purpose: a way that
// ended slightly too early would leave the unit standing there without ever attacking.
const std::string kComesAndAttacks = R"(<AIBehaviorConfigList AIBehaviorType="NormalAttack" Priority="20">
        <AIConditionList><AICondition_TargetDist Dist="0.4"/></AIConditionList></AIBehaviorConfigList>
    <AIBehaviorConfigList AIBehaviorType="Move"><BehaviorBase><BehaviorNormal><mEventData><ActionList>
        <Action_MoveToTarget mDistance="0.4"/></ActionList></mEventData></BehaviorNormal></BehaviorBase>
    </AIBehaviorConfigList>)";

TEST_F(CombatMindsTest, StopsChasingWhoIsTooFar) {
    auto &unit = AddUnit(SelfTeam, {}, kAttack + Mind(kComesAndAttacks, R"(WarningRange="5" OutOfRange="8")")),
         &enemy = AddUnit(EnemyTeam, {0, 5});
    battle.StartBattle();
    Run(0.2f);
    // The unit is on its way. Once the enemy is out of reach it may finish the step it is in, but
    // not go on to where the enemy was.
    float place = unit.mPosition.y;
    EXPECT_GT(place, 0.5f);
    enemy.mPosition.y = 20;
    Run(1);
    EXPECT_NEAR(unit.mPosition.y, place, 0.1f);
    EXPECT_FALSE(unit.mAIComponent->mTargetUnit);
}

TEST_F(CombatMindsTest, AttacksWhereItsWayEnds) {
    // Many odd directions, with distances from 2 to about 14, so that rounding falls differently
    // each time. In none of them may the unit stop just short of where it can attack.
    for (int i = 0; i < 200; ++i) {
        auto& enemy = AddUnit(EnemyTeam, {0.013f * float(i), 0.029f * float(i) + 2});
        AddUnit(SelfTeam, {-0.037f * float(i), -0.011f * float(i)}, kAttack + Mind(kComesAndAttacks));
        battle.StartBattle();
        Run(3);
        EXPECT_GT(Lost(enemy), 0) << i;
        battle.ResetBattle();
    }
}

// Goes for the weakest, and only when there are two of them.
class BullysMind : public AIComponent {
  protected:
    void ChooseTarget() override {
        auto enemies = OwnerUnit().Master().mBattle->mEnemyTeamList;
        // The test for two also keeps min_element away from an empty list, where there is nothing
        // to point to.
        mTargetUnit =
            enemies.size() < 2
                ? nullptr
                : *std::ranges::min_element(
                      enemies, {}, [](auto* unit) { return unit->mAttributeComponent->Get(AttributeType::Hp); });
    }
};
// Adds nothing; it is there to be recognised by its type.
class Behaviors : public BehaviorComponent {};

TEST_F(CombatMindsTest, AFightMayBringMindsOfItsOwn) {
    // Set before the units are added, since a unit gets its components as it is created.
    battle.mAIComponentType = AddTo<BullysMind>;
    battle.mBehaviorComponentType = AddTo<Behaviors>;
    auto& unit = AddUnit(SelfTeam, {}, kAttack + Mind(kFights));
    auto &near = AddUnit(EnemyTeam, {1, 0}), &weak = AddUnit(EnemyTeam, {6, 0});
    // One hit of 10 kills it. Then only near is left, the mind has no target any more, and near
    // stays unhurt although it was the closer one all along.
    weak.mAttributeComponent->Set(AttributeType::Hp, 5);
    EXPECT_TRUE(dynamic_cast<Behaviors*>(unit.mBehaviorComponent));
    battle.StartBattle();
    Run(5);
    EXPECT_EQ(battle.mEnemyTeamList, BattleContext::Units{&near});
    EXPECT_EQ(Lost(near), 0);
}

TEST_F(CombatMindsTest, DoesWhatCountsMostAndCanBeDone) {
    // Each of them leaves a buff by whose Id it is known.
    auto marks = [](const std::string& id) {
        return "<Action_AddBuff><mBuffData><BuffDataObject Id=\"" + id + "\"/></mBuffData></Action_AddBuff>";
    };
    // The pause of 1 s keeps the behavior going after it has left its mark; then the unit chooses
    // again.
    auto behavior = [&](const std::string& id) {
        return "<BehaviorBase><BehaviorNormal><mEventData><ActionList>" + marks(id) +
               "<Action_WaitTime mWaitTime=\"1\"/></ActionList></mEventData></BehaviorNormal></BehaviorBase>";
    };
    // Not ready in the first 2 s, and after its one use not again within the test.
    std::string skills =
        "<SkillList>" + Skill("big", R"(AwakeColdTime="2" ColdTime="99")", marks("big")) + "</SkillList>";
    std::string mind =
        Mind(R"(<AIBehaviorConfigList AIBehaviorType="Custom" Priority="1">)" + behavior("idle") +
             R"(</AIBehaviorConfigList><AIBehaviorConfigList AIBehaviorType="AutoReleaseSkill" Priority="20"/>
        <AIBehaviorConfigList AIBehaviorType="Move" Priority="30">)" +
             behavior("run") + R"(<AIConditionList><AICondition_TargetDist Dist="2"/></AIConditionList>
        </AIBehaviorConfigList>)");
    // The run counts most, but needs the target within 2. The skill comes next, once its 2 s are
    // over, and idle fills the rest. A status takes out what it forbids and the next in rank gets
    // its turn, so MoveForbid at distance 2 gives the same as being far away. Stun leaves nothing.
    struct {
        const char* status;
        float distance, seconds;
        const char* does;
    } const rows[] = {
        {"", 9, 0.5f, "idle "}, {"", 9, 2.5f, "idle big "},           {"SkillForbid", 9, 2.5f, "idle "},
        {"", 2, 2.5f, "run "},  {"MoveForbid", 2, 2.5f, "idle big "}, {"Stun", 2, 2.5f, ""},
    };
    for (auto& row : rows) {
        SCOPED_TRACE(testing::Message() << row.status << " " << row.distance << " after " << row.seconds << " s");
        auto& unit = AddUnit(SelfTeam, {}, skills + mind);
        AddUnit(EnemyTeam, {row.distance, 0});
        // Given before the start, so that it already holds for the first choice.
        if (*row.status)
            unit.AddBuff(Define<BuffDataObject>("<BuffDataObject StatusType=\"" + std::string(row.status) + "\"/>"),
                         nullptr);
        battle.StartBattle();
        Run(row.seconds);
        std::string does;
        // Always in this order, not in the order in which things were done.
        for (std::string id : {"idle", "big", "run"})
            if (unit.GetBuffAbility(id)) does += id + " ";
        EXPECT_EQ(does, row.does);
        battle.ResetBattle();
    }
}

TEST_F(CombatMindsTest, ASkillOfTheShipsFightsIsLeftAlone) {
    AddUnit(SelfTeam, {},
            R"(<SkillList><SkillDataObject Id="gun"><SkillTemplateConfig><SkillConfig_Common/></SkillTemplateConfig>
        </SkillDataObject></SkillList>)" +
                Mind(R"(<AIBehaviorConfigList AIBehaviorType="AutoReleaseSkill"/>)"));
    AddUnit(EnemyTeam, {1, 0});
    battle.StartBattle();
    ExpectError("skill gun is of a kind that only the ship's fights can play");
    Run(1);
}

TEST_F(CombatMindsTest, TellsOfASkillThatTheUnitDoesNotHave) {
    AddUnit(SelfTeam, {}, Mind(R"(<AIBehaviorConfigList AIBehaviorType="ReleaseSkill"><SkillData><SkillDataObject/>
        </SkillData></AIBehaviorConfigList>)"));
    AddUnit(EnemyTeam, {1, 0});
    battle.StartBattle();
    Run(1);
    // Told once, although the mind has a whole second to try again.
    EXPECT_EQ(CountInLog("a skill that isn't in its SkillList"), 1);
}

TEST_F(CombatMindsTest, AttacksWhenToldUnlessItCannot) {
    // The buff orders two attacks at once. Without a pause both hit, for 20; with one of 9 s the
    // second comes too soon. BindUnit is the attacker itself. In the last row the buff gets no
    // second unit, so there is no TriggerUnit to attack.
    struct {
        const char *coldTime, *target;
        int lost;
        const char* message;
    } const rows[] = {
        {"0", "TriggerUnit", 20, nullptr},
        {"9", "TriggerUnit", 10, nullptr},  // of the attack itself
        {"0", "BindUnit", 0, nullptr},      // nobody hurts those of the own team
        {"0", "TriggerUnit", 0, "its target isn't there"},
    };
    for (auto& row : rows) {
        SCOPED_TRACE(&row - rows);
        std::string attack =
            "<Action_Attack><mTargetUnit mBuffSelectUnitType=\"" + std::string(row.target) + "\"/></Action_Attack>";
        auto& unit = AddUnit(SelfTeam, {},
                             "<DefaultNormalAttack>" +
                                 Skill("hit", "ColdTime=\"" + std::string(row.coldTime) + "\"", "<Action_UnitDamge/>") +
                                 "</DefaultNormalAttack>");
        auto& enemy = AddUnit(EnemyTeam, {1, 0});
        battle.StartBattle();
        unit.AddBuff(Define<BuffDataObject>("<BuffDataObject><EventDataList><ActionList>" + attack + attack +
                                            "</ActionList></EventDataList></BuffDataObject>"),
                     row.message ? nullptr : &enemy);
        Run(3);
        EXPECT_EQ(Lost(enemy), row.lost);
        if (row.message) {
            EXPECT_EQ(CountInLog(row.message), 2);
        }
        // The log isn't emptied between the rows: the third adds its two lines, and the fourth
        // still finds them there and adds none.
        EXPECT_EQ(CountInLog("its GroupType leaves out SelfTeam"), &row - rows < 2 ? 0 : 2);
        battle.ResetBattle();
    }
}

TEST_F(CombatMindsTest, PoisonIsTheWorkOfWhoGaveIt) {
    auto &spider = AddUnit(SelfTeam, {}), &fly = AddUnit(EnemyTeam, {1, 0});
    battle.StartBattle();
    // Works at 1, 2 and 3 s and is over at 3.5 s, so it takes 3 * 10 * 0.5 = 15. TriggerUnit is
    // the spider, given to AddBuff as the second unit, and BindUnit is the fly that has the buff.
    fly.AddBuff(Define<BuffDataObject>(R"(<BuffDataObject Id="poison" DefaultContinueTime="3.5">
          <EventDataList EventExecType="Interval" ExecInterval="1">
            <ActionList>
              <Action_UnitDamge mDamageRate="0.5">
                <mExcutorUnit mBuffSelectUnitType="TriggerUnit"/>
                <mTargetUnit mBuffSelectUnitType="BindUnit"/>
              </Action_UnitDamge>
            </ActionList>
          </EventDataList>
        </BuffDataObject>)"),
                &spider);
    // Longer than the poison lasts, to see that it stops.
    Run(5);
    EXPECT_EQ(Lost(fly), 15);
    EXPECT_EQ(Lost(spider), 0);
}

// Calls when something happens to its unit.
class Caller : public IEventHandler {
  public:
    explicit Caller(std::function<void(const TriggerDataBase&)> call) : mCall(std::move(call)) {}
    void EventHandler(EventTriggerType, const TriggerDataBase& data) override { mCall(data); }

  private:
    std::function<void(const TriggerDataBase&)> mCall;
};

TEST_F(CombatMindsTest, ASkillMayBeStoppedAsItBegins) {
    auto &unit = AddUnit(SelfTeam, {}, kAttack + Mind(kFights)), &enemy = AddUnit(EnemyTeam, {1, 0});
    // Keeps the own team from being empty when the other unit goes, so that the fight isn't over.
    AddUnit(SelfTeam, {9, 9});
    Caller stops([&](const TriggerDataBase& data) {
        // The target is already known when the skill announces itself. The unit then destroys
        // itself in the middle of its own event, and the skill must not go on to the hit.
        EXPECT_EQ(data.mExecData->mSkillAttackedUnit, &enemy);
        unit.Destroy();
    });
    unit.mEventComponent->AddListener(EventTriggerType::PreGiveSkillRelease, stops);
    battle.StartBattle();
    Run(1);
    EXPECT_EQ(battle.mSelfTeamList.size(), 1u);
    EXPECT_EQ(Lost(enemy), 0);
}

// Is done at once, and stays a second.
class LingeringSkill : public SkillExecution {
  protected:
    // Not a coroutine itself: the work is reported as done during the call, and the task it
    // returns is merely the second of waiting.
    Task<> SkillExecuting() override {
        FinishedAction();
        return WaitAsync(1);
    }
};

TEST_F(CombatMindsTest, ASkillMayGoOnAfterItsWork) {
    auto& unit = AddUnit(SelfTeam, {}, kAttack);
    AddUnit(EnemyTeam, {});
    battle.StartBattle();
    // Made by hand from the unit's attack instead of through its mind, so the executor has to be
    // set here before it begins.
    Ref<SkillExecution> skill = &unit.CreateChild<LingeringSkill>(*unit.mNormalAttackSKill);
    skill->mExecutor = &unit;
    auto end = skill->BeginExecute();
    Run(0.1f);
    // Whoever waits for the skill can go on at once, while the skill itself stays until its second
    // is over.
    EXPECT_TRUE(end.Done() && end.await_resume());
    EXPECT_TRUE(skill);
    Run(1);
    EXPECT_FALSE(skill);
}

TEST_F(CombatMindsTest, WhoGoesInTheMiddleOfASkillDoesNothingMore) {
    // Strikes after 1 s. Each case steps in at 0.5 s, when the skill has begun but not struck, and
    // looks again at 1.5 s. The pause of 9 s rules out a second blow.
    std::string skill = "<SkillList>" +
                        Skill("slow", R"(ColdTime="9")", R"(<Action_WaitTime mWaitTime="1"/><Action_UnitDamge/>)") +
                        "</SkillList>" + Mind(R"(<AIBehaviorConfigList AIBehaviorType="AutoReleaseSkill"/>)");
    for (auto* goes : {"nobody", "unit dies", "unit", "target"}) {
        SCOPED_TRACE(goes);
        auto &unit = AddUnit(SelfTeam, {}, skill), &enemy = AddUnit(EnemyTeam, {1, 0}),
             &other = AddUnit(EnemyTeam, {2, 0});
        AddUnit(SelfTeam, {9, 9});
        battle.StartBattle();
        Run(0.5f);
        EXPECT_GT(unit.mSkillList[0]->mCooldownTime, 8);  // since its beginning
        // Becomes null if the enemy is destroyed; enemy itself must not be read after that.
        Ref<UnitEntity> target = &enemy;
        if (goes == std::string("unit")) unit.Destroy();
        if (goes == std::string("unit dies")) unit.mIsDead = true;
        if (goes == std::string("target")) enemy.Destroy();
        Run(1);
        if (target) {
            EXPECT_EQ(Lost(enemy), goes == std::string("nobody") ? 10 : 0);
        }
        // Nor does the blow go to somebody else when its target is gone.
        EXPECT_EQ(Lost(other), 0);
        battle.ResetBattle();
    }
}

}  // namespace
}  // namespace TQ::Combat
