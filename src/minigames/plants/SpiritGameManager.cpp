// The harvest: a minute in the glowing meadow. Whatever comes within the mower's reach is cut and pays at once; three
// glowing plants earn the large chest.

#include <map>

#include "CommonEvent.h"
#include "SpiritMeadow.h"
#include "SpiritPlayer.h"
#include "StaticData/StaticTranslationText.h"
#include "actions/Goods.h"
#include "core/AudioManager.h"
#include "core/CustomBehaviour.h"
#include "core/Dialogs.h"
#include "core/Goods.h"
#include "core/Utils/Parse.h"
#include "core/Utils/Time.h"
#include "engine/animation/Rig.h"
#include "engine/animation/Tween.h"
#include "engine/controls/Image.h"
#include "engine/controls/Text.h"
#include "engine/draw/Camera.h"
#include "engine/draw/View.h"
#include "engine/object/Prefab.h"
#include "engine/object/Register.h"
#include "engine/time/Clock.h"
#include "minigames/MiniGames.h"
#include "rules/Goods.h"
#include "rules/Numbers.h"
#include "ui/DialogManager.h"
#include "ui/JoystickController.h"
#include "ui/PopComponent.h"
#include "ui/ShowRewardComponent.h"
#include "ui/UnityHelper.h"

// Runs the harvest from the opening animation to the result. In each frame of play the meadow
// reports what the mower has cut; props act at once, while goods collect in mMown until Pay grants
// them together. Plants are also counted in mSpiritCounts, which decides the level at the end.
class SpiritGameManager : public CustomBehaviour {
  public:
    void Started() override;
    void Update() override;
    void ButtonClick(std::string param);

    FIELDS(mMeadow, mPlayer, mCamera, mCameraFollow, mJoystick, mHint, mStarObj, mRootObj, mStarGameSk, mPropSk,
           mTimeTxt, mWoodTxt, mSpiritPlants, mSpiritImg)
    HANDLERS(ButtonClick)

  private:
    enum class State { Ready, Playing, End };

    void StartGame();
    void Tick();
    void SPItemCallBack(const GrassData& data);
    void Use(const Static_MiniGameSpiritPlantProp_t& prop);
    void Pay();
    void FlyToSlot(Vec2 place);
    void GameOver();

    // Goes from Ready to Playing when the opening animation ends, and to End from either. Nothing
    // leads out of End.
    State mGameState = State::Ready;
    int mTimeLimit = 0;
    double mSecond = 0;                    // of the current one
    std::map<std::string, int64_t> mMown;  // what is still to be paid: goods and their count
    float mMownFor = 0;                    // seconds since the first of it
    int64_t mWoodCount = 0;
    size_t mSpiritCounts = 0;
    int mSpeedPropCount = 0, mRangePropCount = 0;

    Ref<SpiritMeadow> mMeadow;
    Ref<SpiritPlayer> mPlayer;
    Ref<Camera> mCamera;
    Ref<SpiritCameraFollow> mCameraFollow;
    Ref<JoystickController> mJoystick;
    Ref<Object> mHint, mStarObj, mRootObj;
    Ref<Rig> mStarGameSk, mPropSk;
    Ref<Text> mTimeTxt, mWoodTxt;
    std::vector<Ref<Image>> mSpiritPlants;
    Ref<Object> mSpiritImg;  // those that fly to them are made like this one
};
COMPONENT(SpiritGameManager)

namespace {
constexpr float kSumUp = 0.3f;  // seconds whose harvest is paid, and shown, as one
constexpr char kLeave[] = "是否确定退出？";
constexpr char kHarvestRules[] =
    "拖动摇杆进行移动，对沿途的杂草、树木、灵草进行收割可获得大量木材与灵植奖励。在有限的时间内尽量多的获取奖励吧！";
}  // namespace

void SpiritGameManager::Started() {
    auto* rules = StaticDataInterface::MiniGameSpiritPlant->GetRandomData();
    if (!rules || !mMeadow->Init(*rules)) {
        LogError("nothing grows in the meadow");
        // In End the buttons and Update do nothing, so the rules that are lacking here aren't
        // needed later.
        mGameState = State::End;
        return MiniGames::Leave();
    }
    mCamera->size = float(rules->BaseView);
    // The start and the bounds come from the meadow, so it has to be initialised before the
    // player.
    mPlayer->Init(rules->BaseSpeed, mMeadow->Start(), mMeadow->HalfSize());
    mPlayer->PlayGecaoSk(false);
    mCameraFollow->UpdatePosition();
    mTimeLimit = rules->Time;
    mTimeTxt->SetText(Utils::GetTimeMS(mTimeLimit));
    CommonEvent::AddBackKeyListenner(On(this, [this] { ButtonClick("Back"); }), object);
}

void SpiritGameManager::ButtonClick(std::string param) {
    // The back key comes through here as well, so once the harvest is over no second exit dialog
    // opens.
    if (mGameState == State::End) return;
    if (param == "Star") StartGame();
    if (param == "Des")
        DialogManager::Instance().CreateDialog(Constant::MiniGameExplainDialog, {{"des", std::string(kHarvestRules)}});
    if (param == "Back")
        DialogManager::Instance().AddPopDialog(Translated(kLeave), On(this, [this] { GameOver(); }), Always([] {}));
}

void SpiritGameManager::StartGame() {
    mStarObj->SetActive(false);
    mRootObj->SetActive(true);
    mStarGameSk->SetActive(true);
    // Play begins in the callback, so the opening animation takes nothing from the time limit.
    mStarGameSk->Play(0, "animation", false, On(this, [this] {
                          mStarGameSk->SetActive(false);
                          if (mGameState != State::Ready) return;  // left meanwhile
                          mGameState = State::Playing;
                          mPlayer->PlayGecaoSk(true);
                      }));
}

void SpiritGameManager::Update() {
    if (mGameState != State::Playing) return;
    if (mJoystick->IsDraging()) mHint->SetActive(false);
    mMeadow->PlayerCallBack(mPlayer->object->Position());
    for (auto& data : mMeadow->Cut(mPlayer->MowerPosition(), mPlayer->Reach())) SPItemCallBack(data);
    // The timer runs only while something waits to be paid. The first cut starts it, and all that
    // follows within 0.3 seconds joins the same payment.
    if (!mMown.empty() && (mMownFor += Clock::Instance().FrameTime()) >= kSumUp) Pay();
    if ((mSecond += Clock::Instance().FrameTime()) < 1) return;
    // Subtracting keeps the part beyond the full second for the next one, so the clock doesn't lag
    // behind.
    mSecond -= 1;
    Tick();
}

void SpiritGameManager::Tick() {
    mTimeTxt->SetText(Utils::GetTimeMS(--mTimeLimit));
    if (mTimeLimit <= 0) GameOver();
}

// --- What was cut

void SpiritGameManager::SPItemCallBack(const GrassData& data) {
    // A prop ends here: it pays no goods, and neither the cut nor the plant count below applies to
    // it.
    if (data.prop) return Use(*data.prop);
    // A count of zero adds no entry, as even an empty one would start the payment timer. The cut
    // is still shown and heard.
    if (int64_t count = Utils::LongParseByString(data.grass->RewardCounts); count > 0)
        mMown[data.grass->RewardIDs] += count;
    mMeadow->ShowCut(data.place);
    // Dozens a second: one sound at a time.
    AudioManager::Instance().PlaySound(data.IsPlant() ? "Sound/GetFloater.mp3" : "Sound/GetWood.mp3", data.IsPlant(),
                                       1);
    // With three slots, the first three plants fly to them. A fourth is still counted but has no
    // slot to go to.
    if (data.IsPlant() && ++mSpiritCounts <= mSpiritPlants.size()) FlyToSlot(data.place);
}

// Type 1 changes the speed and type 2 the reach; any other type only gives a tip. Speed factors
// multiply, so two of 1.2 make 1.44.
void SpiritGameManager::Use(const Static_MiniGameSpiritPlantProp_t& prop) {
    bool isSpeed = prop.AttributeType == 1;
    if (!isSpeed && prop.AttributeType != 2) return ApiHelper::Tip("无效道具Id");
    int& count = isSpeed ? mSpeedPropCount : mRangePropCount;
    if (++count >= prop.LimitCount) return ApiHelper::Tip(isSpeed ? "速度道具数量超过限制" : "范围道具数量超过限制");
    if (isSpeed)
        mPlayer->mSpeed *= prop.AttributeVallue;
    else
        mPlayer->ChangeAttackRange(prop.AttributeVallue);
    AudioManager::Instance().PlaySound("Sound/GetFloater.mp3", true, 1);
    mPropSk->SetActive(true);
    mPropSk->Play(0, isSpeed ? "yisu" : "fanwei", false, On(this, [this] { mPropSk->SetActive(false); }));
}

void SpiritGameManager::Pay() {
    mMownFor = 0;
    // The map is emptied as the loop begins, so a later Pay, such as the one in GameOver, can't
    // grant the same goods again.
    for (auto& [id, count] : std::exchange(mMown, {}))
        for (auto& goods : ApiHelper::UpdateGoods(GameFunction::GetGoodsInfo(GoodsType::Props, id, count),
                                                  PropChannelType::SpiritGame, ShowRewardEffectType::None)) {
            ShowRewardComponent::Instance().ShowRewardPropNumber(goods.ID, goods.count, mPlayer->MowerPosition());
            // Only wood enters the total on display and in the result; other goods are granted and
            // shown as they come.
            if (goods.ID == Constant::Wood_ID) mWoodCount += goods.count;
        }
    mWoodTxt->SetText(GameFunction::GetScienceNumber(mWoodCount));
}

void SpiritGameManager::FlyToSlot(Vec2 place) {
    Ref<Object> icon = Instantiate(*mSpiritImg, mRootObj.get());
    // The caller has just raised the count, so the first plant takes slot 0. The count must lie
    // between 1 and the number of slots here.
    Ref<Image> slot = mSpiritPlants[mSpiritCounts - 1];
    // The place goes from the meadow to the window through the camera, and from there back into
    // the coordinates of mRootObj, the icon's parent.
    icon->SetPosition(View::ToWindow(*mRootObj).Inverse() * (mCamera->ToWindow() * place));
    icon->SetActive(true);
    Tween::Sequence()
        .Append(Tween::MoveWorld(icon, slot->object->WorldPosition(), 1.5f))
        .Append(Tween::Scale(icon, 2, 0.25f))
        .Append(Tween::Scale(icon, 1, 0.3f))
        .Call(On(this, [icon, slot] {
            // The slot changes its picture only when the icon has landed, about two seconds after
            // the cut. The result uses the count, so a plant still in flight isn't lost.
            UnityHelper::UpdateSprite("Scene/SpiritPlantScene/Image/img_lingzhi_lingzhi.png", slot);
            Destroy(icon.get());
        }));
}

void SpiritGameManager::GameOver() {
    // The first call wins, whether it comes from the clock or from the exit dialog.
    if (std::exchange(mGameState, State::End) == State::End) return;
    PopComponent::Instance().TakeBack(Translated(kLeave));  // it is answered
    mPlayer->PlayGecaoSk(false);
    // Pays what was cut in the last moments without waiting for the timer. It must come before the
    // result, which reads mWoodCount.
    Pay();
    // With three slots, three plants or more give 2, one or two give 1 and none gives 0.
    int level = mSpiritCounts >= mSpiritPlants.size() ? 2 : mSpiritCounts > 0 ? 1 : 0;
    MiniGames::ShowEnd({{GoodsType::Props, Constant::Wood_ID, mWoodCount}}, level, CollectType::SpiritPlant);
}
