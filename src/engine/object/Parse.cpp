/*
 * Turns texts into numbers, flags, vectors, insets and colours, and cuts a text into parts. The
 * vector types go through ParseNumbers, which hands each part to the float version. The 32-bit
 * version reads a float too and cuts it with ToInt, while the 64-bit one reads the digits directly
 * and so keeps large numbers exact.
 */
#include "Parse.h"

#include "FromChars.h"

#include <charconv>
#include <cmath>
#include <iterator>
#include <limits>

namespace engine {
namespace {

// A bad part becomes 0 and keeps its place: "3 x 5" gives 3, 0, 5 and false. Extra spaces don't
// count. One part too many ends it with false, the first `most` numbers kept.
bool ParseNumbers(std::string_view text, float* out, size_t most, size_t& count) {
    count = 0;
    bool clean = true;
    while (!text.empty()) {
        size_t end = text.find(' ');
        std::string_view part = text.substr(0, end);
        text = end == std::string_view::npos ? std::string_view() : text.substr(end + 1);
        if (part.empty()) continue;
        if (count == most) return false;
        clean &= ParseText(part, out[count++]);
    }
    return clean && count > 0;
}

// Casting a float that doesn't fit is undefined, so the limits are tested first. For int32_t top
// is 2^31: 3e9 gives 2147483647, while -2^31 itself still goes to the cast.
template <class T, class F>
T Cut(F value) {
    // The limits themselves may not be numbers of F, the power of two above them is.
    constexpr F top = F(std::numeric_limits<T>::max() / 2 + 1) * 2;
    if (std::isnan(value)) return 0;
    if (value >= top) return std::numeric_limits<T>::max();
    if (value < -top) return std::numeric_limits<T>::min();
    return T(value);
}

}  // namespace

int32_t ToInt(float value) { return Cut<int32_t>(value); }
int64_t ToLong(double value) { return Cut<int64_t>(value); }

bool IsNumberText(std::string_view text) {
    size_t i = !text.empty() && (text[0] == '+' || text[0] == '-') ? 1 : 0;
    bool point = false;
    for (; i < text.size(); ++i) {
        if (text[i] == '.' && !point)
            point = true;
        else if (text[i] < '0' || text[i] > '9')
            return false;
    }
    return true;
}

bool ParseText(std::string_view text, float& out) {
    out = 0;
    // The search for a digit refuses "", "-" and ".", which IsNumberText lets through.
    if (!IsNumberText(text) || text.find_first_of("0123456789") == std::string_view::npos) return false;
    if (text[0] == '+') text.remove_prefix(1);
    auto result = FromChars(text.data(), text.data() + text.size(), out);
    if (result.ec != std::errc::result_out_of_range) return true;
    // Too large, or too small to tell from 0: only digits before the point can make a number large.
    bool large = text.substr(0, text.find('.')).find_first_of("123456789") != std::string_view::npos;
    // A 1 with 50 zeros gives the largest float, with a minus before it the lowest.
    out = !large ? 0 : text[0] == '-' ? std::numeric_limits<float>::lowest() : std::numeric_limits<float>::max();
    return true;
}

std::string ToText(float value) {
    char digits[64];  // no exponents: tables and templates know none
    return std::string(digits, std::to_chars(digits, std::end(digits), value, std::chars_format::fixed).ptr);
}

bool ParseText(std::string_view text, int32_t& out) {
    float number = 0;
    bool clean = ParseText(text, number);
    out = ToInt(number);
    // "2.0" is clean; "2.7" gives 2 and isn't.
    return clean && number == std::trunc(number);
}

bool ParseText(std::string_view text, int64_t& out) {
    out = 0;
    if (!IsNumberText(text)) return false;
    if (!text.empty() && text[0] == '+') text.remove_prefix(1);
    // Only what stands before the point is read: "12.9" gives 12 and false. With nothing there, as
    // in ".5", out stays 0.
    std::string_view whole = text.substr(0, text.find('.'));
    auto result = std::from_chars(whole.data(), whole.data() + whole.size(), out);
    // On overflow from_chars leaves out as it was, so the sign chooses the limit.
    if (result.ec == std::errc::result_out_of_range)
        out = whole[0] == '-' ? std::numeric_limits<int64_t>::min() : std::numeric_limits<int64_t>::max();
    return result.ec != std::errc::invalid_argument && whole.size() == text.size();
}

bool ParseText(std::string_view text, bool& out) {
    auto is = [&](std::string_view word) {
        if (text.size() != word.size()) return false;
        // Setting the bit 0x20 makes an ASCII capital small, so the words to compare with must be
        // in small letters.
        for (size_t i = 0; i < word.size(); ++i)
            if ((text[i] | 0x20) != word[i]) return false;
        return true;
    };
    out = is("true");
    return out || is("false");
}

bool ParseText(std::string_view text, std::string& out) {
    out = text;
    return true;
}

bool ParseText(std::string_view text, Vec2& out) {
    float n[2] = {};
    size_t count;
    bool clean = ParseNumbers(text, n, 2, count);
    out = {n[0], count == 1 ? n[0] : n[1]};
    return clean;
}

bool ParseText(std::string_view text, Vec3& out) {
    float n[3] = {};
    size_t count;
    bool clean = ParseNumbers(text, n, 3, count);
    out = {n[0], n[1], n[2]};
    // A single number still lands in x but isn't clean; with two, z is 0.
    return clean && count >= 2;
}

bool ParseText(std::string_view text, Insets& out) {
    float n[4] = {};
    size_t count;
    bool clean = ParseNumbers(text, n, 4, count);
    if (count == 1)
        out = {n[0], n[0], n[0], n[0]};
    else if (count == 2)
        out = {n[0], n[1], n[0], n[1]};
    else
        out = {n[0], n[1], n[2], n[3]};
    return clean && count != 3;
}

bool ParseText(std::string_view text, Colour& out) {
    static constexpr struct {
        std::string_view name;
        Colour colour;
    } names[] = {{"white", {255, 255, 255, 255}}, {"black", {0, 0, 0, 255}},  {"red", {255, 0, 0, 255}},
                 {"green", {0, 128, 0, 255}},     {"blue", {0, 0, 255, 255}}, {"yellow", {255, 235, 4, 255}},
                 {"grey", {128, 128, 128, 255}},  {"clear", {0, 0, 0, 0}}};
    for (auto& known : names)
        if (text == known.name) return out = known.colour, true;
    uint32_t hex = 0;
    if ((text.size() != 7 && text.size() != 9) || text[0] != '#') return false;
    auto result = std::from_chars(text.data() + 1, text.data() + text.size(), hex, 16);
    // Reading stops at the first character that is no hex digit, so it must have reached the end.
    if (result.ptr != text.data() + text.size()) return false;
    // Without an alpha the colour is opaque: "#ff8000" becomes 0xff8000ff.
    if (text.size() == 7) hex = hex << 8 | 0xFF;
    out = {uint8_t(hex >> 24), uint8_t(hex >> 16), uint8_t(hex >> 8), uint8_t(hex)};
    return true;
}

// The parts are views into the text, which must outlive them. "a;;b;" gives "a", "", "b" and "".
std::vector<std::string_view> Split(std::string_view text, char separator) {
    std::vector<std::string_view> parts;
    if (text.empty()) return parts;
    for (size_t end; (end = text.find(separator)) != std::string_view::npos; text = text.substr(end + 1))
        parts.push_back(text.substr(0, end));
    parts.push_back(text);
    return parts;
}

}  // namespace engine
