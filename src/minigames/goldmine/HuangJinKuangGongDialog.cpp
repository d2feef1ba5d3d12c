// A hook swings below the ship. A tap lets it go, and the first thing it touches comes up with it; only then a hook is
// used. The player leaves when they like.

#include <numeric>

#include "StaticData/StaticCollectibles.h"
#include "StaticData/StaticConfig.h"
#include "StaticData/StaticHuangJinKuangGong.h"
#include "StaticData/StaticHuangJinKuangGongSundries.h"
#include "StaticData/StaticTranslationText.h"
#include "actions/Answers.h"
#include "actions/Collectibles.h"
#include "actions/Compass.h"
#include "actions/Goods.h"
#include "core/AudioManager.h"
#include "core/Dialogs.h"
#include "core/GameSettings.h"
#include "core/helpers/RandomHelper.h"
#include "engine/animation/Rig.h"
#include "engine/animation/Tween.h"
#include "engine/contacts/Collider.h"
#include "engine/controls/Button.h"
#include "engine/controls/Image.h"
#include "engine/controls/Text.h"
#include "engine/object/Prefab.h"
#include "engine/object/Register.h"
#include "engine/time/Clock.h"
#include "rules/Goods.h"
#include "ui/BaseDialog.h"
#include "ui/DialogManager.h"

using StaticDataInterface::HuangJinKuangGong, StaticDataInterface::HuangJinKuangGongeSundries;

// One of the things in the water. Some swim to and fro.
class KuangGongWidget : public Component {
  public:
    std::string id;  // its row of HuangJinKuangGongSundries

    // Call it once the thing stands in its place, because the present x becomes the middle of its
    // swim.
    void InitWidget(const Static_HuangJinKuangGongSundries_t& row) {
        id = row.ID;
        mStartPositionX = object->Position().x;
        // The distance it may go to either side. A MoveRange of 2 gives 50 to 100; 0 keeps it
        // where it is.
        mMoveRange = RandomHelper::RandomRange(0.5f, 1.f) * float(row.MoveRange) * 50;
        // Between 30 and 60 a second; the sign is the direction it sets out in.
        mMoveSpeed = RandomHelper::RandomRange(0.5f, 1.f) * (RandomHelper::RandomRange(0, 2) ? 60.f : -60.f);
        // Angle only says whether the thing may lie at random; its size is not used.
        if (row.Angle > 0) object->SetTurn(float(RandomHelper::RandomRange(0, 360)));
        Look();
    }
    void Hited() {
        // Stops FrameTick, which would otherwise go on moving the thing sideways while it hangs in
        // the hook.
        mIsHited = true;
        if (auto* figure = mSundrueObj->Get<Rig>()) figure->Play(0, "caught", true);
    }
    void FrameTick() override {
        if (mIsHited || mMoveRange <= 0) return;
        Vec3 place = object->Position();
        place.x += mMoveSpeed * Clock::Instance().FrameTime();
        object->SetPosition(place);
        float way = place.x - mStartPositionX;
        // It turns only when it is past the range and still heading outward. With a range of 50
        // and a speed of 60, a way of 51 turns it to -60. If the next frame still finds it at
        // 50.5, way and speed have opposite signs and it is left alone; without that test it would
        // turn on the spot again and again.
        if (std::abs(way) < mMoveRange || way * mMoveSpeed < 0) return;
        mMoveSpeed *= -1;
        Look();
    }

    FIELDS(mSundrueObj)

  private:
    // It looks where it swims.
    void Look() {
        // A negative speed mirrors the picture. Things that stay put are not mirrored, though they
        // have a speed too.
        if (mMoveRange > 0) mSundrueObj->SetScale({mMoveSpeed < 0 ? -1.f : 1.f, 1, 1});
    }

    Ref<Object> mSundrueObj;
    float mStartPositionX = 0, mMoveRange = 0, mMoveSpeed = 0;
    bool mIsHited = false;
};
COMPONENT(KuangGongWidget)

// The line with its hook. It swings, runs out where it points, and comes back.
class KuangGongHangerCtrl : public CustomBehaviour {
  public:
    Action<std::string> endShoot;  // what it has brought up; "" for nothing

    void Started() override;
    void Update() override;
    void StartShoot();
    // Also answers while the hook is still on its way up, which FinishGame needs.
    std::string Caught() const { return mHitSundriesWidget ? mHitSundriesWidget->id : ""; }

    FIELDS(mLine, mHead, mCatch, mHook, mShipSkeleton, mBubbleWidget)

  private:
    // Angles are in degrees and speeds are per second. From 100 to 1300 at 600 a second, a miss
    // takes 2 seconds down and 2 back.
    static constexpr float kSwing = 30, kMaxAngle = 40, kShootSpeed = 600, kMaxLength = 1300, kMinLength = 100;
    // It goes round in this order, and things can be caught in Shoot only.
    enum class HangerStatus { None, Shoot, Back };

    void SetLength(float length);
    void Catch(KuangGongWidget* thing);
    void PushLine();
    void Bubble();

    HangerStatus mHangerSatus = HangerStatus::None;
    // The sign of mAngeAddValue is the direction of the swing.
    float mAngle = 0, mAngeAddValue = kSwing, mLength = kMinLength;
    // Set by Catch and cleared when the hook is home; null in between means nothing is on it.
    Ref<KuangGongWidget> mHitSundriesWidget;

    Ref<Image> mLine;
    Ref<Panel> mHead;    // the end of the line
    Ref<Object> mCatch;  // in it, behind the hook
    Ref<Collider> mHook;
    Ref<Rig> mShipSkeleton;
    std::shared_ptr<const Prefab> mBubbleWidget;
};
COMPONENT(KuangGongHangerCtrl)

void KuangGongHangerCtrl::Started() {
    // The hook must not touch anything while it swings; StartShoot turns it on and PushLine turns
    // it off.
    mHook->on = false;
    // Whatever has no KuangGongWidget arrives as null, and Catch ignores it.
    mHook->entered.Add(On(this, [this](Collider* other) { Catch(other->object->Get<KuangGongWidget>()); }));
    Every(0.05f, [this] {
        if (mHangerSatus == HangerStatus::Shoot) Bubble();
    });
}

void KuangGongHangerCtrl::Update() {
    float seconds = Clock::Instance().FrameTime();
    switch (mHangerSatus) {
        case HangerStatus::None:
            mAngle += mAngeAddValue * seconds;
            object->SetTurn(mAngle);
            // The direction is set from the side it is on and not simply reversed. At 40.3 it
            // becomes -30, and stays -30 if the next frame is still past 40. The angle may
            // overshoot the limit by one frame's step.
            if (std::abs(mAngle) >= kMaxAngle) mAngeAddValue = mAngle > 0 ? -kSwing : kSwing;
            break;
        case HangerStatus::Shoot:
            // The cap stores exactly kMaxLength, so the comparison on the next line can be exact.
            // The way back does the same with kMinLength.
            SetLength(std::min(mLength + kShootSpeed * seconds, kMaxLength));
            if (mLength == kMaxLength) PushLine();
            break;
        case HangerStatus::Back:
            SetLength(std::max(mLength - kShootSpeed * seconds, kMinLength));
            if (mLength > kMinLength) break;
            // From here on the hook is made ready before endShoot runs, so whoever is called finds
            // it free for the next shot.
            mHangerSatus = HangerStatus::None;
            mShipSkeleton->Play(0, "idle", true);
            // The id is copied first, because it belongs to the thing destroyed on the next line.
            std::string caught = Caught();
            if (mHitSundriesWidget) Destroy(mHitSundriesWidget->object);
            mHitSundriesWidget = nullptr;
            endShoot(caught);
    }
}

// Keeps line and hook together: the picture grows to this length and its end hangs as far below
// the start.
void KuangGongHangerCtrl::SetLength(float length) {
    mLength = length;
    mLine->SetSize({mLine->Size().x, length});
    mHead->SetAnchoredPosition({0, -length});
}

void KuangGongHangerCtrl::StartShoot() {
    // A tap while the line is out changes nothing.
    if (mHangerSatus != HangerStatus::None) return;
    mHangerSatus = HangerStatus::Shoot;
    mHook->on = true;
    mShipSkeleton->Play(0, "fangxian", true);
    AudioManager::Instance().PlaySound("Sound/SalvageGun.mp3", true, 1);
}

void KuangGongHangerCtrl::Catch(KuangGongWidget* thing) {
    // The hook may touch several things at once. The first one changes the status to Back, so the
    // others are turned away here and no more than one comes up.
    if (!thing || mHangerSatus != HangerStatus::Shoot) return;
    mHitSundriesWidget = thing;
    thing->Hited();
    // It now hangs in the head of the line, so SetLength brings it up along with the hook.
    thing->object->SetParent(mCatch.get(), true);
    AudioManager::Instance().PlaySound("Sound/GetFloater.mp3", true, 1);
    PushLine();
}

// Begins the way back, after a catch as well as at full length. With the hook off, nothing more is
// picked up on the way.
void KuangGongHangerCtrl::PushLine() {
    mHangerSatus = HangerStatus::Back;
    mHook->on = false;
    mShipSkeleton->Play(0, "shouxian", true);
}

void KuangGongHangerCtrl::Bubble() {
    // The parent is the line's own parent, so bubbles do not swing or turn with the line. That is
    // also why the place is taken from the head in world terms.
    Object* bubble = Instantiate(mBubbleWidget, object->Parent());
    Vec3 place = mHead->object->WorldPosition();
    place.x += RandomHelper::RandomRange(-20.f, 20.f);
    place.y += RandomHelper::RandomRange(-20.f, 20.f);
    bubble->SetWorldPosition(place);
    bubble->SetScale(RandomHelper::RandomRange(0.3f, 0.6f));
    // It rises and grows for half a second and is destroyed when the growth ends. At one every
    // 0.05 seconds, about ten are there at a time.
    Tween::MoveY(bubble, bubble->Position().y + 20, 0.5f);
    Tween::Scale(bubble, RandomHelper::RandomRange(0.6f, 0.8f), 0.5f).OnComplete(On(bubble, [bubble] {
        Destroy(bubble);
    }));
}

class HuangJinKuangGongDialog : public BaseDialog {
  public:
    void Started() override;
    // The game stands still while another dialog covers it, so the hook does not move behind a
    // reward or a question.
    void Update() override { mGame->SetStill(DialogManager::Instance().IsCovered(*this)); }
    void ButtonClick(std::string name);
    void GMButtonClick(std::string name);
    void Close() override;

    FIELDS(mGame, mReadyRoot, mPlayObj, mPlaces, mSundriesParentRoots, mHangerCtrl, mWaves, mHangerCount, mShootBtn,
           mHint)
    HANDLERS(ButtonClick, GMButtonClick)

  private:
    // The place is an index into mPlaces, from 0 to 31.
    struct Find {
        std::string id;
        int place;
    };
    static std::vector<Find> RefreshSalvageSundriesInfo(int roomID);
    bool InitSalvage();
    void StartShoot();
    void ReceiveSundries(const std::string& id);
    void SetHungerCount(int64_t count);
    void FinishGame();

    int64_t mHungerCountValue = 0;  // hooks left
    // Set once by FinishGame; after that neither Close nor FinishGame does anything.
    bool mIsOver = false;

    Ref<Object> mGame;                                       // all that moves
    Ref<Object> mReadyRoot, mPlayObj;                        // what shows before and after it has begun
    std::vector<Ref<Object>> mPlaces, mSundriesParentRoots;  // the roots are layers, the last one in front
    Ref<KuangGongHangerCtrl> mHangerCtrl;
    Ref<Object> mWaves;
    Ref<Text> mHangerCount;
    Ref<Button> mShootBtn;
    Ref<Object> mHint;  // shows the first tap
};
COMPONENT(HuangJinKuangGongDialog)

void HuangJinKuangGongDialog::Started() {
    SetHungerCount(StaticDataInterface::Configs->GetLongDataById("HuangJinKuangGongCount"));
    // Has to be set before the first shot, because the hanger calls it whenever the hook comes
    // home.
    mHangerCtrl->endShoot = On(this, [this](const std::string& id) { ReceiveSundries(id); });
    // Two equal pictures: after the width of one it looks as before.
    float width = mWaves->GetBelow<Image>()->Size().x;
    // This makes 18 a second whatever the width: 1800 takes 100 seconds. The even speed keeps the
    // jump back to the start from showing.
    Tween::MoveX(mWaves, -width, width / 18).SetEase(Ease::Linear).SetLoops(-1);
    // With an empty field no hook could ever be used, so the dialog ends at once and the voyage
    // goes on.
    if (!InitSalvage()) {
        LogError("there is nothing in the gold mine");
        FinishGame();
    }
}

// --- The field

std::vector<HuangJinKuangGongDialog::Find> HuangJinKuangGongDialog::RefreshSalvageSundriesInfo(int roomID) {
    auto* room = HuangJinKuangGong->GetDataByID(roomID);
    // An unknown room gives an empty field, which InitSalvage reports as false.
    if (!room) return {};
    std::vector<Find> finds;
    // All 32 places by number; mPlaces needs at least as many entries, or at() throws.
    std::vector<int> free(32);
    std::iota(free.begin(), free.end(), 0);
    // Draws a place and strikes it from its own list and from the free ones, so later sundries
    // keep off it. When the list is the free one itself, the second erase finds nothing.
    auto put = [&](const std::string& id, std::vector<int>& places) {
        int place = RandomHelper::RandomItem(places);
        std::erase(places, place);
        std::erase(free, place);
        finds.push_back({id, place});
    };
    auto small = Utils::ParseIntStrings(room->Box1Position, ';'),
         large = Utils::ParseIntStrings(room->Box4Position, ';');
    // Both kinds of box come before the sundries, because they are bound to certain places that
    // the sundries might otherwise fill.
    for (int i = 0; i < room->Box1Num; ++i) put("1", small);
    for (int i = 0; i < room->Box4Num; ++i) put("2", large);
    // How many sundries there are is drawn too. With "5;8" and weights "1;3", 8 comes up three
    // times in four.
    int count = RandomHelper::RandomItemByWeights(Utils::ParseIntStrings(room->SundriesNum, ';'),
                                                  Utils::ParseIntStrings(room->SundriesNumWeight, ';'));
    auto sundries = Utils::ParseStrings(room->Sundries, ';');
    auto weights = Utils::ParseIntStrings(room->SundriesWeight, ';');
    // The same kind may be drawn again and again, but each gets a place of its own.
    for (int i = 0; i < count; ++i) put(RandomHelper::RandomItemByWeights(sundries, weights), free);
    return finds;
}

// Whether there is anything to catch.
bool HuangJinKuangGongDialog::InitSalvage() {
    // Needed because the refresh button lays the field anew. A thing on the hook has been moved to
    // mCatch and stays there.
    for (auto& layer : mSundriesParentRoots)
        for (auto* old : layer->Children()) Destroy(old);
    bool isAny = false;
    for (auto& find : RefreshSalvageSundriesInfo(1)) {
        auto* row = HuangJinKuangGongeSundries->GetDataByID(find.id);
        auto prefab =
            row ? LoadAsset<Prefab>("Dialog/HuangJinKuangGong/Res/Prefab/" + row->Prefab + ".prefab") : nullptr;
        // One missing row or picture costs only that thing; the rest of the field is still laid.
        if (!prefab) {
            LogWarning("the gold mine does without " + find.id);
            continue;
        }
        // A level beyond the last root goes into the front layer: with 3 roots, level 5 becomes
        // index 2. There has to be at least one root.
        auto& layer = mSundriesParentRoots[std::min(size_t(row->ParentRootLevel), mSundriesParentRoots.size() - 1)];
        Object* thing = Instantiate(prefab, layer.get());
        // Must come before InitWidget, which reads the x to swim around.
        thing->SetPosition(mPlaces.at(size_t(find.place))->Position());
        thing->Get<KuangGongWidget>()->InitWidget(*row);
        thing->SetScale(0);
        Tween::Scale(thing, 1, 0.3f);
        isAny = true;
    }
    return isAny;
}

// --- The play

void HuangJinKuangGongDialog::ButtonClick(std::string name) {
    // Only swaps what is shown; Started has already laid the field.
    if (name == "startGame") {
        mReadyRoot->SetActive(false);
        mPlayObj->SetActive(true);
    }
    if (name == "shoot") StartShoot();
    // The number of hooks left stays as it is.
    if (name == "refresh") InitSalvage();
    if (name == "explain")
        DialogManager::Instance().CreateDialog(Constant::MiniGameExplainDialog,
                                               {{"des", "钩子对准宝贝时，点一下！\\n没钩到东西不算次数。"}});
}

void HuangJinKuangGongDialog::StartShoot() {
    // The count goes down only when a catch arrives. With one hook left and the line out, a second
    // tap passes this test, and the hanger itself ignores it.
    if (mHungerCountValue <= 0) return ApiHelper::Tip("打捞次数不足");
    mHint->SetActive(false);
    mHangerCtrl->StartShoot();
}

void HuangJinKuangGongDialog::ReceiveSundries(const std::string& id) {
    // A miss costs no hook.
    if (id.empty()) return;
    SetHungerCount(mHungerCountValue - 1);
    // The two boxes put down by RefreshSalvageSundriesInfo bring a collectible, requested by the
    // number in their id. Other things give the goods named in their row.
    if (id == "1" || id == "2")
        return ApiHelper::ReceiveSmallGameCollections(int(CollectType::Qizhen), Utils::IntParseByString(id),
                                                      GameFunction::ShowReceived());
    if (auto* row = HuangJinKuangGongeSundries->GetDataByID(id))
        GameFunction::OpenRewardDialog(ApiHelper::UpdateGoods(row->RewardTypes, row->RewardIDs, row->RewardCounts,
                                                              PropChannelType::ReceiveSundries));
}

// Changes to the count go through here, so that number, text and button colour agree. Grey is only
// a look; StartShoot does the refusing.
void HuangJinKuangGongDialog::SetHungerCount(int64_t count) {
    mHungerCountValue = count;
    mHangerCount->SetText(std::to_string(count));
    mShootBtn->SetStyle(count > 0 ? "green" : "grey");
}

// --- The end

void HuangJinKuangGongDialog::Close() {
    if (mIsOver) return;
    // With no hooks left there is nothing to lose, so the player is not asked.
    if (mHungerCountValue <= 0) return FinishGame();
    DialogManager::Instance().AddPopDialog(Translated("还有次数没用完，确定要退出？"),
                                           On(this, [this] { FinishGame(); }), Always([] {}));
}

void HuangJinKuangGongDialog::FinishGame() {
    // Whoever comes second stops here, so the catch is not paid twice and the voyage not resumed
    // twice.
    if (std::exchange(mIsOver, true)) return;
    ReceiveSundries(mHangerCtrl->Caught());  // it is still on its way up
    DialogManager::Instance().DestroyDialog(this);
    ApiHelper::GoOnSail();
}

void HuangJinKuangGongDialog::GMButtonClick(std::string name) {
    // A test aid, without effect unless the setting is on.
    if (!GameSettings::Instance().GM_TOOL_ENBALE || name != "addHanger") return;
    SetHungerCount(StaticDataInterface::Configs->GetLongDataById("HuangJinKuangGongCount"));
    ApiHelper::Tip("GM 获得一个钩子");
}
