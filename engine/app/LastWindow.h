#pragma once

namespace ink {

class UserSettings;
class Window;

/// Makes the window as large as it was left, if its screen still has room. Before the first scene, which takes its
/// shape.
void recallWindow(const Window& window, const UserSettings& settings);
void rememberWindow(const Window& window, UserSettings& settings);

}  // namespace ink
