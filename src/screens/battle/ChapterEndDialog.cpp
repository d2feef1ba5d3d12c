// How a fight for a chapter or a challenge went: the reward of a victory, or what to do after a defeat.

#include "StaticData/StaticLevel.h"
#include "UpMySelf.h"
#include "actions/Battles.h"
#include "actions/Compass.h"
#include "battle/BattleManager.h"
#include "battle/ship/BattleShipObjectData.h"
#include "core/AudioManager.h"
#include "core/Dialogs.h"
#include "core/helpers/Counts.h"
#include "engine/animation/Rig.h"
#include "engine/animation/Tween.h"
#include "engine/assets/Pages.h"
#include "engine/controls/Panel.h"
#include "engine/object/Object.h"
#include "engine/object/Register.h"
#include "model/UserModel.h"
#include "platform/DataConstant.h"
#include "rules/Ads.h"
#include "rules/Goods.h"
#include "rules/RewardAds.h"
#include "scene/BattleScene.h"
#include "ui/BaseDialog.h"
#include "ui/DialogManager.h"
#include "ui/GoodsItem.h"
#include "ui/HeroUISkeletonCtr.h"
#include "ui/TransitionScene.h"

// Started reads the result from the parameters and fills the side for victory or defeat. A victory
// ends in GetReward, directly or after an advertisement that raises the reward; a defeat ends in
// Retry or LeaveLostFight, reached from the buttons or from mUpMySelf. These three share mIsDone,
// so that once one has taken effect the others do nothing.
class ChapterEndDialog : public BaseDialog {
  public:
    void Started() override;
    void ButtonClick(std::string key);

    FIELDS(mUpMySelf, mSkeletonG, mWinObj, mLoseObj, mWinners, mLosers, mGoodItems, mLevelBattleFunctionDayAds,
           mEventBattleFunctionDayAds, mMultReward)
    HANDLERS(ButtonClick)

  private:
    void InitWin();
    void InitLose();
    Task<> ComeUp();
    void GetReward();
    void Retry();
    void LeaveLostFight(std::string nextDialog, Parameters parameters);

    // Kept in the user's data and not in the dialog: the advertisement's callback changes it
    // there, and the goods shown and StartExit both read it from there.
    static int Multiple() { return UserModel::Instance().mFightResult.rewardMultiplier; }
    bool IsChallenge() const {
        return BattleManager::Instance().mCurBattleChapterData.battleType == BattleType::Challenge;
    }

    Ref<UpMySelf> mUpMySelf;
    Ref<Rig> mSkeletonG;  // the banner
    Ref<Object> mWinObj, mLoseObj;
    std::vector<Ref<HeroUISkeletonCtr>> mWinners, mLosers;  // from back to front
    std::vector<Ref<GoodsItem>> mGoodItems;
    Ref<Object> mMultReward;
    Ref<Object> mLevelBattleFunctionDayAds, mEventBattleFunctionDayAds;  // advertisements left for either kind of fight

    int mlevelId = 0;
    bool mIsDone = false;  // the player has chosen, and the screen is being covered
};
COMPONENT(ChapterEndDialog)

void ChapterEndDialog::Started() {
    mlevelId = GetParameter("chapterID").Get<int>(0);
    bool isWin = GetParameter("isWin").Get<bool>(false);
    mWinObj->SetActive(isWin);
    mLoseObj->SetActive(!isWin);
    if (isWin)
        InitWin();
    else
        InitLose();
}

void ChapterEndDialog::InitWin() {
    // The first animation plays once, and its end starts the second, which loops. InitLose does
    // the same with its own pair.
    mSkeletonG->Play(0, "shengli", false, On(this, [this] { mSkeletonG->Play(0, "shengli2", true); }));
    AudioManager::Instance().PlaySound("Sound/BattleWin.mp3", true, 1);
    HeroUISkeletonCtr::ShowFighters(mWinners, "victory");
    mLevelBattleFunctionDayAds->SetActive(!IsChallenge());
    mEventBattleFunctionDayAds->SetActive(IsChallenge());
    mMultReward->SetActive(Multiple() == 1);  // the player may have paid for it, and left the game
    auto* level = StaticDataInterface::Level->GetChapter(mlevelId);
    // By now all but the goods is set up, so an unknown level leaves only the goods unfilled.
    if (!level) return LogError(fmt::format("不存在的{}", mlevelId));
    auto goods = GameFunction::GetGoodsInfo(level->FirstRewardTypes, level->FirstRewardIDs, level->FirstRewardCounts);
    // With a multiplier of 3, a count of 100 is shown as 300. GetReward passes the same multiplier
    // on to StartExit.
    for (auto& one : goods) one.count = Counts::Times(one.count, Multiple());
    ShowGoods(mGoodItems, goods);
}

void ChapterEndDialog::InitLose() {
    // Not awaited: banner, sound and fighters are set up while it still waits for the pictures.
    ComeUp();
    mSkeletonG->Play(0, "shibai", false, On(this, [this] { mSkeletonG->Play(0, "shibai2", true); }));
    AudioManager::Instance().PlaySound("Sound/BattleLose.mp3", true, 1);
    HeroUISkeletonCtr::ShowFighters(mLosers, "rest");
    // The jumps go through LeaveLostFight, so that the lost fight is ended before another screen
    // opens.
    mUpMySelf->Register(On(
        this, [this](const std::string& dialog, const Parameters& parameters) { LeaveLostFight(dialog, parameters); }));
}

// Slowly: the ship goes down before the player's eyes.
Task<> ChapterEndDialog::ComeUp() {
    // The fade starts only when the pictures are there, or part of its 0.6 seconds would pass
    // without them.
    co_await Until(PicturesAreReady);
    object->AsPanel()->alpha = 0;
    Tween::Fade(this, 1, 0.6f).SetEase(Ease::InQuad);
}

void ChapterEndDialog::ButtonClick(std::string key) {
    if (key == "OneReward") {
        GetReward();
    } else if (key == "MultReward") {
        auto ads = IsChallenge() ? FunctionDayAdsType::ExploreBattle : FunctionDayAdsType::LevelBattle;
        GameFunction::StartPlayFunctionDayAds(ads, DataConstant::AdPosition_EndBattle_ThreeReward,
                                              Always([self = Ref<ChapterEndDialog>(this)] {
                                                  // The reward is raised and saved even if the dialog
                                                  // is gone by the time the advertisement ends. Only
                                                  // GetReward needs the dialog, hence the check of
                                                  // self.
                                                  auto& player = UserModel::Writable();
                                                  player.MultiplyFightReward(3);
                                                  player.SaveData();
                                                  if (self) self->GetReward();
                                              }));
    } else if (key == "Leave") {
        // An empty name means that no dialog follows: after a challenge the ship sails on instead.
        if (IsChallenge())
            LeaveLostFight("", {});
        else
            LeaveLostFight(Constant::SeaMapDialog, {{"isPassChapter", false}});
    } else if (key == "Retry") {
        GameFunction::ShowRewardAd(DataConstant::AdPosition_EndBattle_Retry, On(this, [this] { Retry(); }));
    }
}

// The ship sails off with it.
void ChapterEndDialog::GetReward() {
    // The exchange sets the flag and returns its old value, so a second tap, or a callback that
    // comes late, stops here.
    if (std::exchange(mIsDone, true)) return;
    BattleManager::Instance().mBattleShipObjectData->StartExit(Multiple());
    DialogManager::Instance().DestroyAllDialog();
}

void ChapterEndDialog::Retry() {
    // The flag is only read here and set once the start has succeeded. After an error the player
    // can still retry or leave.
    if (mIsDone) return;
    auto start = IsChallenge() ? &ApiHelper::StartBattleChallage : &ApiHelper::StartBattle;
    start(mlevelId, On(this, [this](int error, const BattleChapterData& fight) {
              if (error) return;
              mIsDone = true;
              BattleScene::Instance().EnterFight(fight);
          }));
}

void ChapterEndDialog::LeaveLostFight(std::string nextDialog, Parameters parameters) {
    if (std::exchange(mIsDone, true)) return;
    // Settled now and copied into the lambda, which runs later, when neither this dialog nor the
    // data of the fight can be relied on.
    bool isChallenge = IsChallenge();
    auto end = isChallenge ? &ApiHelper::EndBattleChallage : &ApiHelper::EndBattle;
    end(mlevelId, false, 1, nullptr);
    TransitionScene::Instance().DoMaskOut(Always([=] {
                                              BattleScene::Instance().LeaveFight();
                                              // This has to come before the next dialog is
                                              // created, which would otherwise be destroyed along
                                              // with the rest. It ends this dialog too, so the
                                              // lambda works on copies.
                                              DialogManager::Instance().DestroyAllDialog();
                                              if (isChallenge) ApiHelper::GoOnSail();
                                              if (!nextDialog.empty())
                                                  DialogManager::Instance().CreateDialog(nextDialog, parameters);
                                          }),
                                          nullptr);
}
