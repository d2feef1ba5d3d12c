#include "StaticTranslationText.h"

#include "core/ResourceManager.h"
#include "core/TextLanguage.h"

bool StaticTranslationText::Init() {
    mDatas.clear();
    std::string text = ResourceManager::LoadResourceEditText("CSV/TranslationText");
    int line = 0;
    for (auto row : Split(text, '\n')) {
        if (row.ends_with('\r')) row.remove_suffix(1);
        if (row.empty() || line++ < 3) continue;  // what the columns are for, their names, their types
        auto cells = Split(row, '|');
        if (cells.size() != 5) {
            LogError("TranslationText: a line has " + std::to_string(cells.size()) + " cells: " + std::string(row));
            continue;
        }
        auto cell = [&](size_t i) { return std::string(cells[i]); };
        mDatas.Add(cell(0), {cell(0), cell(1), cell(2), cell(3), cell(4)});
    }
    return true;
}

const Static_TranslationText_t* StaticTranslationText::GetTranslationTextData(std::string_view textKey) const {
    auto* row = mDatas.Find(textKey);
    if (!row) LogWarning("找不到翻译" + std::string(textKey));
    return row;
}

std::string StaticTranslationText::GetText(std::string_view textKey) {
    auto* row = Instance().GetTranslationTextData(textKey);
    if (!row) return std::string(textKey);
    auto language = TextLanguage::Instance().language;
    const std::string& text = language == TQ::Settings::LANGUAGE::TW   ? row->TW
                              : language == TQ::Settings::LANGUAGE::EN ? row->EN
                                                                       : row->ZH;
    return text.empty() ? row->ZH : text;
}
