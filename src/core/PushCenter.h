#pragma once

#include <functional>
#include <map>
#include <memory>
#include <string>
#include <string_view>
#include <vector>

#include "base/Value.h"

namespace shanhe {

/// Carries news between parts that don't know each other. Events arrive at once, in the order in which the listeners
/// came; one that fails is logged and the others still hear.
class PushCenter {
 public:
    using Listener = std::function<void(const ink::Value&)>;
    /// Tells owners apart: the address of the scene or service that listens. Most use EventListener, which brings its
    /// own.
    using Tag = const void*;

    /// A tag's second listener for the same event is ignored. Throws "Tag must not be nil" without a tag.
    void addListener(std::string_view event, Listener listener, Tag tag);
    void removeListenerByNameAndTag(std::string_view event, Tag tag);
    void removeListenersByTag(Tag tag);

    /// Reaches those who listened when the call began and still do when their turn comes.
    void pushEvent(std::string_view event, const ink::Value& payload = {});

 private:
    struct Entry {
        Tag tag;
        Listener call;
        bool removed = false;
    };
    using Entries = std::vector<std::shared_ptr<Entry>>;

    static void removeTag(Entries& entries, Tag tag);

    std::map<std::string, Entries, std::less<>> events_;
};

/// One owner's place on the bus: as a member it ends every registration together with its owner.
class EventListener {
 public:
    explicit EventListener(PushCenter& bus) : bus_(bus) {}
    ~EventListener() { bus_.removeListenersByTag(this); }
    EventListener(const EventListener&) = delete;
    EventListener& operator=(const EventListener&) = delete;

    EventListener& on(std::string_view event, PushCenter::Listener listener) {
        bus_.addListener(event, std::move(listener), this);
        return *this;
    }
    void off(std::string_view event) { bus_.removeListenerByNameAndTag(event, this); }
    void offAll() { bus_.removeListenersByTag(this); }

 private:
    PushCenter& bus_;
};

}  // namespace shanhe
