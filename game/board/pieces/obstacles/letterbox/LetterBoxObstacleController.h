#pragma once

#include "engine/time/Routine.h"
#include "game/board/core/kinds/ObstacleItemType.h"
#include "game/board/pieces/obstacles/BoardCandyObstacleItemView.h"
#include "game/board/pieces/obstacles/PerMoveObstacleController.h"

// A letter box. A hit takes its letter and closes the box. After a later move it opens again with a new letter, as soon
// as the board is idle or the player makes yet another move. It is never removed.
// LetterBoxCandy1 is open with a letter, LetterBoxCandy2 is open and empty, LetterBoxCandy3 is closed.
class LetterBoxObstacleController final : public PerMoveObstacleController {
 public:
  static void Describe(Description<LetterBoxObstacleController>& type);

  using PerMoveObstacleController::Animate;
  // Sends the letter to the goal and closes the box. Calls none of the callbacks.
  void Animate(Callback<> nearEnd, Callback<> startFall, Callback<> onComplete) override;
  // Only logs an error, because a letter box is never removed.
  void AnimateDestroy(SquarePos squarePosition) override;
  // Plays the reaction to a touch. Does nothing if the board is busy or the box is about to open.
  void AnimateClick();
  void RegisterMove() override;

  void OpenLetterBox();
  void PermanentCloseLetterBox();
  void ChangeObstacleStateType(ObstacleItemType _obstacleItemType);
  void ChangeObstacleTypeToOpenLetterBoxWithLetter();

  void OnMouseDown() override;
  void OnUseEnded() override;

  // The type that the box shows. For a moment after a hit, the model already has the next type.
  ObstacleItemType CurrentType = ObstacleItemType::None;

 private:
  Routine CloseLetterBox();
  Routine OpenWhenIdle();

  bool canOpen = true;
  bool isLetterBoxHit = false;
  Running OpenLetterBoxRoutine;
  // True if the player moves so quickly that the board is never idle. The box then opens without waiting for it.
  bool isOverdue = false;
  // The box does not open again before this time.
  double LastOpenTime = 0;
};

// The view of a letter box. Its clips choose the sprites.
class LetterBoxObstacleView final : public AnimatedObstacleView {
 public:
  static void Describe(Description<LetterBoxObstacleView>& type);

  // Only the first call has an effect, until the object goes back to the pool.
  void SetObstacleItemType(ObstacleItemType type) override;
  void OnUseEnded() override;

 private:
  Ref<LetterBoxObstacleController> _controller;
  bool IsSetSuccess = false;
};
