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
  // False when no report will come.
  bool DecreaseWoodCutter(Callback<bool> done);

  BlockDirection direction{};
  Ref<ShrinkingSizeChanger> BlockSizeChanger;
  SquarePos basePosition;
};
class WoodCutterItemView final : public ShrinkingBlockView {};
class BlueCartoonItemView final : public ShrinkingBlockView {};

// A block that slides into its base. Each report of its picture frees the far square; the last one, a moment later,
// the base too. The board is busy from a hit until then.
class ShrinkingBlockController : public LineBlockController {
 public:
  static void Describe(Description<ShrinkingBlockController>& type);

  void SetModel(BlockModelPtr model) override;
  // `done` hears whether this was the last cut.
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

  // Reports and timers that are still to free a square.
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

  // The creature, having eaten, hops away.
  void GenerateClone();

  std::shared_ptr<const Template> LastNonTargetMovingClone;

 private:
  void ShowLeaving() override;
};
