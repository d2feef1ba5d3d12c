/*
 * Animates a pooled object in two layers: the outer one climbs, while its first child jumps in
 * scale and fades. The end of the climb returns it to the pool.
 */
#include "RisingTexts.h"

#include "engine/animation/Tween.h"
#include "engine/controls/Text.h"

void RisingTexts::Show(Vec3 place, const std::string& text, const std::shared_ptr<const Prefab>& look, float size,
                       Object* parent) {
    Object* shown = mPool.Take(look, parent);
    if (!text.empty()) shown->GetBelow<Text>()->SetText(text);
    shown->SetPosition(place);
    // It jumps out of the hit, stands, and goes.
    Object* inside = shown->Children()[0];
    // A reused text comes back faded out and at its last size.
    inside->AsPanel()->alpha = 1;
    inside->SetScale(0.4f * size);
    Tween::KillAll(inside);
    // The jump ends at 0.1 + 0.12 = 0.22, the text stands until 0.45, and the fade ends at 0.65,
    // together with the climb.
    Tween::Sequence()
        .Append(Tween::Scale(inside, 1.45f * size, 0.1f))
        .Append(Tween::Scale(inside, size, 0.12f))
        .Insert(0.45f, Tween::Fade(inside, 0, 0.2f))
        .SetTarget(inside);
    Tween::MoveY(shown, place.y + 1.1f, 0.65f).OnComplete(On(this, [this, shown = Ref<Object>(shown)] {
        mPool.Put(shown.get());
    }));
}
