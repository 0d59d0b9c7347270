/*
 * Encrypts a text with AES-256-GCM and gives it back as hex digits of nonce, tag and ciphertext,
 * in that order. `open` cuts the data at the same places and returns the text only when the tag
 * matches. Both read the key file anew on each call; `seal` makes a key when none can be read,
 * while `open` then gives nothing. A change to the layout or to the sizes makes texts that are
 * already stored unreadable.
 */
#include "player/Credentials.h"

#include <fcntl.h>
#include <openssl/evp.h>
#include <openssl/rand.h>
#include <sys/stat.h>
#include <unistd.h>

#include <array>
#include <fstream>
#include <iterator>
#include <memory>

#include "base/Log.h"
#include "core/Numbers.h"
#include "core/Words.h"

namespace shanhe {
namespace {

// AES-256 takes 32 bytes of key. 12 bytes is the nonce length that GCM uses by default in OpenSSL,
// so no call sets it; another size would need one.
constexpr std::size_t kKeySize = 32;
constexpr std::size_t kNonceSize = 12;
constexpr std::size_t kTagSize = 16;

using Cipher = std::unique_ptr<EVP_CIPHER_CTX, void (*)(EVP_CIPHER_CTX*)>;

Cipher cipher() {
    return {EVP_CIPHER_CTX_new(), EVP_CIPHER_CTX_free};
}

unsigned char* bytes(std::string& text) {
    return reinterpret_cast<unsigned char*>(text.data());
}
const unsigned char* bytes(std::string_view text) {
    return reinterpret_cast<const unsigned char*>(text.data());
}

// Knows lower-case digits only, which is how `seal` writes them; an upper-case digit or an odd
// length gives nothing. "4f" becomes 4 << 4 | 15 = 79.
std::optional<std::string> fromHex(std::string_view text) {
    static constexpr std::string_view digits = "0123456789abcdef";
    if (text.size() % 2 != 0) return {};
    std::string data;
    for (std::size_t i = 0; i < text.size(); i += 2) {
        const auto high = digits.find(text[i]);
        const auto low = digits.find(text[i + 1]);
        if (high == digits.npos || low == digits.npos) return {};
        data += static_cast<char>(high << 4 | low);
    }
    return data;
}

}  // namespace

std::optional<std::string> Credentials::seal(std::string_view credential) const {
    auto secret = key();
    // A key file of the wrong length also counts as no key and is replaced here.
    if (!secret) secret = newKey();
    std::string nonce(kNonceSize, '\0');
    // A fresh nonce for each call: GCM loses its protection when one key meets the same nonce
    // twice. The same credential therefore gives a different text each time.
    if (!secret || RAND_bytes(bytes(nonce), kNonceSize) != 1) return {};

    // GCM adds no padding, so the ciphertext is as long as the credential.
    std::string hidden(credential.size(), '\0');
    std::string tag(kTagSize, '\0');
    const int length = static_cast<int>(credential.size());
    int size = 0;
    const auto context = cipher();
    // The order is fixed: the tag exists only once the final step has run. The first failure skips
    // the rest.
    const bool sealed =
        EVP_EncryptInit_ex(context.get(), EVP_aes_256_gcm(), nullptr, bytes(*secret), bytes(nonce)) == 1 &&
        EVP_EncryptUpdate(context.get(), bytes(hidden), &size, bytes(credential), length) == 1 &&
        EVP_EncryptFinal_ex(context.get(), bytes(hidden) + size, &size) == 1 &&
        EVP_CIPHER_CTX_ctrl(context.get(), EVP_CTRL_GCM_GET_TAG, kTagSize, tag.data()) == 1;
    if (!sealed) return {};
    // A credential of 10 bytes makes 12 + 16 + 10 = 38 bytes, or 76 digits.
    return lower(HexDumpString(nonce + tag + hidden));
}

std::optional<std::string> Credentials::open(std::string_view sealed) const {
    const auto secret = key();
    const auto data = fromHex(sealed);
    // With fewer than 28 bytes the cuts below would throw. Exactly 28 is valid: a sealed empty
    // text.
    if (!secret || !data || data->size() < kNonceSize + kTagSize) return {};

    const auto nonce = data->substr(0, kNonceSize);
    auto tag = data->substr(kNonceSize, kTagSize);
    const auto hidden = data->substr(kNonceSize + kTagSize);
    std::string credential(hidden.size(), '\0');
    const int length = static_cast<int>(hidden.size());
    int size = 0;
    const auto context = cipher();
    // The update already writes plain text before anything is verified. Only the final step
    // compares the tag, which must be set before it, so `credential` may not leave this method
    // unless the whole chain succeeds.
    const bool genuine =
        EVP_DecryptInit_ex(context.get(), EVP_aes_256_gcm(), nullptr, bytes(*secret), bytes(nonce)) == 1 &&
        EVP_DecryptUpdate(context.get(), bytes(credential), &size, bytes(hidden), length) == 1 &&
        EVP_CIPHER_CTX_ctrl(context.get(), EVP_CTRL_GCM_SET_TAG, kTagSize, tag.data()) == 1 &&
        EVP_DecryptFinal_ex(context.get(), bytes(credential) + size, &size) == 1;
    if (!genuine) return {};
    return credential;
}

std::optional<std::string> Credentials::key() const {
    std::ifstream file(keyFile_, std::ios::binary);
    std::string secret(kKeySize, '\0');
    // The file must hold exactly 32 bytes: the read fails on a shorter one, the peek finds more in
    // a longer one.
    if (!file.read(secret.data(), kKeySize) || file.peek() != std::ifstream::traits_type::eof()) return {};
    return secret;
}

std::optional<std::string> Credentials::newKey() const {
    std::string secret(kKeySize, '\0');
    if (RAND_bytes(bytes(secret), kKeySize) != 1) return {};
    // Written beside its place first: a key cut short by a kill would be one that opens nothing.
    auto fresh = keyFile_;
    fresh += ".new";
    std::error_code failed;
    // A leftover of an interrupted attempt would make O_EXCL fail below.
    std::filesystem::remove(fresh, failed);
    // The permissions are given at creation, so at no moment can other users read the key.
    const int file = ::open(fresh.c_str(), O_WRONLY | O_CREAT | O_EXCL, S_IRUSR | S_IWUSR);
    // A short write counts as a failure. The sync comes before the rename, so that the final name
    // doesn't point to content that hasn't reached the disk.
    const bool written = file >= 0 && ::write(file, secret.data(), kKeySize) == std::ssize(secret) && fsync(file) == 0;
    if (file >= 0) close(file);
    // Success clears `failed`, so an error left by the removal above doesn't count.
    if (written) std::filesystem::rename(fresh, keyFile_, failed);
    if (written && !failed) return secret;
    ink::log::error("The key ", keyFile_, " can't be written: the account's credential is not saved.");
    return {};
}

}  // namespace shanhe
