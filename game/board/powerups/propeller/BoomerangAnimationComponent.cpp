/*
 * Dresses and animates a boomerang for one flight: picks the sprite for its colour, hides and
 * shows it, and passes the boomerang's own clip event to a registered callback. DisableVisuals
 * hides the sprite and stops the particles. Reset restores only the particles, while the sprite
 * comes back in OnEnabled or at take-off.
 */
#include "game/board/powerups/propeller/BoomerangAnimationComponent.h"

#include "engine/draw/SpriteView.h"
#include "engine/motion/Animator.h"
#include "engine/objects/GameObject.h"
#include "game/board/core/kinds/CandyDropItemTypeExtensions.h"
#include "game/core/services/DebugClass.h"

REGISTER(BoomerangAnimationComponent);

void BoomerangAnimationComponent::Describe(Description<BoomerangAnimationComponent>& type) {
  type.Base<TakeOffRelay>()
      .Field("boomerangObject", &BoomerangAnimationComponent::boomerangObject)
      .Field("boomerangSpriteRenderer", &BoomerangAnimationComponent::boomerangSpriteRenderer)
      .Field("colors", &BoomerangAnimationComponent::colors)
      .Call("OnBoomerangTrigger", &BoomerangAnimationComponent::OnBoomerangTrigger);
}

void BoomerangAnimationComponent::SetVisuals(DropItemType type) {
  // The subtraction is unsigned, so a kind before BlueColor wraps round to a huge index, and the
  // one test below rejects it together with kinds past the end. BlueColor itself gives index 0.
  const auto index = size_t(CandyDropItemTypeExtensions::ToColor(type)) - size_t(DropItemType::BlueColor);
  if (index < colors.size()) boomerangSpriteRenderer->SetSprite(colors[index]);
}

void BoomerangAnimationComponent::SetFinishVisuals(DropItemType) const {
  DebugClass::DebugErrorMessage("SetFinsihVisuals");
}

void BoomerangAnimationComponent::DisableVisuals() {
  boomerangSpriteRenderer->SetEnabled(false);
  SetEmission(particlesToDisable, false);
}

void BoomerangAnimationComponent::CheckOnFlyAnimationPlayIfNot() {
  constexpr std::string_view kInAir = "Boomrang_InAir";
  Animator& animator = *Object().Get<Animator>();
  // This runs at every step of a flight, so the clip is started only when another state is
  // playing.
  if (animator.State() != kInAir) animator.Play(kInAir);
}

void BoomerangAnimationComponent::OnTakeOff() {
  boomerangSpriteRenderer->SetEnabled(true);
  TakeOffRelay::OnTakeOff();
}

void BoomerangAnimationComponent::ClearAnimationActions() {
  TakeOffRelay::ClearAnimationActions();
  boomerangTriggerEvent = nullptr;
}

void BoomerangAnimationComponent::OnEnabled() {
  TakeOffRelay::OnEnabled();
  boomerangSpriteRenderer->SetEnabled(true);
}
