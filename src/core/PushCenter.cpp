/*
 * Keeps a list of listeners for each event name and calls them directly from pushEvent. The
 * entries are shared between that list and the copy that a running pushEvent walks. A removal
 * therefore takes an entry off the list and also marks it, so that a call under way skips it.
 */
#include "core/PushCenter.h"

#include <algorithm>
#include <stdexcept>

#include "base/Log.h"

namespace shanhe {

void PushCenter::addListener(std::string_view event, Listener listener, Tag tag) {
    if (!tag) throw std::invalid_argument("Tag must not be nil");
    Entries& entries = events_[std::string(event)];
    if (std::ranges::any_of(entries, [tag](const auto& entry) { return entry->tag == tag; })) return;
    entries.push_back(std::make_shared<Entry>(Entry{tag, std::move(listener)}));
}

void PushCenter::removeTag(Entries& entries, Tag tag) {
    // The assignment is intended: it marks the matching entry and yields true, which erases it.
    std::erase_if(entries, [tag](const auto& entry) { return entry->tag == tag && (entry->removed = true); });
}

void PushCenter::removeListenerByNameAndTag(std::string_view event, Tag tag) {
    if (const auto found = events_.find(event); found != events_.end()) removeTag(found->second, tag);
}

void PushCenter::removeListenersByTag(Tag tag) {
    for (auto& [event, entries] : events_) removeTag(entries, tag);
}

void PushCenter::pushEvent(std::string_view event, const ink::Value& payload) {
    const auto found = events_.find(event);
    if (found == events_.end()) return;
    // The copy lets listeners add and remove others meanwhile; one added now waits for the next
    // event.
    for (const Entries entries = found->second; const auto& entry : entries) {
        // An earlier listener may have ended this one's owner.
        if (!entry->removed) ink::guarded(ink::join("event ", event), [&] { entry->call(payload); });
    }
}

}  // namespace shanhe
