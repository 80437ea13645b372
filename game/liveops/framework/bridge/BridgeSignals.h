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
// A booster was used: also a fired propeller, and a bomb that was moved onto a rocket.
inline Event<Match3BoosterType> OnBoosterUsed;
// The points that a multi-colour candy has made for the spring season.
inline Event<int> OnSpringSeasonScore;
inline Event<int> OnCoinsUsed;
inline Event<> OnMapTaskDone;
inline Event<> OnAdWatched;

// A level starts or is lost: what is pending is dropped.
inline Event<> OnProgressReset;
// The goals are met, and the player has moved on, whatever becomes of the show: was it the first try?
inline Event<bool> OnLevelWon;
// What is pending is stored: at the win, whenever its ending has brought more, and when the success popup shows.
inline Event<> OnStoreProgress;
// The win is paid. GameDelegates::onLevelWin follows.
inline Event<> OnStreakGrown;
inline Event<> OnLevelLost;

// After each look at the calendar with a trusted clock, whether or not the day has changed; and when the server has set
// the game's clock, however the device's stands.
inline Event<> OnDayChecked;
// Whether that event has something to claim may have changed.
inline Event<AllEvents> OnClaimChanged;

}  // namespace BridgeSignals
