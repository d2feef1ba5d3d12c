/*
 * Turns an ID, a hero or a bundle of goods into what one cell shows. Init chooses by type, and the
 * Init methods look up a row in the static tables, empty the cell with Clear and fill it with
 * Show, often both through ShowRow. Clear hides the optional marks, so whatever turns a mark on
 * has to run after it. The goods handed to Show are kept in mCurGoodInfo, which ButtonClick passes
 * on when the cell is tapped.
 */
#include "GoodsItem.h"

#include "StaticData/StaticCollectibles.h"
#include "StaticData/StaticDrift.h"
#include "StaticData/StaticFleetShip.h"
#include "StaticData/StaticFleetSkin.h"
#include "StaticData/StaticHero.h"
#include "StaticData/StaticProp.h"
#include "StaticData/StaticShipPart.h"
#include "StaticData/StaticTreasure.h"
#include "UnityHelper.h"
#include "engine/controls/Image.h"
#include "engine/controls/Text.h"
#include "engine/object/Register.h"
#include "model/UserModel.h"
#include "rules/Goods.h"
#include "rules/Numbers.h"

COMPONENT(GoodsItem)

namespace {

constexpr char kNoQuality[] = "QualityImages/img_tongyong_daojudi107";
constexpr Vec2 kIconSize{130, 130};
constexpr Vec2 kPortraitSize{150, 150};
constexpr float kReadableScale = 0.73f;  // in smaller cells the numbers shrink no further

void SetPicture(const Ref<Image>& image, const std::string& path) {
    UnityHelper::UpdateSprite("Common/ImageRes/" + path + ".png", image);
}

std::string LevelText(int64_t level) { return fmt::format("Lv.{}", level); }

}  // namespace

// Enlarges the count and the star to make up for a shrunken cell. At a combined scale of 0.5 they
// grow by 0.73 / 0.5 = 1.46 and so appear at 0.73; from 0.73 upwards they keep their own size. The
// cell's own scale and its parent's are counted, not those further up.
void GoodsItem::Started() {
    float scale = object->Scale().x * object->Parent()->Scale().x;
    if (scale <= 0) return;  // it has yet to pop up
    float larger = std::max(kReadableScale / scale, 1.f);
    mPropCountTxt->object->SetScale(larger);
    mStarImage->object->SetScale(larger);
}

// The new mark is taken off here because Clear leaves it alone. Callers that want it must call
// SetIsNew after Init. For fleet skins, fleet ships and types without a case, isCanClick is
// ignored and the cell cannot be clicked.
void GoodsItem::Init(const GoodsInfo& info, bool isCanClick) {
    SetIsNew(false);
    switch (info.type) {
        case GoodsType::Props:
            return InitProp(info.ID, info.count, isCanClick);
        case GoodsType::Hero: {
            // A hero is described by the record under "heroInfo", not by info.ID. Without that
            // record InitRole logs an error and leaves the cell empty.
            auto* hero = info.parameters.Find("heroInfo");
            return InitRole(hero ? hero->Get<std::shared_ptr<HeroBaseInfo>>() : nullptr, isCanClick);
        }
        case GoodsType::Treasure:
            return InitTreasure(info.ID, isCanClick);
        case GoodsType::Salvage:
            return InitSalvage(info.ID, isCanClick);
        case GoodsType::Collection:
            return InitCollection(info.ID, info.count, isCanClick);
        case GoodsType::ShipPart:
            return InitShipPartRoot(info, isCanClick);
        // These have dialogs of their own: a tap explains nothing.
        case GoodsType::FleetSkin:
            Clear(false);
            if (auto* skin = StaticDataInterface::FleetSkin->GetFleetSkin(info.ID))
                Show({}, "ShipSkinIcon/" + skin->IconLarge, skin->Quality, "");
            return;
        case GoodsType::FleetShip:
            Clear(false);
            if (auto* ship = StaticDataInterface::FleetShip->GetFleetShip(info.ID))
                Show({}, "ShipIcon/" + ship->BigIcon, ship->Quality, "");
            return;
        default:
            Clear(false);
    }
}

// Makes a cell ready for reuse. Resetting the colour undoes the alpha that SetNoGood sets. The
// frame's picture, the light and the new mark stay as they are, and the count is emptied but not
// made active again.
void GoodsItem::Clear(bool isClick) {
    mCurGoodInfo = {};
    SetCanClick(isClick);
    mBgIconImg->colour = {};
    mPropCountTxt->SetText("");
    for (Object* part : {mIconImg->object, mStarImage->object, mSuiPianSignObj.get(), mPropGunSpecailImg->object,
                         mUnknownRewardRootObj.get(), mNoHaveHeroStateObj.get()})
        part->SetActive(false);
}

// Expects a cleared cell, as it turns no mark off. The folder in the path decides the size:
// "HeroIcon/" gives 150 by 150, any other 130 by 130. Quality is the number at the end of the
// frame's file name.
void GoodsItem::Show(const GoodsInfo& goods, const std::string& picture, int quality, const std::string& count) {
    mCurGoodInfo = goods;
    mIconImg->SetActive(true);
    mIconImg->SetSize(picture.starts_with("HeroIcon/") ? kPortraitSize : kIconSize);
    SetPicture(mIconImg, picture);
    SetPicture(mBgIconImg, fmt::format("QualityImages/img_tongyong_daojudi{}", quality));
    mPropCountTxt->SetText(count);
}

// Works for any row type with Icon and Quality. The cell is cleared before the row is tested, so a
// missing row leaves no trace of earlier goods. The folder in pictures must end with a slash,
// because the icon's name is appended directly.
template <class Row>
void GoodsItem::ShowRow(const GoodsInfo& goods, const Row* row, const char* pictures, const std::string& count,
                        bool isClick) {
    Clear(isClick);
    if (row)
        Show(goods, pictures + row->Icon, row->Quality, count);
    else
        LogError("不存在的" + goods.ID);
}

// A star of 3 shows the picture that ends in 3 and the text "3"; zero or less hides the mark and
// leaves its old picture and text.
void GoodsItem::ShowStar(int star) {
    mStarImage->SetActive(star > 0);
    if (star <= 0) return;
    SetPicture(mStarImage, fmt::format("Stars/img_chuanyuan_xing{}", star));
    mStarTxt->SetText(std::to_string(star));
}

// The prop's type decides the picture's folder and the marks. An unknown ID is logged after Clear,
// so the cell stays empty.
void GoodsItem::InitProp(const std::string& propID, int64_t propCount, bool isClick) {
    Clear(isClick);
    auto* prop = StaticDataInterface::Props->GetProps(propID);
    if (!prop) return LogError("prop表中不存在" + propID);
    GoodsInfo goods{GoodsType::Props, propID, propCount};
    std::string count = GameFunction::GetScienceNumber(propCount);
    switch (PropType(prop->Type)) {
        case PropType::HeroSuiPian:
            Show(goods, "HeroIcon/" + prop->BigIcon, prop->Quality, count);
            mSuiPianSignObj->SetActive(true);
            break;
        case PropType::TreasureSuiPian:
            Show(goods, "Treasure/" + prop->BigIcon, prop->Quality, count);
            mSuiPianSignObj->SetActive(true);
            break;
        case PropType::GunTechnology:
            // The frame is one step below the quality, while the label carries the quality itself:
            // quality 5 gives frame 4 and label 5. The count is left out.
            Show(goods, "PropIcons/" + prop->BigIcon, prop->Quality - 1, "");
            mPropGunSpecailImg->SetActive(true);
            SetPicture(mPropGunSpecailImg, fmt::format("QualityImages/txt_pin_{}", prop->Quality));
            break;
        default:
            Show(goods, "PropIcons/" + prop->BigIcon, prop->Quality, count);
            mSuiPianSignObj->SetActive(prop->Type == int(PropType::ShipPart2));
            ShowStar(prop->Star);
    }
}

void GoodsItem::InitRole(const std::shared_ptr<HeroBaseInfo>& heroBaseInfo, bool isClick) {
    if (!heroBaseInfo) {
        Clear(isClick);
        return LogError("传入的HeroInfo为空----需要自行处理--");
    }
    auto* row = StaticDataInterface::Hero->GetData(heroBaseInfo->heroID);
    // The record travels inside the goods, so that the tap passes on this very hero and Init could
    // show it again.
    ShowRow({GoodsType::Hero, heroBaseInfo->heroID, 1, {{"heroInfo", heroBaseInfo}}}, row, "HeroIcon/",
            LevelText(heroBaseInfo->level), isClick);
    // Has to follow ShowRow, whose Clear hides the star.
    if (row) ShowStar(row->Star);
}

// Looks the type up and builds a level 1 record for the tap, though the cell shows no level.
// Without a row the type ID stands in as the hero's ID, so the error names it.
void GoodsItem::InitRole(const std::string& heroTypeID, bool isClick) {
    auto hero = std::make_shared<HeroBaseInfo>();
    auto* row = StaticDataInterface::Hero->GetDataByTypeID(heroTypeID);
    hero->heroID = row ? row->ID : heroTypeID;
    hero->level = 1;
    ShowRow({GoodsType::Hero, hero->heroID, 1, {{"heroInfo", hero}}}, row, "HeroIcon/", "", isClick);
}

void GoodsItem::InitTreasure(const std::string& treasureID, bool isClick) {
    InitTreasureByIDAndLv(treasureID, 1, isClick);
}

void GoodsItem::InitTreasureByIDAndLv(const std::string& treasureID, int lv, bool isClick) {
    ShowRow({GoodsType::Treasure, treasureID, 1}, StaticDataInterface::Treasure->GetTreasure(treasureID), "Treasure/",
            LevelText(lv), isClick);
}

void GoodsItem::InitSalvage(const std::string& salvageID, bool isClick) {
    ShowRow({GoodsType::Salvage, salvageID, 1}, StaticDataInterface::Drift->GetDrift(salvageID), "Salvage/", "",
            isClick);
}

// The level travels in the count of the goods: Init with a count of 12 shows "Lv.12".
void GoodsItem::InitCollection(const std::string& collectionID, int64_t lv, bool isClick) {
    ShowRow({GoodsType::Collection, collectionID, lv}, StaticDataInterface::Collectibles->GetCollectibles(collectionID),
            "Collections/", LevelText(lv), isClick);
}

void GoodsItem::InitShipPartRoot(const GoodsInfo& goodsInfo, bool isClick) {
    // The picture and frame follow the quality level of the player's own part; a part that is not
    // owned is looked up at level 0.
    auto* owned = UserModel::Instance().mNewShipPartInfos.Find(goodsInfo.ID);
    auto* row = StaticDataInterface::ShipPart->GetShipPartData(goodsInfo.ID, owned ? owned->qualityLevel : 0);
    ShowRow(goodsInfo, row, "PropIcons/", GameFunction::GetScienceNumber(goodsInfo.count), isClick);
}

void GoodsItem::InitUnknownReward() {
    Clear(false);
    SetPicture(mBgIconImg, kNoQuality);
    mUnknownRewardRootObj->SetActive(true);
}

// The changed alpha lasts until SetHaveGood or the next Clear resets the colour.
void GoodsItem::SetNoGood() {
    Clear(false);
    SetPicture(mBgIconImg, kNoQuality);
    mBgIconImg->colour.a = 127;
}

void GoodsItem::SetHaveGood() { mBgIconImg->colour = {}; }
void GoodsItem::SetCanClick(bool isClick) { mClickBtnObj->SetActive(isClick); }
void GoodsItem::SetIsNew(bool isNew) { mIsNewSignObj->SetActive(isNew); }
void GoodsItem::Light(bool light) { mLight->SetActive(light); }
// Switches the mark without choosing its picture. Call it after the cell is filled, since filling
// decides anew whether the star shows.
void GoodsItem::HeroShowStarObj(bool isShowStar) { mStarImage->SetActive(isShowStar); }
void GoodsItem::PropHideCount() { mPropCountTxt->SetActive(false); }

// Call it after the cell is filled or emptied, because Clear hides both the icon and the outline.
void GoodsItem::SetHaveHeroState(bool isHaveHeroState) {
    mIconImg->SetActive(isHaveHeroState);
    mNoHaveHeroStateObj->SetActive(!isHaveHeroState);
}

// Goods without a type open nothing, even if SetCanClick has made the button active.
void GoodsItem::ButtonClick() {
    if (mCurGoodInfo.type == GoodsType::None) return;
    GameFunction::OpenGoodsMsgDialog(mCurGoodInfo);
}

// Goods beyond the last cell are not shown: with three cells and five goods, the last two are
// dropped.
void ShowGoods(const std::vector<Ref<GoodsItem>>& cells, const std::vector<GoodsInfo>& goods) {
    for (size_t i = 0; i < cells.size(); ++i) {
        cells[i]->SetActive(i < goods.size());
        if (i < goods.size()) cells[i]->Init(goods[i], true);
    }
}
