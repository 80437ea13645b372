#pragma once

#include <map>
#include <memory>
#include <string>
#include <string_view>
#include <vector>

#include "engine/draw/Particles.h"
#include "engine/objects/Component.h"
#include "engine/objects/Template.h"
#include "engine/time/Routine.h"
#include "game/minigames/kit/effects/ParticleCase.h"
#include "game/minigames/kit/pool/Pool.h"
#include "game/minigames/kit/tween/TweenCase.h"

namespace tilematch {

// Plays effects by name. Their copies come from pools, and return there when the last particle has gone.
class ParticlesController final : public Component {
 public:
  using Playing = std::shared_ptr<ParticleCase>;
  static void Describe(Description<ParticlesController>& type);

  void Initialise();
  // These two return the hash of the name, or -1 if there is already an effect with this name.
  static int RegisterParticle(const Particle& particle);
  static int RegisterParticle(std::string name, TemplatePtr particleTemplate);
  // These three return null if the effect isn't registered.
  static Playing PlayParticle(std::string_view name, float delay = 0);
  static Playing PlayParticle(int hash, float delay = 0);
  static Playing PlayParticle(const Particle& particle, float delay = 0);
  static int GetHash(std::string_view name);
  static int ActiveParticlesCount() { return int(instance->activeParticles.size()); }
  static void Clear();

 private:
  struct Registered {
    bool specialBehaviour = false;
    PoolGeneric<Particles> particlePool;
  };

  Routine Retire();

  static inline Ref<ParticlesController> instance;
  std::vector<Particle> particles;
  std::map<int, Registered> registerParticles;
  std::vector<Playing> activeParticles;
  std::map<Playing, TweenPtr> delayedParticles;
};

}  // namespace tilematch
