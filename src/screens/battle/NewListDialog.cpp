// For developers: what each skill has done in this fight, the player's beside the enemies'.

#include "StaticData/StaticTranslationText.h"
#include "battle/BattleManager.h"
#include "engine/controls/Text.h"
#include "engine/object/Register.h"
#include "ui/BaseDialog.h"

class NewListDialog : public BaseDialog {
  public:
    void Started() override;
    FIELDS(mTextTime, mTextList, mTextListEnemy)

  private:
    Ref<Text> mTextTime, mTextList, mTextListEnemy;
};
COMPONENT(NewListDialog)

namespace {

// A line for each: what it did in all, how often it was used, and what it did each time.
std::string Lines(const OrderedMap<std::string, BattleStatisticsData>& statistics) {
    std::string lines;
    for (auto& [name, data] : statistics)
        lines += fmt::format("{}:{}|{}|{}\n", name, data.mNum, data.mUseNum,
                             data.mUseNum == 0 ? data.mNum : data.mNum / data.mUseNum);
    return lines;
}

}  // namespace

void NewListDialog::Started() {
    auto& session = BattleManager::Instance();
    mTextTime->SetText(Translated("用时：") + fmt::format("{}", session.mTotalTime));
    if (GetParameter("IsDps").Empty()) return;
    mTextList->SetText(Lines(session.mDpsParameters));
    mTextListEnemy->SetText(Lines(session.mDpsParameters_Enemy));
}
