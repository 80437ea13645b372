/*
 * Spawns a new copy of an effect, places it, changes its settings if asked to, and starts it.
 * GetAndPlayParticle runs these steps in that order and gets the template from MapParticleProvider
 * by type. ParticleSetData makes the changes on a burst of the copy's own, so the template stays
 * as it is.
 */
#include "game/meta/mansion/ambient/MapParticlePlayer_S.h"

#include "engine/draw/Burst.h"
#include "engine/draw/Particles.h"
#include "engine/objects/GameObject.h"
#include "engine/objects/Log.h"
#include "engine/objects/Template.h"

REGISTER(MapParticlePlayer_S);

void ParticleSetData::Describe(Description<ParticleSetData>& type) {
  type.Field("startDelay", &ParticleSetData::startDelay)
      .Field("StartLifetime", &ParticleSetData::StartLifetime)
      .Field("ThreeDSize", &ParticleSetData::ThreeDSize)
      .Field("ShapeScale", &ParticleSetData::ShapeScale)
      .Field("ShapeRotation", &ParticleSetData::ShapeRotation);
}

void ParticleSetData::ApplyTo(Particles& particles) const {
  // Without a burst nothing is applied, not even the rotation.
  if (!particles.GetBurst()) return;
  // The burst is read-only and may be shared with other copies of the effect, so the changes go
  // into a copy that replaces it at the end.
  Burst own = *particles.GetBurst();
  for (Emitter& emitter : own.emitters) {
    if (startDelay != 0) emitter.delay = startDelay;
    if (StartLifetime != 0) emitter.life = {StartLifetime, StartLifetime};
    // One part that isn't zero is enough to apply the whole scale, so x and y should be set
    // together: (2, 0, 0) would flatten the box to height 0. Circle and ring have a single measure
    // and use x. A scale of (2, 3, 1) turns a circle of 0.5 into 1 and a box of 1 by 1 into 2 by
    // 3.
    if (ShapeScale != Vec3()) {
      const Emitter::Shape shape = emitter.shape;
      emitter.shape = {shape.circle * ShapeScale.x,
                       shape.ring * ShapeScale.x,
                       {shape.box.x * ShapeScale.x, shape.box.y * ShapeScale.y}};
    }
    // The width sets the scale, and height divided by width sets the aspect: (0.5, 1) gives scale
    // 0.5 and aspect 2. The test also prevents a division by zero, so a height without a width is
    // ignored.
    if (ThreeDSize.x != 0) {
      emitter.scale = {ThreeDSize.x, ThreeDSize.x};
      emitter.aspect = ThreeDSize.y / ThreeDSize.x;
    }
  }
  // Only z is used. If just x or y is set, the angle becomes 0.
  if (ShapeRotation != Vec3()) particles.Object().SetLocalAngle(ShapeRotation.z);
  particles.SetBurst(std::make_shared<const Burst>(std::move(own)));
}

void MapParticlePlayer_S::Describe(Description<MapParticlePlayer_S>& type) {
  using Self = MapParticlePlayer_S;
  type.Field("particleType", &Self::particleType)
      .Field("KeepAttachedToParent", &Self::KeepAttachedToParent)
      .Field("Parent", &Self::Parent)
      .Field("TransfomTemplate", &Self::TransfomTemplate)
      .Field("IsSetProperties", &Self::IsSetProperties)
      .Field("MainParticleData", &Self::MainParticleData)
      .Field("SubParticleData", &Self::SubParticleData)
      .Call("GetAndPlayParticle", &Self::GetAndPlayParticle);
}

void MapParticlePlayer_S::GetAndPlayParticle() {
  const Ref<MapParticleProvider> provider = MapParticleProvider::Instance;
  const std::shared_ptr<const Template> source = provider ? provider->GetParticle(particleType) : nullptr;
  // A missing provider and a type without a template both end here, before anything is spawned.
  if (!source) return Log::Error("There is no map particle ", EnumName(particleType));
  const MapObjectParticles& effect = *source->Spawn<MapObjectParticles>(Parent);
  // Place the effect before changing its settings. ShapeRotation may turn the same object, and
  // placing it afterwards would overwrite that angle.
  SetObjectToGivenTransform(effect.Object());
  if (IsSetProperties) SetParticlesProperties(effect);
  // The effect may already be running when it is spawned, and then it isn't started a second time.
  if (!effect.MainParticleSystem->IsAlive(false)) effect.MainParticleSystem->Play();
}

void MapParticlePlayer_S::SetObjectToGivenTransform(GameObject& particleClone) const {
  const GameObject& place = TransfomTemplate ? *TransfomTemplate : Object();
  particleClone.SetPosition(place.Position());
  particleClone.SetAngles(place.Angles());
  particleClone.SetLocalScale(place.LocalScale());
  // Once detached, the effect no longer follows Parent.
  if (!KeepAttachedToParent) particleClone.SetParent(nullptr);
}

void MapParticlePlayer_S::SetParticlesProperties(const MapObjectParticles& particleClone) const {
  MainParticleData.ApplyTo(*particleClone.MainParticleSystem);
  // Settings and particles are paired by position, and the longer list's surplus is ignored: three
  // settings for two particles change two.
  for (size_t i = 0; i < std::min(SubParticleData.size(), particleClone.SubParticleSystems.size()); ++i) {
    SubParticleData[i].ApplyTo(*particleClone.SubParticleSystems[i]);
  }
}
