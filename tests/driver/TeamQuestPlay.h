#pragma once

#include <string>
#include <vector>

#include "game/liveops/teamevents/quest/TeamQuestPlayerPrefs.h"
#include "tests/driver/Player.h"

// Steps for tests of the team quest. The player is number 57, in a new team with the players 61, 62 and so on.
namespace TeamQuestPlay {

inline constexpr char kTeam[] = "70";

// Returns a time in March 2027. The quest runs there from Tuesday the 2nd to Thursday the 4th.
DateTime Day(int day, int hour = 12);
// Returns what a member of the team has stored about the quest. `done` and `active` are numbers of tasks, from 1; 0
// means that no task is active.
std::string Record(const std::vector<int>& done, int active = 0, int startDay = 2, const std::string& team = kTeam);
// Stores the team in the fake cloud. Besides the player, it has a member for each text in `mates`, which come from
// `Record`.
void PlantTeam(Game& game, const std::vector<std::string>& mates);
// Signs in at level 60, and goes to the main screen with no popup open. This also works offline.
void ComeHome(Game& game, int day, const std::string& player = "57");
// Does the same as ComeHome, and then loads players and teams.
void Arrive(Game& game, int day = 2, const std::string& player = "57");
// Does the same as Arrive, but doesn't switch the event on: on this device it still waits for its turn.
void ArriveBeforeItsTurn(Game& game, int day);
// Opens the quest's window with its button. Marks the start popup as seen first. Otherwise the button would open that
// popup.
void OpenBoard(Game& game);

}  // namespace TeamQuestPlay
