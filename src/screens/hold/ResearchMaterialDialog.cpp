// All materials for research, and how many of each the player has.

#include "StaticData/StaticProp.h"
#include "engine/object/Register.h"
#include "model/UserModel.h"
#include "ui/BaseDialog.h"
#include "ui/GoodsItem.h"
#include "ui/RowList.h"

// Lists the props of type ResearchMaterials, one cell each, with the number the player owns.
// Started collects their ids from the static data, pads the list with empty ids and hands it to
// the row list. A cell turns an empty id into an empty place and a real one into the prop with its
// count.
class ResearchMaterialItem : public Component {
  public:
    void Show(const std::string& propID);
    FIELDS(mGoodItem)

  private:
    Ref<GoodsItem> mGoodItem;
};
COMPONENT(ResearchMaterialItem)

class ResearchMaterialDialog : public BaseDialog {
  public:
    void Started() override;
    FIELDS(mMaterials)

  private:
    RowList<ResearchMaterialItem> mMaterials;
};
COMPONENT(ResearchMaterialDialog)

void ResearchMaterialItem::Show(const std::string& propID) {
    if (propID.empty()) return mGoodItem->SetNoGood();
    mGoodItem->SetHaveGood();
    mGoodItem->InitProp(propID, UserModel::Instance().PropCount(propID), true);
}

void ResearchMaterialDialog::Started() {
    std::vector<std::string> materials;
    for (auto* row : StaticDataInterface::Props->GetAllDatasByType(PropType::ResearchMaterials))
        materials.push_back(row->Id);
    // Empty ids fill the list up to 16 cells: 5 materials leave 11 empty places, while 20
    // materials stay 20.
    materials.resize(std::max<size_t>(materials.size(), 16));
    mMaterials.Show(std::move(materials));
}
