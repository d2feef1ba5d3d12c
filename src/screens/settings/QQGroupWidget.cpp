// The number of the players' group. A tap copies it and leads there.

#include "actions/Answers.h"
#include "core/GameSettings.h"
#include "engine/controls/Text.h"
#include "engine/object/Register.h"
#include "platform/NetConfigManager.h"
#include "platform/PlatformHelper.h"

class QQGroupWidget : public Component {
  public:
    void Started() override {
        // The switch hides the whole widget; the number is filled in regardless.
        SetActive(GameSettings::Instance().QQEnable);
        mQQNum->SetText(NetConfigManager::Instance().GetQQNum());
    }
    void AddGroup() {
        auto& config = NetConfigManager::Instance();
        ApiHelper::Tip("QQ群已复制");
        // The number is copied before the group is opened, so the player already has it to paste
        // if nothing opens. The group is opened by its key, not by the number shown.
        PlatformHelper::CopyText(config.GetQQNum());
        PlatformHelper::AddQQClub(config.GetQQKey());
    }
    FIELDS(mQQNum)
    HANDLERS(AddGroup)

  private:
    Ref<Text> mQQNum;
};
COMPONENT(QQGroupWidget)
