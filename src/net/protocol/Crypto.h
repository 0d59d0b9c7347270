#pragma once

#include <memory>
#include <optional>
#include <string>
#include <string_view>

struct evp_pkey_st;

/// What client and servers agree on where a handshake says no more than "a key exchange" or "a 64-bit HMAC".
namespace shanhe::crypto {

std::string toBase64(std::string_view bytes);
/// Nothing for a text that isn't Base64 throughout.
std::optional<std::string> fromBase64(std::string_view text);

std::string randomBytes(std::size_t count);

/// One side of a Diffie-Hellman exchange in the 2048-bit group "ffdhe2048" (RFC 7919), with a random key of its own.
class KeyExchange {
 public:
    KeyExchange();

    /// The exchange value: 256 bytes, big-endian.
    std::string value() const;
    /// The SHA-256 digest of the shared number, which is padded to 256 bytes. Nothing for a value that no honest peer
    /// sends.
    std::optional<std::string> secret(std::string_view peerValue) const;

 private:
    std::shared_ptr<evp_pkey_st> key_;
};

/// SHA-256.
std::string hashKey(std::string_view text);
/// The first 8 bytes of HMAC-SHA-256.
std::string hmac64(std::string_view text, std::string_view secret);
/// Whether two digests are the same, in a time that doesn't tell where they differ.
bool sameDigest(std::string_view one, std::string_view other);

/// Triple DES with three keys in CBC mode, the last block filled up as in PKCS #7. Keys (24 bytes) and first vector (8)
/// are the HMAC-SHA-256 of "token" keyed with the secret: a secret serves for one login and so for one text only.
std::string encryptDes(std::string_view text, std::string_view secret);
std::optional<std::string> decryptDes(std::string_view bytes, std::string_view secret);

}  // namespace shanhe::crypto
