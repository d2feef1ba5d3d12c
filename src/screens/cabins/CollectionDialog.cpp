// The player's collectibles, the best earners first. Opened for a place in a cabin, it chooses who works there;
// otherwise it sells those that are not needed.

#include "CollectionHouse.h"
#include "CollectionItem.h"
#include "StaticData/StaticTranslationText.h"
#include "actions/Collectibles.h"
#include "engine/controls/Button.h"
#include "engine/object/Object.h"
#include "engine/object/Register.h"
#include "model/UserModel.h"
#include "rules/Cabins.h"
#include "rules/Goods.h"
#include "ui/BaseDialog.h"
#include "ui/DialogManager.h"
#include "ui/RowList.h"
#include "ui/Tabs.h"

// RefreshItems is the centre: a change of tab, a tap on a row and a finished sale lead there, and
// it rebuilds the uids, the button styles and the rows from UserModel. Choose and the selling
// methods work on mCollectionUids, which holds just the kind of the open tab. IsChoosing separates
// the two uses of the window.
class CollectionDialog : public BaseDialog {
  public:
    void Started() override;
    void Choose();
    void OneKeySell();
    void getFunction() { CollectionHouse::ShowSources(mCollectType); }

    FIELDS(mNoCollectinRemainObj, mRooms, mFindMore, mChooseObj, mOneKeySellObj, tabWidgetController, mCollections)
    HANDLERS(Choose, OneKeySell, getFunction)

  private:
    bool IsChoosing() const { return mShipBuildType != ShipBuildType::None; }
    std::vector<int64_t> GetCollectionSortUIds() const;
    void RefreshItems();
    void SellCallBack(int64_t uid);
    void SellCollection(const std::vector<int64_t>& uids);

    Ref<Object> mNoCollectinRemainObj;
    std::vector<Ref<Object>> mRooms;  // an empty one for each kind
    Ref<Object> mFindMore;
    Ref<Button> mChooseObj, mOneKeySellObj;
    Ref<TabWightItems> tabWidgetController;
    RowList<CollectionItem> mCollections;
    ShipBuildType mShipBuildType = ShipBuildType::None;  // the house that gets one
    CollectType mCollectType = CollectType::RareAnimals;
    int64_t mOldChooseCollectionUid = -1;  // the one that is there now
    int64_t mChosen = -1;
    std::vector<int64_t> mCollectionUids;
};
COMPONENT(CollectionDialog)

void CollectionDialog::Started() {
    // Without this parameter the type is None, and the window opens for selling.
    mShipBuildType = GetParameter("shipBuildType").Get<ShipBuildType>(ShipBuildType::None);
    mChosen = mOldChooseCollectionUid = GetParameter("collectUID").Get<int64_t>(-1);
    mChooseObj->SetActive(IsChoosing());
    mOneKeySellObj->SetActive(!IsChoosing());
    // The handler has to be in place before RefreshButton selects the first tab, since nothing
    // else in Started fills the list.
    tabWidgetController->InitNoSetDefault(On(this, [this](int tab) {
        // Tabs count from 0 and kinds from 1, so tab 0 stands for kind 1; the first tab is worked
        // out below by the reverse step.
        mCollectType = CollectType(tab + 1);
        RefreshItems();
    }));
    int tab = IsChoosing() ? int(CollectionHouse::Kind(mShipBuildType)) - 1 : 0;
    // A house takes a single kind, so only that kind's tab is offered.
    if (IsChoosing()) tabWidgetController->SetActiveTabs({tab});
    tabWidgetController->RefreshButton(tab);
}

std::vector<int64_t> CollectionDialog::GetCollectionSortUIds() const {
    std::vector<int64_t> uids;
    for (auto& [uid, owned] : UserModel::Instance().mCollectInfos) {
        auto* row = StaticDataInterface::Collectibles->GetCollectibles(owned.collectID);
        if (row && row->CollectType == int(mCollectType)) uids.push_back(uid);
    }
    // Higher efficiency comes first, and equals keep the order of the player's collection: 3, 5, 5
    // becomes 5, 5, 3 with the two fives in their old order.
    std::ranges::stable_sort(uids, std::greater(), GameFunction::GetCollectEfficiency);
    return uids;
}

void CollectionDialog::RefreshItems() {
    mCollectionUids = GetCollectionSortUIds();
    bool isEmpty = mCollectionUids.empty();
    mNoCollectinRemainObj->SetActive(isEmpty);
    for (size_t i = 0; i < mRooms.size(); ++i) mRooms[i]->SetActive(int(i) + 1 == int(mCollectType));
    mFindMore->SetActive(!isEmpty);
    mChooseObj->SetStyle(isEmpty ? "grey" : "green");
    auto spare = GameFunction::GetOneKeySellCollections(mCollectionUids, GameFunction::CollectionIsOnBuild());
    mOneKeySellObj->SetStyle(spare.empty() ? "grey" : "gold");
    // A choice that is not in this list, such as -1 for an empty place or one just sold, falls
    // back to the first and best entry. An empty list leaves mChosen as it is.
    if (!mCollectionUids.empty() && std::ranges::count(mCollectionUids, mChosen) == 0) mChosen = mCollectionUids[0];
    // A better one is sought only when there is one to replace; for an empty place nothing gets
    // the mark.
    int64_t best = IsChoosing() && mOldChooseCollectionUid != -1
                       ? GameFunction::GetShowIsToChangeCollectionEfficiency(mCollectType)
                       : -1;
    std::vector<CollectionEntry> rows;
    for (int64_t uid : mCollectionUids) {
        // If 7 works there and 9 is best, only the row of 9 is marked; if 7 is itself the best, no
        // row is.
        CollectionEntry row{uid, IsChoosing() && uid == mChosen, uid == best && best != mOldChooseCollectionUid};
        // Each row gets exactly one of the two actions. CollectionItem takes a filled `chosen` as
        // the sign to offer choosing instead of selling.
        if (IsChoosing())
            row.chosen = On(this, [this, uid] {
                mChosen = uid;
                RefreshItems();
            });
        else
            row.sold = On(this, [this, uid] { SellCallBack(uid); });
        rows.push_back(row);
    }
    mCollections.Show(std::move(rows));
}

void CollectionDialog::Choose() {
    // Both tests are needed: mChosen may name nothing that is owned, and with an empty list it may
    // still hold an earlier uid.
    if (!UserModel::Instance().mCollectInfos.contains(mChosen) || mCollectionUids.empty())
        return ApiHelper::Tip("请选择藏品");
    ApiHelper::ShipBuildOnWearCollectibles(mShipBuildType, GetParameter("slotIndex").Get<int>(), mChosen,
                                           On(this, [this](int error) {
                                               // The window closes only on success; after an error
                                               // it stays open for another choice.
                                               if (!error) DialogManager::Instance().DestroyDialog(this);
                                           }));
}

// --- Selling

void CollectionDialog::OneKeySell() {
    // Counts the open tab alone: three collectibles of this kind are refused, while four go on to
    // the search for spare ones.
    if (mCollectionUids.size() < 4) return ApiHelper::Tip("至少保留四个收藏品");
    auto spare = GameFunction::GetOneKeySellCollections(mCollectionUids, GameFunction::CollectionIsOnBuild());
    if (spare.empty()) return ApiHelper::Tip("没有可出售的收藏品");
    SellCollection(spare);
}

void CollectionDialog::SellCallBack(int64_t uid) {
    auto atWork = GameFunction::CollectionIsOnBuild();
    // One at work is refused before anything else, so the question below never comes up for it.
    if (std::ranges::count(atWork, uid) > 0) return ApiHelper::Tip("该收藏品被占用无法出售");
    auto spare = GameFunction::GetOneKeySellCollections(mCollectionUids, atWork);
    // One that the bulk sale would also give up is sold without asking; another needs the player's
    // consent first.
    if (std::ranges::count(spare, uid) > 0) return SellCollection({uid});
    DialogManager::Instance().AddPopDialog(Translated("目标收藏品获取奖励效率较高，是否确定出售？"),
                                           On(this, [this, uid] { SellCollection({uid}); }), Always([] {}));
}

void CollectionDialog::SellCollection(const std::vector<int64_t>& uids) {
    // The list is rebuilt through the callback handed to ShowReceived, not straight after the
    // request is sent.
    ApiHelper::SellCollection(uids, GameFunction::ShowReceived(On(this, [this] { RefreshItems(); })));
}
