#pragma once

#include <array>

#include "nodes/ScrollView.h"

namespace shanhe {

class Button;
struct Game;

/// A row of equally wide tabs. Those that find no room are a push of the finger away, or a tap on the arrow that points
/// to them.
class TabStrip : public ink::Fluent<TabStrip, ink::Group> {
 public:
    TabStrip(Game& game, ink::Size size, float tabWidth, int count);

    /// Where the tab hangs, counted from 1.
    template <typename Node, typename... Args>
    Node& addTab(int number, Args&&... args) {
        auto& tab = view_.content().add<Node>(std::forward<Args>(args)...);
        tab.setPosition({tabWidth_ * (static_cast<float>(number) - 0.5f), size().height / 2});
        return tab;
    }
    /// Brings a tab into view that is out of it, or cut.
    void reveal(int number);

 private:
    class View : public ink::ScrollView {
     public:
        View(ink::Engine& engine, ink::Size size, TabStrip& strip);

     private:
        void onScrolled() override;

        TabStrip& strip_;
    };

    void addArrow(Game& game, int end);
    /// An arrow shows while there is something to see on its side.
    void showArrows();

    const float tabWidth_;
    std::array<ink::Ref<Button>, 2> arrows_;
    View& view_;
};

}  // namespace shanhe
