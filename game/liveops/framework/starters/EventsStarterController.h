#pragma once

#include <vector>

#include "engine/objects/Event.h"
#include "game/liveops/framework/schedule/EventDayData.h"
#include "game/liveops/framework/starters/IBasicEvent.h"

NAMED_ENUM(EventGoalTarget, RedCandy, YellowCandy, PurpleCandy, BlueCandy, TNT, Mallet, MagicWand, MultiRocket,
           MultiColorBooster, BombRocket, Propeller, TaskComplete, SendHeartRequest, RequestHeart, LevelWinNoLose,
           LevelWin);

// Finds out which IBasicEvents run: when the game starts, after each won level, and when the player's public record has
// changed.
class EventsStarterController final : public Component {
 public:
  static inline Ref<EventsStarterController> instance;
  // Raised when the player has come closer to a goal of the team quest. The number is the progress made.
  static inline Event<EventGoalTarget, int> onGameEventTargetRaise;
  static void Describe(Description<EventsStarterController>& type);

  static void RaiseOnGameEventTargetRaise(EventGoalTarget eventGoalTarget, int progress) {
    onGameEventTargetRaise.Raise(eventGoalTarget, progress);
  }
  static int GetDayDifference(int startDay, int endDay) { return (endDay - startDay + 7) % 7; }
  static int GetDayDifference(Weekday startDay, Weekday endDay) { return GetDayDifference(int(startDay), int(endDay)); }

  void CheckForTodayEvents();
  void CheckForUserDataDependentEvents();

  template <class T>
  T* GetEvent() const {
    return FirstOf<T>(AllMyEventsSceneObject);
  }
  template <class T>
  T* GetOnlineEvent() const {
    return FirstOf<T>(AllMyOnlineEventsSceneObject);
  }

  // These two return the game's time with a test offset (`spanDaysToAdd` and so on), which is 0 except in development
  // builds. GetCurrentTime adds it only if `isTestTimer` is set.
  DateTime GetCurrentTime() const;
  DateTime GetDateTimeNow() const;
  // Returns the last midnight in the device's time zone, plus the test offset.
  DateTime GetToday() const;
  DateTime GetTodayDate() const { return GetToday().Date(); }
  // These two return the start and the end of a weekly event. For other kinds of events they return the present time.
  DateTime GetEventStartDateTime(TimerType type, int StartDay, int EndDay) const;
  DateTime GetEventEndDateTime(TimerType type, int StartDay, int EndDay, bool isEndAtTheEndOfDay) const;

  void OnCreated() override;
  void OnEnabled() override;
  void OnStart() override { CheckForTodayEvents(); }

  // CheckForTodayEvents goes through the first list, and GetEvent searches it. GetOnlineEvent searches the second one.
  std::vector<Ref<IBasicEvent>> AllMyEventsSceneObject;
  std::vector<Ref<IBasicEvent>> AllMyOnlineEventsSceneObject;

 private:
  template <class T>
  static T* FirstOf(const std::vector<Ref<IBasicEvent>>& events) {
    for (const Ref<IBasicEvent>& event : events) {
      if (T* const found = dynamic_cast<T*>(event.Get())) return found;
    }
    return nullptr;
  }

  TimeSpan TestOffset() const;

  bool isTestTimer = false;
  int spanDaysToAdd = 0;
  int spanHoursToAdd = 0;
  int spanMinutesToAdd = 0;
  int spanSecondsToAdd = 0;
};
