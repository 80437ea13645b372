/*
 * Registers effects under the hash of their name, plays copies from their pools and puts finished
 * ones away. Initialise must run first, since it sets the static instance that the other functions
 * work on and starts the Retire routine. A played effect goes straight into activeParticles, or
 * waits in delayedParticles until its tween moves it there. Retire checks the active list every
 * few frames, while Clear empties both lists at once.
 */
#include "game/minigames/kit/effects/ParticlesController.h"

#include <utility>

#include "engine/objects/Log.h"
#include "game/minigames/kit/helpers/CoreExtensions.h"
#include "game/minigames/kit/tween/Tween.h"

namespace tilematch {

REGISTER(ParticlesController);

void ParticlesController::Describe(Description<ParticlesController>& type) {
  type.Field("particles", &ParticlesController::particles);
}

void ParticlesController::Initialise() {
  instance = this;
  // Without this, running Initialise again would refuse its own names as duplicates.
  registerParticles.clear();
  for (const Particle& particle : particles) RegisterParticle(particle);
  Run(Retire());
}

int ParticlesController::RegisterParticle(const Particle& particle) {
  const int hash = GetHash(particle.particleName);
  Registered entry{particle.specialBehaviour, PoolGeneric<Particles>({particle.particleTemplate, 0, true})};
  // emplace leaves an existing entry alone, so the first effect under a hash stays and the new
  // pool is dropped.
  if (instance->registerParticles.emplace(hash, std::move(entry)).second) return hash;
  Log::Error("[Particle Controller]: Particle with name ", particle.particleName, " already register!");
  return -1;
}

int ParticlesController::RegisterParticle(std::string name, TemplatePtr particleTemplate) {
  // specialBehaviour keeps its default of false, so effects registered this way don't notify a
  // ParticleBehaviour.
  return RegisterParticle({std::move(name), std::move(particleTemplate)});
}

ParticlesController::Playing ParticlesController::PlayParticle(std::string_view name, float delay) {
  if (instance->registerParticles.contains(GetHash(name))) return PlayParticle(GetHash(name), delay);
  Log::Error("[Particles System]: Particle with type ", name, " is missing!");
  return nullptr;
}

ParticlesController::Playing ParticlesController::PlayParticle(const Particle& particle, float delay) {
  return PlayParticle(particle.particleName, delay);
}

ParticlesController::Playing ParticlesController::PlayParticle(int hash, float delay) {
  const auto found = instance->registerParticles.find(hash);
  if (found == instance->registerParticles.end()) {
    Log::Error("[Particles System]: Particle with hash ", hash, " is missing!");
    return nullptr;
  }
  Particles* const system = found->second.particlePool.GetPooledComponent();
  if (!system) return nullptr;
  const Playing playing = std::make_shared<ParticleCase>(*system, found->second.specialBehaviour, delay > 0);
  if (delay <= 0) return instance->activeParticles.emplace_back(playing);

  // The effect joins the active list only when it starts, because Retire puts away any system
  // there that isn't alive.
  const auto begin = [playing] {
    if (playing->particleSystem) playing->particleSystem->Play();
    instance->activeParticles.push_back(playing);
    instance->delayedParticles.erase(playing);
  };
  instance->delayedParticles[playing] = Tween::DelayedCall(delay, {instance, begin});
  return playing;
}

int ParticlesController::GetHash(std::string_view name) { return StableHash(name); }

void ParticlesController::Clear() {
  // Each list is swapped for an empty one before the loop, so nothing that OnDisable sets off can
  // change the list being walked. The tween is killed first, or it would later start a copy that
  // has already been put away.
  for (const auto& [playing, delay] : std::exchange(instance->delayedParticles, {})) {
    KillActive(delay);
    playing->OnDisable();
  }
  for (const Playing& playing : std::exchange(instance->activeParticles, {})) playing->OnDisable();
}

Routine ParticlesController::Retire() {
  constexpr int kFramesBetweenChecks = 5;
  while (true) {
    co_await Frames(kFramesBetweenChecks);
    std::erase_if(activeParticles, [](const Playing& playing) {
      Particles* const system = playing->particleSystem;
      // Stopping lets the particles in the air finish, so an effect past its time stays listed
      // until the system is no longer alive.
      if (system && playing->IsForceDisabledRequired()) system->Stop();
      if (system && system->IsAlive(true)) return false;
      playing->OnDisable();
      return true;
    });
  }
}

}  // namespace tilematch
