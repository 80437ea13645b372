#pragma once

#include "engine/input/HitArea.h"
#include "engine/objects/Calls.h"

// Turns what enters, stays in and leaves its area into authored calls.
class TriggerAnimationPlay final : public Component, public OverlapListener {
 public:
  static void Describe(Description<TriggerAnimationPlay>& type);

  void OnOverlap(HitArea& other, bool began) override;
  void OnUpdate() override;

 private:
  Calls<> TriggeredEnter;
  Calls<> TriggeredExit;
  Calls<> TriggeredStay;
  int inside = 0;
};
