#include "Singleton.h"

#include <utility>
#include <vector>

namespace engine {
namespace {
std::vector<std::function<void()>>& Ends() {
    static std::vector<std::function<void()>> ends;
    return ends;
}
}  // namespace

void OnEndSingletons(std::function<void()> end) { Ends().push_back(std::move(end)); }

void EndSingletons() {
    while (!Ends().empty()) {
        auto end = std::move(Ends().back());
        Ends().pop_back();
        end();
    }
}

}  // namespace engine
