#pragma once
// What a skill or a shot does besides its damage, each time something happens to it.

#include "AttributeBuffData.h"
#include "TriggerData.h"

struct BattleAdditionalEffectConfig {
    EventTriggerBaseType TriggerType = EventTriggerBaseType::None;
    float mTriggerCountValue = 0;  // only each so many times; 0: each time
    int mTriggerProbability = 10000;
    std::vector<AttributeBuffData> mAttributeBuffDataList;
    FIELDS(TriggerType, mTriggerCountValue, mTriggerProbability, mAttributeBuffDataList)
};

class BattleAdditionalEffectComponent {
  public:
    // The list outlives this: it belongs to a skill's definition.
    void Init(const std::vector<BattleAdditionalEffectConfig>& configs);
    void TriggerEvent(EventTriggerBaseType type, const TriggerData& data);
    // For effects that always act, to the creator's credit.
    void BattleUpdate(const std::shared_ptr<BattleUnitObjectData>& creater);

  private:
    struct BattleAdditionalEffectData {
        const BattleAdditionalEffectConfig* config;
        float mCountValue = 0;
    };
    static void TriggerEffect(const BattleAdditionalEffectConfig& config, const TriggerData& data);

    std::vector<BattleAdditionalEffectData> mBattleAdditionalEffectDataList;
};

// Draws whether something that happens so many times in 10,000 happens now. 0 and 10,000 both mean always.
bool DrawProbability(int outOf10000);
