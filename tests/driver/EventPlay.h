#pragma once

#include <functional>
#include <string>
#include <vector>

#include "tests/driver/Player.h"

// The steps that every event's journey takes:
//   Play({.data = data}, [](Game& game) {
//     EventPlay::Arrive(game, "StarLeagueEvent", InMarch(2));
//     game.Tap("leagueButton/face"); ..
//     EventPlay::WinLevel(game);
//   });
namespace EventPlay {

// Sets the world's clock and goes home, with the event's delay behind it. It may open by itself then.
void Arrive(Game& game, const std::string& eventName, DateTime utc);
// From the main scene into the player's level, until its board takes input.
void EnterLevel(Game& game);
// From the level's board through its success popup, until the main scene is free.
void WinAndGoHome(Game& game);
// Both. `onBoard` runs before the win.
void WinLevel(Game& game, const std::function<void()>& onBoard = {});
// What the events hear of a level that is won and paid, without one.
void CountWin();
// Waits for the ribbon or the chest; taps it away, or kills the game on it.
void CollectReward(Game& game);
[[noreturn]] void KillOnRewardScreen(Game& game);
// Opens the inbox, and scrolls down its rewards until one of them says so.
void FindInInbox(Game& game, const std::string& text);
// The player switches the automatic time off in the settings of the device; from then on the clock is doubtful.
void SetClockByHand(Game& game);
// That parameter of each report of that name which has it, in the order sent.
std::vector<std::string> Reported(Game& game, std::string_view name, std::string_view parameter);

}  // namespace EventPlay
