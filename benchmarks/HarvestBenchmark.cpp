// The harvest in the middle of a full meadow, with more than a thousand things around the gatherer: a frame in which he
// walks and mows, drawn, in processor time.

#include <benchmark/benchmark.h>

#include "../tests/TempFolder.h"
#include "Game.h"
#include "HiddenWindow.h"
#include "Yardstick.h"
#include "core/Constant.h"
#include "core/GameSettings.h"
#include "core/SceneHelper.h"
#include "engine/input/Input.h"

namespace {

void MowFullMeadow(benchmark::State& state) {
    SetLogLevel(false, LogLevel::Error);
    TempFolder folder;
    HiddenWindow window;
    Game game({{WindowOptions::None, 1080, 1920, ""}, folder.path, "", "en", 1});
    GameSettings::Instance().GAME_GUIDE_OFF = true;
    game.Run(0.5f);
    game.Press("LoginDialog/guest");
    game.Run(2);
    game.Press("enterGame");
    game.Run(5);
    SceneHelper::Instance().LoadSceneAsync(Constant::SpiritPlantScene);
    game.Run(3);
    if (!game.Press("start")) return state.SkipWithError("the harvest stays shut");
    game.Run(2);
    Input::Instance().Press(0, {540, 1660});
    game.Run(1 / 60.f);
    float turn = 0;
    for (auto _ : state) {
        turn += 0.02f;
        Input::Instance().Move(0, Vec2{540, 1660} + Vec2{std::cos(turn), std::sin(turn)} * 100);
        game.Run(1 / 60.f);
        window.Draw();
    }
    AtMost(state, 1);
}
BENCHMARK(MowFullMeadow)->Unit(benchmark::kMillisecond)->Iterations(600);

}  // namespace
