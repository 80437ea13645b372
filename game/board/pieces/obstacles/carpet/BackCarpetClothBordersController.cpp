/*
 * Connects the general outline tiles to the carpet, and gives the fields and the clip event the
 * names by which templates and clips refer to them.
 */
#include "game/board/pieces/obstacles/carpet/BackCarpetClothBordersController.h"

#include "engine/objects/GameObject.h"
#include "engine/objects/Template.h"
#include "game/board/pieces/obstacles/carpet/BackCarpetClothManager.h"

REGISTER(BackCarpetClothBorderView);
REGISTER(BackCarpetClothBordersView);
REGISTER(BackCarpetClothBordersController);
REGISTER(BackCarpetClothAnimationComponent);

bool BackCarpetClothBorderView::IsFilled(SquarePos square) const {
  // Reads the manager's current set, so a square must be entered there before its corners are
  // refreshed. Otherwise the tiles are drawn as if it were bare.
  return BackCarpetClothManager::Instance->HasBackCarpet(square);
}

void BackCarpetClothBordersView::Describe(Description<BackCarpetClothBordersView>& type) {
  type.Field("backCarpetBorderTemplate", &BackCarpetClothBordersView::pieceTemplate)
      .Field("backCarpetBorderRoot", &BackCarpetClothBordersView::pieceRoot);
}

void BackCarpetClothBordersController::Describe(Description<BackCarpetClothBordersController>& type) {
  type.Field("backCarpetBordersView", &BackCarpetClothBordersController::view);
}

void BackCarpetClothAnimationComponent::Describe(Description<BackCarpetClothAnimationComponent>& type) {
  type.Base<BaseAnimationComponent>().Call("OnUpdateBorders", &BackCarpetClothAnimationComponent::OnUpdateBorders);
}
