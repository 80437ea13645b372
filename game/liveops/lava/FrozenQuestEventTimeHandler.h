#pragma once

#include "engine/objects/Component.h"
#include "engine/time/DateTime.h"

class FrozenQuestEvent;

// The lava quest's three windows: the cycle, the player's run in it, and the break after it. It asks the stored
// schedule, as the timer beside the button is gone during a level.
class FrozenQuestEventTimeHandler final : public Component {
 public:
  static void Describe(Description<FrozenQuestEventTimeHandler>& type);

  bool IsEventUnlocked() const;
  bool IsInActiveTimer() const;
  bool IsInRunTimer() const;
  bool IsInHaltTimer() const;
  bool IsEventUnlockedAndActive() const;

  // In local time.
  DateTime GetEventStartDateTime() const;
  DateTime GetEventEndDateTime() const { return GetEventStartDateTime().AddMinutes(eventTotalRunTimeInMinutes); }
  void SaveStartAndEndTime();
  // Opens a new cycle when one is due.
  void OnCheckForFrozenQuestEventInitialize();

  bool isRequiredLogiIn = true;
  int eventTotalRunTimeInMinutes = 1440;
  int eventBreakInMinutes = 30;

 private:
  Ref<FrozenQuestEvent> frozenQuestEvent;
};
