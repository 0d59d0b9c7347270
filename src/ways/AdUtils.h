#pragma once

#include <functional>
#include <string>

#include "base/Value.h"

namespace shanhe {

class Button;
struct Game;

/// Has a request to the game server paid for with a rewarded video. `action` is its `name` and, where needed, its
/// `data`; who offers it asks adChecker() first. `callback` hears how the video went, "ok" when it was watched to the
/// end, perhaps after its owner has gone; it hears nothing when there was no video.
void playReward(Game& game, const ink::Value& action, std::function<void(const std::string& result)> callback = {});

/// How a button that offers a video draws the eye.
void btnEffect(Button& button);

}  // namespace shanhe
