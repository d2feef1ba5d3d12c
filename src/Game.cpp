/*
 * Sets up one run of the game and drives its time. The constructor fixes the folders, the language
 * and the seed before StartScene picks the first scene, and the destructor quits the engine and
 * ends the singletons, so that another run can follow. Play turns the time of the clock into
 * engine steps and draws once after them, while Run makes steps of a fixed length and draws
 * nothing. Press builds on Find and Run to act like a finger.
 */
#include "Game.h"

#include <SDL.h>

#include <cmath>

#include "StartScene.h"
#include "core/PlayerPrefsEx.h"
#include "engine/Engine.h"
#include "engine/audio/Audio.h"
#include "engine/controls/Button.h"
#include "engine/controls/Panel.h"
#include "engine/controls/Text.h"
#include "engine/input/Events.h"
#include "engine/input/Input.h"
#include "engine/input/Reach.h"
#include "engine/time/Random.h"
#include "platform/PlatformHelper.h"
#include "screens/guide/GuideManager.h"

namespace {

constexpr float kFrame = 1 / 60.f;
// Between two pictures: the steps that it takes whatever they cost, the seconds of the game at most, and those of the
// clock after which it takes no further step.
constexpr int kLeastSteps = 4;
constexpr double kMostSeconds = 0.25, kEnough = 0.05;

std::string OwnSaveFolder() {
    // SDL hands over memory that has to be freed here. It may also answer null, which becomes an
    // empty name.
    char* path = SDL_GetPrefPath("", "treasure-ship");
    std::string folder = path ? path : "";
    SDL_free(path);
    return folder;
}

std::string PreferredLanguage() {
    SDL_Locale* locales = SDL_GetPreferredLocales();
    std::string language = locales && locales->language ? locales->language : "en";
    SDL_free(locales);
    return language;
}

// Taps at that place do nothing yet.
bool IsTooEarly(Vec2 pixel) {
    return Input::Instance().IsPaused(pixel) || (GuideManager::Exists() && GuideManager::Instance().IsMaskTouch());
}

// By name, with what stands on them.
std::string ReachableButtons() {
    std::string names;
    for (auto* part : {&Engine::Instance().Kept(), &Engine::Instance().Scene()})
        for (auto* button : part->GetAllBelow<Button>()) {
            if (!IsReachable(*button->object)) continue;
            names += " " + button->object->name;
            if (auto* text = button->object->GetBelow<Text>(); text && !text->GetText().empty())
                names += fmt::format(" \"{}\"", text->GetText());
        }
    return names;
}

}  // namespace

Game::Game(const GameOptions& options) : mWindow(options.window) {
    // Only a run in a visible window uses the sound device.
    Audio::UseDevice(options.window.kind == WindowOptions::Visible);
    std::string folder = options.saveFolder.empty() ? OwnSaveFolder() : options.saveFolder;
    // Has to come before StartScene::Initialize, which opens what is saved in this folder.
    PlayerPrefsEx::SetFolder(folder);
    PlatformHelper::SetCacheFolder(folder + "/cache");
    PlatformHelper::SetSystemLanguage(options.language.empty() ? PreferredLanguage() : options.language);
    if (options.notch) PlatformHelper::SetNotch(true);
    if (options.seed) Random::Instance().Seed(*options.seed);
    auto& engine = Engine::Instance();
    engine.windowSize = mWindow.Size();
    if (!options.scene.empty() && !engine.LoadScene("Scene/" + options.scene + ".scene"))
        LogError("there is no scene " + options.scene);
    StartScene::Initialize();
}

Game::~Game() {
    Engine::Instance().Quit();
    EndSingletons();
}

void Game::Draw() {
    mWindow.Frame([](Painter& painter) { Engine::Instance().Draw(painter); });
}

bool Game::Play() {
    auto& engine = Engine::Instance();
    double frequency = double(SDL_GetPerformanceFrequency());
    Uint64 last = SDL_GetPerformanceCounter();
    double behind = 0, passed = 0;
    while (!engine.HasQuit()) {
        // In the background it sleeps until something happens; then the window may have to be drawn anew.
        bool draws = !engine.Rests() || SDL_WaitEventTimeout(nullptr, 100);
        ReadSystemEvents(mWindow);
        engine.windowSize = mWindow.Size();
        Uint64 now = SDL_GetPerformanceCounter();
        auto spent = [&] { return double(SDL_GetPerformanceCounter() - now) / frequency; };
        // The length of the previous round is kept, to tell a single long one from steady
        // slowness.
        double before = std::exchange(passed, double(now - last) / frequency);
        last = now;
        // As many steps as the clock asks for, so that slow drawing doesn't slow the game. A single long frame was a
        // pause: it doesn't hurry to catch up.
        double frame = 1. / std::max(engine.targetFrameRate, 1);
        // At 60 frames per second, a round of 300 ms after one of 16 ms counts as a pause, and at
        // most 4 steps are owed. If the next one takes 300 ms too, up to 0.25 s may be owed. The
        // first round has none before it and gets the lower limit.
        behind = std::min(behind + passed, passed < 2 * before ? kMostSeconds : kLeastSteps * frame);
        int steps = int(behind / frame);
        // What is less than a step is carried over: 40 ms at 60 frames per second make 2 steps and
        // leave about 6.7 ms.
        behind -= steps * frame;
        // All steps were taken off the debt above, so those cut short here are dropped: the game
        // then runs slower instead of falling ever further behind.
        for (int i = 0; i < steps && (i < kLeastSteps || spent() < kEnough); ++i) engine.Step(float(frame));
        if (steps > 0 && draws)
            Draw();
        else
            SDL_Delay(1);
    }
    return engine.startsAnew;
}

void Game::Run(float seconds) {
    Engine::Instance().windowSize = mWindow.Size();
    // Rounded, because a time such as 1/60 s is not exact as a float and could otherwise lose its
    // only step.
    for (int i = int(std::lround(seconds / kFrame)); i > 0; --i) Engine::Instance().Step(kFrame);
}

Object* Game::Find(std::string_view path) { return FindShown(path); }

bool Game::Press(const std::string& path) {
    // Looked up again after each frame of waiting, as the object may have gone or been replaced by
    // then.
    Object* control = Find(path);
    // A player looks first.
    for (; IsTooEarly(control ? Input::PixelOf(*control) : Vec2()); control = Find(path)) Run(kFrame);
    if (!control) {
        LogError(fmt::format("nothing to press at {}; in reach:{}", path, ReachableButtons()));
        return false;
    }
    Vec2 pixel = Input::PixelOf(*control);
    if (!IsReachable(*control)) {
        Object* hit = Input::HitAt(pixel);
        LogError(fmt::format("{} is out of reach: at {:.0f} {:.0f} lies {}", path, pixel.x, pixel.y,
                             hit ? hit->Path() : "nothing that catches a touch"));
        return false;
    }
    Input::Instance().Press(0, pixel);
    // A frame passes between press and release, so that the engine sees the finger down in one
    // step and up in the next.
    Run(kFrame);
    Input::Instance().Release(0, pixel);
    Run(kFrame);
    return true;
}

bool Game::SavePicture(const std::string& file) {
    // Run leaves the window undrawn, so the present state is painted first.
    Draw();
    return mWindow.SavePicture(file);
}
