#pragma once

#include <vector>

// The stored ids of the quests that were accepted and still wait for QuestTaskController::CompleteEpisode, on whichever
// device of the player comes first.
namespace OwedCompletions {

inline constexpr char kKey[] = "OwedEpisodeCompletions";

std::vector<int> All();
void Add(int questId);
void Remove(int questId);

}  // namespace OwedCompletions
