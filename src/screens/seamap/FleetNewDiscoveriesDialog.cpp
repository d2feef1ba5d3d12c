// What the fleet's new level has brought in, one card after the other.

#include "NewDiscoveriesItem.h"
#include "StaticData/StaticFleetLevel.h"
#include "engine/animation/Tween.h"
#include "engine/controls/Text.h"
#include "engine/object/Object.h"
#include "engine/object/Prefab.h"
#include "engine/object/Register.h"
#include "model/UserModel.h"
#include "rules/Goods.h"
#include "ui/BaseDialog.h"

class FleetNewDiscoveriesDialog : public BaseDialog {
  public:
    void Started() override;
    FIELDS(m_ItemPrefab, m_Parent, mLevel)

  private:
    std::shared_ptr<const Prefab> m_ItemPrefab;
    Ref<Object> m_Parent;
    Ref<Text> mLevel;
};
COMPONENT(FleetNewDiscoveriesDialog)

void FleetNewDiscoveriesDialog::Started() {
    int level = UserModel::Instance().mFleetLevel;
    mLevel->SetText(std::to_string(level));
    // Each row tells what leaving its level brings.
    auto* row = StaticDataInterface::FleetLevel->GetFleetLevelData(level - 1);
    if (!row) return;
    auto show = Tween::Sequence().SetTarget(this);
    for (auto& prop : GameFunction::GetGoodsInfo(row->RewardTypes, row->RewardIDs, row->RewardCounts))
        show.Call(
                On(this,
                   [this, prop] { Instantiate(m_ItemPrefab, m_Parent.get())->Get<NewDiscoveriesItem>()->Init(prop); }))
            .Interval(0.3f);
}
