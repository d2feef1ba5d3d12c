/*
 * Declares a weather effect that lies in the top layer and, unlike the plain effect, doesn't end
 * by mNeedDisappearTime; thunder and rain last until FadeOut.
 */
#pragma once
// Rain, thunder, and a squall that passes.

#include "BattleEffectObjectData.h"

enum class WeatherType { Rain = 1, Thunder, Squall };

class BattleEffectWeatherData : public BattleEffectObjectData {
  public:
    BattleEffectWeatherData() { mBattleObjectHierarchyType = BattleObjectHierarchyType::TOP_LAYER; }
    void FadeOut();
    WeatherType mWeatherType = WeatherType::Rain;

  protected:
    void UpdateAI(float time) override;

  private:
    void Strike();
    bool mIsEnd = false;
    int mStrikes = 0;
};
