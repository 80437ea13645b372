#pragma once

#include <memory>
#include <unordered_map>

#include "engine/objects/Component.h"
#include "game/board/core/squares/MyBoardItemSquarePosition.h"

class Template;

// A picture on the top right corner of the square `pos`, which depends on the four squares that meet there. For
// example, a post where ropes meet.
class CornerPiece : public Component {
 public:
  void SetPos(SquarePos square) { pos = square; }
  // Chooses the picture again. Called when one of the four squares has changed.
  virtual void Refresh() = 0;

  SquarePos pos;
};

// All corner pieces of one kind. A piece is created when its corner is refreshed for the first time, and stays until
// the level ends.
class CornerPieces : public Component {
 public:
  // Refreshes the piece at the square's top right corner.
  void RefreshCorner(SquarePos square);
  // Refreshes the pieces at all four corners of the square.
  void RefreshAround(SquarePos square);
  void DestroyPieces();

 protected:
  // Each derived class describes these two fields under names of its own.
  std::shared_ptr<const Template> pieceTemplate;
  Ref<GameObject> pieceRoot;

 private:
  std::unordered_map<SquarePos, Ref<CornerPiece>> pieces;
};
