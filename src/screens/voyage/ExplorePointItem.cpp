/*
 * Fills one place on the dial from the static data of its sail event and passes a tap on to the
 * owner. Init stores the callback that ButtonClick runs, so it has to come before a tap can be
 * answered.
 */
#include "ExplorePointItem.h"

#include "StaticData/StaticSailEvent.h"
#include "engine/object/Object.h"
#include "engine/object/Register.h"
#include "ui/OnComponentTranslationText.h"
#include "ui/UnityHelper.h"

COMPONENT(ExplorePointItem)

const std::string& ExplorePointItem::EventName() const { return mNameTxt->GetText(); }

void ExplorePointItem::Init(int eventID, Action<> choose) {
    mEventID = eventID;
    mChoose = std::move(choose);
    // Items are used again in later rounds: the last one faded them to 0 and lit the chosen one.
    object->AsPanel()->alpha = 1;
    Light(false);
    auto* event = StaticDataInterface::SailEvent->GetSailEvent(eventID);
    // An id without static data keeps its id and callback, but the name and pictures stay as they
    // were.
    if (!event) return;
    mNameTxt->SetText(event->EventName);
    mNameTxt->object->Get<OnComponentTranslationText>()->UpdateText();
    const std::string folder = "Common/ImageRes/EventPoint/";
    UnityHelper::UpdateSprite(folder + fmt::format("img_luopan_qpys{}.png", event->EventQuality), mQualityImg);
    UnityHelper::UpdateSprite(folder + event->EventIcon + ".png", mEventPointImg);
}

void ExplorePointItem::ButtonClick() { mChoose(); }

void ExplorePointItem::Light(bool isLit) { mLigthObj->SetActive(isLit); }
