#pragma once
// A box or a circle that moves, turns and grows with its object, in the sea as on a canvas, and tells who came in and
// who left. Only those that somebody listens to look for others; the others are merely found.
//
//   <Collider size="1.2 0.8"/>   <Collider round="true" size="0.5"/>   on a control without a size: as large as that

#include <array>
#include <vector>

#include "../object/Component.h"
#include "../object/Event.h"
#include "../object/Geometry.h"

namespace engine {

class Collider : public Component {
  public:
    bool on = true;      // it can be touched
    bool round = false;  // a circle; its diameter is size.x
    Vec2 size, offset;

    // Once for each that touches it, in the order in which they were made; whoever is switched off or destroyed leaves.
    Event<Collider*> entered, left;

    // The point of it that is nearest to that place of the world: the place itself if it lies inside.
    Vec2 Nearest(Vec2 place) const;
    bool Touches(const Collider& other) const;

    // Who is in this circle of the world.
    static std::vector<Ref<Collider>> InCircle(Vec2 centre, float radius);

    // --- For whoever asks about many at once: outlines as they are at this moment
    struct Shape {
        std::array<Vec2, 4> corners;  // all in the middle of a circle
        float radius = 0;
        Vec2 low, high;  // the upright box around it
    };
    Shape InWorld() const;
    static std::vector<std::pair<Collider*, Shape>> AllInWorld();  // that can be touched, in the order of their making
    static Vec2 Nearest(const Shape& shape, Vec2 place);
    static bool Touch(const Shape& a, const Shape& b);

    static void StepAll();

    void Created() override;
    void Disabled() override;
    FIELDS(on, round, size, offset)

  private:
    bool CanTouch() const;
    void Look(const std::vector<std::pair<Collider*, Shape>>& all);
    void Lose(Collider& other);

    std::vector<Ref<Collider>> mTouching;
};

}  // namespace engine
