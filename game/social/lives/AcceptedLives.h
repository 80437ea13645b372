#pragma once

struct LifeKey;

// The last lives that the player has accepted. Their sources are in the cloud, where taking one out can fail; this
// record is stored with the wallet, so that such a life is not offered again.
namespace AcceptedLives {

void Add(const LifeKey& life);
bool Has(const LifeKey& life);

}  // namespace AcceptedLives
