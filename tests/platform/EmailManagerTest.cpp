/*
 * Sends a mail to a local port where no server is expected and waits for the failure in the log.
 */
#include "platform/EmailManager.h"

#include <thread>

#include "EngineTest.h"

namespace {

TEST_F(EngineTest, AMailThatCannotBeSentIsLogged) {
    const std::string failure = "no mail sent through smtp://127.0.0.1:1";
    ExpectError(failure);
    EmailManager::_sendEmail("127.0.0.1", 1, "subject", "to@example.com", "from@example.com", "", "text");
    // Sending goes on in the background, hence up to 500 waits of 10 ms, or about 5 seconds.
    for (int i = 0; i < 500 && CountInLog(failure) == 0; ++i) {
        std::this_thread::sleep_for(std::chrono::milliseconds(10));
        Run(0.1f);
    }
}

}  // namespace
