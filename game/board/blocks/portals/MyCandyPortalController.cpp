/*
 * Gives a portal its entrance or exit look and plays the effect when a piece passes. SetModel
 * hands the direction to the animator and the view. The two play methods share PlayAction and do
 * not check the direction, so the caller must pick the one that fits.
 */
#include "game/board/blocks/portals/MyCandyPortalController.h"

#include "engine/motion/Animator.h"
#include "engine/objects/Description.h"
#include "engine/objects/GameObject.h"
#include "engine/objects/Template.h"
#include "game/board/core/animation/BoardEffects.h"

REGISTER(MyCandyPortalView);
REGISTER(MyCandyPortalController);

void MyCandyPortalView::Describe(Description<MyCandyPortalView>& type) {
  type.Field("inObj", &MyCandyPortalView::inObj).Field("outObj", &MyCandyPortalView::outObj);
}

void MyCandyPortalView::Show(bool isIn) {
  // Both objects are set each time, so that a change of direction never leaves two pictures
  // showing.
  inObj->SetActive(isIn);
  outObj->SetActive(!isIn);
}

void MyCandyPortalController::Describe(Description<MyCandyPortalController>& type) {
  using Self = MyCandyPortalController;
  type.Field("candyPortalView", &Self::candyPortalView)
      .Field("animator", &Self::animator)
      .Field("candyPortalInParticlesTemplate", &Self::candyPortalInParticlesTemplate)
      .Field("candyPortalOutParticlesTemplate", &Self::candyPortalOutParticlesTemplate)
      .Field("candyPortalIn", &Self::candyPortalIn)
      .Field("candyPortalOut", &Self::candyPortalOut);
}

void MyCandyPortalController::SetModel(const MyCandyPortalModel& model, bool isIn) {
  candyPortalModel = model;
  animator->Set("IsIn", isIn);
  if (isIn) {
    candyPortalView->SetInView();
  } else {
    candyPortalView->SetOutView();
  }
}

void MyCandyPortalController::PlayAction(const TemplatePtr& particles) {
  BoardEffects::Play(particles, Object().Position());
  // The trigger is the same for both directions; the animator gets the direction from IsIn, set in
  // SetModel.
  animator->Trigger("Pass");
}
