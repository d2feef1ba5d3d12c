/*
 * Looks for signs that a text reached the player unfinished: an open placeholder, a raw key or the
 * wrong language. Judge tries these in turn and names the first, and WordFault remembers each
 * verdict.
 */
#include "WordFault.h"

#include <regex>
#include <unordered_map>

#include "core/TextLanguage.h"
#include "core/Utils/Text.h"

namespace {

std::string Judge(const std::string& written, bool isChinese) {
    static const std::regex tags("</?color[^>]*>"), gaps(R"(\{|<\d|\\n|%[sd]|\b(nan|inf|null|NaN|TODO)\b)"),
        keys(R"([a-z][A-Z]|[A-Za-z]_[A-Za-z0-9]|[A-Za-z]{3}[0-9])"), latin("[A-Za-z]{3}"),
        ownNames("English|繁體中文|文|AppFlyer|[A-Za-z0-9]{16}");  // the last is a player's
    // Colour tags go first, as their Latin letters would count as another language in a Chinese
    // text.
    std::string text = std::regex_replace(written, tags, "");
    // Only a text that is one of these names as a whole is let through.
    if (std::regex_match(text, ownNames)) return "";
    if (std::regex_search(text, gaps)) return "has a gap";
    if (std::regex_search(text, keys)) return "is a key, no text";
    // Chinese texts may hold up to two Latin letters in a row, such as "HP"; other languages may
    // hold no Chinese at all.
    if (isChinese ? std::regex_search(text, latin) : Utils::HasChinese(text)) return "is in another language";
    return "";
}

}  // namespace

std::string WordFault(const std::string& text) {
    // Tests look at the same texts again and again.
    static std::unordered_map<std::string, std::string> judged[2];
    // The verdicts are kept apart by language, since the same text can be right in one and wrong
    // in the other.
    bool isChinese = ChineseTexts();
    auto [found, isNew] = judged[isChinese].try_emplace(text);
    if (isNew) found->second = Judge(text, isChinese);
    return found->second;
}
