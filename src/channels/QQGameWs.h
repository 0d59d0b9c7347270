#pragma once

#include <memory>
#include <string>
#include <string_view>

#include "channels/DesktopHost.h"
#include "net/WebSocketClient.h"

namespace shanhe {

/// The link to the launcher of the QQ game hall on this machine, which hides, shows and raises the game's window.
class QQGameWs {
 public:
    QQGameWs(ink::NetLoop& loop, DesktopHost& desktop) : loop_(loop), desktop_(desktop) {}

    /// Does nothing while there is a link.
    void init(int port, const std::string& id);
    void sendString(const std::string& text);

 private:
    void obey(std::string_view message);

    ink::NetLoop& loop_;
    DesktopHost& desktop_;
    std::unique_ptr<ink::WebSocketClient> socket_;
    std::unique_ptr<PcPlatform> window_;
};

}  // namespace shanhe
