#pragma once

#include <vector>

#include "engine/objects/Callback.h"
#include "game/board/blocks/lines/BlockLine.h"
#include "game/board/blocks/lines/DirectedLine.h"

class PillerSquareItem;

// The segments of a balloon pillar. Only the far one can go: a worn one further down passes its hits on to that.
class DynamicBalloonBlockSizeChanger final : public DirectedLine {
 public:
  static void Describe(Description<DynamicBalloonBlockSizeChanger>& type);

  // Without an item the segments only show.
  void Initialize(int CutterLength, BlockDirection direction, const BlockLine* SquareTemplateItem);
  void TestInit() { Initialize(TestCurrentLength, TestDirection, nullptr); }
  // `Isdecreased` hears true when the far segment has lost its last layer.
  void AnimateDecrease(SquarePos Square, const Callback<bool>& Isdecreased);
  // The farthest segment with one layer left, or none.
  PillerSquareItem* GetTopSquareWithGreaterLayer() const;
  void OnCreated() override;
  void OnUseEnded() override { AllRunningData.clear(); }

  // All of the template, and those in play; the base first.
  std::vector<Ref<PillerSquareItem>> AllData;
  std::vector<Ref<PillerSquareItem>> AllRunningData;
};
