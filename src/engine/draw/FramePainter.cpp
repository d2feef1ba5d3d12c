/*
 * Turns pictures, plain surfaces, triangles and texts into four-cornered pieces in window pixels
 * and hands them to SDL batch by batch. Begin must come first in a frame: it empties the lists,
 * renews what has gone stale and sets the window as the outermost clip. Most drawing calls then
 * pass through Add, which drops what can't be seen, down to AddPiece, which stores the corners and
 * counts them in the last batch; Triangles goes to AddPiece directly. Show walks the batches in
 * the order of the calls and leaves the lists as they are, so it can run again.
 */
#include "FramePainter.h"

#include <SDL_render.h>
#include <fmt/format.h>

#include <algorithm>
#include <utility>

#include "../Log.h"
#include "TextBlock.h"

namespace engine {
namespace {

Vec2 Rounded(Vec2 p) { return {std::floor(p.x + 0.5f), std::floor(p.y + 0.5f)}; }

bool IsSoftware(SDL_Renderer* renderer) {
    SDL_RendererInfo info{};
    return SDL_GetRendererInfo(renderer, &info) == 0 && (info.flags & SDL_RENDERER_SOFTWARE);
}

// The scale at which a text's glyphs are drawn: its canvas's own, or that doubled or halved often enough. A text that
// grows or shrinks thus needs few sizes and stays sharp.
float GlyphScale(float scale, float canvasScale) {
    // Both scales must be above 0, or a loop would not end; the text's Draw sees to that. With a
    // canvas scale of 1, a text at 1.15 still uses 1, and one at 1.2 uses 2. The halving can't
    // undo a doubling, since 0.575 is half of 1.15.
    float drawn = canvasScale;
    while (drawn * 1.15f < scale) drawn *= 2;
    while (drawn * 0.575f > scale) drawn /= 2;
    return drawn;
}

}  // namespace

// mGlyphs keeps a reference to mTextures, so mTextures has to stay declared before it.
FramePainter::FramePainter(SDL_Renderer* renderer, bool inBackground)
    : mRenderer(renderer), mSoftware(IsSoftware(renderer)), mTextures(renderer, inBackground), mGlyphs(mTextures) {}

void FramePainter::Begin(Vec2 windowSize) {
    mTextures.NextFrame();
    mGlyphs.NextFrame();
    if (mTexturesLost) mTextures.Restart();
    // The scale counts as changed in the first frame too, as mTextScale starts at 0. That first
    // restart also makes the white area that Fill and Triangles need.
    if (mTexturesLost || mTextScale != textScale || mGlyphs.NeedRestart()) {
        mGlyphs.Restart();
        mTextScale = 0;  // this frame's, which it has yet to tell
        mTexturesLost = false;
    }
    mVertices.clear();
    mBatches.clear();
    mClips.assign(1, {0, 0, windowSize.x, windowSize.y});
}

// The collected pieces name pages that are gone, so they are dropped, and a Show before the next
// Begin only clears the window. The restart itself waits for Begin.
void FramePainter::TexturesLost() {
    mTexturesLost = true;
    mVertices.clear();
    mBatches.clear();
}

void FramePainter::Show() {
    if (mTextScale == 0) mTextScale = textScale;
    SDL_SetRenderDrawColor(mRenderer, 0, 0, 0, 255);
    SDL_RenderClear(mRenderer);
    const Vertex* vertices = mVertices.data();
    for (const Batch& batch : mBatches) {
        // Grows the index list to the largest batch seen and keeps it. Six indices stand for four
        // corners: with 12 of them, two pieces are covered and the next begins at corner 8.
        for (int corner = int(mIndices.size()) / 6 * 4; corner < batch.pieces * 4; corner += 4)
            for (int i : {0, 1, 2, 0, 2, 3}) mIndices.push_back(corner + i);
        if (SDL_Texture* texture = mTextures.Find(batch.page)) {
            const Bounds& b = batch.clip;
            SDL_Rect clip{int(b.left), int(b.top), int(b.right - b.left), int(b.bottom - b.top)};
            SDL_RenderSetClipRect(mRenderer, &clip);
            static_assert(sizeof(Colour) == sizeof(SDL_Color));
            int fault = SDL_RenderGeometryRaw(mRenderer, texture, &vertices->at.x, sizeof(Vertex),
                                              reinterpret_cast<const SDL_Color*>(&vertices->colour), sizeof(Vertex),
                                              &vertices->onPage.x, sizeof(Vertex), batch.pieces * 4, mIndices.data(),
                                              batch.pieces * 6, sizeof(int));
            // One corner outside its page is enough, and all pieces of the batch are missing.
            if (fault && !std::exchange(mToldFault, true))
                LogError(fmt::format("cannot draw {} pieces of page {}: {}", batch.pieces, batch.page, SDL_GetError()));
        }
        // Also done for a batch whose page isn't there, or the later ones would show its corners.
        // The indices of each batch count from this pointer.
        vertices += batch.pieces * 4;
    }
    SDL_RenderSetClipRect(mRenderer, nullptr);
    mTextures.EndFrame();
}

void FramePainter::AddPiece(int page, const Vertex (&corners)[4]) {
    // A rehearsal asks for the page but adds nothing to the lists.
    if (rehearses) return void(mTextures.Find(page));
    // Only the last batch may grow, so that later pieces still cover earlier ones: pages 0, 0, 3,
    // 0 make three batches.
    if (mBatches.empty() || mBatches.back().page != page || mBatches.back().clip != mClips.back())
        mBatches.push_back({page, mClips.back(), 0});
    ++mBatches.back().pieces;
    mVertices.insert(mVertices.end(), corners, corners + 4);
}

void FramePainter::Add(int page, Rect area, const Place& place, Colour colour) {
    if (colour.a == 0 || place.Around().Common(mClips.back()).Empty()) return;
    if (mSoftware)
        AddInParts(page, area, place, colour);
    else
        AddPlain(page, area, place, colour);
}

// Without a graphics chip, SDL crashes with turned pieces of more than some 500 pixels, and leaves seams between
// upright ones that don't begin and end at whole pixels.
void FramePainter::AddInParts(int page, Rect area, const Place& place, Colour colour) {
    if (place.across.y == 0 && place.down.x == 0) {
        // Both opposite corners are rounded, not the size, so that neighbours with a common edge
        // still meet: 10.4 to 20.6 becomes 10 to 21.
        Vec2 from = Rounded(place.corner), to = Rounded(place.corner + place.across + place.down);
        return AddPlain(page, area, {from, {to.x - from.x, 0}, {0, to.y - from.y}}, colour);
    }
    // Keeps each side of a part below 256 pixels: a length of 600 gives three parts of 200, and
    // one of 256 gives two of 128.
    int columns = int(place.across.Length() / 256) + 1, rows = int(place.down.Length() / 256) + 1;
    Vec2 across = place.across * (1 / float(columns)), down = place.down * (1 / float(rows));
    Vec2 size{area.width / float(columns), area.height / float(rows)};
    for (int y = 0; y < rows; ++y)
        for (int x = 0; x < columns; ++x) {
            Place part{place.corner + across * float(x) + down * float(y), across, down};
            if (part.Around().Common(mClips.back()).Empty()) continue;
            AddPlain(page, {area.x + size.x * float(x), area.y + size.y * float(y), size.x, size.y}, part, colour);
        }
}

void FramePainter::AddPlain(int page, Rect area, const Place& place, Colour colour) {
    Vec2 pixel = mTextures.PixelSize(page);
    float left = area.x * pixel.x, right = (area.x + area.width) * pixel.x;
    float top = area.y * pixel.y, bottom = (area.y + area.height) * pixel.y;
    // The corners run from the upper left one around to the lower left one. Show's indices 0, 1, 2
    // and 0, 2, 3 rely on this order.
    AddPiece(page, {{place.corner, colour, {left, top}},
                    {place.corner + place.across, colour, {right, top}},
                    {place.corner + place.across + place.down, colour, {right, bottom}},
                    {place.corner + place.down, colour, {left, bottom}}});
}

void FramePainter::Draw(const Picture& drawn, Rect part, Rect place, const Matrix& toWindow, Colour tint) {
    Place goal(place, toWindow);
    if (drawn.page < 0 || drawn.page >= mTextures.Count() || tint.a == 0) return;
    if (goal.Around().Common(mClips.back()).Empty()) return mTextures.WillShow(drawn.page);
    // The page's pixels that the part has to offer. If 200 units lie on 100 pixels, the whole
    // picture counts as blurred once it is more than 130 window pixels wide.
    float pixels = part.width * drawn.area.width / drawn.size.x;
    bool isBlurred = place.width * Vec2{toWindow.a, toWindow.b}.Length() > pixels * 1.3f;
    const Picture& larger = isBlurred && shade.blend <= 0 ? LargerPicture(drawn) : drawn;
    // A blurred one is better than none while the larger is still to come.
    const Picture& picture = &larger == &drawn || mTextures.Find(larger.page) ? larger : drawn;
    // Taken from the chosen picture, as the larger one has more pixels for a unit. With 400 pixels
    // for 200 units, a part that begins at 50 begins 100 pixels into the area.
    float scale = picture.area.width / picture.size.x;
    Rect area{picture.area.x + part.x * scale, picture.area.y + part.y * scale, part.width * scale,
              part.height * scale};
    Add(picture.page, area, goal, tint);
    // Colours can only darken a picture. So its white shape is drawn over it, from the same page.
    if (shade.blend <= 0 || picture.shape == Vec2()) return;
    // The shape lies on the page at half the picture's scale, hence the halves here.
    Rect shape{picture.shape.x + part.x * scale / 2, picture.shape.y + part.y * scale / 2, area.width / 2,
               area.height / 2};
    // The shape fades along with the picture: a blend of 0.5 under a tint with alpha 128 gives
    // about 0.25.
    Add(picture.page, shape, goal, shade.colour.Faded(shade.blend * float(tint.a) / 255));
}

void FramePainter::Fill(Rect place, const Matrix& toWindow, Colour colour) {
    const GlyphPicture& white = mGlyphs.White();
    // The middle of the white area, which is 3 pixels wide and high. With a size of 0 all corners
    // read this one point, so nothing beside it on the page can shine through.
    Add(white.page, {white.area.x + 1.5f, white.area.y + 1.5f, 0, 0}, Place(place, toWindow), colour);
}

void FramePainter::Triangles(const std::vector<Corner>& corners, const Matrix& toWindow, const Picture* picture) {
    if (picture && (picture->page < 0 || picture->page >= mTextures.Count())) return;
    const GlyphPicture& white = mGlyphs.White();
    int page = picture ? picture->page : white.page;
    Vec2 start = picture ? Vec2{picture->area.x, picture->area.y} : Vec2{white.area.x + 1.5f, white.area.y + 1.5f};
    float scale = picture ? picture->area.width / picture->size.x : 0;
    Vec2 pixel = mTextures.PixelSize(page);
    // Corners that don't fill a last triangle are left out: seven make two triangles.
    for (size_t i = 0; i + 2 < corners.size(); i += 3) {
        auto corner = [&](size_t j) {
            const Corner& c = corners[i + j];
            return Vertex{toWindow * c.at, c.colour, (start + c.onPicture * scale) * pixel};
        };
        // The third corner counts twice, so the piece's second triangle has no surface, and
        // triangles can share batches with everything else.
        AddPiece(page, {corner(0), corner(1), corner(2), corner(2)});
    }
}

void FramePainter::Draw(const TextBlock& text, Vec2 origin, const Matrix& toWindow, float alpha) {
    const TextStyle& style = text.Style();
    // The root of the factor by which areas grow, whatever the turn: 4 times as wide and just as
    // high gives 2.
    float scale = std::sqrt(std::abs(toWindow.a * toWindow.d - toWindow.b * toWindow.c));
    float margin = style.size / 2 + style.outline + style.shadow;  // some glyphs reach over their line's edge
    auto isSeen = [&](Vec2 lowerLeft, Vec2 size) {
        Rect around{origin.x + lowerLeft.x - margin, origin.y + lowerLeft.y - margin, size.x + margin * 2,
                    size.y + margin * 2};
        return !Place(around, toWindow).Around().Common(mClips.back()).Empty();
    };
    if (!(scale > 0 && textScale > 0) || !isSeen({0, -text.Size().y}, text.Size())) return;

    float glyphScale = std::min(GlyphScale(scale, textScale), 400 / style.size);  // a page holds no larger ones
    // Rounded to whole pixels, so a few sizes serve many scales. The unit below is taken from this
    // number and not from glyphScale, so the text keeps its measured width.
    int pixels = std::max(int(style.size * glyphScale + 0.5f), 1);
    auto inPixels = [&](float length) { return length > 0 ? std::max(int(length * glyphScale + 0.5f), 1) : 0; };
    int outline = inPixels(style.outline), shadow = inPixels(style.shadow);

    // The glyphs' own pixels fall on those of the window where the text is neither turned nor scaled.
    bool exact = toWindow.b == 0 && toWindow.c == 0 && toWindow.a > 0 && toWindow.d < 0 &&
                 std::abs(toWindow.a - glyphScale) < 0.001f * glyphScale &&
                 std::abs(toWindow.d + glyphScale) < 0.001f * glyphScale;
    float unit = style.size / float(pixels);  // one pixel of a glyph
    Vec2 across = exact ? Vec2{1, 0} : Vec2{toWindow.a, toWindow.b} * unit;
    // Glyph pixels count downwards while the text's y points up, hence the minus.
    Vec2 down = exact ? Vec2{0, 1} : Vec2{toWindow.c, toWindow.d} * -unit;
    Vec2 start = toWindow * origin;
    if (exact) start = Rounded(start);
    auto add = [&](const GlyphPicture& glyph, Vec2 at, int lower, Colour colour) {
        // Without the matrix's shift, which start already holds.
        Vec2 corner = start + Vec2{toWindow.a * at.x + toWindow.c * at.y, toWindow.b * at.x + toWindow.d * at.y};
        if (exact) corner = Rounded(corner);
        corner = corner + across * glyph.corner.x + down * (glyph.corner.y + float(lower));
        Add(glyph.page, glyph.area, {corner, across * glyph.area.width, down * glyph.area.height}, colour);
    };

    // Letters out of sight are left out: all of a long text could need more pages than there are.
    auto find = [&](const TextBlock::Glyph& glyph, int itsOutline) -> const GlyphPicture* {
        if (!isSeen(glyph.at, {style.size, style.size})) return nullptr;
        const GlyphPicture& picture = mGlyphs.Find(glyph.code, pixels, itsOutline);
        return picture.page < 0 ? nullptr : &picture;
    };
    if (outline > 0) {
        // Two pixels at a time leave no steps in a round outline.
        int steps = (shadow + 1) / 2;
        Colour colour = style.outlineColour.Faded(alpha);
        // All outlines come before the first letter, or an outline would cover the edge of the
        // letter before it.
        for (const TextBlock::Glyph& glyph : text.Glyphs()) {
            const GlyphPicture* picture = find(glyph, outline);
            if (!picture) continue;
            for (int step = steps; step > 0; --step) add(*picture, glyph.at, shadow * step / steps, colour);
            add(*picture, glyph.at, 0, colour);
        }
    }
    for (const TextBlock::Glyph& glyph : text.Glyphs())
        if (auto* picture = find(glyph, 0)) add(*picture, glyph.at, 0, glyph.colour.Faded(alpha));
}

// A turned place clips by the upright box around it. The edges are rounded because SDL takes whole
// pixels. An empty result is pushed as well, so that each EndClip finds its own clip.
void FramePainter::BeginClip(Rect place, const Matrix& toWindow) {
    Bounds around = Place(place, toWindow).Around();
    Vec2 from = Rounded({around.left, around.top}), to = Rounded({around.right, around.bottom});
    mClips.push_back(mClips.back().Common({from.x, from.y, to.x, to.y}));
}

void FramePainter::EndClip() {
    // The window's own clip stays, since the drawing calls read the last one without asking.
    if (mClips.size() > 1) mClips.pop_back();
}

}  // namespace engine
