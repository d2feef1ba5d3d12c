// All that adds to the ship, as this run of the game has worked it out.

#include "StaticData/StaticShipAttribute.h"
#include "StaticData/StaticTranslationText.h"
#include "engine/controls/Text.h"
#include "engine/object/Prefab.h"
#include "engine/object/Register.h"
#include "model/RunningManager.h"
#include "ui/BaseDialog.h"

// Builds its list once, in Started: each attribute row not marked as finished becomes a copy of
// the line prefab below mAttrRoot, showing its translated name, its number and its value. Values
// that change later don't reach lines already made.
class GMShipAllAttributeDialog : public BaseDialog {
  public:
    void Started() override;
    FIELDS(mAttributeObj, mAttrRoot)

  private:
    std::shared_ptr<const Prefab> mAttributeObj;
    Ref<Object> mAttrRoot;
};
COMPONENT(GMShipAllAttributeDialog)

void GMShipAllAttributeDialog::Started() {
    auto& values = RunningManager::Instance().mShipAttributes;
    for (auto& [type, row] : StaticDataInterface::ShipAttribute->GetAllAttributes()) {
        if (row.IsFinishAttribute == 1) continue;
        auto* line = Instantiate(mAttributeObj, mAttrRoot.get());
        // The new line is already counted here, so under an empty root the first, third and fifth
        // get the faded colour.
        if (mAttrRoot->Children().size() % 2) line->AsPanel()->colour = Colour().Faded(0);
        auto* value = values.Find(AttributeType(type));
        line->Find("AttributeKey")->Get<Text>()->SetText(fmt::format("{} ({}):", Translated(row.Des), type));
        line->Find("AttributeValue")->Get<Text>()->SetText(fmt::format("{}", value ? *value : 0));
    }
}
