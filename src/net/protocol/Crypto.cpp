/*
 * Wraps OpenSSL so that keys, digests and texts pass as std::string with raw bytes; Base64 is a
 * separate step that the caller takes. A KeyExchange gives a value to send and turns the peer's
 * value into a 32-byte secret, which can then key `hmac64` and the DES functions. Failures are of
 * two kinds: `require` throws when the library fails, while an empty optional means that the input
 * can't be used.
 */
#include "net/protocol/Crypto.h"

#include <openssl/core_names.h>
#include <openssl/crypto.h>
#include <openssl/evp.h>
#include <openssl/hmac.h>
#include <openssl/rand.h>

#include <array>
#include <stdexcept>

namespace shanhe::crypto {
namespace {

const unsigned char* bytesOf(std::string_view text) {
    return reinterpret_cast<const unsigned char*>(text.data());
}
unsigned char* bytesOf(std::string& text) {
    return reinterpret_cast<unsigned char*>(text.data());
}

// OpenSSL reports some failures with a negative number, which would convert to true here. Results
// of such functions are compared with 1 before they are passed.
void require(bool success) {
    if (!success) throw std::runtime_error("the cryptography library failed");
}

std::string hmac256(std::string_view text, std::string_view secret) {
    std::string digest(32, '\0');
    // HMAC isn't told how big the buffer is: it must have room for the 32 bytes of SHA-256.
    require(HMAC(EVP_sha256(), secret.data(), static_cast<int>(secret.size()), bytesOf(text), text.size(),
                 bytesOf(digest), nullptr));
    return digest;
}

std::optional<std::string> des(std::string_view input, std::string_view secret, bool encrypt) {
    const auto keys = hmac256("token", secret);
    const std::unique_ptr<EVP_CIPHER_CTX, decltype(&EVP_CIPHER_CTX_free)> context(EVP_CIPHER_CTX_new(),
                                                                                  &EVP_CIPHER_CTX_free);
    // The digest's 32 bytes are used up exactly: 24 for the keys, and the 8 from offset 24 for the
    // first vector.
    require(EVP_CipherInit_ex(context.get(), EVP_des_ede3_cbc(), nullptr, bytesOf(std::string_view(keys)),
                              bytesOf(std::string_view(keys)) + 24, encrypt));
    // Padding adds 1 to 8 bytes: 13 bytes become 16, and 16 become 24. Decrypting may need room
    // for one block beyond the input, so 8 more serves both directions.
    std::string output(input.size() + 8, '\0');
    int size = 0;
    int rest = 0;
    require(EVP_CipherUpdate(context.get(), bytesOf(output), &size, bytesOf(input), static_cast<int>(input.size())));
    // When decrypting, a length that is no multiple of 8 or a padding that doesn't fit shows only
    // here. That is the input's fault, so nothing is thrown. A wrong secret mostly ends here too,
    // but not surely: its padding may fit by chance.
    if (!EVP_CipherFinal_ex(context.get(), bytesOf(output) + size, &rest)) return {};
    // Both calls write a part. For 13 bytes to encrypt, the update gives 8 and the final call
    // another 8.
    output.resize(static_cast<std::size_t>(size + rest));
    return output;
}

}  // namespace

std::string toBase64(std::string_view bytes) {
    // The extra byte is for the NUL that EVP_EncodeBlock writes at the end. 4 bytes need 9 here,
    // and the resize to the returned length leaves 8.
    std::string text((bytes.size() + 2) / 3 * 4 + 1, '\0');
    text.resize(
        static_cast<std::size_t>(EVP_EncodeBlock(bytesOf(text), bytesOf(bytes), static_cast<int>(bytes.size()))));
    return text;
}

std::optional<std::string> fromBase64(std::string_view text) {
    // For "QQ==" `end` is 1 and the padding 2. An empty text has no padding and gives empty bytes,
    // not nothing.
    const auto end = text.find_last_not_of('=');
    const auto padding = end == std::string_view::npos ? text.size() : text.size() - end - 1;
    if (text.size() % 4 != 0 || padding > 2 ||
        text.substr(0, text.size() - padding).find('=') != std::string_view::npos)
        return {};
    std::string bytes(text.size() / 4 * 3, '\0');
    // The library skips blanks at both ends, where none belong: the result is then too short.
    if (EVP_DecodeBlock(bytesOf(bytes), bytesOf(text), static_cast<int>(text.size())) != static_cast<int>(bytes.size()))
        return {};
    // The library decodes each "=" as if it stood for data, so "QQ==" gives 3 bytes, of which the
    // last 2 are cut off.
    bytes.resize(bytes.size() - padding);
    return bytes;
}

std::string randomBytes(std::size_t count) {
    std::string bytes(count, '\0');
    require(RAND_bytes(bytesOf(bytes), static_cast<int>(count)) == 1);
    return bytes;
}

KeyExchange::KeyExchange() {
    const std::unique_ptr<EVP_PKEY_CTX, decltype(&EVP_PKEY_CTX_free)> context(
        EVP_PKEY_CTX_new_from_name(nullptr, "DH", nullptr), &EVP_PKEY_CTX_free);
    std::string group = "ffdhe2048";
    // The parameters hold only pointers, so `group` must live until they are set. The size 0 lets
    // the library measure the name itself.
    const std::array parameters{OSSL_PARAM_construct_utf8_string(OSSL_PKEY_PARAM_GROUP_NAME, group.data(), 0),
                                OSSL_PARAM_construct_end()};
    EVP_PKEY* key = nullptr;
    require(context && EVP_PKEY_keygen_init(context.get()) == 1 &&
            EVP_PKEY_CTX_set_params(context.get(), parameters.data()) == 1 &&
            EVP_PKEY_generate(context.get(), &key) == 1);
    // Copies of a KeyExchange share this one key, which is freed with the last of them.
    key_ = {key, &EVP_PKEY_free};
}

std::string KeyExchange::value() const {
    unsigned char* bytes = nullptr;
    // The library allocates the buffer and leaves it to the caller, hence the OPENSSL_free once it
    // is copied.
    const auto size = EVP_PKEY_get1_encoded_public_key(key_.get(), &bytes);
    require(size > 0);
    std::string value(reinterpret_cast<char*>(bytes), size);
    OPENSSL_free(bytes);
    return value;
}

std::optional<std::string> KeyExchange::secret(std::string_view peerValue) const {
    const std::unique_ptr<EVP_PKEY, decltype(&EVP_PKEY_free)> peer(EVP_PKEY_new(), &EVP_PKEY_free);
    // The encoded value is a bare number without its group, so the group is taken over from the
    // own key first.
    require(EVP_PKEY_copy_parameters(peer.get(), key_.get()) == 1);
    if (EVP_PKEY_set1_encoded_public_key(peer.get(), bytesOf(peerValue), peerValue.size()) != 1) return {};

    const std::unique_ptr<EVP_PKEY_CTX, decltype(&EVP_PKEY_CTX_free)> context(EVP_PKEY_CTX_new(key_.get(), nullptr),
                                                                              &EVP_PKEY_CTX_free);
    // Without padding, a shared number with a leading zero byte would come out shorter than 256
    // bytes, and its digest would differ from that of a peer who pads.
    unsigned pad = 1;
    const std::array parameters{OSSL_PARAM_construct_uint(OSSL_EXCHANGE_PARAM_PAD, &pad), OSSL_PARAM_construct_end()};
    require(EVP_PKEY_derive_init_ex(context.get(), parameters.data()) == 1);
    std::string shared(256, '\0');
    auto size = shared.size();
    // Setting the peer also checks its value against the group. A bad one is the peer's fault and
    // gives nothing instead of an exception.
    if (EVP_PKEY_derive_set_peer(context.get(), peer.get()) != 1) return {};
    if (EVP_PKEY_derive(context.get(), bytesOf(shared), &size) != 1) return {};
    return hashKey(shared);
}

std::string hashKey(std::string_view text) {
    std::string digest(32, '\0');
    require(EVP_Digest(text.data(), text.size(), bytesOf(digest), nullptr, EVP_sha256(), nullptr) == 1);
    return digest;
}

std::string hmac64(std::string_view text, std::string_view secret) {
    return hmac256(text, secret).substr(0, 8);
}

bool sameDigest(std::string_view one, std::string_view other) {
    // The sizes come first because CRYPTO_memcmp reads the same number of bytes from both.
    return one.size() == other.size() && CRYPTO_memcmp(one.data(), other.data(), one.size()) == 0;
}

std::string encryptDes(std::string_view text, std::string_view secret) {
    // Encrypting pads a text of any length, so the empty result is not expected here; `value`
    // would throw on it.
    return des(text, secret, true).value();
}

std::optional<std::string> decryptDes(std::string_view bytes, std::string_view secret) {
    return des(bytes, secret, false);
}

}  // namespace shanhe::crypto
