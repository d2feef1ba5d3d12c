// What units, buffs and lists of actions promise, without a scene: the fight's master is ticked by hand.

#include "Define.h"
#include "EngineTest.h"
#include "combat/BattleContext.h"
#include "combat/BuffAbilityEntity.h"
#include "combat/EventExecution.h"
#include "combat/MasterEntity.h"
#include "combat/UnitEntity.h"
#include "engine/object/Register.h"
#include "skills/config/SkillDataObject.h"

namespace TQ::Combat {
namespace {

// Actions, entities and parts append to this one string as they run, so a single comparison checks
// both what happened and in which order. It is global because executions are made by the master
// from parsed data and get nothing from the test.
std::string gNotes;

// Writes its text down, and ends after its time.
struct Action_Note : ActionBase {
    std::string text;
    float seconds = 0;
    FIELDS(Base<ActionBase>, text, seconds)

  protected:
    // Defined only after the execution class, which itself reads Action_Note through Data and so
    // needs this struct first.
    ActionExecutionEntity& MakeExecution(MasterEntity& master) const override;
};
RECORD(Action_Note)

class ActionExecution_Note : public ActionExecutionEntity {
  protected:
    // Even with 0 seconds the end goes through a timer, and a timer isn't called while it is being
    // set. So the text and the point are always two separate events, and a list that waits goes on
    // only after the point.
    void Executing() override {
        gNotes += Data<Action_Note>().text;
        StartSchedulerOnce(On(this, [this] { EndExecute(); }), Data<Action_Note>().seconds);
    }
    // The point is written for each way of ending, be it the timer or the destruction of the buff
    // or unit in mid-action. A text without its point therefore means an action that is still
    // going on.
    void OnDestroy() override {
        gNotes += ".";
        ActionExecutionEntity::OnDestroy();
    }
};
ActionExecutionEntity& Action_Note::MakeExecution(MasterEntity& master) const {
    return master.CreateChild<ActionExecution_Note>();
}

class Noted : public Entity {
  public:
    void Init(std::string text) { name = std::move(text); }
    // The base runs first, so what the entity's timers write stands before its own name.
    void Update(double dt) override {
        Entity::Update(dt);
        gNotes += name;
    }
    // Waits for one second as a coroutine bound to the entity. If the entity is destroyed
    // meanwhile, the rest must not run, as it would touch an object that is gone.
    Task<> WaitAndNote() {
        co_await WaitAsync(1);
        gNotes += "waited";
    }
    std::string name;

  protected:
    void OnDestroy() override { gNotes += "-" + name; }
};

// Stands for a component in the order of ticks and of endings. Its fixed texts carry no name, so
// one of them per test is enough.
class NotedPart : public Component {
  public:
    void Update(double) override { gNotes += "part "; }
    void OnDestroy() override { gNotes += "-part"; }
};

// Goes up for ever, one a second.
struct Action_GoUp : ActionBase {
  protected:
    ActionExecutionEntity& MakeExecution(MasterEntity& master) const override;
};
RECORD(Action_GoUp)

class ActionExecution_GoUp : public ActionMotionExecutionEntity {
  protected:
    // Moves by dt along y in each step, which makes y the number of seconds the unit was allowed
    // to move. It never ends by itself; something else has to end it.
    void FixedUpdate(float dt) override { mExecutor->mMotionComponent->Move({0, dt}); }
};
ActionExecutionEntity& Action_GoUp::MakeExecution(MasterEntity& master) const {
    return master.CreateChild<ActionExecution_GoUp>();
}

class CombatRulesTest : public EngineTest {
  protected:
    // The notes outlive a test, so each one has to begin with an empty string.
    CombatRulesTest() { gNotes.clear(); }

    // Rounds to the nearest number of steps. 1.8f is a little less than 1.8, so 1.8f / 0.6 comes
    // to just under 3 and would be cut to 2 ticks without the added half.
    void Tick(float seconds, double step = 1 / 60.) {
        for (int i = int(seconds / step + 0.5); i > 0; --i) master.Update(step);
    }
    UnitEntity& AddUnit(const std::string& settings = "<UnitDataObject/>") {
        return master.CreateChild<UnitEntity>(Define<UnitDataObject>(settings));
    }
    // The inside becomes child elements and the settings become attributes of the buff. The unit
    // counts as its own caster; tests that need another caster, or none, call UnitEntity::AddBuff
    // themselves.
    static BuffAbilityEntity& AddBuff(UnitEntity& unit, const std::string& inside, const std::string& settings = "") {
        return unit.AddBuff(Define<BuffDataObject>("<BuffDataObject " + settings + ">" + inside + "</BuffDataObject>"),
                            &unit);
    }
    static int32_t Number(const UnitEntity& unit, AttributeType type) { return unit.mAttributeComponent->Get(type); }

    MasterEntity master;
};

}  // namespace

// --- Entities

TEST_F(CombatRulesTest, Timers) {
    // loopTimes counts the calls after the first: 0 gives one call, 2 gives three, -1 goes on for
    // ever. With steps of 0.6 s a timer of 1 s is first called at 1.2 s, not yet again at 1.8 s,
    // and for the second time at 2.4 s. The rows of 10 s take 600 and 300 ticks and want exactly
    // 10 and 20 calls, so rounding in the sum of steps may not cost a call.
    struct {
        float interval;
        int loopTimes;
        double step;
        float seconds;
        int calls;
    } const rows[] = {
        {0, 0, 0.1, 0.1f, 1},  {1, 0, 0.1, 9, 1},     {1, 2, 0.1, 9, 3},        {1, -1, 0.6, 1.2f, 1},
        {1, -1, 0.6, 1.8f, 1}, {1, -1, 0.6, 2.4f, 2}, {1, -1, 1 / 60., 10, 10}, {0.5f, -1, 1 / 30., 10, 20},
    };
    for (auto& row : rows) {
        SCOPED_TRACE(testing::Message() << row.interval << " s, " << row.loopTimes << " times again, " << row.seconds);
        int calls = 0;
        auto& entity = master.CreateChild<Entity>();
        entity.StartScheduler(On(&entity, [&] { ++calls; }), row.interval, row.loopTimes);
        // Setting a timer never calls it, not even with an interval of 0; the first call belongs
        // to a tick.
        EXPECT_EQ(calls, 0);
        Tick(row.seconds, row.step);
        EXPECT_EQ(calls, row.calls);
        // The callback holds a reference to calls, which ends with this pass of the loop. An
        // endless timer left alive would write to it during the next row.
        entity.Destroy();
    }
}

TEST_F(CombatRulesTest, AFailingTimerKeepsNobodyFromTheirs) {
    auto& entity = master.CreateChild<Noted>("a");
    int64_t removed = entity.StartScheduler(Always([] { gNotes += "removed"; }), 0, -1);
    // Removes a timer that has already run in this tick and then throws. The first tick writes
    // "removed", "next " and the entity's "a"; the second only "a", because the endless timer is
    // gone and the other two were for one call.
    entity.StartSchedulerOnce(Always([&] {
                                  entity.RemoveScheduler(removed);
                                  throw std::runtime_error("a broken timer");
                              }),
                              0);
    entity.StartSchedulerOnce(Always([] { gNotes += "next "; }), 0);
    ExpectError("a broken timer");
    Tick(0.2f, 0.1);
    EXPECT_EQ(gNotes, "removednext aa");
}

TEST_F(CombatRulesTest, TheLatestTicksFirstAndChildrenEndFirst) {
    auto& parent = master.CreateChild<Noted>("a ");
    parent.CreateChild<Noted>("b ").CreateChild<Noted>("c ");
    parent.AddComponent<NotedPart>();
    // An entity holds one component of a type; a second is refused with an exception, and the
    // first stays, as the single "part " below shows.
    EXPECT_THROW(parent.AddComponent<NotedPart>(), std::logic_error);
    Tick(0.1f, 0.1);
    EXPECT_EQ(gNotes, "part c b a ");
    gNotes.clear();
    Ref<Entity> known = &parent;
    // Leaves a coroutine waiting for a second when its entity goes. The 2 s ticked afterwards
    // would be long enough for "waited" to appear if it were still resumed.
    parent.WaitAndNote();
    parent.Destroy();
    // The parent's own OnDestroy is called before those of its children, and its component comes
    // last. A component may thus still be there while the entities write their ends.
    EXPECT_EQ(gNotes, "-a -b -c -part");
    EXPECT_FALSE(known);
    EXPECT_TRUE(master.Children().empty());
    Tick(2);
    EXPECT_EQ(gNotes, "-a -b -c -part");
}

TEST_F(CombatRulesTest, EntitiesMayEndEachOtherInTheMiddleOfATick) {
    auto& first = master.CreateChild<Noted>("first ");
    auto& second = master.CreateChild<Noted>("second ");
    // Within one tick this ends an entity whose turn hasn't come, makes a new one, and ends the
    // very entity whose timer is running. The first never writes its name, the third waits for the
    // next tick, and the second must stay in memory until its Update has returned.
    second.StartSchedulerOnce(Always([&] {
                                  first.Destroy();
                                  master.CreateChild<Noted>("third ");
                                  second.Destroy();
                              }),
                              0);
    Tick(0.1f, 0.1);
    EXPECT_EQ(gNotes, "-first -second second ");  // it is still at its own work
    gNotes.clear();
    Tick(0.1f, 0.1);
    EXPECT_EQ(gNotes, "third ");
}

// --- Units

TEST_F(CombatRulesTest, Attributes) {
    using enum AttributeType;
    // Each row writes its values in order and then asks for one result, which is ((base + Add) *
    // Pct + FinalAdd) * FinalPct. For MaxHP that is 100 * 1.5 * 1.1 = 165, for Defense (0 + 3 + 5)
    // * 2 = 16. Fractions are cut off: 7 * 1.5 = 10.5 gives 10. The last row would overflow and
    // stops at the largest int32_t.
    struct {
        std::vector<std::pair<AttributeType, int64_t>> writes;
        AttributeType asked;
        int32_t answer;
    } const rows[] = {
        {{}, MaxHP, 100},
        {{}, Hp, 100},
        {{}, AttackPower, 10},
        {{}, CritMultiplier, 50},
        {{{MaxHPPct, 50}, {MaxHPFinalPct, 10}}, MaxHP, 165},
        {{{AttackPowerBase, 7}, {AttackPowerPct, 50}}, AttackPower, 10},
        {{{DefenseFinalAdd, 5}, {DefenseAdd, 3}, {DefenseFinalPct, 100}}, Defense, 16},
        {{{Hp, 50}, {MaxHPAdd, 20}}, Hp, 70},
        {{{MaxHPAdd, 20}, {Hp, 100}, {MaxHPAdd, -20}}, Hp, 80},
        {{{Hp, 50}, {MaxHPAdd, -20}}, Hp, 50},
        {{{MaxHPBase, 2'000'000'000}, {MaxHPFinalPct, 2'000'000'000}}, MaxHP, 2147483647},
    };
    for (auto& row : rows) {
        auto& unit = AddUnit();
        // The order of writes matters for Hp, which follows changes of MaxHP. 50 of 100 becomes 70
        // when 20 are added to the maximum; 100 of 120 becomes 80 when those 20 are taken away
        // again.
        for (auto [type, value] : row.writes) unit.mAttributeComponent->Set(type, value);
        EXPECT_EQ(Number(unit, row.asked), row.answer) << EnumName(row.asked) << " in row " << &row - rows;
    }
    // The interval is 100 / speed and at most 5 s: 50 gives 2 s, while 19 would give about 5.3 s
    // and is held at 5.
    for (auto [speed, interval] : {std::pair(10, 5.f), {19, 5.f}, {20, 5.f}, {50, 2.f}, {100, 1.f}}) {
        auto& unit = AddUnit();
        unit.mAttributeComponent->Set(AttackSpeedBase, speed);
        EXPECT_EQ(unit.mAttributeComponent->mAttackInterval, interval) << speed;
    }
}

TEST_F(CombatRulesTest, AFileSetsOnlyBaseValues) {
    // The Add entry is refused with one message that names the unit's Id, and the rest of the list
    // still counts. Hp is 30, so a unit starts with its full maximum.
    auto& unit = AddUnit(R"(<UnitDataObject Id="crab"><mUnitAttributeList AttributeType="MaxHPBase" Value="30"/>
        <mUnitAttributeList AttributeType="MaxHPAdd" Value="5"/></UnitDataObject>)");
    EXPECT_EQ(Number(unit, AttributeType::Hp), 30);
    EXPECT_EQ(CountInLog("初始化属性只能设置基础值：crab"), 1);
}

TEST_F(CombatRulesTest, WhoLosesTheLastHitPointLeaves) {
    std::string heard;
    master.OnHpChanged.Add(
        Always([&](UnitEntity*, int32_t hp, int32_t of) { heard += fmt::format("{}/{} ", hp, of); }));
    master.OnUnitLeave.Add(Always([&](UnitEntity*) { heard += "left "; }));
    auto& unit = AddUnit();
    Ref<UnitEntity> known = &unit;
    // An Interval list would act while time goes by. None of its notes may appear below, because
    // the unit is dead before the first tick.
    AddBuff(
        unit,
        R"(<EventDataList EventExecType="Interval"><ActionList><Action_Note text="x"/></ActionList></EventDataList>)");
    heard.clear();
    // The first loss leaves 40. Setting 40 again changes nothing and so tells nobody. The next
    // loss would lead to -20 and stops at 0, and after that the dead can't be healed, so the 50
    // are ignored without news.
    unit.mAttributeComponent->AddHP(-60);
    unit.mAttributeComponent->Set(AttributeType::Hp, 40);
    unit.mAttributeComponent->AddHP(-60);
    unit.mAttributeComponent->AddHP(50);
    EXPECT_EQ(heard, "40/100 0/100 ");
    // The unit leaves some time after its death, and the object lives a little longer than that:
    // listeners hear "left " within 3.9 s, while the reference is empty only by 4.1 s. The final
    // destruction doesn't announce the leaving a second time.
    Tick(3.9f);
    EXPECT_EQ(heard, "40/100 0/100 left ");
    EXPECT_TRUE(known);
    Tick(0.2f);
    EXPECT_FALSE(known);
    EXPECT_EQ(heard, "40/100 0/100 left ");
    EXPECT_EQ(gNotes, "");  // its buff did nothing any more
}

TEST_F(CombatRulesTest, WhoHearsOfAUnitMayAskIt) {
    std::string heard;
    master.OnUnitInit.Add(Always([&](UnitEntity*) { heard += "init "; }));
    master.OnHpChanged.Add(Always([&](UnitEntity* unit, int32_t, int32_t) {
        heard += fmt::format("{} ", Number(*unit, AttributeType::AttackPower));
    }));
    // The buff from the unit's own list raises MaxHP and with it Hp, which is the one change
    // heard. It comes after OnUnitInit, and by then the listener can already read a finished
    // AttackPower of 10.
    AddUnit(R"(<UnitDataObject><BuffList><BuffDataObject><AttributeModifyList NumericType="MaxHPAdd" Value="5"/>
        </BuffDataObject></BuffList></UnitDataObject>)");
    EXPECT_EQ(heard, "init 10 ");
}

TEST_F(CombatRulesTest, SomeLeaveAfterTheirTime) {
    int left = 0;
    master.OnUnitLeave.Add(Always([&](UnitEntity*) { ++left; }));
    auto &stays = AddUnit(), &goes = AddUnit(), &destroyed = AddUnit();
    // 0 means no limit, not an end at once. A unit whose time is up leaves without being marked
    // dead, and one destroyed from outside is reported in the same way, at once.
    stays.mLeftTime = 0;
    goes.mLeftTime = 3;
    Tick(2.9f);
    EXPECT_EQ(left, 0);
    Tick(0.1f);
    EXPECT_EQ(left, 1);
    EXPECT_FALSE(goes.mIsDead);
    destroyed.Destroy();
    EXPECT_EQ(left, 2);
}

// --- Buffs and skills

TEST_F(CombatRulesTest, BuffsTakeBackWhatTheyChanged) {
    using enum AttributeType;
    auto& unit = AddUnit();
    auto& both = AddBuff(unit, R"(<AttributeModifyList NumericType="AttackPowerAdd" Value="20"/>
        <AttributeModifyList NumericType="MoveSpeedAdd" OperatorType="Reduce" Value="2"/>
        <AttributeModifyList NumericType="DefenseAdd" OperatorType="Multiply" Value="2"/>)",
                         R"(Id="both" Name="both" StatusType="MoveForbid;AttackForbid")");
    auto& move = AddBuff(unit, "", R"(StatusType="MoveForbid" DefaultContinueTime="3")");
    EXPECT_EQ(Number(unit, AttackPower), 30);
    EXPECT_EQ(Number(unit, MoveSpeed), 3);
    EXPECT_EQ(unit.GetBuffAbility("both"), &both);
    Ref<BuffAbilityEntity> known = &move;
    // The buff added 20, so 25 is its share plus 5. Its end must subtract its own 20 and leave 5,
    // for an attack of 15; putting back the value from before it came would lose the 5. The second
    // Destroy may not subtract again.
    unit.mAttributeComponent->Set(AttackPowerAdd, 25);  // somebody else's 5
    both.Destroy();
    both.Destroy();
    EXPECT_EQ(Number(unit, AttackPower), 15);
    EXPECT_EQ(Number(unit, MoveSpeed), 5);
    // Both buffs forbid moving, so the status lasts until the last of them is gone. AttackForbid
    // came from one buff only and ends with it.
    EXPECT_TRUE(unit.Has(StatusType::MoveForbid));
    EXPECT_FALSE(unit.Has(StatusType::AttackForbid));
    EXPECT_EQ(CountInLog("属性修改只支持加减: buff=both"), 2);
    Tick(2.9f);
    EXPECT_TRUE(known);
    Tick(0.1f);
    EXPECT_FALSE(known);
    EXPECT_FALSE(unit.Has(StatusType::MoveForbid));
    EXPECT_TRUE(unit.mBuffList.empty());
}

TEST_F(CombatRulesTest, NobodyHurtsWhoIsImmune) {
    auto& unit = AddUnit();
    auto& buff = AddBuff(unit, "", R"(StatusType="ImmuneDamage")");
    unit.mAttributeComponent->AddHP(-10);
    EXPECT_EQ(Number(unit, AttributeType::Hp), 100);
    buff.Destroy();
    unit.mAttributeComponent->AddHP(-10);
    EXPECT_EQ(Number(unit, AttributeType::Hp), 90);
}

TEST_F(CombatRulesTest, BuffsActNowAgainAndOnEvents) {
    auto& unit = AddUnit();
    // A list without EventExecType acts as soon as the buff comes. The one with an interval acts
    // at 1, 2 and 3 s and is cut off by the end at 3.5 s, hence three times "again". The third
    // hears only its own event, and nothing once the buff has ended.
    AddBuff(unit, R"(<EventDataList><ActionList><Action_Note text="now"/></ActionList></EventDataList>
        <EventDataList EventExecType="Interval" ExecInterval="1"><ActionList><Action_Note text="again"/></ActionList></EventDataList>
        <EventDataList EventExecType="Event" EventTriggerType="PostReceiveDamage">
            <ActionList><Action_Note text="hurt"/></ActionList></EventDataList>)",
            R"(DefaultContinueTime="3.5")");
    Tick(0.5f);
    EXPECT_EQ(gNotes, "now.");
    unit.TriggerEvent(EventTriggerType::PostReceiveDamage, {});
    unit.TriggerEvent(EventTriggerType::PostCauseDamage, {});
    Tick(0.4f);
    EXPECT_EQ(gNotes, "now.hurt.");
    Tick(9);
    EXPECT_EQ(gNotes, "now.hurt.again.again.again.");
    unit.TriggerEvent(EventTriggerType::PostReceiveDamage, {});
    Tick(1);
    EXPECT_EQ(gNotes, "now.hurt.again.again.again.");
}

// Whose unit, or who themselves, are sent away by somebody who hears of what they change.
TEST_F(CombatRulesTest, BuffsMayGoAsTheyCome) {
    auto& unit = AddUnit();
    // The first modification raises Hp, so this listener destroys the buff while it is still being
    // applied. The 5 already given must be taken back, and the defence, the child buff and the
    // list of actions may not be left behind on the unit.
    master.OnHpChanged.Add(Always([&](UnitEntity*, int32_t, int32_t) {
        if (!unit.mBuffList.empty()) unit.mBuffList[0]->Destroy();
    }));
    AddBuff(unit, R"(<AttributeModifyList NumericType="MaxHPAdd" Value="5"/>
        <AttributeModifyList NumericType="DefenseAdd" Value="2"/>
        <ChildBuffList><BuffDataObject StatusType="Stun"/></ChildBuffList>
        <EventDataList><ActionList><Action_Note text="x"/></ActionList></EventDataList>)");
    Tick(1);
    EXPECT_TRUE(unit.mBuffList.empty());
    EXPECT_FALSE(unit.Has(StatusType::Stun));
    EXPECT_EQ(Number(unit, AttributeType::MaxHP), 100);
    EXPECT_EQ(Number(unit, AttributeType::Defense), 0);
    EXPECT_EQ(gNotes, "");
}

TEST_F(CombatRulesTest, TellsOfABuffThatWaitsInVain) {
    auto& unit = AddUnit();
    // Both events can be named in the data, but only PostGiveFall is reported. The second count,
    // without the event's name, makes sure that PostGiveCrit brings no such message.
    for (std::string event : {"PostGiveCrit", "PostGiveFall"})
        AddBuff(unit, "<EventDataList EventExecType=\"Event\" EventTriggerType=\"" + event + "\"/>", R"(Id="angry")");
    EXPECT_EQ(CountInLog("buff angry waits for PostGiveFall, which never happens"), 1);
    EXPECT_EQ(CountInLog("never happens"), 1);
}

TEST_F(CombatRulesTest, SkillsCoolDownAndBringBuffs) {
    auto& unit = AddUnit();
    auto data = std::make_shared<SkillDataObject>();
    data->Id = "shout";
    data->AwakeColdTime = 2;
    // Attaching a skill doesn't bring its buffs; activating it does, with the skill's owner as
    // their caster. They end with the skill. The cooldown starts with the activation as well and
    // stops at exactly 0.
    data->ChildBuffs = {Define<BuffDataObject>(R"(<BuffDataObject Id="loud" StatusType="Stun"/>)")};
    auto& skill = unit.AttachSkillAbility(data);
    EXPECT_FALSE(unit.Has(StatusType::Stun));
    skill.ActivateAbility();
    EXPECT_EQ(unit.GetSkillAbility("shout"), &skill);
    EXPECT_EQ(unit.GetBuffAbility("loud")->mCasterUnit, &unit);
    EXPECT_GT(skill.mCooldownTime, 0);
    Tick(2);
    EXPECT_EQ(skill.mCooldownTime, 0);
    skill.Destroy();
    EXPECT_FALSE(unit.Has(StatusType::Stun));
    EXPECT_EQ(unit.GetSkillAbility("shout"), nullptr);
}

// --- Lists of actions

TEST_F(CombatRulesTest, Lists) {
    // Each list belongs to a buff that acts at once. In the loop "a" falls at 0, 1 and 2 s. With
    // mWaitEnd="false" both notes run side by side, and "b" stands first, in keeping with the
    // latest ticking first. If a tag occurs twice the jump goes to the first, else "b" would be
    // missing. An unknown tag or an absent unit brings a warning and the list goes on, whereas a
    // loop that never waits is broken off.
    struct {
        const char *actions, *notes;  // after 2.5 s; a point for each action that has ended
        const char* warning = nullptr;
    } const rows[] = {
        {"", ""},
        {R"(<Action_Note text="a"/><Action_Note text="b"/>)", "a.b."},
        {R"(<Action_Note text="a" seconds="1"/><Action_Note text="b" seconds="9"/><Action_Note text="c"/>)", "a.b"},
        {R"(<Action_Note text="a" seconds="1" mWaitEnd="false"/><Action_Note text="b"/>)", "ba.."},
        {R"(<ActionDelayTime DelayTime="2"/><Action_Note text="a"/>)", "a."},
        {R"(<ActionDelayTime DelayTime="3"/><Action_Note text="a"/>)", ""},
        {R"(<ActionDelayTime IsRandomTime="true" DelayTimeMin="1" DelayTimeMax="1"/><Action_Note text="a"/>)", "a."},
        {R"(<Action_WaitTime mWaitTime="3"/><Action_Note text="a"/>)", ""},
        {R"(<ActionTag Tag="t"/><Action_Note text="a"/><ActionDelayTime DelayTime="1"/><ActionGotoTag Tag="t"/>)",
         "a.a.a."},
        {R"(<ActionGotoTag Tag="t"/><Action_Note text="a"/><ActionTag Tag="t"/><Action_Note text="b"/><ActionTag Tag="t"/>
            <Action_Note text="c"/>)",
         "b.c."},
        {R"(<ActionGotoTag Tag="t"/><Action_Note text="a"/>)", "a.", "跳转标签失败:t"},
        {R"(<ActionTag Tag="t"/><ActionGotoTag Tag="t"/>)", "", "jumps without ever waiting"},
        {R"(<Action_Note text="a"><mExcutorUnit mBuffSelectUnitType="TriggerUnit"/></Action_Note><Action_Note text="b"/>)",
         "b.", "its unit isn't there"},
    };
    for (auto& row : rows) {
        SCOPED_TRACE(row.actions);
        gNotes.clear();
        auto& unit = AddUnit();
        auto buff = Define<BuffDataObject>(std::string("<BuffDataObject><EventDataList><ActionList>") + row.actions +
                                           "</ActionList></EventDataList></BuffDataObject>");
        // Without a caster there is no TriggerUnit, which is what the last row relies on.
        unit.AddBuff(buff, nullptr);
        Tick(2.5f);
        EXPECT_EQ(gNotes, row.notes);
        if (row.warning) {
            EXPECT_EQ(CountInLog(row.warning), 1);
        }
        unit.Destroy();
        // Must come before the notes are cleared for the next row; a late point would otherwise be
        // counted there.
        Tick(2);  // what nobody waits for ends by itself
    }
}

TEST_F(CombatRulesTest, AListEndsWithItsBuffAndUnit) {
    auto& unit = AddUnit();
    const std::string list =
        R"(<EventDataList><ActionList><Action_Note text="a" seconds="1"/><Action_Note text="b"/></ActionList></EventDataList>)";
    // The buff goes at 0.5 s, in the middle of "a". The running action ends with it and writes its
    // point, but that end must not start "b". The same holds below when the whole unit goes.
    auto& buff = AddBuff(unit, list);
    Tick(0.5f);
    buff.Destroy();
    EXPECT_EQ(gNotes, "a.");
    AddBuff(unit, list);
    Tick(0.5f);
    unit.Destroy();
    Tick(2);
    EXPECT_EQ(gNotes, "a.a.");
}

TEST_F(CombatRulesTest, WhoWaitsForAnExecutionHearsOfItsEnd) {
    auto& execution = master.CreateChild<ExecutionEntity>();
    // The task has to be kept to be asked. It is done as soon as EndExecute returns, without
    // another tick.
    auto end = execution.BeginExecute();
    EXPECT_FALSE(end.Done());
    execution.EndExecute();
    EXPECT_TRUE(end.Done());
}

TEST_F(CombatRulesTest, FindersKnowWhoWhereAndHowMuch) {
    auto &caster = AddUnit(), &target = AddUnit();
    caster.mPosition = {1, 1};
    caster.mRotation = 10;
    target.mPosition = {-1, 1};
    ExecData data;
    data.mSkillReleaseUnit = &caster;
    data.mSkillAttackedUnit = &target;
    data.mInputPoint = caster.mPosition;
    UnitFinder other;
    other.mSkillReleaseSelectUnitType = SkillReleaseSelectUnitType::AttackedUnit;
    // The reason decides which of the finder's fields is read. As long as none is set, even a unit
    // that is known isn't found.
    EXPECT_EQ(data.GetUnit(other), nullptr);  // for no reason
    data.mReason = ActionExcutionReason::SkillRelease;
    EXPECT_EQ(data.GetUnit(other), &target);
    EXPECT_EQ(data.GetUnit({}), &caster);

    DirectionFinder direction;
    direction.mAngelOffset = 400;
    // The point aimed at is the caster's own place and gives no direction, so its rotation of 10
    // is used. The offset is added without wrapping: 10 + 400 = 410.
    EXPECT_EQ(data.GetDirection(caster, direction), 410);  // aimed at itself
    data.mInputPoint = target.mPosition;
    direction.mAngelOffset = 0;
    // Angles are in degrees, with 0 up and growing counterclockwise, so a point straight to the
    // left lies at 90.
    EXPECT_NEAR(*data.GetDirection(caster, direction), 90, 1e-3f);

    PositionFinder ahead;
    ahead.mPositionFinderType = PositionFinderType::UnitPosition;
    ahead.mOffsetPositionFinder.mOffsetLength = 2;
    // The offset's length is ignored until the offset is enabled. Then 2 units from (1, 1) towards
    // the target's side lead to (-1, 1).
    EXPECT_EQ(*data.GetPosition(caster, ahead), caster.mPosition);
    ahead.mOffsetPositionFinder.Enable = true;  // towards the target
    EXPECT_NEAR(data.GetPosition(caster, ahead)->x, -1, 1e-5f);
    EXPECT_NEAR(data.GetPosition(caster, ahead)->y, 1, 1e-5f);

    auto& buff = AddBuff(target, R"(<ParameterList Value="0.1" Grow="0.05"/>)");
    buff.mLevel = 3;
    data.mBuffAbilityEntity = &buff;
    caster.mAttributeComponent->Set(AttributeType::MaxHPBase, 2000);
    // Taken from the buff's first parameter, which grows with each level above the first: 0.1 + 2
    // * 0.05 = 0.2, times a MaxHP of 2000 makes 400. The constant 7 counts only once the type is
    // ConstantNumber.
    NumberValue number{NumberValueType::BuiltInFormula, 7, BuiltInFormulaType::B1XMaxHp, {}};
    EXPECT_NEAR(data.GetNumber(number, caster), 400, 1e-3f);
    number.BuiltInFormulaType = BuiltInFormulaType::S1XAttack;
    EXPECT_EQ(data.GetNumber(number, caster), 0);
    number.NumberValueType = NumberValueType::ConstantNumber;
    EXPECT_EQ(data.GetNumber(number, caster), 7);

    // The data doesn't keep its units alive. A finder whose unit has gone gives no unit and no
    // position, rather than falling back on the caster.
    target.Destroy();
    EXPECT_EQ(data.GetUnit(other), nullptr);
    ahead.mUnitFinder = other;
    EXPECT_FALSE(data.GetPosition(caster, ahead));
}

// --- Moves and attacks

TEST_F(CombatRulesTest, OneMoveAtATime) {
    auto& unit = AddUnit();
    const std::string move =
        R"(<EventDataList><ActionList><Action_GoUp/><Action_Note text="next"/></ActionList></EventDataList>)";
    AddBuff(unit, move);
    Tick(1);
    EXPECT_NEAR(unit.mPosition.y, 1, 0.1f);
    // Two moves at once would bring y to 3 here. The first list goes on to its note because its
    // move was ended, not because the buff was.
    AddBuff(unit, move);  // ends the first, whose list goes on
    Tick(1);
    EXPECT_NEAR(unit.mPosition.y, 2, 0.1f);
    EXPECT_EQ(gNotes, "next.");
    // Forbidding holds a move up without ending it: y stays at 2, and once the buff has gone the
    // same move carries on to 3.
    auto& forbids = AddBuff(unit, "", R"(StatusType="MoveForbid")");
    Tick(1);
    EXPECT_NEAR(unit.mPosition.y, 2, 0.1f);
    forbids.Destroy();
    Tick(1);
    EXPECT_NEAR(unit.mPosition.y, 3, 0.1f);
    unit.mIsDead = true;
    Tick(1);
    EXPECT_NEAR(unit.mPosition.y, 3, 0.1f);
    EXPECT_EQ(CountInLog("正在执行其他移动操作"), 0);
}

TEST_F(CombatRulesTest, GoesStraightToItsDestination) {
    auto& unit = AddUnit();
    auto& motion = *unit.mMotionComponent;
    // The way is 10 long and the speed 5, so one second leads half way, to (3, 4). A stop keeps
    // the destination, and the remaining second is then enough. The last step ends exactly on the
    // point instead of passing it, which is why the positions can be compared for equality.
    motion.SetDestination({6, 8});
    Tick(1);
    EXPECT_NEAR(unit.mPosition.x, 3, 1e-3f);
    EXPECT_NEAR(unit.mPosition.y, 4, 1e-3f);
    motion.SetNavStop(true);
    Tick(1);
    EXPECT_FALSE(motion.IsNavFinished());
    motion.SetNavStop(false);
    Tick(1.1f);
    EXPECT_TRUE(motion.IsNavFinished());
    EXPECT_EQ(unit.mPosition, Vec2(6, 8));
}

TEST_F(CombatRulesTest, ActionsReachTheOtherUnit) {
    auto &unit = AddUnit(), &other = AddUnit();
    unit.mPosition = {8, 0};
    other.mAttributeComponent->Set(AttributeType::Hp, 50);
    other.AddBuff(Define<BuffDataObject>(R"(<BuffDataObject Id="old"/>)"), nullptr);
    // The caster is the other unit, which makes it the TriggerUnit of every action here. The list
    // waits for the walk, so Hp is still 50 after half a second. The walk ends at x = 3, where 1
    // is left between two units with a radius of 1 each; that takes 1 s at speed 5.
    unit.AddBuff(Define<BuffDataObject>(R"(<BuffDataObject><EventDataList><ActionList>
        <Action_MoveToTarget mDistance="1"><mTargetUnit mBuffSelectUnitType="TriggerUnit"/></Action_MoveToTarget>
        <Action_UnitCure><mTargetUnit mBuffSelectUnitType="TriggerUnit"/><mNumber ConstantNumber="7"/></Action_UnitCure>
        <Action_RemoveBuff mBuffId="old"><mTargetUnit mBuffSelectUnitType="TriggerUnit"/></Action_RemoveBuff>
        <Action_AddBuff><mTargetUnit mBuffSelectUnitType="TriggerUnit"/>
            <mBuffData><BuffDataObject Id="new"/></mBuffData></Action_AddBuff>
        </ActionList></EventDataList></BuffDataObject>)"),
                 &other);
    Tick(0.5f);
    EXPECT_EQ(Number(other, AttributeType::Hp), 50);
    EXPECT_NEAR(unit.mRotation, 90, 1e-3f);
    Tick(1);
    EXPECT_NEAR(unit.mPosition.x, 3, 0.01f);
    EXPECT_EQ(Number(other, AttributeType::Hp), 57);
    EXPECT_FALSE(other.GetBuffAbility("old"));
    ASSERT_TRUE(other.GetBuffAbility("new"));
    EXPECT_EQ(other.GetBuffAbility("new")->mCasterUnit, &unit);
}

TEST_F(CombatRulesTest, AttackSpeedShortensThePause) {
    // The pause is 2 s / (1 + speed / 100), so 100 halves it and 300 quarters it. It is a
    // different rule from that of mAttackInterval.
    for (auto [speed, pause] : {std::pair(0, 2.f), {100, 1.f}, {300, 0.5f}}) {
        auto& unit = AddUnit();
        unit.mAttributeComponent->Set(AttributeType::AttackSpeedBase, speed);
        unit.mAttackComponent->ResetCoolTime();
        Tick(pause - 0.05f);
        EXPECT_FALSE(unit.mAttackComponent->IsReady()) << speed;
        Tick(0.05f);
        EXPECT_TRUE(unit.mAttackComponent->IsReady()) << speed;
    }
}

TEST_F(CombatRulesTest, WhoIsSlowedByMoreThanAllStandsStill) {
    auto& unit = AddUnit();
    // 200 percent less would turn a speed of 5 into -5, and the unit would walk backwards. It has
    // to stay where it is, keep its destination, and set off once the buff is gone.
    auto& slow =
        AddBuff(unit, R"(<AttributeModifyList NumericType="MoveSpeedFinalPct" OperatorType="Reduce" Value="200"/>
        <AttributeModifyList NumericType="AttackSpeedAdd" OperatorType="Reduce" Value="500"/>)");
    unit.mMotionComponent->SetDestination({5, 0});
    unit.mAttackComponent->ResetCoolTime();
    Tick(1);
    EXPECT_EQ(unit.mPosition, Vec2());
    slow.Destroy();
    Tick(1.9f);  // with an attack speed of 10 the pause is 1.8 s
    EXPECT_EQ(unit.mPosition, Vec2(5, 0));
    EXPECT_TRUE(unit.mAttackComponent->IsReady());
}

// --- Minds

TEST_F(CombatRulesTest, BehavioursRunUntilTheyEndOrAreStopped) {
    auto& unit = AddUnit();
    // Does by hand what is needed to run a behaviour: data with the reason and the acting unit, an
    // execution, and its place in the component. It is entered there before it begins, so that the
    // component already knows it while it runs.
    auto begin = [&](const std::string& actions) {
        auto data = std::make_shared<ExecData>();
        data->mReason = ActionExcutionReason::Behavior;
        data->mBehaviorExcutorUnit = &unit;
        auto& execution =
            BehaviorBase::CreateExecution(Define<BehaviorNormal>("<BehaviorNormal><mEventData><ActionList>" + actions +
                                                                 "</ActionList></mEventData></BehaviorNormal>"),
                                          data);
        unit.mBehaviorComponent->mCurBehaviorExection = &execution;
        execution.BeginExecute();
    };
    // Bound to the component's member, so it shows each new behaviour, and turns empty when that
    // one ends.
    auto& current = unit.mBehaviorComponent->mCurBehaviorExection;
    begin(R"(<Action_Note text="a"/><Action_Note text="b"/>)");
    Tick(1);
    EXPECT_FALSE(current);
    begin(R"(<Action_Note text="c" seconds="2"/>)");
    Tick(1);
    EXPECT_TRUE(current);
    // A lock also stops what is running. The note of 2 s gets its point after one, as the string
    // below shows.
    unit.mBehaviorComponent->AddBehaviorLock(true);
    EXPECT_FALSE(current);
    EXPECT_TRUE(unit.mBehaviorComponent->IsBehaviorLocked());
    EXPECT_EQ(gNotes, "a.b.c.");
    // A behaviour without actions, or whose only action lacks its unit, has to end as well.
    // Otherwise it would stay the current one for ever.
    begin("");
    Tick(1);
    EXPECT_FALSE(current);
    EXPECT_EQ(CountInLog("执行行为：未设置动作"), 1);
    begin(R"(<Action_Note text="d"><mExcutorUnit mBehaviorSelectUnitType="TargetUnit"/></Action_Note>)");
    Tick(1);
    EXPECT_FALSE(current);
    EXPECT_EQ(CountInLog("its unit isn't there"), 1);
}

// --- The battle

class BattleContextTest : public EngineTest {
  protected:
    // The group is set before the unit is handed to the battle, which keeps a list for each team.
    // The radius of 0.5 enters into the distances that the tests below expect.
    UnitEntity& AddUnit(GroupType group, Vec2 position = {}) {
        auto& unit = battle.Master().CreateChild<UnitEntity>(std::make_shared<UnitDataObject>());
        unit.mGroupType = group;
        unit.mPosition = position;
        unit.mRadius = 0.5f;
        battle.AddUnitEntity(unit);
        return unit;
    }
    static void Kill(UnitEntity& unit) { unit.mAttributeComponent->AddHP(-1000); }

    BattleContext& battle = *Object::Make("battle")->Add<BattleContext>();
};
using enum GroupType;

TEST_F(BattleContextTest, TellsWhoDiedAndWhichTeamIsGone) {
    std::string heard;
    battle.OnUnitDead.Add(Always([&](UnitEntity*) { heard += "dead "; }));
    battle.OnEnemyClear.Add(Always([&] { heard += "enemies "; }));
    battle.OnSelfClear.Add(Always([&] { heard += "own "; }));
    auto &own = AddUnit(SelfTeam), &enemy = AddUnit(EnemyTeam);
    // Killed before the battle begins, yet not forgotten: the news is held back before the start
    // and during the pause, and comes only with the first steps after it.
    Kill(enemy);
    Run(1);
    EXPECT_EQ(heard, "");  // it hasn't begun
    battle.StartBattle();
    battle.PasueBattle();
    Run(1);
    EXPECT_EQ(heard, "");
    battle.ResumeBattle();
    Run(0.1f);
    EXPECT_EQ(heard, "dead enemies ");
    // The loss of all enemies doesn't end a battle that is under way; the loss of the own team
    // does. After that, pausing and resuming must not bring it back to life, and only RevertBattle
    // allows a new start.
    EXPECT_TRUE(battle.IsRunning());
    Kill(own);
    Run(0.1f);
    EXPECT_EQ(heard, "dead enemies dead own ");
    battle.PasueBattle();
    battle.ResumeBattle();
    EXPECT_EQ(battle.Status(), BattleStatus::GameOver);
    AddUnit(SelfTeam), AddUnit(EnemyTeam);
    battle.RevertBattle();
    battle.StartBattle();
    EXPECT_TRUE(battle.IsRunning());
}

TEST_F(BattleContextTest, EndsAtOnceWithoutEnemies) {
    AddUnit(SelfTeam);
    battle.StartBattle();
    EXPECT_EQ(battle.Status(), BattleStatus::GameOver);
}

TEST_F(BattleContextTest, MayBeResetWhenTheLastEnemyDies) {
    Ref<UnitEntity> own = &AddUnit(SelfTeam);
    auto& enemy = AddUnit(EnemyTeam);
    // Resets the battle from within its own news, while the step that found the death is still
    // going on. The own unit goes too, and the same context can then be filled and started again.
    battle.OnEnemyClear.Add(Always([&] { battle.ResetBattle(); }));
    battle.StartBattle();
    Kill(enemy);
    Run(0.1f);
    EXPECT_FALSE(own);
    EXPECT_EQ(battle.Status(), BattleStatus::None);
    AddUnit(SelfTeam), AddUnit(EnemyTeam);
    battle.StartBattle();
    EXPECT_TRUE(battle.IsRunning());
}

TEST_F(BattleContextTest, TellsOnceThatTheEnemiesAreGone) {
    int clears = 0;
    battle.OnEnemyClear.Add(Always([&] { ++clears; }));
    auto &first = AddUnit(EnemyTeam), &own = AddUnit(SelfTeam);
    Ref<UnitEntity> second = &AddUnit(EnemyTeam);
    // Keeps the own team from being gone when the other one dies, so that the battle goes on and
    // could tell of the enemies a second time.
    AddUnit(SelfTeam);
    // The news of the first death takes away the last enemy. Both the death and the destruction
    // leave the team empty, but OnEnemyClear may be called only once.
    battle.OnUnitDead.Add(Always([&] {
        if (second) second->Destroy();
    }));
    battle.StartBattle();
    Kill(first);
    Run(0.1f);
    Kill(own);
    Run(0.1f);
    EXPECT_EQ(clears, 1);
}

TEST_F(BattleContextTest, MayBeginAnewInTheMiddleOfAStep) {
    AddUnit(SelfTeam), AddUnit(EnemyTeam);
    int steps = 0;
    // At the fifth step the units being stepped through are replaced and the battle starts anew.
    // The old unit may not remain in the list beside the new one, and the steps have to go on:
    // about 60 fit into the second.
    battle.OnFixedUpdate.Add(Always([&] {
        if (++steps != 5) return;
        battle.ResetBattle();
        AddUnit(SelfTeam), AddUnit(EnemyTeam);
        battle.StartBattle();
    }));
    battle.StartBattle();
    Run(1);
    EXPECT_TRUE(battle.IsRunning());
    EXPECT_EQ(battle.mSelfTeamList.size(), 1u);
    EXPECT_GT(steps, 50);
}

TEST_F(BattleContextTest, MayBeResetByAUnitThatIsTakenAwayBetweenSteps) {
    Ref<UnitEntity> own = &AddUnit(SelfTeam);
    auto& enemy = AddUnit(EnemyTeam);
    // Gives the enemy something of its own to clean up, so that its destruction is still under way
    // when the reset takes all units away.
    enemy.AddBuff(std::make_shared<BuffDataObject>(), nullptr);
    battle.OnEnemyClear.Add(Always([&] {
        battle.ResetBattle();
        EXPECT_FALSE(own);
        own = &AddUnit(SelfTeam);
    }));
    battle.StartBattle();
    enemy.Destroy();  // still at its end when the others go
    Run(0.1f);
    EXPECT_EQ(battle.mSelfTeamList, BattleContext::Units{own.get()});
}

TEST_F(BattleContextTest, StepsAreAsLongWhateverFramesAre) {
    AddUnit(SelfTeam), AddUnit(EnemyTeam);
    int steps = 0;
    battle.OnFixedUpdate.Add(Always([&](float) { ++steps; }));
    battle.StartBattle();
    // Steps have a fixed length of 1/60 s. Frames twice as long hold two of them, so 2 s give 120
    // either way, while a doubled time scale makes 240 out of the same frames.
    for (auto [frame, scale, expected] : {std::tuple(1 / 60.f, 1.f, 120), {1 / 30.f, 1.f, 120}, {1 / 60.f, 2.f, 240}}) {
        steps = 0;
        battle.mTimeScale = scale;
        Run(2, frame);
        EXPECT_EQ(steps, expected);
    }
}

TEST_F(BattleContextTest, FindsTheNearest) {
    auto& asks = AddUnit(SelfTeam);
    auto& own = AddUnit(SelfTeam, {0, 1});
    auto &near = AddUnit(EnemyTeam, {0, 3}), &same = AddUnit(EnemyTeam, {3, 0}), &far = AddUnit(EnemyTeam, {0, 9});
    // The range is a least and a greatest distance, with one radius taken off the way between the
    // centres: 3 - 0.5 = 2.5 for the two near ones. That is why a least of 2.6 leaves only the far
    // one and a greatest of 2.4 leaves nobody.
    EXPECT_EQ(battle.FindNearEnemy(asks, {0, 99}), &near);  // the earlier of two
    EXPECT_EQ(battle.FindNearEnemy(asks, {2.6f, 99}), &far);
    EXPECT_EQ(battle.FindNearEnemy(asks, {0, 2.4f}), nullptr);
    EXPECT_EQ(battle.FindNearEnemy(asks, {0, 0}), nullptr);
    // A unit is its own nearest friend unless the least distance is above 0.
    EXPECT_EQ(battle.FindNearFriend(asks, {0, 0}), &asks);
    EXPECT_EQ(battle.FindNearFriend(asks, {0.1f, 9}), &own);
    EXPECT_EQ(battle.FindNearUnit(same, EnemyTeam, {0, 99}), &asks);
    // Who is immune to damage isn't chosen as an enemy, so the equally near one takes its place.
    near.mBuffStatusCounts[StatusType::ImmuneDamage] = 1;
    EXPECT_EQ(battle.FindNearEnemy(asks, {0, 99}), &same);
}

TEST_F(BattleContextTest, HitsThoseInReach) {
    auto& attacker = AddUnit(SelfTeam);
    auto &up = AddUnit(EnemyTeam, {0, 3}), &left = AddUnit(EnemyTeam, {-3, 0}), &right = AddUnit(EnemyTeam, {3, 0});
    using Units = BattleContext::Units;
    DamageRangeConfig range;
    auto hit = [&](float heading, GroupTypes groups = {EnemyTeam}, GroupType by = SelfTeam) {
        return battle.GetTargetUnits(range, &up, {}, heading, groups, by);
    };
    // Without another type the range means just the given target, and only if its group is among
    // those asked for.
    EXPECT_EQ(hit(0), Units{&up});
    EXPECT_EQ(hit(0, {SelfTeam}), Units());
    range.mDamageRangeType = DamageRangeType::Circle;
    range.mMaxRange = 5;
    EXPECT_EQ(hit(0), (Units{&up, &left, &right}));
    // With EnemyTeam as the attacking side the hits land on the SelfTeam unit, even though the
    // group asked for is called EnemyTeam.
    EXPECT_EQ(hit(0, {EnemyTeam}, EnemyTeam), Units{&attacker});
    EXPECT_EQ(hit(0, {SelfTeam, EnemyTeam}, EnemyTeam), Units{&attacker});
    range.mDamageRangeType = DamageRangeType::Sector;
    range.mAngel = 90;
    // An angle of 90 reaches 45 to each side of the heading. From 350 to the unit straight up it
    // is 10 across the full circle, so the difference has to be wrapped. With 200 the two at the
    // sides, 90 away, are in reach too.
    EXPECT_EQ(hit(350), Units{&up});
    EXPECT_EQ(hit(90), Units{&left});
    EXPECT_EQ(hit(260), Units{&right});
    range.mAngel = 200;
    EXPECT_EQ(hit(0), (Units{&up, &left, &right}));
}

TEST_F(BattleContextTest, MindsKnowTheirDistances) {
    auto data = std::make_shared<UnitDataObject>();
    data->AIData.Enable = true;
    data->AIData.FrobidType = {StatusType::MoveForbid};
    auto& unit = battle.Master().CreateChild<UnitEntity>(data);
    EXPECT_TRUE(unit.Has(StatusType::MoveForbid));
    unit.mGroupType = SelfTeam;
    auto& mind = *unit.mAIComponent;
    AICondition_TargetDist targetNear;
    AICondition_EnnemyDist enemyNear;
    AIBehaviorConfig both;
    // An empty list of conditions counts as true. With CheckAll each one must hold, without it one
    // is enough: here the missing target is true and the near enemy false.
    EXPECT_TRUE(both.IsTrue(mind));
    both.AIConditionList = {std::make_shared<AICondition_TargetNull>(), std::make_shared<AICondition_EnnemyDist>()};
    EXPECT_FALSE(targetNear.IsTrue(mind));
    EXPECT_FALSE(enemyNear.IsTrue(mind));
    EXPECT_FALSE(both.IsTrue(mind));
    both.CheckAll = false;
    EXPECT_TRUE(both.IsTrue(mind));
    // 5.5 less the radii of 1 and 0.5. That is near enough for the target's condition but not for
    // the enemy's, which holds only after the move to 4 leaves 2.5 between them.
    auto& enemy = AddUnit(EnemyTeam, {5.5f, 0});  // 4 from border to border
    mind.mTargetUnit = &enemy;
    EXPECT_TRUE(targetNear.IsTrue(mind));
    EXPECT_FALSE(enemyNear.IsTrue(mind));
    enemy.mPosition.x = 4;
    // The master is updated directly because this battle was never started.
    battle.Master().Update(BattleContext::kStep);
    EXPECT_TRUE(enemyNear.IsTrue(mind));
    // One step is enough for the mind to let go of a target that has died.
    Kill(enemy);
    battle.Master().Update(BattleContext::kStep);
    EXPECT_FALSE(mind.mTargetUnit);
}

}  // namespace TQ::Combat
