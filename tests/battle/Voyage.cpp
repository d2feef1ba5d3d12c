/*
 * Plays a whole game from a seeded start and notes in the Voyage when each fight first comes
 * within reach. After each minute the power is compared with the advised one; at 60% a fight
 * counts as early, and at 100% as ready if the story has also got there. The game is saved for
 * each minute that brings something new. It ends when the last fight is ready or after 14 days.
 */
#include "Voyage.h"

#include <filesystem>

#include "StaticData/StaticChapter.h"
#include "StaticData/StaticDungeon.h"
#include "StaticData/StaticLevel.h"
#include "model/Captain.h"

namespace {

constexpr float kEarly = 0.6f;  // of the advised power
constexpr int kMinutesADay = 60, kDays = 14;

int LastFight() { return StaticDataInterface::Level->Rows().back()->Id; }

class Sailor : public Captain {
  public:
    Sailor(int luck, Voyage& voyage) : mVoyage(voyage) {
        Random::Instance().Seed(luck);
        while (!mVoyage.ready.contains(LastFight()) && mMinute < kMinutesADay * kDays) {
            if (mMinute % kMinutesADay == 0) Morning();
            SpendMinute();
            LookAhead();
            // An hour of play and 23 of sleep make up a day.
            if (mMinute % kMinutesADay == 0) Sleep(23 * 3600);
        }
    }

  private:
    void LookAhead() {
        Eve eve{mMinute, RunningManager::Instance().CurFightPower(), Clock::Now(),
                fmt::format("{}/{}", mVoyage.saves.path, mMinute)};
        bool isNew = false;
        auto look = [&](int id, const Static_Level_t& row) {
            // Beyond the last chapter the fights begin again.
            bool isThrough = User().mUnlockChapterID > StaticDataInterface::Chapter->GetLastChapter()->Id;
            // One past the last fight, so that row.Id < next holds for all of the story.
            int next = isThrough ? LastFight() + 1 : User().mUnlcokLevelID;
            bool isHere =
                !IsStory(id) || row.Id < next || (row.Id == next && User().mSailExplore >= float(row.LevelProgress));
            float share = eve.power / float(row.TargetAttributeScore);
            // emplace keeps the entry that is already there, so the first minute stays and isNew
            // is set just once for a fight.
            if (share >= kEarly) isNew |= mVoyage.early.emplace(id, eve).second;
            if (share >= 1 && isHere) isNew |= mVoyage.ready.emplace(id, eve).second;
        };
        for (auto& [id, row] : StaticDataInterface::Level->GetAllDatas())
            if (row.ChapterType != 2) look(id, row);
        for (auto* trial : StaticDataInterface::Dungeon->Rows())
            look(trial->ID, *StaticDataInterface::Level->GetChapter(trial->LevelID));
        if (!isNew) return;
        // Must come before the copy, which takes whatever the save folder holds.
        User().SaveData();
        std::filesystem::copy(folder.path, eve.folder, std::filesystem::copy_options::recursive);
    }
    void TestBody() override {}

    Voyage& mVoyage;
};

}  // namespace

// The temporary plays the voyage in its constructor; the results outlive it because it writes them
// through the reference.
Voyage::Voyage(int luck) { Sailor(luck, *this); }
