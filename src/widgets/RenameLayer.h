#pragma once

#include "ui/EditField.h"
#include "widgets/InfoBox.h"

namespace shanhe {

/// Asks the player for a name, suggests one if he likes, has it judged and sends it. Whoever opened the dialog takes it
/// away when the name was accepted.
class RenameLayer : public InfoBox {
 public:
    enum class Price { shown, hidden };

    /// The first name is free and its dialog shows no price.
    RenameLayer(Game& game, Price price, std::function<void()> closed = {});

    /// Runs when the server has accepted the name; its state is applied by then.
    RenameLayer& onRenamed(std::function<void()> callback) { return renamed_ = std::move(callback), *this; }

 private:
    void addSuggestion(ink::Vec2 place);
    void addPrice(ink::Vec2 place);
    void judgeInput();
    void confirm();
    void send(const std::string& name);

    EditField& field_;
    std::function<void()> renamed_;
    /// What stands in the field is as the player wrote it, or he has seen what became of it.
    bool accepted_ = true;
};

}  // namespace shanhe
