#pragma once

#include <functional>
#include <string>

namespace shanhe {

class Screen;

/// Plays a dialogue of the story over the asker's scene, a line a touch, and calls back at its end; at once when there
/// is none of that name.
void createNewTeachLayerChat(Screen& asker, const std::string& chatid, std::function<void()> callback);

}  // namespace shanhe
