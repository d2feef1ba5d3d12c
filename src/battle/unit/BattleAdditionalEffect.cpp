/*
 * Applies the attribute changes that hang on a skill or a shot. TriggerEvent answers single events
 * and BattleUpdate serves the effects of type Always; both end in TriggerEffect, which draws the
 * chance and hands each buff to the session. Init must come first, as it fills the list both walk
 * through.
 */
#include "BattleAdditionalEffect.h"

#include "BattleUnitObjectData.h"
#include "battle/BattleManager.h"
#include "core/helpers/RandomHelper.h"

bool DrawProbability(int outOf10000) {
    // Neither end of the range draws a random number.
    return outOf10000 == 0 || outOf10000 == 10000 || RandomHelper::RandomRange(1, 10000) < outOf10000;
}

void BattleAdditionalEffectComponent::Init(const std::vector<BattleAdditionalEffectConfig>& configs) {
    mBattleAdditionalEffectDataList.clear();
    for (auto& config : configs) mBattleAdditionalEffectDataList.push_back({&config});
}

void BattleAdditionalEffectComponent::TriggerEvent(EventTriggerBaseType type, const TriggerData& data) {
    for (auto& effect : mBattleAdditionalEffectDataList) {
        auto& config = *effect.config;
        if (config.TriggerType != type) continue;
        if (config.mTriggerCountValue > 0) {
            // A counter at 3 goes to 2, 1 and 0, acts on the third event and is set back to 3. It
            // is used up even if the draw in TriggerEffect then fails.
            if (--effect.mCountValue > 0) continue;
            effect.mCountValue += config.mTriggerCountValue;
        }
        TriggerEffect(config, data);
    }
}

void BattleAdditionalEffectComponent::BattleUpdate(const UnitPtr& creater) {
    for (auto& effect : mBattleAdditionalEffectDataList)
        if (effect.config->TriggerType == EventTriggerBaseType::Always)
            TriggerEffect(*effect.config, {.Creater = creater});
}

void BattleAdditionalEffectComponent::TriggerEffect(const BattleAdditionalEffectConfig& config,
                                                    const TriggerData& data) {
    // One draw decides for all buffs of the effect together, while the targets are looked up for
    // each buff.
    if (!data.Creater || !DrawProbability(config.mTriggerProbability)) return;
    auto& session = BattleManager::Instance();
    for (auto& buff : config.mAttributeBuffDataList)
        session.DealAttributeBuffEffect(session.GetEffectTargetList(buff, data), buff, 1, data);
}
