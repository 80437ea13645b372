#pragma once

#include "game/board/powerups/relays/PowerUpRelay.h"

// Turns the events in the clip of a tool's strike into callbacks. All tools use this class. The clip starts by itself.
class MalletAnimationComponent final : public PowerUpRelay {
 public:
  static void Describe(Description<MalletAnimationComponent>& type);

  void RegisterTriggerTouchEvent(Callback<> action) { triggerTouchEvent = std::move(action); }
  void RegisterTriggerReleaseEvent(Callback<> action) { triggerReleaseEvent = std::move(action); }
  // The first is called when the tool hits the square, the second when the player may go on.
  void OnTriggerTouch() { Relay(triggerTouchEvent); }
  void OnTriggerRelease() { Relay(triggerReleaseEvent); }
  void PlaySpawnSound() const;
  void ClearAnimationActions() override;

 private:
  Callback<> triggerTouchEvent;
  Callback<> triggerReleaseEvent;
};
