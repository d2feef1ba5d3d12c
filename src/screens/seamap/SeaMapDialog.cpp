// The chart of all seas, one above the other. The player finds the next fight on it; after the last one of a chapter it
// shows how the next sea opens, and a compass that leads there; after the very last one, the way home.

#include <algorithm>

#include "MapItem.h"
#include "SeaMsgDialog.h"
#include "SeaMsgPoint.h"
#include "StaticData/StaticChapter.h"
#include "StaticData/StaticLevel.h"
#include "StaticData/StaticTranslationText.h"
#include "actions/Battles.h"
#include "core/Utils/Parse.h"
#include "engine/animation/Rig.h"
#include "engine/animation/Tween.h"
#include "engine/controls/ScrollView.h"
#include "engine/controls/Text.h"
#include "engine/input/Input.h"
#include "engine/object/Object.h"
#include "engine/object/Prefab.h"
#include "engine/object/Register.h"
#include "model/UserModel.h"
#include "rules/Unlock.h"
#include "ui/DialogManager.h"
#include "ui/HeroUISkeletonCtr.h"

// Builds the chart from the player's progress and then takes one of three ways: a plain look at
// the next fight, the opening of a new chapter, or the end of the story. The last two begin with
// the same banner and go on through callbacks and timers. CreateIslands has to run before anything
// scrolls, because the targets come from mapItems, and CreateRoad before OnMapItemClick, because
// it finds mCurrentPoint.
class SeaMapDialog : public BaseDialog {
  public:
    void Started() override;
    void Close() override;

    FIELDS(mSeaPointTrans, mSeaMapItemPrbs, mRoads, mPoint, mCurContentRect, mChapteNameTxt, mBackButton, mLuoPanObj,
           mLuoPanBg, mLuoPanImg, mLuoPanTxt, mLuoPanHighLight, mLuoPanTran, mSeaMsgDialog, mHaiYuSuQing, mClearedTxt,
           mSignSk, mHomeClouds, mLanterns, mStoryEnd, mCrew)
    HANDLERS(OnMapItemClick)

  private:
    void CreateIslands();
    void CreateRoad(bool isPassed);
    void OnMapItemClick();
    void SignAnim(const Object& place);
    // Scrolls there. The lower part of the screen belongs to the panel.
    float ScrollTo(const Object& place) const;
    Tween ScrollSlowlyTo(float position, float seconds);
    // "Sea cleared!", then what follows.
    void ShowCleared(Action<> then);
    void OpenNewChapter();
    void ShowNewChapter();
    void OpenCompass();
    void EndStory();
    void ShowWayHome();
    void ShowEnd();

    std::vector<Ref<Object>> mSeaPointTrans;  // the chart of each chapter
    std::shared_ptr<const Prefab> mSeaMapItemPrbs, mPoint;
    std::vector<std::shared_ptr<const Prefab>> mRoads;  // the chapters take turns
    Ref<ScrollView> mCurContentRect;
    Ref<Text> mChapteNameTxt;
    Ref<Object> mBackButton;
    Ref<Object> mLuoPanObj, mLuoPanBg, mLuoPanImg, mLuoPanTxt, mLuoPanHighLight, mLuoPanTran;  // the compass
    Ref<SeaMsgDialog> mSeaMsgDialog;
    Ref<Rig> mHaiYuSuQing;    // the banner of a sea that is cleared
    Ref<Object> mClearedTxt;  // what it says while it is unrolled
    Ref<Rig> mSignSk;         // where the player is
    Ref<Object> mHomeClouds, mStoryEnd;
    Ref<Rig> mLanterns;                         // rise from the home bay
    std::vector<Ref<HeroUISkeletonCtr>> mCrew;  // who has brought the ship there, from back to front

    std::vector<Ref<MapItem>> mapItems;
    int mUnlockChapterID = 0;  // where the player is, the last one when all are passed
    bool isLastChapter = false;
    // Both shows turn this off and nothing turns it on again, so taps on the current sign stay
    // without effect until the dialog is opened anew.
    bool mIsCanClickLand = true;
    Ref<Object> mCurrentPoint;  // the next fight
};
COMPONENT(SeaMapDialog)

using namespace StaticDataInterface;

void SeaMapDialog::Started() {
    int last = Chapter->GetLastChapter()->Id;
    isLastChapter = GameFunction::IsEverySeaCleared();
    // The player's number may lie beyond the last chapter. With 21 in the model and 20 chapters
    // this gives 20, which has a row and a chart.
    mUnlockChapterID = std::min(UserModel::Instance().mUnlockChapterID, last);
    mChapteNameTxt->SetText(
        Translated("第{chapter}章-{name}",
                   {{"chapter", mUnlockChapterID}, {"name", Translated(Chapter->GetChapter(mUnlockChapterID)->Name)}}));
    // As long as the end hasn't been noted as seen, each opening of the map plays it, even without
    // the isPassChapter parameter.
    bool isEndMissing = isLastChapter && !UserModel::Instance().mIsStoryEndSeen;
    bool isPassChapter = GetParameter("isPassChapter").Get<bool>(false) || isEndMissing;
    CreateIslands();
    // Only at the end is the road drawn as wholly passed. After any other chapter the number
    // already points to the new one, whose fights are still ahead.
    CreateRoad(isLastChapter && isPassChapter);
    mHomeClouds->SetActive(!isLastChapter || isEndMissing);
    if (!isPassChapter) return OnMapItemClick();
    mSeaMsgDialog->SetActive(false);
    if (isLastChapter)
        EndStory();
    else
        OpenNewChapter();
}

void SeaMapDialog::CreateIslands() {
    for (auto* chapter : Chapter->GetAllChapter()) {
        // Ids count from 1, places in the list from 0. Later code looks up mapItems by Id - 1, so
        // the chapters must come in order and without gaps.
        size_t index = size_t(chapter->Id) - 1;
        if (index >= mSeaPointTrans.size()) {
            LogError(fmt::format("Invalid index: {}", index));
            continue;
        }
        mapItems.push_back(Instantiate(mSeaMapItemPrbs, mSeaPointTrans[index].get())->Get<MapItem>());
        mapItems.back()->Init(*chapter, On(this, [this] { OnMapItemClick(); }));
    }
}

// Through the chapter where the player is, or the last one when it has just been passed.
void SeaMapDialog::CreateRoad(bool isPassed) {
    using enum SeaMsgPoint::State;
    auto& player = UserModel::Instance();
    auto& chapter = *Chapter->GetChapter(mUnlockChapterID);
    auto levels = Utils::ParseIntStrings(chapter.BattleLevelID, ';');
    auto points = Split(chapter.Points, ';');
    size_t index = size_t(mUnlockChapterID) - 1;
    if (index >= mSeaPointTrans.size()) return;
    Object* road = Instantiate(mRoads.at(index % mRoads.size()), mSeaPointTrans[index].get());
    // Levels and points are paired by position, and the shorter list sets the end. A point that
    // the road doesn't have is left out.
    for (size_t i = 0; i < std::min(levels.size(), points.size()); ++i) {
        Object* place = road->Find(points[i]);
        if (!place) continue;
        auto* level = Level->GetChapter(levels[i]);
        bool isReached = level && player.mSailExplore >= float(level->LevelProgress);
        // The order of the tests matters. With the player at level 103, 102 is Passed and 103
        // Current, whatever has been explored; 104 is Open if the exploration reaches its
        // LevelProgress, else Hidden. When isPassed is set no level is Current, and mCurrentPoint
        // stays empty.
        auto state = isPassed || levels[i] < player.mUnlcokLevelID ? Passed
                     : levels[i] == player.mUnlcokLevelID          ? Current
                     : isReached                                   ? Open
                                                                   : Hidden;
        Object* point = Instantiate(mPoint, place);
        point->Get<SeaMsgPoint>()->Init(chapter, int(i), state, i + 1 == levels.size());
        if (state == Current) mCurrentPoint = point;
    }
}

// Started calls this too, for the plain look. Without a current fight it scrolls to the last
// island and leaves the sign alone.
void SeaMapDialog::OnMapItemClick() {
    if (!mIsCanClickLand) return;
    mSeaMsgDialog->Init();
    auto& place = mCurrentPoint ? *mCurrentPoint : *mapItems.back()->object;
    mCurContentRect->SetNormalisedPosition({0, ScrollTo(place)});
    if (mCurrentPoint && !isLastChapter) SignAnim(place);
}

// The first animation plays once, and its end starts the second, which loops.
void SeaMapDialog::SignAnim(const Object& place) {
    constexpr float kAbove = 62;
    mSignSk->SetActive(true);
    mSignSk->object->SetWorldPosition(place.WorldPosition() + Vec3(0, kAbove, 0));
    mSignSk->Play(0, "daiji", false, On(this, [this] { mSignSk->Play(0, "xuanzhong", true); }));
}

// Gives 0 for the bottom of the chart and 1 for the top, so that the place comes to lie 260 above
// the middle of the view. With a chart of 5000, a view of 1000 and a place at height 2760 it is
// (2760 - 260 - 500) / 4000 = 0.5. Places near either end are clamped. The chart must be taller
// than the view.
float SeaMapDialog::ScrollTo(const Object& place) const {
    constexpr float kUp = 260;
    auto& content = *mCurContentRect->content;
    Rect whole = content.AsPanel()->Area();
    float view = mCurContentRect->ViewSize().y;
    float fromBottom = place.WorldPosition().y - content.WorldPosition().y - whole.y;
    return std::clamp((fromBottom - kUp - view / 2) / (whole.height - view), 0.f, 1.f);
}

// Starts from where the view is at the time of the call, and returns the tween so that the caller
// can hang the next step on its end.
Tween SeaMapDialog::ScrollSlowlyTo(float position, float seconds) {
    auto scroll = On(this, [this](float y) { mCurContentRect->SetNormalisedPosition({0, y}); });
    return Tween::Between(mCurContentRect->NormalisedPosition().y, position, seconds, scroll);
}

void SeaMapDialog::Close() {
    BaseDialog::Close();
    if (UserModel::Instance().mChapterState == ChapterState::WaitEnd) ApiHelper::SailToChapterEnd();
}

// --- A chapter was finished

void SeaMapDialog::ShowCleared(Action<> then) {
    // After a second the banner and its text start together but on separate clocks. The text is
    // fully there at 0.7 seconds, starts to fade at 2.1 and is gone at 2.2. `then` waits for the
    // end of the banner's animation, not for the text.
    After(1, [this, then] {
        mHaiYuSuQing->SetActive(true);
        mHaiYuSuQing->Play(0, "animation", false, On(this, [this, then] {
                               mHaiYuSuQing->SetActive(false);
                               then();
                           }));
        Tween::Sequence()
            .Interval(0.55f)
            .Append(Tween::Fade(mClearedTxt, 1, 0.15f))
            .Interval(1.4f)
            .Append(Tween::Fade(mClearedTxt, 0, 0.1f))
            .SetTarget(this);
    });
}

void SeaMapDialog::OpenNewChapter() {
    // Taps and the way back are shut off, and no later step of this show restores them. That
    // leaves the compass.
    mIsCanClickLand = mBackCloseEnable = false;
    mBackButton->SetActive(false);
    // The model already counts the new chapter: if that is 5, the passed one is chapter 4 at index
    // 3, and the new one has index 4. The lower limit keeps chapter 1 at index 0.
    auto& passed = *mapItems.at(std::max(mUnlockChapterID - 2, 0))->object;
    mCurContentRect->SetNormalisedPosition({0, ScrollTo(passed)});
    SignAnim(passed);
    mapItems.at(mUnlockChapterID - 1)->Cover();
    ShowCleared(On(this, [this] { ShowNewChapter(); }));
    // The compass runs on its own timer, not on the end of the banner or the scrolling. Whoever
    // changes their lengths has to check this one too.
    After(4, [this] { OpenCompass(); });
}

void SeaMapDialog::ShowNewChapter() {
    mSignSk->SetActive(false);
    auto& island = *mapItems.at(mUnlockChapterID - 1);
    // Sign and clouds wait for the end of the scrolling, so they play with the new island in view.
    ScrollSlowlyTo(ScrollTo(*island.object), 0.5f).OnComplete(On(this, [this, &island] {
        SignAnim(*island.object);
        island.PlayUnlock();
    }));
}

void SeaMapDialog::OpenCompass() {
    constexpr float kPinchAngle = 30, kCompassRotateSpeed = 10;
    Input::Instance().Pause(0.4);
    mLuoPanObj->SetActive(true);
    mLuoPanBg->SetScale({1, 0, 1});
    Tween::ScaleY(mLuoPanBg, 1, 0.3f);
    for (auto& part : {mLuoPanImg, mLuoPanTxt}) {
        part->SetScale(0);
        Tween::Scale(part, 1, 0.4f);
    }
    mLuoPanHighLight->SetScale(0);
    mLuoPanHighLight->AsPanel()->alpha = 0;
    Tween::Scale(mLuoPanHighLight, 1.2f, 0.25f);
    // This runs beside the scaling above: the light flares to 0.9, sinks to 0.1 and is switched
    // off after 0.4 seconds.
    Tween::Sequence()
        .Append(Tween::Fade(mLuoPanHighLight, 0.9f, 0.2f))
        .Append(Tween::Fade(mLuoPanHighLight, 0.1f, 0.2f))
        .Call(On(this, [this] { mLuoPanHighLight->SetActive(false); }))
        .SetTarget(this);
    mLuoPanTran->SetTurn(-kPinchAngle);
    // From -30 to 30 degrees at 10 degrees a second makes 6 seconds for one swing. It goes to and
    // fro without end.
    Tween::Turn(mLuoPanTran, kPinchAngle, 2 * kPinchAngle / kCompassRotateSpeed)
        .SetEase(Ease::Linear)
        .SetLoops(-1, Tween::Yoyo);
}

// --- The last one was finished

void SeaMapDialog::EndStory() {
    mIsCanClickLand = false;
    // Until the end was seen the chart has nothing else to show.
    mBackCloseEnable = UserModel::Instance().mIsStoryEndSeen;
    mBackButton->SetActive(mBackCloseEnable);
    mCurContentRect->SetNormalisedPosition({0, ScrollTo(*mapItems.back()->object)});
    // A player who has seen the end gets only the banner, and then the map closes by itself.
    ShowCleared(On(this, [this] { UserModel::Instance().mIsStoryEndSeen ? Close() : ShowWayHome(); }));
}

void SeaMapDialog::ShowWayHome() {
    constexpr float kSeconds = 1.6f;
    // 1 is the top of the chart. The scrolling ends after 1.6 seconds and the clouds after 2.2, so
    // ShowEnd begins while they are still fading.
    ScrollSlowlyTo(1, kSeconds).OnComplete(On(this, [this] { ShowEnd(); }));
    Tween::Fade(mHomeClouds, 0, kSeconds).SetDelay(0.6f);
    Tween::Scale(mHomeClouds, 1.5f, kSeconds).SetDelay(0.6f);
}

void SeaMapDialog::ShowEnd() {
    mChapteNameTxt->SetText(Translated(Chapter->FirstRow()->Name));
    mLanterns->SetActive(true);
    mStoryEnd->SetActive(true);
    HeroUISkeletonCtr::ShowFighters(mCrew, "victory");
    // The panel is active but transparent for 1.6 seconds, then fades in.
    mStoryEnd->AsPanel()->alpha = 0;
    Tween::Sequence()
        .Interval(1.6f)
        .Call(On(this,
                 [this] {
                     Input::Instance().Pause(0.4);
                     // Noted only now, so if the map goes away sooner, the end plays again next
                     // time. Closing by the back action is allowed from the same moment.
                     UserModel::Writable().NoteStoryEndSeen();
                     mBackCloseEnable = true;
                 }))
        .Append(Tween::Fade(mStoryEnd, 1, 0.4f))
        .SetTarget(this);
}
