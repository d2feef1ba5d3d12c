/*
 * Finds which boxes and circles overlap and reports changes through entered and left. StepAll
 * takes the outlines of all touchable colliders once, then has the watched ones compare themselves
 * with that list in Look. Each collider keeps in mTouching whom it has announced as entered and
 * not yet as left. Lose and Disabled take an entry out before they report it, so a handler finds
 * the list already changed.
 */
#include "Collider.h"

#include <algorithm>

#include "../Singleton.h"
#include "../controls/Panel.h"
#include "../object/Register.h"

namespace engine {
COMPONENT(Collider)

namespace {

struct Colliders : Singleton<Colliders> {
    std::vector<Ref<Collider>> all;       // in the order in which they were made
    std::vector<Ref<Collider>> watching;  // those that somebody listened to in the last step
};

float Dot(Vec2 a, Vec2 b) { return a.x * b.x + a.y * b.y; }
float Cross(Vec2 a, Vec2 b) { return a.x * b.y - a.y * b.x; }

Vec2 NearestOnEdge(Vec2 from, Vec2 to, Vec2 place) {
    Vec2 edge = to - from;
    float length = Dot(edge, edge);
    // The dot product over the squared length is the share of the way along the edge, held between
    // its ends: from (0, 0) to (4, 0) the place (1, 3) gives 4 / 16 = 0.25, hence (1, 0). An edge
    // without length would divide by zero, so its start is the answer.
    return length > 0 ? from + edge * std::clamp(Dot(place - from, edge) / length, 0.f, 1.f) : from;
}

bool IsInside(const std::array<Vec2, 4>& corners, Vec2 place) {
    bool isLeft = false, isRight = false;
    for (size_t i = 0; i < 4; ++i) {
        float side = Cross(corners[(i + 1) % 4] - corners[i], place - corners[i]);
        isLeft |= side > 0;
        isRight |= side < 0;
    }
    // Inside, all sides have the same sign, whichever way round the corners run. A place on an
    // edge sets neither flag for it, and a box shrunk to a point sets none at all, so nothing is
    // inside that.
    return isLeft != isRight;
}

// Whether a line along one of the edges of `a` has all of `b` on its other side.
bool IsApart(const std::array<Vec2, 4>& a, const std::array<Vec2, 4>& b) {
    // Opposite edges run parallel, so two neighbouring ones give all the directions of a box.
    for (size_t i = 0; i < 2; ++i) {
        Vec2 edge = a[i + 1] - a[i], across{-edge.y, edge.x};
        auto range = [&](const std::array<Vec2, 4>& corners) {
            auto [low, high] = std::minmax(
                {Dot(corners[0], across), Dot(corners[1], across), Dot(corners[2], across), Dot(corners[3], across)});
            return Vec2{low, high};
        };
        Vec2 ours = range(a), theirs = range(b);
        // x is the lowest and y the highest value along that direction. Ranges that just meet
        // aren't apart, so boxes that share an edge touch.
        if (ours.y < theirs.x || theirs.y < ours.x) return true;
    }
    return false;
}

}  // namespace

void Collider::Created() { Colliders::Instance().all.push_back(this); }

void Collider::Disabled() {
    // Taken one by one from the end, not in a loop over the list, because a handler of left may
    // change it meanwhile.
    while (!mTouching.empty()) {
        Collider* other = mTouching.back().get();
        mTouching.pop_back();
        if (other) left(other);
    }
    // A copy, so that the loop stays valid if a handler changes the shared list.
    auto watching = Colliders::Instance().watching;
    for (auto& watcher : watching)
        if (watcher) watcher->Lose(*this);
}

void Collider::Lose(Collider& other) {
    if (std::erase(mTouching, &other)) left(&other);
}

bool Collider::CanTouch() const { return on && object->IsActiveInTree(); }

Collider::Shape Collider::InWorld() const {
    Matrix world = object->World();
    Vec2 middle = offset, whole = size;
    if (Panel* panel = object->AsPanel(); panel && size == Vec2()) {
        Rect area = panel->Area();
        whole = area.Size();
        middle = offset + Vec2{area.x, area.y} + whole * 0.5f;
    }
    Shape shape;
    if (round) {
        shape.corners.fill(world * middle);
        // A circle stays one under uneven scaling and takes the larger factor: a diameter of 2,
        // scaled 3 by 1, gets the radius 3.
        shape.radius = whole.x / 2 * std::max(std::hypot(world.a, world.b), std::hypot(world.c, world.d));
    } else {
        Vec2 half = whole * 0.5f;
        shape.corners = {world * (middle - half), world * (middle + Vec2{half.x, -half.y}), world * (middle + half),
                         world * (middle + Vec2{-half.x, half.y})};
    }
    shape.low = shape.high = shape.corners[0];
    for (Vec2 corner : shape.corners) {
        shape.low = {std::min(shape.low.x, corner.x), std::min(shape.low.y, corner.y)};
        shape.high = {std::max(shape.high.x, corner.x), std::max(shape.high.y, corner.y)};
    }
    Vec2 radius{shape.radius, shape.radius};
    shape.low = shape.low - radius;
    shape.high = shape.high + radius;
    return shape;
}

Vec2 Collider::Nearest(const Shape& shape, Vec2 place) {
    // A circle of radius 0 goes on as a box whose corners coincide, and that one point is then the
    // nearest.
    if (shape.radius > 0) {
        Vec2 way = place - shape.corners[0];
        float length = way.Length();
        return length <= shape.radius ? place : shape.corners[0] + way * (shape.radius / length);
    }
    if (IsInside(shape.corners, place)) return place;
    Vec2 nearest = shape.corners[0];
    for (size_t i = 0; i < 4; ++i) {
        Vec2 point = NearestOnEdge(shape.corners[i], shape.corners[(i + 1) % 4], place);
        if ((point - place).Length() < (nearest - place).Length()) nearest = point;
    }
    return nearest;
}

bool Collider::Touch(const Shape& a, const Shape& b) {
    // Spares the exact test for pairs whose upright boxes don't even meet.
    if (a.high.x < b.low.x || b.high.x < a.low.x || a.high.y < b.low.y || b.high.y < a.low.y) return false;
    if (b.radius > 0) return (Nearest(a, b.corners[0]) - b.corners[0]).Length() <= b.radius;
    // Swapped, the circle comes second and the line above answers, so this calls itself once at
    // most.
    if (a.radius > 0) return Touch(b, a);
    // Both have to be asked: two boxes turned differently may be parted only along an edge of the
    // second.
    return !IsApart(a.corners, b.corners) && !IsApart(b.corners, a.corners);
}

Vec2 Collider::Nearest(Vec2 place) const { return Nearest(InWorld(), place); }
bool Collider::Touches(const Collider& other) const { return Touch(InWorld(), other.InWorld()); }

std::vector<Ref<Collider>> Collider::InCircle(Vec2 centre, float radius) {
    std::vector<Ref<Collider>> found;
    for (auto& collider : Colliders::Instance().all)
        if (collider && collider->CanTouch() && (collider->Nearest(centre) - centre).Length() <= radius)
            found.push_back(collider);
    return found;
}

std::vector<std::pair<Collider*, Collider::Shape>> Collider::AllInWorld() {
    std::vector<std::pair<Collider*, Shape>> all;
    for (auto& collider : Colliders::Instance().all)
        if (collider && collider->CanTouch()) all.emplace_back(collider.get(), collider->InWorld());
    return all;
}

void Collider::StepAll() {
    auto& colliders = Colliders::Instance();
    std::erase(colliders.all, nullptr);
    // Disabled goes by this list too, so it is emptied even in a step where nobody listens.
    colliders.watching.clear();
    for (auto& collider : colliders.all)
        if (collider->entered.HasHandlers() || collider->left.HasHandlers()) colliders.watching.push_back(collider);
    if (colliders.watching.empty()) return;

    // One snapshot serves all watchers: what a handler moves is still compared by its old outline
    // until the next step.
    auto all = AllInWorld();
    auto watching = colliders.watching;  // what is heard may end some
    for (auto& watcher : watching)
        if (!watcher->object->IsStill()) watcher->Look(all);
}

void Collider::Look(const std::vector<std::pair<Collider*, Shape>>& all) {
    std::vector<Collider*> near;
    // A collider that can't be touched isn't in the list. Then near stays empty, and all it
    // touched before is lost below.
    auto own = std::ranges::find(all, this, [](auto& entry) { return entry.first; });
    if (own != all.end() && CanTouch())
        for (auto& [other, shape] : all)
            if (other != this && other->CanTouch() && Touch(own->second, shape)) near.push_back(other);
    // Lose erases from mTouching, so the loop needs a copy. Those who left are told before those
    // who entered.
    auto before = mTouching;
    for (auto& other : before)
        if (other && !std::ranges::count(near, other.get())) Lose(*other);
    for (auto* other : near) {
        // Each handler may switch off this collider or another, so both are asked again before
        // every announcement.
        if (!CanTouch()) return;
        if (!other->CanTouch() || std::ranges::count(mTouching, other)) continue;
        mTouching.push_back(other);
        entered(other);
    }
}

}  // namespace engine
