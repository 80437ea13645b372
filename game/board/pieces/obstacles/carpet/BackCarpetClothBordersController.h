#pragma once

#include "game/board/core/animation/BaseAnimationComponent.h"
#include "game/board/pieces/obstacles/borders/JoiningTiles.h"

// The outline of the carpet: one tile, all tiles, and who keeps them up to date.

class BackCarpetClothBorderView final : public JoiningTile {
  bool IsFilled(SquarePos square) const override;
};

class BackCarpetClothBordersView final : public JoiningTiles {
 public:
  static void Describe(Description<BackCarpetClothBordersView>& type);
};

class BackCarpetClothBordersController final : public JoiningTilesController {
 public:
  static void Describe(Description<BackCarpetClothBordersController>& type);
};

// Relays the moment at which a spreading patch joins the outline.
class BackCarpetClothAnimationComponent final : public BaseAnimationComponent {
 public:
  static void Describe(Description<BackCarpetClothAnimationComponent>& type);

  void RegisterUpdateBordersAction(Callback<> action) { updateBordersAction = std::move(action); }
  void OnUpdateBorders() { Relay(updateBordersAction); }

 private:
  Callback<> updateBordersAction;
};
