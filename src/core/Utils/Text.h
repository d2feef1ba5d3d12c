#pragma once
// Small questions and answers about texts.

#include <string>
#include <string_view>

namespace Utils {

// 1 when v1 is the higher version, -1 when it is the lower one, 0 when both are equal: "1.9" < "1.10" < "1.10.0".
int CompareVersion(std::string_view v1, std::string_view v2);
// 32 upper-case digits, or "" for "". Characters beyond ASCII all count as '?'.
std::string MD5(std::string_view input);
// Made of letters and digits that are not easily mistaken for one another. No two are alike: the system draws them, not
// the game.
std::string RandomString(int len);
bool HasChinese(std::string_view str);
// With every occurrence of a part replaced.
std::string Replace(std::string text, std::string_view part, std::string_view by);

}  // namespace Utils
