#pragma once

#include <vector>

#include "engine/objects/Calls.h"
#include "engine/objects/Component.h"
#include "engine/time/Routine.h"
#include "game/liveops/harvest/HarveshProgress.h"

class Text;

// Counts down to the end of a week of the month, for harvests that take turns every week. On the days 29 to 31 it ends
// the harvest at once. Don't use it in a scene while the harvest runs from Monday to Monday.
class HarvestTimerScript final : public Component {
 public:
  static inline Ref<HarvestTimerScript> Instance;
  static void Describe(Description<HarvestTimerScript>& type);
  static int GetCurrentDay();

  void StartEventTimer();

  void OnEnabled() override;

 private:
  Routine CountDown();

  std::vector<Ref<Text>> HarvestTimer;
  Calls<> OnTimerFinish;
  HarveshProgress::HarvestType ThisHarvestType{};
  Running MyTimer;
};
