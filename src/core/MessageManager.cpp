#include "MessageManager.h"

#include <algorithm>

IMessageHandler::~IMessageHandler() {
    if (MessageManager::Exists()) MessageManager::Instance().RemoveListenerAll(this);
}

void MessageManager::AddListener(const std::string& route, IMessageHandler* handler) {
    auto& routes = handler->mRoutes;
    if (std::find(routes.begin(), routes.end(), route) != routes.end()) return;
    routes.push_back(route);
    handlerLists[route].push_back(handler);
}

void MessageManager::RemoveListener(const std::string& route, IMessageHandler* handler) {
    if (std::erase(handler->mRoutes, route)) Remove(route, handler);
}

void MessageManager::RemoveListenerAll(IMessageHandler* handler) {
    for (auto& route : std::exchange(handler->mRoutes, {})) Remove(route, handler);
}

void MessageManager::Remove(const std::string& route, IMessageHandler* handler) {
    std::erase(handlerLists[route], handler);
    ++mRemovals;
}

void MessageManager::EmitMessage(const std::string& route, const Value& msg) {
    auto* list = handlerLists.Find(route);
    if (!list) return;
    // Handlers may come and go during the walk: new ones wait for the next message, those who left hear nothing.
    auto handlers = *list;
    int64_t removals = mRemovals;
    for (auto* handler : handlers) {
        bool there = removals == mRemovals || std::find(list->begin(), list->end(), handler) != list->end();
        if (there) Guard([&] { handler->MessageCallbackHandler(route, msg); });
    }
}
