/*
 * Makes a change of several files one step by way of a journal: their contents first go together
 * into one file, then each to its own place, and the journal is removed last. A journal found at
 * construction or before a write is replayed. That can be repeated, as it holds whole contents.
 */
#include "server/Storage.h"

#include <filesystem>
#include <fstream>
#include <iterator>
#include <stdexcept>

#include "base/Log.h"
#include "base/Value.h"
#include "files/Files.h"

namespace shanhe::server {
namespace {

/// What several files are about to become.
constexpr char kUnfinished[] = "unfinished";

}  // namespace

Storage::Storage(const ink::Files& files) : files_(files) {
    constexpr char kProbe[] = "probe";
    const bool isWritable = finish() && files.write(kProbe, std::string(4096, ' '));
    std::error_code none;
    std::filesystem::remove(files.writable() / kProbe, none);
    if (!isWritable) throw std::runtime_error(ink::join("can't write to the folder ", files.writable().string()));
}

bool Storage::write(const std::map<std::string, std::string>& contents) const {
    // An older journal must be gone first, or its replay would later put old contents over these.
    if (!finish()) return false;
    if (contents.size() == 1) return files_.write(contents.begin()->first, contents.begin()->second);
    auto all = ink::Value::map();
    for (const auto& [name, content] : contents) all.set(name, content);
    if (!contents.empty() && !files_.write(kUnfinished, ink::toMessagePack(all))) return false;
    // From here on it is kept, whenever the files themselves can be written.
    finish();
    return true;
}

bool Storage::finish() const {
    std::ifstream file(files_.writable() / kUnfinished, std::ios::binary);
    if (!file) return true;
    bool isWritten = true;
    ink::parseMessagePack(std::string(std::istreambuf_iterator(file), {}))
        .each([&](const ink::Value::Key& name, const ink::Value& content) {
            // After the first failure the rest are skipped, and the journal stays for another try.
            isWritten = isWritten && files_.write(name.text(), content.str());
        });
    std::error_code failed;
    return isWritten && std::filesystem::remove(files_.writable() / kUnfinished, failed);
}

}  // namespace shanhe::server
