// Here designers lay out formations. Open it with
//   treasure-ship --scene FormationDemo

#include "engine/controls/InputField.h"
#include "engine/object/Register.h"
#include "scene/BattlePositionGroupComponent.h"

class FormationScene : public Component {
  public:
    void OnClick(std::string name);
    FIELDS(mBattlePositionGroupComponent, mInputField)
    HANDLERS(OnClick)

  private:
    Ref<BattlePositionGroupComponent> mBattlePositionGroupComponent;
    Ref<InputField> mInputField;  // the formation as a line of text, to be copied
};
COMPONENT(FormationScene)

void FormationScene::OnClick(std::string name) {
    LogInfo("OnClick OnClick OnClick " + name);
    if (name == "Reset") mBattlePositionGroupComponent->ResetAllEditText();
    if (name == "Create") mInputField->SetText(mBattlePositionGroupComponent->GetFormationMsg());
}
