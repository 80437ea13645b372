#pragma once

#include "engine/motion/Tween.h"
#include "engine/objects/Component.h"
#include "engine/time/Routine.h"

class Scroll;

// Brings a chat to its newest message, and offers the way back there while the player reads further up.
class SetChatHeight final : public Component {
 public:
  static void Describe(Description<SetChatHeight>& type);

  void GotoBottom();
  void OnValuUpdate();
  void TurnOffButtons();

  void OnEnabled() override;

 private:
  Routine Settle();
  float DistanceFromBottom() const;

  Ref<Scroll> scroll;
  Ref<GameObject> bottomButton;
  bool alreadySet = false;
  Tween scrollMoveTweener;
  Tween hiding;
};
