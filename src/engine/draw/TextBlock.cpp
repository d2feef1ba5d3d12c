/*
 * Turns a text with colour tags into placed glyphs, in units of the text with the origin at the
 * upper left corner and y up. ReadLetters removes tags and unseen characters and measures the
 * rest; the constructor breaks these letters into lines, and aligns them once the widest line is
 * known. Fit builds whole blocks at falling sizes until one has room.
 */
#include "TextBlock.h"

#include <algorithm>
#include <string_view>

#include "../object/Parse.h"
#include "Font.h"

namespace engine {
namespace {

struct Letter {
    char32_t code;
    Colour colour;
    float advance;
};

// Takes the next character off the text. A byte that belongs to none counts as U+FFFD.
char32_t TakeCharacter(std::string_view& text) {
    // Past the end this gives 0, which is no continuation byte, so a character that is cut off
    // counts as broken.
    auto byte = [&](size_t i) { return i < text.size() ? uint8_t(text[i]) : 0; };
    uint8_t first = byte(0);
    size_t length = first < 0x80 ? 1 : first < 0xC2 ? 0 : first < 0xE0 ? 2 : first < 0xF0 ? 3 : first < 0xF5 ? 4 : 0;
    // Keeps the bits of the first byte that belong to the code: E4 B8 AD starts with 4 and becomes
    // 138, then 4E2D.
    char32_t code = length == 1 ? first : first & (0x7F >> length);
    for (size_t i = 1; i < length; ++i) {
        if ((byte(i) & 0xC0) != 0x80) length = 0;
        code = code << 6 | (byte(i) & 0x3F);
    }
    static constexpr char32_t least[] = {0, 0, 0x80, 0x800, 0x10000};
    // Refuses codes written with more bytes than they need, surrogates and those beyond Unicode's
    // end.
    if (code < least[length] || (code >= 0xD800 && code < 0xE000) || code > 0x10FFFF) length = 0;
    // A broken character costs one byte only, so a whole one right after it is still read.
    text.remove_prefix(std::max<size_t>(length, 1));
    return length ? code : 0xFFFD;
}

// Those that only tell others how to stand: control characters, joiners, directions, the looks of a sign.
bool IsUnseen(char32_t code) {
    return code < ' ' || (code >= 0x200B && code <= 0x200F) || (code >= 0xFE00 && code <= 0xFE0F) || code == 0xFEFF;
}

struct ColourTag {
    size_t at, length;
    Colour colour;  // from here on
};

// The tags that have a partner; all others stay text.
std::vector<ColourTag> FindTags(std::string_view text, Colour colour) {
    constexpr std::string_view opening = "<color=", closing = "</color>";
    std::vector<ColourTag> tags, open;
    for (size_t at = text.find('<'); at != text.npos; at = text.find('<', at + 1)) {
        std::string_view rest = text.substr(at);
        if (rest.starts_with(opening)) {
            size_t end = rest.find('>');
            ColourTag tag{at, end + 1, {}};
            if (end != rest.npos && ParseText(rest.substr(opening.size(), end - opening.size()), tag.colour))
                open.push_back(tag);
        } else if (rest.starts_with(closing) && !open.empty()) {
            // An end belongs to the latest open tag, so inner pairs are finished first. That is
            // why the tags need sorting afterwards.
            tags.push_back(open.back());
            open.pop_back();
            tags.push_back({at, closing.size(), {}});
        }
    }
    std::sort(tags.begin(), tags.end(), [](const ColourTag& a, const ColourTag& b) { return a.at < b.at; });
    std::vector<Colour> around;  // the colours to return to
    for (ColourTag& tag : tags) {
        if (text[tag.at + 1] == '/') {
            // There is always a colour here, as an end tag is listed only with its opening one,
            // which stands before it.
            tag.colour = around.back();
            around.pop_back();
        } else {
            around.push_back(colour);
        }
        colour = tag.colour;
    }
    return tags;
}

std::vector<Letter> ReadLetters(std::string_view text, const TextStyle& style) {
    Font& font = Font::Instance();
    std::vector<ColourTag> tags = FindTags(text, style.colour);
    std::vector<Letter> letters;
    letters.reserve(text.size());
    Colour colour = style.colour;
    auto tag = tags.begin();
    for (std::string_view rest = text; !rest.empty();) {
        if (tag != tags.end() && rest.data() == text.data() + tag->at) {
            colour = tag->colour;
            rest.remove_prefix(tag->length);
            ++tag;
            continue;
        }
        char32_t code = TakeCharacter(rest);
        // Pushed here because IsUnseen drops it below, like all control characters. A tab has
        // become a space by then and stays.
        if (code == '\n') letters.push_back({code, colour, 0});
        if (code == '\t') code = ' ';
        if (IsUnseen(code)) continue;
        code = font.Shown(code);
        // Outlines fill a part of the gap between words.
        float wider = code == ' ' ? style.outline / 2 : 0;
        letters.push_back({code, colour, font.Advance(code) * style.size + wider});
    }
    return letters;
}

bool IsOneOf(char32_t code, std::u32string_view codes) { return codes.find(code) != codes.npos; }

// The order of the tests matters: a space stays with the word before it, and after it a line may
// end whatever follows. Otherwise one side must be Chinese, and brackets and closing marks keep to
// their neighbour.
bool MayBreakBetween(char32_t left, char32_t right) {
    if (right == ' ') return false;
    if (left == ' ') return true;
    auto chinese = [](char32_t code) { return code >= 0x2E80; };  // and its punctuation
    return (chinese(left) || chinese(right)) && !IsOneOf(left, U"([{<“‘（【《〈「『") &&
           !IsOneOf(right, U")]}>”’）】》〉」』,.:;!?%，。、：；！？…—～·％");
}

}  // namespace

TextBlock::TextBlock(const std::string& text, const TextStyle& style, float width) : mStyle(style) {
    std::vector<Letter> letters = ReadLetters(text, style);
    float lineHeight = Font::Instance().LineHeight() * style.size;
    float baseline = Font::Instance().Baseline() * style.size;
    struct Line {
        size_t end;  // in mGlyphs
        float width;
    };
    std::vector<Line> lines;
    auto endLine = [&](size_t from, size_t to) {
        float x = 0, y = -baseline - float(lines.size()) * lineHeight * style.lineSpacing;
        for (size_t i = from; i < to; ++i) {
            mGlyphs.push_back({letters[i].code, {x, y}, letters[i].colour});
            x += letters[i].advance;
        }
        lines.push_back({mGlyphs.size(), x});
        mSize.x = std::max(mSize.x, x);
    };

    size_t start = 0, next = 0;  // where this line begins, and where the next one may
    float x = 0, nextX = 0;
    for (size_t i = 0; i < letters.size(); ++i) {
        if (letters[i].code == '\n') {
            endLine(start, i);
            start = next = i + 1;
            x = 0;
            continue;
        }
        if (i > start && MayBreakBetween(letters[i - 1].code, letters[i].code)) {
            next = i;
            nextX = x;
        }
        x += letters[i].advance;
        // Spaces may reach over the edge without a break. A word wider than the line has no
        // earlier place to break, so it stays whole and the block becomes wider than asked.
        if (width > 0 && x > width + 0.01f && next > start && letters[i].code != ' ') {
            // Spaces at the end don't count in the line's width, or they would push aligned lines
            // aside.
            size_t end = next;
            while (end > start && letters[end - 1].code == ' ') --end;
            endLine(start, end);
            start = next;
            // The letters from next up to this one are already on the new line: with x at 110 and
            // nextX at 80, it begins with 30.
            x -= nextX;
        }
    }
    // Runs for an empty text too, so a block has at least one line and its height.
    endLine(start, letters.size());
    mSize.y = (1 + float(lines.size() - 1) * style.lineSpacing) * lineHeight;

    size_t i = 0;
    for (const Line& line : lines) {
        float free = mSize.x - line.width;
        float shift = style.align == TextAlign::Left ? 0 : style.align == TextAlign::Right ? free : free / 2;
        for (; i < line.end; ++i) mGlyphs[i].at.x += shift;
    }
}

TextBlock TextBlock::Fit(const std::string& text, TextStyle style, Vec2 box, bool breakLines, float smallest) {
    style.size = std::min(style.size, 400.f);  // no glyph is drawn larger
    for (;; style.size = std::max(style.size - 2, smallest)) {
        TextBlock block(text, style, breakLines ? box.x : 0);
        // Counted once for the block: with a line height of 1.3 and size 20 it is 6, so a line of
        // 26 fits a box of 20.
        float empty = (Font::Instance().LineHeight() - 1) * style.size;  // above and below the letters
        bool fits = block.mSize.x <= box.x + 0.01f && block.mSize.y - empty <= box.y + 0.01f;
        // From 21 with a smallest size of 16, the tries are 21, 19, 17 and 16. The last is
        // returned even if it doesn't fit.
        if (fits || style.size <= smallest) return block;
    }
}

}  // namespace engine
