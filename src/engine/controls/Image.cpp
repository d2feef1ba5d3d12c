/*
 * Draws a picture on top of what the panel draws: whole, cut off from one side, or as a sector.
 * Draw first fits it into Content, then trims the source part and the target by the same share, so
 * that the visible rest isn't squeezed. Measuring, catching and drawing all go by GetPicture,
 * where the over picture comes first.
 */
#include "Image.h"

#include <algorithm>

#include "../draw/Painter.h"
#include "../object/Register.h"

namespace engine {
COMPONENT(Image)

namespace {

// The part that a hand sweeps over which starts at the top: triangles from the middle to the edge, cut at the corners.
void DrawSector(Painter& painter, const Picture& picture, Rect place, const Matrix& toWindow, float share,
                Colour tint) {
    auto corner = [&](Vec2 from) {  // the middle is (0, 0), the upper right corner (1, 1)
        // Turns -1 to 1 into 0 to 1. The picture's height is flipped, since its rows count from
        // the top.
        Vec2 right{(1 + from.x) / 2, (1 + from.y) / 2};
        return Painter::Corner{{place.x + place.width * right.x, place.y + place.height * right.y},
                               tint,
                               Vec2{right.x, 1 - right.y} * picture.size};
    };
    auto edge = [&](float turn) {
        Vec2 way{std::sin(turn * 6.2831853f), std::cos(turn * 6.2831853f)};
        // Dividing by the larger side pushes the point from the circle out to the square: an
        // eighth of a turn, (0.71, 0.71), becomes the corner (1, 1).
        return corner(way * (1 / std::max(std::abs(way.x), std::abs(way.y))));
    };
    std::vector<Painter::Corner> corners;
    float from = 0;
    // The odd eighths are the corners, and no triangle may reach past one, or it would cut it off.
    // A share of 0.5 gives three triangles, ending at 0.125, 0.375 and 0.5.
    for (float next : {0.125f, 0.375f, 0.625f, 0.875f, 1.f}) {
        float to = std::min(next, share);
        corners.insert(corners.end(), {corner({}), edge(from), edge(to)});
        if (to == share) break;
        from = to;
    }
    painter.Triangles(corners, toWindow, &picture);
}

}  // namespace

void Image::SetPicture(PictureRef newPicture) {
    image = std::move(newPicture);
    ContentChanged();
}

void Image::SetOverPicture(PictureRef over) {
    mOver = std::move(over);
    ContentChanged();
}

void Image::SetNativeSize() {
    if (auto& shown = GetPicture()) SetSize(shown->size);
}

Vec2 Image::Measure(float width) {
    Vec2 content = Panel::Measure(width);
    Vec2 own = GetPicture() ? GetPicture()->size : Vec2();
    return {std::max(content.x, own.x), std::max(content.y, own.y)};
}

bool Image::Catches(Vec2 place) const {
    return Panel::Catches(place) || (touch && GetPicture() && Area().Contains(place));
}

void Image::Draw(Painter& painter, const Matrix& toWindow, float alphaAround) {
    Panel::Draw(painter, toWindow, alphaAround);
    auto& shown = GetPicture();
    if (!shown) return;
    Rect place = Content(), part{0, 0, shown->size.x, shown->size.y};
    if (keepShape) {
        // The smaller factor lets both sides fit: 200 x 100 in a room of 100 x 100 is drawn at 100
        // x 50, with 25 free above and below.
        float scale = std::min(place.width / part.width, place.height / part.height);
        Vec2 size{part.width * scale, part.height * scale};
        place = {place.x + (place.width - size.x) / 2, place.y + (place.height - size.y) / 2, size.x, size.y};
    }
    float seen = std::clamp(fillAmount, 0.f, 1.f), rest = 1 - seen;
    if (seen == 0) return;
    Colour tint = colour.Faded(alphaAround);
    if (fillFrom == FillFrom::Radial && seen < 1) return DrawSector(painter, *shown, place, toWindow, seen, tint);
    if (fillFrom == FillFrom::Left || fillFrom == FillFrom::Right) {
        // The right end stays put: at 0.3 of a width of 100, both start 70 further in.
        if (fillFrom == FillFrom::Right) place.x += place.width * rest, part.x = part.width * rest;
        place.width *= seen, part.width *= seen;
    } else if (fillFrom != FillFrom::Radial) {
        // Target heights count upwards and picture rows downwards, so for each direction only one
        // of the two has to move its start.
        if (fillFrom == FillFrom::Top)
            place.y += place.height * rest;
        else
            part.y = part.height * rest;
        place.height *= seen, part.height *= seen;
    }
    painter.Draw(*shown, part, place, toWindow, tint);
}

}  // namespace engine
