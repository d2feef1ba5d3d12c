/*
 * Compares one collider with the units and walls of a step and tells only the changes: a touch
 * when it begins, and for units also when it ends. Look first finds all that is touched now, then
 * drops what is no longer touched, and then tells of new touches. Handlers may switch the object
 * off in between, so it checks for that before each new one.
 */
#include "CollisionListener2D.h"

#include <algorithm>

#include "UnitEntity.h"
#include "engine/object/Register.h"

namespace TQ::Combat {

COMPONENT(CollisionListener2D)

void CollisionListener2D::Look(const Surroundings& around) {
    auto* collider = object->Get<Collider>();
    if (!collider || !collider->on || !object->IsActiveInTree()) return;
    auto shape = collider->InWorld();
    Vec2 middle = (shape.low + shape.high) * 0.5f;

    std::vector<const Surroundings::Unit*> units;
    for (auto& unit : around.units) {
        auto [x, y] = unit.position;
        if (x + unit.radius < shape.low.x || x - unit.radius > shape.high.x || y + unit.radius < shape.low.y ||
            y - unit.radius > shape.high.y)
            continue;
        if ((Collider::Nearest(shape, unit.position) - unit.position).Length() <= unit.radius) units.push_back(&unit);
    }
    std::vector<std::pair<Collider*, Vec2>> walls;
    for (auto& [wall, outline] : around.walls)
        if (Collider::Touch(shape, outline)) walls.emplace_back(wall, Collider::Nearest(outline, middle));

    std::erase_if(mWalls, [&](auto& known) {
        return std::ranges::none_of(walls, [&](auto& wall) { return known == wall.first; });
    });
    auto before = mUnits;
    for (auto& known : before) {
        if (known && std::ranges::any_of(units, [&](auto* unit) { return known == unit->unit; })) continue;
        // Erasing shows whether the unit was still known; if a handler has switched this off
        // meanwhile, Disabled has already told its exit.
        if (std::erase(mUnits, known) && known) OnCollisionUnitExit(known.get());
    }
    // What is heard may end this.
    for (auto* unit : units) {
        if (!object->IsActiveInTree()) return;
        if (unit->unit->IsLeaving() || std::ranges::count(mUnits, unit->unit)) continue;
        mUnits.push_back(unit->unit);
        Vec2 way = middle - unit->position;
        float length = way.Length();
        // With the middle at (3, 0) and a unit of radius 1 at (0, 0), the place is (1, 0) on its
        // border. A middle inside the unit is used as it is, which also avoids a division by zero.
        OnCollisionUnitEnter(unit->unit,
                             length <= unit->radius ? middle : unit->position + way * (unit->radius / length));
    }
    for (auto& [wall, place] : walls) {
        if (!object->IsActiveInTree()) return;
        if (std::ranges::count(mWalls, wall)) continue;
        mWalls.push_back(wall);
        OnCollisionWall(wall->object->tag, place);
    }
}

void CollisionListener2D::Disabled() {
    mWalls.clear();
    for (auto& unit : std::exchange(mUnits, {}))
        if (unit) OnCollisionUnitExit(unit.get());
}

}  // namespace TQ::Combat
