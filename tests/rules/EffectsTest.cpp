// Whatever the game sells or shows an effect of changes what the ship can do, and by as much as it says.

#include <cmath>
#include <regex>

#include "StaticData/StaticChapter.h"
#include "StaticData/StaticDrift.h"
#include "StaticData/StaticFleetBuild.h"
#include "StaticData/StaticFleetShip.h"
#include "StaticData/StaticFleetSkin.h"
#include "StaticData/StaticFleetTech.h"
#include "StaticData/StaticGunAptitudeScore.h"
#include "StaticData/StaticGunTechnology.h"
#include "StaticData/StaticGunType.h"
#include "StaticData/StaticHero.h"
#include "StaticData/StaticJob.h"
#include "StaticData/StaticProp.h"
#include "StaticData/StaticShipBuild.h"
#include "StaticData/StaticShipPart.h"
#include "StaticData/StaticShipPartSampleLevel.h"
#include "StaticData/StaticShipPartSuit.h"
#include "StaticData/StaticSkill.h"
#include "StaticData/StaticTreasure.h"
#include "actions/Goods.h"
#include "battle/ship/BattleTurretObjectData.h"
#include "core/Utils/Parse.h"
#include "model/PlayerTest.h"
#include "rules/BattleData.h"
#include "rules/Cabins.h"
#include "rules/Fleet.h"
#include "rules/Goods.h"
#include "rules/Guns.h"
#include "rules/Numbers.h"
#include "rules/OffLine.h"
#include "rules/Power.h"
#include "rules/SailRoute.h"

namespace {

using enum AttributeType;
using namespace StaticDataInterface;
using Figures = std::map<std::string, float>;

// Takes a look at the ship or at a gun, gives it one thing from the static tables, looks again and
// compares what moved with the numbers that the thing's text or row promises. Expect does this and
// notes a mismatch instead of stopping, so one run of a test names the failing rows together. The
// tests on the order of a gun's grades and on the overseer compare the results directly, without
// Expect.
class EffectsTest : public PlayerTest {
  protected:
    // Sailor 1 stands on a deck of level 0 because Ship reads his figures from the battle data
    // with at(1), which throws if he isn't there. Chapter 5 matches the one whose fish Ship looks
    // up.
    EffectsTest() {
        User().mUnlockChapterID = 5;
        User().mMyHeroInfos[1] = MyHeroInfo{{1, "Hero1001_1", 1}};
        User().mShipBuildInfos = {{ShipBuildType::Deck, {ShipBuildType::Deck, 0, {}, {1}}}};
        // The emplace succeeds just for the first gun of a type, so the player owns one gun per
        // type, at aptitude 50. Gun looks up the aptitude with at, so a gun must be owned before
        // it is measured.
        for (auto* gun : StaticDataInterface::GunType->Rows())
            if (mGuns.emplace(gun->GunType, gun->ID).second) User().mMyGunInfos[gun->ID] = MyGunInfo{{gun->ID, 50}};
    }
    // The fixture dies before its test is over, so a failure here still counts for that test.
    ~EffectsTest() override { EXPECT_EQ(mFaults, ""); }

    static void Refresh() { RunningManager::Instance().InitShipAttribute(); }
    // To the ship alone, whoever it comes from.
    static void Add(const std::vector<int>& types, const std::vector<float>& values) {
        auto& session = RunningManager::Instance();
        // With fewer values than types, at throws instead of adding a wrong number.
        for (size_t i = 0; i < types.size(); ++i) session.mShipAttributes[AttributeType(types[i])] += values.at(i);
        // A key holds the attribute in front of its last two digits: 700503 / 100 gives 7005. The
        // totals are worked out again from the parts, since a changed part alone would leave the
        // stored total as it was.
        for (auto& [part, value] : session.mShipAttributes) {
            auto type = AttributeType(int(part) / 100);
            session.mShipFinialAttribute[type] = GameFunction::GetAttributeMaxValue(type, session.mShipAttributes);
        }
    }
    // Takes the lists as the tables write them: "101;102" with "1;5" adds 1 to the first and 5 to
    // the second.
    static void Add(std::string_view types, std::string_view values) {
        Add(Utils::ParseIntStrings(types, ';'), Utils::ParseFloatStrings(values, ';'));
    }

    static Figures Ship();
    static Figures Gun(const std::string& id);
    static std::vector<float> Numbers(const std::string& text);

    // Each of the numbers stands for points or percent, and nothing else may change.
    template <class Look, class Give>
    void Expect(const std::string& name, const std::vector<float>& promised, Look&& look, Give&& give) {
        // Clears what an earlier case added to the session, so that the first look starts from the
        // player's data alone.
        Refresh();
        Figures before = look();
        give();
        // A number moves from open to kept once a figure has met it. What is still open at the end
        // was promised but not given.
        std::vector<float> open = promised, kept;
        bool isAllPromised = true;
        std::string changes;
        for (auto& [figure, now] : look()) {
            // The sign is dropped, so "20" in a text fits a cut of 20 as well as a gain. A figure
            // that goes from 50 to 60 moved by 10 points or 20 percent, and either number would
            // do. From 0 the percentage is infinite, so there just the points can match.
            float points = std::abs(now - before[figure]), percent = 100 * points / std::abs(before[figure]);
            if (points < 0.001f) continue;
            changes += fmt::format(", {} {:+g}", figure, now - before[figure]);
            auto isMeant = [=](float number) {
                return std::abs(points - number) < 0.1f || std::abs(percent - number) < 0.1f;
            };
            // A figure uses up at most one open number, so a text that says 10 twice needs two
            // figures to move by 10.
            if (auto number = std::ranges::find_if(open, isMeant); number != open.end()) {
                kept.push_back(*number);
                open.erase(number);
            } else if (std::ranges::none_of(kept, isMeant)) {  // it may stand for two figures
                // The loop goes on after a change that nobody promised, so that the message lists
                // the other changes too.
                isAllPromised = false;
            }
        }
        // With nothing promised, open is empty from the start and a single change is enough for a
        // fault. The tests use this for guns that an effect must leave alone.
        if (!isAllPromised || !open.empty())
            mFaults += fmt::format("{} says {}{}\n", name, fmt::join(promised, " and "),
                                   changes.empty() ? ", but nothing changes" : changes);
    }

    std::map<int, std::string> mGuns;  // one of each type

  private:
    // One line per mismatch, gathered by Expect and checked when the fixture is destroyed.
    std::string mFaults;
};

// What she can do, as the game asks for it. Shares are in percent.
Figures EffectsTest::Ship() {
    // Reads the session's totals, which Refresh and Add bring up to date. The battle data below is
    // built anew at each look, so it follows them as well.
    auto own = [](AttributeType type) { return RunningManager::Instance().GetShipAttribute(type); };
    auto fight = GameFunction::GetBattleData(100101, BattleType::LevelId);
    auto& ship = fight.shipAttributes;
    auto& sailor = fight.heroDataInfos.at(1).attributes;
    // "guns" divides two attacks of the same gun, level and aptitude that differ in the last flag
    // alone. The gun's own strength cancels out and a percentage is left.
    Figures figures = {
        {"hull", ship.at(MaxHp)},
        {"damage avoided", 100 * ship.at(CommonDamageReduce)},
        {"leak", ship.at(RecoveHP)},
        {"powder", ship.at(CarryGunPower)},
        {"guns",
         100 * GameFunction::GetGunAttack("G1001", 1, 50, false) / GameFunction::GetGunAttack("G1001", 1, 50, true)},
        {"skills", 100 * sailor.at(Attack)},
        {"first skill", 100 * sailor.at(StartCoolDownReduce)},
        {"next skill", 100 * sailor.at(CoolDownReduce)},
        {"hold", own(ShipCapacity)},
        {"discovery", float(GameFunction::GetExplorReward(1)->count)},
        {"salvage", 100 * own(SalvageGain)},
        {"drifting goods", 100 * own(DriftingObjectRefreshGain)},
        {"reloading", own(CrewShipLoadingSpeed)},
        {"steering", own(RudderClickAddEnergy)},
        {"cooking", own(CrewMembersIncreaseTheChargingValueOfCooking)},
        {"sorting", own(CrewToIncreaseTheDecompositionTableValue)},
        {"fishing", own(FishTime)},
    };
    // These are the fish of the chapter that the constructor unlocks. Should several have AddType
    // 2, the last one gives the figure.
    for (auto& id : Utils::ParseStrings(Chapter->GetChapter(5)->FishIDs, ';'))
        if (Drift->GetDrift(id)->AddType == 2)
            figures["fish"] = float(GameFunction::GetDriftGoodsInfo(id, ShipBuildType::Fishing).at(0).count);
    for (int prop : {1, 2, 3}) figures[fmt::format("income {}", prop)] = GameFunction::GetOnceReward(prop);
    // The yield is a share and becomes percent, while the time stays in its own unit, so that both
    // compare with the numbers in the texts.
    for (auto house : {ShipBuildType::AnimalHouse, ShipBuildType::PlantHouse, ShipBuildType::TreasureHouse}) {
        figures[fmt::format("yield {}", int(house))] = 100 * GameFunction::GetCabinCollectionOutPutAddition(house);
        figures[fmt::format("time {}", int(house))] = GameFunction::GetCabinCollectionNeedTimeAddtion(house);
    }
    return figures;
}

// As it stands on deck, without what the ship adds to all guns alike.
Figures EffectsTest::Gun(const std::string& id) {
    // Replaces whatever was mounted, so that slot 1 with this gun at level 20 is the one read from
    // the battle data below.
    User().mGunSlotInfos = {{1, {1, 20, id}}};
    BattleTurretObjectData gun;
    gun.InitByGunBattleData(GameFunction::GetBattleData(100101, BattleType::LevelId).gunDataInfos.at(1));
    // Stays 0 if the card names no special attribute; of several, the last one counts. As it is a
    // figure like the rest, the card has to change by a promised number too.
    float onCard = 0;
    for (auto& [label, special] : GameFunction::GetGunSpecailAttrName(id)) onCard = special.attributeValue;
    // Damage is divided by the gun's attack at the same level and aptitude. A higher aptitude
    // therefore doesn't show here by itself, just what comes on top of it.
    return {{"on her card", onCard},
            {"damage", 100 * gun.Ability(Attack) /
                           GameFunction::GetGunAttack(id, 20, User().mMyGunInfos.at(id).gunAptitude, false)},
            {"reload", gun.Ability(GunCoolCD)},
            {"critical", 100 * gun.Ability(CritProbability)},
            {"shots", gun.Ability(BulletCreateNumAddition)},
            {"range", 100 * gun.Ability(BulletShapeAddition)},
            {"leaps", gun.Ability(BulletContagionNumAddition)}};
}

std::vector<float> EffectsTest::Numbers(const std::string& text) {
    // Finds digits without their sign, which suits Expect: "-12.5% for 3 s" gives 12.5 and 3. A
    // digit in a text that stands for no effect would be taken for a promise as well.
    static const std::regex number("[0-9]+(\\.[0-9]+)?");
    std::vector<float> numbers;
    for (std::sregex_iterator i(text.begin(), text.end(), number), end; i != end; ++i)
        numbers.push_back(std::stof(i->str()));
    return numbers;
}

TEST_F(EffectsTest, Treasures) {
    for (auto* row : Treasure->Rows())
        for (int level : {1, 5})
            Expect(row->ID, Numbers(Treasure->GetTreasureDes(row->ID, level)), Ship, [&] {
                // The treasure is taken away right after Refresh has counted it. The second look
                // still finds its effect in the session, and the next case starts without it.
                User().mTreasureInfos = {{row->ID, {row->ID, level}}};
                Refresh();
                User().mTreasureInfos.clear();
            });
}

TEST_F(EffectsTest, PartsSetsAndTheirSum) {
    // The tables hold shares, so a part with 0.05 must move a figure by 5.
    for (auto* row : ShipPart->Rows())
        Expect(row->ID, {row->AttributeValue * 100}, Ship, [&] { Add({row->AttributeType}, {row->AttributeValue}); });
    // The values of a set are steps of one attribute and are tried one at a time, each against the
    // number at its place in the text. A second type in the row would make Add throw, as it gets a
    // single value.
    for (auto* row : ShipPartSuit->Rows()) {
        auto values = Utils::ParseFloatStrings(row->AttributeValue, ';');
        auto shown = Numbers(row->Des);
        // Without this, shown[i] could read past the end below.
        ASSERT_EQ(shown.size(), values.size());
        for (size_t i = 0; i < values.size(); ++i)
            Expect(row->Name, {shown[i]}, Ship, [&] { Add(row->AttributeType, fmt::to_string(values[i])); });
    }
    // The values are added together but just the first is promised. The other attributes pass if
    // they move by the same number, as one number may stand for several figures.
    for (auto* row : ShipPartSampleLevel->Rows())
        if (row->QualityLevel > 0)
            Expect("sum", {Utils::ParseFloatStrings(row->AttributeValue, ';').at(0) * 100}, Ship,
                   [&] { Add(row->AttributeType, row->AttributeValue); });
}

TEST_F(EffectsTest, FacilitiesAndRooms) {
    auto old = User().mShipBuildInfos;
    for (auto& row : ShipBuild->GetAllDatas()) {
        if (row.Level == 0) continue;
        std::vector<float> shown;
        // A whole value is taken as points and a broken one as a share: -30 becomes 30 and 0.15
        // becomes 15.
        for (float value : row.AttributeValues)
            shown.push_back(std::abs(value == std::floor(value) ? value : value * 100));
        if (row.BuildPageType == 3) shown = Numbers(row.Des);
        Expect(fmt::format("{} {}", row.Name, row.Level), shown, Ship, [&] {
            // Changes the room in place, so the deck keeps its sailor. The room starts from level
            // 0 or from not being there, hence the numbers are the whole effect of the level and
            // not the step from the one before.
            auto& room = User().mShipBuildInfos[ShipBuildType(row.BuildTypeId)];
            room.buildTypeID = ShipBuildType(row.BuildTypeId), room.buildLevel = row.Level;
            Refresh();
        });
        // Put back after Expect and not inside the giving step, so that the second look still sees
        // the room.
        User().mShipBuildInfos = old;
    }
}

// A sailor's abilities, of which the rooms tell percent and seconds.
TEST_F(EffectsTest, Abilities) {
    for (auto& room : ShipBuild->GetAllDatas()) {
        // Level 1 is enough, as the job is the same question at each level of a room; rooms
        // without a place for a sailor are passed over.
        auto* job = room.Level == 1 && room.HeroSlotCount > 0 ? Job->GetJobData(room.Job) : nullptr;
        auto types = Utils::ParseIntStrings(job ? job->CrucialATT : "", ';');
        auto gains = Utils::ParseFloatStrings(job ? job->Gain : "", ';');
        for (size_t i = 0; i < types.size(); ++i) {
            // What a sailor with 20 points of ability gives: a gain of 0.01 a point makes 0.2,
            // shown as 20 percent.
            float gain = 20 * gains.at(i);
            // The first attribute of a job is a share, and on deck the later ones are too.
            // Elsewhere the later ones are compared as they are.
            bool isShare = i == 0 || room.BuildTypeId == int(ShipBuildType::Deck);
            Expect(job->JobName, {isShare ? 100 * gain : gain}, Ship, [&] { Add({types[i]}, {gain}); });
        }
    }
}

TEST_F(EffectsTest, SkinsAndBoats) {
    for (auto* row : FleetSkin->Rows())
        for (int level : {1, 3})
            Expect(row->ID, {GameFunction::GetSkinAddAttribute(row->ID, level)}, Ship, [&] {
                // The skin is dropped again once Refresh has counted it, as with the treasures.
                User().mFleetSkinInfo[row->ID].level = level;
                Refresh();
                User().mFleetSkinInfo.clear();
            });
    for (auto* row : FleetShip->Rows()) {
        // Set anew for each boat, so that none finds the berth taken by the one before.
        User().mFleetSlotInfos = {{1, {1}}};  // a berth, which adds nothing to what she does anyway
        Expect(row->ID, Numbers(Skill->GetSkillByID(row->Skill)->SkillDes), Ship, [&] {
            User().AddFleetShip(row->ID);
            Refresh();
            User().mFleetShipInfos.clear();
        });
    }
}

TEST_F(EffectsTest, Privileges) {
    constexpr int workShip = 10101;
    User().mFleetSlotInfos[workShip].slotId = workShip;
    // These figures lie outside Ship. The gold is measured by handing out 1000 and reading the
    // count that comes back: a quarter more would read 1250, which is 25 percent.
    auto look = [] {
        auto gold = ApiHelper::UpdateGoods(GoodsType::Props, "Gold", 1000, PropChannelType::None);
        return Figures{{"hours away", float(GameFunction::GetMaxOffLineTime())},
                       {"ships built at once", float(GameFunction::GetFleetBuildMaxCount())},
                       {"time for a ship", float(GameFunction::GetFleetSlotUplevelRealTime(workShip, 2))},
                       {"gold", float(gold.at(0).count)}};
    };
    // A privilege stays with the player when the next one is tried. It is then part of the first
    // look too and doesn't count as a change.
    for (auto* id : {"VipOfflineUp", "BuildQueueUp", "VipBuildTimeDown", "VipResourceUp"})
        Expect(id, Numbers(StaticDataInterface::Props->GetProps(id)->Des), look, [&] { User().UpdateProps(id, 1); });
}

TEST_F(EffectsTest, SecondSkillsOfSailors) {
    constexpr int fleet = 15;
    for (auto* row : Skill->Rows()) {
        if (row->AttributeType.empty() || row->Career == fleet) continue;
        auto* hero = Hero->FirstWhere([&](auto& hero) { return hero.Skill2 == row->SkillID; });
        // The sailor has to work in a room of the skill's career for the skill to be tried on a
        // gun.
        auto* room = ShipBuild->FirstWhere([&](auto& room) { return room.Job == row->Career && room.Level == 1; });
        ASSERT_TRUE(hero && room) << row->SkillID;
        // Skills with GunType 0 work on the ship, so their attributes are added directly and no
        // sailor is posted.
        if (row->GunType == 0) {
            Expect(row->SkillID, Numbers(row->SkillDes), Ship, [&] { Add(row->AttributeType, row->AttributeValue); });
            continue;
        }
        for (auto& [type, gun] : mGuns) {
            // -1 means guns of all types. A gun of another type is tried as well and must not
            // change.
            bool isMeant = row->GunType == -1 || row->GunType == type;
            // The same sailor in his "_1" form is there for the first look, so what he does in
            // either form cancels out.
            User().mMyHeroInfos[1].heroID = hero->HeroTypeID + "_1";
            User().mShipBuildInfos[ShipBuildType(room->BuildTypeId)] = {ShipBuildType(room->BuildTypeId), 1, {}, {1}};
            Expect(
                row->SkillID, isMeant ? Numbers(row->SkillDes) : std::vector<float>(), [&] { return Gun(gun); },
                [&] { User().mMyHeroInfos[1].heroID = hero->ID; });
        }
    }
}

TEST_F(EffectsTest, GradesOfGuns) {
    for (auto* row : GunTechnology->Rows()) {
        // The reference lets the giving step below raise the aptitude of this very entry.
        auto& own = User().mMyGunInfos[row->GunId] = MyGunInfo{{row->GunId, 1}};
        auto* gun = StaticDataInterface::GunType->GetGunTypeData(row->GunId);
        auto* grade = GunAptitudeScore->Find(row->UnlockGunAptitudeScoreID);
        auto shown = Numbers(row->Des);
        // The lowest grade changes no figure. Its text tells how many of the gun can be mounted.
        if (grade->Stage == 0)
            EXPECT_EQ(shown, std::vector<float>{float(GameFunction::GetGunMountLimit(row->GunId))}) << row->GunId;
        else
            Expect(
                row->GunId, shown, [&] { return Gun(row->GunId); },
                [&] { own.gunAptitude = int(std::ceil(grade->Stage * float(gun->MaxAptitude))); });
    }
}

// Besides the aptitude, which counts by itself. What an earlier one gave stays: the gun's page shows it lit.
TEST_F(EffectsTest, EachGradeOfAGunDoesMoreThanTheLast) {
    // The rows of GunAptitudeScore have to come in rising order, as each grade is compared with
    // the one just before it.
    for (auto* gun : StaticDataInterface::GunType->Rows()) {
        float last = 0;
        Figures before;
        for (auto* grade : GunAptitudeScore->Rows()) {
            // The smallest whole aptitude that reaches the grade: half of 25 is 12.5 and becomes
            // 13. A stage of 0 would give 0 and is lifted to 1.
            int aptitude = std::max(int(std::ceil(grade->Stage * float(gun->MaxAptitude))), 1);
            User().mMyGunInfos[gun->ID] = MyGunInfo{{gun->ID, aptitude}};
            auto now = Gun(gun->ID);
            // Puts the figures into one number for damage over time. With damage 100, a critical
            // chance of 20 percent, a CritMultiply of 1.5 and a reload of 2, force is 100 * 1.3 /
            // 2 = 65.
            float shots = float(std::max(gun->BulletCreateNumTest, 1)) + now["shots"],
                  hits = float(1 + gun->BulletContagionNumTest) + now["leaps"],
                  force = now["damage"] * (1 + now["critical"] / 100 * gun->CritMultiply) / now["reload"];
            float effect = shots * hits * force * now["range"];
            EXPECT_GT(effect, last) << gun->Name << " " << grade->Name;
            last = effect;
            // A shorter reload is better, so its sign is turned and "not less than before" fits
            // all the figures. This has to come after force has used the real value.
            now["reload"] *= -1;
            for (auto& [figure, value] : before) EXPECT_GT(now[figure] + 0.001f, value) << gun->Name << " " << figure;
            before = now;
        }
    }
}

TEST_F(EffectsTest, WhoOverseesTheWorkShips) {
    constexpr int overseer = 11101;
    for (auto* row : FleetBuild->Rows()) {
        if (row->BuildType != int(FleetShipKind::Work)) continue;
        auto look = [=] { return float(GameFunction::GetFleetProduceCount(row->SlotId, true, true)); };
        // Sets up the work ship at the row's level, with the overseer's slot beside it but nobody
        // on watch yet.
        User().mFleetSlotInfos = {{row->SlotId, {row->SlotId, row->Level}}, {overseer, {overseer, 1}}};
        float before = look();
        EXPECT_EQ(before > 0, row->Level > 0) << row->Name << " works before she is built";
        // Pending means that the watch is running, and the bonus counts just then.
        User().mFleetSlotInfos.at(overseer).supervisorInfo = {overseer, 0, 1, 600, 600, TaskStatus::Pending};
        float bonus = GameFunction::GetFleetSupervisorEffectAttribute();
        EXPECT_GT(bonus, 0);
        // Leaves 2 percent for rounding. At level 0 both sides are 0 and so is the tolerance, so
        // an overseer must not make an unbuilt ship produce.
        EXPECT_NEAR(look(), before * (1 + bonus), 0.02f * before) << row->Name << " " << row->Level;
    }
}

// Research adds to what is there, and not to more than it says.
TEST_F(EffectsTest, Research) {
    User().mShipBuildInfos[ShipBuildType::WarRoom] = {ShipBuildType::WarRoom, 6};
    for (auto* row : FleetTech->Rows())
        for (auto& [type, gun] : mGuns) {
            // Research of level 0, or for another type of gun, is tried too and must change
            // nothing.
            bool isMeant = row->TechLevel > 0 && (row->GunType <= 0 || row->GunType == type);  // 0: the ship's own
            float shown = Utils::FloatParseByString(row->AttributeValue) * 100;
            auto look = [&] {
                auto figures = Ship();
                // The names of the two sets of figures must stay different, because merge drops a
                // figure whose name is already there.
                figures.merge(Gun(gun));
                return figures;
            };
            Expect(row->TechID, isMeant ? std::vector{shown} : std::vector<float>(), look, [&] {
                User().mFleetSlotInfos[1].technologyInfos[row->TechID] = {1, row->TechID, row->TechLevel};
                Refresh();
            });
            // Cleared after Expect, so that the research is still in place for the second look.
            User().mFleetSlotInfos.clear();
        }
}

}  // namespace
