#pragma once

#include "engine/objects/Callback.h"

struct LifeKey;

// The lives that the player has accepted lately, on any device. They are not offered again, even if they are still at
// their source: removing them from the cloud can fail, and the global chat keeps its messages. Call `Add` in the same
// frame in which the player gets the life, so that both are stored together.
namespace AcceptedLives {

void Add(const LifeKey& life);
bool Has(const LifeKey& life);

// Listens to the lives that the player accepts on other devices, and calls `changed` when there is news.
void Follow(Callback<> changed);
// False until the cloud has told which lives were accepted on other devices.
bool IsKnown();

}  // namespace AcceptedLives
