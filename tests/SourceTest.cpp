// What no compiler warns of.

#include <gtest/gtest.h>

#include <filesystem>
#include <fstream>
#include <regex>

namespace {

// The text in the brackets that begin there.
std::string InBrackets(const std::string& text, size_t from) {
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
            std::string inside = InBrackets(text, found->position() + found->length() - 1);
            EXPECT_EQ(inside.find("co_await"), inside.npos) << entry.path() << ": " << inside;
        }
    }
    EXPECT_GT(waits, 5);
}

}  // namespace
