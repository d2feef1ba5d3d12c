/*
 * Shows the places for parts on the ship and, below them, the parts that fit the chosen place, and
 * lets the player wear, remove, unlock, raise or hide them. A tap on a place goes to Choose, which
 * fills the list; a tap on a cell sends the wear request and goes to ChoosePart, which lights the
 * cell and redraws the details. Levels, pieces and worn parts are read from UserModel at each
 * redraw, so after a successful request it is enough to refresh. Init must run before anything is
 * tapped, since it gives the places their types and callbacks.
 */
#include "ShipPartAllItem.h"

#include <algorithm>

#include "StaticData/StaticShipPart.h"
#include "StaticData/StaticShipPartSuit.h"
#include "StaticData/StaticShipPartUpLevel.h"
#include "StaticData/StaticTranslationText.h"
#include "actions/Ship.h"
#include "core/Dialogs.h"
#include "core/Routes.h"
#include "core/Utils/Text.h"
#include "engine/controls/Button.h"
#include "engine/controls/Image.h"
#include "engine/controls/Slider.h"
#include "engine/controls/Text.h"
#include "engine/object/Object.h"
#include "engine/object/Register.h"
#include "model/UserModel.h"
#include "rules/Power.h"
#include "rules/Ship.h"
#include "ui/DialogManager.h"
#include "ui/UnityHelper.h"

COMPONENT(ShipPartItem)
COMPONENT(ChooseShipPartItem)
COMPONENT(ShipPartAllItem)

using namespace StaticDataInterface;

namespace {

// Level 0 stands for a part that the player doesn't own. The lock mark, the button text and the
// choice between wearing and merely looking all rest on this.
int LevelOf(const std::string& part) {
    auto* own = UserModel::Instance().mNewShipPartInfos.Find(part);
    return own ? own->qualityLevel : 0;
}

bool IsTopLevel(const std::string& part) { return LevelOf(part) >= ShipPartUpLevel->LastKey(); }

// The pieces of a part are a prop with its id.
int64_t PiecesFor(const std::string& part) {
    // The row of the present level holds the price of the next one. A level without a row costs 0,
    // which the progress bar shows as full.
    auto* row = ShipPartUpLevel->Find(LevelOf(part));
    return row ? row->Exp : 0;
}

// An empty ID means that nothing is worn in this place, the same ID that the first cell of the
// list carries.
std::string WornIn(ShipPartType type) {
    auto* worn = UserModel::Instance().mNewWearShipPartInfos.Find(type);
    return worn ? worn->partID : "";
}

void Show(const Static_ShipPart_t& row, const Ref<Image>& icon, const Ref<Image>& frame) {
    UnityHelper::UpdateSprite("Common/ImageRes/PropIcons/" + row.Icon + ".png", icon);
    UnityHelper::UpdateSprite(fmt::format("Common/ImageRes/QualityImages/img_tongyong_daojudi{}.png", row.Quality),
                              frame);
}

// Shared end of the wear, remove and hide requests: the ship is announced as changed only if the
// request succeeded.
void ShipChanged(int error) {
    if (!error) ApiHelper::Announce(Constant::MSG_NOTIFY_REFRESH_SHIP);
}

}  // namespace

// --- A place on the ship

void ShipPartItem::Init(ShipPartType type, Action<ShipPartType> clicked) {
    mShipPartType = type;
    object->name = EnumName(type);
    mChooseStateAct1 = std::move(clicked);
    SetLight(false);
}

void ShipPartItem::Refresh() {
    std::string part = WornIn(mShipPartType);
    // A worn part without a row looks the same as an empty place.
    auto* row = part.empty() ? nullptr : ShipPart->GetShipPartData(part, LevelOf(part));
    mEmptySignObj->SetActive(!row);
    mShipPartImg->SetActive(row);
    mQualityImg->SetActive(row);
    if (row) Show(*row, mShipPartImg, mQualityImg);
    // Looks at all parts for this place, not just the worn one, so the sign can light up over an
    // empty place too.
    mCanRaiseObj->SetActive(std::ranges::any_of(ShipPart->GetAllShipPartInfoByShipPartType(int(mShipPartType)),
                                                [](auto* part) { return GameFunction::ShipPartCanUp(part->PartID); }));
}

void ShipPartItem::SetLight(bool isShown) { mLightSignObj->SetActive(isShown); }

void ShipPartItem::ButtonClick() { mChooseStateAct1(mShipPartType); }

// --- A part in the list

void ChooseShipPartItem::Init(const std::string& shipPartId, Action<std::string> clicked) {
    mShipPartId = shipPartId;
    mClickCallBack = std::move(clicked);
    object->name = !mClickCallBack ? "unavailable" : shipPartId.empty() ? "none" : shipPartId;
    Refresh();
}

void ChooseShipPartItem::Refresh() {
    // Three kinds of cell come out of two values. An ID makes a part, a callback without an ID
    // makes the "take off" cell, and neither makes a blank filler.
    mCancleStateObj->SetActive(mClickCallBack && mShipPartId.empty());
    mHaveStateObj->SetActive(!mShipPartId.empty());
    auto* row = mShipPartId.empty() ? nullptr : ShipPart->GetShipPartData(mShipPartId, LevelOf(mShipPartId));
    if (!row) return;
    Show(*row, mShipPartImg, mQualityImg);
    mLockMarkObj->SetActive(LevelOf(mShipPartId) == 0);
    int64_t pieces = UserModel::Instance().PropCount(mShipPartId), needed = PiecesFor(mShipPartId);
    bool isTop = IsTopLevel(mShipPartId);
    mUpSignObj->SetActive(GameFunction::ShipPartCanUp(mShipPartId));
    // With 12 pieces of 30 the text is "12/30" and the bar stands at 0.4; 45 of 30 is cut to 1. At
    // the top level only the count is shown and the bar is full. Testing needed first also avoids
    // a division by zero.
    mSuiPianTxt->SetText(isTop ? std::to_string(pieces) : fmt::format("{}/{}", pieces, needed));
    mSuiPianFillImg->SetValue(isTop || needed <= 0 ? 1 : std::min(float(pieces) / float(needed), 1.f));
}

void ChooseShipPartItem::SetLight(const std::string& shipPartId) {
    // Fillers have an empty ID as well. Without the callback test they would light up together
    // with the first cell when nothing is worn.
    mLightObj->SetActive(mClickCallBack && shipPartId == mShipPartId);
}

void ChooseShipPartItem::ButtonClick() { mClickCallBack(mShipPartId); }

// --- All of them

void ShipPartAllItem::Init(Action<> opened) {
    mClickAction1 = std::move(opened);
    // Place i gets type i + 1, as the value 0 is kept for "no place chosen". The items in the
    // template must therefore follow the order of the enum.
    for (size_t i = 0; i < mShipPartItems.size(); ++i)
        mShipPartItems[i]->Init(ShipPartType(i + 1), On(this, [this](ShipPartType type) { Choose(type); }));
    RefreshUpUI();
}

void ShipPartAllItem::Choose(ShipPartType type) {
    // The callback runs only when no place was chosen before, that is at the first tap and after
    // ResetLightState, not when the player moves from one place to another.
    if (mShipPartType == ShipPartType{}) mClickAction1();
    mShipPartType = type;
    for (size_t i = 0; i < mShipPartItems.size(); ++i) mShipPartItems[i]->SetLight(ShipPartType(i + 1) == type);
    RefreshToggleHideEffect();

    // The list starts with the empty ID for "take off" and is padded to at least five cells: two
    // parts A and B give "", A, B, "", "".
    std::vector<std::string> parts = {""};
    for (auto* row : ShipPart->GetAllShipPartInfoByShipPartType(int(type))) parts.push_back(row->PartID);
    if (parts.size() < 5) parts.resize(5);
    // Cells are kept and reused. New ones are made only when a place has more parts than any
    // before it, and surplus ones are hidden below.
    while (mChooseShipPartItems.size() < parts.size())
        mChooseShipPartItems.push_back(
            Instantiate(mChooseShipPartItemObj, mContentTran.get())->Get<ChooseShipPartItem>());
    Action<std::string> chosen = On(this, [this](const std::string& part) {
        // A part that the player has is put on at once.
        if (part.empty())
            ApiHelper::UnWearShipPart(mShipPartType, Always(ShipChanged));
        else if (LevelOf(part) > 0)
            ApiHelper::WearShipPart(part, Always(ShipChanged));
        // Runs for a locked part too, which is how its details and unlock button appear. It
        // doesn't wait for the answer to the wear request.
        ChoosePart(part);
    });
    for (size_t i = 0; i < mChooseShipPartItems.size(); ++i) {
        mChooseShipPartItems[i]->SetActive(i < parts.size());
        // Only the first cell may have an empty ID and still react; the fillers behind the parts
        // get no callback.
        if (i < parts.size()) mChooseShipPartItems[i]->Init(parts[i], i == 0 || !parts[i].empty() ? chosen : nullptr);
    }
    // Must follow the loop, because the light is found by comparing the IDs that the cells have
    // just received.
    ChoosePart(WornIn(type));
}

void ShipPartAllItem::ResetLightState() {
    // Back to "no place", so that the next tap reports the panel as opened again.
    mShipPartType = {};
    for (auto& place : mShipPartItems) place->SetLight(false);
}

void ShipPartAllItem::ChoosePart(const std::string& shipPartId) {
    mCurChooseShipPartID = shipPartId;
    for (auto& item : mChooseShipPartItems) item->SetLight(shipPartId);
    RefreshDownMsg();
}

void ShipPartAllItem::RefreshDownMsg() {
    auto& part = mCurChooseShipPartID;
    // Unlocking gives the first level.
    auto* row = part.empty() ? nullptr : ShipPart->GetShipPartData(part, std::max(LevelOf(part), 1));
    mRemainLabelObj->SetActive(!row);
    mNameTxt->SetActive(row);
    mChooseDesTxt->SetActive(row);
    // For a chosen part either the top-level sign or the button is visible; without one, neither
    // is.
    mMaxLvSignObj->SetActive(row && IsTopLevel(part));
    mUpLvBtn->SetActive(row && !IsTopLevel(part));
    // Stands before the return so that places and suit are redrawn even when no part is chosen.
    RefreshUpUI();
    if (!row) return;
    mNameTxt->SetText(Translated(row->Name));
    // The small addend lifts a product such as 28.999998 over the whole number, so that a cut to
    // an integer gives 29 and not 28.
    int percent = ToInt(row->AttributeValue * 100 + 0.00001f);
    // The placeholder is filled in after translation, so each translated text has to keep "<0>".
    mChooseDesTxt->SetText(Utils::Replace(Translated(row->Des), "<0>", fmt::format("{}%", percent)));
    mUpLvTxt->SetText(Translated(LevelOf(part) > 0 ? "升级" : "解锁部件"));
    mUpLvBtn->SetStyle(GameFunction::ShipPartCanUp(part) ? "green" : "grey");
}

void ShipPartAllItem::RefreshUpUI() {
    for (auto& place : mShipPartItems) place->Refresh();
    auto suit = GameFunction::GetShipPartSuitData();
    auto* row = suit ? ShipPartSuit->ShipPartSuitData(suit->suitID) : nullptr;
    mLightEffectObj->SetActive(row);
    mEffectTxtMessProTxt->SetText(Translated(row ? row->Name : "无套装"));
}

void ShipPartAllItem::UpLvBtnClick() {
    ApiHelper::UpLevelShipPart(mCurChooseShipPartID, On(this, [this](int error) {
                                   if (error) return;
                                   // Level 1 right after a success means that the part has just
                                   // been unlocked, and it is put on at once. A step from 2 to 3
                                   // leaves what is worn alone.
                                   if (LevelOf(mCurChooseShipPartID) == 1)
                                       ApiHelper::WearShipPart(mCurChooseShipPartID, Always(ShipChanged));
                                   for (auto& item : mChooseShipPartItems) item->Refresh();
                                   RefreshDownMsg();
                               }));
}

void ShipPartAllItem::RefreshToggleHideEffect() {
    auto* worn = UserModel::Instance().mNewWearShipPartInfos.Find(mShipPartType);
    mHideLookBtnSignObj->SetActive(worn && worn->isHide);
}

void ShipPartAllItem::HideAllEffectLookBtn() {
    // The sign itself holds the present state: visible means hidden now, so the request asks for
    // the opposite. It changes only after success, from the model.
    ApiHelper::HideShipPartEffect(mShipPartType, !mHideLookBtnSignObj->IsActive(), On(this, [this](int error) {
                                      if (!error) RefreshToggleHideEffect();
                                      ShipChanged(error);
                                  }));
}

void ShipPartAllItem::AllShipPartEffectMgsBtn() {
    // Without a suit there would be no effects to list, so a tip replaces the dialog.
    if (!GameFunction::GetShipPartSuitData()) return ApiHelper::Tip("无套装");
    DialogManager::Instance().CreateDialog(Constant::ShipPartEffectDialog);
}

void ShipPartAllItem::AllShipShowBtnClick() { DialogManager::Instance().CreateDialog(Constant::AllShipPartDialog); }
