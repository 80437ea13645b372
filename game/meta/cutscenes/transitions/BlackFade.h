#pragma once

#include "game/meta/cutscenes/engine/CutsceneCommand.h"

class BlackFadeImage;

// Darkens the screen for a moment. It goes dark within "BlackComeTime", stays dark for "IdleDuration", and becomes
// bright within "BlackGoTime". These parameters are in seconds.
class BlackFade final : public CutsceneCommand {
 public:
  static void Describe(Description<BlackFade>& type);

  void ProcessCommandData() override;
  void Execute() override;
  void ExecuteInstant() override { Execute(); }
  void ExecutePromo() override { Execute(); }
  void ExecuteMapPromo() override { Execute(); }
  void Skip() override;

 private:
  Ref<BlackFadeImage> blackImage;
  float BlackComeTime = 0;
  float BlackGoTime = 0;
  float IdleDuration = 0;
};
