#include "game/board/blocks/SquareGroupBlockModel.h"

#include "engine/time/Clock.h"

SquareGroupBlockModel::SquareGroupBlockModel() : lastHitTime(float(Clock::SinceScene())) {}

int SquareGroupBlockModel::CommitDecrease() {
  commits.insert(commitIdGenerator);
  return commitIdGenerator++;
}
