#include "Mail.h"

#include <curl/curl.h>
#include <fmt/chrono.h>

#include <ctime>
#include <memory>
#include <stdexcept>

#include "../store/Digest.h"

namespace engine {
namespace {

using Lines = std::unique_ptr<curl_slist, decltype(&curl_slist_free_all)>;

void Add(Lines& lines, const std::string& line) {
    // A line that breaks would be read as an order of its own.
    if (line.find_first_of("\r\n") != line.npos) throw std::invalid_argument("a mail address of two lines");
    curl_slist* longer = curl_slist_append(lines.get(), line.c_str());
    if (!longer) throw std::bad_alloc();
    (void)lines.release();
    lines.reset(longer);
}

}  // namespace

void SendMail(const std::string& server, int port, const std::string& password, const Mail& mail) {
    Lines recipients(nullptr, &curl_slist_free_all), headers(nullptr, &curl_slist_free_all);
    Add(recipients, mail.to);
    Add(headers, "From: " + mail.from);
    Add(headers, "To: " + mail.to);
    Add(headers, "Subject: =?UTF-8?B?" + Base64Encode(mail.subject) + "?=");
    Add(headers, fmt::format("Date: {:%a, %d %b %Y %H:%M:%S} +0000", fmt::gmtime(std::time(nullptr))));

    std::unique_ptr<CURL, decltype(&curl_easy_cleanup)> curl(curl_easy_init(), &curl_easy_cleanup);
    if (!curl) throw std::bad_alloc();
    std::unique_ptr<curl_mime, decltype(&curl_mime_free)> body(curl_mime_init(curl.get()), &curl_mime_free);
    curl_mimepart* text = curl_mime_addpart(body.get());
    curl_mime_data(text, mail.content.data(), mail.content.size());
    curl_mime_type(text, "text/plain; charset=utf-8");
    curl_mime_encoder(text, "base64");

    // Port 465 speaks TLS from the first byte, the others change to it. curl checks the certificate.
    std::string url = fmt::format("{}://{}:{}", port == 465 ? "smtps" : "smtp", server, port);
    char failure[CURL_ERROR_SIZE] = "";
    auto set = [&](CURLoption option, auto value) { curl_easy_setopt(curl.get(), option, value); };
    set(CURLOPT_ERRORBUFFER, failure);
    set(CURLOPT_NOSIGNAL, 1L);
    set(CURLOPT_TIMEOUT, 60L);
    set(CURLOPT_URL, url.c_str());
    set(CURLOPT_USE_SSL, long(CURLUSESSL_ALL));
    set(CURLOPT_USERNAME, mail.from.c_str());
    set(CURLOPT_PASSWORD, password.c_str());
    set(CURLOPT_MAIL_FROM, mail.from.c_str());
    set(CURLOPT_MAIL_RCPT, recipients.get());
    set(CURLOPT_HTTPHEADER, headers.get());
    set(CURLOPT_MIMEPOST, body.get());
    CURLcode result = curl_easy_perform(curl.get());
    if (result != CURLE_OK)
        throw std::runtime_error(
            fmt::format("no mail sent through {}: {}", url, *failure ? failure : curl_easy_strerror(result)));
}

}  // namespace engine
