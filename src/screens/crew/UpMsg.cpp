/*
 * Shows one sailor of the crew handed to Init and carries out what the player does with them. Init
 * must come first: mCrew and mIndex name the sailor, and the level and row are read from UserModel
 * anew at each drawing. A successful change ends in Changed, which redraws the page and then tells
 * the owner of the list; changes of level go through LevelChanged, which also sends messages to
 * other screens.
 */
#include "UpMsg.h"

#include <algorithm>

#include "HeroAttributes.h"
#include "HeroLook.h"
#include "HeroStarCost.h"
#include "StaticData/StaticHero.h"
#include "StaticData/StaticHeroUpLevel.h"
#include "StaticData/StaticJob.h"
#include "StaticData/StaticShipBuild.h"
#include "StaticData/StaticTranslationText.h"
#include "actions/Heroes.h"
#include "actions/Tasks.h"
#include "core/Dialogs.h"
#include "core/GameSettings.h"
#include "core/MessageManager.h"
#include "core/Routes.h"
#include "core/Utils/Parse.h"
#include "engine/animation/Rig.h"
#include "engine/controls/Button.h"
#include "engine/controls/Text.h"
#include "engine/object/Prefab.h"
#include "engine/object/Register.h"
#include "model/UserModel.h"
#include "rules/Fleet.h"
#include "rules/Goods.h"
#include "rules/Heroes.h"
#include "rules/Numbers.h"
#include "ui/DialogManager.h"
#include "ui/PropCosts.h"

COMPONENT(UpMsg)

using namespace StaticDataInterface;
using namespace ApiHelper;

// Guide groups that UpLv marks as finished once a level is gained.
static constexpr int kTrainingLessons[] = {119, 127};

void UpMsg::Created() {
    // A change of goods redraws the costs of star and level, not the whole page.
    MessageManager::Hear(this, {Constant::MSG_UPDATE_PROPS}, [this] { ShowPrices(); });
}

void UpMsg::Init(CrewDuty::Post post, std::vector<int64_t> crew, int64_t uid, const Action<>& changed,
                 const Action<int64_t>& close) {
    mPost = post;
    mCrew = std::move(crew);
    // The uid must be in the crew. Otherwise mIndex would equal the size and Uid() would read past
    // the end.
    mIndex = std::ranges::find(mCrew, uid) - mCrew.begin();
    mChanged = changed;
    mClose = close;
    mGM->SetActive(GameSettings::Instance().GM_TOOL_ENBALE);
    Refresh();
}

// Looks the sailor up at each call, so the data is current; at() throws for a uid the player does
// not own.
const MyHeroInfo& UpMsg::Sailor() const { return UserModel::Instance().mMyHeroInfos.at(Uid()); }

void UpMsg::Refresh() {
    auto& sailor = Sailor();
    auto* row = Hero->GetData(sailor.heroID);
    if (!row) return LogError("不存在的" + sailor.heroID);
    object->Get<HeroLook>()->Show(*row);
    mPinFenTxt->SetText(GameFunction::GetScienceNumber(int64_t(GameFunction::GetHeroPower(sailor))));
    // The deck has no cabin to look up, and thus no job whose wanted attributes could be passed
    // on.
    auto* cabin = mPost.place == ShipBuildType::Deck ? nullptr : ShipBuild->GetDefaultShipBuildData(mPost.place);
    auto* job = cabin ? Job->GetJobData(cabin->Job) : nullptr;
    mHeroAttributes->Show(*row, sailor.level, Utils::ParseIntStrings(job ? job->NeedAttrType : "", ';'));
    ShowPrices();
    CrewDuty::ShowJob(Uid(), *mJobTxt);
    // Any post counts, not just mPost, so a sailor who works elsewhere is offered rest here. One
    // of the two buttons is shown, never both.
    bool isOnDuty = GameFunction::HeroIsOnShipBuild(Uid());
    mUpOnWarObj->SetActive(!isOnDuty);
    mDownOnWarObj->SetActive(isOnDuty);
    auto* ship = GameFunction::GetFleetSlot(mPost.fleetSlot);
    mRestRedObj->SetActive(ship && !GameFunction::IsFleetShipAtWork(*ship) &&
                           GameFunction::GetHeroNotOnShipBuild().empty());
    // Opening the page or turning to a sailor counts as having seen them.
    ChangeHeroIsNotNew(Uid());
}

void UpMsg::ShowPrices() {
    auto& sailor = Sailor();
    if (auto* row = Hero->GetData(sailor.heroID)) ShowStar(*row);
    ShowLevel(sailor.level);
}

void UpMsg::ShowStar(const Static_Hero_t& row) {
    // Show draws the cost and also tells whether the player can cover it. A row without a next one
    // is the last star.
    bool isEnough = mStarCost->Show(row), isLast = !Hero->GetNextHeroData(row.ID);
    mUpStarBtn->SetActive(!isLast);
    mUpStarBtn->SetStyle(isEnough ? "gold" : "grey");
    mStarRedObj->SetActive(isEnough && GameFunction::HeroIsOnShipBuild(Uid()));
    mMaxStarObj->SetActive(isLast);
}

void UpMsg::ShowLevel(int level) {
    int chapter = UserModel::Instance().mUnlockChapterID;
    mLvTxt->SetText(fmt::format("Lv.{}/{}", level, HeroUpLevel->GetCurMaxLv(chapter)));
    auto* step = HeroUpLevel->GetData(level);
    // The order matters: step may be null, and isGated reads it only when isLast is false. In the
    // same way the costs below are fetched only for a level that can be bought now.
    bool isLast = !step || level >= HeroUpLevel->GetMaxLv(), isGated = !isLast && chapter < step->UnlcokChapterID;
    bool isPaid = !isLast && !isGated &&
                  mCosts->Show(*HeroUpLevel->GetCostPropIds(level), *HeroUpLevel->GetCostPropCounts(level));
    mCosts->SetActive(!isLast && !isGated);
    mRemainLvText->SetActive(isGated);
    // If the step needs chapter 6 and the player is at 5, the level is gated and the text names
    // chapter 5, the one to be won.
    if (isGated)
        mRemainLvText->SetText(Translated("通过第{chapter}章可升级", {{"chapter", step->UnlcokChapterID - 1}}));
    mMaxLvObj->SetActive(isLast);
    mUpLvBtn->SetActive(!isLast);
    mUpLvBtn->SetStyle(isPaid ? "green" : "grey");
    mLvRedObj->SetActive(isPaid && GameFunction::HeroIsOnShipBuild(Uid()));
}

// The page comes first, then the callback by which the list redraws itself.
void UpMsg::Changed() {
    Refresh();
    mChanged();
}

// Shared by training, rebirth and the GM button. The messages go out after both page and list are
// up to date.
void UpMsg::LevelChanged() {
    Changed();
    Announce(Constant::MSG_NOTIFY_UPHEROLV);
    Announce(Constant::MSG_NOTIFY_CHANGE_HERO_ABILITY, Uid());
    Announce(Constant::MSG_NOTIFY_CHANGEHERO_FLEET_DISPATCH_DIALOG);
}

void UpMsg::ButtonClick(std::string button) {
    // Steps are unsigned, so going left means adding size - 1: among 5 sailors, index 0 turns to
    // (0 + 4) % 5 = 4. Going right from 4 gives 0.
    auto turn = [this](size_t steps) {
        mIndex = (mIndex + steps) % mCrew.size();
        Refresh();
    };
    if (button == "CloseBtn")
        mClose(Uid());
    else if (button == "LeftBtn")
        turn(mCrew.size() - 1);
    else if (button == "RightBtn")
        turn(1);
    else if (button == "UpLv")
        UpLv();
    else if (button == "UpStar")
        UpStar();
    else if (button == "Reborn")
        Reborn();
    else if (button == "UpOnWarBtn")
        CrewDuty::PutOn(mPost, Uid(), On(this, [this] { Changed(); }));
    else if (button == "DownWarBtn")
        CrewDuty::TakeOff(Uid(), On(this, [this] { Changed(); }));
    else if (button == "GM" && GameSettings::Instance().GM_TOOL_ENBALE)
        UpToMaxLevel();
}

void UpMsg::UpLv() {
    UpLevelHero(Uid(), On(this, [this](int error) {
                    // Any error leaves page, lessons and messages untouched.
                    if (error) return;
                    for (int lesson : kTrainingLessons) AddFinishedGuideGroupID(lesson);  // they would ask for it
                    UpLvAnim();
                    Tip("升级成功");
                    LevelChanged();
                }));
}

// Each level gained gets an effect of its own, which destroys its object when the animation ends.
void UpMsg::UpLvAnim() {
    auto* effect = Instantiate(mUpLvSkeletonGPrefab, mUpSkeleGParent.get())->Get<Rig>();
    effect->Play(0, "animation", false, On(effect, [effect] { Destroy(effect->object); }));
}

void UpMsg::UpStar() {
    // The star is raised in that dialog; this page redraws and announces it when called back.
    DialogManager::Instance().CreateDialog(Constant::HeroUpStarDialog,
                                           {{"heroUid", Uid()}, {"upStarCallBack", Action<>(On(this, [this] {
                                                                     Changed();
                                                                     Announce(Constant::MSG_NOTIFY_UPHEROSTAR);
                                                                 }))}});
}

void UpMsg::Reborn() {
    if (Sailor().level < 2) return Tip("1级的船员不能重生");
    // The page and the other screens hear of the new level through this callback, which is handed
    // on once the player has agreed.
    auto reborn = GameFunction::ShowReceived(On(this, [this] { LevelChanged(); }));
    DialogManager::Instance().AddPopDialog(Translated("重生之后该船员将变为1级，返回之前的升级消耗，确定要重生吗？"),
                                           On(this, [this, reborn] { ReBronMyhero(Uid(), reborn); }), Always([] {}));
}

void UpMsg::UpToMaxLevel() {
    // Rises until the first error. The loop needs UpLevelHero to call back before it returns, as
    // the flag is a local variable. Page and messages follow once at the end, not per level.
    bool isRising = true;
    while (isRising) UpLevelHero(Uid(), On(this, [&](int error) { isRising = !error; }));
    LevelChanged();
}
