#pragma once

#include <vector>

#include "game/board/pieces/obstacles/BoardCandyObstacleItemController.h"

// An obstacle that can change its state after a move of the player, without being hit. Its manager calls RegisterMove
// for each move.
class PerMoveObstacleController : public BoardCandyObstacleItemController {
 public:
  static constexpr int kEveryArea = -1;

  // Returns the objects of all top obstacles in the active area whose type is between `first` and `last`. Objects of
  // other classes are logged and left out.
  static std::vector<Ref<PerMoveObstacleController>> AllOnTop(ObstacleItemType first, ObstacleItemType last,
                                                              int area = kEveryArea);
  static void RegisterMoveOnAll(ObstacleItemType first, ObstacleItemType last, int area = kEveryArea);

  virtual void RegisterMove() = 0;
  void OnMouseDown() override { AnimateClick(); }

 protected:
  // False as soon as the obstacle is being removed.
  bool IsOnItsSquare() const;
  // Replaces the model by a new one of this type, and shows its sprite. Also works after a conveyor belt has moved the
  // obstacle. Returns false and changes nothing if it is no longer on a square.
  bool SwitchTo(ObstacleItemType type);
};
