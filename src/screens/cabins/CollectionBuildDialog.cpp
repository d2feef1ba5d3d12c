// The window of a cabin as the ship cut open shows it: a house's places for collectibles, each on a page, or what the
// next level of another cabin takes.

#include "CabinBuildMsgDialog.h"
#include "CabinBuildNoProductionSpecialItem.h"
#include "CabinBuildProductionSpecialItem.h"
#include "actions/Answers.h"
#include "core/Routes.h"
#include "engine/object/Object.h"
#include "engine/object/Register.h"
#include "rules/Cabins.h"

class CollectionBuildDialog : public CabinBuildMsgDialog {
  public:
    void LeftBtn() { TurnTo(mRoom.slotIndex - 1); }
    void RightBtn() { TurnTo(mRoom.slotIndex + 1); }

    FIELDS(mCabinBuildProductionSpecialItem)
    HANDLERS(LeftBtn, RightBtn)

  private:
    CabinBuildCommonMsg ChosenRoom() const override {
        return {GetParameter("shipBuildType").Get<ShipBuildType>(), GetParameter("slotIndex").Get<int>()};
    }
    void RefreshState() override;
    void TurnTo(int slot);

    Ref<CabinBuildProductionSpecialItem> mCabinBuildProductionSpecialItem;
};
COMPONENT(CollectionBuildDialog)

void CollectionBuildDialog::RefreshState() {
    CabinBuildMsgDialog::RefreshState();
    mCabinBuildProductionSpecialItem->SetActive(IsHouse());
    mCabinBuildNoProducitonSpecialItem->SetActive(!IsHouse());
    if (IsHouse()) mCabinBuildProductionSpecialItem->Init(mRoom);
}

// After the last place comes the first.
void CollectionBuildDialog::TurnTo(int slot) {
    int count = GameFunction::GetUnLockCabinBuildSlotCount(mRoom.shipBuildType);
    mRoom.slotIndex = slot < 1 ? count : slot > count ? 1 : slot;
    ApiHelper::Announce(Constant::MSG_NOTIFY_CABINBUILD_CHANGE, mRoom);
    RefreshState();
}
