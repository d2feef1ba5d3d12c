/*
 * Fills one skin's entry from its static row and the player's own record of that skin. What
 * belongs to owned skins and what belongs to the others is switched first, because Show leaves
 * early when there is no record and level and exp are read only past that point.
 */
#include "FleetSkinLook.h"

#include "StaticData/StaticFleetSkin.h"
#include "StaticData/StaticFleetSkinUpLevel.h"
#include "StaticData/StaticTranslationText.h"
#include "engine/controls/Image.h"
#include "engine/controls/Slider.h"
#include "engine/controls/Text.h"
#include "engine/object/Object.h"
#include "engine/object/Register.h"
#include "model/UserModel.h"
#include "ui/UnityHelper.h"

COMPONENT(FleetSkinLook)

const std::string& GetSkinIcon(const Static_FleetSkin_t& skin, int bodyType) {
    // Any bodyType other than 1 or 2 gets the large icon. The result refers into skin, so it must
    // not outlive it.
    return bodyType == 1 ? skin.IconSmall : bodyType == 2 ? skin.IconMedium : skin.IconLarge;
}

void FleetSkinLook::Show(const Static_FleetSkin_t& skin, int bodyType) {
    UnityHelper::UpdateSprite("Common/ImageRes/ShipSkinIcon/" + GetSkinIcon(skin, bodyType) + ".png", mIcon);
    auto* owned = UserModel::Instance().mFleetSkinInfo.Find(skin.ID);
    for (auto& part : mHave) part->SetActive(owned);
    for (auto& part : mNotHave) part->SetActive(!owned);
    mIcon->colour = owned ? Colour{} : Colour{0x8C, 0x97, 0xA8};
    if (!owned) return;
    mStar->SetText(std::to_string(owned->level));
    auto& levels = *StaticDataInterface::FleetSkinUpLevel;
    // Null at the highest level, where there is no next step to measure against: the bar is then
    // full and the text says so. Below it, 30 exp of 120 gives 0.25 and "30/120".
    auto* level = levels.FleetSkinIsMaxLevel(owned->level) ? nullptr : levels.GetFleetSkinLevel(owned->level);
    mUp->SetValue(level ? float(owned->exp) / float(level->Exp) : 1);
    mCount->SetText(level ? fmt::format("{}/{}", owned->exp, level->Exp) : Translated("满级"));
}
