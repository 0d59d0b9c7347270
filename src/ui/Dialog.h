#pragma once

#include <functional>
#include <optional>
#include <string>

#include "core/ZOrders.h"
#include "nodes/Label.h"
#include "nodes/NineSlice.h"
#include "ui/Button.h"
#include "ui/Popup.h"

namespace shanhe {

enum class Answer { ok, cancel };
using OnAnswer = std::function<void(Answer)>;

/// A box with words and one or two buttons. It dims and blocks the screen below until a button takes it away; then the
/// answer is told.
class Dialog : public Popup {
 public:
    enum class Buttons { ok, toLogin, okAndCancel };

    Dialog(Game& game, const std::string& words, Buttons buttons, OnAnswer answer, ink::Size box);

    /// For callers that enlarge or move the box and its words.
    ink::NineSlice& bg;
    ink::Label& tt;

 private:
    /// Only a button answers.
    void leave() override {}
    Button& addButton(const char* title, Plate plate, float x, Answer answer);

    OnAnswer answer_;
};

// Each hangs on the own scene of whoever asks, who hears the answer unless he has gone by then.

/// A message, taken away by its one button.
Dialog& createAlertlayer(Screen& asker, const std::string& words, std::function<void()> callback = {});
/// A question. A lost connection leaves no choice: its text has only the first button.
Dialog& createSureOrCancellayer(Screen& asker, const std::string& words, OnAnswer answer, int order = zorder::kToast);
/// The same with room for a long text.
Dialog& createSureOrCancellayerLong(Screen& asker, const std::string& words, OnAnswer answer);
/// A question centred where it is asked.
Dialog& showConfirmLayer(Screen& asker, const std::string& words, OnAnswer answer, std::optional<ink::Vec2> at = {},
                         int order = zorder::kPopup, ink::Node* parent = nullptr);
/// The connection is lost: an adviser says so, and the first touch anywhere calls back. One at a time on a scene.
void popupDisconnected(Screen& asker, int order = zorder::kPopup, std::function<void()> callback = {},
                       std::string words = {});

/// Puts an unseen layer over the running scene that takes every touch, or removes it. Safe to repeat.
void showModalLayer(Game& game, bool on);
/// The same with a dim one, kept apart from the unseen one.
void showModalLayerBlack(Game& game, bool on);

}  // namespace shanhe
