#pragma once

#include "game/board/powerups/propeller/PropellerAnimationComponent.h"

// A boomerang in the air.
class BoomerangAnimationComponent final : public TakeOffRelay {
 public:
  static void Describe(Description<BoomerangAnimationComponent>& type);

  // The picture of that piece's colour; a kind without one changes nothing.
  void SetVisuals(DropItemType type);
  // Only logs an error.
  void SetFinishVisuals(DropItemType type) const;
  void Reset() { SetEmission(particlesToDisable, true); }
  void DisableVisuals();
  void CheckOnFlyAnimationPlayIfNot();

  void RegisterBoomerangTriggerEvent(Callback<> action) { boomerangTriggerEvent = std::move(action); }
  void OnBoomerangTrigger() { Relay(boomerangTriggerEvent); }
  void OnTakeOff() override;
  void ClearEvents() { ClearAnimationActions(); }
  void ClearAnimationActions() override;
  void OnEnabled() override;

  Ref<GameObject> boomerangObject;
  Ref<SpriteView> boomerangSpriteRenderer;
  // For the colours 1 to 6.
  std::vector<SpritePtr> colors;

 private:
  Callback<> boomerangTriggerEvent;
};
