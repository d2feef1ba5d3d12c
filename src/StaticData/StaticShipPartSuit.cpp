/*
 * Builds a suit's description with the step that matches the given gain coloured green.
 */
#include "StaticShipPartSuit.h"

#include "StaticTranslationText.h"
#include "core/Utils/Parse.h"

std::string StaticShipPartSuit::GetShipPartSuitDataDes(std::string_view suitID, float attrValue) const {
    auto* suit = Find(suitID);
    if (!suit) return "";
    auto values = Utils::ParseFloatStrings(suit->AttributeValue, ';');
    size_t current = std::ranges::find(values, attrValue) - values.begin();
    // A gain that matches no step exactly marks the first one.
    if (current == values.size()) current = 0;

    std::string text = Translated(suit->Des);
    size_t from = text.find('(', text.find(':'));
    // Index 1 of "(5%/7%/9%)" moves from the bracket to the first slash, so "7%" is coloured.
    for (; current > 0 && from != text.npos; --current) from = text.find('/', from + 1);
    size_t to = from == text.npos ? from : text.find_first_of("/)", from + 1);
    if (to == text.npos) return text;
    return text.substr(0, from + 1) + "<color=#0cb608>" + text.substr(from + 1, to - from - 1) + "</color>" +
           text.substr(to);
}
