/*
 * Checks what a goods cell displays and what a tap on it explains, using the real prefab and the
 * real static tables. The fixture enters the game and puts one cell under "Feedback"; the tests
 * then fill that same cell again and again, since leftovers from earlier goods are what they look
 * for. Look turns the visible parts of a cell into one string, so that a single comparison covers
 * picture, frame, count and marks.
 */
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
    // Takes the first row of that type; at() throws if the table has none.
    static const Static_Prop_t& PropOf(PropType type) { return *Props->GetAllDatasByType(type).at(0); }
    // Pictures that look the same are one, whose folder may be any of theirs.
    static std::string NameOf(const Image& image) {
        // Without a slash rfind gives npos, and npos + 1 wraps to 0, so the whole path is the
        // name.
        auto& path = image.GetPicture()->path;
        return path.substr(path.rfind('/') + 1);
    }
    // "picture frame count marks" of what can be seen.
    static std::string Look(const GoodsItem& cell) {
        // The icon is left out when hidden, while the frame is written in any case. An active but
        // empty count still adds its space, so two spaces in a row mean "count active, no text".
        std::string look;
        auto* icon = cell.object->Find("mIconImg")->Get<Image>();
        if (icon->object->IsActive()) look += NameOf(*icon) + " ";
        look += NameOf(*cell.mBgIconImg);
        if (cell.mPropCountTxt->object->IsActive()) look += " " + cell.mPropCountTxt->GetText();
        for (auto* mark :
             {"mStarImage", "mSuiPianSignObj", "mPropGunSpecailImg", "mIsNewSignObj", "mUnknownRewardRootObj", "tap"})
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

    // Builds the string that Look should return. A rest of " tap" therefore expects an active,
    // empty count followed by the tap mark, and the empty rest of the ship expects an empty count
    // and no tap.
    auto look = [](const std::string& picture, int quality, const std::string& rest) {
        return fmt::format("{} img_tongyong_daojudi{} {}", picture, quality, rest);
    };
    const struct {
        GoodsInfo goods;
        std::string look;
    } cases[] = {
        {{GoodsType::Props, "Gold", 1500}, look(gold.BigIcon, gold.Quality, "1.5K tap")},
        {{GoodsType::Props, gun.Id, 1}, look(gun.BigIcon, gun.Quality - 1, " mPropGunSpecailImg tap")},
        {{GoodsType::Props, copy.Id, 3}, look(copy.BigIcon, copy.Quality, "3 mSuiPianSignObj tap")},
        {{GoodsType::Props, shard.Id, 4}, look(shard.BigIcon, shard.Quality, "4 mSuiPianSignObj tap")},
        {GameFunction::GetGoodsInfo(GoodsType::Hero, hero.HeroTypeID, 1).at(0),
         look(hero.Icon, hero.Quality, "Lv.1 mStarImage tap")},
        {{GoodsType::Treasure, treasure.ID, 5}, look(treasure.Icon, treasure.Quality, "Lv.1 tap")},
        {{GoodsType::Salvage, drift.ID, 2}, look(drift.Icon, drift.Quality, " tap")},
        {{GoodsType::Collection, collectible.CollectionID, 3}, look(collectible.Icon, collectible.Quality, "Lv.3 tap")},
        {{GoodsType::ShipPart, part.PartID, 2}, look(part.Icon, part.Quality, "2 tap")},
        {{GoodsType::FleetShip, ship.ID, 1}, look(ship.BigIcon, ship.Quality, "")},
    };
    // Goes through all 100 pairs of the ten cases, a case after itself included. Whatever Init
    // forgets to reset, such as a star or a hidden icon, shows up as a difference after some other
    // kind of goods.
    for (auto& used : cases) {
        cell->InitUnknownReward();
        EXPECT_EQ(Look(*cell), "img_tongyong_daojudi107  mUnknownRewardRootObj");
        for (auto& next : cases) {
            cell->Init(used.goods, true);
            cell->Init(next.goods, true);
            EXPECT_EQ(Look(*cell), next.look) << "after " << used.look;
        }
    }
}

TEST_F(GoodsItemTest, ATapExplainsWhatShowsNow) {
    // Gives the name in the dialog that the tap opened, or "" if none opened. The dialog is closed
    // and given half a second to leave, or the next call could read the old one.
    auto explained = [&] {
        Run(0.1f);
        cell->ButtonClick();
        Run(0.5f);
        Object* name = Game::Find("PropMsgDialog/mNameTxt");
        std::string text = name ? name->Get<Text>()->GetText() : "";
        if (name) Press("PropMsgDialog/close");
        Run(0.5f);
        return text;
    };
    cell->Init({GoodsType::Props, "Wood", 5}, true);
    EXPECT_EQ(explained(), "Wood");
    cell->InitProp("Gold", 1, true);
    EXPECT_EQ(explained(), "Gold");
    cell->SetNoGood();
    EXPECT_EQ(explained(), "");

    // The message says that the prop table has no "nothing". An unknown prop must leave the cell
    // with nothing to explain, just as SetNoGood does.
    ExpectError("prop表中不存在nothing");
    cell->InitProp("nothing", 1, true);
    EXPECT_EQ(explained(), "");
}

TEST_F(GoodsItemTest, AHiddenCountStaysHidden) {
    // PropHideCount has to outlast the next InitProp, which fills the cell with a new count and
    // would otherwise bring the text back.
    cell->InitProp("Gold", 5, false);
    cell->PropHideCount();
    cell->InitProp("Wood", 5, false);
    EXPECT_FALSE(cell->mPropCountTxt->object->IsActive());
}

}  // namespace
