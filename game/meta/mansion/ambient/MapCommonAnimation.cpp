/*
 * Lifts each object by one unit at half size, lets it grow there, and then drops it to where it
 * was. All ways to play lead to PlayEffect, which starts one sequence for each object through
 * Drop. Every sequence reports to OnLanded, which counts the landings and calls the stored
 * callback after the last one.
 */
#include "game/meta/mansion/ambient/MapCommonAnimation.h"

#include "engine/motion/Tween.h"
#include "engine/objects/GameObject.h"
#include "engine/objects/Log.h"

REGISTER(MapCommonAnimation);

void MapCommonAnimation::Describe(Description<MapCommonAnimation>& type) {
  using Self = MapCommonAnimation;
  type.Field("AnimatableObjects", &Self::AnimatableObjects)
      .Field("bounceThreshold1", &Self::bounceThreshold1)
      .Field("bounceThreshold2", &Self::bounceThreshold2)
      .Field("CompleteParticle", &Self::CompleteParticle)
      .Field("MiddleParticle", &Self::MiddleParticle)
      .Field("ChoosenClickEffectType", &Self::ChoosenClickEffectType)
      .Call("PlayEffect", &Self::PlayEffect)
      .Call("DirectPlayClickEffect", &Self::DirectPlayClickEffect);
}

void MapCommonAnimation::PlayAnimation(Callback<> done) {
  // PlayEffect completes running drops, which can lead to OnLanded and so to the stored callback.
  // Clearing it first keeps the earlier callback from being called, and storing the new one only
  // afterwards keeps it from being called for the old drop.
  completeAction = nullptr;
  PlayEffect();
  completeAction = std::move(done);
}

void MapCommonAnimation::PlayEffect() {
  if (ChoosenClickEffectType > ClickEffectType::ClickEffect4) return;
  // Finish a drop that is still running. Otherwise the object would take its present place in mid-air for its final
  // one.
  Tween::CompleteAll(this);
  // Null entries have to go: Drop needs a real object, and OnLanded compares its count with the
  // size of this list.
  std::erase_if(AnimatableObjects, [](const Ref<GameObject>& object) { return !object; });
  if (AnimatableObjects.empty()) AnimatableObjects = {&Object()};
  CompleteCount = 0;
  for (const Ref<GameObject>& object : AnimatableObjects) Drop(*object);
}

void MapCommonAnimation::Drop(GameObject& object) {
  constexpr Vec3 kLift{0, 1, 0};
  constexpr float kGrowSeconds = 0.4f;
  constexpr float kFallSeconds = 0.6f;
  const auto bounce = [](const char* line, Ref<GameObject> particle) {
    return [line, particle] {
      Log::Info(line);
      if (particle) particle->SetActive(true);
    };
  };
  const Vec3 place = object.LocalPosition();
  const Vec3 scale = object.LocalScale();
  object.SetLocalPosition(place + kLift);
  object.SetLocalScale(scale * 0.5f);
  // Insert counts from the start of the sequence. With both thresholds at 0.3, the object grows
  // until 0.4 s and falls until 1.0 s, MiddleParticle appears at 0.7 s and CompleteParticle at 1.0
  // s.
  Tween::Sequence(this)
      .Append(Tween::Scale(object, scale, kGrowSeconds))
      .Append(Tween::MoveLocal(object, place, kFallSeconds).SetEase(Ease::OutBounce))
      .Insert(kGrowSeconds + bounceThreshold1, bounce("First Bounce Triggered", MiddleParticle))
      .Insert(kGrowSeconds + bounceThreshold1 + bounceThreshold2, bounce("Last Bounce Triggered", CompleteParticle))
      .SetUnscaled()
      .OnComplete([this] { OnLanded(); });
}

void MapCommonAnimation::OnLanded() {
  // With three objects, the first two landings return here and the third goes on.
  if (++CompleteCount < AnimatableObjects.size()) return;
  CompleteCount = 0;
  // The member is emptied before the call, so the callback runs once and may itself start a new
  // PlayAnimation without losing the new callback.
  std::exchange(completeAction, nullptr)();
}
