#pragma once

#include "engine/motion/Tween.h"
#include "engine/objects/Component.h"
#include "engine/time/Routine.h"

class Scroll;
class Text;

// Scrolls a chat to its newest message when it opens. While the player reads further up, shows a button that leads back
// to the end.
class SetChatHeight final : public Component {
 public:
  static void Describe(Description<SetChatHeight>& type);

  void GotoBottom();
  void OnValuUpdate();
  void TurnOffButtons();
  // Counts a new message at the end. The button then stays, with the number of new messages, until the player has seen
  // the end.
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
