/*
 * Turns the records that the game has loaded back into cell texts, so that tests can judge content
 * by column name. The constructor walks the tables, Read initialises one and copies its rows into
 * mSheets, and CellText finds a field by its offset and formats it by its runtime type. As the
 * cells are copies, they don't depend on the records afterwards.
 */
#include "SheetsTest.h"

#include "StaticData/AllTables.h"
#include "skills/config/SkillDataObject.h"

namespace {

// Has to stand before the vector overload: float brings no namespace to search, so a later
// declaration wouldn't be found there and list items would take the generic template.
std::string ValueText(float value) { return ToText(value); }
template <class T>
std::string ValueText(const T& value) {
    return fmt::format("{}", value);
}
template <class T>
std::string ValueText(const std::vector<T>& list) {
    std::vector<std::string> parts;
    for (const T& item : list) parts.push_back(ValueText(item));
    return fmt::format("{}", fmt::join(parts, ";"));
}

// Of the field's possible types this finds the one it has.
template <class... Types>
std::string TextAs(const std::type_info& type, const void* field) {
    // The true after the comma ends the search at the matching type even when the text is empty. A
    // type that isn't listed gives an empty text.
    std::string text;
    (void)((type == typeid(Types) && (text = ValueText(*static_cast<const Types*>(field)), true)) || ...);
    return text;
}

}  // namespace

std::string CellText(const TableColumn& column, const void* record) {
    return TextAs<bool, int, int64_t, float, std::string, std::vector<int>, std::vector<int64_t>, std::vector<float>,
                  std::vector<std::string>>(*column.type, static_cast<const char*>(record) + column.offset);
}

template <class Table>
void SheetsTest::Read(Table& table) {
    table.Init();
    // Made before the loop, so a table without rows still has an empty sheet and Rows() doesn't
    // throw for it.
    Sheet& sheet = mSheets[table.Name()];
    auto columns = TableColumns::Of<typename Table::Row>();
    for (auto* record : table.Rows()) {
        SheetRow row{table.Name(), int(sheet.size()) + 4, {}};
        for (auto& column : columns) row.cells.emplace(column.name, CellText(column, record));
        sheet.push_back(std::move(row));
    }
}

SheetsTest::SheetsTest() {
    StaticDataInterface::EachTable([this]<class Table>(Table& table) {
        // Tables that offer no Rows() are passed over at compile time.
        if constexpr (requires { table.Rows(); }) Read(table);
    });
    ListTable<"TranslationText", Static_TranslationText_t> texts;
    Read(texts);
    // Skills are a file each. One that can't be read isn't there.
    for (std::string_view path : ContentBelow("Common/Data/Skill")) {
        std::string id(Stem(path.substr(path.rfind("Skill_") + 6)));
        auto skill = SkillDataObject::Load(id);
        // Skills have no line in a sheet, so theirs is 0, and the id is their one cell.
        if (skill && skill->SkillTemplateConfig) mSheets["skills"].push_back({"skills", 0, {{"Skill", id}}});
    }
}
