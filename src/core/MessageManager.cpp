#include "MessageManager.h"

#include <algorithm>

IMessageHandler::~IMessageHandler() {
    if (MessageManager::Exists()) MessageManager::Instance().RemoveListenerAll(this);
}

namespace {
bool Contains(const std::vector<IMessageHandler*>& list, IMessageHandler* handler) {
    return std::find(list.begin(), list.end(), handler) != list.end();
}
}  // namespace

void MessageManager::AddListener(const std::string& route, IMessageHandler* handler) {
    auto& list = handlerLists[route];
    if (!Contains(list, handler)) list.push_back(handler);
}

void MessageManager::RemoveListener(const std::string& route, IMessageHandler* handler) {
    if (auto* list = handlerLists.Find(route)) std::erase(*list, handler);
}

void MessageManager::RemoveListenerAll(IMessageHandler* handler) {
    for (auto& [route, list] : handlerLists) std::erase(list, handler);
}

void MessageManager::EmitMessage(const std::string& route, const Value& msg) {
    auto* list = handlerLists.Find(route);
    if (!list) return;
    // Handlers may come and go meanwhile: new ones wait for the next message, and who has left hears nothing.
    auto handlers = *list;
    for (auto* handler : handlers)
        if (Contains(*list, handler)) Guard([&] { handler->MessageCallbackHandler(route, msg); });
}
