/*
 * Checks the dialog that spends hourglasses to skip time: the amount it offers, the buttons that
 * change it and the ways it closes. Open sets the number owned, opens the dialog with the number
 * needed and catches the callback's count in spent. The tests then press buttons by path, compare
 * the three texts through Texts and look at spent to see whether the callback came.
 */
#include "GameTest.h"
#include "core/Dialogs.h"
#include "core/Goods.h"
#include "engine/controls/Text.h"
#include "model/UserModel.h"
#include "ui/DialogManager.h"

namespace {

class CommonAccelerateDialogTest : public GameTest {
  protected:
    CommonAccelerateDialogTest() { EnterGame(); }

    // The two std::function-like hooks refer to this fixture, so a test can steer isOver and read
    // spent while the dialog is open.
    void Open(int64_t owned, int64_t needed) {
        UserModel::Writable().mProps[Constant::MinTimeProp_ID] = owned;
        DialogManager::Instance().CreateDialog(
            Constant::CommonAccelerateDialog,
            {{"CommonAccelerateDialogMaxCost", needed},
             {"isOver", std::function<bool()>([this] { return isOver; })},
             {"callback", Action<int64_t>(Always([this](int64_t count) { spent = count; }))}});
        Run(0.5f);
    }
    // Joins amount, time and unit, with a space after each one, hence the blank at the end of the
    // expected strings.
    static std::string Texts() {
        std::string texts;
        for (auto* name : {"mCostCount", "mSkipTime", "mTimeUnit"})
            texts += Game::Find(std::string("CommonAccelerateDialog/") + name)->Get<Text>()->GetText() + " ";
        return texts;
    }

    // -1 means that the callback never came; 0 is a count that it can really report.
    int64_t spent = -1;
    bool isOver = false;
};

TEST_F(CommonAccelerateDialogTest, SpendsUpToWhatIsNeededAndOwned) {
    // The dialog starts with the smaller of the two numbers. An hourglass is worth a minute, and
    // from 60 on hours are shown: 61 / 60 gives 1.02 h, while 59 stays 59 min.
    static constexpr struct {
        int64_t owned, needed;
        const char *all, *less;
        int64_t spent;
    } cases[] = {
        {50, 200, "50 50 min ", "49 49 min ", 49},
        {200, 61, "61 1.02 h ", "60 1.00 h ", 60},
        {60, 60, "60 1.00 h ", "59 59 min ", 59},
        {1, 1, "1 1 min ", "0 0 min ", 0},
    };
    for (auto& one : cases) {
        Open(one.owned, one.needed);
        EXPECT_EQ(Texts(), one.all);
        // The amount is already the highest allowed, so one more changes nothing.
        Press("CommonAccelerateDialog/add");
        EXPECT_EQ(Texts(), one.all);
        Press("CommonAccelerateDialog/sub");
        EXPECT_EQ(Texts(), one.less);
        // Cleared for each case, so that a count from the case before can't pass for this one. In
        // the last case skip is pressed at 0, and the callback still has to come, with 0.
        spent = -1;
        Press("CommonAccelerateDialog/skip");
        EXPECT_EQ(spent, one.spent);
        Run(1);
        EXPECT_FALSE(IsShown("CommonAccelerateDialog"));
    }
}

TEST_F(CommonAccelerateDialogTest, GoesWhenTheTimeIsUpBehindIt) {
    Open(5, 1);
    EXPECT_TRUE(IsShown("CommonAccelerateDialog"));
    // The dialog has to notice this by asking isOver; no button is pressed, and nothing may be
    // spent.
    isOver = true;
    Run(1);
    EXPECT_FALSE(IsShown("CommonAccelerateDialog"));
    EXPECT_EQ(spent, -1);
}

TEST_F(CommonAccelerateDialogTest, WithoutHourglassesItOnlyCloses) {
    Open(0, 20);
    // With none owned, even the slider answers with the toast, and the dialog stays open until
    // close is pressed.
    for (auto* button : {"add", "sub", "skip", "mSlider/empty"}) {
        Press(std::string("CommonAccelerateDialog/") + button);
        Object* toast = Game::Find("mTipPrefab/TextTip");
        ASSERT_TRUE(toast) << button;
        EXPECT_EQ(toast->Get<Text>()->GetText(), "No hourglasses left");
        Run(2);
    }
    EXPECT_EQ(spent, -1);
    EXPECT_EQ(Texts(), "0 0 min ");
    Press("CommonAccelerateDialog/close");
    Run(1);
    EXPECT_FALSE(IsShown("CommonAccelerateDialog"));
}

}  // namespace
