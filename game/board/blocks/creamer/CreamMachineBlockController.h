#pragma once

#include "game/board/blocks/BlockAnimationComponent.h"
#include "game/board/blocks/BlockThrow.h"
#include "game/board/blocks/SquareGroupBlockController.h"
#include "game/board/blocks/SquareGroupBlockView.h"
#include "game/board/core/kinds/ObstacleItemType.h"

class CreamMachineBlockView final : public LayeredBlockView {};

// Relays the events of the machine's clips, and holds its timing.
class CreamMachineAnimationComponent final : public BlockAnimationComponent {
 public:
  static void Describe(Description<CreamMachineAnimationComponent>& type);

  float barTweenDuration = 0.2f;
  float barAnimationStartDelay = 0.1f;
  ThrowStyle throwStyle;
};

// Throws one cream onto the board for each hit, until its stock of white and yellow ones is spent. A hit that finds no
// free square is given back; the last cream then goes straight to its goal.
class CreamMachineBlockController final : public SquareGroupBlockController {
 public:
  static void Describe(Description<CreamMachineBlockController>& type);

  void SetModel(BlockModelPtr model) override;
  void AnimateDecrease(DropItemType sourceType) override;
  void AnimateDestroy(Callback<> startFall, Callback<> onComplete) override;
  void AnimateClick() override;
  void OnUseEnded() override;
  // The pattern's next colour, or the other one when that is used up.
  ObstacleItemType PatternPopItem();

  // Where a cream leaves the machine.
  Ref<GameObject> CreamObject;
  std::shared_ptr<const Template> CreamTween;
  // The stock: it begins at its parent, and is full at width 1.
  Ref<SpriteView> bar_Tween_Renderer;
  // One of them shows what comes next.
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
