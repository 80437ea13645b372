#pragma once

#include "engine/objects/Component.h"
#include "engine/time/Routine.h"

// The types in this file do nothing. They exist because the content of an episode may name them.

struct RuntimeCutscenePlayer {
  static void Describe(Description<RuntimeCutscenePlayer>&) {}
};

class RuntimeCutscenePlayerHelper final : public Component {};

class AssetBundleShaderHelper final : public Component {};

class ShaderLoader final : public Component {
 public:
  static void Describe(Description<ShaderLoader>& type);

  void AppyParticlesToAll() {}
  void StartShowingParticleSystem() {}

  Running c;
};
