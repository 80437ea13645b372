#pragma once

#include "game/meta/cutscenes/engine/CutsceneCommand.h"

// This command does nothing. The vignette is set by EffectController alone.
class VignetteEffect final : public CutsceneCommand, public INotSkipableCommand {
 public:
  struct VignetteEffectData {
    static void Describe(Description<VignetteEffectData>& type);

    bool isShow = false;
    float intensity = 0;
    float smoothness = 0;
    float scaleMultiplier = 0;
    float rotationZ = 0;
    // These two are in pixels if the vignette follows an object, or else in halves of the screen's height.
    float offsetX = 0;
    float offsetY = 0;
    float stretchX = 0;
    float stretchY = 0;
    bool canFollow = false;
    std::string objToFollowName;
  };

  void Execute() override { Complete(); }
  void ExecuteInstant() override { Complete(); }
  void ExecutePromo() override { Execute(); }
  void ExecuteMapPromo() override { Execute(); }
};
