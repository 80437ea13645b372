#pragma once

#include <string>
#include <vector>

// The habits of the simulated player in Regular.h: what the player presses on each screen, how long they wait there,
// and how they leave.
namespace Habits {

// Returns the buttons that the player presses before leaving the screen, the most wanted first. Each is pressed only
// once. An entry is the button's name or path, or "@" and its text, for example "@Claim".
std::vector<std::string> WishesOn(const std::string& screen);
// Returns how many seconds the player waits on the screen for further buttons.
double PatienceOn(const std::string& screen);
// Returns the buttons that close the screen. The player presses the first one that is there. If the list is empty, or
// none of them is there for some seconds, the player presses the back key.
std::vector<std::string> WaysOutOf(const std::string& screen);

}  // namespace Habits
