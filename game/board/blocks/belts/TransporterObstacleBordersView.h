#pragma once

#include <map>
#include <memory>

#include "engine/objects/Component.h"
#include "game/board/core/squares/MyBoardItemSquarePosition.h"

class Template;
class TransporterObstacleBorderView;

// Draws the belts, with one tile for each square.
class TransporterObstacleBordersView final : public Component {
 public:
  static void Describe(Description<TransporterObstacleBordersView>& type);

  // Creates or updates the tile of this square. Does nothing if no belt runs there.
  void UpdateBordersAt(SquarePos position);
  void PlayArrowAnimationAt(SquarePos position);
  void Clear();

  std::shared_ptr<const Template> borderTemplate;
  Ref<GameObject> borderRoot;
  std::map<SquarePos, Ref<TransporterObstacleBorderView>> borders;
};

// The parent of arrows that are separate from the tiles. There are none, since every tile has its own arrow.
class TransporterObstacleArrowsController final : public Component {
 public:
  void Init();
  void Clear();
};
