/*
 * Plays the game on its own, through taps, pulls and waiting, and fails the test when nothing
 * moves any more. Act() is one turn: React() deals with lessons, fights and open screens, and only
 * when the home screen is free does an errand get its chance. Most errands go through Tap(), which
 * finds a control by its path and reports whether it could be reached. mLater holds, for each
 * errand, the playing time before which it isn't tried again. Continue() has to come first, as it
 * enters the game; TearDown() keeps the save for the part that follows.
 */
#include "DiligentPlayer.h"

#include <fstream>
#include <iostream>

#include "StaticData/StaticLevel.h"
#include "battle/BattleManager.h"
#include "engine/Engine.h"
#include "engine/controls/Image.h"
#include "engine/controls/Text.h"
#include "engine/input/Input.h"
#include "engine/input/Reach.h"
#include "engine/object/Object.h"
#include "engine/store/Archive.h"
#include "model/RunningManager.h"
#include "rules/Cabins.h"
#include "rules/Gifts.h"
#include "scene/BattleScene.h"
#include "screens/voyage/ExplorePointItem.h"
#include "ui/DialogManager.h"

namespace fs = std::filesystem;

namespace {

// How screens are answered: the first of these that can be tapped. What costs something comes before what leaves.
constexpr const char* kAnswers[] = {
    "PopComponent/ok",
    "CollectionShowDialog/ok",
    "DevelopmentShowDialog/ok",
    "FleetNewDiscoveriesDialog/Close",
    "ShowRewardPropsDialog/ok",
    "SturdyCrewDialog/Close",
    "TenLotteriesDialog/ok",
    "GetNweGunDialog/Close",
    "GunStrengthenDialog/Close",
    "NewListDialog/Close",
    "ChapterEndDialog/OneReward",
    "ChapterEndDialog/Leave",
    "DungeonsOverDialog/getReward",
    "NewDiscoveriesDialog/Open",
    "NewDiscoveriesDialog/Issue",
    "ChallengeDialog/Challenge",
    "SailEventEntryDialog/startEvent",
    "SalvageClearDialog/GoOn",
    "VoyageSettlementDialog/GetRewardBtn",
    "VoyageSettlementDialog/ButtonClick",
    "m_GameStart/start",  // the hunt
    "mStarObj/start",     // the harvest
    "MiniGameClearDialog/OneReward",
    "PuzzleDialog/begin",
    "PuzzleDialog/ad",
    "HuangJinKuangGongDialog/startGame",
    "HuangJinKuangGongDialog/back",
    "JYXCBoatGameOverDialog/sail",
    "JiuYuanXiaoChuan/back",
    "SanYuanGuiDongDialog/mHint",
    "SanYuanGuiDongDialog/StartGame",
    "SanYuanGuiDongDialog/PassOnce",
    "SanYuanGuiDongDialog/MiddleBtn",
    "TribeDialog/goldBuy",
    "EventDialog/disagree",
    "DiscoveryRewardDialog/Close",
    "MainTaskDialog/Receive",
    "BuildShipUpStageDialog/promote",
    "GoOnSail",
    "SeaMapDialog/Close",  // the compass that shows the next sea covers all of it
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
    "CabinBuildOneDialog/OneGet",
    "CollectionBuildDialog/UpLv",
    "CollectionBuildDialog/StartBtn",
    "CollectionBuildDialog/close",
    "QuickBuildDialog/UpLv",
    "BuildShipDialog/upgrade",
    "BuildShipDialog/mCanRaiseObj",
    "BuildShipDialog/mUpSignObj",
    "BuildShipDialog/raise",
    "GunDialog/upgrade",
    "MyHerosDialog/UpLv",
    "BuyGunDialog/enter",
    "TreasureDialog/hunt",
    "TreasureDialog/raise",
    "ShopDialog/0",
    "ShopDialog/hero1",
    "ShopDialog/1",
    "ShopDialog/exchange",
    "ExChangeHeroDialog/buy",
    "DungeonsWaveDialog/fight",
    "DungeonsBossDialog/fight",
    "FishDialog/0",
    "FishDialog/take",
    "FishDialog/1",
    "FishDialog/take",
    "ChapterProcessRewardDialog/take",
    "ListOfFleetsDialog/mCanBuildImage",
    "ListOfFleetsDialog/mCanLevelUpImage",
    "ListOfFleetsDialog/build",
    "ListOfFleetsDialog/seat",
    "MyHerosDialog/fast",
};
// A point outside the drawer; FollowDots() taps it to shut the drawer.
constexpr Vec2 kBesideDrawer{20, 900};
// Tried in this order by LeaveScreen() beneath the name of the top dialog.
constexpr const char* kWaysOut[] = {"close", "Close", "back", "GoOn", "mask"};

}  // namespace

// Placed next to the executable, so that the parts find each other's saves whatever the working
// directory is. It needs Linux for /proc. Part 2 is kept in played-hour/2.
fs::path DiligentPlayer::SaveAfter(int part) {
    return fs::canonical("/proc/self/exe").parent_path() / "played-hour" / std::to_string(part);
}

// Starts a part from the save of an earlier one, or as a new player when "after" is 0.
void DiligentPlayer::Continue(int part, int after) {
    mPart = part;
    // The old save of this part goes first. If the part fails, none is left, and the one that
    // builds on it stops at the check below instead of playing on from an outdated state.
    fs::remove_all(SaveAfter(part));
    if (after > 0) {
        ASSERT_TRUE(fs::exists(SaveAfter(after))) << "the part before this one failed";
        ContinueFrom(SaveAfter(after));
    }
    EnterGame();
    // Taken last, so that loading and entering don't count as playing time.
    mStart = Clock::Now();
}

void DiligentPlayer::TearDown() {
    // Nothing was entered, for instance because the earlier part left no save.
    if (!game) return;
    Note("end");
    for (auto& note : mNotes) std::cout << note << "\n";
    // The game has to be gone before its folder is copied, so that nothing writes to it meanwhile.
    game.reset();
    // A failed part leaves no save, and neither does a test that has no part number.
    if (HasFailure() || mPart == 0) return;
    // Written into the folder before the copy, so that the save also knows at what time it ended.
    // The stream is a temporary and closes at the end of the statement.
    std::ofstream(folder.path + "/now") << Clock::Now();
    fs::create_directories(SaveAfter(mPart));
    fs::copy(folder.path, SaveAfter(mPart), fs::copy_options::recursive);
}

void DiligentPlayer::Wait(float seconds) {
    int minute = int(Time() / 60);
    Run(seconds);
    if (int(Time() / 60) > minute) SavePicture(fmt::format("minute{:02}", minute + 1));
}

void DiligentPlayer::Note(const std::string& what) {
    // Time is written as minutes and seconds, so 754 s become 12:34; the state of the player
    // follows, to show in the printed notes where progress stops.
    mNotes.push_back(fmt::format("{:02}:{:02} {:<48} gold {} wood {} food {} power {:.0f} explored {:.0f} fight {} {}",
                                 int(Time()) / 60, int(Time()) % 60, what, Player().PropCount("Gold"),
                                 Player().PropCount("Wood"), Player().PropCount("Food"),
                                 RunningManager::Instance().CurFightPower(), Player().mSailExplore,
                                 Player().mUnlcokLevelID, Player().mMainTaskID));
}

void DiligentPlayer::SavePicture(const std::string& name) {
    auto* pictures = std::getenv("PLAYED_HOUR_PICTURES");
    if (pictures) game->SavePicture(fmt::format("{}/{}-{}.png", pictures, mPart, name));
}

std::string DiligentPlayer::Situation() const {
    return fmt::format("after {:.0f} s, lesson \"{}\", screens: {}, last tap: {} x{}", Time(), Step(), Screens(),
                       mLastTap, mSameTaps);
}

// Answers whatever is on screen until React() finds nothing more to do. The limit of 200 rounds
// keeps screens that reopen each other from holding it forever; the check after the loop then
// reports what is still open.
void DiligentPlayer::GoHome() {
    for (int i = 0; i < 200 && React(); ++i) ASSERT_FALSE(HasFailure()) << Situation();
    ASSERT_FALSE(DialogManager::Instance().IsDialogExist()) << Situation();
}

void DiligentPlayer::ComeBackAfter(float hours, bool isClosed) {
    Note(fmt::format("away for {} h", hours));
    // When the game was closed, it is destroyed before the clock moves and entered anew after it.
    // Otherwise it only loses the focus and gets it back, with the jump in between. Either way the
    // game sees the absence as a whole.
    if (isClosed) game.reset();
    if (!isClosed) Engine::Instance().FocusChanged(false);
    Clock::SetNow(Clock::Now() + int64_t(hours * 3600 * 1000));
    if (isClosed)
        EnterGame();
    else
        Engine::Instance().FocusChanged(true);
    // Playing time has leapt with the clock, so without this the absence would count as fifteen
    // minutes without growth and StartFight() would dare a fight at once.
    mLater["dare"] = Time() + 900;  // the ship hasn't grown because nobody was there
    Wait(1);
}

std::vector<Object*> DiligentPlayer::DotsIn(const std::string& screen) {
    std::vector<Object*> dots;
    auto* root = Game::Find(screen);
    if (!root) return dots;
    // A dot is known by its picture, not by its name, since the marks are named differently from
    // screen to screen. Hidden ones are left out.
    for (auto* image : root->GetAllBelow<Image>())
        if (image->object->IsActiveInTree() && image->GetPicture() == FindPicture("ui/mark-dot"))
            dots.push_back(image->object);
    return dots;
}

bool DiligentPlayer::TapDot(const std::string& screen) {
    // A dot is often only a picture on a button, so the search climbs to the nearest parent that
    // takes taps. Dots whose control is covered or off screen are passed over, and the first that
    // can be reached ends the search.
    for (auto* control : DotsIn(screen)) {
        while (control && !control->Get<PointerTarget>()) control = control->Parent();
        if (!control || !IsReachable(*control)) continue;
        TapAt(Input::PixelOf(*control));
        Wait(1);
        return true;
    }
    return false;
}

bool DiligentPlayer::TakeIn(const std::string& dialog) {
    // The usual buttons come first; a dot is followed only when none of them can be tapped.
    for (auto* button : {"take", "get", "receive", "mLightFrame"})
        if (Tap(dialog + "/" + button)) return true;
    return TapDot(dialog);
}

// --- What a player does next

bool DiligentPlayer::React() {
    // The order matters: a lesson may block everything but its own control, so it comes first,
    // then a fight, then open screens, and last the games on an island. False means that the home
    // screen is free. The step is read beforehand, because following it moves the lesson on.
    std::string step = Step();
    // insert() reports whether the step is new, so each lesson is pictured once.
    if (!step.empty() && mSeen.insert(step).second) SavePicture(step);
    if (DoAsTold()) {
        Note("lesson " + step);
        return true;
    }
    if (!BattleManager::Instance().mIsSail) {
        Fight();
        return true;
    }
    if (AnswerScreen()) return true;
    if (DialogManager::Instance().IsDialogExist()) {
        // Counts the seconds in which no way out could be tapped, half a second per round. About
        // sixty rounds in a row without success fail the test.
        mStuck = LeaveScreen() ? 0 : mStuck + 0.5f;
        EXPECT_LT(mStuck, 30) << "no way out";
        Wait(0.5f);
        return true;
    }
    mStuck = 0;
    return PlayOnIsland();
}

void DiligentPlayer::Act() {
    if (React()) return;
    // An unknown key reads as 0, so everything is due at the start. The next time is set before
    // the tap, so a vain attempt waits as well and leaves the turn to the errands.
    if (mLater["goods"] <= Time()) {
        mLater["goods"] = Time() + 5;
        if (Tap("GoldComponent/Click")) return;
    }
    if (mLater["work"] <= Time()) {
        mLater["work"] = Time() + 2;
        if (Tap("mShipEventComponent")) return;
    }
    // In order of importance: the first errand that does something ends the turn, so the later
    // ones run only when those before them have nothing to do or are still waiting.
    for (auto errand : {&DiligentPlayer::DoTask, &DiligentPlayer::BuildUp, &DiligentPlayer::RaiseGuns,
                        &DiligentPlayer::TrainCrew, &DiligentPlayer::TendRooms, &DiligentPlayer::Forge,
                        &DiligentPlayer::StartFight, &DiligentPlayer::UseCompass, &DiligentPlayer::FollowDots})
        if ((this->*errand)()) {
            mIdle = 0;
            return;
        }
    Wait(1);
    // One second is added per empty turn and only a successful errand sets it back, so 240 of them
    // in between are taken as having nothing left to do.
    mIdle += 1;
    ASSERT_LT(mIdle, 240) << "nothing to do";
}

bool DiligentPlayer::Tap(const std::string& path) {
    auto* control = Game::Find(path);
    while (control && !control->Get<PointerTarget>()) control = control->Parent();  // around a mark
    // False means that nothing was tapped, be it missing or covered; callers rely on this to try
    // the next control.
    if (!control || !IsReachable(*control)) return false;
    // Counts the repetitions after the first tap on the same path. Other paths in between start it
    // anew.
    mSameTaps = path == mLastTap ? mSameTaps + 1 : 0;
    mLastTap = path;
    // A control in a dialog that is tapped forty times over has no effect. Controls of the home
    // screen are exempt, since tapping them again and again is normal.
    EXPECT_TRUE(mSameTaps < 40 || path.find("Dialog") == path.npos) << path << " does nothing";
    TapAt(Input::PixelOf(*control));
    std::string screen = path.substr(0, path.find('/'));
    if (screen.ends_with("Dialog") && mSeen.insert(screen).second) SavePicture(screen);
    // These two are tapped every few seconds and would drown the other notes.
    if (screen != "GoldComponent" && screen != "mShipEventComponent") Note(path);
    Wait(1);
    return true;
}

bool DiligentPlayer::AnswerScreen() {
    // What needs more than one tap or a choice comes before the table of simple answers.
    if (ChoosePlace()) return true;
    if (Tap("TreasureChooseOnceDialog/ButtonClick")) return Tap("TreasureChooseOnceDialog/choose");
    if (IsShown("BuyGunDialog/gun1/get") && TakeGun()) return true;
    if (IsShown("OffLineDialog/mGoodsItems") && Tap("OffLineDialog/reward1")) return true;  // it stays open
    // Stops at the first answer that could be tapped, which makes the order of the table its
    // priority.
    return std::ranges::any_of(kAnswers, [this](auto* answer) { return Tap(answer); });
}

// Any of those that the compass offers, so that in time there is something of everything.
bool DiligentPlayer::ChoosePlace() {
    std::vector<Object*> places;
    if (auto* dial = Game::Find("mEightTrigramsArrayTran"))
        for (auto* place : dial->GetAllBelow<ExplorePointItem>())
            if (place->object->IsActiveInTree() && IsReachable(*place->object)) places.push_back(place->object);
    // Must stay before the choice, which divides by the number of places.
    if (places.empty()) return false;
    TapAt(Input::PixelOf(*places[mLuck() % places.size()]));
    Wait(1);
    return true;
}

// The hunt and the harvest, without an eye for them: each pull shoots somewhere, or goes there.
bool DiligentPlayer::PlayOnIsland() {
    for (auto* place : {"m_GlassStartPosition", "joystick/handle"})
        if (auto* grip = Game::Find(place)) {
            // Between -150 and 150 pixels in each direction: a draw that leaves 210 after the
            // division gives a pull of 60.
            auto pull = [this] { return float(mLuck() % 301) - 150; };
            Vec2 from = Input::PixelOf(*grip), to = from + Vec2(pull(), pull());
            // Press, move and release are kept apart by waiting, so that the game sees them in
            // different frames. In a single frame there would be no pull to notice.
            Input::Instance().Press(0, from);
            Wait(0.02f);
            Input::Instance().Move(0, to);
            Wait(0.5f);
            Input::Instance().Release(0, to);
            return true;
        }
    return false;
}

// One that is better than what is owned; the others can't be taken.
bool DiligentPlayer::TakeGun() {
    Wait(1);  // they still come in from the side
    bool isOffered = false;
    // Each of the three is tried, even after one was taken. The result also counts a taken gun, so
    // that the caller doesn't go on when the window has closed by itself and can't be closed any
    // more.
    for (int gun = 1; gun <= 3; ++gun) isOffered |= Tap(fmt::format("BuyGunDialog/gun{}/get", gun));
    return Tap("BuyGunDialog/Close") || isOffered;
}

bool DiligentPlayer::LeaveScreen() {
    auto* dialog = DialogManager::Instance().GetTopDialog();
    if (!dialog) return false;
    // Ends with the first way that could be tapped, so the dialog isn't used again after it may
    // have been closed.
    return std::ranges::any_of(kWaysOut, [&](auto* way) { return Tap(dialog->object->name + "/" + way); });
}

void DiligentPlayer::Fight() {
    // The level is read before the tap, because leaving ends the fight. The button to leave is
    // taken as the sign of a defeat.
    if (int fight = BattleManager::Instance().mCurBattleChapterData.levelID; Tap("ChapterEndDialog/Leave")) {
        mLater["fight"] = Time() + 180;  // something has to change first
        // A second tap on the same button belongs to the same defeat and must not be counted
        // twice.
        if (mSameTaps > 0) return;       // it is still closing
        ++mLost[fight];
        Note(fmt::format("lost {}", fight));
        return;
    }
    // What can be used in the fight goes before answers. Either shows that the fight is alive and
    // sets the count back; 300 seconds without any fail the test.
    if (Tap("mHud/mImageCanUse") || AnswerScreen()) {
        mStuck = 0;
        return;
    }
    Wait(0.5f);
    mStuck += 0.5f;
    EXPECT_LT(mStuck, 300) << "the fight doesn't end";
}

// --- Errands

// Takes its reward, or goes where it is done.
bool DiligentPlayer::DoTask() {
    bool isCompleted = Player().mMainTaskStatus == TaskStatus::Completed;
    // A completed task doesn't wait for its time; only going to an open one is limited to every 45
    // seconds.
    if ((!isCompleted && mLater["task"] > Time()) || !Tap("MainTask")) return false;
    if (isCompleted) return true;
    mLater["task"] = Time() + 45;
    if (Tap("MainTaskDialog/Go")) {
        // The task may lead to many different screens, so all kinds of work are tried once, in the
        // order of the table; those that aren't on screen do nothing.
        for (auto* work : kWork) Tap(work);
    }
    return true;
}

bool DiligentPlayer::BuildUp() {
    if (mLater["build"] > Time() || !Tap("QuickBuild")) return false;
    if (Tap("QuickBuildDialog/UpLv")) {
        // The window closes when the upgrade went through. If it is still there, something is
        // missing, so it is closed and left alone for 20 seconds.
        if (!IsShown("QuickBuildDialog")) return true;
        mLater["build"] = Time() + 20;
        Tap("QuickBuildDialog/Close");
    }
    return true;
}

bool DiligentPlayer::RaiseGuns() {
    // Read before the deck is opened, as the mark is needed again further down.
    bool hasNew = IsShown("DownWidget/Deck/isNew/mRedTip");
    if (mLater["guns"] > Time() || (!IsShown("DownWidget/Deck/mRedTip") && !hasNew) || !Tap("DownWidget/Deck"))
        return false;
    for (int place = 1; place <= 8; ++place) {
        std::string gun = fmt::format("GunDialog/gun{}", place);
        if (!IsShown(gun + "/mGunRed") || !Tap(gun)) continue;
        // At most ten upgrades per gun and visit, in case the mark doesn't go out.
        for (int i = 0; i < 10 && IsShown("GunDialog/mBtnReds"); ++i) Tap("GunDialog/upgrade");
    }
    if (hasNew && Tap("GunDialog/change")) {
        // The marked new guns may be on a later page, so up to five are turned before the marks
        // are tapped away.
        for (int page = 0; page < 5 && !IsShown("mChangeGunDialog/mGunRed"); ++page) Tap("GunDialog/worse");
        for (int gun = 0; gun < 8 && Tap("mChangeGunDialog/mGunRed");) ++gun;  // seen
        MountGuns();
    }
    mLater["guns"] = Time() + 10;
    Tap("GunDialog/Close");
    return true;
}

bool DiligentPlayer::TrainCrew() {
    if (mLater["crew"] > Time() || !IsShown("DownWidget/MyHero/mRedTip") || !Tap("DownWidget/MyHero")) return false;
    mLater["crew"] = Time() + 30;
    for (int sailor = 0; sailor < 8; ++sailor) {
        // Sailors with a mark come first. If there is none, the first round opens Hero1001
        // instead; any later round then ends the loop.
        if (!Tap("MyHerosDialog/mUpRedObj") && (sailor > 0 || !Tap("MyHerosDialog/Hero1001/ButtonClick"))) break;
        for (int i = 0; i < 10 && IsShown("MyHerosDialog/mLvRedObj"); ++i) Tap("MyHerosDialog/UpLv");
        if (IsShown("MyHerosDialog/mStarRedObj") && Tap("MyHerosDialog/UpStar")) {
            Tap("HeroUpStarDialog/UpStar");
            LeaveScreen();
        }
        Tap("MyHerosDialog/CloseBtn");
    }
    return true;
}

// All guns that are better than those in place.
void DiligentPlayer::MountGuns() {
    for (auto& [place, gun] : OrderedMap(Player().mGunSlotInfos)) {
        if (!Tap(fmt::format("GunDialog/gun{}", place))) continue;
        Tap("GunDialog/change");
        for (int page = 0; page < 3; ++page) Tap("GunDialog/better");
        if (!IsShown("mFightPowerValueTxt")) continue;
        // The game shows the change of power in colour, so more green than red means a better gun.
        // Without the text there is nothing to compare, and the place is skipped.
        auto gain = Game::Find("mFightPowerValueTxt")->Get<Text>()->colour;  // green or red
        if (gain.g > gain.r) Tap("GunDialog/mount");
    }
}

// Below deck: what is ready, who is idle, and what can be made larger.
bool DiligentPlayer::TendRooms() {
    if (!mIsThorough || mLater["rooms"] > Time() || !IsShown("DownWidget/Treasure/mRedTip") ||
        !Tap("DownWidget/Treasure"))
        return false;
    mLater["rooms"] = Time() + 120;
    for (auto* button : {"OneGet", "OneKeyPlant", "OneKeyOnWar"})
        if (Tap(std::string("CabinBuildOneDialog/") + button)) AnswerScreen();
    for (auto& [type, room] : OrderedMap(Player().mShipBuildInfos))
        for (int place : {4, 1}) {  // one that is still closed, or the only one
            // Asked again for each place, since the first upgrade may have used up what the second
            // would need.
            if (!GameFunction::CabinBuildIsCanUpLv(type, true)) break;
            if (!Tap(fmt::format("CabinBuildOneDialog/{}_{}", int(type), place))) continue;
            for (auto* dialog : {"QuickBuildDialog", "CollectionBuildDialog"}) {
                Tap(std::string(dialog) + "/UpLv");
                // Up to three taps on a way out, because the dialog may need time to close or have
                // another one above it.
                for (int i = 0; i < 3 && IsShown(dialog); ++i) LeaveScreen();
            }
        }
    return true;
}

bool DiligentPlayer::Forge() {
    if (mLater["forge"] > Time() || !IsShown("MainDialog/GunTechnology/mRedTip") || !Tap("MainDialog/GunTechnology"))
        return false;
    mLater["forge"] = Time() + 60;
    Tap("BuyGunDialog/enter");
    return true;
}

bool DiligentPlayer::StartFight() {
    auto* level = StaticDataInterface::Level->GetChapter(Player().mUnlcokLevelID);
    // The null check has to stand before the explored distance is compared. Without a further
    // chapter there is no fight, and the sea map isn't tapped before the ship has sailed far
    // enough.
    if (mLater["fight"] > Time() || !level || Player().mSailExplore < float(level->LevelProgress) || !Tap("SeaMap"))
        return false;
    mLater["fight"] = Time() + 30;
    // Who hasn't grown for a while tries it all the same.
    float power = RunningManager::Instance().CurFightPower();
    // Only growth of more than 3 % counts: after 1000 the power has to pass 1030. Each time it
    // does, the fifteen minutes until a daring attempt begin anew.
    if (power > mPower * 1.03f) {
        mPower = power;
        mLater["dare"] = Time() + 900;
    }
    // Fights when the map shows no warning of difficulty, or when the time without growth is over.
    // Otherwise the map is left open and closed by the next React().
    if (!IsShown("SeaMapDialog/mLevelDifficultyImg") || mLater["dare"] <= Time()) {
        // The ratio of own power to the target of the level: 900 against 1000 is noted as 0.90.
        Note(fmt::format("fight {} at {:.2f}", level->Id, power / float(level->TargetAttributeScore)));
        mLater["dare"] = Time() + 900;
        Tap("SeaMapDialog/challenge");
    }
    return true;
}

bool DiligentPlayer::UseCompass() {
    if (Player().mShipCompassTimes <= 0 || mLater["compass"] > Time() || !Tap("ExploreBtn")) return false;
    mLater["compass"] = Time() + 20;
    return true;
}

// By its button in the shop.
const char* DiligentPlayer::WhatIsShort() {
    // Measured against the gold. With 1000 gold, food is short below 50 and wood below 125, and
    // food is asked first. If neither is short, or there is too little gold to compare, the answer
    // is "sliver".
    int64_t gold = Player().PropCount("Gold"), wood = Player().PropCount("Wood"), food = Player().PropCount("Food");
    return food < gold / 20 ? "food" : wood < gold / 8 ? "wood" : "sliver";
}

// Whatever else the home screen marks.
bool DiligentPlayer::FollowDots() {
    if (!mIsThorough) return false;
    for (auto* control : DotsIn("MainDialog")) {
        while (control && !control->Get<PointerTarget>()) control = control->Parent();
        if (!control || !IsReachable(*control)) continue;
        std::string path = control->Path();
        if (mLater[path] > Time()) continue;
        // Each control has its own waiting time under its path, so a dot that doesn't go out can't
        // keep the others from being followed.
        mLater[path] = Time() + 120;
        Note("dot " + path);
        TapAt(Input::PixelOf(*control));
        Wait(1);
        // Goes on in what the dot has opened as long as something can be tapped. Three rounds in a
        // row in which the goods stay the same end it, because taps that only switch pages would
        // otherwise go on forever.
        for (int inVain = 0; inVain < 3;) {
            auto before = Player().mProps;
            auto* dialog = DialogManager::Instance().GetTopDialog();
            bool isDone = AnswerScreen();
            isDone |= Tap(std::string("ShopDialog/") + WhatIsShort());
            if (GameFunction::IsHaveFreGift()) isDone |= Tap("ShopDialog/mSuperValueGiftGroup/buy");
            // The result is gathered without a short cut, so each kind of work is tried in each
            // round.
            for (auto* work : kWork) isDone |= Tap(work);
            // The dialog seen at the start of the round may be closed by now. It is used only if
            // it is still the top one.
            if (dialog && dialog == DialogManager::Instance().GetTopDialog()) isDone |= TakeIn(dialog->object->name);
            if (!isDone || !BattleManager::Instance().mIsSail) break;
            inVain = engine::Equal(before, Player().mProps) ? inVain + 1 : 0;
        }
        return true;
    }
    // An open drawer would stay in the way, so it is shut. The turn still counts as idle, since
    // nothing was gained.
    if (IsShown("More/Panel/Grid")) TapAt(kBesideDrawer);
    return false;
}
