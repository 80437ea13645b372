#pragma once

#include "engine/input/HitArea.h"
#include "engine/objects/Component.h"

// Tells the progress bar of a hands-on task that the player is at work, as long as the tool `cleanerObject` is over
// this object's hit area.
class HandAnimationColider final : public Component, public OverlapListener {
 public:
  static void Describe(Description<HandAnimationColider>& type);

  void OnOverlap(HitArea& other, bool began) override;
  void OnUpdate() override;

 private:
  Ref<GameObject> cleanerObject;
  bool isInside = false;
};
