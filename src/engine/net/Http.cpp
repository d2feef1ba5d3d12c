#include "Http.h"

#include <curl/curl.h>
#include <fmt/format.h>

#include <memory>
#include <stdexcept>

namespace engine {
namespace {

size_t Append(const char* part, size_t size, size_t count, void* answer) {
    static_cast<std::string*>(answer)->append(part, size * count);
    return size * count;
}

}  // namespace

std::string PostJson(const std::string& url, const std::string& json) {
    std::unique_ptr<CURL, decltype(&curl_easy_cleanup)> curl(curl_easy_init(), &curl_easy_cleanup);
    std::unique_ptr<curl_slist, decltype(&curl_slist_free_all)> headers(
        curl_slist_append(nullptr, "Content-Type: application/json;charset=utf-8"), &curl_slist_free_all);
    if (!curl || !headers) throw std::bad_alloc();
    std::string answer;
    char failure[CURL_ERROR_SIZE] = "";
    auto set = [&](CURLoption option, auto value) { curl_easy_setopt(curl.get(), option, value); };
    set(CURLOPT_ERRORBUFFER, failure);
    set(CURLOPT_NOSIGNAL, 1L);
    set(CURLOPT_TIMEOUT, 10L);
    set(CURLOPT_FAILONERROR, 1L);
    set(CURLOPT_PROTOCOLS_STR, "http,https");
    set(CURLOPT_URL, url.c_str());
    set(CURLOPT_HTTPHEADER, headers.get());
    set(CURLOPT_POSTFIELDS, json.c_str());
    set(CURLOPT_POSTFIELDSIZE_LARGE, curl_off_t(json.size()));
    set(CURLOPT_WRITEFUNCTION, &Append);
    set(CURLOPT_WRITEDATA, &answer);
    CURLcode result = curl_easy_perform(curl.get());
    if (result != CURLE_OK)
        throw std::runtime_error(fmt::format("{}: {}", url, *failure ? failure : curl_easy_strerror(result)));
    return answer;
}

}  // namespace engine
