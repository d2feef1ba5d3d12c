// The ship's next stage: what she becomes, what it takes, and the promotion itself.

#include "StaticData/StaticShipBuild.h"
#include "StaticData/StaticShipData.h"
#include "StaticData/StaticTranslationText.h"
#include "actions/Ship.h"
#include "core/MessageManager.h"
#include "core/Routes.h"
#include "core/Utils/Parse.h"
#include "engine/controls/Button.h"
#include "engine/controls/Image.h"
#include "engine/controls/Text.h"
#include "engine/object/Object.h"
#include "engine/object/Register.h"
#include "model/UserModel.h"
#include "rules/Ship.h"
#include "ui/BaseDialog.h"
#include "ui/DialogManager.h"
#include "ui/PropCosts.h"
#include "ui/UnityHelper.h"

// A condition, met or not.
class ShipTaskItem : public Component {
  public:
    // Exactly one of the two marks is visible after each call, so an item can be shown again with
    // another result without being reset.
    void Show(const std::string& text, bool isFinished) {
        mTaskDes->SetText(text);
        mFinishedObj->SetActive(isFinished);
        mNoFinishedObj->SetActive(!isFinished);
    }
    FIELDS(mTaskDes, mFinishedObj, mNoFinishedObj)

  private:
    Ref<Text> mTaskDes;
    Ref<Object> mFinishedObj, mNoFinishedObj;
};
COMPONENT(ShipTaskItem)

class BuildShipUpStageDialog : public BaseDialog {
  public:
    void Started() override;
    void UpStageBtnClick();

    FIELDS(mOldShipImg, mOldShipNameTxt, mNewShipImg, mNewShipNameTxt, mNewShipAddTxt, mShipTaskItems, mCosts,
           mUpStageBtn)
    HANDLERS(UpStageBtnClick)

  private:
    void ShowConditions(const Static_ShipData_t& stage);
    void RefreshCost();

    Ref<Image> mOldShipImg;
    Ref<Text> mOldShipNameTxt;
    Ref<Image> mNewShipImg;
    Ref<Text> mNewShipNameTxt, mNewShipAddTxt;
    std::vector<Ref<ShipTaskItem>> mShipTaskItems;
    Ref<PropCosts> mCosts;
    Ref<Button> mUpStageBtn;
};
COMPONENT(BuildShipUpStageDialog)

using namespace StaticDataInterface;

namespace {

// True when every facility that this stage unlocks is present in the player's data and has a row
// for its level; one missing entry fails the whole check. Only facilities on the Deck page must
// also reach the stage's top level: with a top of 10, level 9 fails and 10 passes. The others pass
// at whatever level they have.
bool AllBuildIsFinshedTask(int stage) {
    return std::ranges::all_of(ShipData->GetUnlockShipBuildIds(stage), [stage](int id) {
        auto type = ShipBuildType(id);
        auto* cabin = UserModel::Instance().mShipBuildInfos.Find(type);
        auto* row = cabin ? ShipBuild->GetShipBuildData(type, cabin->buildLevel) : nullptr;
        return row && (row->BuildPageType != int(BuildPageType::Deck) ||
                       cabin->buildLevel >= ShipData->GetShipBuildIsMaxLevel(type, stage));
    });
}

}  // namespace

void BuildShipUpStageDialog::Started() {
    int stage = UserModel::Instance().mShipStage;
    auto* now = ShipData->GetShipData(stage);
    // At the last stage the next one is clamped to the present one: with a maximum of 5, stage 5
    // gives min(6, 5) = 5, and both pictures show the same ship.
    auto* next = ShipData->GetShipData(std::min(stage + 1, ShipData->GetMaxStage()));
    if (!now || !next) return;
    auto show = [](const Static_ShipData_t& ship, const Ref<Image>& picture, const Ref<Text>& name) {
        UnityHelper::UpdateSprite("Common/ImageRes/CabinOutShipBuild/" + ship.Icon + ".png", picture);
        name->SetText(Translated(ship.Name));
    };
    show(*now, mOldShipImg, mOldShipNameTxt);
    show(*next, mNewShipImg, mNewShipNameTxt);
    mNewShipAddTxt->SetText(Translated(next->Des));
    // RefreshCost has to come second. ShowConditions may switch the second condition on, and at
    // the last stage RefreshCost hides them all again.
    auto refresh = [this, now] {
        ShowConditions(*now);
        RefreshCost();
    };
    MessageManager::Hear(this, {Constant::MSG_NOTIFY_REFRESH_BUILDSHIP_STATEEND, Constant::MSG_UPDATE_PROPS}, refresh);
    refresh();
}

void BuildShipUpStageDialog::ShowConditions(const Static_ShipData_t& stage) {
    auto& player = UserModel::Instance();
    // The template must supply at least two items, as at() throws for a missing one.
    mShipTaskItems.at(0)->Show(Translated("所有船设施达到当前最高级"), AllBuildIsFinshedTask(stage.ShipStage));
    // A positive chapter ID selects the chapter condition, otherwise the fleet level counts. The
    // text names the chapter before the one to be unlocked: an ID of 5 reads as passing chapter 4
    // and is met once mUnlockChapterID is 5 or more.
    if (stage.UnlcokChapterID > 0)
        mShipTaskItems.at(1)->Show(Translated("通过第{chapter}章", {{"chapter", stage.UnlcokChapterID - 1}}),
                                   player.mUnlockChapterID >= stage.UnlcokChapterID);
    else
        mShipTaskItems.at(1)->Show(Translated("舰队等级达到{level}", {{"level", stage.UnlcokFleetLevel}}),
                                   player.mFleetLevel >= stage.UnlcokFleetLevel);
    // The first chapter is nobody's condition.
    mShipTaskItems.at(1)->SetActive(stage.UnlcokChapterID != 1);
}

void BuildShipUpStageDialog::RefreshCost() {
    auto* stage = ShipData->GetShipData(UserModel::Instance().mShipStage);
    // A stage without a row is treated like the last one: no conditions, no price and no button.
    bool isLast = !stage || stage->ShipStage >= ShipData->GetMaxStage();
    for (auto& condition : mShipTaskItems)
        if (isLast) condition->SetActive(false);
    mCosts->SetActive(!isLast);
    mUpStageBtn->SetActive(!isLast);
    if (isLast) return;
    // IDs and counts are two lists split at semicolons and matched by position, so both columns
    // need the same number of entries.
    bool isOwned = mCosts->Show(Utils::ParseStrings(stage->UseGoodsIDs, ';'),
                                Utils::ParseLongStrings(stage->UseGoodsCounts, ';'), true);
    // Green takes both the goods and ShipCanUpStage. The click handler doesn't look at the colour;
    // it goes by the error code of the request.
    mUpStageBtn->SetStyle(isOwned && GameFunction::ShipCanUpStage() ? "green" : "grey");
}

void BuildShipUpStageDialog::UpStageBtnClick() {
    if (GetDestroy()) return;
    // After an error the dialog stays open and the callback isn't called. After success the
    // callback is read from the parameters and called while the dialog still exists, and only then
    // is it destroyed.
    ApiHelper::ShipUpStage(On(this, [this](int error) {
        if (error) return;
        ApiHelper::Tip("晋升成功");
        GetParameter("callback").Get<Action<bool>>({})(false);
        DialogManager::Instance().DestroyDialog(this);
    }));
}
