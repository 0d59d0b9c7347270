/*
 * Keeps a tree of nodes, each child owned by its parent, and works out where they lie, whether a
 * point hits them and how they are painted. Removal goes through detach, exit and retire, then
 * hands the node to the engine, which destroys it later. Actions are only held here; the engine
 * advances them while the node is running.
 */
#include "scene/Node.h"

#include <algorithm>
#include <numbers>

#include "base/Extract.h"
#include "scene/Engine.h"

namespace ink {

Node::Node(Engine& engine) : engine_(engine) {}

Node::~Node() = default;

Size Node::screen() const {
    return engine_.screen();
}

void Node::attach(std::unique_ptr<Node> child) {
    Node& added = *child;
    added.parent_ = this;
    sortIn(std::move(child));
    if (running_) added.enter();
}

// Goes before the first sibling of higher order, so equal ones keep the order in which they came:
// a 0 put into -1, 0, 5 lands before the 5.
void Node::sortIn(std::unique_ptr<Node> child) {
    const auto later =
        std::ranges::find_if(children_, [&](const auto& other) { return other->order_ > child->order_; });
    children_.insert(later, std::move(child));
}

// Calls neither exit nor retire, so setOrder can use it too. The caller now owns the node.
std::unique_ptr<Node> Node::detach() {
    if (!parent_) return nullptr;
    auto& siblings = parent_->children_;
    const auto place = std::ranges::find(siblings, this, [](const auto& sibling) { return sibling.get(); });
    auto self = std::move(*place);
    siblings.erase(place);
    parent_ = nullptr;
    return self;
}

void Node::remove() {
    if (removed_ || !parent_) return;
    // Held to the end, as dropping it would destroy the node while this method runs. With the
    // parent gone, a second remove() from onExit returns at once.
    auto self = detach();
    if (running_) exit();
    retire();
    engine_.discard(std::move(self));
}

void Node::removeChildren() {
    // What hangs on a node that is gone goes with it.
    if (removed_) return;
    while (!children_.empty()) children_.back()->remove();
}

void Node::retire() {
    removed_ = true;
    for (const auto& run : runs_) run->stopped = true;
    forgetRefs();
    for (const auto& child : children_) child->retire();
}

Node* Node::child(std::string_view name) const {
    const auto found =
        std::ranges::find(children_, name, [](const auto& child) -> std::string_view { return child->name_; });
    return found == children_.end() ? nullptr : found->get();
}

Node* Node::childTagged(int tag) const {
    const auto found = std::ranges::find(children_, tag, [](const auto& child) { return child->tag_; });
    return found == children_.end() ? nullptr : found->get();
}

void Node::enter() {
    running_ = true;
    onEnter();
    // onEnter may add children, which then enter by themselves.
    for (std::size_t i = 0; i < children_.size(); ++i) {
        // Those added by onEnter have already entered through attach, since running_ was set
        // before it.
        if (!children_[i]->running_) children_[i]->enter();
    }
}

void Node::exit() {
    for (std::size_t i = 0; i < children_.size(); ++i) {
        if (children_[i]->running_) children_[i]->exit();
    }
    running_ = false;
    onExit();
}

// Moves the node without exit or enter, so its actions go on. It lands behind siblings that
// already have the new order.
void Node::setOrder(int order) {
    if (order == order_) return;
    order_ = order;
    if (!parent_) return;
    Node& parent = *parent_;
    auto self = detach();
    parent_ = &parent;
    parent.sortIn(std::move(self));
}

Transform Node::toParent() const {
    constexpr float kDegree = std::numbers::pi_v<float> / 180;
    Transform t;
    if (rotation_ != 0) {
        const float sine = std::sin(-rotation_ * kDegree), cosine = std::cos(-rotation_ * kDegree);
        t = {cosine, sine, -sine, cosine, 0, 0};
    }
    if (skew_ != Vec2{}) t = t * Transform{1, std::tan(skew_.y * kDegree), std::tan(skew_.x * kDegree), 1, 0, 0};
    t = t * Transform{scale_.x, 0, 0, scale_.y, 0, 0};
    // The anchor must land on the position: with size 100 × 50, anchor 0.5, 0.5, scale 2, no turn
    // or skew and position 200, 100, the corner is -100, -50 and the origin goes to 100, 50.
    const Vec2 pivot = anchor_ * size_.vec();
    const Vec2 corner = t.apply(pivot * -1.0f);
    t.tx = position_.x + corner.x;
    t.ty = position_.y + corner.y;
    return t;
}

Transform Node::toScreen() const {
    Transform t = toParent();
    for (const Node* node = parent_; node; node = node->parent_) t = node->toParent() * t;
    return t;
}

bool Node::hit(Vec2 onScreen) const {
    const Transform inverse = toScreen().inverted();
    // A flattened node has no inside.
    return (inverse.a != 0 || inverse.b != 0) && box().contains(inverse.apply(onScreen));
}

void Node::run(Action action, int tag) {
    runs_.push_back(std::make_shared<Run>(Run{*this, action.start(*this), tag}));
    // The engine lists a node once, however many runs it has, and clears the mark when none are
    // left.
    if (!std::exchange(animated_, true)) engine_.animate(*this);
}

void Node::stopActions() {
    // The engine may be going through a copy of this list, where only the flag makes it skip a
    // run.
    for (const auto& run : std::exchange(runs_, {})) run->stopped = true;
}

// Tag 0 is the default of run(), so it stops what was started without a tag.
void Node::stopActions(int tag) {
    extractIf(runs_, [tag](const auto& run) {
        if (run->tag == tag) run->stopped = true;
        return run->stopped;
    });
}

Timer Node::every(Seconds interval, Timers::Callback callback) {
    return engine_.timers.every(interval, std::move(callback), this);
}

Timer Node::after(Seconds delay, Timers::Callback callback) {
    return engine_.timers.after(delay, std::move(callback), this);
}

void Node::setTouch(TouchListener listener) {
    touch_ = std::make_shared<TouchListener>(std::move(listener));
}

Paint Node::paintIn(const Paint& parent) const {
    // A parent's 255 at opacity 0.5 gives 127.5, rounded to 128.
    const auto alpha = static_cast<std::uint8_t>(std::lround(static_cast<float>(parent.color.a) * opacity_));
    // A colour is the node's own; only opacity reaches the children.
    return {parent.transform * toParent(), {color_.r, color_.g, color_.b, alpha}, parent.grey || grey_, false};
}

void Node::visit(Renderer& renderer, const Paint& parent) {
    if (!visible_) return;
    const Paint paint = paintIn(parent);
    if (paint.color.a == 0) return;
    auto next = children_.begin();
    // The children are sorted, so negative orders stand in front and one walk serves both loops.
    for (; next != children_.end() && (*next)->order_ < 0; ++next) (*next)->visit(renderer, paint);
    draw(renderer, paint);
    for (; next != children_.end(); ++next) (*next)->visit(renderer, paint);
}

}  // namespace ink
