/*
 * Turns an object by an angle, ends it together with its view, and measures the distance between
 * two bodies.
 */
#include "BattleBaseObjectData.h"

#include <algorithm>

#include "BattleBaseObjectUnit.h"

void BattleBaseObjectData::ChangeDirectionByAngle(float angle) {
    // The angle isn't wrapped: 180 is left, but -180 counts as right.
    mCurDirection = angle >= 90 && angle <= 270 ? BattleObjectDirectionType::LEFT : BattleObjectDirectionType::RIGHT;
}

void BattleBaseObjectData::End() {
    mIsActive = false;
    // The view is only marked here, not destroyed; an object without a view just becomes inactive.
    if (mBattleBaseObjectUnit) mBattleBaseObjectUnit->mNeedDestroy = true;
}

float GetDisByBodyComponent(const BattleBaseObjectData& a, const BattleBaseObjectData& b) {
    auto &bodyA = a.mBattleBodyComponent, &bodyB = b.mBattleBodyComponent;
    // Each body is a box with rounded corners: a point has no size, a circle no box.
    auto half = [](const BattleBodyComponent& body) {
        bool isBox =
            body.mBattleBodyType == BattleBodyType::Rectangle || body.mBattleBodyType == BattleBodyType::Square;
        return isBox ? Vec2{body.mWidth / 2, body.mHeight / 2} : Vec2{};
    };
    auto radius = [](const BattleBodyComponent& body) {
        return body.mBattleBodyType == BattleBodyType::Circular ? body.mRange : 0;
    };
    Vec2 between = a.BodyPos() - b.BodyPos(), size = half(bodyA) + half(bodyB);
    // The two boxes are added into one and the other body shrinks to a point. A box 4 by 2 and a
    // circle of radius 1 whose centre is 5 to the right: the gap is 5 - 2 = 3, less the radius
    // gives 2.
    Vec2 gap = {std::abs(between.x) - size.x, std::abs(between.y) - size.y};
    if (gap.x < 0 && gap.y < 0) return -10;  // however deep inside
    return Vec2{std::max(gap.x, 0.f), std::max(gap.y, 0.f)}.Length() - radius(bodyA) - radius(bodyB);
}
