#pragma once
// JSON as servers speak it. Objects keep the order of their entries.

#include <nlohmann/json.hpp>

namespace engine {

using Json = nlohmann::ordered_json;

// A text's characters, a number's digits; "" for null. Servers send a number now as one, now as the other.
inline std::string TextOf(const Json& value) {
    if (value.is_null()) return "";
    return value.is_string() ? value.get<std::string>() : value.dump(-1, ' ', false, Json::error_handler_t::replace);
}
// Of the entry, or "" where there is none.
inline std::string TextAt(const Json& object, const char* key) {
    return object.is_object() && object.contains(key) ? TextOf(object[key]) : "";
}

}  // namespace engine
