/*
 * Keeps the accounts as one JSON table from name to salt and hash, both in Base64, and checks
 * passwords with scrypt. The table is read when the object is made and lives in memory after that.
 * A new or changed account goes through keep(), which writes the whole file before memory takes it
 * over. Removing somebody takes two steps: what fileWithout() gives has to be stored before
 * forget() drops him.
 */
#include "server/kept/Accounts.h"

#include <openssl/evp.h>

#include <stdexcept>

#include "base/Log.h"
#include "net/protocol/Crypto.h"
#include "server/kept/Storage.h"

namespace shanhe::server {
namespace {

constexpr char kFile[] = "accounts.json";

std::string hash(const std::string& password, const std::string& salt) {
    // These numbers aren't stored with the hash, so another cost, block or parallel value makes
    // the passwords kept so far fail. Scrypt needs about 128 * 16384 * 8 bytes, 16 MiB, which is
    // within the 64 MiB allowed.
    constexpr std::uint64_t kCost = 1 << 14, kBlock = 8, kParallel = 1, kMemory = 64 << 20;
    std::string key(32, '\0');
    if (EVP_PBE_scrypt(password.data(), password.size(), reinterpret_cast<const unsigned char*>(salt.data()),
                       salt.size(), kCost, kBlock, kParallel, kMemory, reinterpret_cast<unsigned char*>(key.data()),
                       key.size()) != 1) {
        throw std::runtime_error("a password can't be hashed");
    }
    return key;
}

std::pair<std::string, std::string> fileOf(const ink::Value& accounts) {
    return {kFile, ink::toJson(accounts, 1)};
}

}  // namespace

Accounts::Accounts(const Storage& storage) : storage_(storage), accounts_(ink::Value::map()) {
    const auto take = [this](const ink::Value& stored) {
        if (!stored.isTable()) throw std::runtime_error("no accounts");
        accounts_ = stored;
    };
    // Without them, whoever registers a name next would play its player.
    if (storage.has(kFile) && !storage.read(kFile, take))
        throw std::runtime_error(ink::join(kFile, " is damaged: mend it, or nobody can log in"));
}

bool Accounts::set(const std::string& name, const std::string& password) {
    const auto salt = crypto::randomBytes(16);
    return keep(name,
                ink::Value::map({{"salt", crypto::toBase64(salt)}, {"hash", crypto::toBase64(hash(password, salt))}}));
}

bool Accounts::keep(const std::string& name, ink::Value account) {
    auto more = accounts_;
    more.set(name, std::move(account));
    // When this fails, accounts_ stays as it was.
    if (!storage_.write({fileOf(more)})) return false;
    accounts_ = std::move(more);
    return true;
}

std::pair<std::string, std::string> Accounts::fileWithout(const std::string& name) const {
    auto rest = accounts_;
    rest.remove(name);
    return fileOf(rest);
}

void Accounts::forget(const std::string& name) {
    accounts_.remove(name);
    // He is in there, too, and nobody needs it: what is kept now is sound.
    storage_.removeDamaged(kFile);
}

bool Accounts::check(const std::string& name, const std::string& password) const {
    const auto& account = accounts_[ink::Value::Key(name)];
    const auto salt = crypto::fromBase64(account["salt"].str());
    const auto known = crypto::fromBase64(account["hash"].str());
    // A reserved name has an empty account, so no password fits it. The tests for salt and hash
    // come first and spare the costly hashing.
    return salt && known && !known->empty() && crypto::sameDigest(*known, hash(password, *salt));
}

}  // namespace shanhe::server
