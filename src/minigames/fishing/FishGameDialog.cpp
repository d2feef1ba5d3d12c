// The lagoon of the fishing days: each cast takes a rod, and something always bites.

#include "StaticData/StaticFishing.h"
#include "actions/Activities.h"
#include "actions/Answers.h"
#include "actions/Goods.h"
#include "core/AudioManager.h"
#include "core/Dialogs.h"
#include "core/GameSettings.h"
#include "core/Goods.h"
#include "core/Utils/Parse.h"
#include "core/helpers/RandomHelper.h"
#include "engine/animation/Rig.h"
#include "engine/controls/Button.h"
#include "engine/controls/Text.h"
#include "engine/object/Register.h"
#include "model/UserModel.h"
#include "ui/BaseDialog.h"
#include "ui/DialogManager.h"

// Runs a cast from the tap to the result. GoFish asks for the start, then for the reward, and only
// when both succeed does Cast play the scene and open the result dialog. That dialog calls back
// into GetReady when it closes, which brings the button back. While mIsFishing is set, from the
// start of the scene until the rod is back, GoFish and Close answer with a tip and do nothing
// else.
class FishGameDialog : public BaseDialog {
  public:
    void Started() override {
        GetReady();
        Every(1, [this] { ShowRods(); });  // they go with the fishing days
    }
    void GoFish();
    void GM_ADDPROPCLICK();
    void Close() override;

    FIELDS(mGoFishBtn, mYuGanCountTxt, mWavesBornPos, mWave, mFishingRod, mCatch, mHint)
    HANDLERS(GoFish, GM_ADDPROPCLICK)

  private:
    void GetReady();
    void ShowRods();
    Task<> Cast(GoodsList caught);

    Ref<Button> mGoFishBtn;
    Ref<Text> mYuGanCountTxt;
    std::vector<Ref<Object>> mWavesBornPos;  // where fish bite
    Ref<Rig> mWave, mFishingRod, mCatch;
    Ref<Object> mHint;  // shows the first tap
    bool mIsFishing = false;
};
COMPONENT(FishGameDialog)

void FishGameDialog::GetReady() {
    // Cast hides the button, and it comes back here once the result has been closed.
    mGoFishBtn->SetActive(true);
    ShowRods();
}

void FishGameDialog::ShowRods() {
    int64_t rods = UserModel::Instance().PropCount(Constant::FishingRod);
    // The 1 is the price of a cast. Without rods this reads "0/1" and the button turns grey, but
    // that is only its look: GoFish still sends the request and stops at an error.
    mYuGanCountTxt->SetText(fmt::format("{}/1", rods));
    mYuGanCountTxt->SetStyle(rods < 1 ? "short-bright" : "enough-bright");
    mGoFishBtn->SetStyle(rods < 1 ? "grey" : "green");
    // Only for players who have a rod but no points yet.
    mHint->SetActive(rods > 0 && UserModel::Instance().PropCount(Constant::GoFishingTaskPoint) == 0);
}

void FishGameDialog::GoFish() {
    if (mIsFishing) return ApiHelper::Tip("正在钓鱼中....");
    // Zero means success in both answers. A refused start asks for no reward, and a failed reward
    // plays no scene.
    ApiHelper::StartGoFish(On(this, [this](int error) {
        if (error) return;
        // The fish is the player's from now on, even if nobody stays to see it.
        ApiHelper::GetGoFishReward("1", On(this, [this](int failure, const GoodsList& caught) {
                                       if (!failure) Cast(caught);
                                   }));
    }));
}

// The goods are taken by value, because the coroutine goes on after the callback that lent them
// has returned.
Task<> FishGameDialog::Cast(GoodsList caught) {
    mIsFishing = true;
    mGoFishBtn->SetActive(false);
    // The start has been accepted by now, so the count is read again without waiting for the
    // timer.
    ShowRods();
    // Wave and catch share one random spot.
    Vec3 spot = RandomHelper::RandomItem(mWavesBornPos)->Position();
    for (auto& there : {mWave, mCatch}) there->object->SetPosition(spot);
    auto seconds = Utils::ParseFloatStrings(StaticDataInterface::Fishing->GetFishReward("1")->WaterTime, ';');
    // The table gives a shortest and a longest time. With "2;4" and a draw of 3 the scale is about
    // 0.56; a shorter time plays faster. If there are not exactly two numbers, the wave keeps the
    // scale it had.
    if (seconds.size() == 2) mWave->timeScale = 1.667f / RandomHelper::RandomRange(seconds[0], seconds[1]);
    mFishingRod->SetActive(false);
    mWave->SetActive(true);
    mCatch->SetActive(true);
    mCatch->Play(0, "animation", false);

    auto& sounds = AudioManager::Instance();
    // Counted from the start, the splashes come at 0.2 and 1.4 seconds, the result at 2.0 and the
    // rod at 2.4.
    co_await Seconds(0.2f);
    sounds.PlaySound("Sound/splash.mp3", true, 0.6f);
    co_await Seconds(1.2f);
    sounds.PlaySound("Sound/splash.mp3", true, 1);
    co_await Seconds(0.6f);
    // GetFishOneDialog reads both under these very names.
    Parameters result{{"Goods", caught}, {"FishOver", Action<>(On(this, [this] { GetReady(); }))}};
    DialogManager::Instance().CreateDialog(Constant::GetFishOneDialog, result);
    co_await Seconds(0.4f);
    mFishingRod->SetActive(true);
    mCatch->SetActive(false);
    mWave->SetActive(false);
    // If the result is closed within the last 0.4 seconds, the button is back before this line,
    // and a tap gets the tip.
    mIsFishing = false;
}

void FishGameDialog::Close() {
    if (mIsFishing) return ApiHelper::Tip("当前正在垂钓中...");
    DialogManager::Instance().DestroyAllDialog();
    DialogManager::Instance().CreateDialog(Constant::FishDialog);
}

void FishGameDialog::GM_ADDPROPCLICK() {
    // A test aid that does nothing unless the setting is on.
    if (!GameSettings::Instance().GM_TOOL_ENBALE) return;
    ApiHelper::UpdateProps(Constant::FishingRod, 1);
    ApiHelper::Tip("GM-增加鱼竿");
    ShowRods();
}
