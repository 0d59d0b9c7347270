#pragma once

#include "nodes/NineSlice.h"
#include "ui/SubLayers.h"

namespace shanhe {

/// A page of the army group's scene, beside its tabs. The scene opens it by name with the `data` of the reply that it
/// shows; there `mybpdata` is always the player's group and `role` his rank in it.
///
/// Its popups hang on `popupsOf(*this)`, over everything, and go with it. It asks the server for itself, and reports
/// "enter" when the group's first page is to come anew, "reenter" when the player no longer belongs to what he sees.
class GuildPage : public Layer {
 public:
    GuildPage(Game& game, const LayerArgs& args);
    /// `tabs` is the room that it leaves for them on the left.
    GuildPage(Game& game, const LayerArgs& args, ink::Size board, float tabs);

    static constexpr int kLeader = 10, kDeputy = 5, kMember = 0;
    static constexpr int kMostMembers = 20;
    static constexpr ink::Size kSize{770, 530};

 protected:
    const ink::Value& data() const { return args_.data; }
    const ink::Value& guild() const { return args_.data["mybpdata"]; }
    int role() const { return args_.data["role"].toInt(); }
    void report(std::string_view event) const { args_.report(event); }
    /// The question mark, with the rules behind it.
    void addHelp(const std::string& key, ink::Vec2 place);

    /// What the page stands on: its points begin at the lower left corner.
    ink::NineSlice& board;

 private:
    const LayerArgs args_;
};

/// Of what lies over the pages.
inline constexpr int kOverPages = 9;

/// Whether a popup hangs over the page.
bool hasPopups(const Screen& page);
/// Where the army group's scene and its pages hang their popups. The first one comes over what else is open there by
/// now.
ink::Node& popupsOf(const Screen& page);

/// Stands in the middle of a list that has no rows, and says why.
ink::Node& addEmptyNote(ink::Node& parent, ink::Vec2 place, const std::string& words);

}  // namespace shanhe
