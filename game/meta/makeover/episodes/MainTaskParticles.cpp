#include "game/meta/makeover/episodes/MainTaskParticles.h"

#include <algorithm>

#include "engine/draw/Burst.h"
#include "engine/draw/Particles.h"
#include "engine/motion/Tween.h"
#include "engine/objects/GameObject.h"

REGISTER(MainTaskParticles);

namespace {

void StopAfterRound(Particles& particles) {
  if (!particles.GetBurst()) return;
  const std::vector<Emitter>& emitters = particles.GetBurst()->emitters;
  if (std::ranges::none_of(emitters, &Emitter::loop)) return;
  const float round = std::ranges::max_element(emitters, {}, &Emitter::End)->End();
  Tween::After(particles, round, [&particles] { particles.Stop(); }).SetScaled();
}

}  // namespace

void MainTaskParticles::Describe(Description<MainTaskParticles>& type) {
  type.Field("particleSystemsStartOnTrigger", &MainTaskParticles::particleSystemsStartOnTrigger)
      .Field("playDelay", &MainTaskParticles::playDelay)
      .Field("waitTime", &MainTaskParticles::waitTime)
      .Field("ignoreDelete", &MainTaskParticles::ignoreDelete)
      .Call("PlayAfterComplete", static_cast<void (MainTaskParticles::*)()>(&MainTaskParticles::PlayAfterComplete));
}

void MainTaskParticles::PlayAfterComplete(Callback<> complete) {
  completeAction = std::move(complete);
  PlayAfterComplete();
}

void MainTaskParticles::PlayAfterComplete() { Tween::After(this, playDelay, &MainTaskParticles::Begin).SetScaled(); }

void MainTaskParticles::Begin() {
  for (const Ref<Particles>& particles : particleSystemsStartOnTrigger) {
    if (!particles) continue;
    particles->Object().SetActive(true);
    if (!particles->IsEmitting()) particles->Play();
  }
  OnFinish();
}

void MainTaskParticles::OnFinish() {
  for (const Ref<Particles>& particles : particleSystemsStartOnTrigger) {
    if (particles) StopAfterRound(*particles);
  }
  Tween::After(this, waitTime, &MainTaskParticles::End).SetScaled();
}

void MainTaskParticles::End() {
  const Callback<> complete = completeAction;
  complete();
  for (const Ref<Particles>& particles : particleSystemsStartOnTrigger) {
    if (particles) particles->Object().SetActive(false);
  }
  Object().SetActive(false);
  if (!ignoreDelete) Object().Destroy();
}
