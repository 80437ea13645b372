#pragma once

#include <memory>

#include "game/board/blocks/SquareGroupBlockView.h"
#include "game/board/blocks/lines/LineBlockController.h"

class DynamicBalloonBlockSizeChanger;
class PillerBalloonBlockModel;
class PillerSquareItem;

class PillerBalloonItemView final : public LayeredBlockView {
 public:
  static void Describe(Description<PillerBalloonItemView>& type);

  void SetPillerBalloonPosition(BlockDirection towards, SquarePos base, int CutterLength,
                                const BlockLine& TemplatesItem);

  BlockDirection direction{};
  Ref<DynamicBalloonBlockSizeChanger> BlockSizeChanger;
  Ref<PillerBalloonController> _controller;
  SquarePos basePosition;
};

// The controller of a balloon pillar. When a segment is removed, its square is free at once.
class PillerBalloonController final : public LineBlockController {
 public:
  static void Describe(Description<PillerBalloonController>& type);

  void SetModel(BlockModelPtr model) override;
  // Hits the segment on the square `Impected`. Calls `IgnoreTriggers` with true if this has removed the last segment,
  // the base.
  void Decrease(SquarePos Impected, const Callback<bool>& IgnoreTriggers);
  int LayersLeft() const;
  void UpdateAllForTopView();
  bool Is_I_AM_TopSquare(const PillerSquareItem& segment) const;
  bool IsImpectedIsTopLayer(SquarePos square) const;
  bool ValidateFullBlockLayerDestroyActivation(SquarePos square) const { return IsImpectedIsTopLayer(square); }
  bool IsLayerAlreadyActiveAndAlive() const { return false; }
  void SetBlockLayerActiveForFullLayerBlast() const;
  void OnUseEnded() override;

  Ref<PillerBalloonItemView> _View;
  std::shared_ptr<PillerBalloonBlockModel> PillerBalloonModel;

 private:
  void RemoveFarSegment(const Callback<bool>& IgnoreTriggers);
};
