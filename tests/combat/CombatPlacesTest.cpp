// What lies in the sea of the demo scene, or rises from it, keeps its place while other things come and go.

#include <map>

#include "GameTest.h"
#include "combat/BattleContext.h"
#include "combat/EffectEntity.h"
#include "engine/controls/Canvas.h"

namespace TQ::Combat {

TEST_F(GameTest, NothingInACombatIsMovedByWhatComesLater) {
    Start("CombatDemo");
    std::map<Object*, Vec2> last;
    int patches = 0, numbers = 0;  // frames for which one of them was seen
    for (int frame = 0; frame < 2400 && !HasFailure(); ++frame) {
        Run(1 / 60.f);
        std::map<Object*, Vec2> now;
        for (auto* thing : BattleContext::Instance().object->Children()) {
            bool isPatch = thing->Get<ColliderNormal>(), isNumber = thing->Get<Canvas>();
            if (!thing->IsActive() || (!isPatch && !isNumber)) continue;
            Vec2 place = now[thing] = thing->Position();
            auto before = last.find(thing);
            // A number that is lower than before has been used again.
            if (before == last.end() || place.y < before->second.y) continue;
            EXPECT_EQ(place.x, before->second.x) << thing->Path();
            ++(isPatch ? patches : numbers);
        }
        last = now;
    }
    EXPECT_GT(patches, 100);
    EXPECT_GT(numbers, 100);
}

}  // namespace TQ::Combat
