// The fishing days: tasks give rods, each cast gives a point, and points open chests. Further pages list what can be
// achieved until the last day, and offers.

#include <set>

#include "StaticData/StaticFishTaskPointReward.h"
#include "StaticData/StaticPayShop.h"
#include "StaticData/StaticTask.h"
#include "actions/Activities.h"
#include "actions/Answers.h"
#include "actions/Shop.h"
#include "core/Dialogs.h"
#include "core/Goods.h"
#include "core/MessageManager.h"
#include "core/Routes.h"
#include "engine/controls/Text.h"
#include "engine/object/Register.h"
#include "engine/store/Archive.h"
#include "model/RunningManager.h"
#include "model/UserModel.h"
#include "rules/Gifts.h"
#include "rules/Goods.h"
#include "screens/shop/OfferLook.h"
#include "ui/BaseDialog.h"
#include "ui/DialogManager.h"
#include "ui/PointRewards.h"
#include "ui/RowList.h"
#include "ui/Tabs.h"
#include "ui/TaskRow.h"

// Draws the fishing pages from UserModel and sends off requests for rewards and purchases. Refresh
// is the centre of it: it rebuilds the open page only, and the callbacks of tasks, achievements
// and chests lead back to it. A timer compares a text snapshot of the player's progress with the
// one last drawn, so changes made elsewhere show up too. Offers live apart from this: a store row
// keeps the offer given to Show and redraws itself after a purchase, so Show has to come before
// Buy.
class FishStoreItem : public Component {
  public:
    void Show(const Static_PayShop_t* offer);
    void Buy();

    FIELDS(mLook, mStockTxt, mPayBtn, mDiamondBtn, mADBtn, mDiamondTxt)
    HANDLERS(Buy)

  private:
    int BuyTimes() const;

    // Null until Show. It points at the row it was given and does not own it.
    const Static_PayShop_t* mPayShopData = nullptr;
    Ref<OfferLook> mLook;
    Ref<Text> mStockTxt, mDiamondTxt;
    Ref<Object> mPayBtn, mDiamondBtn, mADBtn;  // one for each way to pay
};
COMPONENT(FishStoreItem)

class FishDialog : public BaseDialog {
  public:
    void Started() override;
    void ButtonClick(const std::string& name);

    FIELDS(mOverTxt, mTabs, mPoints, mTasks, mFishPropTxt, mAchievements, mOffers, mRedGoals)
    HANDLERS(ButtonClick)

  private:
    using Take = void (*)(const std::string& taskID, const GoodsCallback& callBack);
    // The take argument is the request that differs between daily tasks and achievements; each row
    // ties it to its own task id.
    std::vector<ListedTask> Listed(const OrderedMap<std::string, TaskInfo>& tasks, bool isInStages, Take take);
    static std::string Progress();
    void ShowTime();
    void Refresh();
    void TakeChest(const Static_FishTaskPointReward_t& chest);

    // 0 is tasks and chests, 1 is achievements, and any other number shows the offers.
    int mPage = 0;
    // What Progress gave at the last Refresh. It starts empty, which Progress can never return,
    // since its text has spaces in it; so the page gets drawn by the first ShowTime at the latest.
    std::string mShownProgress;
    Ref<Text> mOverTxt, mFishPropTxt;
    Ref<TabWightItems> mTabs;
    Ref<PointRewards> mPoints;
    RowList<TaskRow> mTasks, mAchievements;
    RowList<FishStoreItem> mOffers;
    Ref<Object> mRedGoals;
};
COMPONENT(FishDialog)

void FishDialog::Started() {
    // These messages redraw at once, even if the snapshot has not changed.
    MessageManager::Hear(this, {Constant::MSG_NOTIFY_NEW_DAY, Constant::MSG_NOTIFY_REFRESH_TABREDOBJ_SEVENTASK},
                         [this] { Refresh(); });
    // The index counts the rows of the active round, so Refresh has to push the chests in the
    // table's order. The round is read at the tap, because it may have changed since the dialog
    // opened.
    mPoints->Init(On(this, [this](int chest) {
        TakeChest(
            *StaticDataInterface::FishTaskPointReward->GetAllDataByRound(UserModel::Instance().mActiveGoFishingRound)
                 .at(size_t(chest)));
    }));
    mTabs->Init(On(this, [this](int page) {
        // Set first, because Refresh looks at it to choose what to draw.
        mPage = page;
        Refresh();
    }));
    ShowTime();
    Every(1, [this] { ShowTime(); });
}

// It changes as the crew works, and when the fishing days begin or end.
std::string FishDialog::Progress() {
    // Whole task maps go in, so a changed status counts as much as a changed number. With 3 rods
    // and 7 points the text ends in "3 7"; once it ends in "2 8", ShowTime sees the difference.
    // Purchase counts are left out, as store rows redraw themselves.
    auto& player = UserModel::Instance();
    return fmt::format("{} {} {} {}", engine::Save(player.mGoFishingTaskInfos),
                       engine::Save(player.mActiveGoFishingAchievementTaskInfos),
                       player.PropCount(Constant::FishingRod), player.PropCount(Constant::GoFishingTaskPoint));
}

// The countdown is written at each call, but the lists are rebuilt only on a real change and not
// every second.
void FishDialog::ShowTime() {
    mOverTxt->SetText(GameFunction::GetActiveLeftText(Constant::Active_GoFishing));
    if (mShownProgress != Progress()) Refresh();
}

void FishDialog::ButtonClick(const std::string& name) {
    if (name == "MsgBtn")
        DialogManager::Instance().CreateDialog(
            Constant::MiniGameExplainDialog,
            {{"des",
              std::string("每日可完成任务获得鱼竿。\\n可消耗鱼竿参与钓鱼玩法。\\n通过钓鱼玩法可获得钻石、金币、科技点等"
                          "资源奖励。\\n累计参与一定次数钓鱼可领取额外奖励。")}});
    if (name == "GoFish") {
        // This dialog is closed along with the others, so no member is used after it. Closing the
        // lagoon opens a new one.
        DialogManager::Instance().DestroyAllDialog();
        DialogManager::Instance().CreateDialog(Constant::FishGameDialog);
    }
}

void FishDialog::Refresh() {
    auto& player = UserModel::Instance();
    // Stored before drawing; otherwise the next tick would find a difference and draw the same
    // page again.
    mShownProgress = Progress();
    // Done before the pages part, since the mark has to be right whichever page is open. Completed
    // means reached but not yet taken.
    mRedGoals->SetActive(std::ranges::any_of(player.mActiveGoFishingAchievementTaskInfos, [](auto& goal) {
        return goal.second.taskStatus == TaskStatus::Completed;
    }));
    if (mPage == 0) {
        mFishPropTxt->SetText(std::to_string(player.PropCount(Constant::FishingRod)));
        mTasks.Show(Listed(player.mGoFishingTaskInfos, false, ApiHelper::ReceiveActiveGoFishingTaskReward));
        std::vector<PointReward> chests;
        for (auto* row : StaticDataInterface::FishTaskPointReward->GetAllDataByRound(player.mActiveGoFishingRound))
            chests.push_back(ChestOf(*row, std::ranges::count(player.mReceiveActiveGoFishingPointReward, row->Id) > 0));
        // The last row is taken as the dearest chest, and the points shown stop there: with 63
        // points and a last chest at 50, 50 is shown. A round without chests gives 0, as back()
        // must not be called on an empty list.
        int64_t most = chests.empty() ? 0 : chests.back().points;
        mPoints->Show(std::min(player.PropCount(Constant::GoFishingTaskPoint), most), chests);
    } else if (mPage == 1) {
        mAchievements.Show(
            Listed(player.mActiveGoFishingAchievementTaskInfos, true, ApiHelper::ReceiveActiveGoFishingAchievement));
    } else {
        constexpr int fishing = 10;
        mOffers.Show(StaticDataInterface::PayShop->GetPayShopByGiftType(fishing));
    }
}

// What can be taken comes first. Of goals in stages only the next one is listed, besides those that are reached.
std::vector<ListedTask> FishDialog::Listed(const OrderedMap<std::string, TaskInfo>& tasks, bool isInStages, Take take) {
    std::vector<ListedTask> listed;
    // Task types that already have an untaken goal in the list.
    std::set<int> types;
    for (auto& [id, info] : tasks) {
        auto* task = StaticDataInterface::Task->GetTask(id);
        // A saved task whose row is no longer in the table is left out.
        if (!task) continue;
        bool isTaken = info.taskStatus == TaskStatus::Received;
        // Taken goals never reach the insert, so they do not use up their type. If the stages of
        // one type stand as taken, completed, pending, the first two are listed and the third is
        // skipped. This relies on the map giving the stages in order.
        if (isInStages && !isTaken && !types.insert(task->TaskType).second) continue;
        // The id is copied into the action, because the tap comes long after this loop.
        listed.push_back({task, info.times, info.taskStatus, On(this, [this, take, id = id] {
                              take(id, GameFunction::ShowReceived(On(this, [this] { Refresh(); })));
                          })});
    }
    // Ranks are 0 for completed, 1 for pending and 2 for the rest. Being stable, the sort keeps
    // the map's order within a rank, so rows do not jump about between redraws.
    std::ranges::stable_sort(listed, {}, [](auto& task) {
        return task.status == TaskStatus::Completed ? 0 : task.status == TaskStatus::Pending ? 1 : 2;
    });
    return listed;
}

void FishDialog::TakeChest(const Static_FishTaskPointReward_t& chest) {
    Action<> refresh = On(this, [this] { Refresh(); });
    // Other chests are requested right away. For a skin chest nothing is requested here: the
    // picker gets the chest's id and the same refresh.
    if (chest.RewardId != Constant::OptionalSkin_ID)
        return ApiHelper::ReceiveActiveGoFishingPointReward(chest.Id, GameFunction::ShowReceived(refresh));
    // The chest stays closed until a skin is chosen.
    DialogManager::Instance().CreateDialog(Constant::SkinSelectSelfDialog,
                                           {{"chest", chest.Id}, {"callback", refresh}});
}

// --- The shop

int FishStoreItem::BuyTimes() const {
    // An offer without an entry has not been bought yet.
    auto* bought = UserModel::Instance().mPurchaseGoodsInfos.Find(mPayShopData->ID);
    return bought ? bought->buyTimes : 0;
}

void FishStoreItem::Show(const Static_PayShop_t* offer) {
    mPayShopData = offer;
    mLook->Show(*offer);
    // With 5 for sale and 2 bought this shows "3/5". A SellTimes of 0 means no limit, so the text
    // stays blank.
    mStockTxt->SetText(offer->SellTimes > 0 ? fmt::format("{}/{}", offer->SellTimes - BuyTimes(), offer->SellTimes)
                                            : "");
    // The values have to match the CurrencyType column. Gold has no button here but keeps its
    // place, so that Advertisement comes out as 4.
    enum { Money = 1, Diamonds, Gold, Advertisement };
    mPayBtn->SetActive(offer->CurrencyType == Money);
    mDiamondBtn->SetActive(offer->CurrencyType == Diamonds);
    mADBtn->SetActive(offer->CurrencyType == Advertisement);
    mDiamondTxt->SetText(std::to_string(offer->SellPrice));
}

void FishStoreItem::Buy() {
    // Showing the same offer again counts the purchase just made.
    Action<> refresh = On(this, [this] { Show(mPayShopData); });
    // The skin gift is handled further down and can be had outside the fishing days as well.
    if (mPayShopData->ID != "SkinGift01") {
        // Rods are of use in the fishing days only.
        if (RunningManager::Instance().IsDuringLimitActive(Constant::Active_GoFishing) < 0)
            return ApiHelper::Tip("请等待活动开启");
        return ApiHelper::PurchaseShopGoods(mPayShopData->ID, GameFunction::ShowReceived(refresh));
    }
    // No purchase request is sent from here for the skin gift, so its stock is checked before the
    // picker opens. As in Show, 0 means no limit.
    if (mPayShopData->SellTimes > 0 && BuyTimes() >= mPayShopData->SellTimes) return ApiHelper::Tip("该商品已售罄");
    // The picker sells the skin and shows it.
    DialogManager::Instance().CreateDialog(Constant::SkinSelectSelfDialog, {{"callback", refresh}});
}
