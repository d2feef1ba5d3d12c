/*
 * Shows one way to a missing resource and leads the player there. IsOpen lets a caller sort out
 * the ways that are closed before any item is filled. Init stores the type and id and picks title,
 * button text and icon, partly from the static tables. ButtonClick then acts on the stored type,
 * so Init has to come first. Depending on the type it closes all dialogs or only the one around
 * the item before something new opens.
 */
#include "GetFunctionItem.h"

#include "StaticData/StaticDungeonType.h"
#include "StaticData/StaticSailEvent.h"
#include "StaticData/StaticTask.h"
#include "StaticData/StaticTranslationText.h"
#include "actions/Answers.h"
#include "core/Dialogs.h"
#include "core/Routes.h"
#include "core/Utils/Parse.h"
#include "engine/controls/Image.h"
#include "engine/controls/Text.h"
#include "engine/object/Object.h"
#include "engine/object/Register.h"
#include "model/UserModel.h"
#include "rules/Unlock.h"
#include "scene/BattleScene.h"
#include "screens/dungeons/Trials.h"
#include "ui/BaseDialog.h"
#include "ui/DialogManager.h"
#include "ui/UnityHelper.h"

COMPONENT(GetFunctionItem)

using namespace StaticDataInterface;
using enum GetFunctionType;

namespace {

// One row for each GetFunctionType in the order of the enumerators, because Init uses the type as
// index: Shop is 5 and takes the sixth row. A new enumerator needs its row at the same position,
// or the looks after it shift. For Dungeons, Init takes title and icon from the static table.
const struct {
    const char *title, *button, *icon;
} kLooks[] = {
    {"", "", ""},
    {"探索", "探索", "img_luopan_qipao_tansuo"},
    {"", "探索", ""},
    {"主线任务", "任务", "img_luopan_qipao_zhuxianrenwu"},
    {"事件", "事件", "img_luopan_qipao_shijian"},
    {"商城", "商城", "img_luopan_qipao_shangcheng"},
    {"打捞", "打捞", "img_luopan_qipao_dalao"},
    {"船舱", "船舱", "img_luopan_qipao_chuancang"},
    {"兑换商城", "兑换", "img_luopan_qipao_duihuan"},
    {"礼包", "礼包", "img_luopan_qipao_libao"},
};

void LookAtShip() {
    // Without a battle scene there is no camera to set, and the call does nothing.
    if (BattleScene::Exists()) BattleScene::Instance().SetCommonCameraMsg(false);
}

void BackToShip() {
    LookAtShip();
    DialogManager::Instance().DestroyAllDialog();
}

void OpenEvent() {
    auto& events = UserModel::Instance().mTrainEventInfos;
    // Has to come before the event dialog is created, since it destroys all dialogs. If no event
    // is waiting, the player simply ends up at the ship.
    BackToShip();
    if (!events.empty())
        DialogManager::Instance().CreateDialog(Constant::EventDialog, {{"eventUid", events.begin()->second.eventUID}});
}

void OpenGift(const std::string& id) {
    auto* bought = UserModel::Instance().mPurchaseGoodsInfos.Find(id);
    // An offer bought at least once leads to the shop instead. An id without a record counts as
    // not bought.
    if (bought && bought->buyTimes > 0) return DialogManager::Instance().CreateDialog(Constant::ShopDialog);
    DialogManager::Instance().CreateDialog(Constant::CommonPushGiftDialog, {{"GiftId", id}});
}

}  // namespace

bool GetFunctionItem::IsOpen(GetFunctionType type) {
    switch (type) {
        case ExploreType:
            return GameFunction::IsUnlockFunctionCompass(false);
        case Dungeons:
            return GameFunction::IsUnlockFunctionDungeon(false);
        case MainTask:
            // The row pointer becomes a bool: without a row for the current main task this way is
            // closed.
            return StaticDataInterface::Task->GetTask(UserModel::Instance().mMainTaskID);
        case GetFunctionType::Event:
            return GameFunction::IsUnlockFunctionEvent(false);
        case Shop:
        case ExchangeShop:
        case Gift:
            return GameFunction::IsUnlockShop(false);
        case Salvage:
            return true;
        case CabinBuild:
            return GameFunction::IsUnlockFunctionCabinBuild(false);
        // None and numbers outside the enumeration end here. GetFunctionDialog casts numbers from
        // the table unchecked, so this keeps Init from reading past kLooks.
        default:
            return false;
    }
}

void GetFunctionItem::Init(GetFunctionType type, std::string id) {
    mGetFunctionType = type;
    mGetID = std::move(id);
    auto& look = kLooks[int(type)];
    std::string title = look.title, icon = std::string("EventPoint/") + look.icon;
    // Only the ExploreType and Dungeons branches use this number; the id of a gift is a name.
    int row = Utils::IntParseByString(mGetID);
    // Each table is asked only for its own type. If the row is missing, title and icon from kLooks
    // stay.
    if (auto* event = type == ExploreType ? SailEvent->GetSailEvent(row) : nullptr) {
        title = event->EventName;
        icon = "EventPoint/" + event->EventIcon;
    } else if (auto* kind = type == Dungeons ? DungeonType->GetDungeonTypeTypeData(row) : nullptr) {
        title = kind->Name;
        icon = "UpFunction/" + kind->SmallIcon;
    }
    mTitleNameTxt->SetText(Translated(title));
    mButtonTxt->SetText(Translated(look.button));
    UnityHelper::UpdateSprite("Common/ImageRes/" + icon + ".png", mIcon);
}

void GetFunctionItem::ButtonClick() {
    auto& dialogs = DialogManager::Instance();
    // Closes only the dialog that holds this item, while BackToShip closes all of them.
    auto leaveFor = [&](const char* screen) {
        LookAtShip();
        dialogs.DestroyDialog(object->GetAbove<BaseDialog>());
        dialogs.CreateDialog(screen);
    };
    switch (mGetFunctionType) {
        case ExploreType:
            BackToShip();
            return ApiHelper::Announce(Constant::MSG_NOTIFY_SHOW_GUIDERHAND);
        case Dungeons:
            if (auto* kind = DungeonType->GetDungeonTypeTypeData(Utils::IntParseByString(mGetID))) {
                // Strictly less: with UnlockLevelID 10 the trials open when mUnlcokLevelID is 11.
                // At 10 the tip still names level 10.
                if (kind->UnlockLevelID < UserModel::Instance().mUnlcokLevelID)
                    return leaveFor(Constant::DungeonsChooseDialog);
                ApiHelper::Tip(UnlockedBy(GameFunction::GetLevelTitle(kind->UnlockLevelID)));
            }
            return;
        case MainTask:
            BackToShip();
            return dialogs.CreateDialog(Constant::MainTaskDialog);
        case GetFunctionType::Event:
            return OpenEvent();
        case Shop:
            return leaveFor(Constant::ShopDialog);
        case Salvage:
            return BackToShip();
        case CabinBuild:
            return leaveFor(Constant::CabinBuildOneDialog);
        case ExchangeShop:
            // The exchange dialog is created after the shop and in addition to it, so both are
            // open then.
            leaveFor(Constant::ShopDialog);
            return dialogs.CreateDialog(Constant::ExChangeHeroDialog);
        case Gift:
            return OpenGift(mGetID);
        default:
            return;
    }
}
