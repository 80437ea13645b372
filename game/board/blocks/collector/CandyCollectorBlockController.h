/*
 * Declares the controller that keeps a collector's view in step with its model and handles its
 * removal. `tweenTarget` must be set before SetModel, which moves it onto the picture.
 */
#pragma once

#include "game/board/blocks/BlockAnimationComponent.h"
#include "game/board/blocks/SquareGroupBlockController.h"

class CandyCollectorBlockView;

class CandyCollectorBlockController final : public SquareGroupBlockController {
 public:
  static void Describe(Description<CandyCollectorBlockController>& type);

  void SetModel(BlockModelPtr model) override;
  void AnimateDecrease(DropItemType sourceType) override;
  void AnimateDestroy(Callback<> startFall, Callback<> onComplete) override;
  void AnimateClick() override;

  // The point to which collected pieces fly.
  Ref<GameObject> tweenTarget;

 private:
  CandyCollectorBlockView& View() const;
};

// Adds no behaviour of its own, but is registered as a separate type.
class CandyCollectorBlockAnimationComponent final : public BlockAnimationComponent {};
