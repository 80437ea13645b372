#pragma once

#include <functional>

#include "engine/motion/Tween.h"
#include "engine/objects/Component.h"
#include "engine/time/Routine.h"
#include "game/board/core/kinds/DropItemType.h"
#include "game/board/core/squares/MyBoardItemSquarePosition.h"

class Image;
class Rect;
class SkeletonView;

// Base class of the arrow and the hands. Points at a square, a position in the world or a widget, and follows it when
// the window is resized.
class TutorialPointer : public Component {
 public:
  void SetPosition(SquarePos square);
  void SetPosition(Vec3 worldPosition);
  void SetPosition(Rect& widget, Vec3 worldOffset = {});
  void SetRotation(float angle);

  void OnLateUpdate() override;

 protected:
  using Place = std::function<Vec3()>;

  // Called when the pointer has followed its target to another place on the screen.
  virtual void OnMoved() {}

 private:
  void Follow(Place newPlace);

  Place place;
  // The pointer's position, in the space of its parent.
  Vec3 stand;
};

// An arrow that moves up and down above its target. At angle 0 it points down.
class TutorialArrowHandler final : public TutorialPointer {
 public:
  static void Describe(Description<TutorialArrowHandler>& type);

  void SetArrowPosition(SquarePos square) { SetPosition(square); }
  void SetArrowPosition(Vec3 worldPosition) { SetPosition(worldPosition); }
  void SetArrowPosition(Rect& widget, Vec3 worldOffset = {}) { SetPosition(widget, worldOffset); }
  void FadeInArrow();
  void HideArrow();
  void Clear();

 private:
  void StopImage();

  Ref<Image> image;
};

// A hand that swipes from its position to another one, again and again. It can carry the picture of a candy.
class TutorialHandSwapHandler final : public TutorialPointer {
 public:
  static void Describe(Description<TutorialHandSwapHandler>& type);

  void SetItem(DropItemType itemType);
  void SetSwapToPosition(SquarePos square);
  void SetSwapToPosition(Vec3 worldPosition);
  void ShowSwapHand();
  void HideSwapHand();
  void Clear();
  Routine WaitAndPlayAnimation();

 private:
  void OnMoved() override;
  Routine LoopHandAnimation();

  Ease easeType = Ease::Linear;
  float tweenTime = 0.5f;
  float waitTime = 0.25f;
  Ref<GameObject> _handParent;
  Ref<Image> _itemImage;
  Ref<SkeletonView> _skeletonAnimation;
  float _delayedWait = 0.3f;
  Tween sequence;
  Running handLoop;
  Place target;
};

class TutorialDoubleTabHandController final : public TutorialPointer {
 public:
  static void Describe(Description<TutorialDoubleTabHandController>& type);

  void ShowDoubleClickHand();
  void HideDoubleClickHand();
  void Clear();

 private:
  Ref<SkeletonView> _skeletonGraphic;
};
