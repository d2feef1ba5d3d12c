// What the player owns, at the top of the home screen, and a way to more of it.

#include "StaticData/StaticGetFunction.h"
#include "core/Dialogs.h"
#include "core/Goods.h"
#include "core/MessageManager.h"
#include "core/Routes.h"
#include "engine/controls/Text.h"
#include "engine/object/Object.h"
#include "engine/object/Register.h"
#include "model/UserModel.h"
#include "rules/Numbers.h"
#include "rules/Unlock.h"
#include "ui/DialogManager.h"

// Shows four counts at the top of the screen and opens ways to more. UpdateCounts runs at creation
// and on messages about props or language, and writes all four texts anew from the user model. The
// plus buttons share GMButtonClick, which tells them apart by their parameter. Three of them lead
// to the GetFunctionDialog, and any other name is treated as the one for diamonds.
class HeadWidget : public Component {
  public:
    void Created() override {
        MessageManager::Hear(this, {Constant::MSG_UPDATE_PROPS, Constant::MSG_CHANGE_LANGUAGE},
                             [this] { UpdateCounts(); });
        UpdateCounts();
    }
    void ButtonClick(std::string parameter);
    void GMButtonClick(std::string parameter);  // the plus beside a count

    FIELDS(mFoodTxt, mWoodCountTxt, mGoldCountTxt, mDiamondCountTxt)
    HANDLERS(ButtonClick, GMButtonClick)

  private:
    void UpdateCounts();

    Ref<Text> mFoodTxt, mWoodCountTxt, mGoldCountTxt, mDiamondCountTxt;
};
COMPONENT(HeadWidget)

void HeadWidget::UpdateCounts() {
    for (auto [text, prop] :
         {std::pair(mFoodTxt, Constant::Food_ID), std::pair(mWoodCountTxt, Constant::Wood_ID),
          std::pair(mGoldCountTxt, Constant::Gold_ID), std::pair(mDiamondCountTxt, Constant::Diamond_ID)})
        text->SetText(GameFunction::GetScienceNumber(UserModel::Instance().PropCount(prop)));
}

void HeadWidget::ButtonClick(std::string parameter) {
    // Other names are ignored.
    if (parameter == "setting") DialogManager::Instance().CreateDialog(Constant::SettingDialog);
}

void HeadWidget::GMButtonClick(std::string parameter) {
    struct Source {
        const char *button, *gift;
        GetPropType type;
    };
    // The gift id travels on as giftId; GetFunctionDialog uses it for a way of the type Gift.
    static constexpr Source kSources[] = {{"addSliver", "GiftChaoZhi_Gold", GetPropType::Gold},
                                          {"addWood", "GiftChaoZhi_Xunlian", GetPropType::Wood},
                                          {"addFood", "GiftChaoZhi_BookCoin", GetPropType::Food}};
    // Stands before the table, so while the shop is locked none of the plus buttons opens a
    // dialog.
    if (!GameFunction::IsUnlockShop(true)) return;
    auto& dialogs = DialogManager::Instance();
    // The name addWood matches the second row and returns at once. A name without a row falls
    // through to the diamond offer below.
    for (auto& source : kSources)
        if (parameter == source.button)
            return dialogs.CreateDialog(Constant::GetFunctionDialog,
                                        {{"getPropType", source.type}, {"giftId", source.gift}});
    // Diamonds come from the shop; who has bought the first offer sees all of them.
    const char* offer = "GiftChaoZhi_Diamond";
    auto* bought = UserModel::Instance().mPurchaseGoodsInfos.Find(offer);
    // No record means not bought yet, so the pointer is tested before buyTimes is read. With 0
    // purchases the offer itself opens, with 1 the shop.
    if (bought && bought->buyTimes > 0)
        dialogs.CreateDialog(Constant::ShopDialog, {{"IsGift", true}});
    else
        dialogs.CreateDialog(Constant::CommonPushGiftDialog, {{"GiftId", offer}});
}
