#pragma once

#include <string>

#include "game/board/core/views/CornerPieces.h"

class SpriteView;
enum class ObstacleItemType;

// One tile of an outline, which joins neighbouring squares into one shape, for example a puddle of jelly. A tile lies
// where four squares meet. The number of its sprite is a sum, to which each filled square adds its value: upper left 1,
// upper right 2, lower right 4, lower left 8.
class JoiningTile : public CornerPiece {
 public:
  static void Describe(Description<JoiningTile>& type);

  void SetBorder();
  void Refresh() override { SetBorder(); }
  // Returns the number of the visible sprite, which is the sum that is explained above. 0 if none of the four squares
  // is filled.
  int Shown() const { return shown; }

  Ref<SpriteView> SpriteRef;
  // The names of the sprites without their number, for example "edge/carpet-".
  std::string pictures;

 protected:
  // Returns whether the square has an obstacle with a type from `first` to `last`.
  static bool Holds(SquarePos square, ObstacleItemType first, ObstacleItemType last);

 private:
  virtual bool IsFilled(SquarePos square) const = 0;

  int shown = 0;
};

// All tiles of one outline.
class JoiningTiles : public CornerPieces {
 public:
  static void Describe(Description<JoiningTiles>& type);

  // Updates the tile on the top right corner of the square.
  void UpdateBordersAt(SquarePos position) { RefreshCorner(position); }
  void ClearBorders() { DestroyPieces(); }
};

// Updates an outline. In the templates each kind of outline has another name for `view`, so the derived classes
// describe this field.
class JoiningTilesController : public Component {
 public:
  // Call this after the square has been filled or emptied.
  void UpdateBordersAt(SquarePos position) { view->RefreshAround(position); }
  void Clear() { view->ClearBorders(); }

 protected:
  Ref<JoiningTiles> view;
};
