/*
 * Takes the trials from the list of kinds through a fight to the result and the reward, and checks
 * what each dialog says on the way. Progress is set by writing mUnlcokLevelID, mDungeonInfos and
 * mDungeonRewardInfos before the dialog that reads them is opened. Whether a fight is on is read
 * from the session's mIsSail, which is false during a trial and true again once the ship is back
 * at sea. Where cases share one game, the dialogs are destroyed or closed between them, so that
 * texts and buttons found by a short name belong to the current one.
 */
#include "GameTest.h"
#include "battle/BattleManager.h"
#include "core/Dialogs.h"
#include "engine/controls/Text.h"
#include "engine/input/Input.h"
#include "engine/object/Object.h"
#include "model/RunningManager.h"
#include "model/UserModel.h"
#include "ui/DialogManager.h"

namespace {

class TrialsTest : public GameTest {
  protected:
    TrialsTest() { EnterGame(); }

    static BattleManager& Session() { return BattleManager::Instance(); }
};

TEST_F(TrialsTest, FromTheListIntoTheFightAndBack) {
    Player().mUnlcokLevelID = 100301;
    const struct {
        const char *kind, *list, *result;
        int type;
    } cases[] = {{"waves", "DungeonsWaveDialog", "2/10", 1}, {"bosses", "DungeonsBossDialog", "0", 2}};
    for (auto& one : cases) {
        SCOPED_TRACE(one.kind);
        Open(Constant::DungeonsChooseDialog);
        Press(std::string("DungeonsChooseDialog/") + one.kind);
        Run(0.7f);
        // The second press must not count as another entry: entryTimes is expected to be 1 further
        // down.
        PressTwice(std::string(one.list) + "/fight");
        Run(3);
        // Fatal on purpose, as the lines below change and finish the fight that must be running by
        // now.
        ASSERT_FALSE(Session().mIsSail);
        EXPECT_FALSE(DialogManager::Instance().IsDialogExist());
        EXPECT_EQ(Player().mDungeonInfos.at(one.type).entryTimes, 1);
        // With the third wave current, the waves result reads "2/10": only the two before it
        // count. The bosses result reads "0" from the same setting.
        Session().mCurWave = 3;
        Session().GameFinish(true);
        Run(1);
        EXPECT_EQ(Game::Find("DungeonsOverDialog/mCountTxt")->Get<Text>()->GetText(), one.result);
        Press("DungeonsOverDialog/getReward");
        Run(3);
        EXPECT_TRUE(Session().mIsSail);
        // Taking the reward leads back to the list the fight was started from, which then has to
        // be closed before the list of kinds.
        EXPECT_TRUE(IsShown(one.list));
        Press(std::string(one.list) + "/Close");
        Run(0.7f);
        Press("DungeonsChooseDialog/close");
        Run(0.7f);
        EXPECT_FALSE(DialogManager::Instance().IsDialogExist());
    }
}

TEST_F(TrialsTest, ALockedKindStaysShut) {
    Player().mUnlcokLevelID = 100203;  // the level that opens the bosses is not passed
    Open(Constant::DungeonsChooseDialog);
    Press("DungeonsChooseDialog/bosses");
    Run(0.7f);
    EXPECT_FALSE(IsShown("DungeonsBossDialog"));
    // Pressing the open kind in the same dialog shows that the refused press has left it usable.
    Press("DungeonsChooseDialog/waves");
    Run(0.7f);
    EXPECT_TRUE(IsShown("DungeonsWaveDialog"));
}

TEST_F(TrialsTest, EachKindSaysHowOftenItCanBeFoughtToday) {
    Player().mUnlcokLevelID = 100301;
    for (auto& [list, kind] : {std::pair(Constant::DungeonsWaveDialog, 1), {Constant::DungeonsBossDialog, 2}})
        for (int used : {0, 1, 2}) {
            // entryTimes counts upwards while the text counts what is left: 0, 1 and 2 used give
            // "2/2", "1/2" and "0/2".
            Player().mDungeonInfos.at(kind).entryTimes = used;
            Open(list);
            EXPECT_EQ(TextAt("mCanChangeCountTxt"), fmt::format("{}/2", 2 - used));
            EXPECT_EQ(TextAt("fight/Text"), used < 2 ? "Fight" : "Tomorrow");
            // Pressed only when nothing is left; with 0 or 1 used the press would start a real
            // fight. The three seconds after it are what the first test allows for a fight to
            // begin, so mIsSail still being true means the press was refused.
            if (used == 2) Press("fight");
            Run(3);
            EXPECT_TRUE(Session().mIsSail);
            DialogManager::Instance().DestroyAllDialog();
            Run(0.5f);
        }
}

TEST_F(TrialsTest, TheAdvisedPowerIsReadBesideTheButton) {
    Player().mUnlcokLevelID = 100301;
    for (auto each : {RunningManager::LANGUAGE::EN, RunningManager::LANGUAGE::TW}) {
        RunningManager::SetVersionLanguage(each);
        for (int level = 1; level <= 5; ++level) {
            Player().mDungeonInfos.at(1).unlockDiff = level;
            Open(Constant::DungeonsWaveDialog);
            auto *power = Game::Find("DungeonsWaveDialog/mRePowerTxt"),
                 *button = Game::Find("DungeonsWaveDialog/fight");
            ASSERT_TRUE(power && button);
            // Half of each width turns the positions into edges: the right edge of the text must
            // stay left of the button's left edge, in both languages and at all five levels.
            float end = Input::PixelOf(*power).x + power->AsPanel()->Area().width / 2;
            EXPECT_LT(end, Input::PixelOf(*button).x - button->AsPanel()->Area().width / 2) << level;
            DialogManager::Instance().DestroyAllDialog();
            Run(0.5f);
        }
    }
}

TEST_F(TrialsTest, TheResultSaysHowItEndedAndWhatIsOpenNow) {
    const struct {
        int trial, stage;
        bool isWin, isTimeUp;
        const char *end, *open;
    } cases[] = {{201, 9, false, true, "Time ran out", ""},
                 {201, 9, false, false, "", ""},
                 {201, 10, true, false, "Beaten: Sail Thief", "Now open: Star-Picking Ape"},
                 {201, 10, true, false, "Beaten: Sail Thief", ""},  // it is open already
                 {101, 7, false, false, "", ""},
                 {101, 10, true, false, "Beaten: Sail Thief", "Now open: Fog Lamp Trial II"}};
    for (auto& one : cases) {
        SCOPED_TRACE(fmt::format("{} {}", one.trial, one.stage));
        // The dialog is made directly from its parameters, so each ending can be shown without
        // playing a fight.
        DialogManager::Instance().CreateDialog(
            Constant::DungeonsOverDialog,
            {{"dungonsID", one.trial}, {"rewardStage", one.stage}, {"isWin", one.isWin}, {"isTimeUp", one.isTimeUp}});
        Run(0.5f);
        EXPECT_EQ(TextAt("mEndTxt"), one.end);
        EXPECT_EQ(TextAt("mOpenTxt"), one.open);
        DialogManager::Instance().DestroyAllDialog();
        Run(0.5f);
    }
}

TEST_F(TrialsTest, AClearedTrialGivesItsRewardOnceADay) {
    Player().mUnlcokLevelID = 100301;
    // The second difficulty is open but no reward is recorded yet, so the list shows its notice
    // and no button to take anything.
    Player().mDungeonInfos.at(1).unlockDiff = 2;
    Open(Constant::DungeonsWaveDialog);
    EXPECT_TRUE(IsShown("DungeonsWaveDialog/mPassTextObj")) << "from tomorrow on";
    EXPECT_FALSE(IsShown("DungeonsWaveDialog/take"));
    DialogManager::Instance().DestroyAllDialog();
    Run(0.5f);

    // True marks the reward of trial 101 as waiting, which lights the red dot one dialog earlier.
    Player().mDungeonRewardInfos[101] = true;
    Open(Constant::DungeonsChooseDialog);
    EXPECT_TRUE(IsShown("DungeonsChooseDialog/waves/mRedTip"));
    Press("DungeonsChooseDialog/waves");
    Run(0.7f);
    int64_t gold = Owned("Gold");
    Press("DungeonsWaveDialog/double");
    Run(1);
    int64_t received = Owned("Gold") - gold;
    // The double button pays twice the base of 960, so at least 1920; gold from elsewhere would
    // not fail the check.
    EXPECT_GE(received, 2 * 960);
    Press("ShowRewardPropsDialog");
    Run(0.7f);
    EXPECT_FALSE(IsShown("DungeonsWaveDialog/take"));
    EXPECT_TRUE(IsShown("DungeonsWaveDialog/mPassSignObj"));
    Press("DungeonsWaveDialog/Close");
    Run(0.7f);
    EXPECT_TRUE(IsShown("DungeonsChooseDialog/waves"));
    // The list of kinds was open all along, so its dot has to go out without the dialog being
    // opened anew.
    EXPECT_FALSE(IsShown("DungeonsChooseDialog/waves/mRedTip"));
}

TEST_F(TrialsTest, AnOpenedFeatureGivesItsGiftOnce) {
    Player().mUnlcokLevelID = 100104;  // rooms below deck are open
    Open(Constant::GameplayTrailerDialog);
    int64_t gold = Owned("Gold"), wood = Owned("Wood");
    Press("GameplayTrailerDialog/receive");
    Run(1);
    EXPECT_GT(Owned("Gold"), gold);
    EXPECT_GT(Owned("Wood"), wood);
    Press("ShowRewardPropsDialog");
    Run(0.7f);
    EXPECT_FALSE(IsShown("GameplayTrailerDialog/receive"));
    // Comparing the whole list shows that the gift is noted exactly once and that no other was
    // marked with it.
    EXPECT_EQ(Player().mPreFunctionRewardIDs, std::vector{1});
}

}  // namespace
