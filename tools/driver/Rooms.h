#pragma once

#include <vector>

#include "game/meta/makeover/episodes/MakeoverTaskProgressData.h"

class Game;
class MakeoverEpisodeController;

// What the driver knows of the episodes and their rooms.
namespace Rooms {

// From the main scene, without reveal or story. An episode that comes in a bundle is downloaded first.
MakeoverEpisodeController& Open(Game& game, int episode);
// Stores and shows the first `renewed` things of the open room in that state, and the others as a wreck.
void Furnish(Game& game, int renewed, int state);
// What the slot collector finds in the hands-on records of an episode that is on the device.
std::vector<MakeoverTaskProgressData> CollectSlots(int episode);

}  // namespace Rooms
