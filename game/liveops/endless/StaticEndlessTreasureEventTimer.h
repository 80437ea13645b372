#pragma once

// The stored state of the endless treasure: it runs for four days, and then pauses for six.
namespace StaticEndlessTreasureEventTimer {

enum class State { None, Running, Finished };

inline constexpr int eventTimeInMinutes = 5760;
inline constexpr int eventHoldInMinutes = 8640;
inline constexpr int Unlocked_Level = 32;
inline constexpr char ChefEndlessTreasureEventStatus[] = "ChefEndlessTreasureEventStatus";
inline constexpr char ChefEndlessTreasureEventTimerKey[] = "ChefEndlessTreasureEventTimerKey";
inline constexpr char ChefEndlessTreasureEventUnlockedKey[] = "ChefEndlessTreasureEventUnlockedKey";
// Stores when the run began. The pause keeps this value, because the chains go on with the same cards.
inline constexpr char RunStartKey[] = "ChefEndlessTreasureRunStart";

State GetCurrentState();
void SetCurrentState(State state);
void StartTimer(int minutes);
// True from level 32 on, also in the pause.
bool IsEventActive();
void EventOpenOnce();
// True until the player opens the event's window for the first time in this run.
bool IsEventFreshUnlocked();

}  // namespace StaticEndlessTreasureEventTimer
