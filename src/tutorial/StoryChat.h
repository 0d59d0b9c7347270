#pragma once

#include <functional>
#include <string>

#include "base/Value.h"
#include "ui/Layer.h"

namespace shanhe {

/// A dialogue of the story over the whole screen, a line a touch. At its end it counts as told.
class StoryChat : public Layer {
 public:
    /// Hangs on the story what one of its lines looks like, and speaks it.
    using ShowLine = std::function<void(StoryChat& story, const ink::Value& line)>;

    StoryChat(Game& game, std::string chatid, ShowLine show, std::function<void()> over = {});

 private:
    void goOn();
    void showLine();

    const std::string chatid_;
    const ShowLine show_;
    const std::function<void()> over_;
    const ink::Value lines_;
    int next_ = 1;
};

/// Plays a dialogue of the story over the asker's scene, a line a touch, and calls back at its end; at once when there
/// is none of that name.
void createNewTeachLayerChat(Screen& asker, const std::string& chatid, std::function<void()> callback);

}  // namespace shanhe
