#pragma once

#include <cstdint>
#include <optional>

#include "engine/objects/Callback.h"
#include "game/liveops/harvest/HarvestDataFile.h"

struct EventEntries;

// The stored state and the rules of the harvest's three tracks. Needs no screen. Whatever pays a cell also stores that
// it is claimed in the same step.
namespace HarvestTrack {

inline constexpr BoosterHarvestType kMain = BoosterHarvestType::BoosterHarvest;

// Returns the track's active cell, counted from 1: the next one to claim.
int ActiveCell(BoosterHarvestType track = kMain);
// Returns how many candies the main track's active cell holds.
int Progress();
// Always true for the main track.
bool IsBought(BoosterHarvestType track);
// True if the stored week has ended, and the next one has not begun yet.
bool IsWeekOver();
// Returns how many candies a week has brought, including those in full cells that are not claimed yet. See
// LiveEvent::gathered.
int64_t GatheredIn(const EventEntries& week);
// Moves tracks that were bought for a future week to the present one. See LiveEvent::bringBackBought.
void BringBackBought(EventEntries& weekToCome);
// True if a track that is bought now will pay something: for the cells that the main track has passed this week, or
// because the player still has levels to play.
bool IsWorthBuying();
// Returns a text key.
const char* NameOf(BoosterHarvestType track);

// True if the track's active cell can be claimed. On the main track this cell must be full. A bought track can claim
// the cells that the main track has passed.
bool CanClaim(BoosterHarvestType track);
// Returns the bought track that has a cell to claim, premium first, or nothing.
std::optional<BoosterHarvestType> BoughtTrackToClaim();
// Pays all cells that the track has reached, and shows their rewards together. The grand prize needs a call of its own.
// `shown` is called after the reward screen, or never if the game is closed before.
void Claim(BoosterHarvestType track, Callback<> shown);
// True if the track's active cell is the grand prize, or if the grand prize is already claimed.
bool IsGrandPrizeReached(BoosterHarvestType track);
// Returns the rewards of all cells that can be claimed, on all tracks, and marks them as claimed. EventReset pays them.
HarvestDataFile::Rewards TakeReached();

// Registers the products of the two bought tracks, which can then be delivered as long as `service` lives. Pass a
// component that lives as long as the process.
void RegisterProducts(Ref<Tracked> service);
// For developers. Deletes the progress and the purchases.
void Reset();

}  // namespace HarvestTrack
