#pragma once

#include "game/board/core/kinds/CandyLevelTypeEnum.h"
#include "game/core/services/KovrinMainManager.h"

// Whatever group is stored, a player counts as a member of all four.
namespace TestGroupUtility {

inline TestGroupEnum FromString(std::string_view /*group*/) { return TestGroupEnum::Group1234; }
inline TestGroupEnum GetActiveTestGroup(KovrinMainManager& mainManager) {
  return FromString(mainManager.getTestGroup());
}

}  // namespace TestGroupUtility
