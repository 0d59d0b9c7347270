#pragma once

#include <string>
#include <utility>

#include "base/Value.h"

namespace shanhe::server {

class Storage;

/// Who may play, kept in one file. Passwords are there only as salted hashes.
class Accounts {
 public:
    /// Throws for a damaged file without a copy.
    explicit Accounts(const Storage& storage);

    bool has(const std::string& name) const { return accounts_.has(ink::Value::Key(name)); }
    /// False for a name that is taken and when the account can't be stored.
    bool add(const std::string& name, const std::string& password) { return !has(name) && set(name, password); }
    /// Adds an account or gives it another password. False when that can't be stored.
    bool set(const std::string& name, const std::string& password);
    /// Takes the name of somebody who logs in without a password. False when that can't be stored.
    bool reserve(const std::string& name) { return keep(name, ink::Value::map()); }
    bool hasPassword(const std::string& name) const { return !accounts_[ink::Value::Key(name)].empty(); }
    bool check(const std::string& name, const std::string& password) const;

    /// What is to be stored when somebody leaves, name and content: with all that goes with him.
    std::pair<std::string, std::string> fileWithout(const std::string& name) const;
    /// Once that is stored.
    void forget(const std::string& name);

 private:
    bool keep(const std::string& name, ink::Value account);

    const Storage& storage_;
    ink::Value accounts_;
};

}  // namespace shanhe::server
