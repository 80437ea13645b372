#pragma once

#include <string>
#include <vector>

#include "game/liveops/teamevents/quest/TeamQuestPlayerPrefs.h"
#include "tests/driver/Player.h"

// Player 57 in a team of the test's own. Its other members are 61, 62 ..
namespace TeamQuestPlay {

inline constexpr char kTeam[] = "70";

// In March 2027 the quest runs from Tuesday the 2nd to Thursday the 4th.
DateTime Day(int day, int hour = 12);
// A mate's record. Quests count from 1.
std::string Record(const std::vector<int>& done, int active = 0, int startDay = 2, const std::string& team = kTeam);
// One mate for each text.
void PlantTeam(Game& game, const std::vector<std::string>& mates);
// Signed in at level 60 and at home with no popup open, whether or not the cloud answers.
void ComeHome(Game& game, int day, const std::string& player = "57");
// With the players loaded too.
void Arrive(Game& game, int day = 2, const std::string& player = "57");
// As its button does once the start popup has been seen.
void OpenBoard(Game& game);

}  // namespace TeamQuestPlay
