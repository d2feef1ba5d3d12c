/*
 * Lets a screen draw itself into a recorder and tells in words what a player would stumble over.
 * Check does it all in its constructor: Walk goes down the tree in drawing order, handing each
 * child a copy of its surroundings, while Look and its helpers judge single objects and note their
 * surfaces and lines of text. CompareTexts and FindHalfHidden come last, as they need the full
 * lists. Places are in units of the canvas with y growing upwards; only what is asked of Input is
 * in pixels.
 */
#include "ScreenCheck.h"

#include <algorithm>

#include "Prelude.h"
#include "WordFault.h"
#include "engine/Engine.h"
#include "engine/controls/Button.h"
#include "engine/controls/Image.h"
#include "engine/controls/ScrollView.h"
#include "engine/controls/Slider.h"
#include "engine/controls/Text.h"
#include "engine/draw/Font.h"
#include "engine/draw/Painter.h"
#include "engine/draw/TextBlock.h"
#include "engine/draw/View.h"
#include "engine/input/Reach.h"
#include "platform/PlatformHelper.h"

namespace {

constexpr float kTolerance = 5;  // units of the canvas
constexpr float kNotch = 90;
constexpr float kSmallest = 27.9f;  // letter that is read on a phone: 1.8 mm
constexpr float kMiss = 48;         // by which a finger misses: 3 mm

float Right(Rect r) { return r.x + r.width; }
float Top(Rect r) { return r.y + r.height; }
// Without overlap the width or height is 0 and not negative: 0 to 10 and 20 to 30 give x 20 and
// width 0, which IsEmpty recognises.
Rect Common(Rect a, Rect b) {
    float x = std::max(a.x, b.x), y = std::max(a.y, b.y);
    return {x, y, std::max(std::min(Right(a), Right(b)) - x, 0.f), std::max(std::min(Top(a), Top(b)) - y, 0.f)};
}
// A first rectangle without width counts as nothing yet, so a loop can start from an empty one and
// gather the rest.
Rect Around(Rect a, Rect b) {
    if (a.width <= 0) return b;
    float x = std::min(a.x, b.x), y = std::min(a.y, b.y);
    return {x, y, std::max(Right(a), Right(b)) - x, std::max(Top(a), Top(b)) - y};
}
bool IsEmpty(Rect r) { return r.width <= 0 || r.height <= 0; }
// How far it sticks out on the worst side.
float Beyond(Rect inner, Rect outer) {
    // From 5 to 15 within 0 to 10 is 5 beyond. Zero or less means that it lies wholly inside.
    return std::max({outer.x - inner.x, outer.y - inner.y, Right(inner) - Right(outer), Top(inner) - Top(outer)});
}
Rect Placed(Rect own, const Matrix& matrix) {
    Rect all;
    for (Vec2 corner : {Vec2{own.x, own.y}, {Right(own), own.y}, {own.x, Top(own)}, {Right(own), Top(own)}}) {
        Vec2 at = matrix * corner;
        // The corner gets a trace of width, because Around takes a rectangle without any for
        // nothing and would forget the corner before.
        all = Around(all, {at.x, at.y, 0.001f, 0.001f});
    }
    return all;
}

// Remembers where a control draws, instead of drawing.
class Outline : public Painter {
  public:
    std::vector<Rect> lines;  // of text
    float size = 0;           // of its letters
    Rect surface;

    void Draw(const Picture& picture, Rect, Rect place, const Matrix& toCanvas, Colour tint) override {
        // A glow hides nothing, and a tick is meant to.
        auto shows = [&](auto* part) { return picture.path.find(part) != picture.path.npos; };
        if (!shows("light") && !shows("mark-tick")) Fill(place, toCanvas, tint);
    }
    // Several fills of one panel grow into one surface. What is too transparent to hide anything
    // isn't counted.
    void Fill(Rect place, const Matrix& toCanvas, Colour colour) override {
        bool isTurned = toCanvas.b != 0;  // and covers less than it seems
        if (colour.a > 100 && !isTurned) surface = Around(surface, Placed(place, toCanvas));
    }
    // Splits the text into lines by the height of its glyphs: another at.y begins a new one. The
    // starting value of baseline must differ from the first glyph's height, or lines.back() would
    // be asked of an empty list. Blanks are skipped, so they don't make a line wider at its ends.
    void Draw(const TextBlock& text, Vec2 origin, const Matrix& toCanvas, float) override {
        float own = text.Style().size, baseline = 1;
        // The length of the matrix's first axis is its scale, even when turned: a letter of 40 on
        // a panel at half size counts as 20.
        size = own * std::hypot(toCanvas.a, toCanvas.b);
        for (auto& glyph : text.Glyphs()) {
            if (glyph.code == ' ') continue;
            // A capital is about so high, and a Chinese character a little more.
            float width = own * Font::Instance().Advance(glyph.code);
            Rect place = Placed({origin.x + glyph.at.x, origin.y + glyph.at.y, width, own * 0.75f}, toCanvas);
            if (glyph.at.y != baseline) lines.emplace_back();
            baseline = glyph.at.y;
            lines.back() = Around(lines.back(), place);
        }
    }
    void Triangles(const std::vector<Corner>&, const Matrix&, const Picture*) override {}
    // Clipping needs no record here, since Walk narrows what is seen for the children of a panel
    // that clips.
    void BeginClip(Rect, const Matrix&) override {}
    void EndClip() override {}
};

// Of eight fingers that miss its middle, each in another direction, half are heard.
bool IsEasyToHit(const Object& button) {
    Vec2 middle = Input::PixelOf(button);
    // The miss is given in units of the canvas, but Input counts in pixels.
    float miss = kMiss * Engine::Instance().CanvasScale();
    int heard = 0;
    // An eighth of a turn per finger. The loop stops at the fourth that is heard, so the count
    // never exceeds four and can be compared for equality.
    for (int i = 0; i < 8 && heard < 4; ++i) {
        float turn = float(i) * 0.7853982f;
        heard += Input::MeantAt(middle + Vec2{std::cos(turn), std::sin(turn)} * miss) == &button;
    }
    return heard == 4;
}

// Good for one look at one screen: once it is constructed, the faults are complete.
class Check {
  public:
    std::vector<std::string> faults;

    explicit Check(Object& screen) {
        auto& engine = Engine::Instance();
        float scale = 1 / engine.CanvasScale();
        // Turns pixels, which count downwards from the top, into units that count upwards. With
        // half a pixel to the unit and a window 960 high, pixel row 0 becomes 1920 and row 960
        // becomes 0.
        mToCanvas = {scale, 0, 0, -scale, 0, engine.windowSize.y * scale};
        mScreen = {0, 0, engine.windowSize.x * scale, engine.windowSize.y * scale};
        Rect seen = mScreen;
        // Since y grows upwards, less height takes the strip away at the top, where the notch is.
        if (PlatformHelper::IsNotch()) seen.height -= kNotch;
        Walk(screen, {mToCanvas * View::Around(screen), seen, {}, 1, false, false});
        CompareTexts();
        FindHalfHidden();
    }

  private:
    struct Surroundings {
        Matrix toCanvas;
        Rect seen;  // what is outside doesn't show
        Rect box;   // the frame behind it
        float alpha;
        bool scrollsX, scrollsY;
    };
    struct Surface {
        const Object* owner;
        Rect place;
    };
    struct Line {
        const Object* text;
        Rect place;
        // With 3 here, surfaces 0 to 2 lie below the line, and those from 3 on may cover it.
        size_t surfaces;  // drawn before it
        bool scrolls;
    };

    void Tell(const Object& object, const std::string& fault) {
        auto* text = object.Get<Text>();
        faults.push_back(object.Path() + (text ? " \"" + text->GetText() + "\"" : "") + " " + fault);
    }

    // What is inactive or all but transparent is left out with everything below it; opacities
    // multiply, so 0.3 within 0.3 is 0.09 and gone. Look comes before clipping and scrolling are
    // noted, because these concern the children and not the panel itself.
    void Walk(Object& object, Surroundings around) {
        Panel* panel = object.AsPanel();
        if (!object.IsActive()) return;
        around.alpha *= object.shade.alpha * (panel ? panel->alpha : 1);
        if (around.alpha < 0.1f) return;
        around.toCanvas = around.toCanvas * object.Local();
        if (panel) Look(object, *panel, around);
        if (panel && panel->Clips()) around.seen = Common(around.seen, Placed(panel->Area(), around.toCanvas));
        if (auto* scroll = object.Get<ScrollView>()) {
            around.scrollsX |= scroll->horizontal;
            around.scrollsY |= scroll->vertical;
        }
        for (auto* child : object.Children()) Walk(*child, around);
    }

    // The surroundings come by reference: the box set here is the one that Walk hands on to the
    // children.
    void Look(Object& object, Panel& panel, Surroundings& around) {
        Outline outline;
        panel.Draw(outline, around.toCanvas, around.alpha);
        // What is fastened to the edge of a box isn't in it.
        if (!object.Get<Text>() && Beyond(Placed(panel.Area(), around.toCanvas), around.box) > kTolerance)
            around.box = {};
        if (!IsEmpty(outline.surface)) {
            // Noted before the object's own text is looked at, so that its background counts as
            // lying below that text.
            mSurfaces.push_back({&object, Common(outline.surface, around.seen)});
            around.box = outline.surface;
        }
        if (auto* text = object.Get<Text>()) {
            LookAtText(*text, outline.lines, around);
            if (!outline.lines.empty() && outline.size < kSmallest)
                Tell(object, fmt::format("is tiny: {:.1f}", outline.size));
        }
        // Only an image that has a width, draws nothing and holds no children is at fault; one
        // with children may merely group them.
        if (auto* image = object.Get<Image>(); image && !image->GetPicture() && IsEmpty(outline.surface) &&
                                               object.Children().empty() && image->Size().x > 0)
            Tell(object, "has no picture");
        if (object.Get<PointerTarget>()) LookAtControl(object, panel, around);
    }

    void LookAtText(Text& text, const std::vector<Rect>& lines, const Surroundings& around) {
        if (auto fault = WordFault(text.GetText()); !fault.empty()) Tell(*text.object, fault);
        Rect own = Placed(text.Area(), around.toCanvas), all;
        for (auto& line : lines) {
            all = Around(all, line);
            if (Rect seen = Common(line, around.seen); !IsEmpty(seen))
                mLines.push_back({text.object, seen, mSurfaces.size(), around.scrollsX || around.scrollsY});
        }
        // Without a visible letter there is nothing to measure; the words have been judged
        // already.
        if (IsEmpty(all)) return;
        if (Beyond(all, own) > kTolerance) Tell(*text.object, fmt::format("is {:.0f} too large", Beyond(all, own)));
        Rect seen = around.seen;
        // Where it scrolls, the text can be brought into view, so in that direction it gets its
        // own extent as the visible one and can't stick out.
        if (around.scrollsX) seen.x = all.x, seen.width = all.width;
        if (around.scrollsY) seen.y = all.y, seen.height = all.height;
        if (Beyond(all, seen) > kTolerance) Tell(*text.object, fmt::format("is cut by {:.0f}", Beyond(all, seen)));
        // A label may hang on the lower edge of its picture, and be wider.
        Rect box = around.box;
        if (lines.size() == 1 && all.y < box.y) return;
        // A single line is held only to the width of its box, as it takes over the line's own
        // height. Several lines must fit both ways.
        if (lines.size() == 1) box.y = all.y, box.height = all.height;
        Vec2 middle{all.x + all.width / 2, all.y + all.height / 2};
        if (box.Contains(middle) && Beyond(all, box) > kTolerance)
            Tell(*text.object, fmt::format("leaves its box by {:.0f}", Beyond(all, box)));
    }

    void LookAtControl(Object& object, Panel& panel, const Surroundings& around) {
        auto* button = object.Get<Button>();
        auto* slider = object.Get<Slider>();
        // Controls that don't answer at present may be covered or out of sight.
        if (object.Get<ScrollView>() || (button && !button->interactable) || (slider && !slider->TakesDrags()) ||
            !panel.touch)
            return;
        Rect place = Placed(panel.Area(), around.toCanvas);
        if (place.height > mScreen.height * 0.9f) return;  // a tap beside the window counts
        Vec2 middle{place.x + place.width / 2, place.y + place.height / 2};
        if (!around.seen.Contains(middle)) {
            // A control outside the visible part is no fault in a scroll view, as it can be
            // scrolled in. Each control is told of once at most, the worst first.
            if (!around.scrollsX && !around.scrollsY) Tell(object, "is out of reach");
        } else if (!IsReachable(object)) {
            Object* hit = Input::HitAt(Input::PixelOf(object));
            Tell(object, "can't be tapped: over it lies " + (hit ? hit->Path() : "nothing"));
        } else if (button && !IsEasyToHit(object)) {
            Tell(object, "is hard to hit");
        }
    }

    void FindHalfHidden() {
        for (auto& line : mLines)
            for (size_t i = line.surfaces; i < mSurfaces.size() && !line.scrolls; ++i) {
                Rect both = Common(line.place, mSurfaces[i].place);
                float share = both.width * both.height / (line.place.width * line.place.height);
                if (share > 0.3f && share < 0.95f) Tell(*line.text, "lies half under " + mSurfaces[i].owner->Path());
            }
    }

    void CompareTexts() {
        for (size_t i = 0; i < mLines.size(); ++i)
            for (size_t j = i + 1; j < mLines.size(); ++j) {
                // Lines are noted in drawing order, so the later one of a pair lies above.
                auto &below = mLines[i], &above = mLines[j];
                Rect both = Common(below.place, above.place);
                if (below.text == above.text || both.width < kTolerance || both.height < kTolerance) continue;
                // What lies on a surface of its own hides the other one.
                auto first = mSurfaces.begin() + int(below.surfaces), last = mSurfaces.begin() + int(above.surfaces);
                // With 2 surfaces before the lower line and 4 before the upper one, numbers 2 and
                // 3 came in between. One of them has to cover the whole overlap.
                if (std::any_of(first, last, [&](auto& surface) { return Beyond(both, surface.place) <= 0; })) continue;
                Tell(*above.text,
                     "lies over " + below.text->Path() + " \"" + below.text->Get<Text>()->GetText() + "\"");
            }
    }

    Matrix mToCanvas;
    Rect mScreen;
    std::vector<Surface> mSurfaces;  // in the order in which they are drawn
    std::vector<Line> mLines;
};

}  // namespace

std::vector<std::string> FindFaults(Object& screen) { return Check(screen).faults; }
