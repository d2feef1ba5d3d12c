#include "MainDialog.h"
#include "actions/Goods.h"
#include "battle/BattleManager.h"
#include "core/Constant.h"
#include "core/SceneHelper.h"
#include "engine/object/Object.h"
#include "model/RunningManager.h"
#include "model/UserModel.h"
#include "rules/ChallengeType.h"
#include "rules/Goods.h"
#include "rules/SailRoute.h"
#include "ui/DialogManager.h"

// Some events open nothing, and a dialog may have been closed: the buttons get the ship on her way again.
void MainDialog::UpdateSailEventRoot() {
    bool isArrived = RunningManager::Instance().mSailRouteInfo.isArrived;
    mGoOnSailButton->SetActive(isArrived);
    mOpenSailEventButton->SetActive(isArrived);
}

void MainDialog::OpenSailEvent(bool isClick) {
    auto& route = RunningManager::Instance().mSailRouteInfo;
    if (!route.isArrived || route.eventIndex >= int(route.eventInfos.size())) return;
    auto event = route.eventInfos[route.eventIndex];
    auto* row = StaticDataInterface::SailEvent->GetSailEvent(event.sailEventID);
    if (isClick || !row || row->DiscoverRewards != 1) return ShowEventDialog(event);
    Action<SailRouteEventInfo> show = On(this, [this](const SailRouteEventInfo& found) { ShowEventDialog(found); });
    DialogManager::Instance().CreateDialog(Constant::DiscoveryRewardDialog,
                                           {{"eventID", event.sailEventID}, {"eventInfo", event}, {"callBcak", show}});
}

void MainDialog::ShowEventDialog(const SailRouteEventInfo& eventInfo) {
    using enum SailRouteEventType;
    auto open = [](const char* dialog, const Parameters& parameters = {}) {
        DialogManager::Instance().CreateDialog(dialog, parameters);
    };
    auto challenge = [&](ChallengeType type) {
        if (eventInfo.levelInfo)
            open(Constant::ChallengeDialog, {{"levelInfo", *eventInfo.levelInfo}, {"challengeType", type}});
    };
    switch (eventInfo.eventType) {
        case Battle:
            return challenge(ChallengeType::NormalChallenge);
        case EliteBattle:
            return challenge(ChallengeType::EliteChallenge);
        case Pub:
            return open(Constant::PubDialog);
        case Trade:
            return open(Constant::TradeDialog);
        case Market:
            return open(Constant::MarketDialog);
        case Tribe:
            return open(Constant::TribeDialog);
        case Altar:
            return open(Constant::AltarDialog);
        case BoxIsland:
            return open(Constant::BoxInTheGroundDialog);
        case ReceiveSalvageReward:
            return open(Constant::VoyageSettlementDialog);
        case DriftingGroup:
            return open(Constant::SailEventEntryDialog, {{"eventID", eventInfo.sailEventID}});
        case SanXianGuiDong:
            return open(Constant::SanYuanGuiDongDialog);
        case HuangJinKuangGong:
            return open(Constant::HuangJinKuangGongDialog);
        case FoodField:
            return ReceiveField(4, PropChannelType::FoodField);
        case DiamondField:
            return ReceiveField(5, PropChannelType::DiamondField);
        case WoodField:
            return ReceiveField(6, PropChannelType::WoodField);
        case PuzzleSeaMap:
            return open(Constant::PuzzleDialog);
        case RescueBoat:
            return open(Constant::LogisticsDialog);
        case CatchAnimal:
            return SceneHelper::Instance().LoadSceneAsync(Constant::CatchMiniGameScene);
        case CutGrass:
            return SceneHelper::Instance().LoadSceneAsync(Constant::SpiritPlantScene);
        case ChapterFinish:
            if (UserModel::Instance().mChapterState == ChapterState::WaitEnd) open(Constant::NewDiscoveriesDialog);
            return;
        case None:
        case Island:
        case BattleBoss:
            return;
    }
}

void MainDialog::ReceiveField(int giftType, PropChannelType channel) {
    std::vector<GoodsInfo> received;
    for (auto& goods : GameFunction::GenerateGiftGoodsInfo(giftType))
        ApiHelper::Append(received, ApiHelper::UpdateGoods(goods, channel));
    if (received.empty()) return GoOnSail();
    GameFunction::OpenRewardDialog(received, On(this, [this] { GoOnSail(); }));
}

void MainDialog::GoOnSail() {
    RunningManager::Instance().EndSailRouteEvent(nullptr);
    BattleManager::Instance().SailStart();
    ApiHelper::Announce(Constant::MSG_NOTIFY_REFRESH_TOCONTINUESAIL);
}
