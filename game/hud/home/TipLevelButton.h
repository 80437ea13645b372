#pragma once

#include "engine/objects/Component.h"

class Button;
class MyTipManager;
class Signals;
class UI_TimeDifference;

// Shows its button while a tip level can be played. The first press opens the window, whose time it then counts down.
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
