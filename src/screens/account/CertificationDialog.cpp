// Asks for a name and an identity number, and hands both to the dialog's opener.

#include "core/MessageManager.h"
#include "core/Routes.h"
#include "engine/controls/InputField.h"
#include "engine/object/Register.h"
#include "ui/BaseDialog.h"
#include "ui/DialogManager.h"

class CertificationDialog : public BaseDialog {
  public:
    void Started() override {
        MessageManager::Hear(this, {Constant::MSG_NOTIFY_CLOSE_CERTIFICATION_DIALOG},
                             [this] { DialogManager::Instance().DestroyDialog(this); });
    }
    // It stays open until the answer has been checked.
    void ButtonClick(std::string param) {
        if (param != "Confirm") return;
        GetParameter("callback")
            .Get<Action<std::string, std::string>>({})(mNameInputField->GetText(), mPeopelUidInputField->GetText());
    }

    FIELDS(mNameInputField, mPeopelUidInputField)
    HANDLERS(ButtonClick)

  private:
    Ref<InputField> mNameInputField, mPeopelUidInputField;
};
COMPONENT(CertificationDialog)
