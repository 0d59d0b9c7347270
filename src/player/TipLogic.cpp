/*
 * Holds the keys in a sorted map, each marked as lasting or not, and builds them from parts.
 * Questions and removals by beginning go through joined() and beginningWith(). insert() and
 * remove() raise the change flag, while setval(), clear() and thus init() leave it alone.
 */
#include "player/TipLogic.h"

#include <sstream>
#include <utility>

namespace shanhe {

void TipLogic::remove(const std::string& key) {
    keys_.erase(key);
    changed_ = true;
}

void TipLogic::insert(const std::string& key, bool persistent) {
    keys_[key] = persistent;
    changed_ = true;
}

std::string TipLogic::getdata() const {
    std::string text;
    for (const auto& [key, persistent] : keys_) {
        if (persistent) text += (text.empty() ? "" : "-") + key;
    }
    return text;
}

void TipLogic::init(std::string text) {
    clear();
    std::erase(text, ' ');
    std::istringstream parts(text);
    for (std::string key; std::getline(parts, key, '-');) setval(key);
}

std::string TipLogic::joined(const std::vector<Part>& parts) {
    std::string key;
    for (bool first = true; const auto& part : parts) {
        // The parts "H", nothing, 5 give "H"; what follows the gap is ignored.
        if (!part.text()) break;
        if (!std::exchange(first, false)) key += ':';
        key += *part.text();
    }
    return key;
}

std::vector<std::string> TipLogic::beginningWith(const std::string& text) const {
    std::vector<std::string> found;
    // In sorted order, keys with the same beginning stand together, so the walk can stop at the
    // first that differs.
    for (auto key = keys_.lower_bound(text); key != keys_.end() && key->first.starts_with(text); ++key) {
        // Copies, so that easyremovePattern() can erase from the map while it walks the result.
        found.push_back(key->first);
    }
    return found;
}

}  // namespace shanhe
