// The number of the players' group. A tap copies it and leads there.

#include "StaticData/StaticTranslationText.h"
#include "actions/Answers.h"
#include "core/GameSettings.h"
#include "engine/controls/Text.h"
#include "engine/object/Register.h"
#include "platform/PlatformHelper.h"
#include "rules/Resources.h"

class QQGroupWidget : public Component {
  public:
    void Started() override {
        SetActive(GameSettings::Instance().QQEnable);
        mQQNum->SetText(GameSettings::Instance().QQNumAndroid);
    }
    void AddGroup() {
        auto& settings = GameSettings::Instance();
        ApiHelper::Tip(Translated("QQ群已复制"));
        PlatformHelper::CopyText(settings.QQNumAndroid);
        GameFunction::OpenUrl(settings.QQGroupUrl + settings.QQKeyAndroid);
    }
    FIELDS(mQQNum)
    HANDLERS(AddGroup)

  private:
    Ref<Text> mQQNum;
};
COMPONENT(QQGroupWidget)
