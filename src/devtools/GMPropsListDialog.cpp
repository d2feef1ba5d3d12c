// The developer panel: everything that the tables know can be granted or wished for, and time can be skipped.

#include "StaticData/StaticChapter.h"
#include "StaticData/StaticCollectibles.h"
#include "StaticData/StaticHero.h"
#include "StaticData/StaticProp.h"
#include "StaticData/StaticSailEvent.h"
#include "StaticData/StaticShipPart.h"
#include "StaticData/StaticTranslationText.h"
#include "StaticData/StaticTreasure.h"
#include "actions/Collectibles.h"
#include "actions/Goods.h"
#include "actions/Heroes.h"
#include "actions/Treasures.h"
#include "core/Dialogs.h"
#include "core/GameSettings.h"
#include "core/Utils/Time.h"
#include "core/WorldTimeManager.h"
#include "engine/controls/Image.h"
#include "engine/controls/Text.h"
#include "engine/object/Register.h"
#include "model/RunningManager.h"
#include "model/UserModel.h"
#include "rules/Cabins.h"
#include "rules/Goods.h"
#include "ui/BaseDialog.h"
#include "ui/DialogManager.h"
#include "ui/GoodsItem.h"
#include "ui/RowList.h"
#include "ui/Tabs.h"
#include "ui/UnityHelper.h"

using namespace StaticDataInterface;

namespace {

// One of the goods, or without a type the sail event of that id.
struct GMProp {
    GoodsInfo goods;
    std::string name;
};

// The tabs of the panel, in their order.
enum class GMSection { Heroes, ShipParts, Treasures, Props, SailEvents, Collections };

// Builds the list of one tab afresh from the tables. The count of 1 is for display; how much a
// button grants is decided in GMButtonClick.
std::vector<GMProp> AllOf(GMSection section) {
    std::vector<GMProp> all;
    switch (section) {
        case GMSection::Heroes:
            // A hero type is turned into goods by GetGoodsInfo, which answers with a list, so each
            // of its entries gets a cell under the name of the row.
            for (auto* row : Hero->GetAllDatas())
                for (auto& hero : GameFunction::GetGoodsInfo(GoodsType::Hero, row->HeroTypeID, 1))
                    all.push_back({hero, row->Name});
            break;
        case GMSection::ShipParts:
            for (auto* row : ShipPart->GetAllOneSuitDatas())
                all.push_back({{GoodsType::ShipPart, row->PartID, 1}, row->Name});
            break;
        case GMSection::Treasures:
            for (auto* row : Treasure->GetAllDataList()) all.push_back({{GoodsType::Treasure, row->ID, 1}, row->Name});
            break;
        case GMSection::Props:
            for (auto& [id, row] : Props->GetAllDatas()) all.push_back({{GoodsType::Props, id, 1}, row.Name});
            break;
        case GMSection::SailEvents:
            // The number of the event travels as text, because the ID of goods is text. Show and
            // GMButtonClick turn it back with stoi, which is why type None must stay reserved for
            // events.
            for (auto& [id, row] : SailEvent->GetAllSailEvents())
                all.push_back({{GoodsType::None, std::to_string(id), 1}, row.EventName});
            break;
        case GMSection::Collections:
            for (auto* row : Collectibles->GetAllDatas())
                all.push_back({{GoodsType::Collection, row->CollectionID, 1}, row->Name});
    }
    return all;
}

// At a level that a box could have.
void AddCollectible(const std::string& id, const Action<int, int64_t>& callBack = nullptr) {
    // The level is drawn at each call, so granting all collectibles draws one for each of them.
    ApiHelper::AddCollections(id, GameFunction::DrawCollectionLevel(), callBack);
}

}  // namespace

// A cell of the panel.
class GMPropWidget : public Component {
  public:
    // Fills the cell and remembers the id that the buttons then act on, so it must run before
    // GMButtonClick.
    void Show(const GMProp& prop);
    void GMButtonClick(std::string parameter);

    FIELDS(mGoodsItem, mName, mSailEventIcon, mHeroRoot, mTreasureRoot, mShipPartRoot, mPropsRoot, mSailEventRoot,
           mCollectiblesRoot)
    HANDLERS(GMButtonClick)

  private:
    Ref<GoodsItem> mGoodsItem;
    Ref<Text> mName;
    Ref<Image> mSailEventIcon;
    // The buttons for each kind.
    Ref<Object> mHeroRoot, mTreasureRoot, mShipPartRoot, mPropsRoot, mSailEventRoot, mCollectiblesRoot;
    // Of the goods or the sail event shown last.
    std::string mID;
};
COMPONENT(GMPropWidget)

void GMPropWidget::Show(const GMProp& prop) {
    mID = prop.goods.ID;
    mName->SetText(Translated(prop.name));
    auto type = prop.goods.type;
    bool isEvent = type == GoodsType::None;
    // Every group is switched on or off each time, so a cell that showed another kind before keeps
    // none of its buttons.
    mHeroRoot->SetActive(type == GoodsType::Hero);
    mTreasureRoot->SetActive(type == GoodsType::Treasure);
    mShipPartRoot->SetActive(type == GoodsType::ShipPart);
    mPropsRoot->SetActive(type == GoodsType::Props);
    mSailEventRoot->SetActive(isEvent);
    mCollectiblesRoot->SetActive(type == GoodsType::Collection);
    mGoodsItem->SetActive(!isEvent);
    mSailEventIcon->SetActive(isEvent);
    if (!isEvent) {
        mGoodsItem->Init(prop.goods, false);
        // Comes after Init, so that no count stays on the cell: the 1 from AllOf would say nothing
        // about the amount that the button grants.
        if (type == GoodsType::Props) mGoodsItem->mPropCountTxt->SetText("");
    } else if (auto* row = SailEvent->GetSailEvent(std::stoi(mID))) {
        UnityHelper::UpdateSprite("Common/ImageRes/EventPoint/" + row->EventIcon + ".png", mSailEventIcon);
    }
}

// Carries out the button named by the parameter for the id in mID. The names come from the scene's
// buttons and must match these texts; an unknown one does nothing.
void GMPropWidget::GMButtonClick(std::string parameter) {
    // Checked at each press, so with the setting off the buttons have no effect even if the panel
    // is open.
    if (!GameSettings::Instance().GM_TOOL_ENBALE) return;
    auto& session = RunningManager::Instance();
    if (parameter == "addHero") {
        constexpr int kDoubles = 100;
        // A hero that the player already has is not added again: 100 props under the hero's id are
        // granted instead.
        GameFunction::OpenRewardDialog(GameFunction::IsAlreadyHasHero(mID) ? ApiHelper::UpdateProps(mID, kDoubles)
                                                                           : ApiHelper::AddMyHero(mID));
    } else if (parameter == "nextAddHero") {
        // Grants nothing yet. The id is left in the session for a later draw, and a second press
        // on another hero replaces it.
        session.GMShopHeroBoxNextHeroTypeID = mID;
        ApiHelper::Tip("GM:下次必定获得该船员");
    } else if (parameter == "addTreasure") {
        GameFunction::OpenRewardDialog(ApiHelper::AddTreasure(mID));
    } else if (parameter == "addShipPart") {
        auto received = ApiHelper::UpdateProps(mID, 1);
        // Nothing received means neither dialog nor tip, and received[0] would not exist.
        if (received.empty()) return;
        GameFunction::OpenGoodsMsgDialog(received[0]);
        ApiHelper::Tip("获得新的部件");
    } else if (parameter == "addProps") {
        constexpr int kMany = 200000;
        GameFunction::OpenRewardDialog(ApiHelper::UpdateProps(mID, kMany));
    } else if (parameter == "addCollectibles") {
        // The answer comes through the callback, so the tip appears only once the grant has gone
        // through with error 0.
        AddCollectible(mID, Always([](int error, int64_t) {
                           if (!error) ApiHelper::Tip("获得该收藏品");
                       }));
    } else if (parameter == "addSailEvent") {
        // Like the next hero, this is only a note in the session: one event at a time, the last
        // one pressed.
        session.GMNextSailEventID = std::stoi(mID);
        ApiHelper::Tip("GM:下一次必定出现该事件");
    }
}

class GMPropsListDialog : public BaseDialog {
  public:
    void Started() override;
    void ButtonClick(std::string parameter);
    void AddGMTime(std::string parameter);

    FIELDS(mTabs, mGoods, mOffTimeText, mAdsTimesText, mOnLineTimeText, mAllTimeText)
    HANDLERS(ButtonClick, AddGMTime)

  private:
    // Writes all four time and count texts anew; called at the start and after each skip of time.
    void RefreshTimes();

    Ref<TabWidgetController> mTabs;
    RowList<GMPropWidget> mGoods;  // of the chosen tab
    Ref<Text> mOffTimeText, mAdsTimesText, mOnLineTimeText, mAllTimeText;
};
COMPONENT(GMPropsListDialog)

void GMPropsListDialog::Started() {
    RefreshTimes();
    // The tab's index is cast straight to GMSection, so the tabs in the scene must stand in the
    // order of the enum. A new section needs its tab at the same place and a case in AllOf.
    mTabs->Init(On(this, [this](int tab) {
        mGoods.Show(AllOf(GMSection(tab)));
        // The lists differ in length, so a new one begins at its top instead of where the last one
        // was left.
        mGoods.ScrollTo(0);
    }));
    // After Init, so that the handler is already in place when the first tab is chosen.
    mTabs->RefreshButton(0);
}

void GMPropsListDialog::RefreshTimes() {
    auto& player = UserModel::Instance();
    mOffTimeText->SetText(Utils::GetTimeHMS(WorldTimeManager::Instance().GetGMOffLineTime()));
    mAdsTimesText->SetText(std::to_string(player.mAdsTotalTimes));
    mOnLineTimeText->SetText(Utils::GetTimeHMS(player.mGameOnLineTime));
    // The difference of the two timestamps is in milliseconds and is divided for the format:
    // 3600000 becomes 3600, one hour. The other times are passed on as they are.
    mAllTimeText->SetText(Utils::GetTimeHMS((WorldTimeManager::TimestampNow() - player.mCreateRoleTimestamp) / 1000));
}

// Skips time by a fixed step. The same seconds go to the offline time of the clock and to the
// player's online time, so both texts move together: "addTime10" adds 600 to each.
void GMPropsListDialog::AddGMTime(std::string parameter) {
    if (!GameSettings::Instance().GM_TOOL_ENBALE) return;
    static const OrderedMap<std::string, int> kSeconds{
        {"addTime1", 60}, {"addTime10", 600}, {"addTime60", 3600}, {"addTimeDay", 86400}};
    auto* seconds = kSeconds.Find(parameter);
    // A name that is not in the table changes nothing.
    if (!seconds) return;
    WorldTimeManager::Instance().AddGMOffLineTime(*seconds);
    UserModel::Writable().UpdateActiveOnLineTimeByGM(*seconds);
    RefreshTimes();
}

// The buttons for the panel as a whole, behind the same setting as those of the cells.
void GMPropsListDialog::ButtonClick(std::string parameter) {
    if (!GameSettings::Instance().GM_TOOL_ENBALE) return;
    if (parameter == "lookAttribute") {
        DialogManager::Instance().CreateDialog(Constant::GMShipAllAttributeDialog);
    } else if (parameter == "addAllCollection") {
        // Passes no callback, so one tip follows for the whole lot instead of one for each
        // collectible.
        for (auto* row : Collectibles->GetAllDatas()) AddCollectible(row->CollectionID);
        ApiHelper::Tip("GM:获得所有收藏品");
    } else if (parameter == "addAllTreasure") {
        // The answers are dropped on purpose of the loop: a reward dialog for each treasure would
        // pile up.
        for (auto* row : Treasure->GetAllDataList()) ApiHelper::AddTreasure(row->ID);
        ApiHelper::Tip("GM: 获得所有宝物");
    }
}
