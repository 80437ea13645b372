#pragma once

#include "game/board/core/level/BoardManager.h"
#include "game/board/core/squares/MyBoardItemSquarePosition.h"

// The steps that teach on the board. The running one decides which input is allowed.
class Match3TutorialController final : public BoardManager<Match3TutorialController> {
 public:
  bool HasTutorial() const { return false; }
  bool IsSwapActionAllowed(SquarePos /*positionA*/, SquarePos /*positionB*/) const { return true; }
  bool IsClickActionAllowed(SquarePos /*position*/) const { return true; }
  bool IsDoubleClickActionAllowed(SquarePos /*position*/) const { return true; }
  void RaiseBoardSwapAction() {}
  void RaiseBoardDoubleClickAction() {}
  bool IsAnyTutorialActive() const { return false; }
  void StartTutorials() {}
  // Does what the active step asks for, as the player would.
  void MockUserInput() {}
};
