// What the player has just received, as one cell for each kind of goods. Sailors and collectibles get a show of their
// own before.

#include <algorithm>

#include "StaticData/StaticProp.h"
#include "core/Dialogs.h"
#include "core/Goods.h"
#include "engine/animation/Tween.h"
#include "engine/controls/Image.h"
#include "engine/object/Prefab.h"
#include "engine/object/Register.h"
#include "ui/BaseDialog.h"
#include "ui/DialogManager.h"
#include "ui/GoodsItem.h"
#include "ui/UnityHelper.h"

class ShowRewardPropsDialog : public BaseDialog {
  public:
    void Started() override;
    void Close() override;

    FIELDS(mGoodsItem, mRow, mRewards, mContent1, mContent2, mChest, mBigIcon)

  private:
    Object& ChooseContent(const std::vector<GoodsInfo>& goods);
    Task<> Present(Value hero);

    std::shared_ptr<const Prefab> mGoodsItem, mRow;
    Ref<Object> mRewards;              // all that is to be seen here
    Ref<Object> mContent1, mContent2;  // for rare things, and for ordinary props
    // More than what is earned every minute comes in a chest.
    Ref<Object> mChest;
    Ref<Image> mBigIcon;
};
COMPONENT(ShowRewardPropsDialog)

namespace {
constexpr int kCellsInRow = 4;

// Everyday goods are props whose id is listed in AdsVip4IncludePropPct.
bool IsEverydayGoods(const GoodsInfo& goods) {
    return goods.type == GoodsType::Props && std::ranges::count(Constant::AdsVip4IncludePropPct, goods.ID) > 0;
}
}  // namespace

void ShowRewardPropsDialog::Started() {
    auto goods = GetParameter("goodlist").Get<std::vector<GoodsInfo>>({});
    if (goods.empty()) return;
    Object& content = ChooseContent(goods);
    content.SetActive(true);
    // One other item is enough to make this false. It then decides between the big icon, taken
    // from the first prop, and the chest, so the two do not show together.
    bool isEveryday = std::ranges::all_of(goods, IsEverydayGoods);
    mBigIcon->SetActive(isEveryday);
    if (auto* prop = isEveryday ? StaticDataInterface::Props->GetProps(goods[0].ID) : nullptr)
        UnityHelper::UpdateSprite("Common/ImageRes/PropIcons/" + prop->BigIcon + ".png", mBigIcon);
    Object* row = nullptr;
    int cells = 0;
    Value hero;
    std::vector<GoodsInfo> collectibles;
    for (auto& info : goods) {
        // Skipped before the cell is counted, so that an empty prop leaves no gap in a row.
        if (info.type == GoodsType::Props && info.count == 0) continue;
        // A new row begins at cells 0, 4, 8 and so on. The increment happens here, so the delay
        // below already counts from 1.
        if (cells++ % kCellsInRow == 0) row = Instantiate(mRow, &content);
        auto* cell = Instantiate(mGoodsItem, row)->Get<GoodsItem>();
        cell->Init(info, true);
        cell->object->SetScale(0);
        // The cells pop up one after another: the first after 0.05 seconds, the fourth after 0.2.
        Tween::Scale(cell, 0.9f, 0.2f).SetEase(Ease::OutBack).SetDelay(0.05f * float(cells));
        if (info.type == GoodsType::Collection) collectibles.push_back(info);
        if (info.type != GoodsType::Hero) continue;
        cell->SetIsNew(true);
        auto* record = info.parameters.Find("heroInfo");
        // Each sailor replaces the one before, so the last one's record goes to the show. Without
        // a record the value is empty and no sailor is shown, though the cell still is.
        hero = record ? *record : Value();
    }
    if (!collectibles.empty())
        DialogManager::Instance().CreateDialog(Constant::CollectionShowDialog, {{"collectionShowInfo", collectibles}});
    // With neither a collectible nor a sailor there is nothing to wait for, and the rewards are
    // left visible.
    if (!collectibles.empty() || !hero.Empty()) Present(hero);
    mChest->SetActive(!isEveryday);  // with a sound, once it is to be seen
}

// One sailor or one prop of type HeroSuiPian settles it for mContent1, whatever else is there.
// Failing that, a single known prop is enough for mContent2, so a prop beside a collectible goes
// there. Goods without any known prop use mContent1.
Object& ShowRewardPropsDialog::ChooseContent(const std::vector<GoodsInfo>& goods) {
    bool onlyProps = false;
    for (auto& info : goods) {
        auto* prop = info.type == GoodsType::Props ? StaticDataInterface::Props->GetProps(info.ID) : nullptr;
        if (info.type == GoodsType::Hero || (prop && prop->Type == int(PropType::HeroSuiPian))) return *mContent1;
        onlyProps |= prop != nullptr;
    }
    return onlyProps ? *mContent2 : *mContent1;
}

// The rewards wait until the shows are over.
Task<> ShowRewardPropsDialog::Present(Value hero) {
    mRewards->SetActive(false);
    if (!hero.Empty()) {
        co_await Seconds(0.3f);
        DialogManager::Instance().CreateDialog(Constant::SturdyCrewDialog, {{"heroBaseInfo", hero}});
    }
    auto isOnTop = [this] { return !DialogManager::Instance().IsCovered(*this); };
    // The wait begins only after the sailor's dialog exists; begun earlier, it could end before
    // that dialog opened. If collectibles are shown too, it lasts until neither dialog covers this
    // one.
    co_await Until(isOnTop);
    mRewards->SetActive(true);
}

void ShowRewardPropsDialog::Close() {
    // The callback is read from this dialog's parameters, so it runs before the base class closes
    // the dialog.
    GetParameter("callback").Get<Action<>>({})();
    BaseDialog::Close();
}
