// How far a trial went, and what that has brought in.

#include "StaticData/StaticDungeon.h"
#include "StaticData/StaticTranslationText.h"
#include "actions/Battles.h"
#include "actions/Goods.h"
#include "core/Constant.h"
#include "engine/controls/Text.h"
#include "engine/object/Object.h"
#include "engine/object/Prefab.h"
#include "engine/object/Register.h"
#include "scene/BattleScene.h"
#include "ui/BaseDialog.h"
#include "ui/DialogManager.h"
#include "ui/GoodsItem.h"
#include "ui/TransitionScene.h"

class DungeonsOverDialog : public BaseDialog {
  public:
    void Started() override;
    void Close() override;

    FIELDS(mNoGetRewardSignOBj, mContentTran, mGoodItemObj, mRemainLabelTxt, mCountTxt)

  private:
    void Show(const GoodsList& received);

    Ref<Object> mNoGetRewardSignOBj;
    Ref<Object> mContentTran;
    std::shared_ptr<const Prefab> mGoodItemObj;
    Ref<Text> mRemainLabelTxt, mCountTxt;
    int mDungeonsId = 0, mRewardStage = -1;
};
COMPONENT(DungeonsOverDialog)

namespace {

constexpr int kWaveStages = 10;  // that every trial of waves has

// The list of such trials, over the choice between their kinds.
void BackToTrials(DungeonsType kind) {
    const char* list = kind == DungeonsType::DemageType ? Constant::DungeonsBossDialog : Constant::DungeonsWaveDialog;
    auto openList = [list](bool isOpen) {
        if (isOpen) DialogManager::Instance().CreateDialog(list);
    };
    DialogManager::Instance().CreateDialog(Constant::DungeonsChooseDialog, {}, Always(openList));
}

}  // namespace

void DungeonsOverDialog::Started() {
    mDungeonsId = GetParameter("dungonsID").Get<int>(0);
    mRewardStage = GetParameter("rewardStage").Get<int>(-1);
    ApiHelper::EndDungeon(mDungeonsId, mRewardStage, On(this, [this](int error, const GoodsList& received) {
                              if (error == 0) Show(received);
                          }));
}

void DungeonsOverDialog::Show(const GoodsList& received) {
    bool isDamage =
        DungeonsType(StaticDataInterface::Dungeon->GetDungeonData(mDungeonsId)->Type) == DungeonsType::DemageType;
    mRemainLabelTxt->SetText(Translated(isDamage ? "伤害阶段" : "通关波次") + ":");
    mCountTxt->SetText(isDamage ? std::to_string(mRewardStage) : fmt::format("{}/{}", mRewardStage, kWaveStages));
    GoodsList total;
    ApiHelper::Merge(total, received);  // the stages pay the same again and again
    for (auto& goods : total) {
        Object* cell = Instantiate(mGoodItemObj, mContentTran.get());
        cell->Get<GoodsItem>()->Init(goods, true);
    }
    mNoGetRewardSignOBj->SetActive(received.empty());
}

void DungeonsOverDialog::Close() {
    auto* row = StaticDataInterface::Dungeon->GetDungeonData(mDungeonsId);
    auto kind = row ? DungeonsType(row->Type) : DungeonsType::None;
    BaseDialog::Close();
    TransitionScene::Instance().DoMaskOut(Always([kind] {
                                              BattleScene::Instance().LeaveFight();
                                              if (kind != DungeonsType::None) BackToTrials(kind);
                                          }),
                                          nullptr);
}
