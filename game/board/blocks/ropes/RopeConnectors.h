#pragma once

#include "engine/draw/Sprite.h"
#include "game/board/core/views/CornerPieces.h"

class SpriteView;

// The post on a corner, whose picture shows how the ropes meet there; a lone rope has none.
class RopeConnectingItemView : public CornerPiece {
 public:
  static void Describe(Description<RopeConnectingItemView>& type);

  void SetConnector();
  void Refresh() override { SetConnector(); }

  SpritePtr fourSided, threeSided, twoSidedCorner, twoSidedStraight;
  Ref<SpriteView> spriteRenderer;
  // Without it the post never shows.
  bool isVisibleForMansion = true;

 private:
  virtual bool IsWallBetween(SquarePos a, SquarePos b) const;
};

// All posts of the ropes.
class RopeConnectingView : public CornerPieces {
 public:
  static void Describe(Description<RopeConnectingView>& type);

  // The post on the square's top right corner.
  void UpdateConnectorsAt(SquarePos square) { RefreshCorner(square); }
  void ClearConnectors() { DestroyPieces(); }
};

class RopeConnectorsHandler : public Component {
 public:
  static void Describe(Description<RopeConnectorsHandler>& type);

  // The posts on all four corners.
  void UpdateConnectorsAt(SquarePos square) { view->RefreshAround(square); }
  void Clear() { view->ClearConnectors(); }

  Ref<RopeConnectingView> view;
};

class BreakableRopeConnectingItemView final : public RopeConnectingItemView {
  bool IsWallBetween(SquarePos a, SquarePos b) const override;
};
class BreakableRopeConnectingView final : public RopeConnectingView {};
class BreakableRopeConnectorsHandler final : public RopeConnectorsHandler {};
