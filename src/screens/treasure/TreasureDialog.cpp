// The treasures, which make the ship stronger, and the machine that finds them for scraps of a sea map.

#include "StaticData/StaticConfig.h"
#include "StaticData/StaticGetFunction.h"
#include "StaticData/StaticTranslationText.h"
#include "StaticData/StaticTreasure.h"
#include "TreasureProgress.h"
#include "actions/Goods.h"
#include "actions/Treasures.h"
#include "core/Dialogs.h"
#include "core/GameSettings.h"
#include "core/Goods.h"
#include "core/MessageManager.h"
#include "core/Routes.h"
#include "engine/animation/Rig.h"
#include "engine/controls/Button.h"
#include "engine/controls/Slider.h"
#include "engine/controls/Text.h"
#include "engine/object/Object.h"
#include "engine/object/Register.h"
#include "model/UserModel.h"
#include "rules/Ads.h"
#include "rules/Goods.h"
#include "ui/BaseDialog.h"
#include "ui/DialogManager.h"
#include "ui/GoodsItem.h"
#include "ui/RowList.h"

// Lists the treasures and runs the machine. A search goes from OpenTreasure through two animations
// to Find, which sends the request, and on success to ShowOffer, where the player picks one; that
// choice sorts the list again. mIsDoingFind is set during the animations and holds back the
// buttons and Close. Each row draws itself from a fresh TreasureProgress and raises its own
// treasure.
class TreasureUIItem : public Component {
  public:
    void Show(const std::string& treasureID);
    void UpLvBtn();
    FIELDS(mGoodItem, mNameTxt, mDesTxt, mSuiPianTxt, mSuiPianBar, mLockSignObj, mUpLvBtn, mUpLvTxt, mRedObj)
    HANDLERS(UpLvBtn)

  private:
    Ref<GoodsItem> mGoodItem;
    Ref<Text> mNameTxt, mDesTxt, mSuiPianTxt;
    Ref<Slider> mSuiPianBar;
    Ref<Object> mLockSignObj;
    Ref<Button> mUpLvBtn;
    Ref<Text> mUpLvTxt;
    Ref<Object> mRedObj;
    std::string mTreasureId;
};
COMPONENT(TreasureUIItem)

class TreasureDialog : public BaseDialog {
  public:
    void Started() override;
    void Close() override;
    void ButtonClick(const std::string& name);
    void GMAddSui();
    FIELDS(mTreasures, mSuiPinTxt, mFindTreasureBtn, mRedObj, mSkeletonG)
    HANDLERS(ButtonClick, GMAddSui)

  private:
    void RefreshSortList();
    void RefreshShuiPian();
    void OpenTreasure();
    void Find();
    void ShowOffer();
    bool IsBusy() const;

    RowList<TreasureUIItem> mTreasures;
    Ref<Text> mSuiPinTxt;
    Ref<Button> mFindTreasureBtn;
    Ref<Object> mRedObj;
    Ref<Rig> mSkeletonG;
    // RefreshShuiPian sets the first; the second is true from OpenTreasure until Find.
    bool mIsCanFind = false, mIsDoingFind = false;
};
COMPONENT(TreasureDialog)

using StaticDataInterface::Treasure;

// --- One treasure

void TreasureUIItem::Show(const std::string& treasureID) {
    // Kept for UpLvBtn, which has no other way to know its treasure.
    mTreasureId = treasureID;
    auto* row = Treasure->GetTreasure(treasureID);
    if (!row) return LogError("不存在的" + treasureID);
    TreasureProgress progress(treasureID);
    bool isLocked = progress.level == 0;
    int level = std::max(progress.level, 1);  // what unlocking gives
    mGoodItem->InitTreasureByIDAndLv(treasureID, level, false);
    mNameTxt->SetText(Translated(row->Name));
    mDesTxt->SetText(Treasure->GetTreasureDes(treasureID, level));
    mSuiPianTxt->SetText(progress.Text());
    mSuiPianBar->SetValue(progress.Share());
    mLockSignObj->SetActive(isLocked);
    // At the highest level the button disappears. The red mark goes too, because CanUpLevel is
    // false then.
    mUpLvBtn->SetActive(!progress.isMax);
    mUpLvBtn->SetStyle(progress.CanUpLevel() ? "green" : "grey");
    mUpLvTxt->SetText(Translated(isLocked ? "立即解锁" : "升级"));
    mRedObj->SetActive(progress.CanUpLevel());
}

void TreasureUIItem::UpLvBtn() {
    // Read before the request, because a successful one changes the level and the message must
    // still say whether this was an unlocking. Whether there are enough shards isn't tested here;
    // an error in the answer simply ends it.
    bool isLocked = TreasureProgress(mTreasureId).level == 0;
    ApiHelper::UpLevelTreasure(mTreasureId, On(this, [this, isLocked](int error) {
                                   if (error) return;
                                   ApiHelper::Tip(isLocked ? "解锁成功" : "升级成功");
                                   // Redraws this row alone. It keeps its place until the list is
                                   // sorted again.
                                   Show(mTreasureId);
                               }));
}

// --- All of them, and the machine

void TreasureDialog::Started() {
    // Both messages concern the scraps here; the list of treasures is left as it is.
    MessageManager::Hear(this, {Constant::MSG_NOTIFY_REFRESH_TREASURECOUNT, Constant::MSG_UPDATE_PROPS},
                         [this] { RefreshShuiPian(); });
    RefreshSortList();
    RefreshShuiPian();
    // The player left the game before choosing.
    if (!UserModel::Instance().mTreasureOffer.empty()) ShowOffer();
}

// First those that can be unlocked, then those that the player has; in each, those that can be raised.
void TreasureDialog::RefreshSortList() {
    std::vector<std::string> treasures;
    for (auto* row : Treasure->GetAllDataList()) treasures.push_back(row->ID);
    // Sorts downwards, and equal treasures keep the order of the table. The tuples compare from
    // left to right: (2, true, 9) comes before (1, true, 5), then (1, false, 7), then (0, false,
    // 3).
    std::ranges::stable_sort(treasures, std::greater(), [](const std::string& id) {
        TreasureProgress progress(id);
        // 2 is locked with enough shards, 1 is owned, 0 is locked with too few. A treasure at its
        // highest level has state 1 but can't be raised, so it follows the owned ones that can.
        int state = progress.level > 0 ? 1 : progress.CanUpLevel() ? 2 : 0;
        return std::tuple(state, progress.CanUpLevel(), progress.shards);
    });
    mTreasures.Show(std::move(treasures));
}

void TreasureDialog::RefreshShuiPian() {
    int needed = StaticDataInterface::Configs->GetIntDataById("SeaMapFragmentCount");
    int64_t scraps = UserModel::Instance().PropCount(Constant::SeaMap_ID);
    // OpenTreasure relies on this stored result, so this method must run after each change in the
    // scraps. If 10 are needed, 12 scraps show "12/10" and allow a search, and 9 don't.
    mIsCanFind = scraps >= needed;
    mSuiPinTxt->SetText(fmt::format("{}/{}", scraps, needed));
    mSuiPinTxt->SetStyle(mIsCanFind ? "enough-bright" : "short-bright");
    mFindTreasureBtn->SetStyle(mIsCanFind ? "gold" : "grey");
    mRedObj->SetActive(mIsCanFind);
}

bool TreasureDialog::IsBusy() const {
    // The question also shows the tip, so ask it once for each action of the player.
    if (mIsDoingFind) ApiHelper::Tip("正在寻宝中");
    return mIsDoingFind;
}

void TreasureDialog::ButtonClick(const std::string& name) {
    if (IsBusy()) return;
    auto& dialogs = DialogManager::Instance();
    if (name == "OpenTreasure") return OpenTreasure();
    if (name == "GetFunctionBtn")
        dialogs.CreateDialog(Constant::GetFunctionDialog, {{"getPropType", GetPropType::SeaMap}});
    if (name != "SeaMap") return;
    auto received = GameFunction::ShowReceived(On(this, [this] { RefreshShuiPian(); }));
    // Holds only received and not the dialog, so the request itself uses nothing of the dialog.
    Action<> watched = Always([received] { ApiHelper::AdGetSeaMap(received); });
    dialogs.CreateDialog(Constant::CommonAdGetRewardDialog, {{"adType", CommonAdType::SeaMap}, {"callback", watched}});
}

void TreasureDialog::OpenTreasure() {
    if (!mIsCanFind) return ApiHelper::Tip("碎片不足");
    // Set before the first animation, so that a second click during it is turned away by IsBusy.
    mIsDoingFind = true;
    // Each animation starts the next step from its callback; Find comes after the second.
    mSkeletonG->Play(0, "hecheng", false,
                     On(this, [this] { mSkeletonG->Play(0, "xunbao", false, On(this, [this] { Find(); })); }));
}

void TreasureDialog::Find() {
    mSkeletonG->Play("daiji");
    // Cleared before the answer is known, so an error can't leave the dialog blocked.
    mIsDoingFind = false;
    ApiHelper::OpenSeaMap(On(this, [this](int error, const GoodsList&) {
        // Also after an error, so that the count and the button match the model again.
        RefreshShuiPian();
        // The goods in the answer are ignored: the choice dialog reads the offer from UserModel.
        if (!error) ShowOffer();
    }));
}

void TreasureDialog::ShowOffer() {
    // The chosen shards can make a treasure ready to unlock or raise, which changes its place.
    Action<> chosen = On(this, [this] { RefreshSortList(); });
    DialogManager::Instance().CreateDialog(Constant::TreasureChooseOnceDialog, {{"callback", chosen}});
}

void TreasureDialog::Close() {
    // The dialog stays open while the machine is running, because its animations lead to the
    // request.
    if (!IsBusy()) BaseDialog::Close();
}

void TreasureDialog::GMAddSui() {
    // The switch is tested first, so without it IsBusy isn't asked and shows no tip.
    if (!GameSettings::Instance().GM_TOOL_ENBALE || IsBusy()) return;
    ApiHelper::Tip("GM增加藏宝图碎片");
    ApiHelper::UpdateProps(Constant::SeaMap_ID, 1, PropChannelType::None, ShowRewardEffectType::Fly);
    RefreshShuiPian();
}
