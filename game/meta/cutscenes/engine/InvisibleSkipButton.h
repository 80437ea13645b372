#pragma once

#include "engine/objects/Component.h"

class Button;
class CutsceneManager;
class Signals;

// An invisible button in the upper left corner during cutscenes. Every fifth tap ends the dialogue. If there is no
// dialogue, it starts the fast-forward.
class InvisibleSkipButton final : public Component {
 public:
  static void Describe(Description<InvisibleSkipButton>& type);

  void OnCreated() override;

 private:
  static constexpr int kTapsToSkip = 5;

  void OnClick();

  Ref<CutsceneManager> _cutsceneManager;
  Ref<Signals> _signalBus;
  Ref<::Button> Button;
  int minClickrequired = kTapsToSkip;
};
