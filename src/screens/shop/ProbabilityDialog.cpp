// How likely each quality of sailors is when one is drawn, and when it comes for certain.

#include <map>

#include "StaticData/StaticDrawCard.h"
#include "StaticData/StaticTranslationText.h"
#include "engine/controls/Image.h"
#include "engine/controls/Text.h"
#include "engine/object/Object.h"
#include "engine/object/Prefab.h"
#include "engine/object/Register.h"
#include "rules/Heroes.h"
#include "ui/BaseDialog.h"
#include "ui/UnityHelper.h"

class ProbabilityItem : public Component {
  public:
    // Floors 0: it never has to come.
    void Init(int type, float percent, int floors) {
        // For a sailor the type is also its quality, and picks the picture by its number. Goods
        // have no quality, so a fixed object stands in for it.
        bool isSailor = type != StaticDrawCard::kGoods;
        mQuality->SetActive(isSailor);
        mGoods->SetActive(!isSailor);
        if (isSailor)
            UnityHelper::UpdateSprite(fmt::format("Common/ImageRes/QualityImages/img_tongyong_pinzhizi{}.png", type),
                                      mQuality);
        // Three significant digits: 33.3333 reads "33.3%" and 2.5 reads "2.5%".
        mPercent->SetText(fmt::format("{:.3g}%", percent));
        mFloors->SetText(floors > 0 ? Translated("{count}次内必得", {{"count", floors}}) : "");
    }
    FIELDS(mQuality, mGoods, mPercent, mFloors)

  private:
    Ref<Image> mQuality;
    Ref<Object> mGoods;  // it stands for everything but sailors
    Ref<Text> mPercent, mFloors;
};
COMPONENT(ProbabilityItem)

class ProbabilityDialog : public BaseDialog {
  public:
    void Started() override;
    FIELDS(mItem, mItems)

  private:
    std::shared_ptr<const Prefab> mItem;
    Ref<Object> mItems;
};
COMPONENT(ProbabilityDialog)

void ProbabilityDialog::Started() {
    constexpr int shop = 1;
    struct Chance {
        int weight = 0, floors = 0;
    };
    // False sorts before true, which puts goods behind the sailors whatever their number is;
    // sailors follow by rising type.
    std::map<std::pair<bool, int>, Chance> chances;  // the best quality first, goods last
    int all = 0;
    for (auto* row : GameFunction::GetDrawCards(shop)) {
        // Rows of one type share an entry that starts at 0. Their weights add up, while the floors
        // are those of the last row.
        auto& chance = chances[{row->Type == StaticDrawCard::kGoods, row->Type}];
        chance.weight += row->Weight;
        chance.floors = row->Floors;
        all += row->Weight;
    }
    // Waits for the whole sum. Weights 5 and 15 of one type beside 80 of goods give 20% and 80%.
    // Without rows nothing is divided.
    for (auto& [type, chance] : chances)
        Instantiate(mItem, mItems.get())
            ->Get<ProbabilityItem>()
            ->Init(type.second, 100 * float(chance.weight) / float(all), chance.floors);
}
