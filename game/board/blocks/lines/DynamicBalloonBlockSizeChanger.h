#pragma once

#include <vector>

#include "engine/objects/Callback.h"
#include "game/board/blocks/lines/BlockLine.h"
#include "game/board/blocks/lines/DirectedLine.h"

class PillerSquareItem;

// The picture of a balloon pillar, with a segment for each square. Only the segment at the far end can be removed. Any
// other segment that has only one layer left passes its hits on to the one at the far end.
class DynamicBalloonBlockSizeChanger final : public DirectedLine {
 public:
  static void Describe(Description<DynamicBalloonBlockSizeChanger>& type);

  // Shows the pillar. Without a `SquareTemplateItem` it takes no hits.
  void Initialize(int CutterLength, BlockDirection direction, const BlockLine* SquareTemplateItem);
  void TestInit() { Initialize(TestCurrentLength, TestDirection, nullptr); }
  // Hits the segment on `Square`. Calls `Isdecreased` with true if this has removed the segment at the far end.
  void AnimateDecrease(SquarePos Square, const Callback<bool>& Isdecreased);
  // Returns the segment with one layer left that is farthest from the base, or null.
  PillerSquareItem* GetTopSquareWithGreaterLayer() const;
  void OnCreated() override;
  void OnUseEnded() override { AllRunningData.clear(); }

  // `AllData` holds all segments of the template, `AllRunningData` those that are still on the board. Both begin at the
  // base.
  std::vector<Ref<PillerSquareItem>> AllData;
  std::vector<Ref<PillerSquareItem>> AllRunningData;
};
