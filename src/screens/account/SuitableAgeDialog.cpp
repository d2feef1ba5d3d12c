// Says from which age on the game suits players.

#include "StaticData/StaticTranslationText.h"
#include "engine/controls/Text.h"
#include "engine/object/Register.h"
#include "platform/SDKManager.h"
#include "ui/BaseDialog.h"

// Fills its text with the translated age notice when it opens; if SDKManager returns an empty key,
// the text stays as it was.
class SuitableAgeDialog : public BaseDialog {
  public:
    void Started() override {
        if (std::string key = SDKManager::Instance().FetchAgeLimitTips(); !key.empty()) mText->SetText(Translated(key));
    }
    FIELDS(mText)

  private:
    Ref<Text> mText;
};
COMPONENT(SuitableAgeDialog)
