#pragma once

#include "battle/playback/Board.h"
#include "ui/Layer.h"

namespace shanhe {

class FightingScene;

/// A lord with his skills and what his team wears. The next touch takes it away.
class HeroDetail : public Layer {
 public:
    HeroDetail(FightingScene& fight, int chair);

 private:
    void addWords(const FightingScene& fight, int chair);
    void addSkills(const Lord& hero);
    void addEquips(const Force& force);
    void addSuit(const Force& force);
    ink::Label& addLine(const std::string& words, float size, ink::Vec2 at, float width);
    ink::Node& addRow(float y);
    void leaveEmpty(ink::Node& row, const char* words);
    void describe(ink::Node& row, const std::string& heading, const std::string& name, const std::string& effect);

    ink::Node& frame_;
    /// The board takes no touches while this is open.
    const Done held_;
};

}  // namespace shanhe
