// Where much is new at once: the arrival at sea, the chart, every screen of the lower bar and a fight. What counts is
// the slowest frame of each, in processor time of the game's own thread. A cheap phone takes some eight times as long.

#include <benchmark/benchmark.h>

#include <ctime>
#include <thread>

#include "../tests/TempFolder.h"
#include "Game.h"
#include "HiddenWindow.h"
#include "StaticData/StaticFleetBuild.h"
#include "Yardstick.h"
#include "core/GameSettings.h"
#include "engine/assets/Pages.h"
#include "engine/input/Input.h"
#include "model/UserModel.h"
#include "rules/BattleData.h"
#include "scene/BattleScene.h"
#include "ui/DialogManager.h"

using StaticDataInterface::FleetBuild;

namespace {

class Player {
  public:
    Player() : mGame({{WindowOptions::None, 1080, 1920, ""}, mFolder.path, "", "en", 1}) {
        GameSettings::Instance().GAME_GUIDE_OFF = true;
        Watch(0.5f);
        mGame.Press("LoginDialog/guest");
        Watch(2);
        auto& player = UserModel::Writable();
        player.mUnlcokLevelID = 100400;
        for (auto& [type, cabin] : player.mShipBuildInfos) cabin.buildLevel = 1;
        player.mFleetLevel = 3;
        player.UpdateFleetSlot();
        for (auto* row : FleetBuild->Rows()) player.mFleetSlotInfos[row->SlotId].level = row->Level;
        int hero = 1001;
        for (auto& [id, slot] : player.mFleetSlotInfos)
            if (FleetBuild->FleetBuildIsCanOnWar(id))
                player.FleetSlotOnWarHero(id, player.AddMyHero(fmt::format("Hero{}_1", hero++)));
    }
    // Like Watch, from the tap on.
    double Tap(const char* path, float seconds) {
        Object* control = Game::Find(path);
        if (!control) throw std::runtime_error(std::string("nothing to tap: ") + path);
        Vec2 pixel = Input::PixelOf(*control);
        Input::Instance().Press(0, pixel);
        double slowest = Watch(1 / 60.f);
        Input::Instance().Release(0, pixel);
        return std::max(slowest, Watch(seconds));
    }
    // Closes all windows, and those that were waiting for that.
    void Clear() {
        do {
            DialogManager::Instance().DestroyAllDialog({});
            Watch(3);
        } while (DialogManager::Instance().IsDialogExist());
    }
    // The slowest frame of these seconds, in milliseconds.
    double Watch(float seconds) {
        double slowest = 0;
        for (int i = int(std::lround(seconds * 60)); i > 0; --i) {
            double begun = Now();
            mGame.Run(1 / 60.f);
            mWindow.Draw();
            slowest = std::max(slowest, Now() - begun);
            if (!PicturesAreReady()) std::this_thread::sleep_for(std::chrono::milliseconds(16));
        }
        return slowest;
    }

  private:
    static double Now() {
        timespec time;
        clock_gettime(CLOCK_THREAD_CPUTIME_ID, &time);
        return double(time.tv_sec) * 1e3 + double(time.tv_nsec) / 1e6;
    }

    TempFolder mFolder;
    HiddenWindow mWindow{true};
    Game mGame;
};

void SlowestFrame(benchmark::State& state) {
    SetLogLevel(false, LogLevel::Error);
    // What else the machine does disturbs some of the runs.
    auto note = [&](const char* name, double slowest) {
        auto [counter, isFirst] = state.counters.emplace(name, slowest);
        if (!isFirst) counter->second = std::min<double>(counter->second, slowest);
    };
    for (auto _ : state) {
        Player player;
        note("arrival", player.Tap("enterGame", 8));
        static constexpr const char* screens[][2] = {
            {"SeaMap", "SeaMapDialog"},  {"Cabin", "BuildShipDialog"},        {"Deck", "GunDialog"},
            {"MyHero", "MyHerosDialog"}, {"Treasure", "CabinBuildOneDialog"}, {"SalvageDialog", "SalvageDialog/mask"}};
        for (auto [button, dialog] : screens) {
            player.Clear();
            note(button, player.Tap(button, 2));
            if (!Game::Find(dialog)) state.SkipWithError(dialog);
        }
        player.Clear();
        BattleScene::Instance().StartFight(GameFunction::GetBattleData(100206, BattleType::LevelId));
        note("fight", player.Watch(40));
    }
    AtMost(state, 4);
}
BENCHMARK(SlowestFrame)->Unit(benchmark::kMillisecond)->Iterations(8);

}  // namespace
