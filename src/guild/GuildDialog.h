#pragma once

#include <functional>
#include <memory>
#include <string>
#include <vector>

#include "guild/GuildField.h"
#include "ui/Button.h"
#include "ui/Popup.h"

namespace shanhe {

/// Founds a group, or changes what its leader may change. What was typed stays until the server has taken it.
class GuildDialog : public Popup {
 public:
    /// `guild` is nil for a new one. `icon` is the emblem that was picked before, and remembers the next one.
    GuildDialog(Game& game, const ink::Value& guild, std::function<void()> done, std::shared_ptr<int> icon = {});

 private:
    void layOut();
    GuildField& addField(const char* caption, float y, int longest, float width = 400);
    void showEmblem();
    void pickEmblem();
    void tick(bool on);
    void confirm();
    /// Has the words judged, one after the other, and goes on when all may be read.
    void judge(std::vector<std::string> words, std::function<void()> accepted);
    void send();
    bool isNew() const { return guild_.isNil(); }

    const ink::Value guild_;
    const std::function<void()> done_;
    const std::shared_ptr<int> icon_;
    ink::Ref<ink::Node> emblem_;
    ink::Ref<GuildField> name_, notice_, level_;
    ink::Ref<Button> join_;
    bool joins_ = false;
    bool judging_ = false;
};

}  // namespace shanhe
