#pragma once

// The stored phase of the endless treasure, which runs for four days and pauses for six.
namespace StaticEndlessTreasureEventTimer {

enum class State { None, Running, Finished };

inline constexpr int eventTimeInMinutes = 5760;
inline constexpr int eventHoldInMinutes = 8640;
inline constexpr int Unlocked_Level = 32;
inline constexpr char ChefEndlessTreasureEventStatus[] = "ChefEndlessTreasureEventStatus";
inline constexpr char ChefEndlessTreasureEventTimerKey[] = "ChefEndlessTreasureEventTimerKey";
inline constexpr char ChefEndlessTreasureEventUnlockedKey[] = "ChefEndlessTreasureEventUnlockedKey";
// The moment at which the run began. The pause after it goes on with its cards.
inline constexpr char RunStartKey[] = "ChefEndlessTreasureRunStart";

State GetCurrentState();
void SetCurrentState(State state);
void StartTimer(int minutes);
// The player has reached its level, whatever the phase.
bool IsEventActive();
void EventOpenOnce();
// The event's popup has not been opened in this run.
bool IsEventFreshUnlocked();

}  // namespace StaticEndlessTreasureEventTimer
