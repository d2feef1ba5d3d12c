// What the record of a player costs who has been aboard for months: 500 sailors and guns, and a fleet at work.

#include <benchmark/benchmark.h>

#include <filesystem>

#include "StaticData/StaticDataInterface.h"
#include "StaticData/StaticGunType.h"
#include "StaticData/StaticHero.h"
#include "StaticData/StaticPayShop.h"
#include "StaticData/StaticProp.h"
#include "Yardstick.h"
#include "core/GameSettings.h"
#include "core/PlayerPrefsEx.h"
#include "engine/net/Json.h"
#include "engine/object/Object.h"
#include "engine/store/Archive.h"
#include "model/RunningManager.h"
#include "model/UserModel.h"
#include "platform/RemoteData.h"

namespace {

constexpr int64_t kLong = 1'000'000'000;  // seconds: this work does not end during the measurement

// Fills the game's shared singletons with such a player, so only one may exist at a time. Each
// benchmark declares it first and keeps it to the end.
class LatePlayer {
  public:
    LatePlayer() {
        // Comes before anything that may read or write a record, so that the benchmark keeps to
        // its own folder.
        PlayerPrefsEx::SetFolder(mFolder);
        SetLogLevel(false, LogLevel::Error);
        GameSettings::Instance().NTP_CHECK_ENABLE = false;
        GameSettings::Instance().GAME_GUIDE_OFF = true;
        StaticDataInterface::Init();
        Object::Make("RunningManager")->Add<RunningManager>();
        auto& user = UserModel::Writable();
        // The progress is set before Init, so that Init already finds a player who is far on.
        user.mUnlockChapterID = 99;
        user.mUnlcokLevelID = 99'000'000;
        user.mShipStage = 3;
        user.mFleetLevel = 3;
        RunningManager::Instance().InitStaticData();
        user.Init();
        auto& heroes = StaticDataInterface::Hero->Rows();
        auto& guns = StaticDataInterface::GunType->Rows();
        for (int i = 0; i < 500; ++i) {
            user.AddMyHero(heroes[i % heroes.size()]->ID);
            // The rows repeat after the end of the table, so the index makes each gun's name its
            // own: with 40 rows, number 45 takes row 5 and ends in _45.
            user.AddMyGunInfo(fmt::format("{}_{}", guns[i % guns.size()]->ID, i), i);
        }
        for (auto* prop : StaticDataInterface::Props->Rows())
            user.mProps[prop->Id] = user.mTotalProps[prop->Id] = 1'000'000'000;
        for (auto* offer : StaticDataInterface::PayShop->Rows()) user.AddGiftPushInfo(offer->ID);
        // Stepped on before each use, so the first hero is passed over and each slot gets another
        // one. There must be at least one more hero than slots.
        auto hero = user.mMyHeroInfos.begin();
        for (auto& [id, slot] : user.mFleetSlotInfos) {
            slot.level = 1;
            user.FleetSlotOnWarHero(id, (++hero)->first);
            for (int i = 0; i < 8; ++i) slot.factoryFormulaList.push_back({id, "formula", kLong, kLong});
            slot.tradeInfo = {"order", kLong, kLong, TaskStatus::Pending};
            // Begun last, when the slot has its level, its hero and its formulas.
            user.FleetStartAlchemy(id);
        }
    }
    ~LatePlayer() {
        // The singletons end before the folder is removed, so that anything they still write goes
        // with it.
        EndSingletons();
        std::filesystem::remove_all(mFolder);
    }

  private:
    // Set before the constructor's body, which needs it at once. The name is the same in each run.
    std::string mFolder = (std::filesystem::temp_directory_path() / "treasure-record-benchmark").string();
};

void Tick(benchmark::State& state) {
    LatePlayer player;
    for (auto _ : state) {
        for (auto& [id, slot] : UserModel::Writable().mFleetSlotInfos) slot.produceCount = 0;  // so that it goes on
        UserModel::Writable().UpdateSecond();
    }
    AtMost(state, 50);
}
BENCHMARK(Tick)->Unit(benchmark::kMicrosecond);

void CatchUpThirtyDays(benchmark::State& state) {
    LatePlayer player;
    // A full copy, because catching up changes the record. Putting it back before each iteration,
    // with the clock stopped, keeps the second from starting where the first ended.
    UserModel start = UserModel::Instance();
    for (auto _ : state) {
        state.PauseTiming();
        UserModel::Writable() = start;
        state.ResumeTiming();
        // Thirty days are 2,592,000 seconds, far less than kLong, so the long work is still under
        // way at the end.
        UserModel::Writable().UpdateOffLineData(30 * 86400);
    }
    AtMost(state, 5);
}
BENCHMARK(CatchUpThirtyDays)->Unit(benchmark::kMillisecond);

void SaveLateRecord(benchmark::State& state) {
    LatePlayer player;
    auto& user = UserModel::Writable();
    for (auto _ : state) {
        // Set anew in each round, so that there is something to save each time.
        user.mDataIsChanged = true;
        user.SaveData();
    }
    // SaveData is expected to clear the flag. If it is still set after the last round, the time
    // would be that of saving nothing, and the benchmark reports an error instead.
    if (user.mDataIsChanged) state.SkipWithError("nothing was saved");
    AtMost(state, 10);
    state.counters["bytes"] = double(Save(user).size());
}
// Real time, because waiting for the disk would not show in processor time.
BENCHMARK(SaveLateRecord)->Unit(benchmark::kMillisecond)->UseRealTime();

// What the game waits for when the saved record is sent to the cloud.
void PackForTheCloud(benchmark::State& state) {
    LatePlayer player;
    // Written out once beforehand: the loop measures only the packing and the JSON around it.
    std::string record = Save(UserModel::Instance());
    for (auto _ : state) benchmark::DoNotOptimize(Json{{"data", WriteRemoteData(record, "")}}.dump());
    AtMost(state, 2);
}
BENCHMARK(PackForTheCloud)->Unit(benchmark::kMillisecond);

}  // namespace
