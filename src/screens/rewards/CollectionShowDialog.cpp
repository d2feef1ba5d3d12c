// Presents collectibles that the player has just received, one after another.

#include "StaticData/StaticCollectibles.h"
#include "StaticData/StaticTranslationText.h"
#include "engine/controls/Image.h"
#include "engine/controls/Text.h"
#include "engine/object/Register.h"
#include "model/GoodsInfo.h"
#include "ui/BaseDialog.h"
#include "ui/DialogManager.h"
#include "ui/UnityHelper.h"

class CollectionShowDialog : public BaseDialog {
  public:
    void Started() override {
        mRewardList = GetParameter("collectionShowInfo").Get<std::vector<GoodsInfo>>({});
        Show();
    }
    void Close() override {
        ++mShowIndex;
        Show();
    }

    FIELDS(mCollectionQualityBg, mCollectionIcon, mCollectionName, mCollectionLevel)

  private:
    void Show();

    Ref<Image> mCollectionQualityBg, mCollectionIcon;
    Ref<Text> mCollectionName, mCollectionLevel;
    std::vector<GoodsInfo> mRewardList;
    size_t mShowIndex = 0;
};
COMPONENT(CollectionShowDialog)

void CollectionShowDialog::Show() {
    const Static_Collectibles_t* row = nullptr;
    if (mShowIndex < mRewardList.size() && mRewardList[mShowIndex].type == GoodsType::Collection)
        row = StaticDataInterface::Collectibles->GetCollectibles(mRewardList[mShowIndex].ID);
    if (!row) {
        GetParameter("callBack").Get<Action<>>({})();
        DialogManager::Instance().DestroyDialog(this);
        return;
    }
    UnityHelper::UpdateSprite(fmt::format("Common/ImageRes/QualityImages/img_tongyong_daojudi{}.png", row->Quality),
                              mCollectionQualityBg);
    UnityHelper::UpdateSprite("Common/ImageRes/Collections/" + row->Icon + ".png", mCollectionIcon);
    mCollectionName->SetText(Translated(row->Name));
    mCollectionLevel->SetText(fmt::format("Lv.{}", mRewardList[mShowIndex].count));
}
