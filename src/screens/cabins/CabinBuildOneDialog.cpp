// The cabins where the player works with them: a tap on a room brings it closer and opens its window.

#include "CabinBuildDialog.h"
#include "CabinProductionItem.h"
#include "actions/Cabins.h"
#include "actions/Collectibles.h"
#include "actions/Heroes.h"
#include "core/MessageManager.h"
#include "core/Routes.h"
#include "engine/animation/Tween.h"
#include "engine/controls/Panel.h"
#include "engine/object/Register.h"
#include "rules/Cabins.h"
#include "rules/Heroes.h"

// Adds camera-like motion and the buttons for many cabins at once to the plain view. Other windows
// steer the motion by messages: a click brings a room closer, a change glides to another, and a
// closing window sends the ship back.
class CabinBuildOneDialog : public CabinBuildDialog {
  public:
    void Started() override;
    void OneGet() override;
    void OneKeyPlant();
    void OneKeyOnWar();

    FIELDS(mOneKeyGetRewardObj, mOneKeyPlantObj, mDownTran, mRootTran, mTargetTran)
    HANDLERS(OneKeyPlant, OneKeyOnWar)

  private:
    void RefreshOneKeyBtns() override;
    void OpenAnim();
    void MoveTargetAnim(const CabinBuildCommonMsg& room, float seconds);
    void MoveRoot(Vec2 to, float scale, float seconds);

    Ref<Object> mOneKeyGetRewardObj, mOneKeyPlantObj;  // one of them shows; on special ships both
    Ref<Object> mDownTran;
    Ref<Object> mRootTran, mTargetTran;  // all that comes closer, and where the chosen room then is
    CabinBuildCommonMsg mFocused;
    Tween mSequeue;
};
COMPONENT(CabinBuildOneDialog)

void CabinBuildOneDialog::Started() {
    // The base builds the lines first; MoveTargetAnim searches them for the room.
    CabinBuildDialog::Started();
    constexpr float approach = 0.4f, step = 0.2f, retreat = 0.2f;
    MessageManager::Hear(this, {Constant::MSG_NOTIFY_CABINBUILD_CLICK},
                         [this](const Value& room) { MoveTargetAnim(room.Get<CabinBuildCommonMsg>(), approach); });
    MessageManager::Hear(this, {Constant::MSG_NOTIFY_CABINBUILD_CHANGE}, [this](const Value& msg) {
        auto room = msg.Get<CabinBuildCommonMsg>();
        // The time grows with the distance: from slot 1 to slot 3 it takes 0.4 seconds. It has to
        // be worked out before the call, which replaces mFocused.
        MoveTargetAnim(room, step * float(std::abs(room.slotIndex - mFocused.slotIndex)));
    });
    MessageManager::Hear(this, {Constant::MSG_NOTIFY_CABINEBUILD_RESETPOS}, [this] { MoveRoot({}, 1, retreat); });
    OpenAnim();
}

void CabinBuildOneDialog::RefreshOneKeyBtns() {
    // On special ships both buttons stay as the prefab has them.
    if (IsSpecial()) return;
    bool isReady = GameFunction::CabinBuildIsCanGetReward();
    mOneKeyGetRewardObj->SetActive(isReady);
    mOneKeyPlantObj->SetActive(!isReady);
}

// --- Motion

void CabinBuildOneDialog::OpenAnim() {
    constexpr float rise = 0.3f, growth = 0.5f;
    mRootTran->SetScale(0.8f);
    MoveRoot({}, 1, growth);
    // The resting place is kept before the panel is pushed down by its own height, as it is the
    // goal of the rise.
    Vec3 place = mDownTran->Position();
    mDownTran->SetPosition({place.x, place.y - mDownTran->AsPanel()->Size().y});
    Tween::MoveY(mDownTran, place.y, rise);
}

void CabinBuildOneDialog::MoveTargetAnim(const CabinBuildCommonMsg& room, float seconds) {
    constexpr float scale = 2;
    // If no deck has the room, nothing moves and the focus stays as it was.
    for (auto& line : mCabinBuildLineItems)
        if (auto* item = line->Find(room)) {
            mFocused = room;
            // Divided by the present scale, so the offset is the same from full view or when
            // already close: 240 at scale 2 is 120. With the target at 0 the root then goes to 0 -
            // 120 * 2 = -240, which puts the enlarged room on the target.
            Vec2 onShip = Vec2(item->object->WorldPosition() - mRootTran->WorldPosition()) * (1 / mRootTran->Scale().x);
            return MoveRoot(Vec2(mTargetTran->Position()) - onShip * scale, scale, seconds);
        }
}

void CabinBuildOneDialog::MoveRoot(Vec2 to, float scale, float seconds) {
    // An unfinished motion would pull the root against the new one; the new one starts from
    // wherever the old one stopped.
    mSequeue.Kill();
    mSequeue = Tween::Sequence()
                   .Append(Tween::Move(mRootTran, {to.x, to.y}, seconds))
                   .Join(Tween::Scale(mRootTran, scale, seconds))
                   .SetTarget(this);
}

// --- Buttons

void CabinBuildOneDialog::OneGet() {
    CabinProductionItem::CollectAll();
    ApiHelper::Tip(IsSpecial() ? "一键领取完成" : "全部收取完成");
}

void CabinBuildOneDialog::OneKeyPlant() {
    // Counted before the request, since success alone does not tell whether anything began: 3 at
    // work before and 3 after means there was nothing to make.
    auto atWork = GameFunction::CollectionIsOnBuild().size();
    ApiHelper::OneKeyCanbinPlant(Always([atWork](int error, const std::vector<GoodsInfo>&) {
        bool isAnyStarted = GameFunction::CollectionIsOnBuild().size() > atWork;
        if (!error) ApiHelper::Tip(isAnyStarted ? "一键开始生产" : "还没有东西可以生产");
    }));
}

void CabinBuildOneDialog::OneKeyOnWar() {
    auto idle = GameFunction::GetHeroNotOnShipBuild();
    // With nobody idle no request is sent.
    if (idle.empty()) return ApiHelper::Tip("没有空闲的船员");
    // The deck first: without a sailor there nobody loads the guns.
    for (int64_t uid : idle) ApiHelper::CheckAutoOnWarHero(uid);
    ApiHelper::ShipBuildOneKeyOnWarHero(Always([](int error) {
        // IsSpecial is static, so the callback captures nothing of this dialog.
        if (!error) ApiHelper::Tip(IsSpecial() ? "一键派遣完成" : "一键排班完成");
    }));
}
