// What the ship has on board to help her along. Now that is the salvage gun, which works faster for a while.

#include "actions/Cabins.h"
#include "engine/object/Object.h"
#include "engine/object/Register.h"
#include "model/UserModel.h"
#include "ui/BaseDialog.h"

class ShipAccessoryCtrl : public BaseDialog {
  public:
    void Started() override {
        RefreshSalvage();
        Every(1, [this] { RefreshSalvage(); });
    }
    void ButtonClick(std::string parameter) {
        if (parameter == "Salvage") ApiHelper::ActivateShipBuildBuf(ShipBuildType::SalvageGun, nullptr);
    }
    FIELDS(mWarSalvageActiveRoot)
    HANDLERS(ButtonClick)

  private:
    void RefreshSalvage() {
        auto* boost = UserModel::Instance().mShipBuildBuf.Find(ShipBuildType::SalvageGun);
        mWarSalvageActiveRoot->SetActive(boost && boost->bufDownTime > 0);
    }

    Ref<Object> mWarSalvageActiveRoot;  // while it lasts
};
COMPONENT(ShipAccessoryCtrl)
