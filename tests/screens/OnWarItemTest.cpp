/*
 * Puts single gunner seats on the screen and checks which sign each one shows, whether it follows
 * a level change, and what a tap on a locked one says. Place builds a seat from its template, and
 * Mark reads back its sign.
 */
#include "GameTest.h"
#include "core/MessageManager.h"
#include "core/Routes.h"
#include "engine/controls/Text.h"
#include "engine/object/TemplateTest.h"
#include "model/UserModel.h"

namespace {

class OnWarItemTest : public GameTest {
  protected:
    OnWarItemTest() { EnterGame(); }

    static void Place(const std::string& name, int64_t gunner) {
        // Build is made public by the derived struct, so that it can be called from here.
        struct Templates : TemplateTest {
            using TemplateTest::Build;
        };
        Templates::Build(
            fmt::format("<Use template='Dialog/GunDialog/OnWarItem' name='{}' mGunnerUID='{}'/>", name, gunner),
            Game::Find("Feedback"));
        Run(0.1f);
    }
    // The first of the three signs that is visible, or "" when none is.
    static std::string Mark(const std::string& seat) {
        for (auto* mark : {"mLockSignObj", "mEmptySignObj", "mChangeSignObj"})
            if (IsShown(seat + "/" + mark)) return mark;
        return "";
    }
};

TEST_F(OnWarItemTest, ShowsTheGunnerAndTheirLevel) {
    int64_t uid = UserModel::Writable().AddMyHero("Hero1002_1");
    Place("taken", uid);
    // No hero has this number, so the seat counts as empty.
    Place("left", uid + 1000);  // who sat there is gone
    EXPECT_EQ(Mark("taken"), "mChangeSignObj");
    EXPECT_EQ(Mark("left"), "mEmptySignObj");
    UserModel::Writable().mMyHeroInfos.at(uid).level = 7;
    // Writing to the record tells nobody; the seat renews its text on this message.
    MessageManager::Instance().EmitMessage(Constant::MSG_NOTIFY_UPHEROLV, {});
    EXPECT_EQ(Game::Find("taken/mPropCountTxt")->Get<Text>()->GetText(), "Lv.7");
}

TEST_F(OnWarItemTest, ALockedSeatNamesTheShipThatOpensIt) {
    Place("locked", 0);
    EXPECT_EQ(Mark("locked"), "mLockSignObj");
    int stage = UserModel::Instance().mShipStage;
    UserModel::Writable().mShipStage = 8;  // no ship comes after it
    Press("locked");
    Run(0.1f);
    EXPECT_FALSE(IsShown("mTipPrefab/TextTip"));
    // Back to the real stage, where there is a next ship to name.
    UserModel::Writable().mShipStage = stage;
    Press("locked");
    Run(0.1f);
    ASSERT_TRUE(IsShown("mTipPrefab/TextTip"));
    EXPECT_TRUE(Game::Find("mTipPrefab/TextTip")->Get<Text>()->GetText().starts_with("Promote your ship to "));
}

}  // namespace
