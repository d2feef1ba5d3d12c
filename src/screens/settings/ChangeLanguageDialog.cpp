// The languages that the game speaks.

#include "core/TextLanguage.h"
#include "engine/object/Object.h"
#include "engine/object/Register.h"
#include "model/RunningManager.h"
#include "ui/BaseDialog.h"

class ChangeLanguageDialog : public BaseDialog {
  public:
    void Started() override {
        mEnglish->SetActive(!ChineseTexts());
        mChinese->SetActive(ChineseTexts());
    }
    void ButtonClick(std::string language) {
        RunningManager::SetVersionLanguage(language == "zh" ? RunningManager::LANGUAGE::TW
                                                            : RunningManager::LANGUAGE::EN);
        Close();
    }
    FIELDS(mEnglish, mChinese)
    HANDLERS(ButtonClick)

  private:
    Ref<Object> mEnglish, mChinese;  // the mark of the one that is spoken now
};
COMPONENT(ChangeLanguageDialog)
