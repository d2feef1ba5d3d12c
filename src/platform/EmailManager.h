#pragma once
// Letters to the makers by mail.

#include "Prelude.h"

namespace EmailManager {

// Sends a mail in the background, by way of a server that speaks TLS. A failure is logged.
void _sendEmail(const std::string& smtpAddress, int port, const std::string& subject, const std::string& toEmail,
                const std::string& fromEmail, const std::string& password, const std::string& content);

}  // namespace EmailManager
