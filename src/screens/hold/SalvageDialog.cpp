// What the ship carries: finds from the sea, and cargo bought at ports.

#include "StaticData/StaticDrift.h"
#include "StaticData/StaticProp.h"
#include "StaticData/StaticTranslationText.h"
#include "actions/Salvage.h"
#include "core/Dialogs.h"
#include "engine/controls/Button.h"
#include "engine/controls/Text.h"
#include "engine/object/Object.h"
#include "engine/object/Register.h"
#include "model/UserModel.h"
#include "ui/BaseDialog.h"
#include "ui/DialogManager.h"
#include "ui/GoodsItem.h"
#include "ui/RowList.h"

namespace {

// Shows finds and cargo as two grids, and a detail window for the place that is clicked. Both
// lists of the user model become HoldPlace records, padded with empty ones. A click hands the
// fields of its record to the detail window as parameters. When a find has been removed there, the
// callback from the record rebuilds the grid of finds.
struct HoldPlace {
    GoodsInfo goods;  // without an id: an empty place
    int index = 0;    // in the hold
    bool isCargo = false;
    // Runs after the find has been removed; null for cargo, whose remove button is inactive.
    Action<> changed;
};

// Whole lines of four, and four of them at least.
std::vector<HoldPlace> WithEmptyPlaces(std::vector<HoldPlace> places) {
    // Integer division rounds up to a multiple of four: 17 places give 20 / 4 * 4 = 20. With 5
    // places it gives 8, which the minimum raises to 16.
    places.resize(std::max<size_t>((places.size() + 3) / 4 * 4, 16));
    return places;
}

}  // namespace

class SalvageItems : public Component {
  public:
    void Show(const HoldPlace& place);
    void OnClick();
    FIELDS(mGoodsItem)
    HANDLERS(OnClick)

  private:
    Ref<GoodsItem> mGoodsItem;
    // A copy made by Show, because OnClick needs the record long after the list has been handed
    // over.
    HoldPlace mPlace;
};
COMPONENT(SalvageItems)

class SalvageDialog : public BaseDialog {
  public:
    void Started() override;
    FIELDS(mSalvage, mCargo)

  private:
    void ShowSalvage();

    RowList<SalvageItems> mSalvage, mCargo;
    // Number of finds at the last ShowSalvage, against which the timer compares.
    size_t mShownFinds = 0;
};
COMPONENT(SalvageDialog)

class SalvageDetail : public BaseDialog {
  public:
    void Started() override;
    void RemoveGoodsItem();
    FIELDS(mGoodsItem, goodsName, desText, mRemoveButton)
    HANDLERS(RemoveGoodsItem)

  private:
    Ref<GoodsItem> mGoodsItem;
    Ref<Text> goodsName, desText;
    Ref<Button> mRemoveButton;  // cargo has cost money and stays
};
COMPONENT(SalvageDetail)

void SalvageItems::Show(const HoldPlace& place) {
    mPlace = place;
    if (place.goods.ID.empty()) return mGoodsItem->SetNoGood();
    mGoodsItem->SetHaveGood();
    mGoodsItem->Init(place.goods, false);
}

void SalvageItems::OnClick() {
    if (mPlace.goods.ID.empty()) return;
    DialogManager::Instance().CreateDialog(
        Constant::SalvageDetail,
        {{"info", mPlace.goods}, {"index", mPlace.index}, {"isbool", mPlace.isCargo}, {"function", mPlace.changed}});
}

void SalvageDialog::Started() {
    ShowSalvage();
    std::vector<HoldPlace> cargo;
    for (auto& [id, count] : UserModel::Instance().mDealGoodsIDs)
        cargo.push_back({{GoodsType::Props, id, count}, int(cargo.size()), true, nullptr});
    mCargo.Show(WithEmptyPlaces(std::move(cargo)));
    // The crew goes on fishing things out.
    Every(1, [this] {
        // The grid is rebuilt only when the number differs, so an unchanged hold costs one
        // comparison a second.
        if (mShownFinds != UserModel::Instance().mSalvageGoodsIDs.size()) ShowSalvage();
    });
}

void SalvageDialog::ShowSalvage() {
    std::vector<HoldPlace> finds;
    // The index is the position in mSalvageGoodsIDs, taken before the push, so the first find gets
    // 0. Removal goes by this index, not by the id.
    for (auto& id : UserModel::Instance().mSalvageGoodsIDs)
        finds.push_back({{GoodsType::Salvage, id, 0}, int(finds.size()), false, On(this, [this] { ShowSalvage(); })});
    // Has to be read before the next line moves the vector away.
    mShownFinds = finds.size();
    mSalvage.Show(WithEmptyPlaces(std::move(finds)));
}

void SalvageDetail::Started() {
    auto goods = GetParameter("info").Get<GoodsInfo>();
    bool isCargo = GetParameter("isbool").Get<bool>(false);
    mGoodsItem->Init(goods, false);
    mRemoveButton->SetActive(!isCargo);
    // Generic, because rows of Props and Drift are different types that both have Name and Des. A
    // missing row leaves the texts as they are.
    auto tell = [this](auto* row) {
        if (!row) return;
        goodsName->SetText(Translated(row->Name));
        desText->SetText(Translated(row->Des));
    };
    if (isCargo)
        tell(StaticDataInterface::Props->GetProps(goods.ID));
    else
        tell(StaticDataInterface::Drift->GetDrift(goods.ID));
}

void SalvageDetail::RemoveGoodsItem() {
    if (GetDestroy()) return;
    // An error leaves the window open and the grid untouched. On success the callback is fetched
    // and run first, because it is a parameter of the window that is destroyed next.
    ApiHelper::RemoveSalvageGoods(GetParameter("index").Get<int>(), On(this, [this](int error, const std::string&) {
                                      if (error) return;
                                      GetParameter("function").Get<Action<>>({})();
                                      DialogManager::Instance().DestroyDialog(this);
                                  }));
}
