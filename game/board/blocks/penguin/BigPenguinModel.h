#pragma once

#include <string>
#include <vector>

#include "engine/objects/Ref.h"
#include "game/board/blocks/SquareGroupBlockModel.h"

class BigPenguinController;

// The big penguin is only decoration on 2 x 2 squares. It refuses every hit.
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

// Returns `position` and the three squares below it.
BigPenguinTemplateItem GetDownPositionTemplates(SquarePos position);

}  // namespace BigPenguinBlockFactory
