/*
 * Draws one row of the collectibles list and passes taps back to the list that made it. Show keeps
 * a copy of the entry, whose actions ButtonClick and SellBtnClick call later. Which of the two is
 * offered depends on whether `chosen` is filled.
 */
#include "CollectionItem.h"

#include "CollectionYield.h"
#include "StaticData/StaticCollectibles.h"
#include "StaticData/StaticTranslationText.h"
#include "engine/controls/Button.h"
#include "engine/controls/Text.h"
#include "engine/object/Object.h"
#include "engine/object/Register.h"
#include "model/UserModel.h"
#include "rules/Cabins.h"
#include "ui/GoodsItem.h"

COMPONENT(CollectionItem)

void CollectionItem::Show(const CollectionEntry& entry) {
    mEntry = entry;
    bool isChoosing = bool(entry.chosen);
    mClickObj->SetActive(isChoosing);
    mSellObj->SetActive(!isChoosing);
    mLightObj->SetActive(entry.isChosen);
    mCanChangeSignObj->SetActive(entry.isBetter);
    bool isAtWork = std::ranges::count(GameFunction::CollectionIsOnBuild(), entry.uid) > 0;
    mOnBuildSignObj->SetActive(isAtWork);
    // Grey is only a style here: SellBtnClick still calls `sold`, and the list decides whether the
    // sale may go on.
    mSellObj->SetStyle(isAtWork ? "grey" : "gold");
    auto* owned = UserModel::Instance().mCollectInfos.Find(entry.uid);
    auto* row = owned ? StaticDataInterface::Collectibles->GetCollectibles(owned->collectID) : nullptr;
    // Signs and buttons are already set by now; name, picture and yield need the static row.
    if (!row) return;
    mGoodItem->InitCollection(owned->collectID, owned->collectLv, true);
    mNameTxt->SetText(Translated(row->Name));
    mYield->Show(GameFunction::GetCollectionOutPutIncome(owned->collectID, owned->collectLv), row->BasicProductionTime);
}

// Called untested, since Show activates mClickObj only when this action is filled.
void CollectionItem::ButtonClick() { mEntry.chosen(); }

void CollectionItem::SellBtnClick() { mEntry.sold(); }
