/*
 * Shows a breakable rope in its direction and plays its tearing. SetModel stores the model and
 * turns the picture; AnimateDestroy later reads the direction from that model to choose the clip
 * and the particles. The animation component then passes the clip's events to the two callbacks.
 * Removing the object is left to the caller's completion callback.
 */
#include "game/board/blocks/ropes/BreakableRopeItemController.h"

#include "engine/motion/Animator.h"
#include "engine/objects/GameObject.h"
#include "engine/objects/Template.h"
#include "game/board/blocks/ropes/WallTable.h"
#include "game/board/core/animation/BoardEffects.h"
#include "game/board/core/sound/CandyAudioPoolManager.h"

REGISTER(BreakableRopeItemView);
REGISTER(BreakableRopeItemAnimationComponent);
REGISTER(BreakableRopeItemController);

void BreakableRopeItemView::Describe(Description<BreakableRopeItemView>& type) {
  type.Field("breakableRopeTransform", &BreakableRopeItemView::breakableRopeTransform)
      .Call("PlayDestroyAudio", &BreakableRopeItemView::PlayDestroyAudio);
}

void BreakableRopeItemView::SetBreakableRope(const BreakableRopeItemModel& model) {
  // One picture serves both directions. The angle is also set for a vertical rope, so that an
  // object turned before stands upright again.
  breakableRopeTransform->SetLocalAngles({0, 0, model.IsHorizontal() ? 90.0f : 0.0f});
}

void BreakableRopeItemView::PlayDestroyAudio() const {
  CandyAudioPoolManager::Play(Match3BoardSoundEnums::RopeItemDestroyAudio);
}

void BreakableRopeItemAnimationComponent::Describe(Description<BreakableRopeItemAnimationComponent>& type) {
  type.Base<BaseAnimationComponent>().Call("OnConnectorUpdate",
                                           &BreakableRopeItemAnimationComponent::OnConnectorUpdate);
}

void BreakableRopeItemAnimationComponent::ClearAnimationActions() {
  BaseAnimationComponent::ClearAnimationActions();
  // The callback from BreakableRopeManager captures the rope's model, so one left here would keep
  // that model alive.
  connectorUpdateEvent = nullptr;
}

void BreakableRopeItemController::Describe(Description<BreakableRopeItemController>& type) {
  using Self = BreakableRopeItemController;
  type.Field("breakableRopeView", &Self::breakableRopeView)
      .Field("animator", &Self::animator)
      .Field("animationComponent", &Self::animationComponent)
      .Field("verticalParticleTemplate", &Self::verticalParticleTemplate)
      .Field("horizontalParticleTemplate", &Self::horizontalParticleTemplate);
}

void BreakableRopeItemController::SetModel(std::shared_ptr<BreakableRopeItemModel> model) {
  breakableRopeModel = std::move(model);
  breakableRopeView->SetBreakableRope(*breakableRopeModel);
}

void BreakableRopeItemController::AnimateDestroy(Callback<> onConnectorUpdate, Callback<> onComplete) {
  // SetModel must have run before, because the direction comes from the stored model.
  const bool isHorizontal = breakableRopeModel->IsHorizontal();
  // In this class the animator is turned on only here, just before it has to play the clip.
  animator->SetEnabled(true);
  animator->Play(isHorizontal ? "DestroyHorizontal" : "DestroyVertical");
  BoardEffects::Play(isHorizontal ? horizontalParticleTemplate : verticalParticleTemplate, Object().Position());
  animationComponent->RegisterConnectorUpdateEvent(std::move(onConnectorUpdate));
  animationComponent->RegisterAnimationCompleteAction(std::move(onComplete));
}
