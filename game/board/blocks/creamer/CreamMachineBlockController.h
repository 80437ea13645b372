#pragma once

#include "game/board/blocks/BlockAnimationComponent.h"
#include "game/board/blocks/BlockThrow.h"
#include "game/board/blocks/SquareGroupBlockController.h"
#include "game/board/blocks/SquareGroupBlockView.h"
#include "game/board/core/kinds/ObstacleItemType.h"

class CreamMachineBlockView final : public LayeredBlockView {};

// Turns the events of the machine's clips into callbacks, and holds the times of its other animations.
class CreamMachineAnimationComponent final : public BlockAnimationComponent {
 public:
  static void Describe(Description<CreamMachineAnimationComponent>& type);

  float barTweenDuration = 0.2f;
  float barAnimationStartDelay = 0.1f;
  ThrowStyle throwStyle;
};

// A machine that throws a white or yellow cream onto the board with each hit, until its stock is used up. If there is
// no free square, it keeps the cream and the hit does not count. But the last cream counts for its goal at once.
class CreamMachineBlockController final : public SquareGroupBlockController {
 public:
  static void Describe(Description<CreamMachineBlockController>& type);

  void SetModel(BlockModelPtr model) override;
  void AnimateDecrease(DropItemType sourceType) override;
  void AnimateDestroy(Callback<> startFall, Callback<> onComplete) override;
  void AnimateClick() override;
  void OnUseEnded() override;
  // Returns the next colour of the level's pattern, or the other colour if that one is used up.
  ObstacleItemType PatternPopItem();

  // The point where a cream leaves the machine.
  Ref<GameObject> CreamObject;
  std::shared_ptr<const Template> CreamTween;
  // The bar that shows the remaining stock. It begins at its parent's position, and has the width 1 when the stock is
  // full.
  Ref<SpriteView> bar_Tween_Renderer;
  // One of these two is visible: the colour of the next cream.
  Ref<GameObject> whiteLook;
  Ref<GameObject> yellowLook;
  ObstacleItemType currentObstacleType = ObstacleItemType::None;

 private:
  const CreamMachineAnimationComponent& Timing() const;
  void LoadNextCream(std::string_view statePostfix);
  void ThrowCream(SquarePos target);
  void ShrinkBar();

  bool createCalled = false;
  int maxDurability = 0;
  Tween barSequence;
};
