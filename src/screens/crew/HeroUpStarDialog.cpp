// Gives a sailor the next star for cards of the same kind, and shows before what that changes.

#include <cmath>

#include "HeroLook.h"
#include "HeroStarCost.h"
#include "HeroStarLines.h"
#include "StaticData/StaticHero.h"
#include "actions/Heroes.h"
#include "core/AudioManager.h"
#include "core/MessageManager.h"
#include "core/Routes.h"
#include "engine/controls/Button.h"
#include "engine/controls/Text.h"
#include "engine/object/Register.h"
#include "model/UserModel.h"
#include "rules/Goods.h"
#include "rules/Heroes.h"
#include "ui/BaseDialog.h"

// Started stores the uid and draws everything through Init. After a star is gained, Init runs
// again on the same dialog, so each part must be able to show a new row over the old one. A change
// of goods redraws just the price and the button.
class HeroUpStarDialog : public BaseDialog {
  public:
    void Started() override;
    void UpStar();

    FIELDS(mHeroLook, mStarLines, mOldValueTxts, mNewValueTxts, mAttrMaxStarNeedHideObjs, mStarCost, mUpStarBtn,
           mMaxStarObj)
    HANDLERS(UpStar)

  private:
    void Init();
    void ShowCost();

    Ref<HeroLook> mHeroLook;
    Ref<HeroStarLines> mStarLines;
    std::vector<Ref<Text>> mOldValueTxts, mNewValueTxts;  // gunnery, craft, wisdom
    std::vector<Ref<Object>> mAttrMaxStarNeedHideObjs;
    Ref<HeroStarCost> mStarCost;
    Ref<Button> mUpStarBtn;
    Ref<Object> mMaxStarObj;
    // The uid is kept and not the row, because the sailor's hero id points to another row after
    // each star.
    int64_t mMyHeroUid = -1;
};
COMPONENT(HeroUpStarDialog)

using StaticDataInterface::Hero;

void HeroUpStarDialog::Started() {
    mMyHeroUid = GetParameter("heroUid").Get<int64_t>();
    Init();
    MessageManager::Hear(this, {Constant::MSG_UPDATE_PROPS}, [this] { ShowCost(); });
}

void HeroUpStarDialog::ShowCost() {
    auto* hero = UserModel::Instance().mMyHeroInfos.Find(mMyHeroUid);
    auto* row = hero ? Hero->GetData(hero->heroID) : nullptr;
    // Show both draws the bar and answers whether the cards suffice, and the answer picks the look
    // of the button.
    if (row) mUpStarBtn->SetStyle(mStarCost->Show(*row) ? "gold" : "grey");
}

void HeroUpStarDialog::Init() {
    auto* hero = UserModel::Instance().mMyHeroInfos.Find(mMyHeroUid);
    auto* row = hero ? Hero->GetData(hero->heroID) : nullptr;
    if (!row) return;
    auto* next = Hero->GetNextHeroData(row->ID);
    mHeroLook->ShowWithNextStar(*row);
    constexpr JobNeedAttrType attributes[] = {JobNeedAttrType::Gun, JobNeedAttrType::Craft,
                                              JobNeedAttrType::Intelligence};
    // Both stars are worked out at the sailor's present level, so the difference shown is due to
    // the star alone. Values are rounded down: 41.8 is shown as 41.
    auto value = [&](const Static_Hero_t& star, size_t i) {
        return std::to_string(
            ToInt(std::floor(GameFunction::GetHeroBaseAttribute(star.ID, hero->level, attributes[i]))));
    };
    for (size_t i = 0; i < mOldValueTxts.size(); ++i) {
        mOldValueTxts[i]->SetText(value(*row, i));
        // At the last star there is no row to take new values from, so these texts are left as
        // they are.
        if (next) mNewValueTxts[i]->SetText(value(*next, i));
    }
    for (auto& part : mAttrMaxStarNeedHideObjs) part->SetActive(next != nullptr);
    ShowCost();
    // Without a next star, the notice takes the place of the button.
    mUpStarBtn->SetActive(next != nullptr);
    mMaxStarObj->SetActive(!next);
    // After a new star this second call finds that line dark from before and makes it flash.
    mStarLines->Show(*row);
}

void HeroUpStarDialog::UpStar() {
    AudioManager::Instance().PlaySound("Sound/CrewUpStarBtn.mp3", true, 1);
    ApiHelper::UpStarHero(mMyHeroUid, On(this, [this](int error, const GoodsList& received) {
                              if (error) return;
                              ApiHelper::Tip("升星成功");
                              // The sailor is looked up anew, so the next star and its price are
                              // on screen before other screens hear of the change and the reward
                              // dialog opens.
                              Init();
                              ApiHelper::Announce(Constant::MSG_NOTIFY_CHANGE_HERO_ABILITY, mMyHeroUid);
                              // Whoever opens the dialog may leave this parameter out; an empty
                              // action is then the default.
                              GetParameter("upStarCallBack").Get<Action<>>({})();
                              GameFunction::OpenRewardDialog(received);
                          }));
}
