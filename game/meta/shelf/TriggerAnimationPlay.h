#pragma once

#include "engine/input/HitArea.h"
#include "engine/objects/Calls.h"

// Makes calls, which an author sets, when something enters, stays in or leaves this object's hit area.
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
