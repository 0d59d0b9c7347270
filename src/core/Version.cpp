/*
 * Reads GameVersion out of version.json; a file that can't be read ends in the same warning as a
 * missing field.
 */
#include "core/Version.h"

#include "base/Log.h"
#include "base/Value.h"
#include "files/Files.h"

namespace shanhe {

std::string getCurVersion(const ink::Files& files) {
    std::string version = ink::parseJsonOr(files.read("version.json").value_or(""))["GameVersion"].text();
    if (version.empty()) ink::log::warning("version.json names no version");
    return version;
}

}  // namespace shanhe
