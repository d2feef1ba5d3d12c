// Small boats wait in the storm, and each tap sends the first of them through the strait, where three pairs of rocks
// clash and part. It ends with the time or the last life; then those who have come through thank the player.

#include "StaticData/StaticLogistics.h"
#include "StaticData/StaticTranslationText.h"
#include "core/AudioManager.h"
#include "core/Dialogs.h"
#include "core/Utils/Parse.h"
#include "core/Utils/Time.h"
#include "core/helpers/RandomHelper.h"
#include "engine/animation/Rig.h"
#include "engine/animation/Tween.h"
#include "engine/contacts/Collider.h"
#include "engine/controls/Image.h"
#include "engine/controls/Text.h"
#include "engine/object/Prefab.h"
#include "engine/object/Register.h"
#include "engine/time/Clock.h"
#include "ui/BaseDialog.h"
#include "ui/DialogManager.h"
#include "ui/UnityHelper.h"

// One boat. It waits until Row sends it off; then its first contact with a rock or with the goal
// settles its fate, and one of the two callbacks tells the game.
class JYXCBoatDestroy : public Component {
  public:
    void Init(const std::string& id, Action<> wrecked, Action<std::string> home) {
        mId = id;
        mFunc = std::move(wrecked);
        mScoreFunc = std::move(home);
        mSkeletonG->SetPicture("chuan", "chuan_" + id);
    }
    void Row(Vec2 to, float seconds) {
        // Listening starts with the journey, so contacts while it waits in line count for nothing.
        mCollider->entered.Add(On(this, [this](Collider* other) { Meet(*other->object); }));
        mSkeletonG->Play(0, "move", true);
        Tween::MoveAnchored(this, to, seconds);
    }

    FIELDS(mSkeletonG, mCollider)

  private:
    void Meet(const Object& other) {
        if (mIsOver) return;
        bool isWrecked = other.tag == "Obstacles";
        // Contacts with anything else, such as another boat, leave it on its way.
        if (!isWrecked && other.tag != "GameOver") return;
        // Set before the callbacks: a wreck stays in place while its clip plays and could touch
        // something else, costing a second life or scoring after all.
        mIsOver = true;
        if (!isWrecked) {
            mScoreFunc(mId);
            return Destroy(object);
        }
        // Stops the rowing, so the boat sinks where it struck.
        Tween::KillAll(this);
        AudioManager::Instance().PlaySound("Sound/hit.mp3", true, 1);
        // The life is lost when the clip ends, not at the blow.
        mSkeletonG->Play(0, "dead", false, On(this, [this] {
                             mFunc();
                             Destroy(object);
                         }));
    }

    Ref<Rig> mSkeletonG;
    Ref<Collider> mCollider;
    std::string mId;
    Action<> mFunc;
    Action<std::string> mScoreFunc;
    bool mIsOver = false;
};
COMPONENT(JYXCBoatDestroy)

// Two rocks that clash and part for ever.
class JYXCObstacles : public Component {
  public:
    // Each pair has its own pace, which the common speed multiplies.
    void Init(float speed) { Clash(mMoveSpeed * speed); }
    FIELDS(mObject1, mObject2, mSkeletonGraphic, mMoveSpeed)

  private:
    static constexpr float kTouch = 150;  // from the middle, when they touch

    Task<> Clash(float speed) {
        // The second rock's first position is the open one. From 350 at speed 100 the way to 150
        // takes 2 s, and a full round 2 + 0.2 + 2 + 0.5 = 4.7 s. The lower bound of 1 keeps a
        // speed of 0 from dividing by zero.
        float open = mObject2->Position().x, seconds = (open - kTouch) / std::max(speed, 1.f);
        while (true) {
            Tween meet = MoveTo(kTouch, seconds);
            co_await meet.Finished();
            mSkeletonGraphic->Play(0, "2", false);
            co_await Seconds(0.2f);
            Tween part = MoveTo(open, seconds);
            co_await part.Finished();
            co_await Seconds(0.5f);
        }
    }
    // The first rock mirrors the second. Both take equally long, so the one returned tween tells
    // when the pair has arrived.
    Tween MoveTo(float x, float seconds) {
        Tween::MoveX(mObject1, -x, seconds).SetEase(Ease::Linear);
        return Tween::MoveX(mObject2, x, seconds).SetEase(Ease::Linear);
    }

    Ref<Object> mObject1, mObject2;
    Ref<Rig> mSkeletonGraphic;
    float mMoveSpeed = 0;
};
COMPONENT(JYXCObstacles)

class JiuYuanXiaoChuan : public BaseDialog {
  public:
    void Started() override;
    void Update() override;
    void GamePlayOnClick();
    void OnClick();
    void Close() override;

    FIELDS(mGame, mBoatParent, mBoat, mObstaclesList, mBloodIgm, mDownTime, mGamePlayButton, mGamePlayPanel, mHint,
           mScore)
    HANDLERS(GamePlayOnClick, OnClick)

  private:
    // Heights within mBoatParent: the waiting boats lie at -420, -632 and -844, and each one rows
    // to 430.
    static constexpr float kFirst = -420, kSpacing = 212, kHarbour = 430;
    static constexpr int kWaiting = 3;
    // None lasts until the player begins. Pause means that the line is moving up: taps are
    // ignored, but the clock runs on. Nothing leads out of GameOver.
    enum class GameTate { None, Playing, Pause, GameOver };

    void AddBoat(int place);
    Task<> Arrive();
    Task<> MoveToTarget();
    void LoseBlood();
    void Score(const std::string& id);
    void LogisticsGameOver();

    const Static_Logistics_t* mBoatData = nullptr;
    GameTate mGameTate = GameTate::None;
    float mGameTime = 0;                       // seconds left
    std::vector<Ref<JYXCBoatDestroy>> mBoats;  // those that wait, the first one in front
    // How many of each boat id came through; an id without a rescue has no entry.
    OrderedMap<std::string, int> mShipTimesInfos;

    Ref<Object> mGame;  // all that moves
    Ref<Panel> mBoatParent;
    std::shared_ptr<const Prefab> mBoat, mScore;
    std::vector<Ref<JYXCObstacles>> mObstaclesList;
    std::vector<Ref<Image>> mBloodIgm;  // one for each life that is left
    Ref<Text> mDownTime;
    Ref<Object> mGamePlayButton, mGamePlayPanel;
    Ref<Object> mHint;  // shows the first tap
};
COMPONENT(JiuYuanXiaoChuan)

void JiuYuanXiaoChuan::Started() {
    mBoatData = StaticDataInterface::Logistics->GetRandomData();
    if (!mBoatData) {
        LogError("there are no boats to rescue");
        return LogisticsGameOver();
    }
    mGameTime = float(mBoatData->GameTime + 1);  // 0 shows for a second, too
    mDownTime->SetText(Utils::GetTimeMS(mBoatData->GameTime));
    // The speed comes from row 1 whichever row was drawn, so the table must contain that row.
    for (auto& pair : mObstaclesList) pair->Init(StaticDataInterface::Logistics->Find(1)->ObstaclesSpeed);
    for (int i = 0; i < kWaiting; ++i) AddBoat(i);
    Arrive();
}

void JiuYuanXiaoChuan::Update() {
    bool isCovered = DialogManager::Instance().IsCovered(*this);
    // While another dialog covers this one, the moving things rest and the clock below stops with
    // them.
    mGame->SetStill(isCovered);
    if (isCovered || (mGameTate != GameTate::Playing && mGameTate != GameTate::Pause)) return;
    mGameTime -= Clock::Instance().FrameTime();
    // Fractions are cut off, so with 0.7 s left it shows 0; the bound keeps the last frame from
    // going below.
    mDownTime->SetText(Utils::GetTimeMS(int64_t(std::max(mGameTime, 0.f))));
    if (mGameTime <= 0) LogisticsGameOver();
}

void JiuYuanXiaoChuan::AddBoat(int place) {
    auto* boat = Instantiate(mBoat, mBoatParent->object)->Get<JYXCBoatDestroy>();
    boat->object->AsPanel()->SetAnchoredPosition({0, kFirst - kSpacing * float(place)});
    // Ids and weights are parallel lists: the first weight belongs to the first id.
    boat->Init(RandomHelper::RandomItemByWeights(Utils::ParseStrings(mBoatData->BoatIDs, ';'),
                                                 Utils::ParseIntStrings(mBoatData->BoatWeights, ';')),
               On(this, [this] { LoseBlood(); }), On(this, [this](const std::string& id) { Score(id); }));
    mBoats.push_back(boat);
}

// --- The play

Task<> JiuYuanXiaoChuan::Arrive() {
    // The boats already have their places within the parent, so the whole line starts 3 * 212 =
    // 636 lower and slides up. The button appears after that, so the game can't begin before the
    // boats are there.
    mBoatParent->SetAnchoredPosition({0, -kSpacing * kWaiting});
    Tween arrival = Tween::MoveAnchored(mBoatParent, {}, 1.5f).SetEase(Ease::Linear);
    co_await arrival.Finished();
    mGamePlayButton->SetActive(true);
}

void JiuYuanXiaoChuan::GamePlayOnClick() {
    mGamePlayPanel->SetActive(false);
    mHint->SetActive(true);
    mGameTate = GameTate::Playing;
}

void JiuYuanXiaoChuan::OnClick() {
    // A tap while the line moves up is dropped, not saved for later.
    if (mGameTate == GameTate::Playing) MoveToTarget();
}

Task<> JiuYuanXiaoChuan::MoveToTarget() {
    // Changed before anything else, so that another tap can't send a second boat until the line
    // has closed up.
    mGameTate = GameTate::Pause;
    mHint->SetActive(false);
    AudioManager::Instance().PlaySound("Sound/splash.mp3", true, 1);
    // BoatSpeed is used as the seconds of the journey, so a greater value makes a slower boat.
    mBoats.front()->Row({0, kHarbour}, mBoatData->BoatSpeed);
    mBoats.erase(mBoats.begin());
    // With the first one gone, a new boat joins one place behind the line, at -1056. The list has
    // three again, and each moves up by one place.
    AddBoat(kWaiting);
    Tween last;
    for (int i = 0; i < kWaiting; ++i)
        last = Tween::MoveAnchored(mBoats[size_t(i)], {0, kFirst - kSpacing * float(i)}, 0.25f).SetEase(Ease::Linear);
    co_await last.Finished();
    // The game may have ended during the wait, and GameOver must not turn back into Playing.
    if (mGameTate == GameTate::Pause) mGameTate = GameTate::Playing;
}

void JiuYuanXiaoChuan::LoseBlood() {
    // A boat may still sink after the end; it then costs nothing.
    if (mGameTate == GameTate::GameOver || mBloodIgm.empty()) return;
    UnityHelper::UpdateSprite("Dialog/JiuYuanXiaoChuan/image/blood.png", mBloodIgm.back());
    // The list's length is the number of lives. The image leaves the list but stays on the screen
    // with its new picture.
    mBloodIgm.pop_back();
    if (mBloodIgm.empty()) LogisticsGameOver();
}

void JiuYuanXiaoChuan::Score(const std::string& id) {
    // Boats that arrive after the end no longer count, since the result has already been handed
    // over.
    if (mGameTate == GameTate::GameOver) return;
    ++mShipTimesInfos[id];
    AudioManager::Instance().PlaySound("Sound/GetFloater.mp3", true, 1);
    // A mark that rises by 110 and fades within 0.8 s, then removes itself.
    Object* one = Instantiate(mScore, mGame.get());
    Tween::Sequence()
        .Append(Tween::MoveY(one, one->Position().y + 110, 0.8f))
        .Join(Tween::Fade(one, 0, 0.8f).SetEase(Ease::InQuad))
        .OnComplete(On(one, [one] { Destroy(one); }));
}

// --- The end

void JiuYuanXiaoChuan::Close() {
    if (mGameTate == GameTate::GameOver) return;
    // Leaving early goes through the same end as time and lives, so boats already rescued still
    // bring their reward.
    DialogManager::Instance().AddPopDialog(Translated("是否确定退出？"), On(this, [this] { LogisticsGameOver(); }),
                                           Always([] {}));
}

void JiuYuanXiaoChuan::LogisticsGameOver() {
    // Time, the last life and leaving can each call this; the first call opens the result, the
    // others return.
    if (std::exchange(mGameTate, GameTate::GameOver) == GameTate::GameOver) return;
    // Row 0 stands for no data. This dialog stays open beneath the result, which closes it through
    // "CloseGame".
    Parameters result{{"row", mBoatData ? mBoatData->ID : 0},
                      {"CloseGame", Action<>(On(this, [this] { DialogManager::Instance().DestroyDialog(this); }))}};
    // The ids become parameter names beside the two above: two boats of id "3" give "3" the value
    // 2.
    for (auto& [id, count] : mShipTimesInfos) result[id] = count;
    DialogManager::Instance().CreateDialog(Constant::BoatGameOverDialog, result);
}
