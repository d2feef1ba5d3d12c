/*
 * Fills the offers of a shop and passes its buttons on. A dialog gives each item its texts, price
 * and click through Init or ShowSailor; the shop's change button goes up to the dialog, whose own
 * Change does the work.
 */
#include "SailShop.h"

#include "StaticData/StaticHero.h"
#include "StaticData/StaticTranslationText.h"
#include "core/Goods.h"
#include "engine/controls/Text.h"
#include "engine/object/Object.h"
#include "engine/object/Register.h"
#include "rules/Heroes.h"
#include "ui/GoodsItem.h"
#include "ui/PropCosts.h"

COMPONENT(SailGoodsItem)
COMPONENT(SailShop)
COMPONENT(SailShopDialog)

void SailGoodsItem::Init(const std::string& name, const std::string& costID, int64_t costCount, bool isBuy,
                         Action<> click) {
    mNameTxt->SetText(Translated(name));
    mCost->Show({costID}, {costCount});
    // Exactly one of the two shows: the price or the mark that it is gone.
    mBuyObj->SetActive(!isBuy);
    mNoBuyObj->SetActive(isBuy);
    mClick = std::move(click);
}

void SailGoodsItem::ShowSailor(const std::string& heroTypeID, const std::string& costID, int64_t costCount,
                               bool isHired, const Action<>& hire) {
    mGoodsItem->InitRole(heroTypeID, true);
    auto* hero = StaticDataInterface::Hero->GetDataByTypeID(heroTypeID);
    // Nobody pays badges for a copy that would turn into fewer.
    bool isForBadges = costID == Constant::HeroBadge_ID;
    // An offer for badges also counts as over when the hero is complete, even if this one was not
    // hired; with another currency only isHired decides.
    bool isOver = isHired || (isForBadges && GameFunction::IsHeroComplete(heroTypeID));
    Init(hero ? hero->Name : "", costID, costCount, isOver, On(this, [isHired, hire] {
             if (isHired) return ApiHelper::Tip("已雇佣该船员");
             hire();
         }));
    // Has to follow Init, which sets the plain name that this replaces.
    if (hero && !isForBadges) mNameTxt->SetText(GameFunction::GetHeroOfferName(*hero));
}

void SailGoodsItem::ButtonClick() { mClick(); }

// Change is virtual, so the shop need not know whether a market or a pub is above it.
void SailShop::Change() { object->GetAbove<SailShopDialog>()->Change(); }

void SailShop::NoChange() { ApiHelper::Tip("没有刷新次数"); }
