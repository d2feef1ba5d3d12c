// Plays the game in a window, or saves a picture of it without a display.

#include <SDL_main.h>

#include <cstdio>
#include <cstdlib>
#include <filesystem>
#include <map>
#include <vector>

#include "Game.h"
#include "core/GameSettings.h"

namespace {

constexpr char kHelp[] =
    R"(treasure-ship plays in a window. With --shot it draws without a display.

  --shot FILE           saves a picture there and ends
  --seconds N           lets so much time pass before it
  --press PATH          taps a control before it, such as SettingDialog/Close;
                        both can be given again and again and happen in their order
  --scene NAME          opens another scene of content/Scene
  --language CODE       the device's language, such as en or zh
  --size WIDTHxHEIGHT   the screen
  --save FOLDER         where the player's record lies
  --lessons on          shows a new player's lessons in pictures, too
  --notch               lays everything out as for a phone with a notch
  --help                prints this
)";

// Deletes the folder at the end of main, also when an exception ends it. An empty path means that
// there is nothing to delete. Errors are ignored, since a destructor must not throw.
struct TemporaryFolder {
    ~TemporaryFolder() {
        std::error_code ignored;
        if (!path.empty()) std::filesystem::remove_all(path, ignored);
    }
    std::string path;
};

// A wrong command line ends with 2, while a failure during the game ends with 1.
int Refuse(const std::string& fault) {
    std::fprintf(stderr, "%s\ntreasure-ship --help lists the options\n", fault.c_str());
    return 2;
}

}  // namespace

int main(int count, char* arguments[]) try {
    GameOptions options;
    options.window.title = "Treasure Ship";
    std::string shot, size, lessons;
    // The options that are simply stored as text, each with the place it goes to. The size and the
    // lessons are interpreted further down.
    const std::map<std::string, std::string*> texts{
        {"--shot", &shot}, {"--scene", &options.scene},     {"--language", &options.language},
        {"--size", &size}, {"--save", &options.saveFolder}, {"--lessons", &lessons}};
    std::vector<std::pair<std::string, std::string>> script;
    for (int i = 1; i < count; ++i) {
        std::string name = arguments[i];
        if (name == "--help") return std::fputs(kHelp, stdout), 0;
        if (name == "--notch") {
            options.notch = true;
            continue;
        }
        auto text = texts.find(name);
        bool isStep = name == "--seconds" || name == "--press";
        if (!isStep && text == texts.end()) return Refuse("unknown option: " + name);
        // An option at the very end has no value left and gets "", so it is refused like an empty
        // one.
        std::string value = ++i < count ? arguments[i] : "";
        if (value.empty()) return Refuse(name + " wants a value");
        // Checked here, although the script runs much later, so that a bad number ends the program
        // before a game is made.
        if (float seconds = -1; name == "--seconds" && !(ParseText(value, seconds) && seconds >= 0))
            return Refuse(name + " wants a number");
        if (isStep)
            script.emplace_back(name, value);
        else
            *text->second = value;
    }
    int &width = options.window.width, &height = options.window.height;
    // Catches whatever follows the height: "1080x1920p" fills three values and "1080" only one,
    // and both are refused because exactly two are wanted.
    char more;
    if (!size.empty() && (std::sscanf(size.c_str(), "%dx%d%c", &width, &height, &more) != 2 || width < 1 || height < 1))
        return Refuse("--size wants a width and a height, such as 1080x1920");
    if (shot.empty()) {
        // Each round makes a new Game as long as Play returns true, and the previous one is
        // destroyed before that. The steps of the script count only with --shot.
        while (Game(options).Play()) {
        }
        return 0;
    }
    options.window.kind = WindowOptions::Hidden;
    // A picture shows a new player's game, and leaves no trace in one that is being played.
    TemporaryFolder temporary;
    if (options.saveFolder.empty()) {
        // An array and not a constant, because mkdtemp writes the name it has chosen over the Xs.
        char name[] = "/tmp/treasure-ship-XXXXXX";
        options.saveFolder = temporary.path = mkdtemp(name);
    }
    // Declared after the temporary folder and so destroyed before it: the folder is there as long
    // as the game is.
    Game game(options);
    // Any value but "on" leaves the lessons off, as does a missing option.
    GameSettings::Instance().GAME_GUIDE_OFF = lessons != "on";
    bool good = true;
    // A control that can't be pressed doesn't stop the script. The remaining steps and the picture
    // still follow, and only the exit code tells of it.
    for (auto& [name, value] : script) {
        float seconds = 0;
        if (name == "--press")
            good &= game.Press(value);
        else if (ParseText(value, seconds))
            game.Run(seconds);
    }
    good &= game.SavePicture(shot);
    return good ? 0 : 1;
} catch (const std::exception& failure) {
    LogError(failure.what());  // such as that there is no screen
    return 1;
}

#ifdef __IPHONEOS__
// There SDL_main.h has renamed the function above: UIKit wants to be started first.
#undef main
// UIKit's own loop has to run first; SDL then calls the renamed function from within it.
int main(int count, char* arguments[]) { return SDL_UIKitRunApp(count, arguments, SDL_main); }
#endif
