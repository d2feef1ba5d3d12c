// The route through the chapter, above the home screen: how far the ship has come, and where fights wait.

#include "SailPointIconWidget.h"
#include "StaticData/StaticChapter.h"
#include "StaticData/StaticShipData.h"
#include "StaticData/StaticTranslationText.h"
#include "actions/Answers.h"
#include "core/Dialogs.h"
#include "core/MessageManager.h"
#include "core/Routes.h"
#include "core/Utils/Parse.h"
#include "engine/controls/Slider.h"
#include "engine/controls/Text.h"
#include "engine/object/Object.h"
#include "engine/object/Register.h"
#include "model/RunningManager.h"
#include "model/UserModel.h"
#include "rules/ChallengeType.h"
#include "rules/Numbers.h"
#include "ui/DialogManager.h"

// FrameTick compares the values last shown with those in UserModel and redraws just the parts that
// differ. Fight power is the exception: it is written at the start and then on messages. To force
// a part to be redrawn, set its remembered value to one that the model cannot have.
class SailRouteCtrl : public Component {
  public:
    void Created() override {
        MessageManager::Hear(this, {Constant::MSG_NOTIFY_REFRESH_SHIP_INFO, Constant::MSG_CHANGE_LANGUAGE},
                             [this] { RefreshFightPower(); });
        // The names of ship and sea are written anew.
        MessageManager::Hear(this, {Constant::MSG_CHANGE_LANGUAGE}, [this] { mShipStage = mChapterID = -1000; });
    }
    void Started() override { RefreshFightPower(); }
    void FrameTick() override;
    void ButtonClick(std::string parameter);

    FIELDS(mSignCursorTran, mSignStartRectTran, mSignEndRectTran, mProgress, mSailPointIconWidgets, mChapterIndex,
           mChapterName, mFightPowerTxt, mProcessTxt, mShipNameTxt)
    HANDLERS(ButtonClick)

  private:
    void RefreshFightPower();
    void RefreshShipName();
    void RefreshChapter();
    void RefreshProcess();
    void PlacePoints();

    Ref<Object> mSignCursorTran, mSignStartRectTran, mSignEndRectTran;  // the ship between the ends of the track
    Ref<Slider> mProgress;
    std::vector<Ref<SailPointIconWidget>> mSailPointIconWidgets;  // enough for the longest chapter
    Ref<Text> mChapterIndex, mChapterName, mFightPowerTxt, mProcessTxt, mShipNameTxt;

    // --- What is shown
    int mChapterID = -1000, mShipStage = -1, mChapterLevelId = -1000;
    float mSailExplore = -1, mTrackEnd = 0;
};
COMPONENT(SailRouteCtrl)

using namespace StaticDataInterface;

namespace {

// Level ids of the unlocked chapter, in the order of the table, whose last one counts as the boss.
// Without a row for the chapter the list is empty: then PlacePoints hides all points and the boss
// button does nothing.
std::vector<int> Levels() {
    auto* chapter = Chapter->GetChapter(UserModel::Instance().mUnlockChapterID);
    return chapter ? Utils::ParseIntStrings(chapter->BattleLevelID, ';') : std::vector<int>();
}

}  // namespace

void SailRouteCtrl::FrameTick() {
    auto& player = UserModel::Instance();
    // std::exchange stores the new value and hands back the old one, so comparing and remembering
    // are one step. RefreshShipName and RefreshChapter read the member, which is therefore up to
    // date when they run.
    if (std::exchange(mShipStage, player.mShipStage) != player.mShipStage) RefreshShipName();
    if (std::exchange(mChapterID, player.mUnlockChapterID) != player.mUnlockChapterID) RefreshChapter();
    bool isLevelNew = std::exchange(mChapterLevelId, player.mUnlcokLevelID) != player.mUnlcokLevelID;
    float end = mSignEndRectTran->Position().x;
    bool isPlaced = !isLevelNew && mTrackEnd == end;  // a phone can be unfolded
    // Has to come before RefreshProcess, which refreshes the points that are switched on here.
    if (!isPlaced) PlacePoints();
    mTrackEnd = end;
    float explored = player.mSailExplore;
    // The exchange must stay on the left of the ||. On the right it would be skipped whenever the
    // points were just placed, and RefreshProcess would draw the old mSailExplore.
    if (std::exchange(mSailExplore, explored) != explored || !isPlaced) RefreshProcess();
}

void SailRouteCtrl::RefreshFightPower() {
    mFightPowerTxt->SetText(GameFunction::GetScienceNumber(int64_t(RunningManager::Instance().CurFightPower())));
}

// A stage without a row of its own shows the name from the last row.
void SailRouteCtrl::RefreshShipName() {
    auto* ship = ShipData->GetShipData(mShipStage);
    mShipNameTxt->SetText(Translated((ship ? ship : ShipData->GetLastData())->Name));
}

void SailRouteCtrl::RefreshChapter() {
    auto* chapter = Chapter->GetChapter(mChapterID);
    if (!chapter) chapter = Chapter->GetLastChapter();
    mChapterIndex->SetText(Translated("第{chapter}章：", {{"chapter", chapter->Id}}));
    mChapterName->SetText(Translated(chapter->Name));
}

// Gives each level a widget from the pool and hides the rest. With 3 levels and 5 widgets, the
// first three are shown, the third as the boss, and the last two are switched off. Levels beyond
// the number of widgets get no point.
void SailRouteCtrl::PlacePoints() {
    float start = mSignStartRectTran->Position().x, width = mSignEndRectTran->Position().x - start;
    auto levels = Levels();
    for (size_t i = 0; i < mSailPointIconWidgets.size(); ++i) {
        auto& point = *mSailPointIconWidgets[i];
        point.SetActive(i < levels.size());
        if (i >= levels.size()) continue;
        point.InitPointIcon(levels[i], i + 1 == levels.size());
        point.SetPos(start, width);
    }
}

// Writes the same percentage three ways. At 25 on a track that begins at x = 100 and is 400 wide,
// the text is "25.0%", the slider stands at 0.25 and the ship at 100 + 400 * 25 / 100 = 200.
void SailRouteCtrl::RefreshProcess() {
    mProcessTxt->SetText(fmt::format("{:.1f}%", mSailExplore));
    mProgress->SetValue(mSailExplore / 100);
    Vec3 start = mSignStartRectTran->Position();
    float width = mSignEndRectTran->Position().x - start.x;
    mSignCursorTran->SetPosition({start.x + width * mSailExplore / 100, start.y, start.z});
    // At the very end of the chapter the ship's sign disappears.
    mSignCursorTran->SetActive(mSailExplore != 100);
    // Hidden points are left out, since they may still hold a level from an earlier, longer
    // chapter.
    for (auto& point : mSailPointIconWidgets)
        if (point->object->IsActive()) point->Refresh();
}

void SailRouteCtrl::ButtonClick(std::string parameter) {
    auto levels = Levels();
    if (parameter != "battleBoss" || levels.empty()) return;
    // The boss can be fought only when the last level of the chapter is the one the player has
    // come to; otherwise a tip asks for the earlier levels first.
    if (levels.back() != UserModel::Instance().mUnlcokLevelID) return ApiHelper::Tip("请完成前置关卡");
    DialogManager::Instance().CreateDialog(Constant::ChallengeDialog,
                                           {{"chapterID", mChapterID},
                                            {"levelInfo", LevelInfo{levels.back()}},
                                            {"challengeType", ChallengeType::BossChallenge}});
}
