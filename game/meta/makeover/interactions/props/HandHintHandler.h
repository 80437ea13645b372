#pragma once

#include "engine/input/PointerTarget.h"
#include "engine/motion/Tween.h"
#include "engine/objects/Component.h"

// A hand that shows again and again how to drag the tool. It stops when the player touches this object or skips the
// task.
class HandHintHandler final : public Component, public PointerTarget {
 public:
  static void Describe(Description<HandHintHandler>& type);

  void OnEnabled() override;
  void OnStart() override;
  void OnPressed(const Touch&) override { Stop(); }

  Ref<GameObject> StartPos;
  Ref<GameObject> EndPos;

 private:
  void Stop();

  Ref<GameObject> HandObject;
  Tween HandMoveSequance;
};
