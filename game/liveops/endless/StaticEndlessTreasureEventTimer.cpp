/*
 * Keeps the event's state, timer and first opening under fixed keys in the game's stores. Setting
 * the state doesn't start a timer, so callers do both.
 */
#include "game/liveops/endless/StaticEndlessTreasureEventTimer.h"

#include <algorithm>

#include "game/core/store/MyDB.h"
#include "game/core/store/SPrefs.h"
#include "game/core/time/GlobalTimerScript.h"

namespace StaticEndlessTreasureEventTimer {

// In the order of State, because the functions below convert by index: "Running" is 1.
constexpr std::string_view kStateNames[] = {"None", "Running", "Finished"};

// A missing or unknown text counts as None.
State GetCurrentState() {
  const auto found = std::ranges::find(kStateNames, MyDB::GetStringData(ChefEndlessTreasureEventStatus));
  return found == std::end(kStateNames) ? State::None : State(found - kStateNames);
}

void SetCurrentState(State state) { SPrefs::SetString(ChefEndlessTreasureEventStatus, kStateNames[int(state)]); }

void StartTimer(int minutes) { GlobalTimerScript::SetTimer(ChefEndlessTreasureEventTimerKey, minutes); }

bool IsEventActive() { return MyDB::GetIntData(DBKeys::Level) >= Unlocked_Level; }

void EventOpenOnce() { SPrefs::SetBool(ChefEndlessTreasureEventUnlockedKey, true); }

bool IsEventFreshUnlocked() { return !MyDB::HasKey(ChefEndlessTreasureEventUnlockedKey); }

}  // namespace StaticEndlessTreasureEventTimer
