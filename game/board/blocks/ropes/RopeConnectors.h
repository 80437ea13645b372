#pragma once

#include "engine/draw/Sprite.h"
#include "game/board/core/views/CornerPieces.h"

class SpriteView;

// The post on a corner where ropes meet. Its picture depends on the directions of these ropes. It shows nothing if
// there are fewer than two.
class RopeConnectingItemView : public CornerPiece {
 public:
  static void Describe(Description<RopeConnectingItemView>& type);

  void SetConnector();
  void Refresh() override { SetConnector(); }

  SpritePtr fourSided, threeSided, twoSidedCorner, twoSidedStraight;
  Ref<SpriteView> spriteRenderer;
  // If false, the post is never visible.
  bool isVisibleForMansion = true;

 private:
  virtual bool IsWallBetween(SquarePos a, SquarePos b) const;
};

// All posts of one kind of ropes.
class RopeConnectingView : public CornerPieces {
 public:
  static void Describe(Description<RopeConnectingView>& type);

  // Updates the post on the top right corner of the square.
  void UpdateConnectorsAt(SquarePos square) { RefreshCorner(square); }
  void ClearConnectors() { DestroyPieces(); }
};

class RopeConnectorsHandler : public Component {
 public:
  static void Describe(Description<RopeConnectorsHandler>& type);

  // Updates the posts on all four corners of the square.
  void UpdateConnectorsAt(SquarePos square) { view->RefreshAround(square); }
  void Clear() { view->ClearConnectors(); }

  Ref<RopeConnectingView> view;
};

class BreakableRopeConnectingItemView final : public RopeConnectingItemView {
  bool IsWallBetween(SquarePos a, SquarePos b) const override;
};
class BreakableRopeConnectingView final : public RopeConnectingView {};
class BreakableRopeConnectorsHandler final : public RopeConnectorsHandler {};
