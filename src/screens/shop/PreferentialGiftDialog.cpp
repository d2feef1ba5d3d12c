// The sailors and guns that the game offers at the moment, each with the time it has left; and one of them at a closer
// look.

#include "PushedGiftLook.h"
#include "StaticData/StaticGunType.h"
#include "StaticData/StaticHero.h"
#include "StaticData/StaticSkill.h"
#include "StaticData/StaticTranslationText.h"
#include "actions/Answers.h"
#include "core/Dialogs.h"
#include "core/MessageManager.h"
#include "core/Routes.h"
#include "core/Utils/Text.h"
#include "engine/controls/Image.h"
#include "engine/controls/Text.h"
#include "engine/object/Register.h"
#include "model/HeroBaseInfo.h"
#include "model/UserModel.h"
#include "rules/Gifts.h"
#include "ui/BaseDialog.h"
#include "ui/DialogManager.h"
#include "ui/RowList.h"
#include "ui/UnityHelper.h"

class PreferentialGiftItem : public Component {
  public:
    void Show(const std::string& giftID) { mLook->Show(giftID); }
    // The closer look gets just the ID and looks the offer up again, since it may have ended by
    // then.
    void Detail() {
        DialogManager::Instance().CreateDialog(Constant::PreferentialGiftMsgDialog, {{"GiftId", mLook->GiftID()}});
    }
    FIELDS(mLook)
    HANDLERS(Detail)

  private:
    Ref<PushedGiftLook> mLook;
};
COMPONENT(PreferentialGiftItem)

class PreferentialGiftDialog : public BaseDialog {
  public:
    void Started() override {
        // Comes after a purchase, when the closer look closes, and once a second from a row whose
        // time is up.
        MessageManager::Hear(this, {Constant::MSG_NOTIFY_REFRESH_PREFERENTIAL_GIFT_DIALOG}, [this] { Refresh(); });
        mGifts.highest = 860;  // two and a bit, so that a third one shows
        mGifts.Show(GameFunction::GetPreferentialGifts());
    }
    FIELDS(mGifts)

  private:
    void Refresh() {
        // The message may still arrive when this dialog is already on its way out.
        if (GetDestroy()) return;
        auto gifts = GameFunction::GetPreferentialGifts();
        if (gifts.empty()) return Close();
        mGifts.Show(gifts);
    }

    RowList<PreferentialGiftItem> mGifts;
};
COMPONENT(PreferentialGiftDialog)

// --- A closer look

class PreferentialGiftMsgDialog : public BaseDialog {
  public:
    // Listens first, then fills the look, and only then the parts for a sailor or a gun, because
    // Hero and Gun are set by the look's Show.
    void Started() override;
    void Close() override;
    void ButtonClick(const std::string& name);

    FIELDS(mLook, mImageHeroSkillIcons, mImageHeroSkillSelects, mTextHeroDes, mTextGunPower, mTextGunDes)
    HANDLERS(ButtonClick)

  private:
    void ShowSkills();

    Ref<PushedGiftLook> mLook;
    std::vector<Ref<Image>> mImageHeroSkillIcons;
    std::vector<Ref<Object>> mImageHeroSkillSelects;
    Ref<Text> mTextHeroDes;  // of the chosen skill
    Ref<Text> mTextGunPower, mTextGunDes;
    size_t mCurSelectHeroSkill = 0;
};
COMPONENT(PreferentialGiftMsgDialog)

void PreferentialGiftMsgDialog::Started() {
    // Bought, or over.
    MessageManager::Hear(this, {Constant::MSG_NOTIFY_REFRESH_PREFERENTIAL_GIFT_DIALOG}, [this] {
        // The offer is looked up anew each time, as a purchase may have removed it from the
        // player's data.
        auto* push = UserModel::Instance().mGiftPushInfos.Find(mLook->GiftID());
        if (!GetDestroy() && (!push || push->limitTime <= 0)) Close();
    });
    if (!mLook->Show(GetParameter("GiftId").Get<std::string>(""))) {
        SetActive(false);  // nobody sees an offer that went while it waited to be shown
        return Close();
    }
    if (mLook->Hero()) ShowSkills();
    if (auto* gun = mLook->Gun()) {
        // A range such as "80;120" reads "80–120".
        mTextGunPower->SetText(Utils::Replace(gun->BaseAptitude, ";", "–"));
        mTextGunDes->SetText(Translated(gun->Describes));
    }
}

// The list behind is told so that it drops an offer that has gone. This dialog hears the message
// too; its check of GetDestroy keeps it from closing a second time, which is why the base class
// closes first.
void PreferentialGiftMsgDialog::Close() {
    BaseDialog::Close();
    ApiHelper::Announce(Constant::MSG_NOTIFY_REFRESH_PREFERENTIAL_GIFT_DIALOG);
}

// The sailor with the next star, and so with both skills.
static const Static_Hero_t& Grown(const Static_Hero_t& hero) {
    // The entries of one sailor are its stars. One with a single entry is shown as it is.
    auto stars = StaticDataInterface::Hero->GetDataByHeroID(hero.HeroTypeID);
    return stars.size() > 1 ? *stars[1] : hero;
}

// Needs a sailor, so callers ask Hero() first. It runs again on each choice of a skill and moves
// the mark and the description.
void PreferentialGiftMsgDialog::ShowSkills() {
    auto& hero = Grown(*mLook->Hero());
    const std::string* skills[] = {&hero.Skill1, &hero.Skill2};
    // Goes no further than the icons that are bound, and never past the two skills.
    for (size_t i = 0; i < std::min(std::size(skills), mImageHeroSkillIcons.size()); ++i) {
        auto* skill = StaticDataInterface::Skill->GetSkillByID(*skills[i]);
        // A skill without data leaves its icon and mark as they were, and the description too if
        // it is the chosen one.
        if (!skill) continue;
        UnityHelper::UpdateSprite("Common/ImageRes/Skill/" + skill->SkillIcon + ".png", mImageHeroSkillIcons[i]);
        mImageHeroSkillSelects.at(i)->SetActive(i == mCurSelectHeroSkill);
        if (i == mCurSelectHeroSkill) mTextHeroDes->SetText(Translated(skill->SkillDes));
    }
}

void PreferentialGiftMsgDialog::ButtonClick(const std::string& name) {
    if (name == "Detail") {
        // Opens the sailor as offered, not the grown one whose skills are shown here.
        if (auto* hero = mLook->Hero())
            DialogManager::Instance().CreateDialog(
                Constant::HeroMsgDialog,
                {{"heroBaseInfo", std::make_shared<HeroBaseInfo>(HeroBaseInfo{0, hero->ID, 1})}});
        if (auto* gun = mLook->Gun())
            DialogManager::Instance().CreateDialog(Constant::GunInfoDialog,
                                                   {{"gunID", gun->ID}, {"newGunAptitude", mLook->Aptitude()}});
        return;
    }
    // Any name but "Skill2" and "Detail" chooses the first skill. For a gun the choice has no
    // effect.
    mCurSelectHeroSkill = name == "Skill2" ? 1 : 0;
    if (mLook->Hero()) ShowSkills();
}
