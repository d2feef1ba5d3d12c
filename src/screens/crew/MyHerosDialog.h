#pragma once
// The crew list: everyone who is aboard or still to come, and above them who works on deck, or in the cabin for which
// the list was opened. A tap on a sailor opens the sailor's page. For a ship of the fleet, she herself stands above the
// list, which can give way to the small ships that the player has collected.

#include "CrewDuty.h"
#include "HeroUIItem.h"
#include "rules/EntryType.h"
#include "ui/BaseDialog.h"
#include "ui/RowList.h"

class CabinMsgPanel;
class DialogWindow;
class FleetShipHead;
class FleetShipListComponent;
class HeroUpOnWarItem;
class TabWightItems;
class UpMsg;

class MyHerosDialog : public BaseDialog {
  public:
    enum class AttrSortType { None, ScorePower, QualityPower, LvPower, StarPower };  // each but None has a tab

    void Started() override;
    void Close() override;
    void ShowHeroMsgPanel(int64_t uid);
    // Opens the page of the one who can best be sent where the list sends sailors; it lets the player change his post.
    void Suggest();
    void ButtonClick(const std::string& name);

    FIELDS(mWindow, mContentViewBgObj, mHeroMsgPanel, mHeroUpOnWarItems, mCabinMsgPanel, widgetControllerAttr,
           mAllCountTxt, mHeroList, mCrewMsgObj, mHeroPageObj, mFleetMsgObj, mFleetButtonsObj, mFleetFastHero,
           mChangeShipObj, mChangeHeroObj, mFleetShipListComponent)
    HANDLERS(ButtonClick)

  private:
    void SetDefaultHero();
    void Sort(AttrSortType type);
    engine::Task<> TurnToPage();
    void ShowAllHeroPanel(int64_t uid);
    void RefreshList();
    void RefreshOnWarAboutMsg();
    void PlayAnim();
    void InitFleetMsg();
    void ShowShips(bool isShown);
    void RefreshFast();
    void Fast();
    const CrewEntry* FindLeastBusy() const;

    Ref<DialogWindow> mWindow;
    Ref<Object> mContentViewBgObj;  // the page with the list
    Ref<UpMsg> mHeroMsgPanel;       // the page of one sailor
    std::vector<Ref<HeroUpOnWarItem>> mHeroUpOnWarItems;
    Ref<CabinMsgPanel> mCabinMsgPanel;
    Ref<TabWightItems> widgetControllerAttr;
    Ref<Text> mAllCountTxt;
    RowList<HeroUIItem> mHeroList;

    Ref<Object> mCrewMsgObj, mHeroPageObj;  // who works there, and the list with its tabs
    Ref<FleetShipHead> mFleetMsgObj;        // takes the place of the crew for a ship of the fleet
    Ref<Object> mFleetButtonsObj, mFleetFastHero, mChangeShipObj, mChangeHeroObj;
    Ref<FleetShipListComponent> mFleetShipListComponent;  // takes the place of the list

    EntryType mEntryType = EntryType::Normal;
    ShipBuildType mShipBuildType = ShipBuildType::Deck;  // whose crew stands above the list
    CrewDuty::Post mPost;                                // where the list sends sailors
    AttrSortType mCurAttrSortType = AttrSortType::None;
    std::vector<CrewEntry> mCrew;  // in the order shown
    bool mIsWhole = false;         // all of them have a card
};
