#pragma once

#include <vector>

#include "game/liveops/common/IBotData.h"

// Makes bots: the simulated opponents in contests. A bot's score follows from the time since its group was made.
namespace BotHandler {

// Returns how many seconds each bot needs for a level. The times lie around the player's usual time, plus a random
// number from [minRange, maxRange).
std::vector<int> GetBotTimers(int TotalTimers, int minRange, int maxRange);
// Like GetBotTimers, but around `baseTime` + `Range`. If `baseTime` is 0, the player's usual time is taken. If it is
// less than `MinSecond`, the times lie around `MinSecond` + `Range`, and the bots are fast and slow in turn.
std::vector<int> GetBotTimersNew(int TotalTimers, int Range, int baseTime, int MinSecond);
// Returns how many levels a bot has won after `TotalSpendTime` seconds. Time beyond `maxSpendTime` doesn't count. Can
// be negative if the clock was set back.
int GetBotScore(double TotalSpendTime, int LevelTime, int maxSpendTime);
// Fills `botData` with a random id and name, a face that suits the name, and the given scores. `botTimer` is how many
// seconds the bot needs for a level. Returns `botData`.
IBotData& GenerateBotData(IBotData& botData, int botTimer, int startScore, int reachScore);

// Chooses a face for the bot that suits its name, and that as few of the others as possible have.
void ChooseFace(IBotData& botData, const std::vector<int>& facesOfOthers);

}  // namespace BotHandler
