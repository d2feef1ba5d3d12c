// Every screen has a way that leads to it.

#include <algorithm>
#include <filesystem>
#include <fstream>
#include <map>
#include <regex>
#include <set>

#include "engine/object/Register.h"

namespace {

// These have none, and that is meant so.
const std::map<std::string, std::string> kWithoutWay = {
    {"AccelerateProductionDialog", "what it hurries is hurried in CommonAccelerateDialog"},
    {"CabinBuildDialog", "CabinBuildOneDialog shows the rooms"},
    {"CabinBuildMsgDialog", "a room is raised where it lies, in CabinBuildOneDialog"},
    {"CertificationDialog", "waits for a publisher who has to know the players' age"},
    {"CommonTipDialog", "a window for whatever comes, without content"},
    {"FireDialog", "no event on the route sets the ship on fire"},
    {"FleetDispatchFinishDialog", "what a voyage brings is shown in ShowRewardPropsDialog"},
    {"FleetDispatchMsgDialog", "opens from FleetDispatchQueueTaskDialog"},
    {"FleetDispatchQueueTaskDialog", "voyages are chosen on the map of FleetShipQuickDialog"},
    {"RatInfestationDialog", "no event on the route brings rats"},
};
// These open only with the developers' tools switched on.
const std::set<std::string> kForDevelopers = {"GMPropsListDialog", "GMShipAllAttributeDialog", "NewListDialog",
                                              "TestDialog"};
// Dialogs.h names them, but they are no screens.
const std::map<std::string, std::string> kNotMade = {
    {"ChangeGunDialog", "a part of GunDialog"},
    {"DayFishDialog", "a page of FishDialog"},
    {"FishAchievementDialog", "a page of FishDialog"},
    {"FishStoreDialog", "a page of FishDialog"},
    {"IslandDialog", "nothing happens at a bare island"},
    {"ShipPartDialog", "BuildShipDialog shows the parts"},
    {"TikTokCreateShortcutDialog", "for a platform on which the game isn't to be had"},
    {"TikTokSideBarDialog", "for a platform on which the game isn't to be had"},
};

using Names = std::set<std::string>;

// The path of this source file climbs three levels, from the file to tests/screens, to tests and
// to the project's folder. A move to another depth needs another number of steps.
const auto kProject = std::filesystem::path(__FILE__).parent_path().parent_path().parent_path();

// Reads whole files into memory, in the order of their paths. An ending has to be given with its
// dot, as ".h", since that is how extension() returns it. A folder that doesn't exist throws, so a
// wrong name can't pass for an empty one.
std::map<std::filesystem::path, std::string> Read(const char* folder, const Names& endings) {
    std::map<std::filesystem::path, std::string> files;
    for (auto& entry : std::filesystem::recursive_directory_iterator(kProject / folder)) {
        if (!endings.contains(entry.path().extension())) continue;
        std::ifstream file(entry.path());
        files[entry.path()] = {std::istreambuf_iterator<char>(file), {}};
    }
    return files;
}

// Collects the first group of each match, so a pattern needs at least one group. Repeated names
// fall together in the set.
Names Find(const std::string& text, const std::regex& pattern) {
    Names found;
    for (std::sregex_iterator at(text.begin(), text.end(), pattern), end; at != end; ++at) found.insert((*at)[1]);
    return found;
}

// Whether a class is that one or built on it.
bool IsA(const std::string& name, const std::string& base) {
    // The type makes a component for the question alone, and the pointer deletes it again. A name
    // that isn't registered gives false, which lets the tests ask about any word from a file.
    auto *type = FindComponentType(name), *baseType = FindComponentType(base);
    return type && baseType && baseType->fits(*std::unique_ptr<Component>(type->make()));
}

// A file that leads on to dialogs, once one of those is open that it belongs to; without any it always does.
struct Way {
    Names from, to;
};

// Goes over the ways until a round adds nothing, so their order doesn't matter: with B to C listed
// before A to B, and A open, the first round finds B and the second C. Two dialogs that lead only
// to each other stay out.
Names Reached(const std::vector<Way>& ways) {
    Names reached;
    size_t before;
    do {
        before = reached.size();
        for (auto& way : ways)
            if (way.from.empty() || std::ranges::any_of(way.from, [&](auto& name) { return reached.contains(name); }))
                reached.insert(way.to.begin(), way.to.end());
    } while (reached.size() > before);
    return reached;
}

// What Dialogs.h calls the dialogs, and what their templates are called.
std::map<std::string, std::string> NamesInCode() {
    // A line DIALOG("...", ShopDialog) gives a constant the name of its template, while X[] =
    // "Dialog/Shop/Y.prefab" maps X to Y.
    std::map<std::string, std::string> names;
    static const std::regex same(R"re(DIALOG\("[^"]+", (\w+)\))re"),
        other(R"re((\w+)\[\] = "Dialog/\w+/(\w+)\.prefab")re");
    for (auto& [path, text] : Read("src/core", {".h"})) {
        for (auto& name : Find(text, same)) names[name] = name;
        // Both groups are needed here, and Find returns just the first.
        for (std::sregex_iterator at(text.begin(), text.end(), other), end; at != end; ++at) names[(*at)[1]] = (*at)[2];
    }
    return names;
}

// The templates of the dialogs that a file names, or gives the path of.
Names Dialogs(const std::string& text) {
    // Kept after the first call, as this runs for each source file and would otherwise read the
    // headers every time.
    static const auto namesInCode = NamesInCode();
    static const std::regex name(R"(Constant::(\w+))"), path(R"re("Dialog/[\w/]+/(\w+)\.prefab")re");
    Names dialogs = Find(text, path);
    // Constants that stand for something other than a dialog have no entry and are passed over.
    for (auto& constant : Find(text, name))
        if (auto found = namesInCode.find(constant); found != namesInCode.end()) dialogs.insert(found->second);
    return dialogs;
}

TEST(ScreenWays, LeadToEachDialog) {
    Names dialogs;
    std::vector<Way> ways;
    for (auto& [path, text] : Read("content", {".prefab", ".scene"})) {
        std::string name = path.stem();
        if (IsA(name, "BaseDialog")) dialogs.insert(name);
        // The end of a word is only looked at and not consumed, so that one space can end a word
        // and begin the next. Without that, every second name of a list such as "A B C" would be
        // lost.
        static const std::regex used(R"([</" ;](\w+)(?=[\s">]|/>))");
        Names parts = Find(text, used);
        parts.erase(name);
        // The template of a dialog leads on once the dialog itself is reached. Scenes and other
        // templates have nothing in from and count at once.
        ways.push_back({dialogs.contains(name) ? Names{name} : Names{}, parts});
    }
    // Needs the complete set of dialogs, so it can't be joined with the loop over the templates.
    for (auto& [path, text] : Read("src", {".cpp", ".h"})) {
        // It names the dialogs without opening them, and as a file that belongs to none it would
        // make them all count as reached.
        if (path.stem() == "Dialogs") continue;
        // Comments, questions whether a dialog is there and calls that close one are cut out
        // before the search, for they name a dialog without leading to it.
        static const std::regex type(R"(COMPONENT\((\w+)\))"),
            notOpened(R"re(//.*|(IsDialogExist|DestroyDialog)\((Constant::\w+|"[^"]+"))re");
        Way way;
        // A file with a base class counts as soon as one of the dialogs built on it is open. If
        // its components fit no dialog, from stays empty.
        for (auto& name : Find(text, type))
            for (auto& dialog : dialogs)
                if (IsA(dialog, name)) way.from.insert(dialog);
        way.to = Dialogs(std::regex_replace(text, notOpened, ""));
        ways.push_back(way);
    }
    // If the templates weren't recognised, the loop below would have nothing to check and would
    // pass.
    EXPECT_GT(dialogs.size(), 100u);
    Names reached = Reached(ways);
    for (auto& name : dialogs) {
        if (kForDevelopers.contains(name)) continue;
        // Exactly one of the two has to hold. A dialog on the list that has gained a way fails as
        // well, which keeps the list true.
        EXPECT_NE(reached.contains(name), kWithoutWay.contains(name)) << name;
    }
}

// The table there has a line for each.
TEST(ScreenWays, LeadToScreensThatAreLookedOver) {
    Names lookedOver;
    for (auto& [path, text] : Read("tests/screens", {".cpp"}))
        if (path.stem() == "AllScreens" || path.stem() == "ScreensTest") lookedOver.merge(Dialogs(text));
    Names opened;
    // Whatever the headers name has to be looked over, even if no source file opens it. Paths
    // written out in the sources are added to that.
    for (auto& [name, screen] : NamesInCode()) opened.insert(screen);
    for (auto& [path, text] : Read("src", {".cpp"})) opened.merge(Dialogs(text));
    for (auto& name : opened)
        EXPECT_TRUE(lookedOver.contains(name) || kForDevelopers.contains(name) || !IsA(name, "BaseDialog")) << name;
}

TEST(ScreenWays, EndAtAScreen) {
    Names made;
    for (auto& [path, text] : Read("content/Dialog", {".prefab"})) made.insert(path.stem());
    // The list goes by the constant and the template by its own name, and the two may differ. A
    // listed constant whose template appears fails, too.
    for (auto& [name, screen] : NamesInCode()) EXPECT_NE(made.contains(screen), kNotMade.contains(name)) << name;
    static const std::regex written(R"re("(Dialog/[\w/]+\.prefab)")re");
    for (auto& [file, text] : Read("src", {".cpp", ".h"}))
        for (auto& path : Find(text, written)) EXPECT_TRUE(exists(kProject / "content" / path)) << file << ": " << path;
}

}  // namespace
