/*
 * Keeps a list of callbacks for each route and runs them when a message is emitted. Hear and
 * AddListener both end in Register, while removal only destroys the registration that owns the
 * callback.
 */
#include "MessageManager.h"

void MessageManager::Register(std::initializer_list<std::string> routes, const Action<const Value&>& action) {
    for (auto& route : routes) {
        auto& actions = Instance().handlerLists[route];
        // Those whose owners are gone leave before the list has to grow.
        if (actions.size() == actions.capacity()) std::erase_if(actions, [](auto& old) { return !old; });
        actions.push_back(action);
    }
}

void MessageManager::AddListener(const std::string& route, IMessageHandler* handler) {
    // The map doesn't move its entries, so the address given to Hear stays good until the route is
    // erased.
    auto [registration, isNew] = handler->mRegistrations.try_emplace(route);
    if (isNew)
        Hear(&registration->second, {route}, [=](const Value& msg) { handler->MessageCallbackHandler(route, msg); });
}

void MessageManager::RemoveListener(const std::string& route, IMessageHandler* handler) {
    handler->mRegistrations.erase(route);
}

void MessageManager::RemoveListenerAll(IMessageHandler* handler) { handler->mRegistrations.clear(); }

void MessageManager::EmitMessage(const std::string& route, const Value& msg) {
    auto* list = handlerLists.Find(route);
    if (!list) return;
    auto actions = *list;  // who registers meanwhile waits for the next message
    // Each call is guarded by itself, so one listener that throws doesn't keep the message from
    // the rest.
    for (auto& action : actions) Guard([&] { action(msg); });
}
