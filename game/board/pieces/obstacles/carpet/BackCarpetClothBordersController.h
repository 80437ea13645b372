#pragma once

#include "game/board/core/animation/BaseAnimationComponent.h"
#include "game/board/pieces/obstacles/borders/JoiningTiles.h"

// The outline of the carpet: one tile, all tiles, and the component that updates them.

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

// Turns an event of the spreading carpet's clip into a callback. At this event the new square joins the outline.
class BackCarpetClothAnimationComponent final : public BaseAnimationComponent {
 public:
  static void Describe(Description<BackCarpetClothAnimationComponent>& type);

  void RegisterUpdateBordersAction(Callback<> action) { updateBordersAction = std::move(action); }
  void OnUpdateBorders() { Relay(updateBordersAction); }

 private:
  Callback<> updateBordersAction;
};
