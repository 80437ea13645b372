#pragma once

#include <string>

#include "game/meta/cutscenes/engine/CutsceneCommand.h"

// Plays the one-off animation of the object that "SceneObjectObjectUniqueName" names; see MapTaskPlayInScene.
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
