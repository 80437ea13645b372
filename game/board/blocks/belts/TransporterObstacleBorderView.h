#pragma once

#include <string>

#include "engine/draw/Sprite.h"
#include "engine/objects/Component.h"
#include "game/board/core/squares/MyBoardItemSquarePosition.h"

class Animator;
class SpriteView;

// One tile of a belt. When it is not turned, the sprite `side` runs upwards, and the sprite `corner` connects the
// square below with the one to the right. The arrow's sprite points to the right; its parent object turns it.
class TransporterObstacleBorderView final : public Component {
 public:
  static void Describe(Description<TransporterObstacleBorderView>& type);

  // Moves the tile to this square and sorts it.
  void SetPos(SquarePos position);
  // Chooses the tile's sprite and angle by the segments before and after it. If one of them is missing, the tile turns
  // red.
  void SetBorder();
  void PlayArrowAnimation();

  Ref<Animator> myArrowAnimator;
  SquarePos pos;
  bool isCorner = false;
  std::string straightAnimaton = "Straigth";
  std::string cornerAnimaton = "Corner";
  bool turnoffAnimation = true;
  bool enableCumulativeLayerOrderBL2TR = false;
  SpritePtr corner;
  SpritePtr side;
  Ref<SpriteView> SpriteRef;
  Ref<SpriteView> ArrowSpriteRef;

 private:
  void Show(bool asCorner, float tileTurn, float arrowTurn);
};
