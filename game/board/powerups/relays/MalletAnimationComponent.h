#pragma once

#include "game/board/powerups/relays/PowerUpRelay.h"

// The strike of any of the four tools. Its clip starts by itself.
class MalletAnimationComponent final : public PowerUpRelay {
 public:
  static void Describe(Description<MalletAnimationComponent>& type);

  void RegisterTriggerTouchEvent(Callback<> action) { triggerTouchEvent = std::move(action); }
  void RegisterTriggerReleaseEvent(Callback<> action) { triggerReleaseEvent = std::move(action); }
  // The tool hits; the player may go on.
  void OnTriggerTouch() { Relay(triggerTouchEvent); }
  void OnTriggerRelease() { Relay(triggerReleaseEvent); }
  void PlaySpawnSound() const;
  void ClearAnimationActions() override;

 private:
  Callback<> triggerTouchEvent;
  Callback<> triggerReleaseEvent;
};
