#pragma once

#include <functional>

#include "base/Value.h"
#include "ui/Button.h"
#include "widgets/Page.h"

namespace shanhe {

/// A full screen that changes a copy of something. It asks the server for nothing: whoever opened it hears once, when
/// the editor has gone, what the player saved, or nil when he went back.
class TeamEditor : public Page {
 public:
    using OnClosed = std::function<void(const ink::Value& saved)>;

    TeamEditor(Game& game, OnClosed closed);

 protected:
    /// The editor as the player leaves it; nil while that can't be saved.
    virtual ink::Value result() = 0;
    Button& addSaveButton(ink::Vec2 place);

 private:
    void close(const ink::Value& saved);

    OnClosed closed_;
};

}  // namespace shanhe
