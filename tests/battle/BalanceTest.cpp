// Do the fights go as docs/data/balance.md promises? A Captain plays through the story, and with what is owned
// when it is enough for a fight, it is really fought. tools/fights prints how any of them go.

#include <algorithm>
#include <cstdlib>
#include <filesystem>
#include <list>
#include <optional>
#include <set>

#include "BattleTest.h"
#include "StaticData/StaticGunType.h"
#include "StaticData/StaticLevel.h"
#include "Voyage.h"
#include "battle/ship/BattleShipObjectData.h"
#include "model/UserModel.h"

namespace {

namespace Data = StaticDataInterface;

struct Outcome {
    float won = 0;   // 1, or 0
    float done = 0;  // which part of its waves, or of a trial's stages
    float hull = 0;  // the least that was left
    float seconds = 0;
    float alone = 0;  // which part of them she had nobody to shoot at, once the first one had come
};

// The game of that eve, about to fight.
class Morrow : public BattleTest {
  public:
    explicit Morrow(const Eve& eve) {
        using std::filesystem::copy_options;
        std::filesystem::copy(eve.folder, folder.path, copy_options::recursive | copy_options::overwrite_existing);
        Clock::SetNow(eve.time);
        language = "zh";
        EnterGame();
        Session().mIsAutoFight = true;  // sailors use their skills as soon as they can
    }

  protected:
    static void Start(int id) {
        auto* level = Data::Level->GetChapter(id);
        StartFight(id, !level ? BattleType::Dungeon : IsStory(id) ? BattleType::LevelId : BattleType::Challenge);
    }

  private:
    void TestBody() override {}
};

class Fight : public Morrow {
  public:
    Fight(int id, const Eve& eve) : Morrow(eve) {
        Start(id);
        auto& session = Session();
        float whole = Hull();
        mOutcome.hull = 1;
        float alone = 0;
        bool hasBegun = false;
        for (; !FightOut(0.25f) && mOutcome.seconds < 600; mOutcome.seconds += 0.25f) {
            mOutcome.hull = std::min(mOutcome.hull, Hull() / whole);
            bool isAlone = std::ranges::all_of(session.GetAppointCampUnitList(BattleObjectCampType::ENEMY),
                                               &BattleUnitObjectData::mIsDead);
            hasBegun |= !isAlone;
            if (hasBegun && isAlone) alone += 0.25f;
        }
        mOutcome.alone = alone / mOutcome.seconds;
        mOutcome.won = !session.mIsGameOver;
        mOutcome.done = session.IsDamageMode()
                            ? float(session.GetCurDamageState()) / float(session.GetMaxDamageState())
                            : float(session.mCurWave - session.mIsGameOver) / float(session.mMaxWave);
    }
    Outcome mOutcome;
};

TEST(BalanceTest, WhoIsReadyWinsAndBossesAskForMore) {
    Voyage voyage(2);
    std::optional<Voyage> other;  // with other luck
    const std::set<int> bosses = {100105, 100206, 100307, 100407, 100507};
    for (int id : {101, 100101, 100104, 100105, 100204, 100206, 100305, 100307, 100405, 100407, 100505, 100507}) {
        SCOPED_TRACE(id);
        auto fight = Fight(id, voyage.ready.at(id)).mOutcome;
        EXPECT_EQ(fight.won, 1);
        EXPECT_GT(fight.hull, 0.15f);
        EXPECT_GT(fight.seconds, 25);
        EXPECT_LT(fight.seconds, 120);
        EXPECT_LT(fight.alone, 0.2f);
        if (!bosses.contains(id)) continue;
        // Some have a crew that mends the hull so well that bosses are easy. Two such players would be too many.
        if (fight.hull < 0.85f && Fight(id, voyage.early.at(id)).mOutcome.won == 0) continue;
        if (!other) other.emplace(4);
        EXPECT_LT(Fight(id, other->ready.at(id)).mOutcome.hull, 0.85f);
        EXPECT_EQ(Fight(id, other->early.at(id)).mOutcome.won, 0) << "too early";
    }
}

// --- For designers

std::string Average(int id, const std::list<Voyage>& voyages, std::map<int, Eve> Voyage::* eves) {
    Outcome mean;
    float share = 1 / float(voyages.size());
    for (auto& voyage : voyages) {
        auto fight = Fight(id, (voyage.*eves).at(id)).mOutcome;
        mean.won += share * fight.won;
        mean.done += share * fight.done;
        mean.hull += share * fight.hull;
        mean.seconds += share * fight.seconds;
    }
    if (mean.won > 0.99f) return fmt::format("hull {:.0f} %, {:.0f} s", 100 * mean.hull, mean.seconds);
    return fmt::format("wins {:.0f} %, gets through {:.0f} %", 100 * mean.won, 100 * mean.done);
}

TEST(BalanceTest, DISABLED_Table) {
    std::list<Voyage> voyages;
    for (int luck = 1; luck <= 5; ++luck) voyages.emplace_back(luck);
    std::vector<int> fights;
    auto* asked = std::getenv("FIGHTS");
    for (auto text : Split(asked ? asked : "", ' '))
        if (int id; ParseText(text, id)) fights.push_back(id);
    // Whoever wins the last fight at once never gets ready for the hardest trial.
    auto isReached = [&](int id) {
        return std::ranges::all_of(voyages, [=](auto& voyage) { return voyage.ready.contains(id); });
    };
    if (fights.empty())
        for (auto& [id, eve] : voyages.front().ready)
            if (isReached(id)) fights.push_back(id);
    for (int id : fights) ASSERT_TRUE(isReached(id)) << "there is no fight " << id << " that everybody reaches";

    fmt::print("| fight | ready | too early | power | minute |\n|---|---|---|---|---|\n");
    for (int id : fights) {
        float power = 0, minute = 0;
        for (auto& voyage : voyages) {
            power += voyage.ready.at(id).power / float(voyages.size());
            minute += float(voyage.ready.at(id).minute) / float(voyages.size());
        }
        fmt::print("| {} | {} | {} | {:.0f} | {:.0f} |\n", id, Average(id, voyages, &Voyage::ready),
                   Average(id, voyages, &Voyage::early), power, minute);
        std::fflush(stdout);
    }
}

// The damage that a gun does in a minute, when it stands in all places and the ship never sinks.
class Salvo : public Morrow {
  public:
    Salvo(int id, const Eve& eve, const std::string& gun) : Morrow(eve) {
        auto& player = UserModel::Writable();
        player.AddMyGunInfo(gun, 0);
        player.mMyGunInfos[gun].gunAptitude = 50;
        for (auto& [place, info] : player.mGunSlotInfos) info.gunID = gun;
        Start(id);
        Session().mBattleShipObjectData->SetAbility(AttributeType::MaxHp, 1e9f);
        SetHull(1e9f);
        for (int i = 0; i < 600; ++i) {
            // What these enemies ward off of so weak a ship, a shot would lack for the next ones.
            Session().ForEachUnit([](auto& unit) { unit.SetAbility(AttributeType::CommonDamageReduce, 0); });
            Run(0.1f);
        }
        mDamage = Session().mDpsParameters[Data::GunType->GetGunTypeData(gun)->SkillMod].mNum;
    }
    float mDamage = 0;
};

TEST(BalanceTest, DISABLED_Guns) {
    constexpr int crowd = 100306, boss = 203;  // they outlive a ship of the second sea
    Voyage voyage(1);
    auto& eve = voyage.ready.at(100204);
    std::vector<std::pair<std::string, int>> guns;
    {
        Morrow tables(eve);
        for (auto* gun : Data::GunType->Rows()) guns.emplace_back(gun->ID, gun->Quality);
    }
    fmt::print("| gun | quality | against many | against a boss |\n|---|---|---|---|\n");
    for (auto& [gun, quality] : guns) {
        float many = Salvo(crowd, eve, gun).mDamage;  // one game at a time
        float one = Salvo(boss, eve, gun).mDamage;
        fmt::print("| {} | {} | {:.0f} | {:.0f} |\n", gun, quality, many, one);
    }
}

}  // namespace
