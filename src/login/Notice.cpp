/*
 * Turns the fetched records into notices in their given order, then drops the closing notice,
 * found by its exact title, on channels that hide it.
 */
#include "login/Notice.h"

#include <algorithm>

#include "core/Channel.h"

namespace shanhe {

std::vector<Notice> Notice::listFrom(const ink::Value& records, const Channel& channel) {
    std::vector<Notice> notices;
    records.each([&](const auto&, const ink::Value& record) {
        notices.push_back({record["title"].text(), record["content"].text()});
    });
    if (channel.hidesClosingNotice()) {
        const auto closing = std::ranges::find(notices, "关服公告", &Notice::title);
        // A second one of that title would stay.
        if (closing != notices.end()) notices.erase(closing);
    }
    return notices;
}

}  // namespace shanhe
