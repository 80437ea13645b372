#pragma once

#include "engine/objects/Component.h"

class Button;
class MyTipManager;
class Signals;
class UI_TimeDifference;

// Shows its button while the player may play the day's extra level (a tip level). The first press starts the time in
// which the level can be played, and from then on the button counts it down.
class TipLevelButton final : public Component {
 public:
  static void Describe(Description<TipLevelButton>& type);

  void OnStart() override;

 private:
  void Refresh();
  void Press();

  Ref<MyTipManager> tips;
  Ref<Signals> signals;
  Ref<Button> button;
  Ref<UI_TimeDifference> TipLevelCountdownUI;
};
