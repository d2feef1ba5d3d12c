// Presents collectibles that the player has just received, one after another.

#include "StaticData/StaticCollectibles.h"
#include "StaticData/StaticTranslationText.h"
#include "core/Utils/Time.h"
#include "engine/controls/Image.h"
#include "engine/controls/Text.h"
#include "engine/object/Register.h"
#include "rules/Cabins.h"
#include "ui/BaseDialog.h"
#include "ui/DialogManager.h"
#include "ui/GoodsItem.h"
#include "ui/UnityHelper.h"

class CollectionShowDialog : public BaseDialog {
  public:
    // An empty or absent list goes through Show as well, which then calls back and destroys the
    // dialog straight away.
    void Started() override {
        mRewardList = GetParameter("collectionShowInfo").Get<std::vector<GoodsInfo>>({});
        Show();
    }
    // Closing means going on to the next collectible. The dialog really ends only inside Show,
    // when there is no further one to present.
    void Close() override {
        ++mShowIndex;
        Show();
    }

    FIELDS(mLight, mCollectionQualityBg, mCollectionIcon, mCollectionName, mCollectionLevel, mTime, mGoodsItems)

  private:
    void Show();

    Ref<Image> mLight, mCollectionQualityBg, mCollectionIcon;
    Ref<Text> mCollectionName, mCollectionLevel, mTime;
    std::vector<Ref<GoodsItem>> mGoodsItems;  // what it brings
    std::vector<GoodsInfo> mRewardList;
    size_t mShowIndex = 0;
};
COMPONENT(CollectionShowDialog)

void CollectionShowDialog::Show() {
    const Static_Collectibles_t* row = nullptr;
    // The index is tested before the list is read. Goods of another type, or an id without a row,
    // leave row null and so end the whole series, even if more collectibles follow; the caller
    // should pass collectibles only.
    if (mShowIndex < mRewardList.size() && mRewardList[mShowIndex].type == GoodsType::Collection)
        row = StaticDataInterface::Collectibles->GetCollectibles(mRewardList[mShowIndex].ID);
    if (!row) {
        // The callback is one of this dialog's parameters, so it is fetched and run before the
        // dialog is destroyed.
        GetParameter("callback").Get<Action<>>({})();
        DialogManager::Instance().DestroyDialog(this);
        return;
    }
    auto& shown = mRewardList[mShowIndex];
    // Both pictures take the quality as the end of their file name: quality 3 loads
    // "img_tongyong_pinzhiguang3.png" for the light and "img_tongyong_daojudi3.png" for the
    // background.
    for (auto [picture, image] : {std::pair("pinzhiguang", mLight), std::pair("daojudi", mCollectionQualityBg)})
        UnityHelper::UpdateSprite(
            fmt::format("Common/ImageRes/QualityImages/img_tongyong_{}{}.png", picture, row->Quality), image);
    UnityHelper::UpdateSprite("Common/ImageRes/Collections/" + row->Icon + ".png", mCollectionIcon);
    mCollectionName->SetText(Translated(row->Name));
    // For a collectible the count stands for its level, not for a quantity: a count of 2 shows
    // "Lv.2", and the income below is worked out for level 2.
    mCollectionLevel->SetText(fmt::format("Lv.{}", shown.count));
    mTime->SetText(Translated("每{time}带来", {{"time", Utils::GetTimeHMS(row->BasicProductionTime)}}));
    ShowGoods(mGoodsItems, GameFunction::GetCollectionOutPutIncome(shown.ID, int(shown.count)));
}
