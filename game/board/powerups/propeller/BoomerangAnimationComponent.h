#pragma once

#include "game/board/powerups/propeller/PropellerAnimationComponent.h"

// A boomerang in flight.
class BoomerangAnimationComponent final : public TakeOffRelay {
 public:
  static void Describe(Description<BoomerangAnimationComponent>& type);

  // Sets the boomerang's colour to that of `type`. Does nothing if that kind has no colour.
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
  // One picture for each colour, in the order of DropItemType from BlueColor on.
  std::vector<SpritePtr> colors;

 private:
  Callback<> boomerangTriggerEvent;
};
