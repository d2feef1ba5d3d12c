/*
 * Draws the card of one deck facility: picture, level, work under way and the red dot. Init keeps
 * the type and the callback and listens for the refresh message; Refresh then reads the player's
 * data afresh each time. A tap merely hands the type to the callback, and the light is switched
 * from outside through SetLight.
 */
#include "BuildItem.h"

#include "StaticData/StaticShipBuild.h"
#include "StaticData/StaticShipData.h"
#include "core/MessageManager.h"
#include "core/Routes.h"
#include "engine/animation/Tween.h"
#include "engine/controls/Image.h"
#include "engine/controls/Text.h"
#include "engine/object/Object.h"
#include "engine/object/Register.h"
#include "model/UserModel.h"
#include "rules/Ship.h"
#include "ui/UnityHelper.h"

COMPONENT(BuildItem)

using namespace StaticDataInterface;

void BuildItem::Init(ShipBuildType shipBuildType, Action<ShipBuildType> clicked) {
    mShipBuildType = shipBuildType;
    mClickCallBack = std::move(clicked);
    MessageManager::Hear(this, {Constant::MSG_NOTIFY_REFRESH_BUILDITEM_RED}, [this] { Refresh(); });
    Refresh();
}

void BuildItem::Refresh() {
    auto& player = UserModel::Instance();
    auto* cabin = player.mShipBuildInfos.Find(mShipBuildType);
    auto* row = cabin ? ShipBuild->GetShipBuildData(mShipBuildType, cabin->buildLevel) : nullptr;
    // A facility that the player doesn't have yet hides its card; a later Refresh brings it out
    // once there is an entry.
    SetActive(row);
    if (!row) return;
    UnityHelper::UpdateSprite("Common/ImageRes/CabinOutShipBuild/" + row->Icon + ".png", mBuildImg);
    mLvTxt->SetText(fmt::format("Lv.{}/{}", cabin->buildLevel,
                                ShipData->GetShipBuildIsMaxLevel(mShipBuildType, player.mShipStage)));
    bool isPending = cabin->buildStatus == TaskStatus::Pending;
    mBuildingObj->SetActive(isPending);
    // No dot during work, even if the next level could be paid.
    mRedObj->SetActive(!isPending && GameFunction::ShipBuildCanUpLv(mShipBuildType));
}

void BuildItem::SetLight(bool isShown) {
    // Choosing the lit card again would otherwise make its light grow anew.
    if (mLightObj->IsActive() == isShown) return;
    mLightObj->SetActive(isShown);
    mLightObj->SetScale(0);
    Tween::Scale(mLightObj, 1, 0.2f).SetEase(Ease::OutSine);
}

void BuildItem::ButtonClick() { mClickCallBack(mShipBuildType); }
