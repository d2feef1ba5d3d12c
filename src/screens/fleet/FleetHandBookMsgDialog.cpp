// The card of one small ship: what she is good for, and where to find her.

#include "StaticData/StaticFleetShip.h"
#include "StaticData/StaticSkill.h"
#include "StaticData/StaticTranslationText.h"
#include "actions/Answers.h"
#include "core/Routes.h"
#include "engine/controls/Image.h"
#include "engine/controls/Text.h"
#include "engine/object/Object.h"
#include "engine/object/Register.h"
#include "model/UserModel.h"
#include "rules/Fleet.h"
#include "ui/BaseDialog.h"
#include "ui/DialogWindow.h"
#include "ui/UnityHelper.h"

// Fills itself once, in Started, from the ship id that the opener passes as the parameter
// "FleetShipId". The static row gives name, pictures and sources, the rules say whether she is
// owned and in the fleet, and the skill table adds the last two texts.
class FleetHandBookMsgDialog : public BaseDialog {
  public:
    void Started() override;
    void GmGet();

    FIELDS(mImageShipQuality, mImageShipIcon, mObjectAlreadyGet, mTextSorce, mTextSkill, mTextDes, mTextAccess)
    HANDLERS(GmGet)

  private:
    // Empty if the opener gave no id; Started then looks up an empty id like any other.
    std::string ShipId() const { return GetParameter("FleetShipId").Get<std::string>(""); }

    Ref<Image> mImageShipQuality, mImageShipIcon;
    Ref<Object> mObjectAlreadyGet;
    Ref<Text> mTextSorce;  // counts once she has a place in the fleet
    Ref<Text> mTextSkill, mTextDes, mTextAccess;
};
COMPONENT(FleetHandBookMsgDialog)

void FleetHandBookMsgDialog::Started() {
    auto* row = StaticDataInterface::FleetShip->GetFleetShip(ShipId());
    // Without a row nothing is filled in, and the id goes to the log.
    if (!row) return LogError("不存在的" + ShipId());
    object->GetBelow<DialogWindow>()->SetTitle(Translated(row->Name));
    UnityHelper::UpdateSprite(fmt::format("Common/ImageRes/ShipQuality/img_jdsz_{}.png", row->Quality),
                              mImageShipQuality);
    UnityHelper::UpdateSprite("Common/ImageRes/ShipIcon/" + row->BigIcon + ".png", mImageShipIcon);
    mObjectAlreadyGet->SetActive(GameFunction::IsUnlockFleetShip(row->ID));
    // Hides the parent rather than the text, so that whatever stands beside the score goes with
    // it.
    mTextSorce->object->Parent()->SetActive(GameFunction::FleetShipIsOnWar(row->ID));
    mTextSorce->SetText(Translated("评分:") + std::to_string(GameFunction::GetFleetShipScore(row->ID)));
    mTextAccess->SetText(Translated(row->Sources));
    auto* skill = StaticDataInterface::Skill->GetSkillByID(row->Skill);
    // The skill comes last because this return skips only its own two texts; all else is already
    // shown.
    if (!skill) return;
    mTextSkill->SetText(Translated(skill->SkillName));
    mTextDes->SetText(Translated(skill->SkillDes));
}

void FleetHandBookMsgDialog::GmGet() {
    UserModel::Writable().AddFleetShip(ShipId());
    ApiHelper::Tip("获取成功");
    // Sent after the model has changed, so that listeners who read it find the new ship.
    ApiHelper::Announce(Constant::MSG_NOTIFY_REFRESH_FLEET, Parameters{});
}
