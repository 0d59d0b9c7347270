#pragma once

#include <functional>
#include <string>
#include <vector>

#include "store/DrawPrice.h"
#include "store/reveal/DrawResult.h"
#include "ui/Layer.h"

namespace shanhe {

class BaseScene;
class Button;
class DrawnIcon;
struct Glory;
class ResultPlate;
class StoreScene;

/// Reveals what a draw brought, one result after another, and leaves their icons to look at. A tap then closes it.
class ResultLayer : public Layer {
 public:
    /// The same draw again.
    struct Again {
        /// False when it can't be made.
        std::function<bool()> draw;
        DrawPrice price;
    };

    /// Without `again.draw` there is no button for it. `closed` runs when the player has seen enough, not when he draws
    /// again.
    ResultLayer(BaseScene& scene, std::vector<DrawResult> results, Again again, std::function<void()> closed);

 private:
    bool isSingle() const { return results_.size() == 1; }
    ink::Vec2 placeOf(std::size_t index) const;

    void reveal(std::size_t index);
    /// Light gathers and bursts. Its colour tells the rarity before the card can be seen.
    ink::Seconds foretell(const DrawResult& result);
    void herald(const Glory& glory);
    void showFace(const DrawResult& result);
    void dissolve(std::size_t index);
    void land(std::size_t index);
    void finish();
    void addAgain();
    /// Keeps taps from it that were meant to hurry the reveal on: nobody pays for a tap too many.
    static void holdBack(Button& button);
    void close();

    BaseScene& scene_;
    const std::vector<DrawResult> results_;
    const Again again_;
    const std::function<void()> closed_;
    ResultPlate& plate_;
    std::vector<DrawnIcon*> icons_;
    /// All that is seen only while the reveal goes on. It keeps touches from what lies below.
    Layer& show_;
    Button* back_ = nullptr;
    /// The result at hand.
    ink::Node* stage_ = nullptr;
};

/// `results` is the reply's list of rewards, `draw` the request's name.
Layer& showResultLayer(StoreScene& store, const Value& results, const std::string& draw, std::function<void()> closed);

}  // namespace shanhe
