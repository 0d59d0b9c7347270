/*
 * Leads each finger from its start to its end or cancellation. began() asks the early listeners
 * and then the tree from the uppermost node down, and whoever wants the touch is kept as a claim;
 * moves and the end go to these claims alone. Callbacks may change the tree, the claims and the
 * list of touches, so whatever calls them walks copies, shares ownership of listeners and looks
 * again whether a node still exists.
 */
#include "scene/Touch.h"

#include <algorithm>
#include <ranges>
#include <utility>

#include "base/Log.h"
#include "scene/Node.h"

namespace ink {

std::shared_ptr<Touches::Active> Touches::find(int finger) const {
    const auto found = std::ranges::find(active_, finger, [](const auto& active) { return active->touch.finger; });
    return found == active_.end() ? nullptr : *found;
}

void Touches::finish(int finger, std::function<void(const Touch&)> TouchListener::*phase) {
    const auto active = find(finger);
    if (!active) return;
    // Leaves the list before anyone is told, so a callback that cancels the same finger finds
    // nothing and the end isn't reported twice.
    std::erase(active_, active);
    report(*active, phase);
}

void Touches::addFirst(Node& owner, int priority, TouchListener listener) {
    // Looks for the first lower priority, so equals keep the order in which they were added: a new
    // 5 among 9, 5, 1 goes right before the 1.
    const auto later = std::ranges::find_if(early_, [&](const Early& other) { return other.priority < priority; });
    early_.insert(later, {priority, Ref<Node>(owner), std::make_shared<TouchListener>(std::move(listener))});
}

void Touches::began(Node& scene, int finger, Vec2 place) {
    // A finger that begins again without having ended gives up its old touch first, which keeps
    // one entry for each finger.
    cancelled(finger);
    // Beside a screen that doesn't fill the window lies what waits out of sight.
    if (!enabled_ || !scene.box().contains(place)) return;
    const auto active = std::make_shared<Active>(Active{{finger, place, place, place}, {}, {}});
    active_.push_back(active);
    std::erase_if(early_, [](const Early& early) { return !early.owner; });
    // Walks a copy because a listener may call addFirst(). One that swallows the touch ends the
    // search here: neither the scene nor the watchers hear of it.
    for (const Early& early : std::vector(early_)) {
        if (early.owner && early.owner->running() && ask(*early.owner, early.listener, *active)) return;
    }
    offer(scene, *active);
    addWatchers(*active);
}

bool Touches::ask(Node& node, std::shared_ptr<TouchListener> listener, Active& active) {
    const Ref<Node> alive(node);
    bool claimed = !listener->began;
    if (listener->began) guarded("touch", [&] { claimed = listener->began(active.touch); });
    if (!claimed) {
        // Kept for isCovered(): a node that let the touch pass at its start can't cover another at
        // its end.
        active.passed.push_back(alive);
        return false;
    }
    active.claims.push_back({alive, listener});
    return listener->swallow;
}

bool Touches::offer(Node& node, Active& active) {
    if (!node.visible_ || !node.lets(active.touch.place)) return false;
    // A callback may change the tree, so each level is walked over a list of its own.
    std::vector<Ref<Node>> children;
    // Children of negative order lie beneath their parent, and this count relies on children_
    // being sorted by order. With orders -1, 0 and 2 it is 1, and those asked are 2, 0, the node
    // itself, then -1.
    std::size_t below = 0;
    for (const auto& child : node.children_) {
        children.emplace_back(*child);
        if (child->order_ < 0) ++below;
    }
    const Ref<Node> self(node);
    for (std::size_t i = children.size(); i > below; --i) {
        if (children[i - 1] && offer(*children[i - 1], active)) return true;
    }
    // A child's callback may have removed this very node; its members must not be touched then.
    if (!self) return false;
    if (node.touchable() && node.hit(active.touch.place) && ask(node, node.touch_, active)) return true;
    for (std::size_t i = below; i > 0; --i) {
        if (children[i - 1] && offer(*children[i - 1], active)) return true;
    }
    return false;
}

// Has to keep the order of offer(), or isCovered() would judge by another order than the one in
// which touches are given out. No listener is called here, so children_ can be walked directly.
bool Touches::wouldAsk(Node& node, Vec2 place, std::vector<Node*>& asked, const std::vector<Ref<Node>>& passed) {
    if (!node.visible_ || !node.lets(place)) return false;
    const auto ownTurn = [&] {
        if (!node.touchable() || !node.hit(place)) return false;
        if (std::ranges::any_of(passed, [&](const Ref<Node>& one) { return one.get() == &node; })) return false;
        asked.push_back(&node);
        return node.touch_->swallow;
    };
    bool hadItsTurn = false;
    for (const auto& child : std::views::reverse(node.children_)) {
        // Seen from the top, the first child of negative order marks the place of the node itself.
        // The exchange gives it this turn once; without such a child it comes last, after the
        // loop.
        if (child->order_ < 0 && !std::exchange(hadItsTurn, true) && ownTurn()) return true;
        if (wouldAsk(*child, place, asked, passed)) return true;
    }
    return !hadItsTurn && ownTurn();
}

void Touches::addWatchers(Active& active) {
    // ask() adds to the claims while this runs. The watchers it adds need no walk of their own, as
    // the climb from the first claim goes through their parents anyway.
    const auto claims = active.claims;
    for (const Claim& claim : claims) {
        for (Node* node = claim.node ? claim.node->parent() : nullptr; node; node = node->parent()) {
            const auto listener = node->touch_;
            if (!listener || !listener->watchesInside || !node->touchEnabled_) continue;
            // A watcher above two claims, or one that has claimed the touch itself, would
            // otherwise hear each step twice.
            const bool known =
                std::ranges::any_of(active.claims, [&](const Claim& other) { return other.listener == listener; });
            if (!known) ask(*node, listener, active);
        }
    }
}

// A node counts as covered whenever the walk from the root doesn't reach it, so also when the
// finger is lifted where the node isn't hit.
bool Touches::isCovered(Node& node, const Active& active) {
    Node* root = &node;
    while (root->parent()) root = root->parent();
    std::vector<Node*> asked;
    wouldAsk(*root, active.touch.place, asked, active.passed);
    return std::ranges::find(asked, &node) == asked.end();
}

void Touches::report(Active& active, std::function<void(const Touch&)> TouchListener::*phase) {
    // The copy also keeps the listeners alive if a callback gives its node another one.
    const auto claims = active.claims;
    for (const Claim& claim : claims) {
        // An earlier callback of this very touch may have taken it over.
        const bool still =
            std::ranges::any_of(active.claims, [&](const Claim& c) { return c.listener == claim.listener; });
        if (!still || !claim.node || !claim.node->running()) continue;
        const auto& callback = (*claim.listener).*phase;
        // Worked out anew for each claim right before its call, because the answer differs by node
        // and an earlier callback may have put something on top.
        if (phase == &TouchListener::ended) active.touch.covered = isCovered(*claim.node, active);
        if (callback) guarded("touch", [&] { callback(active.touch); });
    }
}

void Touches::moved(int finger, Vec2 place) {
    const auto active = find(finger);
    if (!active) return;
    active->touch.previous = active->touch.place;
    active->touch.place = place;
    report(*active, &TouchListener::moved);
}

void Touches::ended(int finger, Vec2 place) {
    if (const auto active = find(finger)) {
        active->touch.previous = active->touch.place;
        active->touch.place = place;
    }
    finish(finger, &TouchListener::ended);
}

void Touches::cancelled(int finger) {
    finish(finger, &TouchListener::cancelled);
}

// Looks at the list afresh in each round, since a callback may end other touches meanwhile.
void Touches::cancelAll() {
    while (!active_.empty()) cancelled(active_.back()->touch.finger);
}

void Touches::takeOver(const Touch& touch, Node& taker, bool letsLift) {
    const auto active = find(touch.finger);
    if (!active) return;
    // Set before the others are cancelled, so their callbacks see it too, and it stays for the
    // rest of the touch.
    active->touch.scrolls = true;
    cancelClaims(*active, [&](const Claim& claim) {
        return claim.node.get() != &taker && !(letsLift && claim.listener->lifts);
    });
}

void Touches::cancelInside(const Node& node) {
    const auto isInside = [&](const Claim& claim) {
        const Node* at = claim.node.get();
        while (at && at != &node) at = at->parent();
        return at != nullptr;
    };
    for (const auto& active : std::vector(active_)) cancelClaims(*active, isInside);
}

void Touches::cancelClaims(Active& active, const std::function<bool(const Claim&)>& chosen) {
    // All chosen claims are removed before the first is told. A report() in progress then skips
    // them, because it looks for each claim in active.claims before calling.
    std::vector<Claim> cancelled;
    std::erase_if(active.claims,
                  [&](const Claim& claim) { return chosen(claim) && (cancelled.push_back(claim), true); });
    for (const Claim& claim : cancelled) {
        if (claim.node && claim.listener->cancelled) guarded("touch", [&] { claim.listener->cancelled(active.touch); });
    }
}

}  // namespace ink
