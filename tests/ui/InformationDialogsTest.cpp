/*
 * Opens the dialogs that explain something and compares the text they show with what the tables,
 * the parameters or the user's own data should yield. Read opens a dialog by its path and hands
 * over to Close, which joins name and description into one string and makes sure that the dialog
 * is gone. Tests that open a dialog by a tap call Close themselves. The identity check is
 * different: it is closed by a message, not by a button.
 */
#include "GameTest.h"
#include "StaticData/AttributeType.h"
#include "StaticData/StaticShipPart.h"
#include "StaticData/StaticSkill.h"
#include "StaticData/StaticTranslationText.h"
#include "core/Dialogs.h"
#include "core/MessageManager.h"
#include "core/Routes.h"
#include "engine/controls/Text.h"
#include "engine/object/Prefab.h"
#include "model/UserModel.h"
#include "ui/DialogManager.h"
#include "ui/SkillUiItem.h"

namespace {

class InformationDialogsTest : public GameTest {
  protected:
    InformationDialogsTest() { EnterGame(); }
    // Name and description.
    std::string Read(const std::string& path, Parameters parameters) {
        DialogManager::Instance().CreateDialog(path, std::move(parameters));
        Run(0.5f);
        return Close();
    }
    std::string Close() {
        // Dialogs call their heading either mNameTxt or mTitle. One of them and mDesTxt must
        // exist, as they are used without a check.
        Object* name = Game::Find("mNameTxt");
        if (!name) name = Game::Find("mTitle");
        std::string text = name->Get<Text>()->GetText() + ": " + Game::Find("mDesTxt")->Get<Text>()->GetText();
        Press("DialogManager/close");
        Run(0.5f);
        EXPECT_FALSE(DialogManager::Instance().IsDialogExist());
        return text;
    }
};

TEST_F(InformationDialogsTest, AShipPartTellsWhatItAdds) {
    auto& parts = *StaticDataInterface::ShipPart;
    // <0> is where the value goes; a row whose text lacks it could not tell how much the part
    // adds.
    for (auto* row : parts.Where([](auto&) { return true; }))
        EXPECT_NE(StaticTranslationText::GetText(row->Des).find("<0>"), std::string::npos) << row->ID;
    const std::string id = parts.FirstRow()->PartID;
    for (int level : {1, 2}) {
        // Writes into the shared table itself, through the const, so that the expected texts don't
        // depend on the real data.
        auto& row = const_cast<Static_ShipPart_t&>(*parts.GetShipPartData(id, level));
        row.Name = "Bow";
        row.Des = "guns <0>";
        // 0.53f is stored a little below 0.53, so cutting off 100 times the value would give 52;
        // the expected 53% needs rounding.
        row.AttributeValue = level == 1 ? 0.53f : 0.6f;
        row.AttributeType = 601803;
    }
    GoodsInfo part{GoodsType::ShipPart, id, 1};
    GoodsInfo ownAttributes = part, otherAttributes = part;
    ownAttributes.parameters["Attributes"] = AttributeMap{{AttributeType(601803), 0.29f}};
    otherAttributes.parameters["Attributes"] = AttributeMap{{AttributeType(1), 0.29f}};
    // The value comes from the row of level 1 while the user owns no such part. Attributes sent
    // along replace it, and count as 0 if they lack the row's type. Once the user holds the part
    // at level 2, that row's 60% shows.
    EXPECT_EQ(Read(Constant::PropMsgDialog, {{"goodsInfo", part}}), "Bow: guns 53%");
    EXPECT_EQ(Read(Constant::PropMsgDialog, {{"goodsInfo", ownAttributes}}), "Bow: guns 29%");
    EXPECT_EQ(Read(Constant::PropMsgDialog, {{"goodsInfo", otherAttributes}}), "Bow: guns 0%");
    UserModel::Writable().mNewShipPartInfos[id] = {id, 2};
    EXPECT_EQ(Read(Constant::PropMsgDialog, {{"goodsInfo", part}}), "Bow: guns 60%");
}

TEST_F(InformationDialogsTest, ASkillExplainsItsNextStar) {
    auto &now = *StaticDataInterface::Skill->GetSkillByID("100121"),
         &next = *StaticDataInterface::Skill->GetSkillByID("100122");
    auto* cell =
        Instantiate(LoadAsset<Prefab>("Common/SkillUiItem.prefab"), Game::Find("Feedback"))->Get<SkillUiItem>();
    // Gives "" if the tap opened nothing, as after Init with false as its last argument.
    auto tapped = [&] {
        cell->ButtonClick();
        Run(0.5f);
        return DialogManager::Instance().IsDialogExist() ? Close() : "";
    };
    auto text = [](const Static_Skill_t& skill) {
        return StaticTranslationText::GetText(skill.SkillName) + ": " + StaticTranslationText::GetText(skill.SkillDes);
    };
    cell->Init(now.SkillID, false, 1, true);
    EXPECT_EQ(tapped(), text(now));
    cell->SetCanUpSkill(true, next.SkillID);
    EXPECT_EQ(tapped(), text(next));
    cell->Init(now.SkillID, false, 1, false);
    EXPECT_EQ(tapped(), "");
}

TEST_F(InformationDialogsTest, RulesHaveLines) {
    // The text holds a backslash and an n as two characters, which the dialog must turn into a
    // real line break.
    EXPECT_EQ(Read(Constant::MiniGameExplainDialog, {{"des", "one\\ntwo"}}), "How to play: one\ntwo");
}

TEST_F(InformationDialogsTest, TheIdentityCheckStaysUntilItIsAnswered) {
    int asked = 0;
    Action<std::string, std::string> check = Always([&](std::string, std::string) { ++asked; });
    DialogManager::Instance().CreateDialog(Constant::CertificationDialog, {{"callback", check}});
    Run(0.5f);
    // Confirm only asks the callback. The second press counts because the dialog is still open;
    // the message closes it.
    Press("CertificationDialog/Confirm");
    Press("CertificationDialog/Confirm");
    EXPECT_EQ(asked, 2);
    MessageManager::Instance().EmitMessage(Constant::MSG_NOTIFY_CLOSE_CERTIFICATION_DIALOG);
    Run(0.5f);
    EXPECT_FALSE(IsShown("CertificationDialog"));
}

}  // namespace
