/*
 * Keeps settings as a map in memory, read once from a JSON file in the writable folder and written
 * back whole at each change.
 */
#include "files/UserSettings.h"

#include "base/Log.h"

namespace ink {

UserSettings::UserSettings(const Files& files, std::string file)
    : files_(files), file_(std::move(file)), values_(Value::map()) {
    const auto stored = contentOf(files.writable() / file_);
    if (!stored) return;
    // JSON that parses to something other than a map, such as a list, is dropped too, leaving the
    // empty map.
    if (Value values = parseJsonOr(*stored); values.isMap()) {
        values_ = std::move(values);
    } else {
        log::warning(file_, " is damaged; its settings start afresh");
    }
}

bool UserSettings::flag(std::string_view key, bool otherwise) const {
    const Value& value = values_[key];
    return value.isBool() ? static_cast<bool>(value) : otherwise;
}

void UserSettings::set(std::string_view key, Value value) {
    if (values_[key] == value) return;
    values_.set(key, std::move(value));
    files_.write(file_, toJson(values_, 2));
}

}  // namespace ink
