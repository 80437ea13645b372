#pragma once

#include <memory>
#include <set>
#include <vector>

#include "game/board/core/hits/HitMemory.h"
#include "game/board/core/kinds/DropItemType.h"
#include "game/board/core/kinds/SquareGroupBlockType.h"
#include "game/board/core/kinds/TriggeredSourceType.h"
#include "game/board/core/squares/MyBoardItemSquarePosition.h"

class CandySpawnPatternModel;

// A blocker over several squares. A kind says which hits it accepts; SquareGroupBlockManager counts them.
class SquareGroupBlockModel : public HitMemory {
 public:
  virtual ~SquareGroupBlockModel() = default;

  // `sourceId` tells one power-up's activation from another (-1: none); `sourceType` is the piece that caused the hit.
  virtual bool CheckTriggerSource(TriggeredSourceType /*source*/, int /*sourceId*/, DropItemType /*sourceType*/) {
    return false;
  }
  // Only the pillar is asked this way.
  virtual bool CheckTriggerSource(TriggeredSourceType /*source*/, int /*sourceId*/, DropItemType /*sourceType*/,
                                  SquarePos /*ImpectedPosition*/) {
    return false;
  }

  // Announces a hit that is on its way, and gives the id with which it is taken back.
  int CommitDecrease();
  bool RemoveCommit(int commitId) { return commits.erase(commitId) > 0; }
  // What will be left when all announced hits have landed.
  int GetCommitedDurability() const { return durability - int(commits.size()); }

  SquareGroupBlockType type = SquareGroupBlockType::None;
  // The top left square; of a long block, its foot.
  SquarePos mainPosition;
  // The hit that finds 1 removes the block.
  int durability = 0;
  std::vector<int> itemAmounts;
  // The shortest time between two hits of one move.
  float triggerDelay = 0.5f;
  // Every covered square, the main one first.
  std::vector<SquarePos> templatePositions;
  std::vector<DropItemType> dropTypes;
  std::shared_ptr<CandySpawnPatternModel> spawnPatternModel;
  std::set<int> commits;
  int commitIdGenerator = 0;
};

using BlockModelPtr = std::shared_ptr<SquareGroupBlockModel>;
