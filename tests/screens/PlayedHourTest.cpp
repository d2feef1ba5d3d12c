// The real game, played from its first start by somebody who follows the lessons, does what the quests ask, buys what
// has a red dot and fights when the chart says that the ship is strong enough. Each part goes on from the save of the
// one before it. Nothing is given to the player and nothing is skipped: whoever gets stuck here has found a dead end.
//
// With PLAYED_HOUR_PICTURES=FOLDER it also saves a picture of each minute and each new screen.

#include <filesystem>
#include <fstream>
#include <iostream>
#include <set>

#include "NewPlayer.h"
#include "StaticData/StaticLevel.h"
#include "StaticData/StaticTask.h"
#include "battle/BattleManager.h"
#include "engine/controls/Text.h"
#include "engine/input/Input.h"
#include "engine/input/Reach.h"
#include "engine/object/Object.h"
#include "model/RunningManager.h"
#include "rules/SailRoute.h"
#include "ui/DialogManager.h"

namespace fs = std::filesystem;

namespace {

// How screens are answered: the first of these that can be tapped. What costs something comes before what leaves.
constexpr const char* kAnswers[] = {
    "PopComponent/ok",
    "CollectionShowDialog/ok",
    "ShowRewardPropsDialog/ok",
    "SturdyCrewDialog/Close",
    "TenLotteriesDialog/ok",
    "GetNweGunDialog/Close",
    "GunStrengthenDialog/Close",
    "NewListDialog/Close",
    "OffLineDialog/reward1",
    "ChapterEndDialog/OneReward",
    "ChapterEndDialog/Leave",
    "NewDiscoveriesDialog/Open",
    "NewDiscoveriesDialog/Issue",
    "ChallengeDialog/Challenge",
    "SailEventEntryDialog/startEvent",
    "SalvageClearDialog/GoOn",
    "VoyageSettlementDialog/GetRewardBtn",
    "VoyageSettlementDialog/ButtonClick",
    "PuzzleDialog/begin",
    "PuzzleDialog/ad",
    "TribeDialog/goldBuy",
    "EventDialog/disagree",
    "DiscoveryRewardDialog/Close",
    "MainTaskDialog/Receive",
    "BuildShipUpStageDialog/promote",
    "BuyGunDialog/gun1/get",
    "GoOnSail",
    // and out
    "TradeDialog/GoOn",
    "MarketDialog/GoOn",
    "PubDialog/GoOn",
    "AltarDialog/GoOn",
    "TribeDialog/GoOn",
    "MyHerosDialog/CloseBtn",
};
// What is done where a quest leads, in the order of the taps.
constexpr const char* kWork[] = {
    "CabinBuildOneDialog/OneGet",  "CollectionBuildDialog/UpLv", "CollectionBuildDialog/StartBtn",
    "CollectionBuildDialog/close", "QuickBuildDialog/UpLv",      "BuildShipDialog/upgrade",
    "GunDialog/upgrade",           "MyHerosDialog/UpLv",         "BuyGunDialog/enter",
    "TreasureDialog/hunt",         "TreasureDialog/raise",        "ShopDialog/hero1",
};
constexpr const char* kWaysOut[] = {"close", "Close", "GoOn", "mask"};

class PlayedHour : public NewPlayer {
  protected:
    // `part` counts from 1.
    void Continue(int part);
    void TearDown() override;

    // Plays until that is so; it must not take longer.
    template <class F>
    void PlayUntil(F&& isSo, float minutes) {
        if (HasFatalFailure()) return;
        for (float end = Time() + minutes * 60; !isSo();) {
            ASSERT_LT(Time(), end) << Situation();
            Act();
            ASSERT_FALSE(HasFailure()) << Situation();
        }
    }

  private:
    static fs::path SaveAfter(int part) {
        return fs::canonical("/proc/self/exe").parent_path() / "played-hour" / std::to_string(part);
    }
    // Seconds played in this part.
    float Time() const { return float(Clock::Now() - mStart) / 1000; }
    void Act();
    void Wait(float seconds);
    void Note(const std::string& what);
    void SavePicture(const std::string& name);
    std::string Situation() const;

    // Taps it if a finger can reach it.
    bool Tap(const std::string& path);
    bool AnswerScreen();
    bool LeaveScreen();
    void Fight();
    bool BuildUp();
    bool RaiseGuns();
    bool TrainCrew();
    bool DoTask();
    bool StartFight();
    bool UseCompass();
    bool Forge();

    int mPart = 0;
    int64_t mStart = 0;
    float mIdle = 0;                      // seconds for which there was nothing to do
    float mStuck = 0;                     // … for which a screen could not be left
    std::map<std::string, float> mLater;  // what was in vain, and when to try again
    std::string mLastTap;
    int mSameTaps = 0;
    std::set<std::string> mSeen;  // screens and lessons with a picture
    std::vector<std::string> mNotes;
};

// --- The parts

void PlayedHour::Continue(int part) {
    mPart = part;
    fs::remove_all(SaveAfter(part));
    isDrawn = std::getenv("PLAYED_HOUR_PICTURES");
    if (part > 1) {
        ASSERT_TRUE(fs::exists(SaveAfter(part - 1))) << "the part before this one failed";
        ContinueFrom(SaveAfter(part - 1));
    }
    EnterGame();
    mStart = Clock::Now();
}

void PlayedHour::TearDown() {
    if (!game) return;
    Note("end");
    for (auto& note : mNotes) std::cout << note << "\n";
    game.reset();
    if (HasFailure()) return;
    std::ofstream(folder.path + "/now") << Clock::Now();
    fs::create_directories(SaveAfter(mPart));
    fs::copy(folder.path, SaveAfter(mPart), fs::copy_options::recursive);
}

void PlayedHour::Wait(float seconds) {
    int minute = int(Time() / 60);
    Run(seconds);
    if (int(Time() / 60) > minute) SavePicture(fmt::format("minute{:02}", minute + 1));
}

void PlayedHour::Note(const std::string& what) {
    mNotes.push_back(fmt::format("{:02}:{:02} {:<48} gold {} wood {} food {} power {:.0f} explored {:.0f} fight {} {}",
                                 int(Time()) / 60, int(Time()) % 60, what, Player().PropCount("Gold"),
                                 Player().PropCount("Wood"), Player().PropCount("Food"),
                                 RunningManager::Instance().CurFightPower(), Player().mSailExplore,
                                 Player().mUnlcokLevelID, Player().mMainTaskID));
}

void PlayedHour::SavePicture(const std::string& name) {
    auto* pictures = std::getenv("PLAYED_HOUR_PICTURES");
    if (pictures) game->SavePicture(fmt::format("{}/{}-{}.png", pictures, mPart, name));
}

std::string PlayedHour::Situation() const {
    return fmt::format("after {:.0f} s, lesson \"{}\", screens: {}, last tap: {} x{}", Time(), Step(), Screens(),
                       mLastTap, mSameTaps);
}

// --- What a player does next

void PlayedHour::Act() {
    std::string step = Step();
    if (!step.empty() && mSeen.insert(step).second) SavePicture(step);
    if (DoAsTold()) {
        Note("lesson " + step);
        return;
    }
    if (!BattleManager::Instance().mIsSail) return Fight();
    if (AnswerScreen()) return;
    if (DialogManager::Instance().IsDialogExist()) {
        mStuck = LeaveScreen() ? 0 : mStuck + 0.5f;
        ASSERT_LT(mStuck, 30) << "no way out";
        return Wait(0.5f);
    }
    mStuck = 0;
    if (mLater["goods"] <= Time()) {
        mLater["goods"] = Time() + 5;
        if (Tap("GoldComponent/Click")) return;
    }
    if (mLater["work"] <= Time()) {
        mLater["work"] = Time() + 2;
        if (Tap("mShipEventComponent")) return;
    }
    for (auto errand : {&PlayedHour::DoTask, &PlayedHour::BuildUp, &PlayedHour::RaiseGuns, &PlayedHour::TrainCrew,
                        &PlayedHour::Forge, &PlayedHour::StartFight, &PlayedHour::UseCompass})
        if ((this->*errand)()) {
            mIdle = 0;
            return;
        }
    Wait(1);
    mIdle += 1;
    ASSERT_LT(mIdle, 240) << "nothing to do";
}

bool PlayedHour::Tap(const std::string& path) {
    auto* control = Game::Find(path);
    while (control && !control->Get<PointerTarget>()) control = control->Parent();  // around a mark
    if (!control || !IsReachable(*control)) return false;
    mSameTaps = path == mLastTap ? mSameTaps + 1 : 0;
    mLastTap = path;
    EXPECT_TRUE(mSameTaps < 40 || path.find("Dialog") == path.npos) << path << " does nothing";
    TapAt(Input::PixelOf(*control));
    std::string screen = path.substr(0, path.find('/'));
    if (screen.ends_with("Dialog") && mSeen.insert(screen).second) SavePicture(screen);
    if (screen != "GoldComponent" && screen != "mShipEventComponent") Note(path);
    Wait(1);
    return true;
}

bool PlayedHour::AnswerScreen() {
    if (Tap("TreasureChooseOnceDialog/ButtonClick")) return Tap("TreasureChooseOnceDialog/choose");
    return std::ranges::any_of(kAnswers, [this](auto* answer) { return Tap(answer); });
}

bool PlayedHour::LeaveScreen() {
    auto* dialog = DialogManager::Instance().GetTopDialog();
    if (!dialog) return false;
    return std::ranges::any_of(kWaysOut, [&](auto* way) { return Tap(dialog->object->name + "/" + way); });
}

void PlayedHour::Fight() {
    if (IsShown("ChapterEndDialog/Leave")) mLater["fight"] = Time() + 180;  // something has to change first
    if (!Tap("mHud/mImageCanUse") && !AnswerScreen()) Wait(0.5f);
}

// --- Errands

// Takes its reward, or goes where it is done.
bool PlayedHour::DoTask() {
    bool isCompleted = Player().mMainTaskStatus == TaskStatus::Completed;
    if ((!isCompleted && mLater["task"] > Time()) || !Tap("MainTask")) return false;
    if (isCompleted) return true;
    mLater["task"] = Time() + 45;
    if (Tap("MainTaskDialog/Go")) {
        auto* task = StaticDataInterface::Task->GetTask(Player().mMainTaskID);
        Tap(fmt::format("CabinBuildOneDialog/{}_1", task->CompleteCondition));
        for (auto* work : kWork) Tap(work);
    }
    return true;
}

bool PlayedHour::BuildUp() {
    if (mLater["build"] > Time() || !Tap("QuickBuild")) return false;
    if (Tap("QuickBuildDialog/UpLv")) {
        if (!IsShown("QuickBuildDialog")) return true;
        mLater["build"] = Time() + 20;
        Tap("QuickBuildDialog/Close");
    }
    return true;
}

bool PlayedHour::RaiseGuns() {
    bool hasNew = IsShown("DownWidget/Deck/isNew/mRedTip");
    if (mLater["guns"] > Time() || !IsShown("DownWidget/Deck/mRedTip") || !Tap("DownWidget/Deck")) return false;
    for (int place = 1; place <= 8; ++place) {
        std::string gun = fmt::format("GunDialog/gun{}", place);
        if (!IsShown(gun + "/mGunRed") || !Tap(gun)) continue;
        for (int i = 0; i < 10 && IsShown("GunDialog/mBtnReds"); ++i) Tap("GunDialog/upgrade");
    }
    if (hasNew && Tap("GunDialog/change")) {
        for (int page = 0; page < 5 && !IsShown("mChangeGunDialog/mGunRed"); ++page) Tap("GunDialog/worse");
        if (Tap("mChangeGunDialog/mGunRed")) {
            auto gain = Game::Find("mFightPowerValueTxt")->Get<Text>()->colour;  // green or red
            if (gain.g > gain.r) Tap("GunDialog/mount");
        }
    }
    mLater["guns"] = Time() + 10;
    Tap("GunDialog/Close");
    return true;
}

bool PlayedHour::TrainCrew() {
    if (mLater["crew"] > Time() || !IsShown("DownWidget/MyHero/mRedTip") || !Tap("DownWidget/MyHero")) return false;
    if (Tap("MyHerosDialog/mUpRedObj") || Tap("MyHerosDialog/Hero1001/ButtonClick"))
        for (int i = 0; i < 10 && IsShown("MyHerosDialog/mLvRedObj"); ++i) Tap("MyHerosDialog/UpLv");
    mLater["crew"] = Time() + 30;
    return true;
}

bool PlayedHour::Forge() {
    if (mLater["forge"] > Time() || !IsShown("MainDialog/GunTechnology/mRedTip") || !Tap("MainDialog/GunTechnology"))
        return false;
    mLater["forge"] = Time() + 60;
    Tap("BuyGunDialog/enter");
    return true;
}

bool PlayedHour::StartFight() {
    auto* level = StaticDataInterface::Level->GetChapter(Player().mUnlcokLevelID);
    if (mLater["fight"] > Time() || !level || Player().mSailExplore < float(level->LevelProgress) || !Tap("SeaMap"))
        return false;
    mLater["fight"] = Time() + 30;
    if (!IsShown("SeaMapDialog/mLevelDifficultyImg")) Tap("SeaMapDialog/challenge");
    return true;
}

bool PlayedHour::UseCompass() {
    if (Player().mShipCompassTimes <= 0 || mLater["compass"] > Time() || !Tap("ExploreBtn")) return false;
    mLater["compass"] = Time() + 20;
    for (int i = 0; i < 20 && !IsShown("mEightTrigramsArrayTran/point"); ++i) Wait(0.5f);
    Wait(3);
    Tap("mEightTrigramsArrayTran/point");
    return true;
}

// --- The hour

TEST_F(PlayedHour, Part1) {
    Continue(1);
    PlayUntil([] { return Player().mGunSlotInfos.at(2).gunLevel > 0; }, 10);
}

TEST_F(PlayedHour, Part2) {
    Continue(2);
    PlayUntil([] { return Player().mShipStage > 1; }, 15);
}

TEST_F(PlayedHour, Part3) {
    Continue(3);
    PlayUntil([] { return Player().mUnlockChapterID > 1; }, 20);
}

TEST_F(PlayedHour, Part4) {
    Continue(4);
    PlayUntil([] { return Player().mUnlcokLevelID > 100201; }, 30);
}

TEST_F(PlayedHour, Part5) {
    Continue(5);
    PlayUntil([] { return Player().mUnlcokLevelID > 100203; }, 45);
}

}  // namespace
