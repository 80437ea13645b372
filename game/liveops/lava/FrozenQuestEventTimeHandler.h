#pragma once

#include "engine/objects/Component.h"
#include "engine/time/DateTime.h"

class FrozenQuestEvent;

// Knows the three time spans of the lava quest: the cycle, the player's run, and the break after a closed cycle. Reads
// the stored schedule, because the timer beside the button does not exist during a level.
class FrozenQuestEventTimeHandler final : public Component {
 public:
  static void Describe(Description<FrozenQuestEventTimeHandler>& type);

  bool IsEventUnlocked() const;
  bool IsInActiveTimer() const;
  bool IsInRunTimer() const;
  bool IsInHaltTimer() const;
  bool IsEventUnlockedAndActive() const;

  // These two are in local time.
  DateTime GetEventStartDateTime() const;
  DateTime GetEventEndDateTime() const { return GetEventStartDateTime().AddMinutes(eventTotalRunTimeInMinutes); }
  void SaveStartAndEndTime();
  // Begins a new cycle if one is due.
  void OnCheckForFrozenQuestEventInitialize();

  bool isRequiredLogiIn = true;
  int eventTotalRunTimeInMinutes = 1440;
  int eventBreakInMinutes = 30;

 private:
  Ref<FrozenQuestEvent> frozenQuestEvent;
};
