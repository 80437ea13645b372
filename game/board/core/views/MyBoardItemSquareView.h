#pragma once

#include <memory>

#include "engine/input/PointerTarget.h"
#include "engine/motion/Tween.h"
#include "engine/objects/Component.h"

class HitArea;
class MyBoardItemSquareModel;
class Template;
using TemplatePtr = std::shared_ptr<const Template>;

// The tile of a playable square. It takes the touch when the player aims a tool, and shines when a power-up passes.
class MyBoardItemSquareView final : public Component, public PointerTarget {
 public:
  static void Describe(Description<MyBoardItemSquareView>& type);

  void SetSquare(MyBoardItemSquareModel& square);
  // Lets the tile shine. If it already shines, the light starts over.
  void AnimateShine();
  // Ends the shine at once.
  void Clear();

  void OnPressed(const Touch&) override;

  Ref<HitArea> boxCollider;
  Ref<MyBoardItemSquareModel> squareModel;

 private:
  TemplatePtr highlightAnimationTemplate;
  // The first two are the tile's pictures, which alternate as on a chessboard. The third is the board's shadow, which
  // only tiles at the edge have.
  Ref<GameObject> evenPicture;
  Ref<GameObject> oddPicture;
  Ref<GameObject> shadow;
  Tween highlightSequence;
  Lease<GameObject> highlightObject;
};
