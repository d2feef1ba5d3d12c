// The compass of the home screen. Each use spins a dial, out of which come places where the ship can go; she sails to
// the one that the player picks, and the compass rests until she has been there.

#include "ExplorePointItem.h"
#include "StaticData/StaticConfig.h"
#include "StaticData/StaticSailEvent.h"
#include "StaticData/StaticTranslationText.h"
#include "actions/Compass.h"
#include "core/Dialogs.h"
#include "core/GameSettings.h"
#include "core/helpers/RandomHelper.h"
#include "engine/animation/Rig.h"
#include "engine/animation/Tween.h"
#include "engine/object/Object.h"
#include "engine/object/Register.h"
#include "model/RunningManager.h"
#include "model/UserModel.h"
#include "platform/DataAnalyticsManager.h"
#include "rules/Tasks.h"
#include "rules/Unlock.h"
#include "ui/DialogManager.h"

// ExploreBtn asks for events, PlayLight and PopUpRotateReward bring up the dial and its places,
// Choose takes one, and RotateRecoveryOnce puts the dial away. mIsDialUp holds from the start of
// the dial to its end, mIsCanClickLand only between the last place coming out and the choice.
class NormalUIs : public BaseDialog {
  public:
    void Started() override;
    void Update() override { RefreshExploreCount(); }
    void ExploreBtn();
    void ButtonClickGM();

    FIELDS(mCompassTran, mExploreCountTxt, mExploreRecoveryImg, mLightSG, mLigthStartTran, mLigthEndTran,
           mDownUpContentObj, mBesideCompass, mEightTrigramsArrayTran, mEightTrigramsArrayStartTran,
           mEightTrigramsArrayEndTran, mEightTrigramsRotateTrans, mSkeletonG, mExplorePointItems, mExplorePointTrans,
           mGM, mEaseCurve, mFlyEaseCurve)
    OPTIONAL(mBesideCompass)
    HANDLERS(ExploreBtn, ButtonClickGM)

  private:
    // The values are indices into mExplorePointTrans, so its order must be left, centre, right,
    // far left, far right.
    enum Place { Left, Centre, Right, FarLeft, FarRight };

    void RefreshExploreCount();
    Task<> PlayLight();
    Task<> PopUpRotateReward(std::vector<int> events);
    void MakeRoom(bool isDialUp);
    Tween TurnRings() const;
    Tween Fly(int point, Place place, float seconds) const;
    void Choose(int point);
    Task<> RotateRecoveryOnce(int point);

    Ref<Object> mCompassTran;  // the needle
    Ref<Text> mExploreCountTxt;
    Ref<Image> mExploreRecoveryImg;
    Ref<Rig> mLightSG;  // rises out of the compass into the dial
    Ref<Object> mLigthStartTran, mLigthEndTran;
    Ref<Object> mDownUpContentObj;  // the compass itself makes room for the dial,
    Ref<Object> mBesideCompass;     // and so does what stands beside it
    Ref<Object> mEightTrigramsArrayTran, mEightTrigramsArrayStartTran, mEightTrigramsArrayEndTran;
    std::vector<Ref<Object>> mEightTrigramsRotateTrans;  // its three rings, the outer one first
    Ref<Rig> mSkeletonG;                                 // where a place comes out
    std::vector<Ref<ExplorePointItem>> mExplorePointItems;
    std::vector<Ref<Object>> mExplorePointTrans;  // as in Place
    Ref<Object> mGM;
    EaseCurve mEaseCurve, mFlyEaseCurve;

    bool mIsDialUp = false;
    bool mIsCanClickLand = false;  // all places are out
};
COMPONENT(NormalUIs)

namespace {

constexpr float kUpMoveTimer = 0.35f;

// She has a place to go to, or lies there.
bool IsUnderWay() {
    // The index has passed the last event once she is done: with 3 events, index 2 still counts as
    // under way and index 3 does not.
    auto& route = RunningManager::Instance().mSailRouteInfo;
    return route.eventIndex < int(route.eventInfos.size());
}

}  // namespace

void NormalUIs::Started() {
    constexpr float kSwing = 30, kSeconds = 6;
    // The swing starts at one end, so the yoyo goes from -30 to 30 degrees in 6 s and back in
    // another 6.
    mCompassTran->SetTurn(-kSwing);
    Tween::Turn(mCompassTran, kSwing, kSeconds).SetEase(Ease::InOutSine).SetLoops(-1, Tween::Yoyo);
    mGM->SetActive(GameSettings::Instance().GM_TOOL_ENBALE);
    RefreshExploreCount();
}

void NormalUIs::RefreshExploreCount() {
    auto& player = UserModel::Instance();
    int64_t most = StaticDataInterface::Configs->GetLongDataById("ShipCompassMaxTimes");
    auto wait = float(StaticDataInterface::Configs->GetLongDataById("ShipCompassRecoveTime"));
    mExploreCountTxt->SetText(fmt::format("{}/{}", player.mShipCompassTimes, most));
    // A wait of 0 or less counts as full, which also keeps it out of the division below. The
    // recover time is what is left: with 150 of 600 s to go, the ring is filled to 0.75.
    bool isFull = player.mShipCompassTimes >= most || wait <= 0;
    mExploreRecoveryImg->fillAmount = isFull ? 1 : 1 - float(player.mShipCompassRecoveTime) / wait;
}

void NormalUIs::ExploreBtn() {
    if (!GameFunction::IsUnlockFunctionCompass(true)) return;
    // mIsDialUp covers the time while the dial is out, before a place is picked; IsUnderWay covers
    // the voyage after it.
    if (mIsDialUp || IsUnderWay()) return ApiHelper::Tip("航行探索中");
    if (UserModel::Instance().mShipCompassTimes <= 0) {
        Action<> refresh = On(this, [this] { RefreshExploreCount(); });
        return DialogManager::Instance().CreateDialog(Constant::CompassAdDialog, {{"callback", refresh}});
    }
    ApiHelper::StartShipCompass(On(this, [this](int error, std::vector<int> events) {
        if (error) return;
        // Choose and the dial rely on each id having static data, so unknown ones are logged and
        // dropped before anything is shown.
        std::erase_if(events, [](int id) {
            if (StaticDataInterface::SailEvent->GetSailEvent(id)) return false;
            LogError(fmt::format("there is no sail event {}", id));
            return true;
        });
        // An empty dial could not be left: only a choice leads to RotateRecoveryOnce, which clears
        // mIsDialUp.
        if (events.empty()) return LogError("the compass has nothing to offer");
        // Neither task is awaited, so the light rises while the dial comes up.
        PlayLight();
        PopUpRotateReward(events);
    }));
}

void NormalUIs::ButtonClickGM() {
    UserModel::Writable().AddShipCompassCoun(1);
    ApiHelper::Tip("GM工具次数+1");
}

// --- The dial

Task<> NormalUIs::PlayLight() {
    mLightSG->SetActive(true);
    mLightSG->object->SetWorldPosition(mLigthStartTran->WorldPosition());
    // The first animation plays once and hands over to the second, which loops for as long as the
    // flight lasts. The third ends it and hides the light.
    mLightSG->Play(0, "guang1", false, On(this, [this] { mLightSG->Play(0, "guang2", true); }));
    co_await Seconds(0.667f);
    Tween flight = Tween::MoveWorld(mLightSG, mLigthEndTran->WorldPosition(), 0.8f);
    co_await flight.Finished();
    mLightSG->Play(0, "guang3", false, On(this, [this] { mLightSG->SetActive(false); }));
}

Task<> NormalUIs::PopUpRotateReward(std::vector<int> events) {
    // Set before the first wait, so that a further press of the compass is refused from here on.
    mIsDialUp = true;
    MakeRoom(true);
    mEightTrigramsArrayTran->SetActive(true);
    mEightTrigramsArrayTran->SetPosition(mEightTrigramsArrayStartTran->Position());
    Tween::Move(mEightTrigramsArrayTran, mEightTrigramsArrayEndTran->Position(), kUpMoveTimer);
    // The dial needs 0.35 s to rise, so its rings start to turn while it is still on the way.
    co_await Seconds(0.1f);
    Tween spin = TurnRings();
    co_await spin.Finished();

    // There may be fewer events than items or more: 2 events fill two items, 5 events with three
    // items fill three, and the rest are not shown.
    int count = int(std::min(events.size(), mExplorePointItems.size()));
    for (int i = 0; i < count; ++i) {
        mSkeletonG->SetActive(true);
        mSkeletonG->Play(0, "animation", false, On(this, [this] { mSkeletonG->SetActive(false); }));
        auto& point = *mExplorePointItems[i];
        point.SetActive(true);
        // Passes the index, not the event: RotateRecoveryOnce needs it to know which item goes
        // where.
        point.Init(events[i], On(this, [this, i] { Choose(i); }));
        point.object->SetPosition(mExplorePointTrans.at(Centre)->Position());
        point.object->SetScale(0);
        Tween::Scale(&point, 1, 0.2f).SetDelay(0.1f);
        // Those before it make room: the first to the left, the second to the right.
        if (i > 0) Fly(i - 1, i == 1 ? Left : Right, 0.5f).SetEase(mFlyEaseCurve);
        // Longer than the 0.5 s flight and the 0.3 s of growing, so the centre is free and still
        // before the next place comes out. After three, the first is on the left, the second on
        // the right and the third in the centre.
        co_await Seconds(0.7f);
    }
    mIsCanClickLand = true;
}

void NormalUIs::MakeRoom(bool isDialUp) {
    mDownUpContentObj->SetActive(!isDialUp);
    if (mBesideCompass) mBesideCompass->SetActive(!isDialUp);
}

Tween NormalUIs::TurnRings() const {
    // One quarter stands for a quarter turn of the outer ring and for a quarter of a second, so a
    // longer spin keeps the same average speed. With 8 quarters the rings turn for 2 s: the outer
    // by 720 degrees, the middle by -240, the inner by 135.
    int quarters = RandomHelper::RandomRange(8, 21);
    float seconds = float(quarters) / 4;
    int inner = quarters * 15;
    // The middle ring stops on a multiple of 30 degrees, so the inner one must stop on an odd
    // multiple of 15. 8 quarters give 120, which becomes 135; 9 give 135, which stays.
    if (inner % 30 == 0) inner += 15;  // its marks end between those of the ring around it
    Tween turn = Tween::Sequence().SetTarget(mEightTrigramsArrayTran);
    float degrees[] = {float(quarters) * 90, -float(quarters) * 30, float(inner)};
    // Each turn is inserted at 0, so the rings move together. There are three angles, so the list
    // may hold at most three rings.
    for (size_t i = 0; i < mEightTrigramsRotateTrans.size(); ++i)
        turn.Insert(0, Tween::TurnBy(mEightTrigramsRotateTrans[i], degrees[i], seconds).SetEase(mEaseCurve));
    return turn;
}

Tween NormalUIs::Fly(int point, Place place, float seconds) const {
    return Tween::Move(mExplorePointItems[point], mExplorePointTrans.at(place)->Position(), seconds);
}

// --- The choice

void NormalUIs::Choose(int point) {
    if (!mIsCanClickLand) return ApiHelper::Tip("正在探索中");
    // Cleared before anything else, so a second tap on this or another place adds no second event
    // to the route.
    mIsCanClickLand = false;
    auto& chosen = *mExplorePointItems[point];
    RunningManager::Instance().AddSailRoutEvent(chosen.EventID());
    GameFunction::ExecTaskEvent(TaskType::UsingXCompasses);
    ApiHelper::Tip(Translated("选择航行点:") + chosen.EventName());
    chosen.Light(true);
    RotateRecoveryOnce(point);
    DataAnalyticsManager::SelectIsLand(StaticDataInterface::SailEvent->GetSailEvent(chosen.EventID())->EventName);
}

// The chosen one comes to the middle, the others go aside, and all of it goes down.
Task<> NormalUIs::RotateRecoveryOnce(int point) {
    // The row is the chosen item, the column the item that moves. Before this the items stand
    // left, right and centre. If the first is chosen, it goes to the centre, the second from right
    // to far right, and the third from the centre to the right.
    static constexpr Place kPlaces[3][3] = {
        {Centre, FarRight, Right}, {FarLeft, Centre, Left}, {FarLeft, FarRight, Centre}};
    for (int i = 0; i < 3; ++i) Fly(i, kPlaces[point][i], 0.6f);
    // The flights take 0.6 s, which leaves the chosen place 0.2 s at rest in the middle.
    co_await Seconds(0.8f);
    // TurnRings adds to the present angle, so the rings must start from 0 for their marks to end
    // up as it works out.
    for (auto& ring : mEightTrigramsRotateTrans) ring->SetTurn(0);
    Tween::Move(mEightTrigramsArrayTran, mEightTrigramsArrayStartTran->Position(), kUpMoveTimer).SetEase(Ease::Linear);
    for (auto& item : mExplorePointItems) Tween::Fade(item, 0, kUpMoveTimer).SetEase(Ease::Linear);
    // The dial and the items may be hidden only when the move and the fades, which take just as
    // long, are over.
    co_await Seconds(kUpMoveTimer);
    mEightTrigramsArrayTran->SetActive(false);
    for (auto& item : mExplorePointItems) item->SetActive(false);
    MakeRoom(false);
    // Cleared last, so the compass cannot start a new round while the dial is still being put
    // away.
    mIsDialUp = false;
}
