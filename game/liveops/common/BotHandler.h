#pragma once

#include <vector>

#include "game/liveops/common/IBotData.h"

// Makes simulated opponents. One is never played step by step: his score follows from the time since his group was
// made.
namespace BotHandler {

// Seconds for a level, around the player's pace plus a number of [minRange, maxRange).
std::vector<int> GetBotTimers(int TotalTimers, int minRange, int maxRange);
// Around Range + baseTime (0: the player's pace). Who is faster than MinSecond meets fast and slow ones in turn.
std::vector<int> GetBotTimersNew(int TotalTimers, int Range, int baseTime, int MinSecond);
// Whole levels in that time, of which at most maxSpendTime counts. Below 0 when the clock went back.
int GetBotScore(double TotalSpendTime, int LevelTime, int maxSpendTime);
// With an id by chance, and a name with a face that suits it.
IBotData& GenerateBotData(IBotData& botData, int botTimer, int startScore, int reachScore);

// Gives him a face that suits his name and that few of the others wear.
void ChooseFace(IBotData& botData, const std::vector<int>& facesOfOthers);

}  // namespace BotHandler
