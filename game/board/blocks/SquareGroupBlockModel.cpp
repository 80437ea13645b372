/*
 * Numbers announced hits from 0 and stores each until RemoveCommit.
 */
#include "game/board/blocks/SquareGroupBlockModel.h"

int SquareGroupBlockModel::CommitDecrease() {
  commits.insert(commitIdGenerator);
  return commitIdGenerator++;
}
