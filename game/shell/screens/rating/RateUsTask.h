#pragma once

#include "engine/objects/Component.h"

// The last entry of the task list, which opens RateUs. It is hidden up to level `RateUsUnlockLevel`, and once the game
// no longer asks for a rating (AppRating::InAppRatingIsDone).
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
