#pragma once

#include "engine/motion/Tween.h"
#include "engine/objects/Component.h"
#include "engine/time/Routine.h"

class Scroll;
class Text;

// Brings a chat to its newest message, and offers the way back there while the player reads further up.
class SetChatHeight final : public Component {
 public:
  static void Describe(Description<SetChatHeight>& type);

  void GotoBottom();
  void OnValuUpdate();
  void TurnOffButtons();
  // Something new stands at the end. The way there then shows, with their number, until he has been there.
  void CountNews();

  void OnEnabled() override;

 private:
  Routine Settle();
  float DistanceFromBottom() const;
  void ShowNews();

  Ref<Scroll> scroll;
  Ref<GameObject> bottomButton;
  Ref<GameObject> newsBadge;
  Ref<Text> newsCount;
  int news = 0;
  bool alreadySet = false;
  Tween scrollMoveTweener;
  Tween hiding;
};
