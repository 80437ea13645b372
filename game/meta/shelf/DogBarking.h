#pragma once

#include "game/meta/cutscenes/engine/CutsceneCommand.h"

// With "IsShow" barking comes from the edge "Angle" until a second command ends it. Cutscene data cannot name it.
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
