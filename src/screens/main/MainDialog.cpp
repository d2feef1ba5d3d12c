/*
 * Runs the home screen: which buttons are there, what they open, and what comes up by itself.
 * Created subscribes to the messages; Started handles the first entry and sets up the timers.
 * ButtonClick deals with a few names itself, looks up the others in Doors() and passes what is
 * left to the battle scene. Visibility is split in two: RefreshUnlockBtn follows messages about
 * progress, while RefreshUpdateUnlockBtn also runs every second for things that change with time.
 * RunningManager holds state shared with other screens, such as the flag for the first entry.
 */
#include "MainDialog.h"

#include "CommonEvent.h"
#include "StaticData/StaticPayShop.h"
#include "StaticData/StaticTranslationText.h"
#include "actions/Battles.h"
#include "actions/Compass.h"
#include "battle/BattleManager.h"
#include "battle/effect/BattleBubbleData.h"
#include "core/Dialogs.h"
#include "core/GameSettings.h"
#include "core/Goods.h"
#include "core/MessageManager.h"
#include "core/Routes.h"
#include "engine/controls/Panel.h"
#include "engine/object/Object.h"
#include "engine/object/Register.h"
#include "model/RunningManager.h"
#include "model/UserModel.h"
#include "rules/Gifts.h"
#include "rules/OffLine.h"
#include "rules/Ship.h"
#include "rules/Unlock.h"
#include "scene/BattleScene.h"
#include "screens/guide/GuideManager.h"
#include "ui/DialogManager.h"

COMPONENT(MainDialog)

using namespace GameFunction;

namespace {

// Id of a guide group; FirstEntry triggers ShowSeaMap only while the player's finished groups do
// not contain it.
constexpr int kSeaMapLesson = 111;
constexpr float kBarSlide = 500, kBarSlideTime = 0.25f;
constexpr float kEventOpensIn = 1.5f;  // if it does so by itself; until then there is nothing to choose

// What a button opens. A locked one says what is missing.
struct Door {
    const char *button, *dialog;
    // Null stands for a door without a lock, so it has to be tested before the call.
    bool (*isOpen)(bool isShow) = nullptr;
    Parameters parameters;
};
const std::vector<Door>& Doors() {
    // A plain button needs only a row here, no code in ButtonClick. Each name may stand only once,
    // since the search stops at the first match. Names that ButtonClick handles before the search
    // would never reach their row.
    static const std::vector<Door> doors = {
        {"SalvageDialog", Constant::SalvageDialog},
        {"ShipPartLockBtn", Constant::ShipPartRemainDialog},
        {"PreShow", Constant::GameplayTrailerDialog, IsUnlockFunctionPreGame},
        {"GoFish", Constant::FishDialog},
        {"Shoping", Constant::ShopDialog},
        {"FleetLock", Constant::ShipFleetRemainDialog},
        {"SeaMapBtn", Constant::SeaMapDialog, nullptr, {{"isPassChapter", false}}},
        {"setting", Constant::SettingDialog},
        {"ShipPartBtn", Constant::BuildShipDialog, IsUnlockShipPart, {{"shipPart", true}}},
        {"SevenChallengeBtn", Constant::SevenDayTaskDialog},
        {"InvitationReward", Constant::InvitationRewardDialog},
        {"AdsAssistanceDialog", Constant::AdsAssistanceDialog, IsUnlockFunctionAdsAssintance},
        {"OffLineReward", Constant::OffLineDialog},
        {"DungeonsBtn", Constant::DungeonsChooseDialog, IsUnlockFunctionDungeon},
        {"ThreeDayReward", Constant::ThreeDayDialog},
        {"BattlePass", Constant::BattlePassDialog},
        {"Online", Constant::OnlineRewardDialog},
        {"RecruitActivity", Constant::RecruitActivityDialog},
        {"SignInBtn", Constant::SignInDialog},
        {"ChapterReward", Constant::ChapterProcessRewardDialog},
        {"PreferentialGift", Constant::PreferentialGiftDialog},
        {"TreasureBtn", Constant::TreasureDialog, IsUnlockFunctionTreasure},
        {"Privilege", Constant::NewPrivacyDialog},
        {"GunTechnology", Constant::BuyGunDialog, IsUnlockFunctionGunTechnology},
    };
    return doors;
}

// Turns an unlock rule into a function without arguments, which is the form that the table in
// RefreshUnlockBtn takes. The rule is asked with false, as this is a refresh and not a click.
template <bool (*isOpen)(bool)>
bool Locked() {
    return !isOpen(false);
}

// What the player can build or raise next, unless that is being done already.
ShipBuildType NextBuild() {
    // While the shop is locked nothing is proposed. None may then be passed on to IsUnderWay, but
    // both outcomes give None again.
    auto next = IsUnlockShop(false) ? GetMinLvShipBuildType() : ShipBuildType::None;
    return BattleBuildingEventData::IsUnderWay(next) ? ShipBuildType::None : next;
}

}  // namespace

void MainDialog::Created() {
    using namespace Constant;
    MessageManager::Hear(this, {MSG_NOTIFY_REFRESH_TOCONTINUESAIL}, [this] { UpdateSailEventRoot(); });
    MessageManager::Hear(this, {MSG_NOTIFY_OPEN_SAIL_ROUTE_EVENT_UI}, [this] {
        mIsEventWaiting = true;
        OpenWaiting();
        After(kEventOpensIn, [this] { UpdateSailEventRoot(); });
    });
    // Hides or shows the normal interface and sets IsShipUpStage to the opposite, so that the two
    // do not drift apart. The handlers below copy this lambda with [=], because the local variable
    // is gone by the time they run.
    auto show = [this](bool isShown) {
        mNormalUiObject->SetActive(isShown);
        RunningManager::Instance().IsShipUpStage = !isShown;
    };
    // A window that makes room for a fight closes when that has begun.
    MessageManager::Hear(this, {MSG_NOTIFY_SHOW_MAIN_DIALOG}, [=] { show(BattleManager::Instance().mIsSail); });
    MessageManager::Hear(this, {MSG_NOTIFY_HIDE_MAIN_DIALOG}, [=] { show(false); });
    // Shows the map button without asking the unlock rule. The next MSG_NOTIFY_PASS_LEVEL decides
    // by the rule again.
    MessageManager::Hear(this, {MSG_NOTIFY_SHOW_SAILMAP}, [this] {
        ShowSeaMapBtn(true);
        DialogManager::Instance().DestroyAllDialog();
    });
    MessageManager::Hear(this, {MSG_NOTIFY_PASS_LEVEL}, [this] { ShowSeaMapBtn(IsUnlockFunctionSeaMap(false)); });
    // The long table in RefreshUnlockBtn is worked through on these messages and once at the
    // start, not by the timer. A rule that depends on something else needs its message added here.
    MessageManager::Hear(this,
                         {MSG_NOTIFY_FINISH_MAINTASK, MSG_NOTIFY_PASS_LEVEL, MSG_UPDATE_PROPS,
                          MSG_NOTIFY_EVOLUTION_SHIP, MSG_NOTIFY_REFRESH_PREFERENTIAL_GIFT_DIALOG},
                         [this] {
                             RefreshDownBtn();
                             RefreshUnlockBtn();
                         });
}

void MainDialog::Started() {
    // Reads the flag and clears it in one step, so FirstEntry does not run again when the home
    // screen is started a second time, unless the flag has been set anew.
    if (std::exchange(RunningManager::Instance().FitstEntryGame, false)) FirstEntry();
    StartGame();
}

void MainDialog::FirstEntry() {
    auto& player = UserModel::Instance();
    auto* rudder = player.mShipBuildInfos.Find(ShipBuildType::Rudder);
    // All conditions must hold: a guide exists, the rudder has been built and is at exactly level
    // 1, and the lesson is not finished. The order matters, as rudder may be null and is tested
    // before its level is read.
    if (GuideManager::Exists() && rudder && rudder->buildLevel == 1 &&
        !std::ranges::count(player.mFinishedGuideGroupList, kSeaMapLesson))
        GuideManager::Instance().TriggerCommand(GuideCommand::ShowSeaMap);
    NotifyGiftPush(GiftPushType::First_Day_Login);
    // The limit itself already counts. The dialog is handed to RunningManager as a delayed one
    // instead of being opened in the middle of the start.
    if (player.mOffLineRewardTime >= kOffLineRewardFrom)
        RunningManager::Instance().AddDelayDialog(Constant::OffLineDialog, {}, 0);
}

void MainDialog::StartGame() {
    // Everything is set once directly, so that the buttons are right before the first message or
    // timer arrives.
    RefreshDownBtn();
    RefreshUnlockBtn();
    RefreshUpdateUnlockBtn();
    After(kEventOpensIn, [this] { UpdateSailEventRoot(); });
    ShowSeaMapBtn(IsUnlockFunctionSeaMap(false));
    // The two cases exclude each other: the guide hears of ChapterFinish only if no chapter's end
    // is still pending. With neither a pending end nor a guide, nothing happens.
    After(0.1f, [] {
        // The chapter's end was interrupted: the ship sails to it again.
        if (UserModel::Instance().mChapterState == ChapterState::WaitEnd) {
            ApiHelper::SailToChapterEnd();
        } else if (GuideManager::Exists()) {
            GuideManager::Instance().TriggerCommand(GuideCommand::ChapterFinish);
        }
    });
    auto openWaiting = [this] { OpenWaiting(); };
    // One early look after half a second, besides the regular one each second.
    After(0.5f, openWaiting);
    Every(1, [this] { RefreshUpdateUnlockBtn(); });
    Every(1, openWaiting);
}

// --- Buttons

void MainDialog::ButtonClick(std::string parameter) {
    // The menu opens only by a click on More while it is closed. If it is open, the second half is
    // false and More closes it; a click on any other button closes it too.
    mMoreObj->SetActive(parameter == "More" && !mMoreObj->IsActive());
    // The old listener goes first in any case, so repeated openings do not pile up listeners.
    // While the menu is open, the back key acts like a second click on More and closes it.
    CommonEvent::RemoveBackKeyListenner(mMoreObj.get());
    if (mMoreObj->IsActive())
        CommonEvent::AddBackKeyListenner(On(this, [this] { ButtonClick("More"); }), mMoreObj.get());
    if (parameter == "More") return;
    if (parameter == "GoOnSail") return ApiHelper::GoOnSail();
    if (parameter == "openSailEvent") return OpenSailEvent();
    if (parameter == "QuickBuild") {
        // Asked again at the click, because the button was set by an earlier refresh and a build
        // may have begun since. None opens nothing.
        if (auto next = NextBuild(); next != ShipBuildType::None)
            DialogManager::Instance().CreateDialog(Constant::QuickBuildDialog, {{"buildType", next}});
        return;
    }
    auto door = std::ranges::find(Doors(), parameter, &Door::button);
    if (door == Doors().end()) {  // the fleet, and what floats by
        BattleScene::Instance().OnClick(parameter);
        // Refreshes at once, so that the effect of the click does not have to wait for the timer.
        return RefreshUpdateUnlockBtn();
    }
    // A door without a rule passes straight on. With true instead of false the rule knows that the
    // player asked and is not just being polled.
    if (door->isOpen && !door->isOpen(true)) return;
    DialogManager::Instance().CreateDialog(door->dialog, door->parameters);
    if (parameter == "GunTechnology") ApiHelper::Announce(Constant::MSG_NOTIFY_CHANGE_SHIP_TURRET);
}

void MainDialog::GMButtonClick(std::string parameter) {
    // Stands before the writable user model is fetched, so without this setting none of the
    // commands below can change anything.
    if (!GameSettings::Instance().GM_TOOL_ENBALE) return;
    auto& player = UserModel::Writable();
    if (parameter == "GMTool") {
        DialogManager::Instance().CreateDialog(Constant::GMPropsListDialog);
    } else if (parameter == "GMShipAttribute") {
        DialogManager::Instance().CreateDialog(Constant::GMShipAllAttributeDialog);
    } else if (parameter == "GMPassLevel") {
        // Copied before the battle, since passing the level may change mUnlcokLevelID. EndBattle
        // and the tip must both name the level that was started.
        int level = player.mUnlcokLevelID;
        ApiHelper::StartBattle(level, nullptr);
        ApiHelper::EndBattle(level, true, 1, nullptr);
        ApiHelper::Tip(Translated("GM跳过——{0}", {{"0", level}}));
    } else if (parameter == "addExplore") {
        constexpr int kMore = 10;
        player.AddSaileExplore(kMore);
        ApiHelper::Tip(Translated("增加{0}探索度,仅GM开启", {{"0", kMore}}));
    }
}

// Names other than these two are ignored. Like the message for the sail map, showSeaMap skips the
// unlock rule.
void MainDialog::StartGuideEvent(std::string parameter) {
    if (parameter == "showSeaMap")
        ShowSeaMapBtn(true);
    else if (parameter == "closeLevelUI")
        DialogManager::Instance().DestroyAllDialog();
}

// --- What is there

void MainDialog::ShowSeaMapBtn(bool isShown) {
    // Button and voyage info belong together, so all callers switch them through this one method.
    mSeaMapBtnObj->SetActive(isShown);
    mSaileInfoRoot->SetActive(isShown);
}

void MainDialog::RefreshUnlockBtn() {
    using Part = Ref<Object> MainDialog::*;
    // Each row pairs a member of the dialog with the rule that shows it. Many features take two
    // rows, one for the button and one for its lock. The gun technology button, for example,
    // appears together with the bottom bar, and its lock picture stays until
    // IsUnlockFunctionGunTechnology opens. A new part needs a row here, or nothing in this method
    // switches it.
    static constexpr std::pair<Part, bool (*)()> kParts[] = {
        {&MainDialog::mTreasureBtnObj, IsShowFunctionTreasure},
        {&MainDialog::mTreasureBtnObjLockImage, Locked<IsUnlockFunctionTreasure>},
        {&MainDialog::mShopBtnObj, Unlocked<IsUnlockShop>},
        {&MainDialog::mMoreBtnObj, Unlocked<IsUnlockShop>},
        {&MainDialog::mToolsObj, Unlocked<IsUnlockShop>},
        {&MainDialog::mSevenDayTaskBtnObj, Unlocked<IsUnlockDailyTask>},
        {&MainDialog::mSignInBtnObj, Unlocked<IsUnlockSign>},
        {&MainDialog::mWarehouseBtnObj, Unlocked<IsUnlockFunctionWarehouse>},
        {&MainDialog::mAutomaticSalvageObj, Unlocked<IsUnlockFunctionDownWidget>},
        {&MainDialog::mAutomaticSalvageLockImage, Locked<IsUnlockFunctionAutomaticSalvage>},
        {&MainDialog::mAdsAssistanceObj, Unlocked<IsUnlockFunctionDownWidget>},
        {&MainDialog::mAdsAssistanceLockImage, Locked<IsUnlockFunctionAdsAssintance>},
        {&MainDialog::mGunTechnologyButton, Unlocked<IsUnlockFunctionDownWidget>},
        {&MainDialog::mGunTechnologyLockImage, Locked<IsUnlockFunctionGunTechnology>},
        {&MainDialog::mDungeonBtnObj, IsShowFunctionDungeon},
        {&MainDialog::mDungeonBtnObjLockImage, Locked<IsUnlockFunctionDungeon>},
        {&MainDialog::mShipPartBtnObj, Unlocked<IsUnlockShipPart>},
        {&MainDialog::mShipPartLockObj, IsShowFunctionShipPart},
        {&MainDialog::mChapterRewardBtnObj, Unlocked<IsUnlockFunctionChapterReward>},
        {&MainDialog::mVipBtnObj, IsUnlockFunctionVip},
        {&MainDialog::mThreeDayGiftBtnObj, IsShowFunctionThreeDayGift},
        {&MainDialog::mBattlePassBtnObj, IsUnlockFunctionBattlePass},
        {&MainDialog::mPreferentialGiftBtnObj, IsShowFunctionPreferentialGift},
        {&MainDialog::mInvitationRewardBtnObj, Unlocked<IsUnlockFunctionInvitationReward>},
        {&MainDialog::mFindLandObj, Unlocked<IsUnlockFunctionCompass>},
        {&MainDialog::mFleetLevelBtnObj, Unlocked<IsUnlockFunctionFleet>},
        {&MainDialog::mFleetDispatchBtnObj, Unlocked<IsUnlockFunctionFleet>},
        {&MainDialog::mFleetChangeBtnObj, Unlocked<IsUnlockFunctionFleet>},
        {&MainDialog::mFleetLockObj, IsShowFunctionFleet},
    };
    // A row holds only a pointer to a member; this->* turns it into the Ref of this dialog. That
    // is why the table can be static and constant.
    for (auto& [part, isShown] : kParts) (this->*part)->SetActive(isShown());
    RunningManager::Instance().IsUnlockThreeDayGift = IsUnlockFunctionThreeDayGift();
}

void MainDialog::RefreshUpdateUnlockBtn() {
    // A result of zero or more counts as running, a negative one as not running.
    auto isOn = [](auto* activity) { return RunningManager::Instance().IsDuringLimitActive(activity) >= 0; };
    // Shown only while the feature is open and at least one of its rewards has not been taken.
    mPreGameObj->SetActive(IsUnlockFunctionPreGame(false) && !IsGetAllPreGameReward());
    mGoFishBtnObj->SetActive(isOn(Constant::Active_GoFishing));
    mHeroRecruitBtnObj->SetActive(isOn(Constant::Active_HeroScore));
    mOnLineBtnObj->SetActive(isOn(Constant::Active_Online));
    // The same rule as in RefreshUnlockBtn. Asked here too, it lets the button follow changes that
    // come without a message.
    mPreferentialGiftBtnObj->SetActive(IsShowFunctionPreferentialGift());
    mQuickBuildBtnObj->SetActive(NextBuild() != ShipBuildType::None);
    mAutoSalvageImg->SetActive(UserModel::Instance().mIsAutoSalvage);
}

// Once it is open the bar slides in, and never again.
void MainDialog::RefreshDownBtn() {
    // This method runs on every change of props among other messages. Without the early return
    // each of them would start the slide again.
    if (mIsFinshedTaskState) return;
    mIsFinshedTaskState = IsUnlockFunctionDownWidget(false);
    mDownWeightObj->SetActive(mIsFinshedTaskState);
    // Until the bar opens, this object rests at the first marker. When it does open, the same
    // position is the start of its way to the second marker.
    mDownUpObj->SetAnchoredPosition(mDownUpTran1->AnchoredPosition());
    if (!mIsFinshedTaskState) return;
    // The final place must be read before the bar is moved away from it. From y = 100 the bar is
    // set to -400 and slides back to 100.
    Vec2 place = mDownWeightObj->AnchoredPosition();
    mDownWeightObj->SetAnchoredPosition(place - Vec2{0, kBarSlide});
    // An earlier sequence that is still running would move the same objects, so it is ended first.
    mDownSequeue.Kill();
    // Both moves take the same time and are joined, so the bar and the object above it arrive
    // together after a quarter of a second.
    mDownSequeue = Tween::Sequence()
                       .Append(Tween::MoveAnchored(mDownWeightObj, place, kBarSlideTime))
                       .Join(Tween::MoveAnchored(mDownUpObj, mDownUpTran2->AnchoredPosition(), kBarSlideTime));
}
