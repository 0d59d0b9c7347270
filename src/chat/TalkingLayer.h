#pragma once

#include <vector>

#include "chat/ChannelRow.h"
#include "chat/TalkNode.h"
#include "core/PushCenter.h"
#include "nodes/TableView.h"
#include "ui/Popup.h"

namespace shanhe {

class ChatSender;

/// The chat window: the channels and the player's partners on the left, what was said on the right. A line of his own
/// appears when the server tells it to everybody.
///
/// It opens on the channel `index`; for a private conversation `data` names the partner as `uid` and `nickname`.
class TalkingLayer : public Popup {
 public:
    TalkingLayer(Game& game, const LayerArgs& args);

 private:
    void listPlaces();
    void onChatCast(const ink::Value& line);
    void turnTo(const ChatPlace& place);
    void reloadChat();
    void showNewest();
    void onChannel(ChannelRow::Event event, const ChatPlace& place);
    void onLine(TalkNode::Event event, const ink::Value& line);
    /// The key of a place's red dot.
    std::string dotOf(const ChatPlace& place) const;

    EventListener events_;
    std::vector<ChatPlace> places_;
    ChatPlace shown_;
    std::vector<ink::Value> lines_;
    ink::TableView& channels_;
    ink::TableView& talk_;
    /// Shown while nobody has spoken.
    ink::Group& nothing_;
    ChatSender& sender_;
};

}  // namespace shanhe
