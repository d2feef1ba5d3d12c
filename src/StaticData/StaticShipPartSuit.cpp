#include "StaticShipPartSuit.h"

#include "StaticTranslationText.h"
#include "core/Utils/Parse.h"

std::string StaticShipPartSuit::GetShipPartSuitDataDes(std::string_view suitID, float attrValue) const {
    auto* suit = Find(suitID);
    if (!suit) return "";
    auto values = Utils::ParseFloatStrings(suit->AttributeValue, ';');
    size_t current = std::ranges::find(values, attrValue) - values.begin();
    if (current == values.size()) current = 0;

    std::string text = Translated(suit->Des);
    auto parts = Utils::ParseStrings(text, ':');
    if (parts.size() < 2) return text;
    std::erase_if(parts[1], [](char c) { return c == '(' || c == ')'; });
    auto steps = Utils::ParseStrings(parts[1], '/');
    if (current < steps.size()) steps[current] = "<color=#0cb608>" + steps[current] + "</color>";
    return fmt::format("{}:({})", parts[0], fmt::join(steps, "/"));
}
