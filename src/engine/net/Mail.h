#pragma once
// Sends a mail.

#include <string>

namespace engine {

struct Mail {
    std::string to, from, subject, content;
};

// Through the server's encrypted door only; the sender logs in with the password. Waits for the server, so call it from
// a thread of its own; throws when the mail was not sent.
void SendMail(const std::string& server, int port, const std::string& password, const Mail& mail);

}  // namespace engine
