/*
 * Lays out short strings in one plain style and compares the glyphs, extents and font sizes that
 * come out. Most tests are tables of input and expected result run through one loop, so a new case
 * is a new row. Lines() turns the glyphs back into a string for the tests of line breaks and
 * decoding, while those of colour, alignment and fitting read the block directly.
 */
#include "engine/draw/TextBlock.h"

#include <gtest/gtest.h>

#include "engine/draw/Font.h"

using namespace engine;

namespace {

// The colour is none of those that ColoursParts looks for, so a glyph outside any tag gets no
// letter there.
const TextStyle kPlain{.size = 10, .colour = {1, 1, 1, 255}, .align = TextAlign::Left};

// The lines that came out, separated by "|".
std::u32string Lines(const TextBlock& text) {
    // A break is known by a change of height between neighbouring glyphs, so an empty line in
    // between would add no second mark.
    std::u32string lines;
    // Starting from the first glyph's own height keeps a mark from appearing before the first
    // line.
    float y = text.Glyphs().empty() ? 0 : text.Glyphs()[0].at.y;
    for (auto& glyph : text.Glyphs()) {
        if (glyph.at.y != y) lines += U'|';
        y = glyph.at.y;
        lines += glyph.code;
    }
    return lines;
}

TEST(TextBlockTest, BreaksLinesWhereLanguagesAllowIt) {
    struct {
        const char* text;
        // 0 sets no limit. At 20 two characters fill a line, so "金币金币" breaks in the middle.
        float width;  // a Chinese character is 10 wide
        std::u32string lines;
    } cases[] = {
        {"金币金币", 0, U"金币金币"},
        {"金币金币", 20, U"金币|金币"},
        {"金币,金币", 20, U"金|币,|金币"},  // no mark at the beginning of a line
        {"金币。」金币", 30, U"金|币。」|金币"},
        {"金《币金》币", 20, U"金|《币|金》|币"},  // none left alone at its end
        {"金\n币", 0, U"金|币"},
        {"one two", 30, U"one|two"},
        {"one   two", 30, U"one|two"},  // the spaces vanish with the break
        {"extraordinary", 30, U"extraordinary"},
        {"an extraordinary x", 30, U"an|extraordinary|x"},
        {"a金b", 12, U"a|金|b"},
        {"", 30, U""},
    };
    // "extraordinary" shows that a word wider than the limit stays whole and sticks out.
    for (auto& c : cases) EXPECT_EQ(Lines(TextBlock(c.text, kPlain, c.width)), c.lines) << c.text;
}

TEST(TextBlockTest, ColoursParts) {
    // Each colour is shown as one letter behind the character.
    auto read = [](const char* text) {
        // A closing tag brings back the colour around it: in
        // "<color=red>a<color=blue>b</color>c</color>d" the c is red again and the d plain.
        // Unknown, unclosed or unopened tags stay in the text as they were typed.
        std::string out;
        TextBlock block(text, kPlain, 0);
        for (auto& glyph : block.Glyphs()) {
            out += char(glyph.code);
            if (glyph.colour == Colour{255, 0, 0, 255}) out += 'R';
            if (glyph.colour == Colour{0, 0, 255, 255}) out += 'B';
            // The alpha comes from the last two of eight digits, 0x10 being 16; with six digits it
            // is 255.
            if (glyph.colour == Colour{0, 0, 255, 16}) out += 'b';
        }
        return out;
    };
    struct {
        const char *text, *expected;
    } cases[] = {
        {"a<color=red>b</color>c", "abRc"},
        {"<color=#0000FF>b</color><color=#0000ff10>b</color>", "bBbb"},
        {"<color=red>a<color=blue>b</color>c</color>d", "aRbBcRd"},
        {"<color=red><+1></color>", "<R+R1R>R"},
        {"<color=red>a", "<color=red>a"},
        {"a</color>", "a</color>"},
        {"<color=mud>a</color>", "<color=mud>a</color>"},
        {"<b>1<2</b>", "<b>1<2</b>"},
        {"<color=red", "<color=red"},
        {"<color=red></color>", ""},
    };
    for (auto& c : cases) EXPECT_EQ(read(c.text), c.expected);
}

TEST(TextBlockTest, BrokenBytesShowAndControlCharactersDoNot) {
    // Asking the font keeps the test right whichever character it shows for U+FFFD.
    char32_t bad = Font::Instance().Shown(0xFFFD);
    // Two literals are split because a hex escape takes in every hex digit after it, and a and b
    // are such digits.
    struct {
        std::string text;
        std::u32string shown;
    } cases[] = {
        {"a\xFF"
         "b",
         {U'a', bad, U'b'}},
        {"\xE9\x87", {bad, bad}},  // cut off
        {"\xE9"
         "a",
         {bad, U'a'}},
        {"\xC0\xAF", {bad, bad}},                    // longer than needed
        {"\xED\xA0\x80", {bad, bad, bad}},           // half a pair
        {"\xF4\x90\x80\x80", {bad, bad, bad, bad}},  // beyond the last character
        {"\xE9\x87\x91", U"金"},
        {"\uFEFF金\t\u200B币\uFE0F\r", U"金 币"},
    };
    // A broken sequence gives one mark for each of its bytes, not one for the whole.
    for (auto& c : cases) EXPECT_EQ(Lines(TextBlock(c.text, kPlain, 0)), c.shown);
}

TEST(TextBlockTest, AlignsLinesWithinTheWidestOne) {
    // The widest line is 30 and the second 10, which leaves 20 to share: none, half or all of it
    // goes before the second line.
    for (auto [align, start] : {std::pair{TextAlign::Left, 0}, {TextAlign::Centre, 10}, {TextAlign::Right, 20}}) {
        TextStyle style = kPlain;
        style.align = align;
        style.lineSpacing = 2;
        TextBlock text("金币金\n币", style, 0);
        EXPECT_FLOAT_EQ(text.Size().x, 30);
        // The line break makes no glyph of its own, so index 3 is the character after it.
        EXPECT_FLOAT_EQ(text.Glyphs()[3].at.x, float(start));
        float lineHeight = TextBlock("金", style, 0).Size().y;
        // The spacing counts between lines: one height for the first and two for the step down
        // make three.
        EXPECT_FLOAT_EQ(text.Size().y, lineHeight * 3);
        EXPECT_FLOAT_EQ(text.Glyphs()[0].at.y - text.Glyphs()[3].at.y, lineHeight * 2);
    }
}

TEST(TextBlockTest, FitMakesTextsSmaller) {
    TextStyle style = kPlain;
    style.size = 40;
    struct {
        const char* text;
        Vec2 box;
        bool breakLines;
        float size;
    } cases[] = {
        {"金币", {80, 60}, false, 40},           {"金币", {79, 60}, false, 38},
        {"金币", {80, 33}, false, 32},  // too high
        {"金币", {80, 40}, false, 40},  // only the air above and below sticks out
        {"金币金币金币", {80, 1000}, false, 20}, {"金币金币金币", {80, 1000}, true, 40},
        {"金币金币金币", {80, 64}, true, 26},  // two lines of three
    };
    // Two characters at 39 would be 78 wide and fit into 79, yet 38 comes out, so don't count on
    // the largest whole size. Six in one line stop at 20 although they are 120 wide then. At 26
    // three take 78 of 80, while at 28 they would need 84 and a third line.
    for (auto& c : cases) {
        TextBlock text = TextBlock::Fit(c.text, style, c.box, c.breakLines);
        EXPECT_EQ(text.Style().size, c.size) << c.text << " " << c.box.x << " " << c.box.y;
    }
    // A small step taken from 1e30f leaves the float as it is, so a plain countdown from the
    // wanted size would not end.
    style.size = 1e30f;
    EXPECT_EQ(TextBlock::Fit("金币", style, {79, 60}, false).Style().size, 38);
}

}  // namespace
