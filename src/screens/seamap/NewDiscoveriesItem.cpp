/*
 * Fills a card from the prop's table row and then unfolds it. A prop without a row switches its
 * card off and plays nothing. The unfolding starts only when the pictures are ready.
 */
#include "NewDiscoveriesItem.h"

#include "StaticData/StaticProp.h"
#include "StaticData/StaticTranslationText.h"
#include "core/AudioManager.h"
#include "engine/animation/Tween.h"
#include "engine/assets/Pages.h"
#include "engine/controls/Text.h"
#include "engine/object/Object.h"
#include "engine/object/Register.h"
#include "ui/GoodsItem.h"

COMPONENT(NewDiscoveriesItem)

void NewDiscoveriesItem::Init(const GoodsInfo& prop) {
    auto* row = StaticDataInterface::Props->GetProps(prop.ID);
    if (!row) return SetActive(false);
    std::string name = Translated(row->Name);
    // One piece shows the bare name, three show it with "x3".
    m_GoodsName->SetText(prop.count == 1 ? name : fmt::format("{} x{}", name, prop.count));
    m_Description->SetText(Translated(row->Des));
    mGoodsItem->InitProp(prop.ID, prop.count, false);
    mGoodsItem->PropHideCount();
    PlayAnim();
}

Task<> NewDiscoveriesItem::PlayAnim() {
    // No goods come later than their frame.
    auto* card = object->AsPanel();
    card->rehearses = true;
    ExpectPictures();
    co_await Until(PicturesAreReady);
    card->rehearses = false;
    // The goods stay hidden for the first 0.2 seconds, then appear as the card starts to widen
    // from 0.3 to its full width.
    mGoodsItem->SetActive(false);
    mRoot->SetScale({0.3f, 1, 1});
    Tween::Sequence()
        .Interval(0.2f)
        .Call(On(this, [this] { mGoodsItem->SetActive(true); }))
        .Append(Tween::ScaleX(mRoot, 1, 0.3f))
        .SetTarget(this);
    AudioManager::Instance().PlaySound("Sound/NewChapterProp2.mp3", true, 1);
}
