#pragma once

#include <cstdint>

namespace shanhe {

class MainScene;
class Scene;

/// What greets a player who comes to the hub without a purpose: the opening gift when one waits, the championship in
/// its hours, or one page of news in a run of the program. The guided tutorial's players have their lesson instead.
void greetInHub(MainScene& hub);

/// A page of news over the whole screen, 1 to 5; nothing before there are any.
void showPublicity(Scene& hub, int page);

/// On Friday and Saturday evenings, by the device's calendar.
bool isChampionshipTime(std::int64_t seconds);

}  // namespace shanhe
