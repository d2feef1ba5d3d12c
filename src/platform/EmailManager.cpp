/*
 * Hands a mail to a background job and leaves the caller without an answer about how it ended.
 */
#include "EmailManager.h"

#include "engine/Background.h"
#include "engine/net/Mail.h"

namespace EmailManager {
namespace {

// Takes its parameters by value, since the caller's strings may be gone before the job runs.
Task<> Send(std::string server, int port, std::string password, Mail mail) {
    auto sending = InBackground([=](const StopToken& stop) { SendMail(server, port, password, mail, stop); });
    co_await sending;
}

}  // namespace

void _sendEmail(const std::string& smtpAddress, int port, const std::string& subject, const std::string& toEmail,
                const std::string& fromEmail, const std::string& password, const std::string& content) {
    Send(smtpAddress, port, password, {toEmail, fromEmail, subject, content});
}

}  // namespace EmailManager
