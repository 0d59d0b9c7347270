/*
 * Keeps names with salted scrypt hashes in one JSON file, which is read whole at the start. Each
 * change is made on a copy, written out and only then taken over, so a failed write leaves the
 * accounts in memory as they were.
 */
#include "server/Accounts.h"

#include <openssl/evp.h>

#include <filesystem>
#include <fstream>
#include <iterator>
#include <stdexcept>

#include "files/Files.h"
#include "net/protocol/Crypto.h"

namespace shanhe::server {
namespace {

constexpr char kFile[] = "accounts.json";

std::string hash(const std::string& password, const std::string& salt) {
    // This cost and block size need about 128 * 16384 * 8 bytes, or 16 MiB; kMemory is the limit
    // above which the call fails. None of these values is stored with an account, so changing one,
    // or the key length, makes every existing password fail.
    constexpr std::uint64_t kCost = 1 << 14, kBlock = 8, kParallel = 1, kMemory = 64 << 20;
    std::string key(32, '\0');
    if (EVP_PBE_scrypt(password.data(), password.size(), reinterpret_cast<const unsigned char*>(salt.data()),
                       salt.size(), kCost, kBlock, kParallel, kMemory, reinterpret_cast<unsigned char*>(key.data()),
                       key.size()) != 1) {
        throw std::runtime_error("a password can't be hashed");
    }
    return key;
}

}  // namespace

Accounts::Accounts(const ink::Files& files) : files_(files), accounts_(ink::Value::map()) {
    // Nobody else on this machine has to see who plays, or try passwords against the hashes.
    std::error_code ignored;
    std::filesystem::permissions(files.writable(), std::filesystem::perms::owner_all, ignored);
    // Without a file, as at the first start, the map stays empty.
    std::ifstream file(files.writable() / kFile, std::ios::binary);
    // A damaged file stops the server here, before the next registration would replace it.
    if (file) accounts_ = ink::parseJson(std::string(std::istreambuf_iterator(file), {}));
}

bool Accounts::add(const std::string& name, const std::string& password) {
    if (has(name)) return false;
    // Each account has a salt of its own, so equal passwords don't show as equal hashes.
    const auto salt = crypto::randomBytes(16);
    auto more = accounts_;
    more.set(name,
             ink::Value::map({{"salt", crypto::toBase64(salt)}, {"hash", crypto::toBase64(hash(password, salt))}}));
    if (!files_.write(kFile, ink::toJson(more, 1))) return false;
    accounts_ = std::move(more);
    return true;
}

// The result tells whether the file was written, not whether the name was there.
bool Accounts::remove(const std::string& name) {
    auto rest = accounts_;
    rest.remove(name);
    if (!files_.write(kFile, ink::toJson(rest, 1))) return false;
    accounts_ = std::move(rest);
    return true;
}

bool Accounts::check(const std::string& name, const std::string& password) const {
    const auto& account = accounts_[ink::Value::Key(name)];
    const auto salt = crypto::fromBase64(account["salt"].str());
    const auto known = crypto::fromBase64(account["hash"].str());
    // The order matters: both values may be read only once both have been decoded, and an empty
    // hash is refused before the costly hashing starts.
    return salt && known && !known->empty() && crypto::sameDigest(*known, hash(password, *salt));
}

}  // namespace shanhe::server
