#pragma once
// The game's message bus. A change is announced under a route; everyone who registered for the route hears of it before
// the announcement returns, in the order of registration.

#include <string>
#include <vector>

#include "Prelude.h"

class IMessageHandler {
  public:
    // A handler that is gone hears nothing more.
    virtual ~IMessageHandler();
    virtual void MessageCallbackHandler(const std::string& route, const Value& msg) = 0;

  private:
    friend class MessageManager;
    std::vector<std::string> mRoutes;  // under which it is registered
};

class MessageManager : public Singleton<MessageManager> {
  public:
    // A second registration for the same route changes nothing.
    void AddListener(const std::string& route, IMessageHandler* handler);
    void RemoveListener(const std::string& route, IMessageHandler* handler);
    void RemoveListenerAll(IMessageHandler* handler);
    void EmitMessage(const std::string& route, const Value& msg = {});

  private:
    void Remove(const std::string& route, IMessageHandler* handler);

    OrderedMap<std::string, std::vector<IMessageHandler*>> handlerLists;
    int64_t mRemovals = 0;
};
