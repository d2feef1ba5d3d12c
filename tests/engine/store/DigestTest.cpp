/*
 * Checks Base64 in both directions, the texts its decoder must refuse, and MD5 as lowercase hex
 * against known digests.
 */
#include "engine/store/Digest.h"

#include <gtest/gtest.h>

#include <stdexcept>

using namespace engine;

namespace {

TEST(Digest, Base64) {
    using namespace std::string_literals;
    // The s suffix keeps zero bytes in the string. 00 ff fe splits into the six-bit numbers 0, 15,
    // 63 and 62, which gives "AP/+".
    std::pair<std::string, std::string> cases[] = {{"", ""},        {"f", "Zg=="},           {"fo", "Zm8="},
                                                   {"foo", "Zm9v"}, {"\0\xff\xfe"s, "AP/+"}, {"a\0"s, "YQA="}};
    for (auto& [bytes, text] : cases) {
        EXPECT_EQ(Base64Encode(bytes), text);
        EXPECT_EQ(Base64Decode(text), bytes);
    }
    // Padding has to be complete and at the end; line breaks, spaces, the URL alphabet's "-" and
    // two joined texts are refused.
    for (auto text : {"Zg", "Zg=", "Z===", "====", "Zm=v", "Zm9v\n", " Zm9v", "Zm-v", "Zg==Zg=="})
        EXPECT_THROW(Base64Decode(text), std::runtime_error) << text;
}

TEST(Digest, Md5) {
    EXPECT_EQ(Md5Hex(""), "d41d8cd98f00b204e9800998ecf8427e");
    EXPECT_EQ(Md5Hex("message digest"), "f96b697d7cb7938d525a2f31aaf161d0");
}

}  // namespace
