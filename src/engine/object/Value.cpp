/*
 * Words the error for a misread value and names the kind held.
 */
#include "Value.h"

namespace engine {

WrongType::WrongType(const std::string& held, const std::type_info& asked)
    : runtime_error("a value of kind " + held + " was read as " + asked.name()) {}

std::string Value::Kind() const {
    if (auto* any = std::get_if<std::any>(&mHeld)) return any->type().name();
    // In the order of the variant's alternatives; std::any, the last one, has returned above.
    static const char* names[] = {"nothing", "bool", "integer", "float", "string"};
    return names[mHeld.index()];
}

}  // namespace engine
