/*
 * Cuts a picture into three columns and three rows and draws the nine parts, so that corners keep
 * their proportions while the middle stretches.
 */
#include "Painter.h"

namespace engine {

void Painter::DrawStretched(const Picture& picture, Insets border, Rect place, const Matrix& toWindow, Colour tint) {
    float sides = border.left + border.right, ends = border.top + border.bottom;
    float scale = 1;
    if (sides == 0 && ends > 0) scale = place.width / picture.size.x;
    if (ends == 0 && sides > 0) scale = place.height / picture.size.y;
    // Borders of 30 and 30 in a place 40 wide shrink to two thirds; the middle column is then left
    // with no width and is skipped.
    if (sides * scale > place.width) scale = place.width / sides;
    if (ends * scale > place.height) scale = place.height / ends;

    float fromX[] = {0, border.left, picture.size.x - border.right, picture.size.x};
    float fromY[] = {0, border.top, picture.size.y - border.bottom, picture.size.y};
    float right = place.x + place.width, top = place.y + place.height;
    float toX[] = {place.x, place.x + border.left * scale, right - border.right * scale, right};
    // Runs downwards from the top, because the place's y points up and the picture's down.
    float toY[] = {top, top - border.top * scale, place.y + border.bottom * scale, place.y};
    for (int y = 0; y < 3; ++y)
        for (int x = 0; x < 3; ++x) {
            Rect part{fromX[x], fromY[y], fromX[x + 1] - fromX[x], fromY[y + 1] - fromY[y]};
            Rect to{toX[x], toY[y + 1], toX[x + 1] - toX[x], toY[y] - toY[y + 1]};
            if (to.width > 0 && to.height > 0) Draw(picture, part, to, toWindow, tint);
        }
}

}  // namespace engine
