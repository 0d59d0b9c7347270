#pragma once

#include <string>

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
    bool add(const std::string& name, const std::string& password);
    /// False when that can't be stored.
    bool remove(const std::string& name);
    bool check(const std::string& name, const std::string& password) const;

 private:
    bool keep(ink::Value accounts);

    const Storage& storage_;
    ink::Value accounts_;
};

}  // namespace shanhe::server
