/*
 * Takes the first name off a comma-separated list, without its outer spaces: "a , b" gives "a" and
 * leaves " b".
 */
#include "Fields.h"

namespace engine {

std::string_view Fields::NextName(std::string_view& names) {
    size_t end = names.find(',');
    std::string_view name = names.substr(0, end);
    names = end == std::string_view::npos ? std::string_view() : names.substr(end + 1);
    while (!name.empty() && name.front() == ' ') name.remove_prefix(1);
    while (!name.empty() && name.back() == ' ') name.remove_suffix(1);
    return name;
}

}  // namespace engine
