// How far a trial went, and what that has brought in.

#include "StaticData/StaticDungeon.h"
#include "StaticData/StaticTranslationText.h"
#include "actions/Battles.h"
#include "actions/Goods.h"
#include "core/AudioManager.h"
#include "core/Dialogs.h"
#include "engine/controls/Text.h"
#include "engine/object/Object.h"
#include "engine/object/Prefab.h"
#include "engine/object/Register.h"
#include "model/UserModel.h"
#include "scene/BattleScene.h"
#include "ui/BaseDialog.h"
#include "ui/DialogManager.h"
#include "ui/GoodsItem.h"
#include "ui/TransitionScene.h"

// Reports the end of a trial to ApiHelper and shows the result that comes back. Started reads the
// parameters and remembers the hardest open difficulty before it sends the report; Show then fills
// in stage, sound and rewards once the answer arrives without an error. ShowEnd compares the
// difficulty now open with the remembered one to announce a newly opened trial. Close leaves the
// fight behind a screen transition and brings the player back to the list the trial came from.
class DungeonsOverDialog : public BaseDialog {
  public:
    void Started() override;
    void Close() override;

    FIELDS(mNoGetRewardSignOBj, mContentTran, mGoodItemObj, mRemainLabelTxt, mCountTxt, mEndTxt, mOpenTxt)

  private:
    void Show(const GoodsList& received);
    void ShowEnd(const Static_Dungeon_t& trial);

    Ref<Object> mNoGetRewardSignOBj;
    Ref<Object> mContentTran;
    std::shared_ptr<const Prefab> mGoodItemObj;
    Ref<Text> mRemainLabelTxt, mCountTxt;
    Ref<Text> mEndTxt, mOpenTxt;  // how it ended, and the trial that this has opened
    // The stage is -1 as long as no parameter has given one.
    int mDungeonsId = 0, mRewardStage = -1;
    int mOpenBefore = 0;  // the hardest difficulty
};
COMPONENT(DungeonsOverDialog)

namespace {

// It serves as the total in the count of waves, so stage 7 reads 7/10.
constexpr int kWaveStages = 10;  // that every trial of waves has

bool IsDamage(const Static_Dungeon_t& trial) { return DungeonsType(trial.Type) == DungeonsType::DemageType; }

int HardestOpen(int type) {
    auto* progress = UserModel::Instance().mDungeonInfos.Find(type);
    // No record counts as 0, so a first unlock also registers as a rise in ShowEnd.
    return progress ? progress->unlockDiff : 0;
}

// The list of such trials, over the choice between their kinds.
void BackToTrials(DungeonsType kind) {
    const char* list = kind == DungeonsType::DemageType ? Constant::DungeonsBossDialog : Constant::DungeonsWaveDialog;
    auto openList = [list](bool isOpen) {
        if (isOpen) DialogManager::Instance().CreateDialog(list);
    };
    // The list is created from the callback of the choice, which puts it on top, and only if the
    // choice did open. Closing the list then reveals the choice.
    DialogManager::Instance().CreateDialog(Constant::DungeonsChooseDialog, {}, Always(openList));
}

}  // namespace

void DungeonsOverDialog::Started() {
    mDungeonsId = GetParameter("dungonsID").Get<int>(0);
    // This has to be read before EndDungeon, which can raise the unlocked difficulty; read
    // afterwards, old and new would be equal and nothing would be announced.
    if (auto* row = StaticDataInterface::Dungeon->GetDungeonData(mDungeonsId)) mOpenBefore = HardestOpen(row->Type);
    mRewardStage = GetParameter("rewardStage").Get<int>(-1);
    auto show = On(this, [this](int error, const GoodsList& received) {
        if (error == 0) Show(received);
    });
    // The trial may have been kept from before, and the phone lie there alone.
    UserModel::Writable().Sail([&] { ApiHelper::EndDungeon(mDungeonsId, mRewardStage, show); });
}

void DungeonsOverDialog::Show(const GoodsList& received) {
    auto& trial = *StaticDataInterface::Dungeon->GetDungeonData(mDungeonsId);
    bool isDamage = IsDamage(trial);
    mRemainLabelTxt->SetText(Translated(isDamage ? "伤害阶段" : "通关波次") + ":");
    // Damage trials show the bare stage, as only wave trials have a fixed total here.
    mCountTxt->SetText(isDamage ? std::to_string(mRewardStage) : fmt::format("{}/{}", mRewardStage, kWaveStages));
    ShowEnd(trial);
    AudioManager::Instance().PlaySound(received.empty() ? "Sound/BattleLose.mp3" : "Sound/BattleWin.mp3", true, 1);
    GoodsList total;
    ApiHelper::Merge(total, received);  // the stages pay the same again and again
    for (auto& goods : total) {
        Object* cell = Instantiate(mGoodItemObj, mContentTran.get());
        cell->Get<GoodsItem>()->Init(goods, true);
    }
    mNoGetRewardSignOBj->SetActive(received.empty());
}

void DungeonsOverDialog::ShowEnd(const Static_Dungeon_t& trial) {
    bool isWin = GetParameter("isWin").Get<bool>(false);
    bool isTimeUp = GetParameter("isTimeUp").Get<bool>(false);
    // A win takes precedence over the time running out, and if neither holds the line is hidden.
    mEndTxt->SetActive(isWin || isTimeUp);
    mEndTxt->SetText(isWin ? Translated("击败了{name}", {{"name", Translated(trial.BossName)}})
                           : Translated("时间到了"));

    int open = HardestOpen(trial.Type);
    auto all = StaticDataInterface::Dungeon->GetAllDungeonDataByType(DungeonsType(trial.Type));
    // The newly opened trial is the one whose difficulty equals the open one: if it rose from 3 to
    // 4, the trial of difficulty 4 is named. After the last trial no such entry exists, and the
    // line stays hidden.
    auto next = std::ranges::find(all, open, &Static_Dungeon_t::Difficult);
    bool isNew = open > mOpenBefore && next != all.end();
    mOpenTxt->SetActive(isNew);
    if (isNew)
        mOpenTxt->SetText(
            Translated("已开启：{name}", {{"name", Translated(IsDamage(trial) ? (*next)->BossName : (*next)->Name)}}));
}

void DungeonsOverDialog::Close() {
    auto* row = StaticDataInterface::Dungeon->GetDungeonData(mDungeonsId);
    // The kind is worked out before the dialog closes and copied into the callback, which thus
    // needs nothing from the dialog. An unknown id gives None, and then only the fight is left.
    auto kind = row ? DungeonsType(row->Type) : DungeonsType::None;
    BaseDialog::Close();
    TransitionScene::Instance().DoMaskOut(Always([kind] {
                                              BattleScene::Instance().LeaveFight();
                                              // The fight is left first, so that the lists open
                                              // over the scene that follows it.
                                              if (kind != DungeonsType::None) BackToTrials(kind);
                                          }),
                                          nullptr);
}
