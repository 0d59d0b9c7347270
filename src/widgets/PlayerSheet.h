#pragma once

#include "player/Force.h"
#include "ui/Popup.h"

namespace shanhe {

class ForceItem;

/// Another player's lord and team.
class PlayerSheet : public Popup {
 public:
    /// What the server tells of him: `force.force` is his collection, `force.hero` his lord.
    PlayerSheet(Game& game, const ink::Value& uinfo, std::function<void()> closed = {});

 protected:
    /// `foot` is the room below for buttons.
    struct Line {
        const char* caption;
        std::string value;
    };
    PlayerSheet(Game& game, const ink::Value& hero, const Force& force, bool attacks, std::vector<Line> lines,
                std::function<void()> closed, float foot = 0);
    /// The lord's rank, his VIP level as far as it may be seen, and his server.
    static std::vector<Line> linesOf(Game& game, const ink::Value& hero, const std::string& rank);

    ForceItem* sheet_ = nullptr;
};

/// A player on the ladder: `dataPlayer` holds his lord in `force.hero` and his rank in `ttrank`.
class ShowEachPlayerInfoLayer : public PlayerSheet {
 public:
    ShowEachPlayerInfoLayer(Game& game, const ink::Value& dataPlayer, const Force& force, bool battack = false,
                            float foot = 0)
        : PlayerSheet(game, dataPlayer["force"]["hero"], force, battack,
                      linesOf(game, dataPlayer["force"]["hero"], dataPlayer["ttrank"].text()), {}, foot) {}

    /// The box; the ladder adds a button to it.
    ink::NineSlice& bg() { return box; }
    ForceItem& forceItem() { return *sheet_; }
};

}  // namespace shanhe
