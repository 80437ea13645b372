#pragma once

#include "engine/objects/Event.h"

enum class AllEvents;
enum class DropItemType;
enum class Match3BoosterType;

// Where an event connects itself to the InGameEventsHandler. Listen with an owner that lives through a level:
//   BridgeSignals::OnPieceDestroyed.Add(this, &BoosterHarvest::IncreaseScore);
namespace BridgeSignals {

// For every piece: look at its kind before asking the store whether the event runs.
inline Event<DropItemType> OnPieceDestroyed;
// Also a fired propeller, and a bomb that was moved onto a rocket.
inline Event<Match3BoosterType> OnBoosterUsed;
// The points that a multi-colour candy has made for the spring season.
inline Event<int> OnSpringSeasonScore;
inline Event<int> OnCoinsUsed;
inline Event<> OnMapTaskDone;
inline Event<> OnAdWatched;

// A level starts or is lost: what is pending is dropped.
inline Event<> OnProgressReset;
// A level's goals are met, and the player has moved on: what counts levels against a clock counts it now. First it is
// said whether it was the first try; the contests score last, and not for a tip level.
inline Event<bool> OnTriesJudged;
inline Event<> OnWonLevelCounted;
inline Event<> OnContestsScore;
// After the ending. GameDelegates::onLevelWin follows.
inline Event<> OnStreakGrown;
// The level is won, and its show has begun. If the game ends in it, the next start takes up again what was pending.
inline Event<> OnPendingNoted;
inline Event<> OnPendingResumed;
// The success popup shows: what is pending is stored.
inline Event<> OnSuccessShown;
// The steps of a loss: before OnProgressReset, and last of all.
inline Event<> OnStreakBroken;
inline Event<> OnLevelLost;

// After each look at the calendar with a trusted clock, whether or not the day has changed.
inline Event<> OnDayChecked;
// Whether that event has something to claim may have changed.
inline Event<AllEvents> OnClaimChanged;

}  // namespace BridgeSignals
