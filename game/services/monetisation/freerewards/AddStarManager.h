#pragma once

#include "engine/objects/Component.h"
#include "engine/time/DateTime.h"

// The limit on ads that pay a star: after every few a cooldown, which GameDelegates::onStarWatchAdTimer and its kin
// announce and which outlasts the run. Fields: FreeWatchAdCount (0: no limit), WatchAdDelayInSeconds, CanShowAdButon.
class AddStarManager final : public Component {
 public:
  static constexpr char NextWatchAdTimeKey[] = "NextWatchAdTimeKey";

  // None where there are no ads.
  static inline Ref<AddStarManager> instance;
  static void Describe(Description<AddStarManager>& type);
  static bool AreAdsOffered() { return instance && instance->CanShowAdButon; }
  static bool IsCoolingDown() { return instance && instance->IsAdNotAvalible; }
  static DateTime NextWatchAdTime();

  void IncreaseCount();

  void OnCreated() override;
  void OnEnabled() override;

  // The remote configuration may set it.
  bool CanShowAdButon = true;
  bool IsAdNotAvalible = false;

 private:
  Routine CoolDown();

  int FreeWatchAdCount = 0;
  float WatchAdDelayInSeconds = 0;
  int currentWatchAdCount = 0;
};
