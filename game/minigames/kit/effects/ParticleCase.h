#pragma once

#include <optional>
#include <string>

#include "engine/math/Vec.h"
#include "engine/objects/Component.h"
#include "engine/objects/Template.h"

class GameObject;
class Particles;

namespace tilematch {

// Base class of a component that an effect's template may have. It is told when the effect is taken from its pool, and
// when it returns there.
class ParticleBehaviour : public Component {
 public:
  virtual void OnParticleActivated() = 0;
  virtual void OnParticleDisabled() = 0;
};

// An effect that can be played by its name.
struct Particle {
  static void Describe(Description<Particle>& type);

  std::string particleName;
  TemplatePtr particleTemplate;
  // True if the template has a ParticleBehaviour.
  bool specialBehaviour = false;
};

// An effect that is playing. It uses a copy from the pool of that effect.
class ParticleCase {
 public:
  ParticleCase(Particles& system, bool specialBehaviour, bool isDelayed);

  ParticleCase& SetPosition(Vec3 position);
  ParticleCase& SetScale(Vec3 scale);
  ParticleCase& SetRotation(Vec3 angles);
  // Stops the effect after this many seconds.
  ParticleCase& SetDuration(float duration);
  ParticleCase& SetTarget(GameObject& followTarget, Vec3 localPosition);
  // Stops the effect. Particles that are already flying stay until their end, unless `clear` is set.
  void ForceDisable(bool clear = false);
  bool IsForceDisabledRequired() const;
  void OnDisable();

  const Ref<Particles> particleSystem;

 private:
  Ref<ParticleBehaviour> particleBehaviour;
  std::optional<double> disableTime;
  bool forceDisable = false;
};

}  // namespace tilematch
