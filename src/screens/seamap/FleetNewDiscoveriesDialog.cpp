// What the fleet's new level has brought in, one card after the other.

#include "NewDiscoveriesItem.h"
#include "engine/animation/Tween.h"
#include "engine/controls/Text.h"
#include "engine/object/Object.h"
#include "engine/object/Prefab.h"
#include "engine/object/Register.h"
#include "model/UserModel.h"
#include "ui/BaseDialog.h"

// Shows the fleet's level and lays out one tween sequence that creates a card for each good in the
// dialog's parameter.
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
    mLevel->SetText(std::to_string(UserModel::Instance().mFleetLevel));
    auto show = Tween::Sequence().SetTarget(this);
    // Each good adds a call and a pause: the first card comes at once, the third after 0.6
    // seconds. The callbacks run after Started has returned, so they hold their own copy of the
    // good.
    for (auto& prop : GetParameter("FleetNewDiscoveriesDialog").Get<GoodsList>({}))
        show.Call(
                On(this,
                   [this, prop] { Instantiate(m_ItemPrefab, m_Parent.get())->Get<NewDiscoveriesItem>()->Init(prop); }))
            .Interval(0.3f);
}
