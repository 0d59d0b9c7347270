#pragma once

#include <array>
#include <functional>
#include <string>

#include "core/TextArgs.h"
#include "ui/Popup.h"

namespace shanhe {

/// What the server made of a token in one attempt.
struct ForgeResult {
    explicit ForgeResult(ink::Value data = {}) : data(std::move(data)) {}

    int bonus() const { return data["bonus"].toInt(); }
    /// Nothing is left of the token.
    bool failed() const { return bonus() == 0; }
    /// Its level now; the former one after a failure.
    int lvl() const { return data["lvl"].toInt(data["oldlvl"].toInt()); }
    int attempts() const { return data["currentcnt"].toInt(); }
    bool isLastAttempt() const { return data["currentcnt"] == data["maxcnt"]; }
    /// No further attempt is possible.
    bool isOver() const;
    explicit operator bool() const { return data.has("bonus"); }
    /// As analytics name it.
    const char* name() const;
    /// Tells it with the text for its bonus: of a chain that may go on, or of one that is over.
    using Keys = std::array<const char*, 4>;
    std::string words(const Game& game, const Keys& open, const Keys& over) const;

    ink::Value data;
};

/// How the player leaves a result: goes on, takes the token back, or lets it lie.
enum class Choice { ok, cancel, hide };

/// A box that tells what became of a token. A tap anywhere but on its buttons hides it.
class OutcomeBox : public Popup {
 public:
    struct Look {
        std::string won, lost;  // titles
        int lvl = 0;            // of the token that is shown; 0 for none
        std::string words;
        bool success = true;
        bool takesBack = false;
    };

    OutcomeBox(Game& game, const Look& look, std::function<void(Choice)> chosen, ink::Size size = {467, 396});

 protected:
    void leave() override { choose(Choice::hide); }

 private:
    void choose(Choice choice);
    void showToken(int lvl);

    const std::function<void(Choice)> chosen_;
    bool isChosen_ = false;
};

}  // namespace shanhe
