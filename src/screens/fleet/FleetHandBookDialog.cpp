// All small ships that there are to collect, a page for each quality.

#include "StaticData/StaticFleetShip.h"
#include "StaticData/StaticTranslationText.h"
#include "core/Dialogs.h"
#include "engine/controls/Image.h"
#include "engine/controls/Text.h"
#include "engine/object/Object.h"
#include "engine/object/Register.h"
#include "model/UserModel.h"
#include "rules/Fleet.h"
#include "ui/BaseDialog.h"
#include "ui/DialogManager.h"
#include "ui/RowList.h"
#include "ui/Tabs.h"
#include "ui/UnityHelper.h"

// One ship in the collection. Show fills it from the static row and marks whether the player owns
// her; ButtonClick opens her card, and the id travels between the two as the name of the object.
class FleetHandBookItem : public Component {
  public:
    void Show(const Static_FleetShip_t* ship);
    void ButtonClick();
    FIELDS(mImageShipQuality, mImageShipIcon, mTextName, mObjectLock)
    HANDLERS(ButtonClick)

  private:
    Ref<Image> mImageShipQuality, mImageShipIcon;
    Ref<Text> mTextName;
    Ref<Object> mObjectLock;
};
COMPONENT(FleetHandBookItem)

class FleetHandBookDialog : public BaseDialog {
  public:
    void Started() override;
    FIELDS(mTabs, mShips, mTextHaveNum)

  private:
    Ref<TabWightItems> mTabs;
    RowList<FleetHandBookItem> mShips;
    Ref<Text> mTextHaveNum;
};
COMPONENT(FleetHandBookDialog)

void FleetHandBookItem::Show(const Static_FleetShip_t* ship) {
    // ButtonClick reads the id back from here, so the object must not be renamed afterwards.
    object->name = ship->ID;
    bool isOwned = GameFunction::IsUnlockFleetShip(ship->ID);
    mTextName->SetText(Translated(ship->Name));
    UnityHelper::UpdateSprite(fmt::format("Common/ImageRes/ShipQuality/img_jdsz_{}.png", ship->Quality),
                              mImageShipQuality);
    UnityHelper::UpdateSprite("Common/ImageRes/ShipIcon/" + ship->BigIcon + ".png", mImageShipIcon);
    // A ship not yet owned keeps her picture, but tinted grey-blue and with the lock over it.
    mImageShipIcon->colour = isOwned ? Colour{} : Colour{0x6E, 0x7F, 0x96};
    mObjectLock->SetActive(!isOwned);
}

void FleetHandBookItem::ButtonClick() {
    DialogManager::Instance().CreateDialog(Constant::FleetHandBookMsgDialog, {{"FleetShipId", object->name}});
}

void FleetHandBookDialog::Started() {
    auto& table = *StaticDataInterface::FleetShip;
    // Owned ships against all in the table, such as "3/20"; written once, when the window starts.
    mTextHaveNum->SetText(fmt::format("{}/{}", UserModel::Instance().mFleetShipInfos.size(), table.GetCount()));
    constexpr int plainest = 107;
    // Tabs count up while qualities count down: tab 0 lists quality 107, tab 1 quality 106. The
    // rows come from the static table, so the callback can keep a reference to it.
    mTabs->Init(On(this, [this, &table](int tab) { mShips.Show(table.GetFleetShipByQuality(plainest - tab)); }));
}
