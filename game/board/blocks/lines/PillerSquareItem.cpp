/*
 * Handles the hits on one square of a balloon pillar and chooses its image. DecreaseDurability
 * checks the time gap, then removes a layer or passes the hit on, and reports the result to its
 * caller, DynamicBalloonBlockSizeChanger. Clips, particles and the link to the controller come
 * from one provider that the segments share. The controller calls UpdateTopView whenever the far
 * end may have changed.
 */
#include "game/board/blocks/lines/PillerSquareItem.h"

#include "engine/motion/Animator.h"
#include "engine/objects/Description.h"
#include "engine/objects/GameObject.h"
#include "engine/objects/Template.h"
#include "game/board/blocks/lines/PillerBalloonController.h"
#include "game/board/core/animation/BoardEffects.h"
#include "game/core/services/DebugClass.h"

REGISTER(PillerBalloonSquareItemCommonProvider);
REGISTER(PillerSquareItem);

void PillerBalloonSquareItemCommonProvider::Describe(Description<PillerBalloonSquareItemCommonProvider>& type) {
  using Self = PillerBalloonSquareItemCommonProvider;
  type.Field("Durability2AnimClipName", &Self::Durability2AnimClipName)
      .Field("Durability1AnimClipName", &Self::Durability1AnimClipName)
      .Field("Durability0AnimClipName", &Self::Durability0AnimClipName)
      .Field("FinalDestoyAnim", &Self::FinalDestoyAnim)
      .Field("Durability2Particle", &Self::Durability2Particle)
      .Field("Durability1Particle", &Self::Durability1Particle)
      .Field("Durability0Particle", &Self::Durability0Particle)
      .Field("BaseDestroyParticle", &Self::BaseDestroyParticle)
      .Field("Controller", &Self::Controller);
}

void PillerSquareItem::Describe(Description<PillerSquareItem>& type) {
  type.Field("_Animator", &PillerSquareItem::_Animator)
      .Field("SquareDurability", &PillerSquareItem::SquareDurability)
      .Field("IsLastMainSquare", &PillerSquareItem::IsLastMainSquare)
      .Field("ResouceProvider", &PillerSquareItem::ResouceProvider)
      .Field("TimeGap", &PillerSquareItem::TimeGap)
      .Field("StraitPillerImage", &PillerSquareItem::StraitPillerImage)
      .Field("TopPillerImage", &PillerSquareItem::TopPillerImage);
}

void PillerSquareItem::OnCreated() {
  // A provider that is already set is kept. Otherwise the segment takes one from the objects above
  // it.
  if (!ResouceProvider) ResouceProvider = Object().GetAbove<PillerBalloonSquareItemCommonProvider>();
}

bool PillerSquareItem::ValidateImpect() {
  if (hits.RefusesHits(TimeGap)) return false;
  hits.NoteHit();
  return true;
}

void PillerSquareItem::DecreaseDurability(const Callback<bool>& IsRemoveSquare, bool IsAllowedToRemoveRode,
                                          const Callback<bool>& IsRemoveFromTop) {
  // The time is noted even if the hit is then passed on. The far segment checks its own gap as
  // well, so it can still refuse that hit.
  if (!ValidateImpect()) return;
  const PillerBalloonSquareItemCommonProvider& shared = *ResouceProvider;
  // Worked out before LoseLayer, which lowers `SquareDurability` from 1 to 0 and would make
  // IsAtLastStage false.
  const bool removed = IsAtLastStage() && IsAllowedToRemoveRode;
  if (removed) {
    // The base has a particle of its own. It can be removed only as the last segment, when it is
    // itself the far end.
    LoseLayer(shared.FinalDestoyAnim, IsLastMainSquare ? shared.BaseDestroyParticle : shared.Durability0Particle);
  } else if (IsAtLastStage()) {
    // The segment keeps its last layer, so a gap can't open in the middle of the pillar.
    IsRemoveFromTop(true);
  } else if (SquareDurability == 2) {
    // The names count the layers after the hit: going from 2 to 1 plays the clip and particle for
    // 1, and going from 3 to 2 those for 2.
    LoseLayer(shared.Durability1AnimClipName, shared.Durability1Particle);
  } else if (SquareDurability == 3) {
    LoseLayer(shared.Durability2AnimClipName, shared.Durability2Particle);
  } else {
    // Reached with 0 layers or more than 3, for example. The count does not change, and the caller
    // is told false.
    DebugClass::DebugErrorMessage("Remove it from top");
  }
  IsRemoveSquare(removed);
}

void PillerSquareItem::LoseLayer(const std::string& state, const TemplatePtr& particle) {
  --SquareDurability;
  _Animator->Play(state);
  PlayParticle(particle);
}

void PillerSquareItem::PlayParticle(const TemplatePtr& ParticleCloneTemplate) const {
  BoardEffects::Play(ParticleCloneTemplate, Object().Position());
}

void PillerSquareItem::UpdateTopView() {
  // The answer comes from the picture's current list of segments, so that list must be up to date
  // before this call.
  const bool isTop = ResouceProvider->Controller->Is_I_AM_TopSquare(*this);
  TopPillerImage->SetActive(isTop);
  StraitPillerImage->SetActive(!isTop);
}
