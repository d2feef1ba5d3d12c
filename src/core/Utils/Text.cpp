/*
 * Works on the bytes of texts, relying on how UTF-8 lays them out instead of decoding characters.
 */
#include "core/Utils/Text.h"

#include <random>

#include "core/Utils/Parse.h"
#include "engine/store/Digest.h"

namespace Utils {

int CompareVersion(std::string_view v1, std::string_view v2) {
    // The lists compare part by part as numbers, so "1.9" is below "1.10" because 9 < 10; a list
    // that runs out first is the lower one.
    auto order = ParseIntStrings(v1, '.') <=> ParseIntStrings(v2, '.');
    return order > 0 ? 1 : order < 0 ? -1 : 0;
}

std::string MD5(std::string_view input) {
    if (input.empty()) return "";
    std::string ascii;
    for (unsigned char byte : input) {
        // Bytes from 0x80 to 0xBF continue a character and add nothing, so "é" gives a single '?'.
        if (byte < 0x80) ascii += char(byte);
        // The first byte of a character; those of four bytes take up two units of 16 bits.
        else if (byte >= 0xC0)
            ascii += byte >= 0xF0 ? "??" : "?";
    }
    std::string digest = Md5Hex(ascii);
    for (char& digit : digest)
        if (digit >= 'a') digit -= 'a' - 'A';
    return digest;
}

std::string RandomString(int len) {
    constexpr std::string_view alphabet = "ABCDEFGHJKMNPQRSTWXYZabcdefhijkmnprstwxyz2345678";
    std::string text;
    std::random_device system;
    std::uniform_int_distribution<size_t> letter(0, alphabet.size() - 1);
    for (int i = 0; i < len; ++i) text += alphabet[letter(system)];
    return text;
}

bool HasChinese(std::string_view str) {
    // UTF-8 keeps the order of the characters.
    for (size_t i = 0; i < str.size(); ++i)
        if (auto character = str.substr(i, 3); character >= "\u4e00" && character <= "\u9fa5") return true;
    return false;
}

std::string Replace(std::string text, std::string_view part, std::string_view by) {
    // The search goes on behind the inserted text, so replacing "a" by "aa" doesn't find its own
    // result again.
    for (size_t at = 0; (at = text.find(part, at)) != std::string::npos; at += by.size())
        text.replace(at, part.size(), by);
    return text;
}

}  // namespace Utils
