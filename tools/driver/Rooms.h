#pragma once

#include <vector>

#include "game/meta/makeover/episodes/MakeoverTaskProgressData.h"

class Game;
class MakeoverEpisodeController;

// Opens the rooms of the episodes, and sets what stands in them.
namespace Rooms {

// Opens an episode's room from the main scene, without the story and its reveal. Downloads the episode first if
// necessary.
MakeoverEpisodeController& Open(Game& game, int episode);
// Sets the first `renewed` things of the open room to `state`, and the others to state 0, in which they are wrecks.
// Also stores these states.
void Furnish(Game& game, int renewed, int state);
// Returns the entries for the episode's progress table that SlotCollector makes from the hands-on tasks. The episode
// must be on the device.
std::vector<MakeoverTaskProgressData> CollectSlots(int episode);

}  // namespace Rooms
