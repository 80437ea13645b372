#pragma once

#include "game/board/core/kinds/CandyLevelTypeEnum.h"
#include "game/core/services/KovrinMainManager.h"

// The game knows four test groups of players. Each group can have other levels, and other rules for how soon a level
// becomes easier after many defeats. These functions put every player into all four groups, whatever group is stored.
namespace TestGroupUtility {

inline TestGroupEnum FromString(std::string_view /*group*/) { return TestGroupEnum::Group1234; }
inline TestGroupEnum GetActiveTestGroup(KovrinMainManager& mainManager) {
  return FromString(mainManager.getTestGroup());
}

}  // namespace TestGroupUtility
