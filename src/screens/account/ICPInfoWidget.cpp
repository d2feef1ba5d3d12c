// Under which number, and by whom, the game is registered. A tap leads to the register.

#include "StaticData/StaticTranslationText.h"
#include "core/GameSettings.h"
#include "engine/controls/Text.h"
#include "engine/object/Register.h"
#include "rules/Resources.h"

class ICPInfoWidget : public Component {
  public:
    void Started() override {
        auto& settings = GameSettings::Instance();
        SetActive(settings.ICPShow);
        mICPNumber->SetText(fmt::format("{}:{} {}:{}", Translated("备案号"), settings.ICPNumber, Translated("备案主体"),
                                        settings.ICPCompany));
    }
    void OnClick() { GameFunction::OpenUrl(GameSettings::Instance().ICPUrl); }
    FIELDS(mICPNumber)
    HANDLERS(OnClick)

  private:
    Ref<Text> mICPNumber;
};
COMPONENT(ICPInfoWidget)
