#pragma once

#include <string>

#include "game/board/core/views/CornerPieces.h"

class SpriteView;
enum class ObstacleItemType;

// One tile of an outline that joins neighbouring squares into one shape. Its set has fifteen pictures, numbered by
// the filled squares around the corner: 1 upper left, 2 upper right, 4 lower right, 8 lower left.
class JoiningTile : public CornerPiece {
 public:
  static void Describe(Description<JoiningTile>& type);

  void SetBorder();
  void Refresh() override { SetBorder(); }
  // The number of the picture that shows; 0 for none.
  int Shown() const { return shown; }

  Ref<SpriteView> SpriteRef;
  // What the pictures are called, up to their number.
  std::string pictures;

 protected:
  // Whether any obstacle of the square is of these.
  static bool Holds(SquarePos square, ObstacleItemType first, ObstacleItemType last);

 private:
  virtual bool IsFilled(SquarePos square) const = 0;

  int shown = 0;
};

// All tiles of one outline.
class JoiningTiles : public CornerPieces {
 public:
  static void Describe(Description<JoiningTiles>& type);

  // The tile on the square's top right corner.
  void UpdateBordersAt(SquarePos position) { RefreshCorner(position); }
  void ClearBorders() { DestroyPieces(); }
};

// Keeps an outline up to date. Each kind describes the view under its own name.
class JoiningTilesController : public Component {
 public:
  // After the square has been filled or emptied.
  void UpdateBordersAt(SquarePos position) { view->RefreshAround(position); }
  void Clear() { view->ClearBorders(); }

 protected:
  Ref<JoiningTiles> view;
};
