#pragma once
// What a report tells: values by name, in order, each of its own kind.

#include <variant>

#include "model/PropChannelType.h"

using EventValue = std::variant<std::string, int, int64_t, float, double, bool, PropChannelType>;
using EventData = OrderedMap<std::string, EventValue>;

using TextMap = OrderedMap<std::string, std::string>;

std::string EventText(const EventValue& value);
TextMap EventTexts(const EventData& data);
std::string EventJson(const EventData& data);
