#pragma once

#include "tutorial/FeatureScene.h"
#include "ui/SubLayers.h"
#include "ui/Ui.h"

namespace shanhe {

class StoreDrawLayer;

/// Where players draw cards and skills and open the soul box. It sends every draw, and shows what it brought.
class StoreScene : public FeatureScene {
 public:
    enum Panel { kCards = 1, kSkills, kSoulBox };

    /// `popid` names the panel that opens at once.
    StoreScene(Game& game, const Value& params);

    void showLayer(int panel);
    /// The server's state of the draws: when the next free ones are due.
    const Value& content() const { return content_; }

    /// Whether the player may still make this draw ("store#rndcardByKaQuan10") today. Every question counts as a try.
    bool checkTakeCount(const std::string& draw);
    /// Makes a draw, unless today's tries are used up or another one is under way. Its result opens a reveal; after a
    /// refusal the panel is back.
    bool draw(const std::string& name);

 protected:
    void layOut() override;
    void onTutEventHandler(const Value& event) override;

 private:
    /// The tutorial's step that is taught here.
    static constexpr char kLesson[] = "store_kaquan10";

    void addStrip();
    void openDraws(int panel);
    void openSoulBox(const Value& state);
    void showHourglass();
    void take(const std::string& name, const Value& data, bool answered);

    int first_;
    Group* strip_ = nullptr;
    /// Nil until the server has told it.
    Value content_;
    Ref<StoreDrawLayer> layerDraw_;
    Ref<Layer> soulsBoxLayer_;
    /// Turns in the street while a repeated draw is under way.
    Ref<Node> hourglass_;
};

}  // namespace shanhe
