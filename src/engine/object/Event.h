#pragma once
// Something that happens, for all who want to hear of it. In a template an attribute of its name adds a function:
//   <Slider changed="CountChanged"/>

#include <vector>

#include "../Log.h"
#include "Action.h"

namespace engine {

template <class... Args>
class Event {
  public:
    void Add(Action<Args...> handler) { mHandlers.push_back(std::move(handler)); }
    void Remove(const Action<Args...>& handler) { std::erase(mHandlers, handler); }
    bool HasHandlers() const { return !mHandlers.empty(); }
    void operator()(Args... args) const {
        auto handlers = mHandlers;  // they may add and remove some
        for (auto& handler : handlers) Guard([&] { handler(args...); });
    }

  private:
    std::vector<Action<Args...>> mHandlers;
};

}  // namespace engine
