#include "OnComponentTranslationText.h"

#include "StaticData/StaticTranslationText.h"
#include "core/MessageManager.h"
#include "core/Routes.h"
#include "core/TextLanguage.h"
#include "core/Utils/Text.h"
#include "engine/controls/Text.h"
#include "engine/object/Object.h"
#include "engine/object/Register.h"

COMPONENT(OnComponentTranslationText)

void OnComponentTranslationText::Created() {
    MessageManager::Hear(this, {Constant::MSG_CHANGE_LANGUAGE}, [this] { UpdateText(); });
    UpdateText();
}

void OnComponentTranslationText::UpdateText() {
    auto* text = object->Get<Text>();
    if (!text) return;
    // Code may have written something else since: then that is the new key.
    if (mKey.empty() || text->GetText() != mShown) mKey = text->GetText();
    if (!Utils::HasChinese(mKey)) return;
    // What code has translated for a Chinese player is still Chinese, but no key.
    if (ChineseTexts() && !StaticDataInterface::TranslationText->Has(mKey)) return;
    mShown = Translated(mKey);
    text->SetText(mShown);
}
