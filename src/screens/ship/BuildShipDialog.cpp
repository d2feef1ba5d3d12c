// Where the player builds up the ship: her facilities on deck, her next stage and, once she has grown up, her parts.

#include <cmath>

#include "BuildItem.h"
#include "BuildShipMsgPanel.h"
#include "ShipPartAllItem.h"
#include "StaticData/StaticConfig.h"
#include "StaticData/StaticGetFunction.h"
#include "StaticData/StaticShipData.h"
#include "StaticData/StaticTranslationText.h"
#include "actions/Answers.h"
#include "actions/Cabins.h"
#include "core/Dialogs.h"
#include "core/GameSettings.h"
#include "core/MessageManager.h"
#include "core/Routes.h"
#include "engine/controls/Image.h"
#include "engine/controls/ScrollView.h"
#include "engine/controls/Slider.h"
#include "engine/controls/Text.h"
#include "engine/object/Object.h"
#include "engine/object/Prefab.h"
#include "engine/object/Register.h"
#include "model/UserModel.h"
#include "rules/Ship.h"
#include "rules/Unlock.h"
#include "scene/BattleScene.h"
#include "ui/BaseDialog.h"
#include "ui/DialogActionDoMoveY.h"
#include "ui/DialogManager.h"
#include "ui/UnityHelper.h"

// Two views share this dialog, the facilities and the parts, and ShowParts switches between them.
// A chosen card fills mBuildShipMsgPanel, while RefreshShip keeps name, progress and the number of
// works up to date.
class BuildShipDialog : public BaseDialog {
  public:
    void Started() override;
    void Destroyed() override;
    void Close() override;
    void Promotion();
    void GetFunction();
    void GM_OneKey_UpLv();  // for developers

    FIELDS(mBuildItemPrefab, mBuildList, mContentTran, mBuildShipMsgPanel, mShipImg, mShipNameTxt, mBuildingCountTxt,
           mFillImg, mFillTxt, mUpStageLineObj, mPromoteBtn, mPromoteLockTxt, mUpStageSigns, mShipPartLineObj,
           mShipPartAllItem, mShipBuildAllObj, mShipPartAllObj)
    HANDLERS(Promotion, GetFunction, GM_OneKey_UpLv)

  private:
    void InitBuilds();
    void Choose(ShipBuildType type);
    void ScrollTo(const Object& item);
    void ScrollToMarked();
    void RefreshShip();
    void ShowParts(bool isShown);
    void SlideOut(bool isCameraBack);

    std::shared_ptr<const Prefab> mBuildItemPrefab;
    Ref<ScrollView> mBuildList;
    Ref<Object> mContentTran;
    Ref<BuildShipMsgPanel> mBuildShipMsgPanel;
    Ref<Image> mShipImg;
    Ref<Text> mShipNameTxt, mBuildingCountTxt;
    Ref<Slider> mFillImg;  // the way to the next stage
    Ref<Text> mFillTxt;
    Ref<Object> mUpStageLineObj, mPromoteBtn;
    std::vector<Ref<Object>> mUpStageSigns;  // she can be promoted now
    Ref<Text> mPromoteLockTxt;               // in place of the button, what has to come first
    Ref<Object> mShipPartLineObj;            // takes its place at the last stage
    Ref<ShipPartAllItem> mShipPartAllItem;
    Ref<Object> mShipBuildAllObj, mShipPartAllObj;
    // One card for each deck facility in the table, also for those not aboard, whose cards are
    // hidden.
    OrderedMap<ShipBuildType, Ref<BuildItem>> mBuildItems;
    ShipBuildType mShipBuildType = ShipBuildType::Deck;
    bool mIsCloseAll = true;   // otherwise closing leads from the parts back to the facilities
    bool mIsPromoted = false;  // the ship's change has the screen and the camera for itself
};
COMPONENT(BuildShipDialog)

using namespace StaticDataInterface;

namespace {

// Asks the default row, so it also works for facilities that the player hasn't built.
bool IsOnDeck(int type) {
    auto* row = ShipBuild->GetDefaultShipBuildData(ShipBuildType(type));
    return row && row->BuildPageType == int(BuildPageType::Deck);
}

// How far all facilities on deck can be raised at that stage.
int DeckLevels(int stage) {
    int sum = 0;
    // A stage without a row adds up to 0, which lets WayToNextStage ask for the stage before the
    // first.
    for (int type : ShipData->GetShipData(stage) ? ShipData->GetUnlockShipBuildIds(stage) : std::vector<int>())
        if (IsOnDeck(type)) sum += ShipData->GetShipBuildIsMaxLevel(ShipBuildType(type), stage);
    return sum;
}

// Each level of a facility counts, and so do the two conditions of the stage.
float WayToNextStage() {
    auto& player = UserModel::Instance();
    auto* stage = ShipData->GetShipData(player.mShipStage);
    if (!stage) return 1;
    // Counts from what the stage before allowed. If that was 10 levels and this stage allows 16,
    // there are 16 - 10 + 2 = 8 steps. With 13 levels built and one condition met, done is -10 +
    // 13 + 1 = 4, which is half the way.
    int done = -DeckLevels(player.mShipStage - 1), all = DeckLevels(player.mShipStage) + done + 2;
    for (auto& [type, cabin] : player.mShipBuildInfos)
        if (IsOnDeck(int(type))) done += cabin.buildLevel;
    done += (player.mUnlockChapterID >= stage->UnlcokChapterID) + (player.mFleetLevel >= stage->UnlcokFleetLevel);
    // Done is negative while the facilities lag behind the last stage's limit, so it is clamped to
    // 0. With no steps at all the way counts as finished.
    return all > 0 ? std::clamp(float(done) / float(all), 0.f, 1.f) : 1;
}

}  // namespace

void BuildShipDialog::Started() {
    // Work on a facility is done, or more can be paid.
    MessageManager::Hear(this, {Constant::MSG_NOTIFY_REFRESH_BUILDSHIP_STATEEND, Constant::MSG_UPDATE_PROPS}, [this] {
        for (auto& [type, item] : mBuildItems) item->Refresh();
        mBuildShipMsgPanel->RefreshUI();
        RefreshShip();
    });
    // The opener may name a facility; otherwise the deck itself is chosen.
    mShipBuildType = GetParameter("buildTypeId").Get<ShipBuildType>(ShipBuildType::Deck);
    InitBuilds();
    Choose(mShipBuildType);
    // Comes after Choose, whose scrolling it overrides, and is left out when the opener asked for
    // a certain facility.
    if (GetParameter("buildTypeId").Empty()) ScrollToMarked();
    RefreshShip();
    mShipPartAllItem->Init(On(this, [this] { ShowParts(true); }));
    WhenOnTop(Always([] { BattleScene::Instance().SetShipBuildCameraMsg(); }));
    ApiHelper::Announce(Constant::MSG_NOTIFY_HIDE_MAIN_DIALOG);
    object->Get<DialogActionDoMoveY>()->OpenAnim();
    // RefreshShip above decides whether the line of the parts is shown, so it has to run before
    // this test.
    if (GetParameter("shipPart").Get<bool>(false) && mShipPartLineObj->IsActive()) {
        mShipPartAllItem->Choose(ShipPartType::ShipTail);
        // ShowParts(true) clears this flag. A player who was led straight to the parts should
        // leave the dialog on closing, not land among the facilities, so it is set after the part
        // is chosen.
        mIsCloseAll = true;
    }
}

void BuildShipDialog::Destroyed() {
    // Undoes the hiding in Started, except after a promotion, when the main dialog would get in
    // the way of the ship's change.
    if (!mIsPromoted) ApiHelper::Announce(Constant::MSG_NOTIFY_SHOW_MAIN_DIALOG);
}

void BuildShipDialog::InitBuilds() {
    for (auto* row : ShipBuild->GetAllOneShipBuildData(BuildPageType::Deck)) {
        auto* item = Instantiate(mBuildItemPrefab, mContentTran.get())->Get<BuildItem>();
        auto type = ShipBuildType(row->BuildTypeId);
        item->object->name = EnumName(type);
        item->Init(type, On(this, [this](ShipBuildType chosen) { Choose(chosen); }));
        mBuildItems.Add(type, item);
    }
}

// Used for taps and for the first choice in Started. A type without a card still gets its panel;
// just the scrolling is skipped.
void BuildShipDialog::Choose(ShipBuildType type) {
    mShipBuildType = type;
    for (auto& [itsType, item] : mBuildItems) item->SetLight(itsType == type);
    if (auto* item = mBuildItems.Find(type)) ScrollTo(*(*item)->object);
    mBuildShipMsgPanel->Init(type, On(this, [this] { RefreshShip(); }));
}

// No further than needed to see it and a part of its neighbours.
void BuildShipDialog::ScrollTo(const Object& item) {
    auto& all = mContentTran->Children();
    float view = mBuildList->ViewSize().x, width = mContentTran->AsPanel()->Size().x, hidden = width - view;
    // All cards fit into the view, and dividing by hidden below would make no sense.
    if (hidden <= 0) return;
    auto isShown = [](auto& child) { return child->IsActive(); };  // the others aren't aboard yet
    float step = width / float(std::ranges::count_if(all, isShown));
    // Counts the visible cards before this one, as hidden ones must not shift the position.
    float left = step * float(std::count_if(all.begin(), std::ranges::find(all, &item), isShown));
    float now = mBuildList->NormalisedPosition().x * hidden;
    // Stays where it is if the card and half a neighbour on each side are in view, else moves to
    // the nearer limit. With ten cards of 100 and a view of 400, the card at 600 allows 350 to
    // 550: from 0 the list goes to 350 and shows 350 to 750. The view must be at least two cards
    // wide, or the lower limit would pass the upper one.
    float goal = std::clamp(now, left + 1.5f * step - view, left - 0.5f * step);
    // At the ends the goal may lie outside the list: for the first card the upper limit is -50,
    // which becomes 0.
    mBuildList->SetNormalisedPosition({std::clamp(goal / hidden, 0.f, 1.f), 0});
}

// The red dot that led here may mean one of the last ones.
void BuildShipDialog::ScrollToMarked() {
    // Reads the dots that the cards set in their Refresh, so the cards must exist by now. The
    // first marked one in the map's order wins.
    auto marked = std::ranges::find_if(mBuildItems, [](auto& item) { return item.second->IsMarked(); });
    if (marked != mBuildItems.end()) ScrollTo(*marked->second->object);
}

void BuildShipDialog::RefreshShip() {
    auto& player = UserModel::Instance();
    auto* ship = ShipData->GetShipData(player.mShipStage);
    if (!ship) return;
    mShipNameTxt->SetText(Translated(ship->Name));
    UnityHelper::UpdateSprite("Common/ImageRes/CabinOutShipBuild/" + ship->Icon + ".png", mShipImg);
    // Counts all cabins with work under way, not just those on deck, against the limit from the
    // config.
    auto pending = std::ranges::count_if(player.mShipBuildInfos,
                                         [](auto& cabin) { return cabin.second.buildStatus == TaskStatus::Pending; });
    mBuildingCountTxt->SetText(fmt::format("{}/{}", pending, Configs->GetIntDataById("MaxShipBuildPeddenCount")));

    bool isGrownUp = player.mShipStage >= ShipData->GetMaxStage();
    mUpStageLineObj->SetActive(!isGrownUp);
    mShipPartLineObj->SetActive(isGrownUp);
    // Empty when the function is unlocked; then the button shows, and otherwise this text says
    // what is missing.
    std::string missing = GameFunction::UnlockCondition("FunctionShipExpansion");
    mPromoteBtn->SetActive(missing.empty());
    mPromoteLockTxt->SetText(missing);
    float way = isGrownUp ? 1 : WayToNextStage();
    mFillImg->SetValue(way);
    // Rounded down, so 99.6% reads 99% and 100% appears only when nothing is left to do.
    mFillTxt->SetText(fmt::format("{}%", ToInt(std::floor(way * 100))));
    for (auto& sign : mUpStageSigns) sign->SetActive(!isGrownUp && GameFunction::IsBuildUpStage());
}

void BuildShipDialog::Promotion() {
    // False means that the ship's change keeps the camera. The flag is set before SlideOut, so
    // that Destroyed finds it and leaves the main dialog hidden.
    Action<bool> done = On(this, [this](bool isCameraBack) {
        mIsPromoted = !isCameraBack;
        SlideOut(isCameraBack);
    });
    DialogManager::Instance().CreateDialog(Constant::BuildShipUpStageDialog, {{"callback", done}});
}

void BuildShipDialog::GetFunction() {
    DialogManager::Instance().CreateDialog(Constant::GetFunctionDialog, {{"getPropType", GetPropType::ShipPart}});
}

// Raises all facilities as far as the ship and the chapter allow, and the player can pay.
void BuildShipDialog::GM_OneKey_UpLv() {
    if (!GameSettings::Instance().GM_TOOL_ENBALE) return;
    auto& player = UserModel::Instance();
    for (auto& [type, item] : mBuildItems) {
        auto* cabin = player.mShipBuildInfos.Find(type);
        if (!cabin) continue;
        bool isRaised = true;
        while (isRaised && cabin->buildLevel < ShipData->GetShipBuildIsMaxLevel(type, player.mShipStage)) {
            auto* row = ShipBuild->GetShipBuildData(type, cabin->buildLevel);
            // Without a row, or with a chapter still closed, this facility is left and the next
            // one has its turn.
            if (!row || row->UnlcokChapterID > player.mUnlockChapterID) break;
            int level = cabin->buildLevel;
            // Starts the work and, if that left it pending, finishes it at once. The status is
            // read again in between, since work may also be done as soon as it is paid.
            if (cabin->buildStatus != TaskStatus::Pending) ApiHelper::StartUpLevelShipBuild(type);
            if (cabin->buildStatus == TaskStatus::Pending) ApiHelper::UpLevelShipBuild(type);
            // A round that gained no level, as when the player can't pay, ends the loop, which
            // would otherwise never stop.
            isRaised = cabin->buildLevel > level;
        }
    }
    ApiHelper::Tip("GM_一键升级建筑");
}

void BuildShipDialog::ShowParts(bool isShown) {
    // From the parts, closing first leads back here with false, and the next closing ends the
    // dialog.
    mIsCloseAll = !isShown;
    mShipBuildAllObj->SetActive(!isShown);
    mShipPartAllObj->SetActive(isShown);
    auto& view = isShown ? mShipPartAllObj : mShipBuildAllObj;
    // The new view starts invisible and fades in; the old one is simply switched off.
    view->AsPanel()->alpha = 0;
    Tween::Fade(view, 1, 0.25f);
    auto& scene = BattleScene::Instance();
    isShown ? scene.SetShipPartCameraMsg() : scene.SetShipBuildCameraMsg();
    // Back among the facilities, no part should stay lit for the next visit.
    if (!isShown) mShipPartAllItem->ResetLightState();
}

void BuildShipDialog::Close() {
    // SlideOut sets this mark before its animation, so a second tap during it can't start the
    // closing again.
    if (GetDestroy()) return;
    mIsCloseAll ? SlideOut(true) : ShowParts(false);
}

void BuildShipDialog::SlideOut(bool isCameraBack) {
    // After a promotion the camera is left alone, as the ship's change is using it.
    if (isCameraBack) BattleScene::Instance().SetCommonCameraMsg(true);
    SetDestroy(true);
    object->Get<DialogActionDoMoveY>()->CloseAnim(this);
}
