// An enemy who lies in wait, or the overlord of the sea: what a victory brings, and the way into the fight.

#include "SailEventDialog.h"
#include "StaticData/StaticChapter.h"
#include "StaticData/StaticLevel.h"
#include "actions/Battles.h"
#include "engine/object/Register.h"
#include "model/SailRouteInfo.h"
#include "model/UserModel.h"
#include "rules/ChallengeType.h"
#include "rules/Goods.h"
#include "scene/BattleScene.h"
#include "ui/DialogManager.h"
#include "ui/GoodsItem.h"

// Shows the scene and the first rewards of a level and starts its battle. The challenge type, a
// parameter of the dialog, decides both the picture in ShowEnemy and the request in Challenge. A
// successful answer starts the fight and closes all dialogs.
class ChallengeDialog : public SailEventDialog {
  public:
    void Started() override;
    void Challenge();

    FIELDS(mGoodItems)
    HANDLERS(Challenge)

  private:
    void ShowEnemy();

    std::vector<Ref<GoodsItem>> mGoodItems;
    int mLevelID = -1;
    ChallengeType mChallengeType = ChallengeType::None;
};
COMPONENT(ChallengeDialog)

void ChallengeDialog::Started() {
    SailEventDialog::Started();
    // Without the parameter the level is -1; a level that isn't in the table is logged and shows
    // no goods.
    mLevelID = GetParameter("levelInfo").Get<LevelInfo>({-1}).levelID;
    mChallengeType = GetParameter("challengeType").Get<ChallengeType>(ChallengeType::None);
    ShowEnemy();
    auto* level = StaticDataInterface::Level->GetChapter(mLevelID);
    if (!level) LogError(fmt::format("不存在的{}", mLevelID));
    ShowGoods(mGoodItems, level ? GameFunction::GetGoodsInfo(level->FirstRewardTypes, level->FirstRewardIDs,
                                                             level->FirstRewardCounts)
                                : std::vector<GoodsInfo>());
}

void ChallengeDialog::ShowEnemy() {
    auto* here = StaticDataInterface::Chapter->GetChapter(UserModel::Instance().mUnlockChapterID);
    // The unlocked chapter may have no row in the table; the last chapter then lends its
    // background.
    if (!here) here = StaticDataInterface::Chapter->GetLastChapter();
    std::string sea = std::to_string(here->Background);
    // The picture depends on the sea: background 3 gives "scene_fierce_3".
    if (mChallengeType == ChallengeType::EliteChallenge) return mWindow->Show("遭遇强敌", "scene_fierce_" + sea);
    if (mChallengeType != ChallengeType::BossChallenge) return mWindow->Show("遭遇袭击", "scene_ambush_" + sea);
    auto* boss = StaticDataInterface::SailEvent->GetSailEvent(int(SailRouteEventType::BattleBoss));
    // Shown before the chapter is looked up, so that something is on display even if the chapter
    // is missing.
    if (boss) mWindow->Show(*boss);
    int chapterID = GetParameter("chapterID").Get<int>(-1);
    auto* chapter = StaticDataInterface::Chapter->GetChapter(chapterID);
    if (!chapter) return LogError(fmt::format("不存在的{}", chapterID));
    mWindow->Show("挑战霸主", chapter->BossIcon);
}

void ChallengeDialog::Challenge() {
    if (GetDestroy()) return;
    bool isBoss = mChallengeType == ChallengeType::BossChallenge;
    // The overlord can be fought only at the level the player has reached. An earlier level is
    // refused as well as a later one.
    if (isBoss && mLevelID != UserModel::Instance().mUnlcokLevelID) return ApiHelper::Tip("请完成前置关卡");
    // Both requests take the same arguments, so only the function differs.
    auto start = isBoss ? &ApiHelper::StartBattle : &ApiHelper::StartBattleChallage;
    start(mLevelID, On(this, [](int error, const BattleChapterData& fight) {
              if (error) return;
              BattleScene::Instance().StartFight(fight);
              // Comes last, since it also destroys the dialog that this callback belongs to.
              DialogManager::Instance().DestroyAllDialog();
          }));
}
