#pragma once

#include "engine/time/Routine.h"
#include "game/board/core/kinds/ObstacleItemType.h"
#include "game/board/pieces/obstacles/BoardCandyObstacleItemView.h"
#include "game/board/pieces/obstacles/PerMoveObstacleController.h"

// Gives one letter for each opening, shuts, and opens again after a later move, when the board rests or the next move
// is made. It never leaves.
// LetterBoxCandy1 is open with its letter, 2 open and empty, 3 closed.
class LetterBoxObstacleController final : public PerMoveObstacleController {
 public:
  static void Describe(Description<LetterBoxObstacleController>& type);

  using PerMoveObstacleController::Animate;
  // Takes the letter. It calls none of the callbacks.
  void Animate(Callback<> nearEnd, Callback<> startFall, Callback<> onComplete) override;
  // Only logs an error.
  void AnimateDestroy(SquarePos squarePosition) override;
  // By what it shows; nothing on a busy board, or while it is about to open.
  void AnimateClick();
  void RegisterMove() override;

  void OpenLetterBox();
  void PermanentCloseLetterBox();
  void ChangeObstacleStateType(ObstacleItemType _obstacleItemType);
  void ChangeObstacleTypeToOpenLetterBoxWithLetter();

  void OnMouseDown() override;
  void OnUseEnded() override;

  // What the box shows; after a hit the bound model is ahead of it for a moment.
  ObstacleItemType CurrentType = ObstacleItemType::None;

 private:
  Routine CloseLetterBox();
  Routine OpenWhenIdle();

  bool canOpen = true;
  bool isLetterBoxHit = false;
  Running OpenLetterBoxRoutine;
  // Moves come faster than the board rests, so it no longer waits for that.
  bool isOverdue = false;
  // The box stays shut until this time.
  double LastOpenTime = 0;
};

// The look of a letter box. Its pictures are those of the clips.
class LetterBoxObstacleView final : public AnimatedObstacleView {
 public:
  static void Describe(Description<LetterBoxObstacleView>& type);

  // Acts once in a use.
  void SetObstacleItemType(ObstacleItemType type) override;
  void OnUseEnded() override;

 private:
  Ref<LetterBoxObstacleController> _controller;
  bool IsSetSuccess = false;
};
