#pragma once
// JSON as servers speak it. Objects keep the order of their entries.

#include <nlohmann/json.hpp>
#include <stdexcept>
#include <string_view>

namespace engine {

using Json = nlohmann::ordered_json;

// For parsing what comes from outside. Whoever walked through lists in lists in lists would run out of stack.
inline constexpr auto RefuseDepth = [](int depth, auto, const auto&) {
    constexpr int kDeepest = 100;
    if (depth > kDeepest) throw std::runtime_error("JSON nests too deeply");
    return true;
};

// Discarded unless the text is JSON of a sound depth.
inline Json ParseJson(std::string_view text) {
    try {
        return Json::parse(text, RefuseDepth, false);
    } catch (const std::runtime_error&) {
        return Json::value_t::discarded;
    }
}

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
