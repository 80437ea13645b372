#pragma once

#include <string>
#include <vector>

#include "engine/objects/Ref.h"
#include "game/board/blocks/SquareGroupBlockModel.h"

class BigPenguinController;

// Scenery on four squares: it refuses every hit.
struct BigPenguinModel final : SquareGroupBlockModel {
  bool CheckTriggerSource(TriggeredSourceType source, int sourceId, DropItemType sourceType) override;
};

// A column of squares below a penguin.
struct BigPenguinTemplateItem {
  std::string ToString() const { return basePosition.ToString(); }

  Lease<BigPenguinController> _Controller;
  SquarePos basePosition;
  std::vector<SquarePos> templatePositions;
};

namespace BigPenguinBlockFactory {

// The square and the three below it.
BigPenguinTemplateItem GetDownPositionTemplates(SquarePos position);

}  // namespace BigPenguinBlockFactory
