/*
 * Keeps each attribute as five parts and a ready total. Find turns a type's number into a place in
 * the array and a part; writing a part works out the total again, so that reading needs no sum.
 */
#include "AttributeComponent.h"

namespace {

constexpr int kParts = 10000;  // the parts' numbers lie above it

// The attributes' places in the array, by their numbers; 0 for a number without one.
const std::array<uint8_t, kParts> kPlaces = [] {
    // Places start at 1, since 0 means none.
    std::array<uint8_t, kParts> places{};
    uint8_t next = 1;
    for (auto& entry : EnumEntries(AttributeType{}))
        if (int number = int(entry.value); number < kParts && !places[number]) places[number] = next++;
    return places;
}();

struct Part {
    int place, index;
};
Part Find(AttributeType type) {
    int number = int(type);
    if (number >= 0 && number < kParts) return {kPlaces[number], 0};
    // A part's number is the attribute's times 100 plus 1 to 5: 100103 is the third part, percent,
    // of 1001.
    int whole = number / 100, index = number % 10 - 1;
    return {whole > 0 && whole < kParts && index >= 0 && index < 5 ? kPlaces[whole] : 0, index};
}

}  // namespace

float AttributeComponent::GetAbilityByType(AttributeType type) const {
    auto [place, index] = Find(type);
    auto& attribute = mAttributes[place];
    return int(type) < kParts ? attribute.value : attribute.parts[index];
}

void AttributeComponent::SetAbilityByType(AttributeType type, float value) {
    auto [place, index] = Find(type);
    if (!place) return;
    auto& attribute = mAttributes[place];
    attribute.parts[index] = value;
    auto& [base, added, percent, finalAdded, finalPercent] = attribute.parts;
    // With parts 100, 20, 0.5, 10 and 0.1 this is (120 * 1.5 + 10) * 1.1 = 209.
    attribute.value = ((base + added) * (1 + percent) + finalAdded) * (1 + finalPercent);
}

void AttributeComponent::ChangeAbilityByType(AttributeType type, float change) {
    auto [place, index] = Find(type);
    // Adds to the part, not to the total, which would count the bonuses twice.
    if (place) SetAbilityByType(type, mAttributes[place].parts[index] + change);
}
