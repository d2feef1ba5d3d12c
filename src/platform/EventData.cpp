/*
 * Turns a report's values into text or JSON by the kind each one holds. EventTexts makes them all
 * strings, while EventJson keeps numbers and booleans as they are.
 */
#include "EventData.h"

#include <nlohmann/json.hpp>

std::string EventText(const EventValue& value) {
    return std::visit(
        []<class T>(const T& held) {
            // Enums go out by name, so renaming a value changes the reports.
            if constexpr (std::is_enum_v<T>)
                return std::string(EnumName(held));
            else
                return fmt::format("{}", held);
        },
        value);
}

TextMap EventTexts(const EventData& data) {
    TextMap texts;
    for (auto& [name, value] : data) texts.Add(name, EventText(value));
    return texts;
}

std::string EventJson(const EventData& data) {
    nlohmann::ordered_json json = nlohmann::ordered_json::object();
    for (auto& [name, value] : data)
        std::visit(
            [&, &name = name]<class T>(const T& held) {
                if constexpr (std::is_enum_v<T>)
                    json[name] = EnumName(held);
                else
                    json[name] = held;
            },
            value);
    // Invalid UTF-8 is replaced; by default dump would throw.
    return json.dump(-1, ' ', false, nlohmann::ordered_json::error_handler_t::replace);
}
