#pragma once

#include <vector>

// Stores the ids of the accepted quests for which QuestTaskController::CompleteEpisode must still be called. The list
// is synced, so that any of the player's devices can make this call.
namespace OwedCompletions {

inline constexpr char kKey[] = "OwedEpisodeCompletions";

std::vector<int> All();
void Add(int questId);
void Remove(int questId);

}  // namespace OwedCompletions
