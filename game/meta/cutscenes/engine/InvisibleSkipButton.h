#pragma once

#include "engine/objects/Component.h"

class Button;
class CutsceneManager;
class Signals;

// A corner of the screen during cutscenes: every fifth tap ends the dialogue, or else starts the fast-forward.
// Field: Button.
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
