/*
 * Builds a plain text mail as a MIME message and sends it over SMTP by way of curl. The lists, the
 * body and the strings are handed to the transfer as pointers, so they have to live until Run has
 * returned. A failure is thrown with the server's URL and never with the password.
 */
#include "Mail.h"

#include <fmt/chrono.h>

#include <ctime>
#include <memory>
#include <stdexcept>

#include "../store/Digest.h"
#include "Transfer.h"

namespace engine {

void SendMail(const std::string& server, int port, const std::string& password, const Mail& mail,
              const StopToken& stop) {
    Transfer transfer(stop);
    Lines recipients, headers;
    recipients.Add(mail.to);
    headers.Add("From: " + mail.from);
    headers.Add("To: " + mail.to);
    // Header lines are ASCII; this form carries a UTF-8 subject through them.
    headers.Add("Subject: =?UTF-8?B?" + Base64Encode(mail.subject) + "?=");
    headers.Add(fmt::format("Date: {:%a, %d %b %Y %H:%M:%S} +0000", fmt::gmtime(std::time(nullptr))));

    std::unique_ptr<curl_mime, decltype(&curl_mime_free)> body(curl_mime_init(transfer.Handle()), &curl_mime_free);
    curl_mimepart* text = curl_mime_addpart(body.get());
    curl_mime_data(text, mail.content.data(), mail.content.size());
    curl_mime_type(text, "text/plain; charset=utf-8");
    curl_mime_encoder(text, "base64");

    // Port 465 speaks TLS from the first byte, the others change to it. curl checks the certificate.
    std::string url = fmt::format("{}://{}:{}", port == 465 ? "smtps" : "smtp", server, port);
    transfer.Set(CURLOPT_TIMEOUT, 60L);
    transfer.Set(CURLOPT_URL, url.c_str());
    // On ports other than 465 this makes the transfer fail if the server won't change to TLS,
    // before the password is sent.
    transfer.Set(CURLOPT_USE_SSL, long(CURLUSESSL_ALL));
    transfer.Set(CURLOPT_USERNAME, mail.from.c_str());
    transfer.Set(CURLOPT_PASSWORD, password.c_str());
    transfer.Set(CURLOPT_MAIL_FROM, mail.from.c_str());
    transfer.Set(CURLOPT_MAIL_RCPT, recipients.Get());
    transfer.Set(CURLOPT_HTTPHEADER, headers.Get());
    transfer.Set(CURLOPT_MIMEPOST, body.get());
    if (std::string failure = transfer.Run(); !failure.empty())
        throw std::runtime_error(fmt::format("no mail sent through {}: {}", url, failure));
}

}  // namespace engine
