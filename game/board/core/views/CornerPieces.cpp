/*
 * Keeps one piece for each refreshed corner, under the square to the lower left of that corner,
 * and creates it on demand.
 */
#include "game/board/core/views/CornerPieces.h"

#include "engine/objects/GameObject.h"
#include "engine/objects/Template.h"
#include "game/board/core/squares/MyBoardManager.h"

void CornerPieces::RefreshCorner(SquarePos square) {
  Ref<CornerPiece>& piece = pieces[square];
  if (!piece) {
    GameObject* const object = &pieceTemplate->Spawn(pieceRoot);
    // Half a square to the right and up leads from the square's place to its top right corner.
    object->SetPosition(MyBoardManager::Instance->SquarePositionToRealGlobalPosition(square) + Vec2{0.5f, 0.5f});
    piece = object->Get<CornerPiece>();
    piece->SetPos(square);
  }
  piece->Refresh();
}

void CornerPieces::RefreshAround(SquarePos square) {
  // The top right corners of these four squares are the four corners of `square`.
  for (const SquarePos step : {SquarePos::Self, SquarePos::Down, SquarePos::Left, SquarePos::BottomLeft})
    RefreshCorner(square + step);
}

void CornerPieces::DestroyPieces() {
  for (const auto& [square, piece] : pieces) {
    if (piece) piece->Object().Destroy();
  }
  pieces.clear();
}
