/*
 * Runs the weather on one timer that each type reads in its own way. Rain just goes on until
 * FadeOut, which plays the end and lets it last kEndTime more. Strike and FadeOut need the view to
 * be there.
 */
#include "BattleEffectWeatherData.h"

#include "battle/object/BattleBaseObjectUnit.h"

namespace {

constexpr float kEndTime = 2, kThunderInterval = 6;
constexpr float kSquallWaits = 2, kSquallComes = 12, kSquallGoes = 18;

}  // namespace

void BattleEffectWeatherData::UpdateAI(float time) {
    mBattleEffectTimer += time;
    if (mIsEnd) {
        if (mBattleEffectTimer >= kEndTime) End();
    } else if (mWeatherType == WeatherType::Thunder) {
        // Counting strikes gives the next moment without a reset of the timer: 6, 12, 18 seconds
        // and so on.
        if (mBattleEffectTimer >= kThunderInterval * float(mStrikes + 1)) Strike();
    } else if (mWeatherType == WeatherType::Squall && mBattleEffectTimer >= kSquallWaits) {
        // It creeps 2 units in the ten seconds before its strike, then moves 1 unit a second until
        // it ends.
        mPos.x -= (mStrikes == 0 ? 0.2f : 1.f) * time;
        if (mBattleEffectTimer >= kSquallComes && mStrikes == 0) Strike();
        if (mBattleEffectTimer >= kSquallGoes) End();
    }
}

void BattleEffectWeatherData::Strike() {
    ++mStrikes;
    mBattleBaseObjectUnit->SetCommonTrigger("Attack");
}

void BattleEffectWeatherData::FadeOut() {
    mBattleBaseObjectUnit->SetCommonTrigger("End");
    mIsEnd = true;
    mBattleEffectTimer = 0;
}
