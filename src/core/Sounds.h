#pragma once

#include <string>
#include <string_view>

#include "base/Value.h"

namespace ink {
class Files;
}

namespace shanhe {

/// Which file sounds for what, from sounds.json. An unknown key gives no file and one line in the log.
class Sounds {
 public:
    explicit Sounds(const ink::Files& files);

    /// Of the interface: "Click", "TanChuang" for popups, "QieHuan" for another page.
    std::string sfx(std::string_view key) const { return file("GAME_SFX", key); }
    std::string music(std::string_view key) const { return file("GAME_MUSIC", key); }
    std::string fight(std::string_view key) const { return file("GAME_SFX_FIGHT", key); }
    /// The tutorial's voices; empty for those not yet recorded, and for lines that nobody speaks.
    std::string teach(std::string_view key) const { return key.empty() ? "" : file("GAME_SFX_TEACH", key); }
    /// What a card says when it enters the field; empty for the silent ones.
    std::string enterVoice(int cardId) const;

 private:
    std::string file(std::string_view table, std::string_view key) const;

    ink::Value tables_;
};

}  // namespace shanhe
