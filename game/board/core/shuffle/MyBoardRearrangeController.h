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

// The shuffle: the free candies fly to one point, and new ones of random kinds fly back. The clip of the overlay starts
// each stage.
class MyBoardRearrangeController final : public BoardManager<MyBoardRearrangeController> {
 public:
  static void Describe(Description<MyBoardRearrangeController>& type);

  // Starts a shuffle. While input is locked, it starts only with ForceShuffle.
  void ShuffleItem(bool ForceShuffle);
  bool IsShuffling() const { return busy.IsHeld(); }
  // The three stages, which the overlay's clip calls: the pieces gather, new ones spread over the board, the shuffle
  // ends.
  void AnimateShuffle();
  void ShuffleStartAnimationsComplete();
  void ShuffleItemEndAnimationsComplete();
  // Makes a move possible: changes one of the shuffled pieces, so that a swap can complete a line of three. Does
  // nothing if no place is found.
  void PutMatch();
  void InitializeShuffleItemTemplates();
  void Clear() override;

  Ref<Animator> shuffleItemCanvasAnimator;
  Ref<Rect> dropItemAnimationTarget;
  // The point where the pieces gather, in world coordinates.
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
