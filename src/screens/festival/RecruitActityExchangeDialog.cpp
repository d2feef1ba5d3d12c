// Where boat tickets bring a sailor of choice.

#include "RecruitPage.h"
#include "StaticData/StaticActivityShop.h"
#include "StaticData/StaticHero.h"
#include "actions/Activities.h"
#include "engine/controls/Button.h"
#include "engine/controls/Text.h"
#include "engine/object/Register.h"
#include "rules/Goods.h"
#include "rules/Heroes.h"
#include "screens/crew/HeroLook.h"
#include "ui/PropCosts.h"
#include "ui/RowList.h"

// One offer: a sailor and his price in tickets. Show keeps the table's row in mData, and
// ClickButton later sends that row's ID, so a row must have been shown before it can be tapped.
class RecruitActityExchangeItem : public Component {
  public:
    void Show(const Static_ActivityShop_t* data);
    void ClickButton();

    FIELDS(mSailor, mName, mBuy, mPrice)
    HANDLERS(ClickButton)

  private:
    const Static_ActivityShop_t* mData = nullptr;
    Ref<HeroLook> mSailor;
    Ref<Text> mName;
    Ref<Button> mBuy;
    Ref<PropCosts> mPrice;
};
COMPONENT(RecruitActityExchangeItem)

class RecruitActityExchangeDialog : public RecruitPage {
  public:
    void Refresh() override {
        constexpr int festival = 1;
        mSailors.Show(StaticDataInterface::ActivityShop->GetDrift(festival));
    }
    // A normalised height of 1 is the top, so each time the page is enabled the list starts from
    // its first row.
    void Enabled() override { mScrollRect->SetNormalisedPosition({0, 1}); }
    void FrameTick() override;

    FIELDS(mSailors, mScrollRect, mUp, mDown)

  private:
    RowList<RecruitActityExchangeItem> mSailors;
    Ref<ScrollView> mScrollRect;
    Ref<Object> mUp, mDown;  // the list goes on there
};
COMPONENT(RecruitActityExchangeDialog)

void RecruitActityExchangeDialog::FrameTick() {
    // How much taller the content is than the view; zero or less when everything fits, and then
    // neither arrow shows. With a content of 1000 and a view of 600, 400 are hidden; at a position
    // of 0.75 a quarter of that, 100, lies above and 300 below, so both arrows are on. Up to 20
    // units count as the end of the list.
    float hidden = mScrollRect->content->AsPanel()->Size().y - mScrollRect->ViewSize().y;
    float above = hidden * (1 - mScrollRect->NormalisedPosition().y);
    constexpr float least = 20;
    mUp->SetActive(above > least);
    mDown->SetActive(hidden - above > least);
}

void RecruitActityExchangeItem::Show(const Static_ActivityShop_t* data) {
    mData = data;
    if (auto* hero = StaticDataInterface::Hero->GetDataByTypeID(data->GoodsID)) {
        mSailor->Show(*hero);
        mName->SetText(GameFunction::GetHeroOfferName(*hero));
    }
    // Showing the price also tells whether the player can pay it, which picks the colour.
    bool isEnough = mPrice->Show({data->CostPropsID}, {data->CostPropsCount});
    mBuy->SetStyle(isEnough ? "gold" : "grey");
}

void RecruitActityExchangeItem::ClickButton() {
    // The whole page is refreshed, not just this row, since the tickets spent here also decide the
    // colour of the other rows.
    ApiHelper::ActiveHeroBuy(
        mData->ID, GameFunction::ShowReceived(On(this, [this] { object->GetAbove<RecruitPage>()->Refresh(); })));
}
