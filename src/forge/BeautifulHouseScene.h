#pragma once

#include <array>
#include <string_view>

#include "forge/Attempts.h"
#include "forge/BhSelectTokenLayer.h"
#include "forge/Workshop.h"

namespace shanhe {

/// The beauty hall: an envoy at the entrance lets the player choose a level, and four beauties strengthen his tokens.
/// Whom he asks changes nothing but the words.
class BeautifulHouseScene : public Workshop {
 public:
    BeautifulHouseScene(Game& game, const ink::Value& params);

    ink::Value getSceneData() const override;

 protected:
    void furnish() override;
    void goBack() override;

 private:
    /// Shows the hall with the beauties, or the lobby with the envoy.
    void setBhVisible(bool visible);
    void createLuckRank();
    void openPicker();
    void choose(std::string_view choice, int lvl);
    void enter(int lvl);

    void tapBeauty(int number);
    void strengthen(ink::Value data);
    void take(const ForgeResult& result);
    /// Takes a copy: the one that lay waiting is cleared.
    void showResultLayer(ForgeResult result);
    void leaveResult(const ForgeResult& result, Choice choice);
    void rest();

    void resume(const ink::Value& data);
    void askRank();
    void showTitle();

    int lvlBegin_ = 0;
    int lvlBeauty_ = 0;
    int curCnt_ = 0;
    ForgeResult context_;
    /// Busy from the question until the answer has come.
    Attempts attempts_;

    std::array<ink::Node*, 4> beauties_{};
    ink::Node* envoy_ = nullptr;
    ink::Node* title_ = nullptr;
    ink::Label* titleWords_ = nullptr;
    WallBoard* board_ = nullptr;
    ink::Ref<BhSelectTokenLayer> picker_;
    ink::Ref<Layer> layerResult_;
};

}  // namespace shanhe
