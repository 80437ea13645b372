#pragma once

#include <functional>
#include <string>
#include <vector>

#include "tests/driver/Player.h"

// The steps that all tests of events have in common:
//   Play({.data = data}, [](Game& game) {
//     EventPlay::Arrive(game, "StarLeagueEvent", InMarch(2));
//     game.Tap("leagueButton/face"); ..
//     EventPlay::WinLevel(game);
//   });
namespace EventPlay {

// Sets the time of the device, the server and the game, and goes to the main screen. The event starts without its usual
// delay, so its window may open by itself.
void Arrive(Game& game, const std::string& eventName, DateTime utc);
// Goes from the main screen into the player's level, and waits until the board takes input.
void EnterLevel(Game& game);
// Wins the running level, closes its success popup and waits until the main screen is free.
void WinAndGoHome(Game& game);
// Calls EnterLevel and WinAndGoHome, with `onBoard` in between.
void WinLevel(Game& game, const std::function<void()>& onBoard = {});
// Tells the events that a level was won and paid, without playing one.
void CountWin();
// These two wait for a reward screen, with a ribbon or a chest. The first taps it away, the second kills the game while
// it is open.
void CollectReward(Game& game);
[[noreturn]] void KillOnRewardScreen(Game& game);
// Opens the inbox, and scrolls through its rewards until one of them shows the text.
void FindInInbox(Game& game, const std::string& text);
// Switches off the automatic time in the device's settings. From then on the game doesn't trust the device's clock.
void SetClockByHand(Game& game);
// Returns the values of a parameter in all analytics reports with this name, in the order in which they were sent.
// Reports without the parameter are left out.
std::vector<std::string> Reported(Game& game, std::string_view name, std::string_view parameter);

}  // namespace EventPlay
