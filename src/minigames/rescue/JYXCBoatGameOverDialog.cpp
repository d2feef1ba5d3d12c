// Who has come through the strait, and what they give for it.

#include "StaticData/StaticLogistics.h"
#include "StaticData/StaticTranslationText.h"
#include "actions/Compass.h"
#include "actions/Goods.h"
#include "core/Utils/Parse.h"
#include "engine/controls/Text.h"
#include "engine/object/Register.h"
#include "rules/Goods.h"
#include "rules/Numbers.h"
#include "ui/BaseDialog.h"
#include "ui/DialogManager.h"
#include "ui/DialogWindow.h"

// Reads the counts the game passed as parameters, gives the goods for them and shows both. Closing
// it also closes the game beneath.
class JYXCBoatGameOverDialog : public BaseDialog {
  public:
    void Started() override;
    void Close() override;
    FIELDS(mWindow, mRescued, mRewards)

  private:
    Ref<DialogWindow> mWindow;
    std::vector<Ref<Text>> mRescued, mRewards;  // by the kind of boat, from "1" on
    bool mIsOver = false;
};
COMPONENT(JYXCBoatGameOverDialog)

void JYXCBoatGameOverDialog::Started() {
    auto* row = StaticDataInterface::Logistics->Find(GetParameter("row").Get<int>());
    if (!row) return Close();
    auto types = Utils::ParseIntStrings(row->RewardTypes, ';');
    auto ids = Utils::ParseStrings(row->RewardIDs, ';');
    auto counts = Utils::ParseLongStrings(row->RewardCounts, ';');
    bool isAnybody = false;
    // The shortest list sets the end, so a row with fewer rewards than there are texts stays in
    // range.
    for (size_t i = 0; i < std::min({mRescued.size(), types.size(), ids.size(), counts.size()}); ++i) {
        // Boat ids serve as parameter names: index 0 reads "1". A missing one means that no such
        // boat came through.
        auto rescued = GetParameter(std::to_string(i + 1));
        if (rescued.Empty()) continue;
        isAnybody = true;
        int count = rescued.Get<int>();
        mRescued[i]->SetText("x" + std::to_string(count));
        // The reward is for each boat: 3 boats at 200 give 600.
        auto goods = GameFunction::GetGoodsInfo(GoodsType(types[i]), ids[i], count * counts[i]);
        if (goods.empty()) continue;
        for (auto& received : ApiHelper::UpdateGoods(goods[0], PropChannelType::JYXCBoatGame))
            mRewards[i]->SetText(GameFunction::GetScienceNumberNormalFont(received.count));
    }
    if (!isAnybody) mWindow->SetTitle(Translated("没有船到港"));
}

void JYXCBoatGameOverDialog::Close() {
    // Runs once, also when Started gives up early, so the voyage goes on a single time.
    if (std::exchange(mIsOver, true)) return;
    // Fetched before the dialog that holds the parameters is destroyed.
    auto closeGame = GetParameter("CloseGame").Get<Action<>>();
    DialogManager::Instance().DestroyDialog(this);
    closeGame();
    ApiHelper::GoOnSail();
}
