#pragma once

#include "engine/objects/Component.h"

// Lets the particle effects of its object run for some seconds, then stops them. Removes the object when the last
// particles have gone.
class TimedParticles : public Component {
 public:
  static void Describe(Description<TimedParticles>& type);

  // Despite its name, this keeps the particle effects running, and the object isn't removed.
  void Stop() { m_EarlyStop = true; }
  void OnUseEnded() override { m_EarlyStop = false; }

 protected:
  Routine LiveOut();

 private:
  virtual void RemoveObject() = 0;

  float minDuration = 8;
  float maxDuration = 10;
  float m_MaxLifetime = 0;
  bool m_EarlyStop = false;
};

// For a pooled object. Starts the particle effects whenever the object is switched on.
class Match3ParticleDespawner final : public TimedParticles {
 public:
  void OnEnabled() override;

 private:
  void RemoveObject() override;
};

class Match3ParticlesDestroyer final : public TimedParticles {
 public:
  void OnStart() override;

 private:
  void RemoveObject() override;
};
