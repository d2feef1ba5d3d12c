/*
 * Turns bytes into Base64 text and back, and into an MD5 sum in hex, by way of OpenSSL. Store
 * compares such sums with saved ones, so their form must stay, or earlier entries would count as
 * damaged.
 */
#include "Digest.h"

#include <openssl/evp.h>

#include <stdexcept>

namespace engine {

namespace {

const unsigned char* Bytes(std::string_view text) { return reinterpret_cast<const unsigned char*>(text.data()); }
unsigned char* Bytes(std::string& text) { return reinterpret_cast<unsigned char*>(text.data()); }

}  // namespace

std::string Base64Encode(std::string_view bytes) {
    // Each begun group of three bytes takes four characters: 4 bytes give 6 / 3 * 4 = 8.
    std::string text((bytes.size() + 2) / 3 * 4, '\0');  // the zero written behind the end is the string's own
    EVP_EncodeBlock(Bytes(text), Bytes(bytes), int(bytes.size()));
    return text;
}

std::string Base64Decode(std::string_view text) {
    // The library skips blanks at both ends and takes '=' for a digit, so the form is checked here.
    size_t padding = text.ends_with("==") ? 2 : text.ends_with('=') ? 1 : 0;
    constexpr auto kDigits = "ABCDEFGHIJKLMNOPQRSTUVWXYZabcdefghijklmnopqrstuvwxyz0123456789+/";
    // Only the padding at the end is cut off before the search, so a '=' further in fails, as do
    // blanks and line breaks.
    if (text.size() % 4 != 0 || text.substr(0, text.size() - padding).find_first_not_of(kDigits) != text.npos)
        throw std::runtime_error("this is no Base64 text");
    std::string bytes(text.size() / 4 * 3, '\0');
    if (EVP_DecodeBlock(Bytes(bytes), Bytes(text), int(text.size())) != int(bytes.size()))
        throw std::runtime_error("this is no Base64 text");
    // The library decodes padding as zero bytes and counts them: "TQ==" gives 3 bytes, of which 1
    // stays.
    bytes.erase(bytes.size() - padding);
    return bytes;
}

std::string Md5Hex(std::string_view bytes) {
    unsigned char digest[EVP_MAX_MD_SIZE];
    unsigned size = 0;
    if (!EVP_Digest(bytes.data(), bytes.size(), digest, &size, EVP_md5(), nullptr))
        throw std::runtime_error("MD5 is not available");
    std::string hex;
    for (unsigned i = 0; i < size; i++) {
        // High half first: the byte 0xa5 gives "a5".
        hex += "0123456789abcdef"[digest[i] >> 4];
        hex += "0123456789abcdef"[digest[i] & 15];
    }
    return hex;
}

}  // namespace engine
