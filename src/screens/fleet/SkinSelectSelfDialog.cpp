// Any one skin for the fleet, as the player likes: out of a chest of the fishing days, or bought.

#include "FleetSkinLook.h"
#include "StaticData/StaticFleetSkin.h"
#include "StaticData/StaticTranslationText.h"
#include "actions/Activities.h"
#include "actions/FleetSkins.h"
#include "actions/Shop.h"
#include "core/Dialogs.h"
#include "engine/controls/Button.h"
#include "engine/controls/Text.h"
#include "engine/object/Object.h"
#include "engine/object/Register.h"
#include "rules/Fleet.h"
#include "ui/BaseDialog.h"
#include "ui/DialogManager.h"
#include "ui/RowList.h"

// One skin in the list. It keeps no choice of its own: it asks the dialog above it which id is
// chosen, and a click hands its own id back up.
class SkinSelectSelfItem : public Component {
  public:
    void Show(const Static_FleetSkin_t* skin);
    void ButtonClick();
    FIELDS(mSelect, mName, mLook)
    HANDLERS(ButtonClick)

  private:
    Ref<Object> mSelect;
    Ref<Text> mName;
    Ref<FleetSkinLook> mLook;
};
COMPONENT(SkinSelectSelfItem)

class SkinSelectSelfDialog : public BaseDialog {
  public:
    // The empty id stands for no choice. This call also fills the list for the first time.
    void Started() override { Choose(""); }
    void Choose(const std::string& id);
    const std::string& Chosen() const { return mCurID; }
    void Select();
    FIELDS(mSkins, mSelect)
    HANDLERS(Select)

  private:
    void Granted();

    RowList<SkinSelectSelfItem> mSkins;
    Ref<Button> mSelect;
    std::string mCurID;
};
COMPONENT(SkinSelectSelfDialog)

void SkinSelectSelfItem::Show(const Static_FleetSkin_t* skin) {
    // ButtonClick reads the id back from this name, so it must stay exactly the skin's ID.
    object->name = skin->ID;
    mSelect->SetActive(object->GetAbove<SkinSelectSelfDialog>()->Chosen() == skin->ID);
    mName->SetText(Translated(skin->Name));
    constexpr int large = 3;
    mLook->Show(*skin, large);
}

void SkinSelectSelfItem::ButtonClick() { object->GetAbove<SkinSelectSelfDialog>()->Choose(object->name); }

// Showing the rows again is what moves the mark, as each item compares its own id with Chosen().
// That is why mCurID must be set first.
void SkinSelectSelfDialog::Choose(const std::string& id) {
    mCurID = id;
    mSelect->SetStyle(id.empty() ? "grey" : "green");
    mSkins.Show(StaticDataInterface::FleetSkin->Rows());
}

// There are two ways to a skin. Without a "chest" parameter it is bought, as the shop goods named
// "SkinGift" plus the id; with one, the chest's reward is claimed and the skin is then added.
// Either way Granted runs only when the reply carries no error.
void SkinSelectSelfDialog::Select() {
    if (GetDestroy()) return;
    if (mCurID.empty()) return ApiHelper::Tip("请选择一个皮肤");
    std::string chest = GetParameter("chest").Get<std::string>("");
    if (chest.empty())
        return ApiHelper::PurchaseShopGoods("SkinGift" + mCurID, On(this, [this](int error, const GoodsList&) {
                                                if (!error) Granted();
                                            }));
    // Once nothing can get any better, the chest opens for any of them.
    auto isComplete = [](auto* skin) { return GameFunction::IsFleetSkinComplete(skin->ID); };
    // With skins A, B and C of which only A is complete, A is refused here and B goes through.
    // Once all three are complete, A goes through as well.
    if (GameFunction::IsFleetSkinComplete(mCurID) &&
        !std::ranges::all_of(StaticDataInterface::FleetSkin->Rows(), isComplete))
        return ApiHelper::Tip("已拥有");
    // It may have closed since the player began to choose.
    ApiHelper::ReceiveActiveGoFishingPointReward(chest, On(this, [this](int error, const GoodsList&) {
                                                     if (error) return;
                                                     ApiHelper::AddFleetSkin(mCurID);
                                                     Granted();
                                                 }));
}

// Tells whoever opened the dialog, then shows the reward. DestroyDialog comes last because mCurID,
// a member of this dialog, is still read for the reward's parameters.
void SkinSelectSelfDialog::Granted() {
    GetParameter("callback").Get<Action<>>({})();
    DialogManager::Instance().CreateDialog(Constant::RewardSkinDialog, {{"SkinID", mCurID}, {"Exp", 1}});
    DialogManager::Instance().DestroyDialog(this);
}
