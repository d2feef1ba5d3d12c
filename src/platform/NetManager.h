#pragma once
// Talks to the game's own server, in JSON.

#include <chrono>

#include "core/CustomBehaviour.h"
#include "engine/net/Json.h"

class NetManager : public CustomBehaviour, public SingleComponent<NetManager> {
  public:
    void Created() override;
    // One of the two is called, once the server has answered or can't be reached. An empty answer is null.
    void Post(const std::string& url, const Json& body, const Action<Json>& success, const Action<std::string>& fail);
    void Get(const std::string& url, const Action<Json>& success, const Action<std::string>& fail);

    std::chrono::milliseconds Timeout = std::chrono::seconds(10);
};
