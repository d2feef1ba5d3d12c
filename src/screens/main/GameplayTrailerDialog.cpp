// What opens next, and the gifts for what has opened. Those to be had come first, those already taken last.

#include "StaticData/StaticPreFunctionReward.h"
#include "StaticData/StaticTranslationText.h"
#include "actions/Rewards.h"
#include "engine/controls/Image.h"
#include "engine/controls/Text.h"
#include "engine/object/Object.h"
#include "engine/object/Register.h"
#include "model/UserModel.h"
#include "rules/Goods.h"
#include "rules/Unlock.h"
#include "ui/BaseDialog.h"
#include "ui/GoodsItem.h"
#include "ui/RowList.h"
#include "ui/UnityHelper.h"

namespace {

// Sorts the features by state and shows each with its texts, picture and rewards. StateOf works
// the state out from the user model and the unlock rules whenever it is asked. The order of the
// enumerators is the order of the list, so changing it would change the sorting. Receive asks for
// the gift and has the same item shown again afterwards.
enum class State { CanGet, NoGet, HaveGet };

// Received ids are looked up first, so a gift that was taken counts as HaveGet whatever the unlock
// rule says.
State StateOf(const Static_PreFunctionReward_t& row) {
    if (std::ranges::count(UserModel::Instance().mPreFunctionRewardIDs, row.Id)) return State::HaveGet;
    return GameFunction::IsUnlockFunction(row.UnlockKey, false) ? State::CanGet : State::NoGet;
}

}  // namespace

class GamePlayTrialerReward : public Component {
  public:
    void Init(const GoodsInfo& goods, State state);
    FIELDS(mCanGetObjs, mHaveGetRewardObj, mGoodItem)

  private:
    std::vector<Ref<Object>> mCanGetObjs;
    Ref<Object> mHaveGetRewardObj;
    Ref<GoodsItem> mGoodItem;
};
COMPONENT(GamePlayTrialerReward)

class GameplayTrailerItem : public Component {
  public:
    void Show(const Static_PreFunctionReward_t* feature);
    void Receive();

    FIELDS(mTrailerImg, mNameTxt, mDesTxt, mTrialerRewards, mLockSignObj, mLockRemainTxt, mCanGetObj)
    HANDLERS(Receive)

  private:
    // Points to a row of the static data and is not owned. Show sets it, so Receive may be called
    // only after that.
    const Static_PreFunctionReward_t* mFeature = nullptr;
    Ref<Image> mTrailerImg;
    Ref<Text> mNameTxt, mDesTxt;
    std::vector<Ref<GamePlayTrialerReward>> mTrialerRewards;
    Ref<Object> mLockSignObj;
    Ref<Text> mLockRemainTxt;
    Ref<Object> mCanGetObj;
};
COMPONENT(GameplayTrailerItem)

class GameplayTrailerDialog : public BaseDialog {
  public:
    void Started() override {
        auto features = StaticDataInterface::PreFunctionReward->GetAllData();
        // The key is the enum value, and the stable sort keeps the table's order within one state.
        // Rows with the states NoGet, CanGet, HaveGet, CanGet come out as second, fourth, first,
        // third.
        std::ranges::stable_sort(features, {}, [](auto* feature) { return StateOf(*feature); });
        mFeatures.highest = 1400;
        mFeatures.Show(features);
    }
    FIELDS(mFeatures)

  private:
    RowList<GameplayTrailerItem> mFeatures;
};
COMPONENT(GameplayTrailerDialog)

void GamePlayTrialerReward::Init(const GoodsInfo& goods, State state) {
    mGoodItem->Init(goods, state != State::CanGet);
    // In the state NoGet both these parts and the sign for a received gift are hidden.
    for (auto& part : mCanGetObjs) part->SetActive(state == State::CanGet);
    mHaveGetRewardObj->SetActive(state == State::HaveGet);
}

void GameplayTrailerItem::Show(const Static_PreFunctionReward_t* feature) {
    mFeature = feature;
    mNameTxt->SetText(Translated(feature->Tittle));
    mDesTxt->SetText(Translated(feature->Des));
    UnityHelper::UpdateSprite("Common/ImageRes/PreGame/" + feature->Icon + ".png", mTrailerImg);

    State state = StateOf(*feature);
    mCanGetObj->SetActive(state == State::CanGet);
    mLockSignObj->SetActive(state == State::NoGet);
    // The default colour has to be put back as well, since Show can run again on an item that was
    // tinted before.
    mTrailerImg->colour = state == State::NoGet ? Colour{0x9A, 0xA3, 0xB5, 0xFF} : Colour();
    if (state == State::NoGet) mLockRemainTxt->SetText(GameFunction::UnlockCondition(feature->UnlockKey));
    auto rewards = GameFunction::GetGoodsInfo(feature->RewardTypes, feature->RewardIDs, feature->RewardCounts);
    // The number of slots is fixed. With 3 slots and 2 rewards the third slot is hidden; with 4
    // rewards the fourth is left out.
    for (size_t i = 0; i < mTrialerRewards.size(); ++i) {
        mTrialerRewards[i]->SetActive(i < rewards.size());
        if (i < rewards.size()) mTrialerRewards[i]->Init(rewards[i], state);
    }
}

void GameplayTrailerItem::Receive() {
    // Show reads the state anew, so the item changes its look once the user model lists the id.
    // The list is not sorted again, and the item keeps its place until the dialog is next started.
    ApiHelper::ReceivePreFunctionReward(mFeature->Id, GameFunction::ShowReceived(On(this, [this] { Show(mFeature); })));
}
