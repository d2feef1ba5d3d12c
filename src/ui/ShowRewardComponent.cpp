#include "ShowRewardComponent.h"

void ShowRewardComponent::ShowEffectByFightPower(float, float) {}
