#pragma once

#include "engine/input/HitArea.h"
#include "engine/objects/Component.h"

// Tells the progress bar while the tool is over its area.
class HandAnimationColider final : public Component, public OverlapListener {
 public:
  static void Describe(Description<HandAnimationColider>& type);

  void OnOverlap(HitArea& other, bool began) override;
  void OnUpdate() override;

 private:
  Ref<GameObject> cleanerObject;
  bool isInside = false;
};
