#pragma once
// Every text is written in simplified Chinese; that text is the key of its versions in the other languages.

#include "Table.h"

struct Static_TranslationText_t {
    std::string ZH, TW, EN, JP, TH;
    FIELDS(ZH, TW, EN, JP, TH)
};

class StaticTranslationText : public Table {
  public:
    // The first text is asked for before the tables are read, so it reads itself.
    StaticTranslationText() : Table("TranslationText") { Init(); }
    int GetCount() const { return int(mDatas.size()); }
    bool Has(std::string_view textKey) const { return mDatas.Find(textKey); }
    const Static_TranslationText_t* GetTranslationTextData(std::string_view textKey) const;
    // The text in the language of the moment; the key itself where there is none.
    static std::string GetText(std::string_view textKey);

  private:
    // If a key occurs twice, the first row counts.
    void Read() override;

    OrderedMap<std::string, Static_TranslationText_t> mDatas;
};

inline std::string Translated(std::string_view textKey) { return StaticTranslationText::GetText(textKey); }

// What a text says in place of its {name}: a number, or a text that is already in the player's language.
struct TextPart {
    TextPart(std::string_view name, const auto& value)
        : place(fmt::format("{{{}}}", name)), text(fmt::format("{}", value)) {}
    std::string place, text;
};
// A sentence is one text, since languages order their words differently:
// Translated("通过第{chapter}章可升级", {{"chapter", 3}})
std::string Translated(std::string_view textKey, std::initializer_list<TextPart> parts);

namespace StaticDataInterface {
inline constexpr Holder<StaticTranslationText> TranslationText;
}
