/*
 * Shows an unbreakable rope in its direction. SetModel keeps the model and passes it to the view,
 * which picks one of two sprites and one of two knobs instead of turning a single picture.
 */
#include "game/board/blocks/ropes/RopeItemController.h"

#include "engine/draw/SpriteView.h"
#include "engine/objects/GameObject.h"
#include "game/board/blocks/ropes/WallTable.h"
#include "game/board/core/sound/CandyAudioPoolManager.h"

REGISTER(RopeItemView);
REGISTER(RopeItemController);

void RopeItemView::Describe(Description<RopeItemView>& type) {
  type.Field("wallObjectTransform", &RopeItemView::wallObjectTransform)
      .Field("ObjectRenderer", &RopeItemView::ObjectRenderer)
      .Field("HorizontalSprite", &RopeItemView::HorizontalSprite)
      .Field("VerticalSprite", &RopeItemView::VerticalSprite)
      .Field("HorizontalDot", &RopeItemView::HorizontalDot)
      .Field("VerticleDot", &RopeItemView::VerticleDot)
      .Call("PlayDestroyAudio", &RopeItemView::PlayDestroyAudio);
}

void RopeItemView::RopeWall(const RopeItemModel& model) {
  // The object must not be turned, because each direction has its own sprite.
  wallObjectTransform->SetLocalAngles({});
  ObjectRenderer->SetSprite(model.IsHorizontal() ? HorizontalSprite : VerticalSprite);
  // Both knobs are set on each call, so that the knob of an earlier direction is hidden.
  HorizontalDot->SetActive(model.IsHorizontal());
  VerticleDot->SetActive(!model.IsHorizontal());
}

void RopeItemView::PlayDestroyAudio() const {
  CandyAudioPoolManager::Play(Match3BoardSoundEnums::RopeItemDestroyAudio);
}

void RopeItemController::Describe(Description<RopeItemController>& type) {
  type.Field("wallView", &RopeItemController::wallView);
}

void RopeItemController::SetModel(std::shared_ptr<RopeItemModel> model) {
  // The model must not be null, as the view reads it right away.
  RopeModel = std::move(model);
  wallView->RopeWall(*RopeModel);
}
