/*
 * Pins the encodings, the cipher and the key exchange by known results, by round trips and by
 * input that must be refused with nullopt.
 */
#include <gtest/gtest.h>

#include "net/protocol/Crypto.h"

using namespace shanhe::crypto;

namespace {

TEST(Crypto, ReadsAndWritesBase64) {
    for (const auto& [bytes, text] :
         {std::pair{"", ""}, {"f", "Zg=="}, {"fo", "Zm8="}, {"foo", "Zm9v"}, {"foobar", "Zm9vYmFy"}}) {
        EXPECT_EQ(toBase64(bytes), text);
        EXPECT_EQ(fromBase64(text), bytes);
    }
    // Refused are wrong or missing padding, data after it, blanks, line breaks and the '-' of the
    // URL alphabet; a lenient decoder would take some of these.
    for (const char* broken :
         {"Zg", "Zg=", "=", "====", "Z===", "Zm=v", "Zg==Zm9v", "Zm9v\n", " Zm9", "Zm9-", "Zm*v", "    "}) {
        EXPECT_EQ(fromBase64(broken), std::nullopt) << broken;
    }
}

/// Other programs computed these; servers in use depend on them.
TEST(Crypto, KeepsItsDefinitions) {
    EXPECT_EQ(hmac64("what do ya want for nothing?", "Jefe"), "\x5b\xdc\xc1\x46\xbf\x60\x75\x4e");
    EXPECT_EQ(toBase64(hmac64(hashKey("text"), "key")), "jQKre90FStw=");
    EXPECT_EQ(toBase64(encryptDes("bGl1@MQ==:eA==:MTI=", "secret")), "Sdm4wilY1c8eHtriGJZscPliBFAOT29+");
}

TEST(Crypto, DecryptsOnlyWithTheRightSecret) {
    // Sizes on both sides of the 8-byte DES block, and none at all: the padding must give back the
    // exact length.
    for (const std::size_t size : {0, 1, 7, 8, 9, 500}) {
        const std::string text(size, 'x');
        const auto bytes = encryptDes(text, "secret");
        EXPECT_EQ(decryptDes(bytes, "secret"), text);
        EXPECT_NE(decryptDes(bytes, "other"), text);
    }
    EXPECT_EQ(decryptDes("1234567", "secret"), std::nullopt);
}

TEST(Crypto, ExchangesKeys) {
    const KeyExchange one;
    const KeyExchange other;
    EXPECT_EQ(one.value().size(), 256);
    ASSERT_TRUE(one.secret(other.value()));
    EXPECT_EQ(one.secret(other.value()), other.secret(one.value()));
    EXPECT_NE(one.secret(other.value()), KeyExchange().secret(other.value()));
}

TEST(Crypto, RefusesValuesThatWouldGiveTheSecretAway) {
    const KeyExchange mine;
    // 0 and 1 stay the same whatever power they are raised to, so the shared secret would be known
    // beforehand. The others are too large or of the wrong length.
    const std::string zero(256, '\0');
    const auto one = std::string(255, '\0') + '\1';
    for (const auto& value : {std::string(), zero, one, std::string(256, '\xff'), std::string(10000, 'x')}) {
        EXPECT_EQ(mine.secret(value), std::nullopt);
    }
}

}  // namespace
