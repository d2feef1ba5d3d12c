/*
 * Turns the event that the ship has reached into a reward, a dialog or another scene. An arrival
 * stays marked in mIsEventWaiting until OpenWaiting finds the moment for it. OpenSailEvent then
 * clears the mark, lets a first discovery be rewarded and hands a copy of the event to
 * ShowEventDialog, which chooses by event type. Food, diamond and wood fields go to ReceiveField,
 * which books the goods and sends the ship on.
 */
#include "MainDialog.h"
#include "StaticData/StaticSailEvent.h"
#include "actions/Compass.h"
#include "actions/Goods.h"
#include "battle/BattleManager.h"
#include "core/Constant.h"
#include "core/Dialogs.h"
#include "core/SceneHelper.h"
#include "engine/object/Object.h"
#include "model/RunningManager.h"
#include "model/UserModel.h"
#include "rules/ChallengeType.h"
#include "rules/Goods.h"
#include "rules/SailRoute.h"
#include "scene/BattleScene.h"
#include "ui/DialogManager.h"

// Some events open nothing, and a dialog may have been closed: the buttons get the ship on her way again.
void MainDialog::UpdateSailEventRoot() {
    bool isArrived = RunningManager::Instance().mSailRouteInfo.isArrived && !BattleManager::Instance().mIsSalvage;
    mGoOnSailButton->SetActive(isArrived);
    mOpenSailEventButton->SetActive(isArrived);
}

// Nobody is torn out of what they are doing.
void MainDialog::OpenWaiting() {
    auto& session = RunningManager::Instance();
    auto& sea = BattleManager::Instance();
    // On the way to the next sea, while the main screen is away, only its chest comes.
    bool isOnWay = UserModel::Instance().mChapterState == ChapterState::WaitEnd && sea.mIsSail;
    // Asked before IsIdle, and it returns at once, so neither a kept result nor a delayed dialog
    // comes up in the same call.
    if (isOnWay && mIsEventWaiting && !DialogManager::Instance().IsDialogExist()) return OpenSailEvent();
    if (!session.IsIdle() || sea.ShowKeptResult()) return;
    // When ShowFetched returns true the event is not opened, and mIsEventWaiting stays set for a
    // later call.
    if (mIsEventWaiting && !BattleScene::Instance().ShowFetched()) OpenSailEvent();
    session.OpenDelayDialog();
}

void MainDialog::OpenSailEvent() {
    // Cleared before the lookup, so the mark does not survive when there is no current event.
    mIsEventWaiting = false;
    auto* here = GameFunction::GetCurrentSailEvent();
    if (!here) return;
    // She also arrives anew when she comes back from a fight for the chapter.
    bool isKnown = std::exchange(here->isReceivedSettlement, true);
    // Copied after the exchange, so the copy already carries isReceivedSettlement as true. The
    // discovery dialog and its callback work on this copy, not on the entry in the route.
    auto event = *here;
    auto* row = StaticDataInterface::SailEvent->GetSailEvent(event.sailEventID);
    if (isKnown || !row || row->DiscoverRewards != 1) return ShowEventDialog(event);
    Action<SailRouteEventInfo> show = On(this, [this](const SailRouteEventInfo& found) { ShowEventDialog(found); });
    DialogManager::Instance().CreateDialog(Constant::DiscoveryRewardDialog,
                                           {{"eventID", event.sailEventID}, {"eventInfo", event}, {"callback", show}});
}

void MainDialog::ShowEventDialog(const SailRouteEventInfo& eventInfo) {
    using enum SailRouteEventType;
    auto type = eventInfo.eventType;
    Parameters parameters;
    switch (type) {
        case Battle:
        case EliteBattle:
            // A fight without level data opens nothing.
            if (!eventInfo.levelInfo) return;
            parameters = {
                {"levelInfo", *eventInfo.levelInfo},
                {"challengeType", type == Battle ? ChallengeType::NormalChallenge : ChallengeType::EliteChallenge}};
            break;
        case FoodField:
            return ReceiveField(4, PropChannelType::FoodField);
        case DiamondField:
            return ReceiveField(5, PropChannelType::DiamondField);
        case WoodField:
            return ReceiveField(6, PropChannelType::WoodField);
        case CatchAnimal:
        case CutGrass:
            BattleManager::Instance().CleanAllBuildingEvent();  // a gun under way would be forgotten
            return SceneHelper::Instance().LoadSceneAsync(type == CatchAnimal ? Constant::CatchMiniGameScene
                                                                              : Constant::SpiritPlantScene);
        case DriftingGroup:
            if (eventInfo.isSalvaged) return BattleManager::Instance().EndSalvage();  // tells what it has brought
            break;
        case ChapterFinish:
            if (UserModel::Instance().mChapterState != ChapterState::WaitEnd) return;
            break;
        default:
            break;
    }
    // Only types that left the switch by break come here, and only the two kinds of battle bring
    // parameters. An empty name means that the type has no screen.
    std::string screen = GameFunction::GetSailEventScreen(type);
    if (!screen.empty()) DialogManager::Instance().CreateDialog(screen, parameters);
}

void MainDialog::ReceiveField(int giftType, PropChannelType channel) {
    std::vector<GoodsInfo> received;
    UserModel::Writable().Sail([&] {
        for (auto& goods : GameFunction::GenerateGiftGoodsInfo(giftType))
            ApiHelper::Append(received, ApiHelper::UpdateGoods(goods, channel));
    });
    // Sailing on is otherwise the callback of the reward dialog. With nothing received no dialog
    // opens, so the ship has to be sent on here.
    if (received.empty()) return ApiHelper::GoOnSail();
    GameFunction::OpenRewardDialog(received, Always([] { ApiHelper::GoOnSail(); }));
}
