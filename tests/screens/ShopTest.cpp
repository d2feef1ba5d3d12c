/*
 * Buys in the shop, the exchange for badges and the windows with offers, and compares what the
 * player owns before and after. The tests share a player with 5000 diamonds and no badges, and set
 * stocks, countdowns and chapters directly in the model to get to a state at once. GoOn closes the
 * windows with the goods after a purchase, which has to happen before the next tap on the shop.
 * Many purchases are tapped twice, as a hasty player does, and must still count once.
 */
#include "GameTest.h"
#include "StaticData/StaticChapter.h"
#include "StaticData/StaticConfig.h"
#include "StaticData/StaticHeroCard.h"
#include "StaticData/StaticPayShop.h"
#include "StaticData/StaticShop.h"
#include "actions/Goods.h"
#include "actions/Heroes.h"
#include "core/Dialogs.h"
#include "core/Goods.h"
#include "core/Utils/Parse.h"
#include "engine/controls/Text.h"
#include "engine/input/Input.h"
#include "engine/object/Object.h"
#include "model/RunningManager.h"
#include "model/UserModel.h"
#include "rules/Gifts.h"
#include "rules/Heroes.h"
#include "screens/voyage/SailShop.h"
#include "ui/DialogManager.h"

namespace {

struct ShopTest : GameTest {
    // The game is entered before each test, so that none sees the purchases of another. The
    // diamonds are enough for all draws below, which cost 1000 together.
    ShopTest() {
        EnterGame();
        Player().mProps["Diamond"] = 5000;
        Player().mProps["HeroBadge"] = 0;
    }
    // Looks at everything that was received.
    void GoOn() {
        // Presses one button a round and then waits, as each press changes what is shown. The crew
        // window comes first in the list because it can lie over the draws. The limit of 30 keeps
        // a window that won't close from holding up the test for ever.
        for (int i = 0; i < 30 && (IsShown("TenLotteriesDialog") || IsShown("ShowRewardPropsDialog")); ++i) {
            for (auto* button : {"SturdyCrewDialog/Close", "TenLotteriesDialog/ok", "ShowRewardPropsDialog/ok"})
                if (IsShown(button)) {
                    Press(button);
                    break;
                }
            Run(1);
        }
    }
};

TEST_F(ShopTest, EachDrawIsPaidOnce) {
    Open(Constant::ShopDialog);
    EXPECT_TRUE(IsShown("ShopDialog/hero10/mFree"));
    // The first draw of ten is free, the second costs 900 and a single one 100. The order matters,
    // since the free one is used up by the first round.
    const struct {
        const char* button;
        int price;
    } draws[] = {{"ShopDialog/hero10", 0}, {"ShopDialog/hero10", 900}, {"ShopDialog/hero1", 100}};
    for (auto& draw : draws) {
        SCOPED_TRACE(testing::Message() << draw.button << " " << draw.price);
        int64_t before = Owned("Diamond"), badges = Owned("HeroBadge");
        // Set anew for each draw, so that chance can't bring a draw without badges.
        RunningManager::Instance().GMShopHeroBoxNextHeroTypeID = "Hero1002";  // only sailors bring badges
        PressTwice(draw.button);
        Run(0.5f);
        EXPECT_EQ(Owned("Diamond"), before - draw.price);
        EXPECT_GT(Owned("HeroBadge"), badges);
        GoOn();
        EXPECT_FALSE(IsShown("ShopDialog/hero10/mFree"));
    }
    // One less than a single draw costs: nothing may open and nothing may be paid.
    Player().mProps["Diamond"] = 99;
    Press("ShopDialog/hero1");
    Run(0.5f);
    EXPECT_FALSE(IsShown("TenLotteriesDialog"));
    EXPECT_EQ(Owned("Diamond"), 99);
}

TEST_F(ShopTest, SuppliesAreWhatTheirLabelSaysUntilTheDaysLast) {
    auto* prices = StaticDataInterface::Shop->GetShopData(Player().mUnlockChapterID);
    // All but one of the day's purchases are used up, so the first tap takes the last one and each
    // later tap must do nothing.
    Player().mShopBoxInfos[ShopBoxType::Wood] = {ShopBoxType::Wood, prices->MaxTimes - 1};
    Open(Constant::ShopDialog);
    int64_t wood = Owned("Wood"), diamonds = Owned("Diamond");
    // A tap 52 beside the button's middle, on the picture, isn't a purchase.
    PressOn(Input::PixelOf(*Game::Find("ShopDialog/wood")) - Vec2{0, 52}, 1);  // on its picture
    EXPECT_EQ(Owned("Diamond"), diamonds);
    PressTwice("ShopDialog/wood");
    Run(0.5f);
    GoOn();
    Press("ShopDialog/wood");
    Run(0.5f);
    // Wood can only be checked from below, while the diamonds have to match to the last one: three
    // taps, one price.
    EXPECT_GE(Owned("Wood"), wood + prices->WoodCount);  // the ship brings in some, too
    EXPECT_EQ(Owned("Diamond"), diamonds - prices->UseGoldCount);
}

TEST_F(ShopTest, AFreeBoxFillsAgainBeforeItOpens) {
    Open(Constant::ShopDialog);
    int64_t diamonds = Owned("Diamond");
    Press("ShopDialog/GoldAds");
    Run(0.5f);
    GoOn();
    EXPECT_TRUE(IsShown("ShopDialog/mGoldAds/mDownTime"));
    // Pressed while the countdown runs. The sum below allows for one reward, so this tap must
    // bring none.
    Press("ShopDialog/GoldAds");
    Run(0.5f);
    EXPECT_EQ(Owned("Diamond"), diamonds + StaticDataInterface::Configs->GetLongDataById("ShopGoldAdsBoxReward"));
    // Puts the end of the wait right ahead, and the three seconds after it let the running dialog
    // notice by itself.
    Player().mShopBoxInfos[ShopBoxType::Gold].downTime = 1;
    Run(3);
    EXPECT_FALSE(IsShown("ShopDialog/mGoldAds/mDownTime"));
}

TEST_F(ShopTest, GiftsAreTakenOnceAndTheNextOneComes) {
    // Beyond the last chapter, so that no gift is held back because its chapter isn't open yet.
    Player().mUnlockChapterID = StaticDataInterface::Chapter->GetLastChapter()->Id + 1;
    Open(Constant::ShopDialog, {{"pageIndex", 2}});
    EXPECT_TRUE(IsShown("ShopDialog/mRedGift"));
    EXPECT_FALSE(IsShown("ShopDialog/hero1"));
    Press("ShopDialog/mSuperValueGiftGroup/buy");  // the free one comes first
    Run(0.5f);
    GoOn();
    EXPECT_FALSE(IsShown("ShopDialog/mRedGift"));
    EXPECT_EQ(Player().mPurchaseGoodsInfos[Constant::FreeGift].buyTimes, 1);

    // Asks the rules for the next gift until none is left, and the shop has to offer the same one.
    for (std::string gift; !(gift = GameFunction::GetCurChapterGiftId()).empty();) {
        Press("ShopDialog/mChapterGiftItem/buy");
        Run(0.5f);
        GoOn();
        // Has to be an ASSERT: if a gift weren't taken, the rules would name it again and the loop
        // would never end.
        ASSERT_EQ(Player().mPurchaseGoodsInfos[gift].buyTimes, 1);
    }
    EXPECT_FALSE(IsShown("ShopDialog/mChapterGiftItem"));
}

TEST_F(ShopTest, TheFirstDiamondsAreDoubled) {
    Open(Constant::ShopDialog, {{"IsGift", true}});
    auto* offer = StaticDataInterface::PayShop->GetPayShopByGiftType(5).at(0);
    int64_t expected = Owned("Diamond");
    // The first purchase brings the bonus on top and the second doesn't. If an offer brought 60
    // with a bonus of 60, the player would have 120 more after the first and 180 more after the
    // second. The label has to be empty exactly when there is no bonus.
    for (int64_t bonus : {offer->FirstGiveCounts[0], int64_t(0)}) {
        EXPECT_EQ(TextAt("ShopDialog/mDiamondGiftGroup/mTextRatio").empty(), bonus == 0);
        Press("ShopDialog/mDiamondGiftGroup/buy");
        Run(0.5f);
        GoOn();
        expected += offer->RewardCounts[0] + bonus;
        EXPECT_EQ(Owned("Diamond"), expected);
    }
}

TEST_F(ShopTest, BadgesBuyASailorOnce) {
    // The dialog is opened without any stock, so it has to see to its offers itself.
    Player().mHeroBadgeShopInfos.clear();
    Open(Constant::ExChangeHeroDialog);  // not only the shop leads there
    // A reference, so that it shows the colour of the moment; whileShort is a copy and keeps the
    // one from before the badges came.
    auto& price = Game::Find("ExChangeHeroDialog/mPropCosumeTxts")->AsPanel()->colour;
    auto whileShort = price;
    ApiHelper::UpdateProps("HeroBadge", 1000, PropChannelType::None);
    Run(0.1f);
    EXPECT_NE(price, whileShort);
    int64_t badges = Owned("HeroBadge");
    PressTwice("ExChangeHeroDialog/buy");
    Run(0.5f);
    GoOn();
    int64_t paid = 0;
    int bought = 0;
    // The model tells which offer was bought and at what price, as the test doesn't know what is
    // on offer. Two taps must leave one bought offer, and the badges must have gone down by its
    // price.
    for (auto& [index, offer] : Player().mHeroBadgeShopInfos)
        if (offer.isBuy) {
            paid += offer.price;
            ++bought;
        }
    EXPECT_EQ(bought, 1);
    EXPECT_EQ(Owned("HeroBadge"), badges - paid);
    EXPECT_TRUE(IsShown("ExChangeHeroDialog/buyed"));
}

TEST_F(ShopTest, BadgesBuyAnybodyWhoIsOffered) {
    // With every sailor already owned, an offer could easily be left out of the list. Each one in
    // stock must still be shown.
    for (auto* card : StaticDataInterface::HeroCard->Rows()) ApiHelper::AddMyHero(card->HeroTypeID);
    Player().RefreshHeroBadgeShop();
    Open(Constant::ExChangeHeroDialog);
    size_t shown = 0;
    for (auto* item : Game::Find("ExChangeHeroDialog")->GetAllBelow<SailGoodsItem>())
        shown += item->object->IsActiveInTree();
    EXPECT_EQ(shown, Player().mHeroBadgeShopInfos.size());
}

TEST_F(ShopTest, OffersGoWhenTheyAreBoughtOrOver) {
    Player().AddGiftPushInfo("HeroOffer1");
    Player().AddGiftPushInfo("GunOffer1");
    Open(Constant::PreferentialGiftDialog);
    Press("PreferentialGiftDialog/buy");
    Run(0.5f);
    GoOn();
    // The bought offer is gone, but the window stays open for the other one.
    EXPECT_FALSE(Player().mGiftPushInfos.contains("HeroOffer1"));
    EXPECT_TRUE(IsShown("PreferentialGiftDialog"));

    Press("PreferentialGiftDialog/detail");
    Run(0.7f);
    EXPECT_TRUE(IsShown("PreferentialGiftMsgDialog"));
    // Runs out while both windows are open, and both have to close without a tap.
    Player().mGiftPushInfos.at("GunOffer1").limitTime = 1;
    Run(3);
    EXPECT_FALSE(IsShown("PreferentialGiftMsgDialog"));
    EXPECT_FALSE(IsShown("PreferentialGiftDialog")) << "nothing is left";
    // The offer is over before its window is made, so there must be no button to buy it, not even
    // at first.
    DialogManager::Instance().CreateDialog(Constant::PreferentialGiftMsgDialog, {{"GiftId", "GunOffer1"}});
    Run(0.3f);  // one that has waited for a quiet moment
    EXPECT_FALSE(IsShown("PreferentialGiftMsgDialog/buy"));
    Run(0.5f);

    // It ran out a moment ago, and its sailor is gone; the window is about to close.
    Player().mPurchaseGoodsInfos.clear();
    Player().AddGiftPushInfo("HeroOffer1");
    Open(Constant::PreferentialGiftMsgDialog, {{"GiftId", "HeroOffer1"}});
    // Taken away after the window has opened and before it can close, so the tap on buy comes too
    // late and must not count as a purchase.
    Player().mGiftPushInfos.clear();
    Press("PreferentialGiftMsgDialog/buy");
    EXPECT_FALSE(Player().mPurchaseGoodsInfos.contains("HeroOffer1"));

    // One that was bought, is over or of no use any more when its turn comes isn't shown for a moment either.
    Run(1);
    // Prepares the three cases of the loop: the diamonds are bought, the sailor's offer was
    // cleared above, and the gun of the third offer is already owned.
    Player().PurchaseShopGoods("GiftChaoZhi_Diamond");
    Player().AddGiftPushInfo("GunOffer1");
    Player().AddMyGunInfo("G1013", 1);
    for (auto& [dialog, gift] : {std::pair(Constant::CommonPushGiftDialog, "GiftChaoZhi_Diamond"),
                                 std::pair(Constant::PreferentialGiftMsgDialog, "HeroOffer1"),
                                 std::pair(Constant::PreferentialGiftMsgDialog, "GunOffer1")}) {
        DialogManager::Instance().CreateDialog(dialog, {{"GiftId", gift}});
        // So short that a window which opens and then closes itself would still be caught.
        Run(0.1f);
        EXPECT_FALSE(DialogManager::Instance().IsDialogExist() || IsShown("DialogManager/buy")) << gift;
    }
}

TEST_F(ShopTest, OffersBringWhatTheirDetailsShow) {
    // Reads the figure in the details before the purchase and returns it, to be compared with what
    // arrives. The part before the slash names the dialog, so "GunInfoDialog/mGunAptitudeValue" is
    // closed with "GunInfoDialog/close".
    auto buy = [this](const std::string& offer, const std::string& figure) {
        Player().AddGiftPushInfo(offer);
        Open(Constant::PreferentialGiftMsgDialog, {{"GiftId", offer}});
        Tap("PreferentialGiftMsgDialog/detail");
        int shown = Utils::IntParseByString(TextAt(figure));
        EXPECT_GT(shown, 0);
        Tap(figure.substr(0, figure.find('/')) + "/close");
        Tap("PreferentialGiftMsgDialog/buy");
        GoOn();
        return shown;
    };
    int aptitude = buy("GunOffer1", "GunInfoDialog/mGunAptitudeValue");
    // The gun may turn out better than the details say, but not worse.
    EXPECT_LE(aptitude, Player().mMyGunInfos.at("G1013").gunAptitude);
    int gunnery = buy("HeroOffer1", "HeroMsgDialog/mAttrText");
    // One sailor was there from the start and one came with the offer. The loop leaves out the
    // first by the beginning of its ID and compares the other at level 1, cut to a whole number as
    // the details show it.
    ASSERT_EQ(Player().mMyHeroInfos.size(), 2u);
    for (auto& [uid, sailor] : Player().mMyHeroInfos) {
        if (sailor.heroID.starts_with("Hero1001")) continue;
        EXPECT_EQ(gunnery, int(GameFunction::GetHeroBaseAttribute(sailor.heroID, 1, JobNeedAttrType::Gun)));
    }
}

}  // namespace
