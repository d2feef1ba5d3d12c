#pragma once
// For the game's own tables: every line of the file is a row, and every member of a row is a column.

#include <gtest/gtest.h>

#include "MissingFields.h"
#include "StaticData/Table.h"
#include "engine/assets/TextAsset.h"

template <class... T>
void ExpectReadWhole(const StaticDataInterface::Holder<T>&... tables) {
    auto check = [](auto& table) {
        table->Init();
        std::string text = engine::LoadAsset<engine::TextAsset>("CSV/" + table->Name())->text;
        EXPECT_EQ(table->GetCount() + 3, std::ranges::count(text, '\n')) << table->Name();
        EXPECT_EQ(MissingFields<typename std::remove_cvref_t<decltype(*table)>::Row>(), "") << table->Name();
    };
    (check(tables), ...);
}
