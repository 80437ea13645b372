#pragma once

#include "game/board/core/kinds/CandyLevelTypeEnum.h"
#include "game/core/services/KovrinMainManager.h"

// Levels, and how soon one that is lost again and again grows easier, may differ between four test groups of players.
// Whatever group is stored for a player, he counts as a member of all four.
namespace TestGroupUtility {

inline TestGroupEnum FromString(std::string_view /*group*/) { return TestGroupEnum::Group1234; }
inline TestGroupEnum GetActiveTestGroup(KovrinMainManager& mainManager) {
  return FromString(mainManager.getTestGroup());
}

}  // namespace TestGroupUtility
