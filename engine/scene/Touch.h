#pragma once

#include <functional>
#include <memory>
#include <vector>

#include "base/Geometry.h"
#include "base/Ref.h"

namespace ink {

class Node;

/// One finger, or the mouse with its button down, in points of the screen.
struct Touch {
    int finger = 0;
    Vec2 start;
    Vec2 previous;
    Vec2 place;
    /// At its end: the node has been hidden since the touch began, or something that keeps touches has come over it.
    bool covered = false;
    /// A list scrolls under it: its end is no tap.
    bool scrolls = false;

    Vec2 moved() const { return place - start; }
};

/// What a node does with touches. `began` says whether it claims the touch: then it gets all the rest of it, also
/// outside itself. Missing callbacks do nothing; a missing `began` claims.
struct TouchListener {
    std::function<bool(const Touch&)> began;
    std::function<void(const Touch&)> moved;
    std::function<void(const Touch&)> ended;
    /// The touch was taken over by a list that started to scroll, or its node left the screen.
    std::function<void(const Touch&)> cancelled;
    /// A claimed touch ends here; otherwise those below are asked too.
    bool swallow = true;
    /// Told also of touches that a node inside this one claimed, and may take them over.
    bool watchesInside = false;
    /// Goes on hearing a touch under which a list scrolls that lets things be lifted out.
    bool lifts = false;
};

/// Leads touches to nodes: what is drawn last is asked first. Listeners of fixed order come before all nodes.
class Touches {
 public:
    void began(Node& scene, int finger, Vec2 place);
    void moved(int finger, Vec2 place);
    void ended(int finger, Vec2 place);
    void cancelled(int finger);
    void cancelAll();
    /// While not enabled no new touch begins.
    void setEnabled(bool enabled) { enabled_ = enabled; }

    /// Asked before every node of the scene, higher priority first, wherever the touch is. Ends with its owner.
    void addFirst(Node& owner, int priority, TouchListener listener);
    /// Notes who of a node and all on it would be asked about a touch there, uppermost first; true once one of them
    /// would keep it. Those who let it pass already aren't asked.
    static bool wouldAsk(Node& node, Vec2 place, std::vector<Node*>& asked, const std::vector<Ref<Node>>& passed = {});
    /// Ends a touch for everybody but `taker`, who goes on with it, and for who may lift something if `letsLift`.
    void takeOver(const Touch& touch, Node& taker, bool letsLift = false);
    /// Ends all touches for a node and what hangs on it.
    void cancelInside(const Node& node);

 private:
    struct Claim {
        Ref<Node> node;
        std::shared_ptr<TouchListener> listener;
    };
    struct Active {
        Touch touch;
        std::vector<Claim> claims;
        /// Who was asked and didn't want it.
        std::vector<Ref<Node>> passed;
    };
    struct Early {
        int priority;
        Ref<Node> owner;
        std::shared_ptr<TouchListener> listener;
    };

    std::shared_ptr<Active> find(int finger) const;
    void finish(int finger, std::function<void(const Touch&)> TouchListener::*phase);
    /// Asks a node and everything on it, uppermost first; true when a touch was swallowed.
    bool offer(Node& node, Active& active);
    /// Holds the listener by itself: its callback may give the node another one.
    bool ask(Node& node, std::shared_ptr<TouchListener> listener, Active& active);
    void addWatchers(Active& active);
    /// Takes these claims away and tells them.
    void cancelClaims(Active& active, const std::function<bool(const Claim&)>& chosen);
    static bool isCovered(Node& node, const Active& active);
    void report(Active& active, std::function<void(const Touch&)> TouchListener::*phase);

    std::vector<std::shared_ptr<Active>> active_;
    std::vector<Early> early_;
    bool enabled_ = true;
};

}  // namespace ink
