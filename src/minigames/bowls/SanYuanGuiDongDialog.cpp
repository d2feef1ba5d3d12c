// Three bowls, two of them with a prize. The dealer shows what lies where, covers it and moves the bowls about; the
// player lifts one, and a second one for an advertisement or diamonds.

#include "GoodsReward.h"
#include "StaticData/StaticTranslationText.h"
#include "actions/Compass.h"
#include "actions/Events.h"
#include "actions/Goods.h"
#include "core/AudioManager.h"
#include "core/Dialogs.h"
#include "core/GameSettings.h"
#include "core/helpers/RandomHelper.h"
#include "engine/animation/Rig.h"
#include "engine/animation/Tween.h"
#include "engine/controls/Button.h"
#include "engine/controls/Text.h"
#include "engine/object/Register.h"
#include "platform/DataConstant.h"
#include "rules/Ads.h"
#include "rules/Goods.h"
#include "ui/BaseDialog.h"
#include "ui/DialogManager.h"
#include "ui/PopComponent.h"

// One bowl and the goods under it. Init sets the goods and shows them, Cover hides them, and
// OpenRewardSkeletonG or Reveal shows them again, with or without suspense. The dialog decides
// when; the bowl knows nothing of the state of the game.
class WanItem : public Component {
  public:
    void Init(const GoodsInfo& goods) {
        mGoodInfo = goods;
        Reveal();
    }
    void Reveal() {
        mSkeletonG->Play(0, "kai", false);
        ShowGoodReward();
    }
    void Cover() {
        mSkeletonG->Play(0, "kouwan", false);
        mGoodsReward->SetActive(false);
        mWanBtn->SetActive(true);
    }
    Task<> OpenRewardSkeletonG();
    void ShowAdObj(bool isShown) { mAdObj->SetActive(isShown); }
    // Resets only what is seen: mGoodInfo keeps the goods of the last round until the next Init.
    void ResetEmptyData() {
        mSkeletonG->Play(0, "guan", false);
        for (auto& part : {mGoodsReward->object, mAdObj.get()}) part->SetActive(false);
    }
    // A bowl without a prize holds goods of type None.
    bool HasGoods() const { return mGoodInfo.type != GoodsType::None; }
    const GoodsInfo& Goods() const { return mGoodInfo; }

    FIELDS(mSkeletonG, mWanBtn, mAdObj, mGoodsReward)

  private:
    void ShowGoodReward();

    GoodsInfo mGoodInfo;
    Ref<Rig> mSkeletonG;
    Ref<Object> mWanBtn, mAdObj;
    Ref<GoodsReward> mGoodsReward;
};
COMPONENT(WanItem)

class SanYuanGuiDongDialog : public BaseDialog {
  public:
    void Started() override;
    void Update() override;
    void ButtonClick(const std::string& name);
    void GMButtonClick();
    void StartGuideEvent(const std::string& guideID);
    void Close() override;

    FIELDS(mWanItems, mDefaultTran, mNoStartObj, mZunBeiStartObj, mPassObj, mRemainTxt, mBtStart, mHint)
    HANDLERS(ButtonClick, GMButtonClick, StartGuideEvent)

  private:
    // A round runs from Start through Look, Shuffle and Pick to Open, and then to Offer. From
    // Offer a second bowl leads to Open once more and then to Start, while passing leads to Start
    // directly.
    enum class State { Start, Look, Shuffle, Pick, Open, Offer };

    void SetState(State state);
    void Say(const std::string& text) { mRemainTxt->SetText(text); }
    void SetUp();
    Task<> Shuffle();
    Task<> Exchange(int slot, int other);
    void Pick(int bowl);
    Task<> Open(int bowl);
    void ResetPos();
    void Leave();

    static constexpr float kDefaultSpeed = 0.1f;
    static constexpr int kPointCount = 20;

    State mState = State::Start;
    // Rounds left in this dialog. ResetPos takes one off at the end of a round, not SetUp at its
    // beginning.
    int mCanPlayCount = 1;
    SanXianGuiDongInfo mGame;
    std::vector<int> mTempIndexList;  // the bowl in each place, from the left
    std::vector<Vec2> mInitPos;
    // The bowls opened in this round, by their index in mWanItems and not by place; two at most.
    std::vector<int> mIsOpenBoxs;
    // Whether the next round belongs to the guide. SetUp passes it on and clears it once the round
    // has been granted.
    bool mIsGuide = false;
    bool mIsOver = false;

    std::vector<Ref<WanItem>> mWanItems;
    Ref<Object> mDefaultTran;  // the bowls lie in it
    Ref<Object> mNoStartObj, mZunBeiStartObj, mPassObj;
    Ref<Text> mRemainTxt;
    Ref<Button> mBtStart;
    Ref<Object> mHint;  // shows the first tap
};
COMPONENT(SanYuanGuiDongDialog)

// --- A bowl

void WanItem::ShowGoodReward() {
    // An open bowl loses its button, and Cover gives it back.
    mWanBtn->SetActive(false);
    mGoodsReward->SetActive(HasGoods());
    if (!HasGoods()) return;
    mGoodsReward->Init(mGoodInfo, true);
    mGoodsReward->object->SetScale(0);
    Tween::Sequence()
        .Interval(0.25f)  // the bowl is lifted first
        .Append(Tween::Scale(mGoodsReward, 1, 0.3f).SetEase(Ease::OutBack));
}

Task<> WanItem::OpenRewardSkeletonG() {
    ShowAdObj(false);
    Tween::Shake(mSkeletonG, {10, 0}, 0.9f);
    // A little longer than the shaking of 0.9 seconds, so the bowl is at rest when it opens.
    co_await Seconds(1);
    AudioManager::Instance().PlaySound(HasGoods() ? "Sound/GetFloater.mp3" : "Sound/hit.mp3", true, 1);
    mSkeletonG->Play(0, HasGoods() ? "xuanzhong" : "meizhong", false);
    ShowGoodReward();
    auto isOpen = [this] { return mSkeletonG->Progress() >= 1; };
    co_await Until(isOpen);
}

// --- The game

void SanYuanGuiDongDialog::Started() {
    // Taken before anything has moved, since the shuffling really moves the bowls and ResetPos has
    // to bring them back.
    for (auto& bowl : mWanItems) mInitPos.push_back(bowl->object->AsPanel()->AnchoredPosition());
    SetState(State::Start);
    Say(Translated("来玩一局吧"));
}

void SanYuanGuiDongDialog::StartGuideEvent(const std::string& guideID) {
    mIsGuide = guideID == "guide1860";
    if (mIsGuide) mHint->SetActive(false);
}

// The bowls wait while the player is asked something.
void SanYuanGuiDongDialog::Update() { mDefaultTran->SetStill(PopComponent::Instance().IsOpen()); }

// Sets the state and everything whose look depends on it. The button and the hint also depend on
// mCanPlayCount and mIsGuide, so these must be up to date before the call.
void SanYuanGuiDongDialog::SetState(State state) {
    mState = state;
    mNoStartObj->SetActive(state == State::Start);
    mZunBeiStartObj->SetActive(state == State::Look);
    mPassObj->SetActive(state == State::Offer);
    mBtStart->SetStyle(mCanPlayCount > 0 ? "green" : "grey");
    mHint->SetActive(mCanPlayCount > 0 && !mIsGuide);  // one hand is enough
}

void SanYuanGuiDongDialog::ButtonClick(const std::string& name) {
    if (name == "StartOnce" && mState == State::Start) SetUp();
    // Shuffle changes the state before its first wait, so a second tap doesn't start another one.
    if (name == "StartGame" && mState == State::Look) Shuffle();
    // The number means the bowl and not the place: LeftBtn opens mWanItems[0] wherever the
    // shuffling has brought it.
    if (name == "LeftBtn") Pick(0);
    if (name == "MiddleBtn") Pick(1);
    if (name == "RightBtn") Pick(2);
    if (name == "PassOnce" && mState == State::Offer) ResetPos();
}

void SanYuanGuiDongDialog::SetUp() {
    if (mCanPlayCount <= 0) return ApiHelper::Tip("次数已用尽");
    ApiHelper::StartPlaySanXianGuiDong(mIsGuide, On(this, [this](int error, const SanXianGuiDongInfo& game) {
                                           if (error) {
                                               LogError("there is nothing to put under the bowls");
                                               return Leave();
                                           }
                                           mIsGuide = false;
                                           mGame = game;
                                           // Bowl 0 lies on the left again, as ResetPos has put
                                           // it, so the list has to start in order, too.
                                           mTempIndexList = {0, 1, 2};
                                           mIsOpenBoxs.clear();
                                           // There must be at least as many goods as bowls, with
                                           // an entry of type None for an empty one.
                                           for (size_t i = 0; i < mWanItems.size(); ++i)
                                               mWanItems[i]->Init(game.goodsList[i]);
                                           SetState(State::Look);
                                           Say(Translated("记住一个奖励的位置，也许马上，它就是你的了"));
                                       }));
}

Task<> SanYuanGuiDongDialog::Shuffle() {
    SetState(State::Shuffle);
    Say(Translated("你可看仔细了"));
    AudioManager::Instance().PlaySound("Sound/hit.mp3", true, 1);
    for (auto& bowl : mWanItems) bowl->Cover();
    co_await Seconds(0.23f);
    for (int kind : mGame.actionTypes) {
        // An offset of 1 or 2 leads to another place each time: slot 2 with an offset of 2 gives
        // (2 + 2) % 3 = 1.
        int slot = RandomHelper::RandomRange(0, 3), other = (slot + RandomHelper::RandomRange(1, 3)) % 3;
        co_await Exchange(slot, other);
        // The same places again, not the same bowls: the list was swapped meanwhile, so this
        // brings both back to where they were.
        if (kind == 2) co_await Exchange(slot, other);  // a feint: they go back
    }
    SetState(State::Pick);
    Say(Translated("要开哪一个？"));
}

// The one passes behind, the other in front.
Task<> SanYuanGuiDongDialog::Exchange(int slot, int other) {
    // The swap at the end goes through these references, so the list must not be refilled during
    // the wait.
    int &one = mTempIndexList[size_t(slot)], &two = mTempIndexList[size_t(other)];
    auto *behind = mWanItems[size_t(one)]->object, *front = mWanItems[size_t(two)]->object;
    bool isNear = std::abs(slot - other) == 1;
    behind->SetLast();
    // When the outer two change places they pass the middle one, which therefore goes between them
    // in the order: behind, middle, front.
    if (!isNear) mWanItems[size_t(mTempIndexList[1])]->object->SetLast();
    front->SetLast();

    Vec3 from = behind->WorldPosition(), to = front->WorldPosition();
    // Points on a quadratic Bézier curve, found by interpolating twice. The bowl gets only halfway
    // to the control point: between places of equal height, a control 150 away bends the path by
    // 75. The last point has t = 1 and so lies on the end.
    auto curve = [](Vec3 start, Vec3 end, float controlY) {
        Vec3 control{(start.x + end.x) / 2, controlY, 0};
        std::vector<Vec3> points;
        for (int k = 1; k <= kPointCount; ++k) {
            float t = float(k) / kPointCount;
            Vec3 early = start + (control - start) * t, late = control + (end - control) * t;
            points.push_back(early + (late - early) * t);
        }
        return points;
    };
    // The speed multiplies the time, so a larger value is slower: 5 makes an exchange last 0.5
    // seconds.
    float seconds = kDefaultSpeed * mGame.speed;
    AudioManager::Instance().PlaySound("Sound/UI_ClickTab.mp3", true, 1);
    Tween::MoveAlong(behind, curve(from, to, from.y + (isNear ? 150.f : 220.f)), seconds).SetEase(Ease::Linear);
    Tween there =
        Tween::MoveAlong(front, curve(to, from, from.y - (isNear ? 110.f : 160.f)), seconds).SetEase(Ease::Linear);
    // Waiting for one is enough, as both start together and take equally long.
    co_await there.Finished();
    std::swap(one, two);
}

void SanYuanGuiDongDialog::Pick(int bowl) {
    if (std::ranges::count(mIsOpenBoxs, bowl)) return;
    if (mState == State::Pick) Open(bowl);
    // A tap that has just opened the first bowl also ends here, because the state isn't Offer.
    // With two bowls open there is no further one to sell.
    if (mState != State::Offer || mIsOpenBoxs.size() > 1) return;
    GameFunction::StartPlayFunctionDayAds(
        FunctionDayAdsType::Event_SXGD, DataConstant::AdPosition_SanYuan_Add_OpenCount,
        Always([self = Ref<SanYuanGuiDongDialog>(this), bowl, goods = mWanItems[size_t(bowl)]->Goods()] {
            // The advertisement takes a while, and by then the dialog may be gone or the round
            // passed. The goods were copied beforehand, so the player gets what was under the bowl
            // even then, only without seeing it lifted.
            if (self && self->mState == State::Offer) {
                self->Open(bowl);
            } else if (goods.type != GoodsType::None) {
                GameFunction::OpenRewardDialog(ApiHelper::UpdateGoods(goods, PropChannelType::SanYuanGuiDong));
            }
        }));
}

Task<> SanYuanGuiDongDialog::Open(int bowl) {
    // Has to be read before SetState, which overwrites the state that tells the first bowl from
    // the second.
    bool isFirst = mState == State::Pick;
    SetState(State::Open);
    mIsOpenBoxs.push_back(bowl);
    auto& opened = *mWanItems[size_t(bowl)];
    // At once, but in silence: whoever leaves the game now has won all the same.
    GoodsList received;
    if (opened.HasGoods())
        received = ApiHelper::UpdateGoods(opened.Goods(), PropChannelType::SanYuanGuiDong, ShowRewardEffectType::None);
    co_await opened.OpenRewardSkeletonG();
    Say(Translated(opened.HasGoods() ? "眼力不错嘛，它是你的了" : "差一点选中"));
    // After the first bowl the other two are marked as to be had for an advertisement. After the
    // second the mark goes, and the last bowl shows what the player has missed.
    for (int i = 0; i < int(mWanItems.size()); ++i) {
        if (std::ranges::count(mIsOpenBoxs, i)) continue;
        mWanItems[size_t(i)]->ShowAdObj(isFirst);
        if (!isFirst) mWanItems[size_t(i)]->Reveal();
    }
    // The last bowl needs 0.25 + 0.3 seconds until its goods are fully shown, so 1.2 leave time to
    // look at them.
    co_await Seconds(isFirst ? 0.25f : 1.2f);
    if (!received.empty()) {
        GameFunction::OpenRewardDialog(received);
        // The game goes on only when the reward dialog is closed. Otherwise the bowls would be
        // reset, or the offer made, underneath it.
        auto isSeen = [] { return !DialogManager::Instance().IsDialogExist(Constant::ShowRewardPropsDialog); };
        co_await Until(isSeen);
    }
    if (!isFirst) {
        ResetPos();
        co_return;
    }
    SetState(State::Offer);
    Say(Translated("观看广告，再开一次"));
}

void SanYuanGuiDongDialog::ResetPos() {
    // Before SetState, which turns the start button grey and hides the hint when no round is left.
    --mCanPlayCount;
    for (size_t i = 0; i < mWanItems.size(); ++i) {
        mWanItems[i]->object->AsPanel()->SetAnchoredPosition(mInitPos[i]);
        mWanItems[i]->ResetEmptyData();
    }
    SetState(State::Start);
    Say(Translated("来玩一局吧"));
}

// --- The way out

void SanYuanGuiDongDialog::Close() {
    // Refused while a bowl opens, as its goods are already credited but not yet shown.
    if (mState == State::Open) return ApiHelper::Tip("正在开碗中");
    // Nothing can be lost before the shuffling, so there is no question. In the remaining states,
    // Shuffle, Pick and Offer, the player has to confirm.
    if (mState == State::Start || mState == State::Look) return Leave();
    DialogManager::Instance().AddPopDialog(Translated("是否确定退出？"), On(this, [this] { Leave(); }), Always([] {}));
}

void SanYuanGuiDongDialog::Leave() {
    // Both a failed start and the ways of closing lead here, and the ship must be sent on only
    // once.
    if (std::exchange(mIsOver, true)) return;
    DialogManager::Instance().DestroyDialog(this);
    ApiHelper::GoOnSail();
}

void SanYuanGuiDongDialog::GMButtonClick() {
    if (GameSettings::Instance().GM_TOOL_ENBALE) ApiHelper::Tip("GM 重置次数");
}
