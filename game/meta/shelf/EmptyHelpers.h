#pragma once

#include "engine/objects/Component.h"
#include "engine/time/Routine.h"

// An episode's content may carry these; they do nothing.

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
