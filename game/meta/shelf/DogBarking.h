#pragma once

#include "game/meta/cutscenes/engine/CutsceneCommand.h"

// With "IsShow", shows barking on the side "Angle" of the screen. Without "IsShow", removes it again. The class isn't
// registered, so cutscene data cannot use this command.
class DogBarking final : public CutsceneCommand {
 public:
  void ProcessCommandData() override;
  void Execute() override;
  void ExecuteInstant() override;
  void Skip() override { ExecuteInstant(); }

 private:
  bool _isShow = false;
  int _angleSide = 0;
};
