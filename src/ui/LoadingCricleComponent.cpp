/*
 * Works in two stages: the cover goes up at once, and the wheel follows when the delay is over, or
 * immediately for a delay of zero or less. Whether rootNode is active is the only record of being
 * on, and both adding and removing test it first.
 */
#include "LoadingCricleComponent.h"

#include "engine/object/Register.h"

COMPONENT(LoadingCricleComponent)

bool LoadingCricleComponent::AddLoadingCricle(float delay) {
    if (rootNode->IsActive()) return false;
    rootNode->SetActive(true);
    if (delay <= 0)
        Show();
    else
        mShowTimer = After(delay, [this] { Show(); });
    return true;
}

void LoadingCricleComponent::Show() {
    cricle->Parent()->SetActive(true);
    // Half a turn a second, each loop going on from where the last ended: 100 loops are 50 turns
    // in 100 seconds.
    mTurning = Tween::TurnBy(cricle, 180, 1).SetEase(Ease::Linear).SetLoops(100, Tween::Incremental);
}

void LoadingCricleComponent::RemoveLoadingCricle() {
    if (!rootNode->IsActive()) return;
    Hide();
    rootNode->SetActive(false);
}

void LoadingCricleComponent::Hide() {
    // Without this, a removal before the delay is over would still be followed by the wheel.
    RemoveScheduler(mShowTimer);
    mTurning.Kill();
    cricle->Parent()->SetActive(false);
}
