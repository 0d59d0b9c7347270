#include "server/kept/Storage.h"

#include <filesystem>
#include <stdexcept>

#include "base/Log.h"
#include "files/Files.h"

namespace shanhe::server {
namespace fs = std::filesystem;
namespace {

/// What several files are about to become.
constexpr char kUnfinished[] = "unfinished";
constexpr char kDamaged[] = ".damaged";

std::string copyOf(const std::string& name) {
    return name + ".copy";
}

/// Whether a file can be used; the log says why not.
bool isSound(const fs::path& file, const std::function<void()>& use) {
    try {
        return use(), true;
    } catch (const std::exception& error) {
        return ink::log::warning(file.string(), " is damaged: ", error.what()), false;
    }
}

}  // namespace

Storage::Storage(const ink::Files& files) : files_(files) {
    constexpr char kProbe[] = "probe";
    // Nobody else on this machine has to see who plays, or try passwords against the hashes.
    std::error_code none;
    fs::permissions(files.writable(), fs::perms::owner_all, none);
    const bool isWritable = finish() && files.write(kProbe, std::string(4096, ' '));
    fs::remove(files.writable() / kProbe, none);
    if (!isWritable) throw std::runtime_error(ink::join("can't write to the folder ", files.writable().string()));
}

bool Storage::write(const std::map<std::string, std::string>& contents) const {
    if (!finish()) return false;
    if (contents.size() == 1) return keep(contents.begin()->first, contents.begin()->second);
    auto all = ink::Value::map();
    for (const auto& [name, content] : contents) all.set(name, content);
    if (!contents.empty() && !files_.write(kUnfinished, ink::toMessagePack(all))) return false;
    // From here on it is kept, whenever the files themselves can be written.
    finish();
    return true;
}

bool Storage::finish() const {
    const fs::path path = files_.writable() / kUnfinished;
    std::error_code failed;
    if (!fs::exists(path, failed)) return true;
    const auto content = ink::contentOf(path);
    // It may well be whole, and some of its files written: out of file descriptors nothing can be read.
    if (!content) return false;
    ink::Value all;
    if (!isSound(path, [&] { all = ink::parseMessagePack(*content); })) {
        // It never came to be, so none of its files has been touched.
        setAside(kUnfinished);
        return !fs::exists(path, failed);
    }
    bool isWritten = true;
    all.each([&](const ink::Value::Key& name, const ink::Value& content) {
        isWritten = isWritten && keep(name.text(), content.str());
    });
    if (!isWritten || !fs::remove(path, failed)) return false;
    // After a power cut it would be back, and undo what has been written since.
    ink::writeThrough(files_.writable());
    return true;
}

bool Storage::keep(const std::string& name, const std::string& content) const {
    if (!files_.write(name, content)) return false;
    copy(name);
    return true;
}

void Storage::copy(const std::string& name) const {
    const fs::path copy = files_.writable() / copyOf(name), fresh = copy.string() + ".new";
    std::error_code failed;
    fs::copy_file(files_.writable() / name, fresh, fs::copy_options::overwrite_existing, failed);
    if (!failed) fs::rename(fresh, copy, failed);
    // None is better than an old one.
    if (failed) fs::remove(copy, failed);
}

bool Storage::has(const std::string& name) const {
    return fs::exists(files_.writable() / name) || fs::exists(files_.writable() / copyOf(name));
}

std::vector<std::string> Storage::list(const std::string& folder) const {
    std::vector<std::string> names;
    const auto nameOf = [this](const fs::path& file) {
        return file.lexically_relative(files_.writable()).generic_string();
    };
    std::error_code none;
    for (const auto& entry : fs::recursive_directory_iterator(files_.writable() / folder, none)) {
        fs::path file = entry.path();
        // A damaged one may have left its copy alone.
        if (file.extension() == ".copy" && !fs::exists(file.replace_extension())) names.push_back(nameOf(file));
        if (entry.path().extension() == ".json") names.push_back(nameOf(file));
    }
    return names;
}

bool Storage::read(const std::string& name, const std::function<void(const ink::Value&)>& take) const {
    const fs::path path = files_.writable() / name, spare = files_.writable() / copyOf(name);
    const std::string content = ink::contentOf(path).value_or(""), copied = ink::contentOf(spare).value_or("");
    const auto isGood = [&](const fs::path& file, const std::string& json) {
        return isSound(file, [&] { take(ink::parseJson(json)); });
    };
    if (isGood(path, content)) {
        // What an older server left has none, and a power cut may have taken it.
        if (copied != content) copy(name);
        return true;
    }
    if (copied.empty() || !isGood(spare, copied)) {
        ink::log::error("there is no sound copy of ", path.string());
        return false;
    }
    setAside(name);
    ink::log::warning("its copy takes its place, and nothing is lost");
    files_.write(name, copied);
    return true;
}

void Storage::setAside(const std::string& name) const {
    const fs::path path = files_.writable() / name;
    fs::path aside = path.string() + kDamaged;
    for (int number = 2; fs::exists(aside); ++number) aside = ink::join(path.string(), kDamaged, '-', number);
    std::error_code failed;
    fs::rename(path, aside, failed);
    if (!failed) ink::log::warning("what is left of ", path.string(), " lies in ", aside.filename().string());
}

bool Storage::isSetAside(const std::string& name) const {
    return fs::exists(files_.writable() / (name + kDamaged));
}

void Storage::remove(const std::string& name) const {
    std::error_code none;
    for (const std::string& file : {name, copyOf(name)}) {
        for (const char* draft : {"", ".new"}) fs::remove(files_.writable() / (file + draft), none);
    }
    removeDamaged(name);
}

void Storage::removeDamaged(const std::string& name) const {
    const fs::path path = files_.writable() / (name + kDamaged);
    const std::string first = path.filename().string();
    std::vector<fs::path> found;
    std::error_code none;
    for (const auto& entry : fs::directory_iterator(path.parent_path(), none)) {
        // Another player's file may begin the same.
        const std::string file = entry.path().filename().string();
        if (file.starts_with(first) && file.find_first_not_of("-0123456789", first.size()) == file.npos)
            found.push_back(entry.path());
    }
    for (const fs::path& file : found) fs::remove(file, none);
}

}  // namespace shanhe::server
