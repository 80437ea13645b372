#pragma once

#include <memory>

#include "engine/input/PointerTarget.h"
#include "engine/motion/Tween.h"
#include "engine/objects/Component.h"

class HitArea;
class MyBoardItemSquareModel;
class Template;
using TemplatePtr = std::shared_ptr<const Template>;

// The tile of a playable square: what a booster is aimed at, and what shines when a power-up passes.
class MyBoardItemSquareView final : public Component, public PointerTarget {
 public:
  static void Describe(Description<MyBoardItemSquareView>& type);

  void SetSquare(MyBoardItemSquareModel& square);
  // A shine that still runs begins anew.
  void AnimateShine();
  // Ends the shine at once.
  void Clear();

  void OnPressed(const Touch&) override;

  Ref<HitArea> boxCollider;
  Ref<MyBoardItemSquareModel> squareModel;

 private:
  TemplatePtr highlightAnimationTemplate;
  // The two pictures that take turns, and the board's shadow, which only tiles at its edge cast.
  Ref<GameObject> evenPicture;
  Ref<GameObject> oddPicture;
  Ref<GameObject> shadow;
  Tween highlightSequence;
  Lease<GameObject> highlightObject;
};
