// What a time of salvaging has brought in.

#include "StaticData/StaticDrift.h"
#include "engine/controls/Text.h"
#include "engine/object/Register.h"
#include "rules/Goods.h"
#include "rules/Numbers.h"
#include "ui/BaseDialog.h"
#include "ui/GoodsItem.h"

// Fills a result screen from the parameters it was opened with: how many finds appeared, how many
// were picked, the rate between them, and the goods gained. Started turns each id and count into
// goods entries, hands them to the cells, then writes the shortened counts over them.
class SalvageClearDialog : public BaseDialog {
  public:
    void Started() override;

    FIELDS(mApperaValueTxt, mSuccessValueTxt, mSalvageRateTxt, mGoodItems)

  private:
    Ref<Text> mApperaValueTxt, mSuccessValueTxt, mSalvageRateTxt;
    std::vector<Ref<GoodsItem>> mGoodItems;
};
COMPONENT(SalvageClearDialog)

void SalvageClearDialog::Started() {
    int appeared = GetParameter("SalvageAppearNum").Get<int>(0), picked = GetParameter("SalvageGetNum").Get<int>(0);
    mApperaValueTxt->SetText(std::to_string(appeared));
    mSuccessValueTxt->SetText(std::to_string(picked));
    // 3 picked out of 4 give 75. When nothing appeared the rate is 0, which avoids a division by
    // zero.
    int rate = appeared > 0 ? ToInt(float(picked) * 100 / float(appeared)) : 0;
    mSalvageRateTxt->SetText(fmt::format("{}%", rate));
    std::vector<GoodsInfo> goods;
    for (auto& [id, count] : GetParameter("SalvageGetProps").Get<OrderedMap<std::string, int64_t>>({})) {
        // An id with a row in the drift table is treated as salvage, any other as a prop.
        auto type = StaticDataInterface::Drift->GetDrift(id) ? GoodsType::Salvage : GoodsType::Props;
        for (auto& one : GameFunction::GetGoodsInfo(type, id, count)) goods.push_back(one);
    }
    ShowGoods(mGoodItems, goods);
    // Cells tell of finds without a number.
    for (size_t i = 0; i < std::min(goods.size(), mGoodItems.size()); ++i)
        mGoodItems[i]->mPropCountTxt->SetText(GameFunction::GetScienceNumber(goods[i].count));
}
