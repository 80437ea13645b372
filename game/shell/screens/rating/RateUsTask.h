#pragma once

#include "engine/objects/Component.h"

// The last entry of the task list: it offers the rating prompt above a level, until the player has rated.
class RateUsTask final : public Component {
 public:
  static void Describe(Description<RateUsTask>& type);

  void OnEnabled() override { TurnOnOffObject(); }
  void OnStart() override { MoveToEnd(); }

  void TurnOnOffObject();
  void OpenRateUsPopup();

 private:
  void MoveToEnd();

  Ref<GameObject> TargetObject;
  float RateUsUnlockLevel = 0;
};
