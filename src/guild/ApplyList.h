#pragma once

#include "guild/GuildListPopup.h"

namespace shanhe {

/// Who wants to join. It stays open while its reader approves and refuses.
class ApplyList : public GuildListPopup {
 public:
    /// `data` is the server's answer; `closed` runs when the reader has done.
    ApplyList(Game& game, const ink::Value& data, const ink::Value& guildId, std::function<void()> closed);

 private:
    void fill(ink::Group& cell, const ink::Value& applicant, int place) override;
    void answer(const char* request, ink::Value data);
    void refresh();

    const ink::Value guildId_;
};

}  // namespace shanhe
