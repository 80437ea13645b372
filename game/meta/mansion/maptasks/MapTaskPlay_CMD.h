#pragma once

#include <string>

#include "game/meta/cutscenes/engine/CutsceneCommand.h"

// Plays an animation that happens only once; see MapTaskPlayInScene. The parameter "SceneObjectObjectUniqueName" is the
// name of the object with the animation.
class MapTaskPlay_CMD final : public CutsceneCommand, public INotSkipableCommand {
 public:
  void ProcessCommandData() override;
  void Execute() override;
  void ExecuteInstant() override { Complete(); }
  void ExecutePromo() override { Execute(); }

 private:
  static constexpr char kBreakingLamp[] = "A1SuspenceSupportLamp";

  std::string _SceneObjectObjectUniqueName;
};
