#pragma once

#include <vector>

#include "engine/objects/Callback.h"
#include "engine/objects/Component.h"
#include "engine/objects/Description.h"

class Particles;

// The sparkle of a choice or of a finished task. It plays once and then takes itself away.
class MainTaskParticles final : public Component {
 public:
  static void Describe(Description<MainTaskParticles>& type);

  void PlayAfterComplete(Callback<> complete);
  // Answers whoever asked before, if anybody did.
  void PlayAfterComplete();
  void OnFinish();

  std::vector<Ref<Particles>> particleSystemsStartOnTrigger;
  float playDelay = 0;
  float waitTime = 0;
  // The effect stays at the end, switched off.
  bool ignoreDelete = false;
  Callback<> completeAction;

 private:
  void Begin();
  void End();
};
