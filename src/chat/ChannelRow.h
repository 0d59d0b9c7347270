#pragma once

#include <cstdint>
#include <functional>
#include <string>

#include "ui/Layer.h"

namespace shanhe {

/// Where the player can talk: a public channel, or one other player.
struct ChatPlace {
    int channel = 1;
    /// The partner of a private conversation; 0 for public channels.
    std::int64_t uid = 0;
    std::string nickname{};

    bool sameAs(int otherChannel, std::int64_t otherUid) const { return channel == otherChannel && uid == otherUid; }
};

/// A row of the chat window's list of channels. One of a partner can be pushed out to the left, which is how his
/// conversation is deleted.
class ChannelRow : public ink::Fluent<ChannelRow, ink::Group> {
 public:
    static constexpr ink::Size kSize{164, 56};

    enum class Event { chosen, pushedOut };
    using Callback = std::function<void(Event, const ChatPlace&)>;

    explicit ChannelRow(Game& game);

    void show(const ChatPlace& place, bool shown, bool hot, Callback callback);

 private:
    void makeMovable(ink::Node& plate);
    void release(ink::Node& plate, bool byList);

    Game& game_;
    ChatPlace place_;
    Callback callback_;
    ink::Ref<ink::Node> dot_;
    float travel_ = 0;
};

}  // namespace shanhe
