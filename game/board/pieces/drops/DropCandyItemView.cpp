/*
 * Links a view to the model of its piece, and resets or turns the view's object. SetDropType leads
 * into the virtual RefreshView, which derived views extend to choose their sprites.
 */
#include "game/board/pieces/drops/DropCandyItemView.h"

#include "engine/draw/SpriteView.h"
#include "engine/objects/GameObject.h"

REGISTER(DropCandyItemView);

void DropCandyItemView::Describe(Description<DropCandyItemView>& type) {
  type.Field("rotationRoot", &DropCandyItemView::rotationRoot);
}

void DropCandyItemView::SetDropType(DropModelPtr dropModel) {
  // The model must be stored before the refresh, because overrides of RefreshView read dropType()
  // from it.
  model = std::move(dropModel);
  RefreshView();
}

void DropCandyItemView::RefreshView() {
  Object().SetLocalScale(1);
  Object().SetLocalPosition({});
  Object().SetLocalAngles({});
}

void DropCandyItemView::RotateSprites(Vec3 degrees) {
  // With a root, the loop below must not run too, or sprites under the root would be turned twice.
  if (rotationRoot) return rotationRoot->SetLocalAngles(degrees);
  for (SpriteView* const sprite : Object().GetBelow<SpriteView>()) sprite->Object().SetLocalAngles(degrees);
}

void DropCandyItemViewSet::Describe(Description<DropCandyItemViewSet>& type) {
  type.Field("sprites", &DropCandyItemViewSet::sprites).Field("glows", &DropCandyItemViewSet::glows);
}
