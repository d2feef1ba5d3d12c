#pragma once
// Sends a mail.

#include <string>

#include "../StopToken.h"

namespace engine {

struct Mail {
    std::string to, from, subject, content;
};

// Through the server's encrypted door only; the sender logs in with the password. Waits for the server, so call it in
// the background; throws when the mail was not sent.
void SendMail(const std::string& server, int port, const std::string& password, const Mail& mail,
              const StopToken& stop = {});

}  // namespace engine
