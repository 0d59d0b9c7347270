#pragma once

#include <cstdint>
#include <vector>

#include "chat/ChannelRow.h"
#include "ui/Button.h"

namespace shanhe {

class EditField;

/// The line at the foot of the chat window: what the player writes, and the way of it to the server. Whom a line is for
/// is settled when the button is pressed, however long its judges take.
class ChatSender : public Layer {
 public:
    /// `lines` are those that the window shows.
    ChatSender(Game& game, const std::vector<ink::Value>& lines);

    /// Where the player talks from now on; nobody writes on the server's channel.
    void turnTo(const ChatPlace& place);

 private:
    void press();
    void countDown();
    void judge(std::string words, int price);
    void offerToWorld(const std::string& words, const ChatPlace& place, int price);
    void send(const std::string& words, const ChatPlace& place, int price);

    const std::vector<ink::Value>& lines_;
    ChatPlace place_;
    EditField& field_;
    Button& button_;
    ink::Group& price_;
    /// The server's second until which nothing may be said here.
    std::int64_t timeCD_ = 3;
    ink::Timer countdown_;
};

}  // namespace shanhe
