/*
 * Keeps a list of handlers for each event and tells them of it from the back.
 */
#include "EventComponent.h"

#include <algorithm>

namespace TQ::Combat {

void EventComponent::AddListener(EventTriggerType eventType, IEventHandler& handler) {
    auto& handlers = mListen[eventType];
    if (std::ranges::find(handlers, &handler) == handlers.end()) handlers.push_back(&handler);
}

void EventComponent::RemoveListener(EventTriggerType eventType, IEventHandler& handler) {
    if (auto* handlers = mListen.Find(eventType)) std::erase(*handlers, &handler);
}

void EventComponent::RemoveAllListener(IEventHandler& handler) {
    for (auto& [eventType, handlers] : mListen) std::erase(handlers, &handler);
}

void EventComponent::TriggerEvent(EventTriggerType eventType, const TriggerDataBase& triggerData) {
    auto* known = mListen.Find(eventType);
    if (!known) return;
    // Walks the copy but asks the live list before each call: a handler removed by an earlier one
    // isn't called any more, and one added meanwhile waits for the next event.
    auto handlers = *known;  // they may add and remove some
    for (size_t i = handlers.size(); i-- > 0;)
        if (std::ranges::find(*known, handlers[i]) != known->end()) handlers[i]->EventHandler(eventType, triggerData);
}

}  // namespace TQ::Combat
