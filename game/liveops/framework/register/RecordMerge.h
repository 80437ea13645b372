#pragma once

#include "game/liveops/framework/register/EventEntries.h"
#include "game/liveops/framework/register/LiveEvents.h"

// Decides how the records that two devices have of one event are merged. These functions only compare and build
// records. SharedEvents calls them, and then changes the store.
namespace RecordMerge {

enum class Outcome {
  KeepOwn,
  // The player has reached something on the other device that may still be owed. The player may never open that device
  // again, so this one pays.
  KeepOwnAndPayTheirs,
  TakeTheirs,
  PayOwnAndTakeTheirs,
  // The player has played on both devices. Join returns the merged record.
  Join,
};

// `atLastSync` is the record that both devices had then. Null if they have never synced.
Outcome Decide(const LiveEvent& event, const EventEntries& own, const EventEntries& theirs,
               const EventEntries* atLastSync);
// Merges two records of the same round. `atLastSync` may be of an earlier round.
EventEntries Join(const LiveEvent& event, EventEntries own, const EventEntries& theirs, const EventEntries* atLastSync);

// Returns the round and how far the player is in it, with everything that a sync must not lose.
LiveEvent::Standing PlaceIn(const LiveEvent& event, const EventEntries& record);
// True if the event has counts but no goals. Examples are the passes.
bool IsOnlyCounting(const LiveEvent& event);
// True if the round is in the future. Only a clock that is ahead can have begun it. A day's difference is fine, because
// right clocks may disagree about midnight.
bool IsToCome(DateTime round);

}  // namespace RecordMerge
