/*
 * Ages UI particles and creates new ones once a frame. OnLateUpdate first drops the finished
 * particles, then creates steady ones for the time that has passed, and last calls FireBursts.
 * Both emitters share lastSpawnTime, the moment up to which steady emission is accounted for. A
 * value in the future therefore works as a start delay.
 */
#include "game/minigames/shelf/UIParticleEmitter.h"

#include <algorithm>
#include <cmath>

#include "engine/objects/GameObject.h"
#include "engine/objects/Log.h"
#include "engine/time/Clock.h"
#include "engine/time/Random.h"
#include "engine/ui/Rect.h"

namespace tilematch {

REGISTER(UIParticleSystem);
REGISTER(UIParticleTrail);

void UIParticleEmitter::Describe(Description<UIParticleEmitter>& type) {
  type.Field("settings", &UIParticleEmitter::settings);
}

void UIParticleEmitter::OnLateUpdate() {
  // A particle leaves the list when its Tick returns true, but also when its reference is null or
  // its object was deactivated elsewhere.
  std::erase_if(particles, [](UIParticle* particle) {
    if (particle && particle->Tick()) particle->Object().SetActive(false);
    return !particle || !particle->Object().IsActive();
  });
  if (particles.empty() && DisableWhenReady) return Object().SetActive(false);
  if (!IsPlaying) {
    // Keeps the time current during a pause, so that playing again doesn't release the whole
    // backlog at once.
    lastSpawnTime = Clock::Now();
    return;
  }
  if (settings->emissionPerSecond >= 1) {
    // At 20 per second the step is 0.05 s. If 0.12 s have passed, two particles start with ages
    // 0.07 and 0.02 s, and the remaining 0.02 s count for the next frame.
    const double spawnRate = 1 / settings->emissionPerSecond;
    while (Clock::Now() - lastSpawnTime >= spawnRate) Spawn(float(Clock::Now() - (lastSpawnTime += spawnRate)));
  }
  FireBursts();
}

void UIParticleSystem::OnCreated() {
  constexpr float kSpare = 1.2f;
  const float longestLife = std::max(settings->lifetime.firstValue, settings->lifetime.secondValue);
  int poolSize =
      settings->emissionPerSecond >= 1 ? int(std::ceil(settings->emissionPerSecond * longestLife * kSpare)) : 0;
  for (const BurstSettings& burst : settings->bursts) {
    // Bursts that can be alive together: a life of 2 s and an interval of 0.75 s give 2.67, so 3,
    // unless loopsCount is lower.
    int alive = burst.interval > 0 ? int(std::ceil(longestLife / burst.interval)) : 1;
    if (burst.loopsCount >= 0) alive = std::min(alive, burst.loopsCount);
    burstsData.push_back({burst.loopsCount != 0, burst, 0, Clock::Now() + burst.delay});
    poolSize += burst.count * alive;
  }
  Log::Info(poolSize);
  particlesPool.emplace(settings->uiParticleTemplate, std::max(poolSize, 1), &Object());
  lastSpawnTime = Clock::Now() + settings->startDelay;
}

void UIParticleSystem::OnEnabled() {
  if (!settings->playOnAwake) return;
  IsPlaying = true;
  DisableWhenReady = false;
  lastSpawnTime = Clock::Now() + settings->startDelay;
}

void UIParticleSystem::Spawn(float timeSpend) {
  particles.emplace_back(&particlesPool->GetComponent())->Init(settings, timeSpend, RandomPosition(), {0, 1});
}

void UIParticleSystem::FireBursts() {
  for (BurstData& burst : burstsData) {
    if (!burst.isActive) return;
    if (Clock::Now() < burst.timeToSpawn) continue;
    for (int i = 0; i < burst.burstSettings.count; ++i) Spawn(float(Clock::Now() - burst.timeToSpawn));
    burst.isActive = ++burst.counter < burst.burstSettings.loopsCount || burst.burstSettings.loopsCount < 0;
    // Counts on from the due time, not from now, so a late frame doesn't shift the rhythm.
    burst.timeToSpawn += burst.burstSettings.interval;
  }
}

Vec2 UIParticleSystem::RandomPosition() const {
  using enum UIParticleSettings::Shape;
  if (settings->shape == Point) return {};
  if (settings->shape == Circle) return Random::InCircle() * settings->circleRadius;
  return settings->rectSize * Vec2{Random::Value() - 0.5f, Random::Value() - 0.5f};
}

void UIParticleTrail::Describe(Description<UIParticleTrail>& type) {
  type.Base<UIParticleEmitter>().Field("targetRect", &UIParticleTrail::targetRect);
}

void UIParticleTrail::Init() {
  DisableWhenReady = false;
  lastSpawnTime = Clock::Now();
}

void UIParticleTrail::Spawn(float timeSpend) {
  UIParticle* const particle = particlePool ? particlePool->GetPooledComponent() : nullptr;
  // The caller has already advanced lastSpawnTime, so a particle skipped here isn't made up for
  // later.
  if (!particle) return;
  particles.emplace_back(particle)->Init(settings, timeSpend, targetRect->AnchoredPosition(), NormalizedVelocity.XY());
}

}  // namespace tilematch
