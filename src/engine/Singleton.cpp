#include "Singleton.h"

#include <vector>

namespace engine {
namespace {
std::vector<void (*)()>& Ends() {
    static std::vector<void (*)()> ends;
    return ends;
}
}  // namespace

void OnEndSingletons(void (*end)()) { Ends().push_back(end); }

void EndSingletons() {
    while (!Ends().empty()) {
        auto end = Ends().back();
        Ends().pop_back();
        end();
    }
}

}  // namespace engine
