#pragma once

#include <memory>

#include "game/board/blocks/BlockAnimationComponent.h"
#include "game/board/blocks/SquareGroupBlockController.h"
#include "game/board/blocks/SquareGroupBlockView.h"

class Template;

class StraberryPieBlockView final : public LayeredBlockView {};

// Turns the events of the pie's clips into callbacks, also those at which the pie and the booster take off. Holds the
// speed and the eases of the booster's flight.
class StraberryPieBlockAnimationComponent final : public BlockAnimationComponent {
 public:
  static void Describe(Description<StraberryPieBlockAnimationComponent>& type);

  void RegisterMultiColorBoosterReleaseEvent(Callback<> action) { onMultiColorBoosterReleaseEvent = std::move(action); }
  void OnMultiColorBoosterRelease() { Relay(onMultiColorBoosterReleaseEvent); }
  void RegisterPieReleaseEvent(Callback<> action) { onPieReleaseEvent = std::move(action); }
  void OnPieRelease() { Relay(onPieReleaseEvent); }
  void ClearAnimationActions() override;

  float MultiColorBoosterTweenBaseSpeed = 5;
  Ease xEaseType = Ease::InSine;
  Ease yEaseType = Ease::OutSine;
  // These two replace `xEaseType` and `yEaseType` if the booster flies downwards.
  Ease xMirrorEaseType = Ease::OutSine;
  Ease yMirrorEaseType = Ease::InSine;

 private:
  Callback<> onMultiColorBoosterReleaseEvent;
  Callback<> onPieReleaseEvent;
};

// A strawberry pie under several covers. Each hit removes one cover. With the last hit the pie flies to the goal, its
// stand flies off, and a multi-colour booster is thrown onto the board. The object stays until the booster lies still.
class StraberryPieBlockController final : public SquareGroupBlockController {
 public:
  static void Describe(Description<StraberryPieBlockController>& type);

  void SetModel(BlockModelPtr model) override;
  void AnimateDecrease(DropItemType sourceType) override;
  void AnimateDestroy(Callback<> startFall, Callback<> onComplete) override;
  void AnimateClick() override;

  Ref<GameObject> straberryPieTweenObject;
  Ref<GameObject> MultiColorBoosterTweenObj;
  // The child of MultiColorBoosterTweenObj that rises and sinks during the flight, so that the booster flies in an arc.
  Ref<GameObject> MultiColorBoosterTweenRootObj;
  Ref<GameObject> baseTweenObj;
  std::shared_ptr<const Template> powerUpCreateParticle;

 private:
  StraberryPieBlockAnimationComponent& Relay() const;
  std::string TargetLabel() const;
  void OnMultiColorBoosterRelease(Callback<> onComplete, SquarePos selectedSquare);
  void CreateMultiColorBooster(SquarePos position, Callback<> afterSpawnAction);
};
