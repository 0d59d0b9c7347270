#pragma once

#include <functional>
#include <memory>
#include <string>
#include <type_traits>
#include <vector>

#include "base/Geometry.h"
#include "base/Ref.h"
#include "graphics/Renderer.h"
#include "scene/Action.h"
#include "scene/Timers.h"
#include "scene/Touch.h"

namespace ink {

class Engine;

/// Anything on the screen: a place, a look, and the nodes that hang on it.
///
/// The parent owns its children; add<T>() hands back a reference. Timers, actions and touch callbacks belong to a node
/// and end with it, so `this` in their lambdas is safe. remove() may be called in the node's own callback.
class Node : public Watched {
 public:
    explicit Node(Engine& engine);
    virtual ~Node();
    Node(const Node&) = delete;
    Node& operator=(const Node&) = delete;

    Engine& engine() const { return engine_; }
    /// The whole screen in points.
    Size screen() const;

    // The tree.

    /// Makes a node that hangs on this one. The engine is passed on to nodes that ask for it first.
    template <typename T, typename... Args>
    T& add(Args&&... args) {
        return adopt(make<T>(engine_, std::forward<Args>(args)...));
    }
    template <typename T>
    T& adopt(std::unique_ptr<T> child) {
        T& added = *child;
        attach(std::move(child));
        return added;
    }
    /// Takes the node and all on it off the screen. It answers no touch and runs no callback any more.
    void remove();
    void removeChildren();
    Node* parent() const { return parent_; }
    const std::vector<std::unique_ptr<Node>>& children() const { return children_; }
    Node* child(std::string_view name) const;
    Node* childTagged(int tag) const;
    /// On the running scene, and so seen, touched and timed.
    bool running() const { return running_; }
    /// Taken off for good; its memory goes when the frame is over.
    bool removed() const { return removed_; }

    // Place and look. A position is where the anchor lies in the parent; the anchor is a fraction of the size.

    Vec2 position() const { return position_; }
    void setPosition(Vec2 position) { position_ = position; }
    Vec2 anchor() const { return anchor_; }
    void setAnchor(Vec2 anchor) { anchor_ = anchor; }
    Size size() const { return size_; }
    virtual void setSize(Size size) { size_ = size; }
    Vec2 scale() const { return scale_; }
    void setScale(Vec2 scale) { scale_ = scale; }
    void setScale(float scale) { scale_ = {scale, scale}; }
    /// Clockwise degrees.
    float rotation() const { return rotation_; }
    void setRotation(float degrees) { rotation_ = degrees; }
    Vec2 skew() const { return skew_; }
    void setSkew(Vec2 degrees) { skew_ = degrees; }
    /// Among its siblings a higher one is drawn later; equal ones in the order in which they came.
    int order() const { return order_; }
    void setOrder(int order);
    bool visible() const { return visible_; }
    void setVisible(bool visible) { visible_ = visible; }
    /// 0 to 1; passed on to the children. A node of opacity 0 still takes touches.
    float opacity() const { return opacity_; }
    void setOpacity(float opacity) { opacity_ = std::clamp(opacity, 0.0f, 1.0f); }
    Color color() const { return color_; }
    virtual void setColor(Color color) { color_ = color; }
    /// Draws the node and all on it in shades of grey.
    void setGrey(bool grey) { grey_ = grey; }
    bool grey() const { return grey_; }

    const std::string& name() const { return name_; }
    void setName(std::string name) { name_ = std::move(name); }
    int tag() const { return tag_; }
    void setTag(int tag) { tag_ = tag; }
    /// The words that a player reads on this node itself.
    virtual std::string text() const { return {}; }

    /// From the node's own points (origin at its bottom left corner) to its parent's, and to the screen's.
    Transform toParent() const;
    Transform toScreen() const;
    Vec2 toLocal(Vec2 onScreen) const { return toScreen().inverted().apply(onScreen); }
    Rect box() const { return {0, 0, size_.width, size_.height}; }
    Rect boxInParent() const { return toParent().box(box()); }
    Rect boxOnScreen() const { return toScreen().box(box()); }

    // What happens over time.

    void run(Action action, int tag = 0);
    void stopActions();
    void stopActions(int tag);
    bool hasActions() const { return !runs_.empty(); }
    Timer every(Seconds interval, Timers::Callback callback);
    Timer after(Seconds delay, Timers::Callback callback);
    /// A callback for somebody who may outlive this node: it does nothing once the node is gone.
    template <typename Callback>
    auto safe(Callback callback) {
        return [self = Ref<Node>(this), callback = std::move(callback)](auto&&... args) mutable {
            if (self) callback(std::forward<decltype(args)>(args)...);
        };
    }

    // Touches.

    void setTouch(TouchListener listener);
    void setTouchEnabled(bool enabled) { touchEnabled_ = enabled; }
    bool touchEnabled() const { return touchEnabled_; }
    bool touchable() const { return touch_ && touchEnabled_; }
    /// Whether a touch at this point of the screen meets the node.
    virtual bool hit(Vec2 onScreen) const;
    /// Whether a touch there may reach the children; a clipped one takes none outside itself.
    virtual bool lets(Vec2) const { return true; }

    /// Draws the node, then what hangs on it; children of negative order come first.
    virtual void visit(Renderer& renderer, const Paint& parent);

 protected:
    virtual void draw(Renderer&, const Paint&) {}
    /// The node came onto the running scene or left it.
    virtual void onEnter() {}
    virtual void onExit() {}
    Paint paintIn(const Paint& parent) const;

 private:
    friend class Engine;
    friend class Touches;

    template <typename T, typename... Args>
    static std::unique_ptr<T> make(Engine& engine, Args&&... args) {
        if constexpr (std::is_constructible_v<T, Engine&, Args...>) {
            return std::make_unique<T>(engine, std::forward<Args>(args)...);
        } else {
            return std::make_unique<T>(std::forward<Args>(args)...);
        }
    }
    void attach(std::unique_ptr<Node> child);
    std::unique_ptr<Node> detach();
    void sortIn(std::unique_ptr<Node> child);
    void enter();
    void exit();
    void retire();

    Engine& engine_;
    Node* parent_ = nullptr;
    std::vector<std::unique_ptr<Node>> children_;
    bool running_ = false;
    bool removed_ = false;

    Vec2 position_;
    Vec2 anchor_{0.5f, 0.5f};
    Size size_;
    Vec2 scale_{1, 1};
    Vec2 skew_;
    float rotation_ = 0;
    float opacity_ = 1;
    int order_ = 0;
    int tag_ = 0;
    Color color_ = kWhite;
    bool visible_ = true;
    bool grey_ = false;
    bool touchEnabled_ = true;
    std::string name_;

    std::vector<std::shared_ptr<Run>> runs_;
    /// The engine has the node on its list of those that move.
    bool animated_ = false;
    std::shared_ptr<TouchListener> touch_;
};

}  // namespace ink
