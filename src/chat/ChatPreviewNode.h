#pragma once

#include <string>
#include <vector>

#include "core/PushCenter.h"
#include "nodes/Label.h"
#include "nodes/TableView.h"
#include "ui/SubLayers.h"

namespace shanhe {

/// A strip with what is being said right now: the world's lines, the server's news and private ones. A tap opens the
/// chat window.
class ChatPreviewNode : public Layer {
 public:
    ChatPreviewNode(Game& game, const LayerArgs& args);

 private:
    void loadHistory();
    void onChatCast(const ink::Value& line);
    void showNewest();
    void showLine(ink::Group& row, const ink::Value& line);
    void openWindow();

    EventListener events_;
    std::vector<ink::Value> messages_;
    ink::TableView& list_;
    ink::Label& nothing_;
    ink::Ref<Layer> window_;
    /// The tap under way has opened what a line tells of.
    bool hasOpened_ = false;
};

}  // namespace shanhe
