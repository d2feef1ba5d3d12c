/*
 * Turns a share of 0 to 1 into the bar's width, leaving its height alone, and into a text in per
 * cent.
 */
#include "ProgressBarComponent.h"

#include "engine/controls/Text.h"
#include "engine/object/Register.h"

COMPONENT(ProgressBarComponent)

void ProgressBarComponent::SetProgress(float progress) {
    progressBar->SetSize({progressBarWidth * progress, progressBar->Size().y});
    // The text is optional. Dividing whole numbers drops the rest: 0.456 becomes 456, then 45%.
    if (percentText) percentText->SetText(fmt::format("{}%", ToInt(progress * 1000) / 10));
}
