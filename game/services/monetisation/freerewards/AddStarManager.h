#pragma once

#include "engine/objects/Component.h"
#include "engine/time/DateTime.h"

// Limits the ads that pay a star. After every `FreeWatchAdCount` ads there is a break of `WatchAdDelayInSeconds`, which
// goes on if the game is restarted. GameDelegates::onStarWatchAdTimer reports the time left.
// Fields: FreeWatchAdCount (0: no limit), WatchAdDelayInSeconds, CanShowAdButon.
class AddStarManager final : public Component {
 public:
  static constexpr char NextWatchAdTimeKey[] = "NextWatchAdTimeKey";

  // Null on a device without ads.
  static inline Ref<AddStarManager> instance;
  static void Describe(Description<AddStarManager>& type);
  static bool AreAdsOffered() { return instance && instance->CanShowAdButon; }
  static bool IsCoolingDown() { return instance && instance->IsAdNotAvalible; }
  static DateTime NextWatchAdTime();

  void IncreaseCount();

  void OnCreated() override;
  void OnEnabled() override;

  // Whether ads for stars are offered at all. The remote configuration can change this.
  bool CanShowAdButon = true;
  bool IsAdNotAvalible = false;

 private:
  Routine CoolDown();

  int FreeWatchAdCount = 0;
  float WatchAdDelayInSeconds = 0;
  int currentWatchAdCount = 0;
};
