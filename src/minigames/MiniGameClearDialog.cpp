// The end of the hunt and of the harvest: what was gathered, and the chest if the game has earned one. The player has
// both already; the button opens the chest and leads back to the ship.

#include "MiniGames.h"
#include "actions/Collectibles.h"
#include "core/AudioManager.h"
#include "engine/animation/Rig.h"
#include "engine/controls/Image.h"
#include "engine/object/Object.h"
#include "engine/object/Register.h"
#include "rules/Goods.h"
#include "ui/BaseDialog.h"
#include "ui/GoodsItem.h"
#include "ui/UnityHelper.h"

class MiniGameClearDialog : public BaseDialog {
  public:
    void Started() override;
    void ButtonClick();
    // Closing in any other way takes the same path, so an earned chest is opened then, too.
    void Close() override { ButtonClick(); }

    FIELDS(mGameOverSk, mHaul, mNothing, mRewardSk, mGoodItem, mBaoXiang, mBaoXiangIcon)
    HANDLERS(ButtonClick)

  private:
    void ShowEmptyHanded();
    void OpenChest();

    // mInChest stays empty until the request in Started is answered. OpenChest takes an empty one
    // as nothing received.
    GoodsList mGoodsInfo, mInChest;
    int mRewardLever = 0;
    bool mIsLeaving = false;
    Ref<Rig> mGameOverSk, mRewardSk;
    Ref<Object> mHaul, mNothing;  // what the ribbon says
    Ref<GoodsItem> mGoodItem;
    Ref<Object> mBaoXiang;  // the chest with its cell
    Ref<Image> mBaoXiangIcon;
};
COMPONENT(MiniGameClearDialog)

void MiniGameClearDialog::Started() {
    // A missing parameter counts as nothing gathered, or as level 0, which means no chest.
    mGoodsInfo = GetParameter("goodsInfoList").Get<GoodsList>({});
    mRewardLever = GetParameter("rewardLever").Get<int>(0);
    mBaoXiang->SetActive(mRewardLever > 0);
    if (mRewardLever > 0) {
        UnityHelper::UpdateSprite(fmt::format("Common/ImageRes/MiniGame/img_lingshou_baoxiang{}.png", mRewardLever),
                                  mBaoXiangIcon);
        // Asked for as soon as the dialog appears, not when the chest is opened. The answer is
        // only stored here, and OpenChest shows it after the animation.
        ApiHelper::ReceiveSmallGameCollections(
            GetParameter("ColectType").Get<int>(0), mRewardLever,
            On(this, [this](int, const GoodsList& received) { mInChest = received; }));
    }
    mGoodItem->SetActive(!mGoodsInfo.empty());
    if (!mGoodsInfo.empty()) mGoodItem->Init(mGoodsInfo[0], true);
    // An entry with a count of 0 is as good as none, but a chest alone is enough for the winning
    // sound.
    if (mRewardLever == 0 && (mGoodsInfo.empty() || mGoodsInfo[0].count == 0))
        ShowEmptyHanded();
    else
        AudioManager::Instance().PlaySound("Sound/BattleWin.mp3", true, 1);
    // The first animation runs once, and its end starts the second, which repeats.
    mGameOverSk->Play(0, "jieshu", false, On(this, [this] { mGameOverSk->Play(0, "jieshu2", true); }));
}

void MiniGameClearDialog::ShowEmptyHanded() {
    mHaul->SetActive(false);
    mNothing->SetActive(true);
    for (auto* slot : {"rays", "leaves", "branch-left", "branch-right", "ribbon"})
        mGameOverSk->SetPicture(slot, "empty");
}

void MiniGameClearDialog::ButtonClick() {
    // Further taps while the chest opens or the rewards are shown would start it all again.
    if (std::exchange(mIsLeaving, true)) return;
    if (mRewardLever > 0) {
        mBaoXiangIcon->SetActive(false);
        mRewardSk->SetActive(true);
        // The pictures follow the level: level 2 puts "chest_2" into all three slots.
        for (const char* slot : {"base", "lid", "open"})
            mRewardSk->SetPicture(slot, fmt::format("chest_{}", mRewardLever));
        mRewardSk->Play(0, "animation", false, On(this, [this] { OpenChest(); }));
        return;
    }
    if (mGoodsInfo.empty() || mGoodsInfo[0].count == 0) return MiniGames::Leave();
    // Leaving waits for the reward dialog, because Leave destroys all dialogs, that one included.
    GameFunction::OpenRewardDialog(mGoodsInfo, Always([] { MiniGames::Leave(); }));
}

void MiniGameClearDialog::OpenChest() {
    if (mInChest.empty()) return MiniGames::Leave();  // a toast has told so
    GameFunction::OpenRewardDialog(mInChest, Always([] { MiniGames::Leave(); }));
}
