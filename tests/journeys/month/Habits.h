#pragma once

#include <string>
#include <vector>

// What the player presses on a screen before leaving it.
namespace Habits {

// Returns the buttons that the player wants to press, the most wanted first. Each is pressed once. They are named by
// name or path, or by "@" and their text.
std::vector<std::string> WishesOn(const std::string& screen);
// Returns how many seconds the player waits on the screen for further buttons.
double PatienceOn(const std::string& screen);
// Returns the buttons that close the screen. The player presses the first one that is there, or else the back key,
// until the screen has gone.
std::vector<std::string> WaysOutOf(const std::string& screen);

}  // namespace Habits
