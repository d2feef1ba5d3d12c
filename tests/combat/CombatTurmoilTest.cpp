// Fights in which anything may go at any moment: whoever hears of something takes units and buffs away, begins anew or
// leaves the scene, and the fight copes. The build that finds memory faults (docs/architecture.md) sees most here.
//   COMBAT_TURMOIL_FIGHTS=1000 COMBAT_TURMOIL_SEED=2 build/tests --gtest_filter='CombatTurmoil.*'

#include <random>

#include "GameTest.h"
#include "combat/BattleContext.h"
#include "combat/BuffAbilityEntity.h"
#include "combat/UnitViewBase.h"

namespace TQ::Combat {

// Plays seeded fights and, out of the battle's own callbacks, removes units, figures and buffs or
// restarts everything. Callbacks reach Disturb through gDisturb, and what Disturb does may raise
// further callbacks, so calls nest; Check then looks at what is left after a frame.
class CombatTurmoil : public GameTest {
  protected:
    // Gives 0 to count - 1, so count must be above zero. A plain remainder of mt19937 output
    // repeats the same draws for the same seed with any standard library.
    int Draw(int count) { return int(dice() % unsigned(count)); }
    // Draws from a joined copy of both team lists, so the lists themselves stay as they are. Gives
    // null when both are empty, which Disturb turns into a new beginning.
    UnitEntity* AnyUnit() {
        auto& battle = BattleContext::Instance();
        auto units = battle.mSelfTeamList;
        units.insert(units.end(), battle.mEnemyTeamList.begin(), battle.mEnemyTeamList.end());
        return units.empty() ? nullptr : units[size_t(Draw(int(units.size())))];
    }
    // Whatever happens calls this.
    void Disturb();
    void Open() {
        ASSERT_TRUE(Engine::Instance().LoadScene("Scene/CombatDemo.scene"));
        Listen();
    }
    void Listen();
    // The scene's listeners stay; its units come anew.
    void BeginAnew() {
        auto& battle = BattleContext::Instance();
        battle.ResetBattle();
        // One time in four nothing is added after the reset, so the fight also meets a battle
        // without units.
        if (Draw(4) == 0) return;
        auto unit = LoadAsset<Prefab>("Scene/CombatDemo/Unit.prefab");
        for (std::string name : {"Alu", "Inkpipe", "Bean", "Crab", "Spitter", "Bell"}) {
            auto& view = *Instantiate(unit, battle.object)->Get<UnitViewBase>();
            view.mUnitData = LoadAsset<UnitDataObject>("Common/Data/Combat/Unit_" + name + ".asset");
            // The side is drawn for each unit by itself, so all six may land on one team and leave
            // the other empty.
            view.mGroupType = Draw(2) ? GroupType::SelfTeam : GroupType::EnemyTeam;
            view.object->SetPosition({float(Draw(6)) - 3, float(Draw(10)) - 5, 0});
        }
        if (Draw(4)) battle.StartBattle();
    }
    void Check();

    std::mt19937 dice;
    // depth counts the Disturb calls now nested, disturbed the acts over all fights, and one call
    // in odds acts.
    int depth = 0, disturbed = 0, odds = 1;
    std::shared_ptr<const BuffDataObject> buff;
};

namespace {

// Troublemaker has no pointer to the fixture, so it goes through this. It must hold something
// callable before a listener runs, as calling an empty std::function throws.
std::function<void()> gDisturb;

// On each unit: hears of all that only parts and abilities are told.
class Troublemaker : public UnitComponent, public IEventHandler {
  public:
    void Setup() {
        auto* events = mEntity->GetComponent<EventComponent>();
        for (auto& entry : EnumEntries(EventTriggerType())) events->AddListener(entry.value, *this);
    }
    void OnGameStart() override { gDisturb(); }
    void Update(double) override { gDisturb(); }
    // Disturbing while a unit is being taken away lets a second removal start inside the first.
    void OnLeave(bool) override { gDisturb(); }
    void OnDestroy() override { gDisturb(); }
    void EventHandler(EventTriggerType, const TriggerDataBase&) override { gDisturb(); }
};

// Text that is no number counts as 0 through atoi. With 0 fights the test fails at its end, since
// nothing was disturbed.
int Setting(const char* name, int usual) {
    const char* value = std::getenv(name);
    return value ? std::atoi(value) : usual;
}

}  // namespace

void CombatTurmoil::Listen() {
    auto& battle = BattleContext::Instance();
    // Looks gDisturb up at the time of the call, so listeners already added follow when the test
    // exchanges it.
    auto disturb = Always([] { gDisturb(); });
    battle.OnUnitInit.Add(Always([](UnitEntity* unit) { unit->AddComponent<Troublemaker>(); }));
    battle.OnUnitInit.Add(disturb);
    battle.OnUnitInitAfter.Add(disturb);
    battle.OnUnitDead.Add(disturb);
    battle.OnEnemyClear.Add(disturb);
    battle.OnSelfClear.Add(disturb);
    battle.OnFixedUpdate.Add(disturb);
    battle.OnContacts.Add(disturb);
    battle.OnHpChanged.Add(disturb);
}

void CombatTurmoil::Disturb() {
    // Acts nest at most four deep: the outermost starts at depth 0 and the innermost at 3. Without
    // the limit, an act whose callbacks act again could recurse without end.
    if (depth > 3 || Draw(odds)) return;
    ++depth;
    ++disturbed;
    auto* unit = AnyUnit();
    auto& battle = BattleContext::Instance();
    // Without a unit the act becomes 0, the one case that needs none. Acts 15 to 23 have no case
    // of their own, so 9 draws in 24 add a buff.
    switch (int act = Draw(24); unit ? act : 0) {
        case 0:
            BeginAnew();
            break;
        case 1:
            if (Draw(3) == 0) Open();
            break;
        case 2:
        case 3:
            unit->Destroy();
            break;
        case 4:
            if (unit->mUnitViewComponent) Destroy(unit->mUnitViewComponent->mUnitView->object);
            break;
        case 5:
        case 6:
            unit->mAttributeComponent->AddHP(-1000);
            break;
        case 7:
            unit->mLeftTime = 0.1;
            break;
        case 8:
            battle.PasueBattle();
            battle.ResumeBattle();
            break;
        case 9:
            unit->mBehaviorComponent->StopBehavior();
            break;
        case 10:
            unit->mMotionComponent->StopMove();
            break;
        case 11:
        case 12:
        case 13:
            if (!unit->mBuffList.empty()) unit->mBuffList[size_t(Draw(int(unit->mBuffList.size())))]->Destroy();
            break;
        case 14:
            if (!unit->mSkillList.empty()) unit->mSkillList[0]->Destroy();
            break;
        default:
            if (!unit->IsLeaving()) unit->AddBuff(buff, AnyUnit());
    }
    --depth;
}

void CombatTurmoil::Check() {
    auto& battle = BattleContext::Instance();
    for (auto* team : {&battle.mSelfTeamList, &battle.mEnemyTeamList})
        for (auto* unit : *team) {
            ASSERT_FALSE(unit->IsLeaving());
            // The zero checks hold just for a unit without buffs: whatever its buffs added to
            // status counts and attributes must have been taken back.
            if (!unit->mBuffList.empty()) continue;
            for (auto& [status, count] : unit->mBuffStatusCounts) ASSERT_EQ(count, 0) << EnumName(status);
            for (auto part : {AttributeType::AttackPowerAdd, AttributeType::DefenseAdd, AttributeType::MaxHPAdd})
                ASSERT_EQ(unit->mAttributeComponent->Get(part), 0) << EnumName(part);
        }
}

TEST_F(CombatTurmoil, AnythingMayGoAtAnyMoment) {
    int fights = Setting("COMBAT_TURMOIL_FIGHTS", 20), seed = Setting("COMBAT_TURMOIL_SEED", 1);
    SetContentFolder();
    // Changes much at its beginning and its end, by itself and by others that come with it.
    auto inner = std::make_shared<BuffDataObject>();
    inner->StatusType = {StatusType::MoveForbid};
    inner->AttributeModifyList = {{AttributeType::MaxHPAdd, OperatorType::Increase, 5}};
    auto outer = std::make_shared<BuffDataObject>();
    outer->DefaultContinueTime = 1;
    outer->StatusType = {StatusType::SkillForbid};
    outer->AttributeModifyList = {{AttributeType::MaxHPAdd, OperatorType::Increase, 20},
                                  {AttributeType::DefenseAdd, OperatorType::Increase, 2}};
    for (std::string name : {"Ink", "Soup", "Spikes"})
        outer->ChildBuffList.push_back(LoadAsset<BuffDataObject>("Common/Data/Combat/Buff_" + name + ".asset"));
    // The same record goes in twice, ahead of the loaded ones, so one parent brings two equal
    // children.
    outer->ChildBuffList.insert(outer->ChildBuffList.begin(), 2, inner);
    buff = outer;
    for (int fight = 0; fight < fights && !HasFatalFailure(); ++fight) {
        // Dice, odds and Random depend on seed + fight alone, so a failure can be replayed by
        // itself: fight 4 from seed 1 is the single fight of seed 5.
        SCOPED_TRACE(testing::Message() << "COMBAT_TURMOIL_FIGHTS=1 COMBAT_TURMOIL_SEED=" << seed + fight);
        dice.seed(unsigned(seed + fight));
        // Nothing is disturbed while the scene opens, so no draws are used up before the fight
        // begins.
        gDisturb = [] {};
        Start("CombatDemo");
        gDisturb = [this] { Disturb(); };
        // The remainder is taken before the shift, giving 20 to 2560: a sum of 1 gives 40, a sum
        // of 8 gives 20 again.
        odds = 20 << (seed + fight) % 8;  // in some fights much happens before the next disturbance
        Random::Instance().Seed(uint64_t(seed + fight));
        Listen();
        for (int frame = 0; frame < 600 && !HasFatalFailure(); ++frame) {
            EngineTest::Run(1 / 60.f);
            Check();
            // BeginAnew may itself leave the battle empty or not started; the next frame then
            // tries again.
            if (BattleContext::Instance().Status() != BattleStatus::Running) BeginAnew();
        }
    }
    EXPECT_GT(disturbed, 0);
    // The old function holds a pointer to this fixture, which is gone after the test.
    gDisturb = [] {};
}

}  // namespace TQ::Combat
