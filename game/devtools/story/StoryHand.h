#pragma once

#include "engine/time/Routine.h"

// The finger of the story's automatic player.
namespace StoryHand {

// For as long as it runs, presses what the story waits for: it pays tasks, takes the offered choices and names, skips
// the work by hand, rubs hidden pictures clean, claims gifts and chests, and fetches the next episode.
Routine Help();
// Until the level scene has come and gone: leaves a won level, and tries a lost one again with lives that it adds.
Routine HelpInLevel();

}  // namespace StoryHand
