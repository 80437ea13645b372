#pragma once

#include <cstdint>
#include <optional>

#include "engine/objects/Callback.h"
#include "game/liveops/harvest/HarvestDataFile.h"

struct EventEntries;

// What is stored of the three tracks, and the two ways in which they pay. Both store the claim with the grant; `shown`
// follows the reward screen, and may never come.
namespace HarvestTrack {

inline constexpr BoosterHarvestType kMain = BoosterHarvestType::BoosterHarvest;

// From 1.
int ActiveCell(BoosterHarvestType track = kMain);
int Progress();
// The main track always is.
bool IsBought(BoosterHarvestType track);
// The stored week has ended, and the next has not begun yet.
bool IsWeekOver();
// See LiveEvent.
int64_t GatheredIn(const EventEntries& week);
void BringBackBought(EventEntries& weekToCome);
// Who buys a track now gets something for it: cells that the main one has passed, or can reach this week or in the one
// that is due.
bool IsWorthBuying();
// A term.
const char* NameOf(BoosterHarvestType track);

// The main track's cell when it is full; a bought track's when the main one has passed it.
bool CanClaim(BoosterHarvestType track);
// The bought track that is behind, premium first.
std::optional<BoosterHarvestType> BoughtTrackToClaim();
// All that the track has reached, shown together; the grand prize comes by itself.
void Claim(BoosterHarvestType track, Callback<> shown);
// The track stands at the grand prize, or has given it.
bool IsGrandPrizeReached(BoosterHarvestType track);
// All that can be claimed, for the reset that pays it.
HarvestDataFile::Rewards TakeReached();

// For a service of the process: the products of the two tracks are delivered while it lives.
void RegisterProducts(Ref<Tracked> service);
// For developers.
void Reset();

}  // namespace HarvestTrack
