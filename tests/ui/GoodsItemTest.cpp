#include "ui/GoodsItem.h"

#include "GameTest.h"
#include "StaticData/StaticCollectibles.h"
#include "StaticData/StaticDrift.h"
#include "StaticData/StaticFleetShip.h"
#include "StaticData/StaticHero.h"
#include "StaticData/StaticProp.h"
#include "StaticData/StaticShipPart.h"
#include "StaticData/StaticTreasure.h"
#include "engine/controls/Image.h"
#include "engine/controls/Text.h"
#include "engine/object/Prefab.h"
#include "model/UserModel.h"
#include "rules/Goods.h"

namespace {

using namespace StaticDataInterface;

class GoodsItemTest : public GameTest {
  protected:
    GoodsItemTest() {
        EnterGame();
        cell = MakeCell();
    }
    static GoodsItem* MakeCell() {
        return Instantiate(LoadAsset<Prefab>("Common/GoodsItem.prefab"), Game::Find("Feedback"))->Get<GoodsItem>();
    }
    static const Static_Prop_t& PropOf(PropType type) { return *Props->GetAllDatasByType(type).at(0); }
    static std::string NameOf(const Image& image) {
        return image.GetPicture() ? image.GetPicture()->path.substr(sizeof("Common/ImageRes")) : "";
    }
    // "picture frame count marks" of what can be seen.
    static std::string Look(const GoodsItem& cell) {
        std::string look;
        auto* icon = cell.object->Find("mIconImg")->Get<Image>();
        if (icon->object->IsActive()) look += NameOf(*icon) + " ";
        look += cell.mBgIconImg->GetPicture()->path.substr(
            sizeof("Common/ImageRes/QualityImages/img_tongyong_daojudi") - 1);
        if (cell.mPropCountTxt->object->IsActive()) look += " " + cell.mPropCountTxt->GetText();
        for (auto* mark : {"mStarImage", "mSuiPianSignObj", "mPropGunSpecailImg", "mIsNewSignObj", "ButtonClick"})
            if (cell.object->Find(mark)->IsActive()) look += std::string(" ") + mark;
        return look;
    }

    Ref<GoodsItem> cell;
};

TEST_F(GoodsItemTest, ShowsEveryKindOfGoodsAlsoInAUsedCell) {
    auto& hero = *Hero->GetAllDatas().at(0);
    auto& treasure = *Treasure->GetAllDataList().at(0);
    auto& drift = *Drift->FirstRow();
    auto& collectible = *Collectibles->GetAllDatas().at(0);
    auto& ship = *FleetShip->FirstRow();
    auto& part = *ShipPart->FirstRow();  // at level 0, as nobody owns it
    auto &gold = *Props->GetProps("Gold"), &copy = PropOf(PropType::HeroSuiPian);
    auto &shard = PropOf(PropType::TreasureSuiPian), &gun = PropOf(PropType::GunTechnology);

    auto look = [](const std::string& picture, int quality, const std::string& rest) {
        return fmt::format("{}.png {}.png {}", picture, quality, rest);
    };
    const struct {
        GoodsInfo goods;
        std::string look;
    } cases[] = {
        {{GoodsType::Props, "Gold", 1500}, look("PropIcons/" + gold.BigIcon, gold.Quality, "1.5K ButtonClick")},
        {{GoodsType::Props, gun.Id, 1},
         look("PropIcons/" + gun.BigIcon, gun.Quality - 1, " mPropGunSpecailImg ButtonClick")},
        {{GoodsType::Props, copy.Id, 3},
         look("HeroIcon/" + copy.BigIcon, copy.Quality, "3 mSuiPianSignObj ButtonClick")},
        {{GoodsType::Props, shard.Id, 4},
         look("Treasure/" + shard.BigIcon, shard.Quality, "4 mSuiPianSignObj ButtonClick")},
        {GameFunction::GetGoodsInfo(GoodsType::Hero, hero.HeroTypeID, 1).at(0),
         look("HeroIcon/" + hero.Icon, hero.Quality, "Lv.1 mStarImage ButtonClick")},
        {{GoodsType::Treasure, treasure.ID, 5},
         look("Treasure/" + treasure.Icon, treasure.Quality, "Lv.1 ButtonClick")},
        {{GoodsType::Salvage, drift.ID, 2}, look("Salvage/" + drift.Icon, drift.Quality, " ButtonClick")},
        {{GoodsType::Collection, collectible.CollectionID, 3},
         look("Collections/" + collectible.Icon, collectible.Quality, "Lv.3 ButtonClick")},
        {{GoodsType::ShipPart, part.PartID, 2}, look("PropIcons/" + part.Icon, part.Quality, "2 ButtonClick")},
        {{GoodsType::FleetShip, ship.ID, 1}, look("ShipIcon/" + ship.BigIcon, ship.Quality, "")},
    };
    for (auto& used : cases)
        for (auto& next : cases) {
            cell->Init(used.goods, true);
            cell->Init(next.goods, true);
            EXPECT_EQ(Look(*cell), next.look) << "after " << used.look;
        }
}

TEST_F(GoodsItemTest, ATapExplainsWhatShowsNow) {
    auto explained = [&] {
        Run(0.1f);
        cell->ButtonClick();
        Run(0.5f);
        Object* name = Game::Find("PropMsgDialog/mNameTxt");
        std::string text = name ? name->Get<Text>()->GetText() : "";
        if (name) Press("PropMsgDialog/ButtonClick");
        Run(0.5f);
        return text;
    };
    cell->Init({GoodsType::Props, "Wood", 5}, true);
    EXPECT_EQ(explained(), "Wood");
    cell->InitProp("Gold", 1, true);
    EXPECT_EQ(explained(), "Gold");
    cell->SetNoGood();
    EXPECT_EQ(explained(), "");

    ExpectError("prop表中不存在nothing");
    cell->InitProp("nothing", 1, true);
    EXPECT_EQ(explained(), "");
}

TEST_F(GoodsItemTest, AHiddenCountStaysHidden) {
    cell->InitProp("Gold", 5, false);
    cell->PropHideCount();
    cell->InitProp("Wood", 5, false);
    EXPECT_FALSE(cell->mPropCountTxt->object->IsActive());
}

}  // namespace
