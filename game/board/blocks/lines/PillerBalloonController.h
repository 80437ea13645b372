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

// The balloon pillar. A segment that goes frees its square at once.
class PillerBalloonController final : public LineBlockController {
 public:
  static void Describe(Description<PillerBalloonController>& type);

  void SetModel(BlockModelPtr model) override;
  // A hit on that square. `IgnoreTriggers` hears true when the base has gone.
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
