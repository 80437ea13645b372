#pragma once

#include <memory>
#include <unordered_map>

#include "engine/objects/Component.h"
#include "game/board/core/squares/MyBoardItemSquarePosition.h"

class Template;

// Something that stands on the top right corner of the square `pos`, and looks at the four squares that meet there.
class CornerPiece : public Component {
 public:
  void SetPos(SquarePos square) { pos = square; }
  // Chooses its picture.
  virtual void Refresh() = 0;

  SquarePos pos;
};

// The corner pieces of one kind. Each is made when its corner is first touched, and stays for the level.
class CornerPieces : public Component {
 public:
  // Refreshes the piece at the square's top right corner.
  void RefreshCorner(SquarePos square);
  // Refreshes the pieces at all four corners of the square.
  void RefreshAround(SquarePos square);
  void DestroyPieces();

 protected:
  // Each kind describes these under its own names.
  std::shared_ptr<const Template> pieceTemplate;
  Ref<GameObject> pieceRoot;

 private:
  std::unordered_map<SquarePos, Ref<CornerPiece>> pieces;
};
