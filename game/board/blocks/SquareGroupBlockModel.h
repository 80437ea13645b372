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

// The model of a block, an obstacle that covers several squares. Derived classes decide which hits count;
// SquareGroupBlockManager counts them.
class SquareGroupBlockModel : public HitMemory {
 public:
  virtual ~SquareGroupBlockModel() = default;

  // Returns whether the block accepts the hit. `sourceId` is the same for all hits of one activation of a power-up, and
  // -1 for a hit without an id. `sourceType` is the piece that caused the hit.
  virtual bool CheckTriggerSource(TriggeredSourceType /*source*/, int /*sourceId*/, DropItemType /*sourceType*/) {
    return false;
  }
  // Like the function above, but also gets the square that was hit. Only the balloon pillar (PillerBalloonBlockModel)
  // uses this one.
  virtual bool CheckTriggerSource(TriggeredSourceType /*source*/, int /*sourceId*/, DropItemType /*sourceType*/,
                                  SquarePos /*ImpectedPosition*/) {
    return false;
  }

  // Announces a hit that is on its way, for example by a flying propeller. Returns an id for RemoveCommit.
  int CommitDecrease();
  bool RemoveCommit(int commitId) { return commits.erase(commitId) > 0; }
  // Returns the durability that will be left when all announced hits have landed.
  int GetCommitedDurability() const { return durability - int(commits.size()); }

  SquareGroupBlockType type = SquareGroupBlockType::None;
  // The top left square. For a long block, the square at its base.
  SquarePos mainPosition;
  // How many hits the block can still take. The hit that lowers it to 0 removes the block.
  int durability = 0;
  std::vector<int> itemAmounts;
  // The minimum time between two hits, in seconds.
  float triggerDelay = 0.5f;
  // All squares that the block covers, beginning with the main one.
  std::vector<SquarePos> templatePositions;
  std::vector<DropItemType> dropTypes;
  std::shared_ptr<CandySpawnPatternModel> spawnPatternModel;
  std::set<int> commits;
  int commitIdGenerator = 0;
};

using BlockModelPtr = std::shared_ptr<SquareGroupBlockModel>;
