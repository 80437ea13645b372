#pragma once

#include <vector>

#include "engine/objects/Event.h"
#include "game/liveops/framework/schedule/EventDayData.h"
#include "game/liveops/framework/starters/IBasicEvent.h"

NAMED_ENUM(EventGoalTarget, RedCandy, YellowCandy, PurpleCandy, BlueCandy, TNT, Mallet, MagicWand, MultiRocket,
           MultiColorBooster, BombRocket, Propeller, TaskComplete, SendHeartRequest, RequestHeart, LevelWinNoLose,
           LevelWin);

// Decides which self-contained events run: at the start, after a won level and when the player's data change.
class EventsStarterController final : public Component {
 public:
  static inline Ref<EventsStarterController> instance;
  // Progress towards a goal of the team's quest.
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

  // With the test offset, which counts inside the editor only; the first one only while isTestTimer is on.
  DateTime GetCurrentTime() const;
  DateTime GetDateTimeNow() const;
  // From the device's local midnight.
  DateTime GetToday() const;
  DateTime GetTodayDate() const { return GetToday().Date(); }
  // Of a weekly window; now for any other kind.
  DateTime GetEventStartDateTime(TimerType type, int StartDay, int EndDay) const;
  DateTime GetEventEndDateTime(TimerType type, int StartDay, int EndDay, bool isEndAtTheEndOfDay) const;

  void OnCreated() override;
  void OnEnabled() override;
  void OnStart() override { CheckForTodayEvents(); }

  // The events that are tested for running, and those that others look up.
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
