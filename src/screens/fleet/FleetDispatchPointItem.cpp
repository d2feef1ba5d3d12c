/*
 * Fills one place of the sea map from an island's row, or hides it if there is none, and gives the
 * point that ships steer for.
 */
#include "FleetDispatchPointItem.h"

#include "StaticData/StaticDispatchLand.h"
#include "StaticData/StaticTranslationText.h"
#include "engine/controls/Image.h"
#include "engine/controls/Text.h"
#include "engine/object/Register.h"
#include "ui/UnityHelper.h"

COMPONENT(FleetDispatchPointItem)

void FleetDispatchPointItem::Init(int land, int place) {
    // The same island again costs nothing. mLandId starts at -1, so a first call with 0 still gets
    // through and hides the place.
    if (mLandId == land) return;
    mLandId = land;
    mLandPos = place;
    auto* row = StaticDataInterface::DispatchLand->GetDispatchLand(land);
    SetActive(row != nullptr);
    if (!row && land != 0) LogWarning(fmt::format("there is no island {}", land));
    if (!row) return;
    UnityHelper::UpdateSprite("Common/ImageRes/DispatchPoint/" + row->Icon + ".png", mImageIcon);
    mTextName->SetText(Translated(row->Name));
    mTextLevel->SetText(fmt::format("Lv.{}", row->IslandLevel));
    mImageRare->SetActive(row->Quality == 2);
}

// 44 less in height than the island's own position: (100, 200) gives (100, 156).
Vec2 FleetDispatchPointItem::GetTargetPos() const { return object->AsPanel()->AnchoredPosition() - Vec2{0, 44}; }
