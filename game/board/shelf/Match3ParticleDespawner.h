#pragma once

#include "engine/objects/Component.h"

// Lets the bursts of its object run for a while, stops them, and removes the object when their particles have gone.
class TimedParticles : public Component {
 public:
  static void Describe(Description<TimedParticles>& type);

  // From here on the bursts are left running.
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

// For a pooled object: starts its bursts whenever it is switched on.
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
