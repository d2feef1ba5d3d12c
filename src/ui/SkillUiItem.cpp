/*
 * Fills a skill cell from the static data and opens the skill dialog on a tap. Init comes first,
 * because it empties the next skill's ID that SetCanUpSkill stores; ButtonClick prefers that ID to
 * the current one.
 */
#include "SkillUiItem.h"

#include "DialogManager.h"
#include "StaticData/StaticSkill.h"
#include "StaticData/StaticTranslationText.h"
#include "UnityHelper.h"
#include "core/Dialogs.h"
#include "engine/controls/Image.h"
#include "engine/controls/Text.h"
#include "engine/object/Register.h"

COMPONENT(SkillUiItem)

void SkillUiItem::Init(const std::string& skillID, bool isLock, int index, bool isClick) {
    mIsClick = isClick;
    mCurSkillID = skillID;
    // A cell that is used again would otherwise explain the next star of its former skill.
    mNextSkillID = "";
    SetCanUseSkill(true);
    auto* skill = StaticDataInterface::Skill->GetSkillByID(skillID);
    // By now the IDs are the new ones, while icon, lock and label keep their former state.
    if (!skill) return LogError("不存在的" + skillID);
    UnityHelper::UpdateSprite("Common/ImageRes/Skill/" + skill->SkillIcon + ".png", mSkillIconImg);
    mLockObj->SetActive(isLock);
    mLabelTxt->SetText(Translated(index == 0 ? "主动" : "被动"));
}

void SkillUiItem::SetCanUpSkill(bool isCanUp, const std::string& nextSkillID) {
    mNextSkillID = nextSkillID;
    mCanUpSkillObj->SetActive(isCanUp);
}

void SkillUiItem::SetCanUseSkill(bool isCanUse) { mNoCanUseObj->SetActive(!isCanUse); }

void SkillUiItem::ButtonClick() {
    if (!mIsClick) return;
    DialogManager::Instance().CreateDialog(Constant::SkillMsgDialog,
                                           {{"skillID", mNextSkillID.empty() ? mCurSkillID : mNextSkillID}});
}
