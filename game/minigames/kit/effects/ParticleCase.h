#pragma once

#include <optional>
#include <string>

#include "engine/math/Vec.h"
#include "engine/objects/Component.h"
#include "engine/objects/Template.h"

class GameObject;
class Particles;

namespace tilematch {

// Optional, on a particle's template.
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
  // The template has a ParticleBehaviour.
  bool specialBehaviour = false;
};

// One playing of an effect, on a copy from its pool.
class ParticleCase {
 public:
  ParticleCase(Particles& system, bool specialBehaviour, bool isDelayed);

  ParticleCase& SetPosition(Vec3 position);
  ParticleCase& SetScale(Vec3 scale);
  ParticleCase& SetRotation(Vec3 angles);
  // The effect is stopped after so many seconds.
  ParticleCase& SetDuration(float duration);
  ParticleCase& SetTarget(GameObject& followTarget, Vec3 localPosition);
  // With `clear` what flies goes at once.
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
