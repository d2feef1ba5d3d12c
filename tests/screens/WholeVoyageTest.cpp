// From the first word to the end of the story and beyond: a part for each sea, and one for what remains.
//
// The record with which somebody reached a sea stands in tests/screens/voyage, and each part plays a short stretch from
// there. It is plain text, and opened as the game opens a player's: what has been renamed or taken out since is found.
// To play all of it, and make the records anew:
//
//     WHOLE_VOYAGE=tests/screens/voyage build/tests --gtest_filter='*WholeVoyage*'
//
// With another folder, and another number in WHOLE_VOYAGE_LUCK, somebody else plays.

#include <fstream>
#include <iostream>
#include <nlohmann/json.hpp>
#include <set>

#include "DiligentPlayer.h"
#include "StaticData/StaticSailEventLevel.h"
#include "battle/BattleManager.h"
#include "battle/Voyage.h"
#include "battle/ship/BattleShipObjectData.h"
#include "core/Utils/Parse.h"
#include "engine/store/Archive.h"
#include "model/RunningManager.h"
#include "rules/BattleData.h"
#include "scene/BattleScene.h"
#include "ui/DialogManager.h"

using nlohmann::json;
namespace fs = std::filesystem;

namespace {

constexpr int kSeas = 5;
constexpr float kStretch = 8, kHour = 60;  // minutes

fs::path RecordOf(int sea) {
    auto* asked = std::getenv("WHOLE_VOYAGE");
    fs::path folder = asked ? fs::path(asked) : fs::path(__FILE__).parent_path() / "voyage";
    return folder / fmt::format("sea{}.json", sea);
}

class WholeVoyage : public DiligentPlayer, public testing::WithParamInterface<int> {
  protected:
    WholeVoyage();
    void Begin();
    void PlayStretch();
    void PlayToTheEnd();

    const int mSea = GetParam();
    const bool mIsWhole = std::getenv("WHOLE_VOYAGE");

  private:
    bool IsThrough() const;
    void Watch();
    void TellPace() const;

    float mPlayed = 0, mBored = 0;  // seconds
    float mLastLook = 0, mLastIdle = 0;
    std::map<std::string, float> mDots, mLongestDots;  // since when a dot is on the home screen, in seconds of play
};

WholeVoyage::WholeVoyage() {
    mIsThorough = true;
    if (auto* luck = std::getenv("WHOLE_VOYAGE_LUCK")) seed = unsigned(std::stoul(luck));
}

// Everything in the old record that the new one doesn't know.
void ExpectKnown(const json& old, const json& now, const std::string& path) {
    if (old.is_object() && now.is_object())
        for (auto& [name, part] : old.items()) {
            EXPECT_TRUE(now.contains(name)) << path << "/" << name << " is gone: make the records anew";
            if (now.contains(name)) ExpectKnown(part, now[name], path + "/" + name);
        }
    if (old.is_array() && now.is_array() && old.size() == now.size())
        for (size_t i = 0; i < old.size(); ++i) ExpectKnown(old[i], now[i], fmt::format("{}/{}", path, i));
}

// A field of it on each line.
void WriteRecord(const fs::path& path, const json& record) {
    std::ofstream file(path);
    file << fmt::format("{{\"kind\":{},\"fmt\":{},\"data\":", record["kind"].dump(), record["fmt"].dump());
    const char* before = "{\n";
    for (auto& [name, value] : record["data"].items())
        file << std::exchange(before, ",\n") << json(name).dump() << ":" << value.dump();
    file << "\n}}\n";
}

void WholeVoyage::Begin() {
    if (mSea > 1) {
        ContinueFrom(RecordOf(mSea));
        if (HasFatalFailure()) return;
        auto record = json::parse(std::ifstream(RecordOf(mSea)));
        ExpectKnown(record, json::parse(engine::Save(engine::Load<UserModel>(record.dump()))), "");
    }
    EnterGame();
    mStart = Clock::Now();
}

bool WholeVoyage::IsThrough() const {
    return Player().mUnlockChapterID > mSea && Player().mChapterState == ChapterState::None;
}

// What the player doesn't notice.
void WholeVoyage::Watch() {
    constexpr float night = 3600;
    float passed = Time() - std::exchange(mLastLook, Time());
    if (passed < night) mPlayed += passed;
    mBored += std::max(mIdle - mLastIdle, 0.f);
    mLastIdle = mIdle;
    if (!BattleManager::Instance().mIsSail || DialogManager::Instance().IsDialogExist()) return;
    std::set<std::string> shown;
    for (auto* dot : DotsIn("MainDialog")) shown.insert(dot->Parent()->Parent()->name);
    std::erase_if(mDots, [&](auto& dot) { return !shown.contains(dot.first); });
    for (auto& name : shown) {
        float since = mDots.emplace(name, mPlayed).first->second;
        mLongestDots[name] = std::max(mLongestDots[name], mPlayed - since);
    }
}

void WholeVoyage::TellPace() const {
    std::cout << fmt::format("sea {}: {:.0f} minutes, {:.0f} of them with nothing to do; left:", mSea, mPlayed / 60,
                             mBored / 60);
    for (auto* prop : {"Gold", "Wood", "Food", "Diamond", "TechnologyPoint"})
        std::cout << fmt::format(" {} {}", prop, Player().PropCount(prop));
    for (auto& [fight, times] : mLost) std::cout << fmt::format("; lost {} x{}", fight, times);
    for (auto& [dot, seconds] : mLongestDots)
        if (seconds > 1200) std::cout << fmt::format("; a dot on {} for {:.0f} minutes", dot, seconds / 60);
    std::cout << std::endl;
}

void WholeVoyage::PlayStretch() {
    float power = RunningManager::Instance().CurFightPower();
    PlayUntil([&] { return Time() > kStretch * 60; }, kStretch + 3);
    EXPECT_GT(RunningManager::Instance().CurFightPower(), power) << "nothing has helped the ship";
}

// An hour a day.
void WholeVoyage::PlayToTheEnd() {
    for (int day = 1; !IsThrough(); ++day) {
        float end = Time() + kHour * 60;
        auto isOver = [&] {
            Watch();
            return Time() > end || IsThrough();
        };
        PlayUntil(isOver, kHour + 20);
        GoHome();
        ASSERT_FALSE(HasFailure());
        if (IsThrough()) break;
        ASSERT_LT(day, 12) << "nobody waits so long: " << Situation();
        ComeBackAfter(23, day % 2 == 0);
    }
    TellPace();
    for (auto& [fight, times] : mLost) EXPECT_TRUE(times < 3 || !IsStory(fight)) << fight << " is too hard";
    Player().SaveData();
    fs::create_directories(RecordOf(mSea + 1).parent_path());
    WriteRecord(RecordOf(mSea + 1), json::parse(engine::Save(Player())));
}

TEST_P(WholeVoyage, Sea) {
    Begin();
    if (HasFatalFailure()) return;
    if (mIsWhole && mSea <= kSeas)
        PlayToTheEnd();
    else
        PlayStretch();
}

INSTANTIATE_TEST_SUITE_P(Each, WholeVoyage, testing::Range(1, kSeas + 2));

// An ambush doesn't tell how strong it is: whoever has just reached a sea wins each of them.
class Ambushes : public DiligentPlayer, public testing::WithParamInterface<int> {};

TEST_P(Ambushes, AreWonOnArrival) {
    std::vector<int> fights;
    for (size_t i = 0; i == 0 || i < fights.size(); ++i) {
        game.reset();  // it would save its last victory over the record
        ContinueFrom(RecordOf(GetParam()));
        ASSERT_FALSE(HasFatalFailure());
        EnterGame();
        GoHome();
        auto* row = StaticDataInterface::SailEventLevel->Find(GetParam());
        ASSERT_TRUE(row);
        fights = Utils::ParseIntStrings(row->BattleLevelID + ";" + row->EliteBattleLevelID, ';');
        SCOPED_TRACE(fights[i]);
        auto& session = BattleManager::Instance();
        session.mIsAutoFight = true;  // sailors use their skills as soon as they can
        BattleScene::Instance().StartFight(GameFunction::GetBattleData(fights[i], BattleType::Challenge));
        float hull = 1;
        for (int step = 0; step < 800 && !IsShown("ChapterEndDialog"); ++step) {
            Run(0.25f);
            auto& ship = *session.mBattleShipObjectData;
            hull = std::min(hull, ship.Ability(AttributeType::Hp) / ship.Ability(AttributeType::MaxHp));
        }
        EXPECT_TRUE(IsShown("ChapterEndDialog/OneReward"));
        EXPECT_GT(hull, 0.1f) << "too close";
    }
}

INSTANTIATE_TEST_SUITE_P(Each, Ambushes, testing::Range(2, kSeas + 1));

}  // namespace
