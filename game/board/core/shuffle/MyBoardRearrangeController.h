#pragma once

#include <vector>

#include "engine/math/Vec.h"
#include "engine/objects/Lock.h"
#include "engine/objects/Ordered.h"
#include "game/board/core/level/BoardManager.h"
#include "game/board/core/shuffle/MyBoardRearrangeTemplate.h"
#include "game/core/helpers/SortingLayerUtils.h"

class Animator;
class DropCandyItemContainerHandler;
class Rect;

// The shuffle: the free plain pieces fly to one point, and freshly drawn ones fly back. The overlay's clip paces it.
class MyBoardRearrangeController final : public BoardManager<MyBoardRearrangeController> {
 public:
  static void Describe(Description<MyBoardRearrangeController>& type);

  // While input is locked only a forced one starts.
  void ShuffleItem(bool ForceShuffle);
  bool IsShuffling() const { return busy.IsHeld(); }
  // The three stages: collect, spread, end.
  void AnimateShuffle();
  void ShuffleStartAnimationsComplete();
  void ShuffleItemEndAnimationsComplete();
  // Completes a pair among the shuffled squares to a move, where that is possible.
  void PutMatch();
  void InitializeShuffleItemTemplates();
  void Clear() override;

  Ref<Animator> shuffleItemCanvasAnimator;
  Ref<Rect> dropItemAnimationTarget;
  // In the world.
  Vec3 dropItemTweenTarget;
  int ShuffleCount = 0;

 private:
  using Flight = void (DropCandyItemContainerHandler::*)(SquarePos, Callback<>);

  void FlyAll(Flight flight);
  void RestoreLayers(SquarePos position);
  bool PutThirdPiece(SquarePos origin, const MyBoardRearrangeTemplate& pair);

  std::vector<MyBoardRearrangeTemplate> shuffletemTemplates;
  OrderedSet<SquarePos> shuffledSquares;
  OrderedMap<SquarePos, SortingLayerUtils::PreviousLayers> previousLayersDict;
  Lock busy;
};
