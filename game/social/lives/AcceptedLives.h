#pragma once

#include "engine/objects/Callback.h"

struct LifeKey;

// The last lives that the player has accepted, on any of his devices. Their sources are in the cloud, where taking one
// out can fail, and the world's chat keeps its messages; this record says that such a life is not offered again. It is
// stored with the wallet, and shared with his other devices through a document of his own.
namespace AcceptedLives {

void Add(const LifeKey& life);
bool Has(const LifeKey& life);

// Follows what his other devices accept.
void Follow(Callback<> changed);
// False while it is not known yet what they have accepted.
bool IsKnown();

}  // namespace AcceptedLives
