#pragma once
// The cell that shows one kind of goods, everywhere in the game: its picture on a frame in the colour of its quality,
// how many there are or their level, and some marks. A tap explains what it is.

#include "engine/object/Component.h"
#include "model/GoodsInfo.h"
#include "model/HeroBaseInfo.h"

namespace engine {
class Image;
class Text;
}  // namespace engine

class GoodsItem : public Component {
  public:
    void Started() override;
    // Anything that can be granted.
    void Init(const GoodsInfo& info, bool isCanClick);
    void InitProp(const std::string& propID, int64_t propCount, bool isClick);
    void InitRole(const std::shared_ptr<HeroBaseInfo>& heroBaseInfo, bool isClick);
    void InitRole(const std::string& heroTypeID, bool isClick);      // a kind of sailor, without stars and level
    void InitTreasure(const std::string& treasureID, bool isClick);  // at level 1
    void InitTreasureByIDAndLv(const std::string& treasureID, int lv, bool isClick);
    void InitSalvage(const std::string& salvageID, bool isClick);
    void InitCollection(const std::string& collectionID, int64_t lv, bool isClick);
    void InitShipPartRoot(const GoodsInfo& goodsInfo, bool isClick);
    // Something that players only learn when they get it.
    void InitUnknownReward();
    // An empty slot, and the frame of a filled one.
    void SetNoGood();
    void SetHaveGood();

    void SetCanClick(bool isClick);
    void SetIsNew(bool isNew);
    void Light(bool light);
    void HeroShowStarObj(bool isShowStar);
    // Whether there is a sailor, or the outline of one who is missing.
    void SetHaveHeroState(bool isHaveHeroState);
    // The cell's count or level; it stays hidden whatever is shown next.
    void PropHideCount();

    void ButtonClick();

    // Screens may write and colour these themselves.
    Ref<Image> mBgIconImg;
    Ref<Text> mPropCountTxt;

    FIELDS(mBgIconImg, mPropCountTxt, mIconImg, mStarImage, mStarTxt, mSuiPianSignObj, mPropGunSpecailImg,
           mUnknownRewardRootObj, mNoHaveHeroStateObj, mIsNewSignObj, mLight, mClickBtnObj)
    HANDLERS(ButtonClick)

  private:
    void Clear(bool isClick);
    void Show(const GoodsInfo& goods, const std::string& picture, int quality, const std::string& count);
    // A row of any table that has pictures; without one the cell stays empty.
    template <class Row>
    void ShowRow(const GoodsInfo& goods, const Row* row, const char* pictures, const std::string& count, bool isClick);
    void ShowStar(int star);

    Ref<Image> mIconImg;
    Ref<Image> mStarImage;
    Ref<Text> mStarTxt;
    Ref<Object> mSuiPianSignObj;  // it is a shard
    Ref<Image> mPropGunSpecailImg;
    Ref<Object> mUnknownRewardRootObj, mNoHaveHeroStateObj;
    Ref<Object> mIsNewSignObj, mLight, mClickBtnObj;

    GoodsInfo mCurGoodInfo;  // what a tap explains
};

// Fills the cells in their order; those that are left over are hidden.
void ShowGoods(const std::vector<Ref<GoodsItem>>& cells, const std::vector<GoodsInfo>& goods);
