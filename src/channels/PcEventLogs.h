#pragma once

#include <cstdint>
#include <string>

#include "channels/Surroundings.h"

namespace shanhe {

/// What two PC game platforms want to know of their players, as the query of a web address. Each function does nothing
/// on another platform's channel; a log that gets lost is lost.
class PcEventLogs {
 public:
    explicit PcEventLogs(const Surroundings& around) : around_(around) {}

    void sendLoginEventLogToDrovik() { sendVisit("login"); }
    void sendLogoutEventLogToDrovik() { sendVisit("logout"); }
    void sendCreateRoleEventLogToDrovik();
    void sendPlayerEventLogToDrovik();
    /// `data` holds the line's `type` and its `content`.
    void sendChatEventLogToDrovik(std::int64_t touid, const ink::Value& data);

    void sendLoginEventLogToQihoopc();
    void sendCreateRoleEventLogToQihoopc();

    /// Whether a log is still on its way.
    bool isSending() const { return open_ > 0; }

 private:
    void sendVisit(const char* interface);
    void sendEventLogToDrovikBase(ink::Value data);
    void sendEventLogToQihoopc(ink::Value data);
    void get(const std::string& address, ink::HttpClient::Done done = {});

    bool isDrovik() const;
    std::string address() const;
    std::string server() const;

    const Surroundings& around_;
    int open_ = 0;
};

}  // namespace shanhe
