/*
 * Turns the gate's records into entries and swaps the whole list at once, sorted by falling index.
 */
#include "core/ServerList.h"

#include <algorithm>

namespace shanhe {

ServerEntry ServerEntry::from(const ink::Value& record) {
    return {
        .index = record["index"].toInt(),
        .id = record["b"].text(),
        .name = record["name"].text(),
        .zone = record["qu"].toInt(),
        .state = record["s"].text(),
        .ip = record["ip"].text(),
        .port1 = record["port1"].toInt(),
        .port2 = record["port2"].toInt(),
    };
}

void ServerList::replace(const ink::Value& records) {
    // Pointers from getServerById lead into this vector, so none may be kept across a replace.
    entries_.clear();
    records.each([this](const auto&, const ink::Value& record) { entries_.push_back(ServerEntry::from(record)); });
    // Being stable, the sort leaves entries with equal indexes in the order in which the records
    // came.
    std::ranges::stable_sort(entries_, std::greater(), &ServerEntry::index);
}

const ServerEntry* ServerList::getServerById(std::string_view id) const {
    const auto found = std::ranges::find(entries_, id, &ServerEntry::id);
    return found == entries_.end() ? nullptr : &*found;
}

}  // namespace shanhe
