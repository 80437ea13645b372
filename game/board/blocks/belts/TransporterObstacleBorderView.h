#pragma once

#include <string>

#include "engine/draw/Sprite.h"
#include "engine/objects/Component.h"
#include "game/board/core/squares/MyBoardItemSquarePosition.h"

class Animator;
class SpriteView;

// One tile of a belt. Unturned, the side runs up and the corner joins below with right. The arrow points right, and
// is turned with its parent.
class TransporterObstacleBorderView final : public Component {
 public:
  static void Describe(Description<TransporterObstacleBorderView>& type);

  // Places and sorts it.
  void SetPos(SquarePos position);
  // A segment that lacks a neighbour shows in red.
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
