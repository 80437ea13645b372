/*
 * Links animation clips and particles to the code that waits for them or sets them up. The
 * controller registers callbacks on the animation component, and the clip's events pass through
 * its On... methods to them. The particle components are set up once per effect, by a direction or
 * by the type of the piece.
 */
#include "game/board/pieces/drops/DropAnimComponents.h"

#include "engine/draw/Burst.h"
#include "engine/draw/Particles.h"
#include "engine/draw/SpriteView.h"
#include "engine/files/Assets.h"
#include "engine/motion/Animator.h"
#include "game/board/core/kinds/CandyDropItemTypeExtensions.h"

REGISTER(DropCandyItemDestroyAnimCompo);
REGISTER(DropCandyItemAnimCompo);
REGISTER(DropCandyItemMergeAnimCompo);
REGISTER(DropCandyItemSwapParticleCompo);
REGISTER(DropCandyItemColorParticleCompo);

namespace {

// Gives every system in the list the same start rotation. The entries must be set, as they are
// used without a null check.
void RotateAll(const std::vector<Ref<Particles>>& systems, int degree) {
  for (const Ref<Particles>& particles : systems) particles->SetStartRotation(float(degree));
}

}  // namespace

void DropCandyItemDestroyAnimCompo::Describe(Description<DropCandyItemDestroyAnimCompo>& type) {
  type.Base<BaseAnimationComponent>().Call("OnStartFall", &DropCandyItemDestroyAnimCompo::OnStartFall);
}

// Each class drops the callbacks it declares and leaves the others to its base. The controller
// relies on this in PrepareAnimation, so that an event of the next clip can't run a callback
// registered for the last one.
void DropCandyItemDestroyAnimCompo::ClearAnimationActions() {
  BaseAnimationComponent::ClearAnimationActions();
  startFallAction = nullptr;
}

void DropCandyItemAnimCompo::Describe(Description<DropCandyItemAnimCompo>& type) {
  using Relays = DropCandyItemAnimCompo;
  type.Base<DropCandyItemDestroyAnimCompo>()
      .Field("mergeMoveEaseType", &Relays::mergeMoveEaseType)
      .Field("mergeMoveDuration", &Relays::mergeMoveDuration)
      .Field("GlowRenderer", &Relays::GlowRenderer)
      .Field("GlowRenderer2", &Relays::GlowRenderer2)
      .Field("CustomEvent", &Relays::CustomEvent)
      .Call("OnStartMove", &Relays::OnStartMove)
      .Call("OnSwapComplete", &Relays::OnSwapComplete)
      .Call("OnCustomEventOccure", &Relays::OnCustomEventOccure)
      .Call("TurnOnCandyGlow", &Relays::TurnOnCandyGlow)
      .Call("TurnOffCandyGlow", &Relays::TurnOffCandyGlow);
}

void DropCandyItemAnimCompo::ClearAnimationActions() {
  DropCandyItemDestroyAnimCompo::ClearAnimationActions();
  startMoveAction = nullptr;
  swapAction = nullptr;
}

// Either glow may be unset, and the other is still switched.
void DropCandyItemAnimCompo::ShowGlow(bool on) {
  if (GlowRenderer) GlowRenderer->SetEnabled(on);
  if (GlowRenderer2) GlowRenderer2->SetEnabled(on);
}

void DropCandyItemMergeAnimCompo::Describe(Description<DropCandyItemMergeAnimCompo>& type) {
  type.Base<BaseAnimationComponent>()
      .Field("anim", &DropCandyItemMergeAnimCompo::anim)
      .Field("PSsToRotate", &DropCandyItemMergeAnimCompo::PSsToRotate);
}

// The controller passes the negated heading of the slide, so a trail with heading 90 sends -90
// here.
void DropCandyItemMergeAnimCompo::RotateParticles(int degree) { RotateAll(PSsToRotate, degree); }

void DropCandyItemSwapParticleCompo::Describe(Description<DropCandyItemSwapParticleCompo>& type) {
  type.Field("PSsToRotate", &DropCandyItemSwapParticleCompo::PSsToRotate);
}

void DropCandyItemSwapParticleCompo::Rotate(int degree) { RotateAll(PSsToRotate, degree); }

void DropCandyItemColorParticleCompo::Describe(Description<DropCandyItemColorParticleCompo>& type) {
  type.Field("m_mainParticles", &DropCandyItemColorParticleCompo::m_mainParticles)
      .Field("colorBursts", &DropCandyItemColorParticleCompo::colorBursts);
}

void DropCandyItemColorParticleCompo::SetColor(DropItemType dropType) {
  // The index counts from BlueColor, so a type two places after it takes `colorBursts[2]`. A list
  // that is too short makes at() throw. Types that are not candies skip this and play with the
  // burst that is already set.
  if (CandyDropItemTypeExtensions::CheckColorAt(dropType)) {
    m_mainParticles->SetBurst(colorBursts.at(int(dropType) - int(DropItemType::BlueColor)));
  }
  m_mainParticles->Play();
}
