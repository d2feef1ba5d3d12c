// How real dialogs come and go.

#include "GameTest.h"
#include "core/Dialogs.h"
#include "core/Goods.h"
#include "engine/controls/Panel.h"
#include "engine/input/Input.h"
#include "engine/object/Prefab.h"
#include "ui/DialogManager.h"
#include "ui/DialogWindow.h"
#include "ui/GoodsItem.h"

namespace {

// The constructor enters the game, so each test starts with the real screens loaded and can open
// real dialogs.
class DialogWindowTest : public GameTest {
  protected:
    DialogWindowTest() { EnterGame(); }

    // Reads the first DialogWindow below the manager without a check, so a dialog must still exist
    // there, if only while it shrinks away.
    static float Scale() { return DialogManager::Instance().object->GetBelow<DialogWindow>()->object->Scale().x; }
    // Press and release lie in separate frames of 1/60 s, so the game sees a finger go down and
    // then up.
    static void TapBeside() {
        Input::Instance().Press(0, {540, 100});
        Run(1 / 60.f);
        Input::Instance().Release(0, {540, 100});
        Run(1 / 60.f);
    }
};

TEST_F(DialogWindowTest, WhatATapOpensIsNeverSeenWholeBeforeItPopsUp) {
    auto* cell = Instantiate(LoadAsset<Prefab>("Common/GoodsItem.prefab"), Game::Find("Feedback"))->Get<GoodsItem>();
    cell->InitProp(Constant::Gold_ID, 5, true);
    Press("GoodsItem/tap");
    ASSERT_TRUE(IsShown("PropMsgDialog"));
    // Checked before any further Run: a window at full size or a dark mask here would flash for a
    // moment before the animation starts from small.
    EXPECT_LT(Scale(), 0.6f);
    EXPECT_LT(Game::Find("PropMsgDialog/mask")->AsPanel()->colour.a, 20);
    Run(0.5f);
    EXPECT_EQ(Scale(), 1);
    EXPECT_EQ(Game::Find("PropMsgDialog/mask")->AsPanel()->colour.a, 166);
}

TEST_F(DialogWindowTest, ItLeavesWithItsAnimationHoweverItIsClosed) {
    for (int way = 0; way < 4; ++way) {
        SCOPED_TRACE(way);
        DialogManager::Instance().CreateDialog(Constant::CommonTipDialog);
        Run(0.5f);
        if (way == 0) Press("CommonTipDialog/close");
        if (way == 1) Press("CommonTipDialog/Close");
        if (way == 2) TapBeside();
        if (way == 3) Engine::Instance().BackKeyUp();
        // The manager forgets the dialog at once, while its object lives on for the animation:
        // still there but shrunken after 0.15 s, gone after 0.35 s.
        EXPECT_FALSE(DialogManager::Instance().IsDialogExist());
        Run(0.15f);
        ASSERT_TRUE(IsShown("CommonTipDialog"));
        EXPECT_LT(Scale(), 0.9f);
        Run(0.2f);
        EXPECT_FALSE(IsShown("CommonTipDialog"));
    }
}

TEST_F(DialogWindowTest, OnlyCodeClosesOneThatWaitsForAnAnswer) {
    DialogManager::Instance().CreateDialog(Constant::CertificationDialog);
    Run(0.5f);
    TapBeside();
    EXPECT_FALSE(IsShown("CertificationDialog/close"));
    EXPECT_TRUE(DialogManager::Instance().IsDialogExist());
}

}  // namespace
