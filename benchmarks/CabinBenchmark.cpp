// Opens the ship cut open with all rooms furnished and manned, and scrolls her up and down. What counts is the slowest
// frame, drawing included.

#include <benchmark/benchmark.h>

#include <chrono>
#include <thread>

#include "../tests/TempFolder.h"
#include "Game.h"
#include "HiddenWindow.h"
#include "Yardstick.h"
#include "core/Dialogs.h"
#include "engine/Engine.h"
#include "engine/assets/Pages.h"
#include "engine/controls/ScrollView.h"
#include "model/UserModel.h"
#include "ui/DialogManager.h"

namespace {

// A limit for the whole ship. With three to a cabin at most, 21 sailors man seven cabins, and
// further ones stay empty.
constexpr int kSailors = 21;

// Writes straight into the player's record. It raises only cabins that mShipBuildInfos already
// holds and adds none, so it is called once the game has been entered.
void FillCabins() {
    auto& player = UserModel::Writable();
    player.mShipStage = 8;
    player.mUnlockChapterID = 3;
    // Three kinds by four numbers make twelve collections, from Animal101 to Curio202.
    for (auto* kind : {"Animal", "Plant", "Curio"})
        for (auto* number : {"101", "102", "201", "202"}) player.AddCollections(std::string(kind) + number, 1);
    int manned = 0;
    for (auto& [type, cabin] : player.mShipBuildInfos) {
        if (type < ShipBuildType::AnimalHouse) continue;
        cabin.buildLevel = 6;
        // Here i limits one cabin and manned the ship. The heroes go round in sixes: manned 0
        // gives Hero1001_1, 5 gives Hero1006_1, and 6 gives Hero1001_1 again.
        for (int i = 0; i < 3 && manned < kSailors; ++i, ++manned)
            player.ShipBuildOnWarHero(type, player.AddMyHero(fmt::format("Hero100{}_1", manned % 6 + 1)));
    }
}

void ShipCutOpen(benchmark::State& state) {
    SetLogLevel(false, LogLevel::Error);
    TempFolder folder;
    // Made before the game, which opens no window of its own, and so destroyed after it.
    HiddenWindow window(true);
    GameOptions options;
    options.window = {WindowOptions::None, 1080, 1920, ""};
    options.saveFolder = folder.path;
    options.seed = 1;
    Game game(options);
    game.Run(0.5f);
    game.Press("LoginDialog/guest");
    game.Run(1);
    game.Press("enterGame");
    game.Run(3);
    FillCabins();
    // A second of drawn frames, so that what FillCabins has set off is not charged to the opening.
    for (int i = 0; i < 60; ++i) game.Run(1 / 60.f), window.Draw();

    // Returns the longest frame in milliseconds, as an average would hide a single hitch: 119
    // frames of 1 ms and one of 7 give 7.
    auto slowestOf = [&](int frames, auto&& move) {
        double slowest = 0;
        for (int i = 0; i < frames; ++i) {
            auto begun = std::chrono::steady_clock::now();
            move(i);
            game.Run(1 / 60.f);
            window.Draw();
            std::chrono::duration<double, std::milli> taken = std::chrono::steady_clock::now() - begun;
            slowest = std::max(slowest, taken.count());
            // The pause comes after the time is taken and does not count. It leaves other threads
            // about a frame's time while pictures are still missing.
            if (!PicturesAreReady()) std::this_thread::sleep_for(std::chrono::milliseconds(16));
        }
        return slowest;
    };
    for (auto _ : state) {
        state.counters["opening_ms"] = slowestOf(120, [](int frame) {
            if (frame == 0) DialogManager::Instance().CreateDialog(Constant::CabinBuildOneDialog);
        });
        auto* view = Game::Find("CabinBuildOneDialog")->GetBelow<ScrollView>();
        // Runs from one end to the other and nearly back: frame 0 gives 1, frame 60 gives 0, frame
        // 119 gives 59/60.
        state.counters["scrolling_ms"] =
            slowestOf(120, [&](int frame) { view->SetNormalisedPosition({0, float(std::abs(60 - frame)) / 60}); });
    }
    state.counters["opening_at_most"] = 8;
    state.counters["scrolling_at_most"] = 2;
}
// One iteration, because the results are the counters and a second one would open the dialog
// again.
BENCHMARK(ShipCutOpen)->Unit(benchmark::kMillisecond)->Iterations(1);

}  // namespace
