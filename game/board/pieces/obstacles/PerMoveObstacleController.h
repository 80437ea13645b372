#pragma once

#include <vector>

#include "game/board/pieces/obstacles/BoardCandyObstacleItemController.h"

// An obstacle that its manager tells of every move, and that may then change its state without a hit.
class PerMoveObstacleController : public BoardCandyObstacleItemController {
 public:
  static constexpr int kEveryArea = -1;

  // The objects of the active area's top obstacles with a type from `first` to `last`, in the level's order. One that
  // is of another class is logged and left out.
  static std::vector<Ref<PerMoveObstacleController>> AllOnTop(ObstacleItemType first, ObstacleItemType last,
                                                              int area = kEveryArea);
  static void RegisterMoveOnAll(ObstacleItemType first, ObstacleItemType last, int area = kEveryArea);

  virtual void RegisterMove() = 0;
  void OnMouseDown() override { AnimateClick(); }

 protected:
  // False from the moment in which it is collected.
  bool IsOnItsSquare() const;
  // Puts a fresh model of that type in the bound one's place, wherever a conveyor has taken it, and shows its picture.
  // False, with nothing changed, while it is not on a square.
  bool SwitchTo(ObstacleItemType type);
};
