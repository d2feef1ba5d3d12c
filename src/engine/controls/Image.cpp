#include "Image.h"

#include <algorithm>

#include "../draw/Painter.h"
#include "../object/Register.h"

namespace engine {
COMPONENT(Image)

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
        float scale = std::min(place.width / part.width, place.height / part.height);
        Vec2 size{part.width * scale, part.height * scale};
        place = {place.x + (place.width - size.x) / 2, place.y + (place.height - size.y) / 2, size.x, size.y};
    }
    float seen = std::clamp(fillAmount, 0.f, 1.f), rest = 1 - seen;
    if (seen == 0) return;
    if (fillFrom == FillFrom::Left || fillFrom == FillFrom::Right) {
        if (fillFrom == FillFrom::Right) place.x += place.width * rest, part.x = part.width * rest;
        place.width *= seen, part.width *= seen;
    } else {
        if (fillFrom == FillFrom::Top)
            place.y += place.height * rest;
        else
            part.y = part.height * rest;
        place.height *= seen, part.height *= seen;
    }
    painter.Draw(*shown, part, place, toWindow, colour.Faded(alphaAround));
}

}  // namespace engine
