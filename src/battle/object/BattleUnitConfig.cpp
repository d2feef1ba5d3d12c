/*
 * Fades the three sprites of a health bar together and skips those a template leaves out.
 */
#include "BattleUnitConfig.h"

#include "engine/object/Register.h"

COMPONENT(BattleUnitConfig)

void BattleUnitConfig::SetHpGroupAlpha(float alpha) {
    for (auto& bar : {mSpriteHpBarBack, mSpriteHpBarValue1, mSpriteHpBarValue2})
        if (bar) bar->colour.a = uint8_t(alpha * 255);
}
