/*
 * Compares the clock with the time noted at creation on each update, and destroys the object once
 * the difference exceeds `destroyTime`, so updates must be running for it to go.
 */
#include "game/board/shelf/DestroyOnCompleteComponent.h"

#include "engine/objects/GameObject.h"
#include "engine/time/Clock.h"

REGISTER(DestroyOnCompleteComponent);

void DestroyOnCompleteComponent::Describe(Description<DestroyOnCompleteComponent>& type) {
  type.Field("destroyTime", &DestroyOnCompleteComponent::destroyTime);
}

void DestroyOnCompleteComponent::OnCreated() { awakeTime = Clock::SinceStart(); }

void DestroyOnCompleteComponent::OnUpdate() {
  if (Clock::SinceStart() - awakeTime > destroyTime) Object().Destroy();
}
