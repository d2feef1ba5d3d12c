#pragma once
// The game's message bus. A change is announced under a route; everyone who listens to the route hears of it before the
// announcement returns, in the order of registration:
//   MessageManager::Hear(this, {Constant::MSG_UPDATE_PROPS}, [this] { Refresh(); });

#include <initializer_list>
#include <map>
#include <string>
#include <vector>

#include "Prelude.h"

// Hears all its routes in one place, and can be removed from them. Once it is gone it hears nothing more.
class IMessageHandler {
  public:
    IMessageHandler() = default;
    virtual ~IMessageHandler() = default;
    // A copy isn't registered, and who takes over another's values stays so.
    IMessageHandler(const IMessageHandler&) {}
    IMessageHandler& operator=(const IMessageHandler&) { return *this; }
    virtual void MessageCallbackHandler(const std::string& route, const Value& msg) = 0;

  private:
    friend class MessageManager;
    struct Registration : Mortal {};
    std::map<std::string, Registration> mRegistrations;  // by route; each owns what the bus calls
};

class MessageManager : public Singleton<MessageManager> {
  public:
    // Until the owner is gone, also while it is inactive. Each call registers once more, so do it in Created or Started.
    template <class F>
    static void Hear(Mortal* owner, std::initializer_list<std::string> routes, F call) {
        Register(routes, On(owner, std::move(call)));
    }

    // A second registration for the same route changes nothing.
    void AddListener(const std::string& route, IMessageHandler* handler);
    void RemoveListener(const std::string& route, IMessageHandler* handler);
    void RemoveListenerAll(IMessageHandler* handler);
    void EmitMessage(const std::string& route, const Value& msg = {});

  private:
    static void Register(std::initializer_list<std::string> routes, const Action<const Value&>& action);

    OrderedMap<std::string, std::vector<Action<const Value&>>> handlerLists;
};
