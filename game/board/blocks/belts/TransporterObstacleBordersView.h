#pragma once

#include <map>
#include <memory>

#include "engine/objects/Component.h"
#include "game/board/core/squares/MyBoardItemSquarePosition.h"

class Template;
class TransporterObstacleBorderView;

// Draws the belts, a tile for each segment.
class TransporterObstacleBordersView final : public Component {
 public:
  static void Describe(Description<TransporterObstacleBordersView>& type);

  // Nothing where no segment lies.
  void UpdateBordersAt(SquarePos position);
  void PlayArrowAnimationAt(SquarePos position);
  void Clear();

  std::shared_ptr<const Template> borderTemplate;
  Ref<GameObject> borderRoot;
  std::map<SquarePos, Ref<TransporterObstacleBorderView>> borders;
};

// The parent of arrows that lie apart from the tiles. It builds none, as every tile carries its own.
class TransporterObstacleArrowsController final : public Component {
 public:
  void Init();
  void Clear();
};
