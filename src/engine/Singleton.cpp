/*
 * Keeps one list of end functions, filled as singletons are made and emptied from the back.
 */
#include "Singleton.h"

#include <string>
#include <vector>

namespace engine {
namespace {
std::vector<void (*)()>& Ends() {
    static std::vector<void (*)()> ends;
    return ends;
}
}  // namespace

MissingSingleton::MissingSingleton(const std::type_info& type)
    : logic_error(std::string("there is no ") + type.name()) {}

EarlySingleton::EarlySingleton(const std::type_info& type)
    : logic_error(std::string("asked for itself while it was made: ") + type.name()) {}

void OnEndSingletons(void (*end)()) { Ends().push_back(end); }

void EndSingletons() {
    while (!Ends().empty()) {
        auto end = Ends().back();
        // Taken off before it is called: an end may register another singleton, which the loop
        // then ends too.
        Ends().pop_back();
        end();
    }
}

}  // namespace engine
