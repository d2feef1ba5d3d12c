/*
 * Runs a web request through curl and turns whatever comes of it into an HttpAnswer. AskServer
 * hands Ask to the background and awaits it; Ask blocks there until the transfer ends. A failed
 * transfer gives code 0 and no body, while a status outside 200 to 299 keeps its body beside the
 * failure text. Exceptions, such as that for a header with a line break, end up as a failure as
 * well.
 */
#include "Http.h"

#include "../Background.h"
#include "Transfer.h"

namespace engine {
namespace {

constexpr size_t kLongestAnswer = 32 << 20;

size_t Append(const char* part, size_t size, size_t count, void* answer) {
    auto& body = *static_cast<std::string*>(answer);
    // Taking less than was offered makes curl end the transfer with an error, so an answer that is
    // too long is dropped whole.
    if (body.size() + size * count > kLongestAnswer) return 0;
    body.append(part, size * count);
    return size * count;
}

HttpAnswer Ask(const HttpRequest& request, const StopToken& stop) {
    Transfer transfer(stop);
    Lines headers;
    // To curl "name:" without a value means to leave that header out; "name;" sends it empty.
    for (auto& [name, value] : request.headers) headers.Add(value.empty() ? name + ";" : name + ": " + value);
    headers.Add("Expect:");  // else a large body waits a second to be invited
    HttpAnswer answer;
    transfer.Set(CURLOPT_TIMEOUT_MS, long(request.patience.count()));
    transfer.Set(CURLOPT_PROTOCOLS_STR, "http,https");
    transfer.Set(CURLOPT_USERAGENT, "Game/1.0");  // some firewalls refuse whoever names none
    transfer.Set(CURLOPT_URL, request.url.c_str());
    transfer.Set(CURLOPT_HTTPHEADER, headers.Get());
    if (request.body) {
        transfer.Set(CURLOPT_POSTFIELDS, request.body->c_str());
        transfer.Set(CURLOPT_POSTFIELDSIZE_LARGE, curl_off_t(request.body->size()));
    }
    transfer.Set(CURLOPT_WRITEFUNCTION, &Append);
    transfer.Set(CURLOPT_WRITEDATA, &answer.body);
    answer.failure = transfer.Run();
    if (!answer.failure.empty()) return {0, "", answer.failure};
    long code = 0;
    curl_easy_getinfo(transfer.Handle(), CURLINFO_RESPONSE_CODE, &code);
    answer.code = int(code);
    if (code < 200 || code >= 300) answer.failure = "HTTP " + std::to_string(code);
    return answer;
}

}  // namespace

Task<HttpAnswer> AskServer(HttpRequest request) {
    HttpAnswer answer;
    try {
        auto asking = InBackground([request](const StopToken& stop) { return Ask(request, stop); });
        answer = co_await asking;
    } catch (const std::exception& failure) {
        answer.failure = failure.what();
    }
    co_return answer;
}

}  // namespace engine
