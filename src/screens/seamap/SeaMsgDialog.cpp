/*
 * Describes the player's next fight and starts it. Init reads everything afresh from the player's
 * model, so it can be called again whenever the panel is to be shown. It sets mAllPass before it
 * calls ShowLevel, which looks at that object to decide about the danger picture. Close only hides
 * the panel, and Init brings it back.
 */
#include "SeaMsgDialog.h"

#include <cmath>

#include "StaticData/StaticChapter.h"
#include "StaticData/StaticConfig.h"
#include "StaticData/StaticLevel.h"
#include "StaticData/StaticTranslationText.h"
#include "actions/Battles.h"
#include "engine/controls/Button.h"
#include "engine/controls/Image.h"
#include "engine/controls/Slider.h"
#include "engine/controls/Text.h"
#include "engine/object/Object.h"
#include "engine/object/Register.h"
#include "model/RunningManager.h"
#include "model/UserModel.h"
#include "rules/Goods.h"
#include "rules/Numbers.h"
#include "rules/Unlock.h"
#include "scene/BattleScene.h"
#include "ui/GoodsItem.h"
#include "ui/UnityHelper.h"

COMPONENT(SeaMsgDialog)

using namespace StaticDataInterface;

namespace {

enum class LevelDifficulty { None, Hard, VeryHard };

// Enough power means None; otherwise the power is multiplied and compared again. If the configured
// value is 0.5 the factor is 1.5, so a power of 100 is Hard against 150 and VeryHard against 151.
// A value of 0 gives the factor 2.1.
LevelDifficulty GetLevelDifficulty(int64_t power, int64_t needed) {
    if (power >= needed) return LevelDifficulty::None;
    float more = Configs->GetFloatDataById("LeverPowerValue");
    float factor = more == 0 ? 2.1f : more + 1;
    return factor * float(power) >= float(needed) ? LevelDifficulty::Hard : LevelDifficulty::VeryHard;
}

}  // namespace

void SeaMsgDialog::Init() {
    SetActive(true);
    auto& player = UserModel::Instance();
    bool isAllPassed = GameFunction::IsEverySeaCleared();
    int needed = GameFunction::GetLevelIdRequireExplore(player.mUnlcokLevelID);
    bool isExplored = GameFunction::IsUnlockLevelID(player.mUnlcokLevelID, false);
    float explored = std::nearbyint(player.mSailExplore);
    // The lowered number goes to the text and the bar alike, so neither looks complete while the
    // fight is still locked.
    if (!isExplored) explored = std::min(explored, float(needed - 1));  // 49.8 isn't 50 yet
    mExploreValueTxt->SetText(fmt::format("{}%", explored));
    mExploreValueTxt->SetStyle(isExplored ? "number" : "short-bright");
    mExploreNeededTxt->SetText(fmt::format("/ {}%", needed));
    mExploreNeededTxt->SetActive(!isExplored);
    // The bar takes a share, not a percentage: 49 becomes 0.49.
    mExploreBar->SetValue(explored / 100);
    mChallengeBtn->SetStyle(isExplored ? "green" : "grey");
    mAllPass->SetActive(isAllPassed);
    mNotAllPass->SetActive(!isAllPassed);
    std::string unlock = Chapter->GetUnlockContent(player.mUnlockChapterID);
    mUnlockContentTxt->SetActive(!unlock.empty());
    if (!unlock.empty()) mUnlockContentTxt->SetText(Translated(unlock));
    // If the level has no row, the part about the fight keeps what it showed before.
    if (auto* level = Level->GetChapter(player.mUnlcokLevelID)) ShowLevel(*level);
}

void SeaMsgDialog::ShowLevel(const Static_Level_t& level) {
    mLevelTxt->SetText(Chapter->GetLevelNumber(level.Id));
    mLevelNameTxt->SetText(Translated(level.Name));
    ShowGoods(mGoodsItems,
              GameFunction::GetGoodsInfo(level.FirstRewardTypes, level.FirstRewardIDs, level.FirstRewardCounts));

    int64_t power = ToLong(RunningManager::Instance().CurFightPower()), needed = level.TargetAttributeScore;
    auto danger = GetLevelDifficulty(power, needed);
    mFightPowerTxt->SetText(GameFunction::GetScienceNumberNormalFont(power));
    mFightPowerTxt->SetStyle(danger == LevelDifficulty::None ? "" : "short");
    mAttributeValueTxt->SetText(GameFunction::GetScienceNumberNormalFont(needed));
    mLevelDifficultyImg->SetActive(danger != LevelDifficulty::None && !mAllPass->IsActive());
    // None gets the second picture as well, but the line above has hidden it in that case.
    UnityHelper::UpdateSprite(danger == LevelDifficulty::Hard ? "Dialog/SeaMsgDialog/Image/txt_map_weixian.png"
                                                              : "Dialog/SeaMsgDialog/Image/txt_map_weixian2.png",
                              mLevelDifficultyImg);
}

void SeaMsgDialog::Close() { SetActive(false); }

// The panel makes no check of its own here. StartBattle reports back, and the scene is entered
// only when the error is 0.
void SeaMsgDialog::Challenge() {
    ApiHelper::StartBattle(UserModel::Instance().mUnlcokLevelID,
                           On(this, [](int error, const BattleChapterData& fight) {
                               if (error == 0) BattleScene::Instance().EnterFight(fight);
                           }));
}

// Starts the fight and ends it as won straight away, without entering the scene. After an error
// nothing is ended and no tip appears.
void SeaMsgDialog::GMPASSCHAPTERLEVEL() {
    int level = UserModel::Instance().mUnlcokLevelID;
    ApiHelper::StartBattle(level, Always([level](int error, const BattleChapterData&) {
                               if (error) return;
                               ApiHelper::EndBattle(level, true, 1);
                               // The number is read after EndBattle and counts on the player
                               // having moved up by one: if level 12 was passed and the model says
                               // 13, the tip names 12.
                               ApiHelper::Tip(fmt::format("GM通过{}", UserModel::Instance().mUnlcokLevelID - 1));
                           }));
}
