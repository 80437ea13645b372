#pragma once

#include "game/meta/cutscenes/engine/CutsceneCommand.h"

class BlackFadeImage;

// Dark in "BlackComeTime", for "IdleDuration", and light again in "BlackGoTime".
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
