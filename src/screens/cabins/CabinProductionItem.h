#pragma once
// What a room holds for a collectible: the animal, plant or curiosity itself, how long it still works, and its finished
// goods.

#include "CabinBuildCommonMsg.h"
#include "actions/Answers.h"
#include "engine/object/Component.h"
#include "model/TaskInfo.h"

namespace engine {
class Image;
class Text;
}  // namespace engine
struct CollectiblesSlotInfo;

class CabinProductionItem : public Component {
  public:
    // A room of no kind has nothing of all this. The best collectible to spare moves into an empty place by itself.
    void Init(const CabinBuildCommonMsg& room);
    void ShowTime();
    bool IsFinished() const;
    // Brings in what is finished, in all rooms.
    static void CollectAll();
    void RecieveAllBtnClick() { CollectAll(); }

    FIELDS(mCollectImg, mEmptyStateObj, mFreeStateObj, mDoingStateObj, mDoingDownTimeTxt, mCabinRewardIcon)
    HANDLERS(RecieveAllBtnClick)

  private:
    const CollectiblesSlotInfo* Slot() const;
    bool IsEmpty() const;

    Ref<Image> mCollectImg;
    Ref<Object> mEmptyStateObj, mFreeStateObj, mDoingStateObj;
    Ref<Text> mDoingDownTimeTxt;
    Ref<Image> mCabinRewardIcon;  // goods that wait
    CabinBuildCommonMsg mRoom;
    TaskStatus mShown = TaskStatus::None;
};
