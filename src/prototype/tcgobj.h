#pragma once

#include <set>

#include "base/Value.h"
#include "core/PushCenter.h"
#include "nodes/Fluent.h"
#include "prototype/tcgstep.h"

namespace shanhe {

struct Game;
class tcgfightlayer;

/// What the board is made of. Objects that connect talk over one channel, and each plays timelines on itself.
class tcgobj : public ink::Fluent<tcgobj> {
 public:
    /// A layer is as large as the screen.
    enum class Built { node, layer };
    explicit tcgobj(Game& game, Built built = Built::node);

    void setFightLayer(tcgfightlayer& layer) { m_fightlayer = &layer; }

    /// From now on the object hears the channel, until it is removed.
    void connect();
    void disconnect() { channel_.offAll(); }
    /// To every connected object at once, this one among them.
    void send(ink::Value payload);

    /// Plays tracks side by side and tells `onAllActionComplete` when the last has ended. A step of an unknown kind
    /// throws; the tracks before it play on.
    void runTimeLine(const tcgtimeline& timeline);
    bool isPlaying() const { return !m_timeline.empty(); }

 protected:
    virtual void onMsg(const ink::Value& /*payload*/) {}
    virtual void onAllActionComplete() {}
    virtual void buildmsg(const tcgstep& /*step*/) {}

    std::optional<ink::Action> buildact(const tcgstep& step, const tcgtrack& track);
    /// Starts an animation, or calls what a FUNC step names.
    void buildcustomact(const tcgstep& step);

    Game& game;
    double m_speed = 1;
    /// The place that the object belongs to, as the player sees the board.
    int m_pos = 0;
    tcgfightlayer* m_fightlayer = nullptr;

 private:
    /// The numbers of the tracks that play.
    std::set<std::size_t> m_timeline;
    EventListener channel_;
};

}  // namespace shanhe
