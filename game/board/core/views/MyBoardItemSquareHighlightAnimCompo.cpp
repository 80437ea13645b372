/*
 * Gives the light the highlight picture of the current board's look each time it is enabled. The
 * object comes from a pool, so one set-up at creation would not be enough.
 */
#include "game/board/core/views/MyBoardItemSquareHighlightAnimCompo.h"

#include "engine/draw/SpriteView.h"
#include "game/board/core/squares/MyBoardManager.h"
#include "game/board/core/views/BoardViewBGSets.h"

REGISTER(MyBoardItemSquareHighlightAnimCompo);

void MyBoardItemSquareHighlightAnimCompo::Describe(Description<MyBoardItemSquareHighlightAnimCompo>& type) {
  type.Base<AnimationCompleteComponent>().Field("spriteRenderer", &MyBoardItemSquareHighlightAnimCompo::spriteRenderer);
}

void MyBoardItemSquareHighlightAnimCompo::OnEnabled() {
  ClearEvents();
  // Without a board, the light keeps the picture it had.
  if (const MyBoardManager* const board = MyBoardManager::Instance)
    spriteRenderer->SetSprite(board->boardLook->Get(BoardViewBGSets::Highlight));
}
