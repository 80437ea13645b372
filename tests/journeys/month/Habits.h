#pragma once

#include <string>
#include <vector>

// What a player presses on a screen, before he leaves it.
namespace Habits {

// Names or paths of buttons, or "@" and what they say, the most wanted first. He presses each of them once.
std::vector<std::string> WishesOn(const std::string& screen);
// Seconds for which he waits for more.
double PatienceOn(const std::string& screen);
// Then he presses the first of these that is there, or else the back key, for as long as the screen stays.
std::vector<std::string> WaysOutOf(const std::string& screen);

}  // namespace Habits
