#pragma once
// One talk with a server, by way of curl.

#include <curl/curl.h>

#include <chrono>
#include <memory>
#include <optional>
#include <string>

#include "../StopToken.h"

namespace engine {

class Lines {
  public:
    // Throws std::invalid_argument for a text of several lines: the server would take the second for an order.
    void Add(const std::string& line);
    curl_slist* Get() const { return mFirst.get(); }

  private:
    std::unique_ptr<curl_slist, decltype(&curl_slist_free_all)> mFirst{nullptr, &curl_slist_free_all};
};

class Transfer {
  public:
    explicit Transfer(StopToken stop);
    Transfer(const Transfer&) = delete;

    template <class T>
    void Set(CURLoption option, T value) {
        curl_easy_setopt(mCurl.get(), option, value);
    }
    CURL* Handle() const { return mCurl.get(); }
    // Waits for the end and answers what went wrong, or "". Told to stop, it takes two more seconds at most: what the
    // game says on leaving should arrive.
    std::string Run();

  private:
    static int Progress(void* self, curl_off_t, curl_off_t, curl_off_t, curl_off_t);

    std::unique_ptr<CURL, decltype(&curl_easy_cleanup)> mCurl;
    StopToken mStop;
    std::optional<std::chrono::steady_clock::time_point> mEnd;
};

}  // namespace engine
