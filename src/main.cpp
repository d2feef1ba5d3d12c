// Plays the game in a window, or takes a picture of it.

#include <SDL_main.h>

#include <cstdio>
#include <cstdlib>
#include <filesystem>
#include <vector>

#include "Game.h"
#include "core/GameSettings.h"

static constexpr char kUsage[] =
    R"(treasure-ship [--shot FILE [--seconds N]] [--press PATH]… [--scene NAME] [--language CODE] [--size WIDTHxHEIGHT]
              [--save FOLDER] [--lessons on] [--notch]
Without --shot it plays in a window. With it, it draws without a display: --seconds and --press happen in the order in
which they are given, then the picture is saved. A new player's lessons would lie over what is to be seen, so they want
to be asked for.
)";

int main(int count, char* arguments[]) {
    GameOptions options;
    options.window.title = "Treasure Ship";
    std::string shot, lessons;
    std::vector<std::pair<std::string, std::string>> script;
    for (int i = 1; i < count; ++i) {
        std::string name = arguments[i];
        if (name == "--notch") {
            options.notch = true;
            continue;
        }
        if (name == "--help") {
            std::fputs(kUsage, stdout);
            return 0;
        }
        std::string value = ++i < count ? arguments[i] : "";
        if (value.empty()) {
            std::fprintf(stderr, "%s wants a value\n", name.c_str());
            return 2;
        }
        if (name == "--shot")
            shot = value;
        else if (name == "--seconds" || name == "--press")
            script.emplace_back(name, value);
        else if (name == "--scene")
            options.scene = value;
        else if (name == "--language")
            options.language = value;
        else if (name == "--save")
            options.saveFolder = value;
        else if (name == "--lessons")
            lessons = value;
        else if (name == "--size" &&
                 std::sscanf(value.c_str(), "%dx%d", &options.window.width, &options.window.height) == 2) {
        } else {
            std::fprintf(stderr, "unknown: %s %s\n", name.c_str(), value.c_str());
            return 2;
        }
    }
    if (shot.empty()) {
        while (Game(options).Play()) {
        }
        return 0;
    }
    options.window.kind = WindowOptions::Hidden;
    // A picture shows a new player's game, and leaves no trace in one that is being played.
    std::string temporary;
    if (options.saveFolder.empty()) {
        char name[] = "/tmp/treasure-ship-XXXXXX";
        options.saveFolder = temporary = mkdtemp(name);
    }
    bool good = true;
    {
        Game game(options);
        GameSettings::Instance().GAME_GUIDE_OFF = lessons != "on";
        for (auto& [name, value] : script) {
            float seconds = 0;
            if (name == "--press")
                good &= game.Press(value);
            else if (ParseText(value, seconds))
                game.Run(seconds);
        }
        good &= game.SavePicture(shot);
    }
    if (!temporary.empty()) std::filesystem::remove_all(temporary);
    return good ? 0 : 1;
}

#ifdef __IPHONEOS__
// There SDL_main.h has renamed the function above: UIKit wants to be started first.
#undef main
int main(int count, char* arguments[]) { return SDL_UIKitRunApp(count, arguments, SDL_main); }
#endif
