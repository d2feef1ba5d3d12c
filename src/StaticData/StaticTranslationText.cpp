/*
 * Loads the translations into a map keyed by their Chinese text and picks the version for the
 * current language. GetText falls back in two steps: to the key without a row, and to the Chinese
 * text when the chosen version is empty.
 */
#include "StaticTranslationText.h"

#include "core/TextLanguage.h"
#include "core/Utils/Text.h"

void StaticTranslationText::Read() {
    mDatas.clear();
    ReadRows<Static_TranslationText_t>([this](Static_TranslationText_t& row, int) {
        // Copied before the row is moved from, since the row itself holds the key.
        std::string key = row.ZH;
        mDatas.Add(std::move(key), std::move(row));
    });
}

const Static_TranslationText_t* StaticTranslationText::GetTranslationTextData(std::string_view textKey) const {
    auto* row = mDatas.Find(textKey);
    if (!row) LogWarning("找不到翻译" + std::string(textKey));
    return row;
}

std::string StaticTranslationText::GetText(std::string_view textKey) {
    if (textKey.empty()) return "";
    auto* row = StaticDataInterface::TranslationText->GetTranslationTextData(textKey);
    if (!row) return std::string(textKey);
    auto language = TextLanguage::Instance().language;
    const std::string& text = language == TQ::Settings::LANGUAGE::TW   ? row->TW
                              : language == TQ::Settings::LANGUAGE::EN ? row->EN
                                                                       : row->ZH;
    return text.empty() ? row->ZH : text;
}

std::string Translated(std::string_view textKey, std::initializer_list<TextPart> parts) {
    std::string text = Translated(textKey);
    // Parts are replaced in turn, so a later one also sees text inserted earlier.
    for (auto& part : parts) text = Utils::Replace(text, part.place, part.text);
    return text;
}
