// What no compiler warns of.

#include <gtest/gtest.h>

#include <filesystem>
#include <fstream>
#include <regex>
#include <set>

namespace {

// The text in the brackets that begin there.
std::string InBrackets(const std::string& text, size_t from) {
    // The text must have its opening bracket at from. The result keeps that bracket but not the
    // closing one: "(a(b))" gives "(a(b)". Brackets that never close give "".
    int open = 0;
    for (size_t i = from; i < text.size(); ++i) {
        open += (text[i] == '(') - (text[i] == ')');
        if (open == 0) return text.substr(from, i - from);
    }
    return "";
}

// Some compilers run a coroutine wrong that waits in a condition.
TEST(SourceTest, NoConditionWaits) {
    const std::regex condition(R"(\b(if|while|switch)\s*\()");
    int waits = 0;
    auto folder = std::filesystem::path(__FILE__).parent_path().parent_path() / "src";
    for (auto& entry : std::filesystem::recursive_directory_iterator(folder)) {
        if (!entry.is_regular_file()) continue;
        std::ifstream file(entry.path());
        std::string text{std::istreambuf_iterator<char>(file), {}};
        if (text.find("co_await") == text.npos) continue;
        ++waits;
        for (std::sregex_iterator found(text.begin(), text.end(), condition), end; found != end; ++found) {
            // The pattern ends with the opening bracket, so its last character is where InBrackets
            // has to begin.
            std::string inside = InBrackets(text, found->position() + found->length() - 1);
            EXPECT_EQ(inside.find("co_await"), inside.npos) << entry.path() << ": " << inside;
        }
    }
    // Without this the test would also pass if the search for co_await found no file and nothing
    // had been checked.
    EXPECT_GT(waits, 5);
}

// The folders build on each other, so that each can be understood without those that come later.
TEST(SourceTest, HeadersIncludeOnlyEarlierFolders) {
    // A header may include from its own folder and from those further left. A new folder has to be
    // entered here at its place, or includes of it are not judged.
    const std::vector<std::string> order = {"engine", "core",     "skills/config", "combat",  "StaticData", "model",
                                            "rules",  "platform", "actions",       "ui",      "battle",     "skills",
                                            "scene",  "screens",  "minigames",     "devtools"};
    auto place = [&](const std::string& path) {
        // skills/config is a folder in its own right, with place 2, while the rest of skills has
        // place 11. A folder that isn't listed gets 16, the size of the list.
        std::string folder = path.starts_with("skills/config/") ? "skills/config" : path.substr(0, path.find('/'));
        return std::find(order.begin(), order.end(), folder) - order.begin();
    };
    const std::regex include(R"(#include "([^"]+/[^"]+)\")");
    int headers = 0;
    auto folder = std::filesystem::path(__FILE__).parent_path().parent_path() / "src";
    for (auto& entry : std::filesystem::recursive_directory_iterator(folder)) {
        std::string path = std::filesystem::relative(entry.path(), folder).generic_string();
        // Headers directly in src belong to no folder of the order and may include what they like.
        if (entry.path().extension() != ".h" || path.find('/') == path.npos) continue;
        ++headers;
        std::ifstream file(entry.path());
        for (std::string line; std::getline(file, line);) {
            std::smatch found;
            // The pattern wants a slash in the quoted path, so an include by bare file name is
            // passed over, as is one from an unlisted folder.
            if (!std::regex_search(line, found, include) || place(found[1]) == std::ssize(order)) continue;
            EXPECT_LE(place(found[1]), place(path)) << path << " includes " << found[1];
        }
    }
    EXPECT_GT(headers, 100);
}

// A wrong name is silence, which nobody notices.
TEST(SourceTest, EachSoundIsThereAndPlayed) {
    auto project = std::filesystem::path(__FILE__).parent_path().parent_path();
    // A quoted "Sound/wave.ogg" gives the name wave. The second pattern cuts a take number from
    // the end of a file's name, so wave-1.ogg and wave-2.ogg are both recorded as wave.
    const std::regex name(R"x("Sound/([^".]+)\.\w+")x"), take(R"(-\d+$)");
    std::set<std::string> named, recorded;
    for (auto* folder : {"src", "content"})
        for (auto& entry : std::filesystem::recursive_directory_iterator(project / folder)) {
            auto kind = entry.path().extension();
            if (kind == ".ogg" || kind == ".wav")
                recorded.insert(std::regex_replace(entry.path().stem().string(), take, ""));
            if (kind != ".cpp" && kind != ".h" && kind != ".prefab" && kind != ".scene" && kind != ".asset") continue;
            std::ifstream file(entry.path());
            std::string text{std::istreambuf_iterator<char>(file), {}};
            for (std::sregex_iterator found(text.begin(), text.end(), name), end; found != end; ++found)
                named.insert((*found)[1]);
        }
    // Fails both ways: for a name without a recording and for a recording that nothing names. A
    // sound's name must therefore be written out whole in a source or content file, as one put
    // together at run time isn't found.
    EXPECT_EQ(named, recorded);
}

}  // namespace
