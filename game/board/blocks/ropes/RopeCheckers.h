/*
 * Lets the rope managers swap how they answer questions about blocked ways. Each manager holds one
 * checker at all times: the null version at first and after Clear, and one that looks in its wall
 * table after injection. The two interfaces differ in the model type that their lookup returns.
 */
#pragma once

#include <memory>

#include "game/board/core/squares/MyBoardItemSquarePosition.h"

class BreakableRopeItemModel;
class RopeItemModel;

struct I_RopeBlockChecker {
  // The managers delete checkers through a unique_ptr to this base, which needs a virtual
  // destructor.
  virtual ~I_RopeBlockChecker() = default;
  virtual bool CheckIsRopeBlockingBetweenItem(SquarePos primaryPosition, SquarePos secondaryPosition) const = 0;
  virtual std::shared_ptr<RopeItemModel> GetRopeBetweenItemModel(SquarePos primaryPosition,
                                                                 SquarePos secondaryPosition) const = 0;
};

struct I_BreakableRopeBlockChecker {
  virtual ~I_BreakableRopeBlockChecker() = default;
  virtual bool CheckIsBreakableRopeBlockingBetweenItem(SquarePos primaryPosition,
                                                       SquarePos secondaryPosition) const = 0;
  virtual std::shared_ptr<BreakableRopeItemModel> GetBreakableRopeBetweenItemModel(
      SquarePos primaryPosition, SquarePos secondaryPosition) const = 0;
};

// These two are used while a level has no ropes of their kind. They never block anything.
struct CheckNullRopeBlock final : I_RopeBlockChecker {
  bool CheckIsRopeBlockingBetweenItem(SquarePos, SquarePos) const override { return false; }
  std::shared_ptr<RopeItemModel> GetRopeBetweenItemModel(SquarePos, SquarePos) const override { return nullptr; }
};

struct CheckNullBreakableRopeBlock final : I_BreakableRopeBlockChecker {
  bool CheckIsBreakableRopeBlockingBetweenItem(SquarePos, SquarePos) const override { return false; }
  std::shared_ptr<BreakableRopeItemModel> GetBreakableRopeBetweenItemModel(SquarePos, SquarePos) const override {
    // DecreaseBreakableRopeBetween returns early on this null, so a blast breaks nothing.
    return nullptr;
  }
};
