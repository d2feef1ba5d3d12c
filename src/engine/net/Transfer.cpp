/*
 * Wraps a curl handle and the header lists that go with it. The constructor sets what every
 * transfer shares, callers add their options with Set, and Run blocks until the end. Meanwhile
 * curl keeps calling Progress, through which a stop gets into the running transfer.
 */
#include "Transfer.h"

#include <filesystem>
#include <fstream>
#include <iterator>
#include <new>
#include <stdexcept>

namespace engine {
namespace {

// The certificates that an Android phone trusts. Their files have names by which OpenSSL doesn't find them, so curl gets
// all of them in one piece. "" on other systems, where curl finds them by itself.
std::string AndroidCertificates() {
    for (auto* folder : {"/apex/com.android.conscrypt/cacerts", "/system/etc/security/cacerts"}) {
        std::string all;
        // With an error code to fill, a missing folder yields no files instead of an exception.
        std::error_code missing;
        for (auto& file : std::filesystem::directory_iterator(folder, missing)) {
            std::ifstream text(file.path());
            all.append(std::istreambuf_iterator<char>(text), {}).append("\n");
        }
        if (!all.empty()) return all;
    }
    return "";
}

}  // namespace

void Lines::Add(const std::string& line) {
    if (line.find_first_of("\r\n") != line.npos) throw std::invalid_argument("a line that breaks");
    curl_slist* longer = curl_slist_append(mFirst.get(), line.c_str());
    // On failure the old list is untouched and still owned. Otherwise the new pointer leads the
    // same entries, so the old one is released first, or reset would free them.
    if (!longer) throw std::bad_alloc();
    (void)mFirst.release();
    mFirst.reset(longer);
}

Transfer::Transfer(StopToken stop) : mCurl(curl_easy_init(), &curl_easy_cleanup), mStop(std::move(stop)) {
    if (!mCurl) throw std::bad_alloc();
    // Without signals curl can be used on several threads.
    Set(CURLOPT_NOSIGNAL, 1L);
    Set(CURLOPT_NOPROGRESS, 0L);
    Set(CURLOPT_XFERINFOFUNCTION, &Progress);
    Set(CURLOPT_XFERINFODATA, this);
    static const std::string kCertificates = AndroidCertificates();
    // curl doesn't copy the blob; the static string outlives each transfer.
    curl_blob certificates{const_cast<char*>(kCertificates.data()), kCertificates.size(), CURL_BLOB_NOCOPY};
    if (!kCertificates.empty()) Set(CURLOPT_CAINFO_BLOB, &certificates);
}

int Transfer::Progress(void* self, curl_off_t, curl_off_t, curl_off_t, curl_off_t) {
    auto& transfer = *static_cast<Transfer*>(self);
    if (!transfer.mStop.IsStopped()) return 0;
    auto now = std::chrono::steady_clock::now();
    // Set once, at the first call after the stop, so later calls don't push the end back. A result
    // other than 0 makes curl abort.
    if (!transfer.mEnd) transfer.mEnd = now + std::chrono::seconds(2);
    return now >= *transfer.mEnd;
}

std::string Transfer::Run() {
    char failure[CURL_ERROR_SIZE] = "";
    Set(CURLOPT_ERRORBUFFER, failure);
    CURLcode result = curl_easy_perform(mCurl.get());
    // The buffer is gone after the return, so the handle mustn't keep its address.
    Set(CURLOPT_ERRORBUFFER, nullptr);
    if (result == CURLE_OK) return "";
    return *failure ? failure : curl_easy_strerror(result);
}

}  // namespace engine
