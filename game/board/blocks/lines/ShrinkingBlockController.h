#pragma once

#include <memory>

#include "game/board/blocks/SquareGroupBlockView.h"
#include "game/board/blocks/lines/LineBlockController.h"

class ShrinkingBlockModel;
class ShrinkingSizeChanger;
class Template;

class ShrinkingBlockView : public LayeredBlockView {
 public:
  static void Describe(Description<ShrinkingBlockView>& type);

  void SetWoodCutterPosition(BlockDirection towards, SquarePos base, int length);
  // Shows one cut, and calls `done` when it frees a square. Returns false if nothing is left to cut; `done` is not
  // called then.
  bool DecreaseWoodCutter(Callback<bool> done);

  BlockDirection direction{};
  Ref<ShrinkingSizeChanger> BlockSizeChanger;
  SquarePos basePosition;
};
class WoodCutterItemView final : public ShrinkingBlockView {};
class BlueCartoonItemView final : public ShrinkingBlockView {};

// The controller of a block whose body slides into its base, such as the wood cutter's log. Each cut frees the square
// at the far end. A moment after the last cut, the base is free too. Until then the board is busy.
class ShrinkingBlockController : public LineBlockController {
 public:
  static void Describe(Description<ShrinkingBlockController>& type);

  void SetModel(BlockModelPtr model) override;
  // Makes one cut, and calls `done` when the square at the far end is free, with true for the last cut.
  void DecreaseWoodCutter(Callback<bool> done);
  void OnUseEnded() override;

  Ref<ShrinkingBlockView> _View;
  std::shared_ptr<ShrinkingBlockModel> WoodCutterModel;

 protected:
  void ShowLeaving() override;

  std::shared_ptr<const Template> leavingEffect;

 private:
  void OnCutReported(bool finished);
  void ChangePendingSteps(int by);

  // How many cuts have begun but not freed their squares yet. The last cut frees the base too.
  int pendingSteps = 0;
  Lock busy;
};

class WoodCutterController final : public ShrinkingBlockController {
 public:
  static void Describe(Description<WoodCutterController>& type);
};

class BlueCartoonController final : public ShrinkingBlockController {
 public:
  static void Describe(Description<BlueCartoonController>& type);

  // Shows how the creature hops away when it has eaten everything.
  void GenerateClone();

  std::shared_ptr<const Template> LastNonTargetMovingClone;

 private:
  void ShowLeaving() override;
};
