// Do the fights go as docs/data/balance.md promises? A Captain plays his way through the story, and with what he owns
// when he is strong enough for a fight, it is really fought. tools/fights prints how any of them go.

#include <cstdlib>
#include <filesystem>
#include <list>

#include "BattleTest.h"
#include "StaticData/StaticDungeon.h"
#include "StaticData/StaticLevel.h"
#include "battle/ship/BattleShipObjectData.h"
#include "model/Captain.h"

namespace {

namespace fs = std::filesystem;
namespace Data = StaticDataInterface;

constexpr int kLastFight = 100307;
constexpr float kEarly = 0.6f;  // of the advised power
constexpr int kMinutesADay = 60, kDays = 14;

// The player's record at some minute of the way.
struct Eve {
    int minute = 0;
    float power = 0;
    int64_t time = 0;
    std::string folder;
};

// When one player was ready for which fight, trial or challenge, and when he would have come too early.
struct Voyage {
    explicit Voyage(int luck);

    std::map<int, Eve> ready, early;
    TempFolder saves;
};

class Sailor : public Captain {
  public:
    Sailor(int luck, Voyage& voyage) : mVoyage(voyage) {
        Random::Instance().Seed(luck);
        while (!mVoyage.ready.contains(kLastFight) && mMinute < kMinutesADay * kDays) {
            if (mMinute % kMinutesADay == 0) Morning();
            SpendMinute();
            LookAhead();
            if (mMinute % kMinutesADay == 0) Sleep(23 * 3600);
        }
    }

  private:
    void LookAhead() {
        Eve eve{mMinute, RunningManager::Instance().CurFightPower(), Clock::Now(),
                fmt::format("{}/{}", mVoyage.saves.path, mMinute)};
        bool isNew = false;
        auto look = [&](int id, const Static_Level_t& row) {
            int next = User().mUnlcokLevelID;
            bool isStory = row.ChapterType == 1;
            bool isHere =
                !isStory || row.Id < next || (row.Id == next && User().mSailExplore >= float(row.LevelProgress));
            float share = eve.power / float(row.TargetAttributeScore);
            if (share >= kEarly) isNew |= mVoyage.early.emplace(id, eve).second;
            if (share >= 1 && isHere) isNew |= mVoyage.ready.emplace(id, eve).second;
        };
        for (auto& [id, row] : Data::Level->GetAllDatas())
            if (row.ChapterType != 2) look(id, row);
        for (auto* trial : Data::Dungeon->Rows()) look(trial->ID, *Data::Level->GetChapter(trial->LevelID));
        if (!isNew) return;
        User().SaveData();
        fs::copy(folder.path, eve.folder, fs::copy_options::recursive);
    }
    void TestBody() override {}

    Voyage& mVoyage;
};

Voyage::Voyage(int luck) { Sailor(luck, *this); }

struct Outcome {
    float won = 0;   // 1, or 0
    float done = 0;  // which part of its waves, or of a trial's stages
    float hull = 0;  // the least that was left
    float seconds = 0;
};

class Fight : public BattleTest {
  public:
    Fight(int id, const Eve& eve) {
        fs::copy(eve.folder, folder.path, fs::copy_options::recursive | fs::copy_options::overwrite_existing);
        Clock::SetNow(eve.time);
        language = "zh";
        EnterGame();
        auto& session = Session();
        session.mIsAutoFight = true;  // sailors use their skills as soon as they can
        auto* level = Data::Level->GetChapter(id);
        StartFight(id, !level                    ? BattleType::Dungeon
                       : level->ChapterType == 1 ? BattleType::LevelId
                                                 : BattleType::Challenge);
        float whole = Hull();
        mOutcome.hull = 1;
        for (; !FightOut(0.25f) && mOutcome.seconds < 600; mOutcome.seconds += 0.25f)
            mOutcome.hull = std::min(mOutcome.hull, Hull() / whole);
        mOutcome.won = !session.mIsGameOver;
        mOutcome.done = session.IsDamageMode()
                            ? float(session.GetCurDamageState()) / float(session.GetMaxDamageState())
                            : float(session.mCurWave - session.mIsGameOver) / float(session.mMaxWave);
    }
    Outcome mOutcome;

  private:
    void TestBody() override {}
};

TEST(BalanceTest, WhoIsReadyWinsAndBossesAskForMore) {
    Voyage voyage(1);
    for (int id : {100101, 100104, 100105, 100204, 100206, 100305, 100307}) {
        SCOPED_TRACE(id);
        auto fight = Fight(id, voyage.ready.at(id)).mOutcome;
        EXPECT_EQ(fight.won, 1);
        EXPECT_GT(fight.hull, 0.15f);
        EXPECT_GT(fight.seconds, 25);
        EXPECT_LT(fight.seconds, 120);
        bool isBoss = id == 100105 || id == 100206 || id == 100307;
        if (!isBoss) continue;
        EXPECT_LT(fight.hull, 0.85f);
        EXPECT_EQ(Fight(id, voyage.early.at(id)).mOutcome.won, 0) << "too early";
    }
}

// --- For designers

std::string Average(int id, const std::list<Voyage>& voyages, std::map<int, Eve> Voyage::*eves) {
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
    if (fights.empty())
        for (auto& [id, eve] : voyages.front().ready) fights.push_back(id);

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

}  // namespace
