#pragma once

#include "engine/objects/Event.h"

enum class AllEvents;
enum class DropItemType;
enum class Match3BoosterType;

// The signals that tell live events what the player does in levels and on the main screen. InGameEventsHandler raises
// most of them. Subscribe in a component that exists during a level too, unlike those of the main scene:
//   BridgeSignals::OnPieceDestroyed.Add(this, &BoosterHarvest::IncreaseScore);
namespace BridgeSignals {

// Raised for every destroyed piece. Check the kind of piece before you ask whether the event runs, because that reads
// the local store.
inline Event<DropItemType> OnPieceDestroyed;
// Raised when a booster was used. A fired propeller counts as DoublePropellers, and a bomb combined with a rocket as
// BombAndRocket.
inline Event<Match3BoosterType> OnBoosterUsed;
// Raised with the points that a multi-colour candy has won for the spring season event.
inline Event<int> OnSpringSeasonScore;
inline Event<int> OnCoinsUsed;
inline Event<> OnMapTaskDone;
inline Event<> OnAdWatched;

// Raised when a level starts or is lost. Events then drop the points that they haven't stored yet.
inline Event<> OnProgressReset;
// Raised once for each won level, as soon as the win is certain and before the ending plays. The value is true if the
// player won on the first try.
inline Event<bool> OnLevelWon;
// Raised when events must store the points of the running level: at the win, each time the ending has brought more, and
// when the success popup opens.
inline Event<> OnStoreProgress;
// Raised when a won level has made the win streak longer. That happens when the success popup opens, or at the next
// start if the game was closed before. GameDelegates::onLevelWin follows.
inline Event<> OnStreakGrown;
inline Event<> OnLevelLost;

// Raised after each check of the date, even if the day is still the same. The date is only checked while the device's
// clock is right, or when the server has just corrected the game's clock.
inline Event<> OnDayChecked;
// Raised when the event may have got a prize to claim, or has none any more.
inline Event<AllEvents> OnClaimChanged;

}  // namespace BridgeSignals
