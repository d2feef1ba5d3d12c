// What ten draws have brought, one after another. Each sailor and each collectible stops the row for a show of its own.

#include "StaticData/StaticTranslationText.h"
#include "core/AudioManager.h"
#include "core/Dialogs.h"
#include "engine/animation/Tween.h"
#include "engine/controls/Text.h"
#include "engine/object/Prefab.h"
#include "engine/object/Register.h"
#include "ui/BaseDialog.h"
#include "ui/DialogManager.h"
#include "ui/GoodsItem.h"
#include "ui/ShowRewardComponent.h"

// Builds a cell for each drawn good at scale zero, then lets a coroutine pop them up one by one,
// halting at a hero or collectible until that good's own dialog is done. Started fills two lists
// that run in parallel, the goods and their cells, and mCurrentIndex walks through both. The same
// index guards Close, which does nothing before the row is complete.
class TenLotteriesDialog : public BaseDialog {
  public:
    void Started() override;
    void Close() override;

    FIELDS(mGoodsItem, mContent, mTitle, mBadgeCount)

  private:
    Task<> Reveal();
    // Done once the player has seen it, or when it doesn't open.
    Task<> Show(std::string dialogRes, Parameters parameters);

    std::shared_ptr<const Prefab> mGoodsItem;
    Ref<Object> mContent;
    Ref<Text> mTitle, mBadgeCount;
    std::vector<GoodsInfo> mGoodsList;
    std::vector<Ref<Object>> mGoodsObjects;  // their cells
    size_t mCurrentIndex = 0;                // the next one to be revealed
};
COMPONENT(TenLotteriesDialog)

void TenLotteriesDialog::Started() {
    auto badges = GetParameter("badgeCount").Get<int64_t>(0);
    mBadgeCount->object->Parent()->SetActive(badges > 0);
    mBadgeCount->SetText(fmt::format(" X {}", badges));

    mGoodsList = GetParameter("goodlist").Get<std::vector<GoodsInfo>>({});
    // With a hero among the goods the title keeps the text it came with.
    if (std::ranges::none_of(mGoodsList, [](auto& info) { return info.type == GoodsType::Hero; }))
        mTitle->SetText(Translated("恭喜获得"));
    for (auto& info : mGoodsList) {
        auto* cell = Instantiate(mGoodsItem, mContent.get())->Get<GoodsItem>();
        cell->Init(info, false);
        cell->SetIsNew(info.type == GoodsType::Hero);
        cell->object->SetScale(0);  // it has its place already
        mGoodsObjects.push_back(cell->object);
    }
    Reveal();
}

// The index moves on only after the wait for a good's own dialog. With ten goods it is still 9
// while the last one is on show, so Close is refused until that is over.
Task<> TenLotteriesDialog::Reveal() {
    for (; mCurrentIndex < mGoodsList.size(); ++mCurrentIndex) {
        Tween::Scale(mGoodsObjects[mCurrentIndex], 0.9f, 0.1f);
        AudioManager::Instance().PlaySound("Sound/UI_ClickTab.mp3", true, 1);
        co_await Seconds(0.15f);
        GoodsInfo& info = mGoodsList[mCurrentIndex];
        Task<> seen;
        if (info.type == GoodsType::Hero)
            seen = Show(Constant::SturdyCrewDialog, {{"heroBaseInfo", info.parameters["heroInfo"]}});
        else if (info.type == GoodsType::Collection)
            seen = Show(Constant::CollectionShowDialog, {{"collectionShowInfo", std::vector<GoodsInfo>{info}}});
        else
            continue;
        co_await seen;
    }
    for (auto& cell : mGoodsObjects) cell->Get<GoodsItem>()->SetCanClick(true);
}

// Two events can complete `seen`: the callback handed to the dialog, and a report that it didn't
// open. Without the second, the row would stand still for good and Close would never get through.
Task<> TenLotteriesDialog::Show(std::string dialogRes, Parameters parameters) {
    auto isFree = [] { return !ShowRewardComponent::Instance().IsFlying(); };
    co_await Until(isFree);  // food and gold don't cross the stage
    Task<> seen;
    parameters["callback"] = Action<>(Always([seen] { seen.Complete(); }));
    DialogManager::Instance().CreateDialog(dialogRes, parameters, Always([seen](bool opened) {
                                               if (!opened) seen.Complete();
                                           }));
    co_await seen;
}

void TenLotteriesDialog::Close() {
    // An empty list can be closed at once, since 0 >= 0.
    if (mCurrentIndex >= mGoodsList.size()) DialogManager::Instance().DestroyDialog(this);
}
