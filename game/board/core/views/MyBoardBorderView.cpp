/*
 * Spawns a rim piece for each corner of the current level's board, outer corners included. Each
 * piece chooses its own picture from the squares around it. The view keeps the spawned objects, so
 * that the next build or a clear can destroy them.
 */
#include "game/board/core/views/MyBoardBorderView.h"

#include "engine/files/Assets.h"
#include "engine/objects/GameObject.h"
#include "engine/objects/Template.h"
#include "game/board/core/squares/MyBoardManager.h"
#include "game/board/core/views/MyCandySquareBorderView.h"

REGISTER(MyBoardBorderView);
REGISTER(MyBoardBordersHandler);

void MyBoardBorderView::Describe(Description<MyBoardBorderView>& type) {
  type.Field("borderTemplate", &MyBoardBorderView::borderTemplate)
      .Field("borderParent", &MyBoardBorderView::borderParent)
      .Field("offset", &MyBoardBorderView::offset);
}

void MyBoardBorderView::SetBorders() {
  ClearBorders();
  const MyBoardManager& board = *MyBoardManager::Instance;
  // A piece sits at the top right of its square, so the leftmost corners belong to column -1. With
  // an offset of 1, a board of 9 by 9 squares gets 10 by 10 pieces.
  for (int col = -offset; col < board.currentLevel->boardWidth; ++col) {
    for (int row = -offset; row < board.currentLevel->boardHeight; ++row) {
      auto* const piece = borderTemplate->Spawn<MyCandySquareBorderView>(borderParent);
      piece->Object().SetPosition(board.SquarePositionToRealGlobalPosition(col, row) + Vec2(0.5f, 0.5f));
      piece->SetPos({col, row});
      // This reads the position, so SetPos must come first.
      piece->SetBorder();
      borders.emplace_back(&piece->Object());
    }
  }
}

void MyBoardBorderView::ClearBorders() {
  for (GameObject* const border : std::exchange(borders, {})) {
    if (border) border->Destroy();
  }
}

void MyBoardBordersHandler::Describe(Description<MyBoardBordersHandler>& type) {
  type.Field("myBoardBordersView", &MyBoardBordersHandler::myBoardBordersView);
}
