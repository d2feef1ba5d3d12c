/*
 * Sets the bar to the player's points and places a chest along it for each reward. Chests are made
 * when a longer list needs them and are used again afterwards. A tap on Take runs the action that
 * the chest got in Show, which passes the chest's index to the action given to Init.
 */
#include "PointRewards.h"

#include "GoodsItem.h"
#include "actions/Answers.h"
#include "engine/controls/Slider.h"
#include "engine/controls/Text.h"
#include "engine/object/Prefab.h"
#include "engine/object/Register.h"

// One chest on the bar. It keeps no state of its own but the action: Show sets everything else
// anew from the reward and the points.
class PointChest : public Component {
  public:
    void Show(const PointReward& reward, int64_t points, Action<> take) {
        mTake = std::move(take);
        // Reaching the number exactly is enough: 100 points open a chest that needs 100, unless it
        // is taken.
        bool isReady = !reward.isTaken && points >= reward.points;
        mGoodsItem->Init(reward.goods, !isReady);
        mProcessTxt->SetText(std::to_string(reward.points));
        // Closed, ready and taken exclude each other, so just one of the three looks is on; the
        // light goes with ready.
        mClosedObj->SetActive(!isReady && !reward.isTaken);
        mCanGetObj->SetActive(isReady);
        mCanGetLightObj->SetActive(isReady);
        mGetSignObj->SetActive(reward.isTaken);
    }
    void Take() { mTake(); }
    void Taken() { ApiHelper::Tip("已经领取过奖励"); }

    FIELDS(mGoodsItem, mProcessTxt, mClosedObj, mCanGetObj, mCanGetLightObj, mGetSignObj)
    HANDLERS(Take, Taken)

  private:
    Ref<GoodsItem> mGoodsItem;
    Ref<Text> mProcessTxt;
    Ref<Object> mClosedObj, mCanGetObj, mCanGetLightObj, mGetSignObj;
    Action<> mTake;
};
COMPONENT(PointChest)
COMPONENT(PointRewards)

void PointRewards::Show(int64_t points, const std::vector<PointReward>& rewards) {
    mScoreTxt->SetText(std::to_string(points));
    // The last reward sets the full length of the bar, which is why the list must be in rising
    // order. With no rewards it is 0, and the tests below then avoid a division by zero.
    int64_t last = rewards.empty() ? 0 : rewards.back().points;
    // Points beyond the last chest leave the bar full: 250 of 200 gives 1, not 1.25.
    mFillImg->SetValue(last > 0 ? std::min(1.f, float(points) / last) : 0);
    while (mChests.size() < rewards.size()) mChests.push_back(Instantiate(mChest, mFillImg->object)->Get<PointChest>());
    // Runs over the chests, not the rewards, so that those left from a longer list are hidden.
    for (size_t i = 0; i < mChests.size(); ++i) {
        mChests[i]->object->SetActive(i < rewards.size());
        if (i >= rewards.size()) continue;
        // Each stands where the bar ends when it opens.
        float share = last > 0 ? float(rewards[i].points) / last : 0;
        // With rewards at 50, 100 and 200 points the chests stand at 0.25, 0.5 and 1 of the bar.
        mChests[i]->object->AsPanel()->SetAnchor({share, 0.5f});
        mChests[i]->object->AsPanel()->SetAnchoredPosition({0, 0});
        mChests[i]->Show(rewards[i], points, On(this, [this, i] { mTake(int(i)); }));
    }
}
