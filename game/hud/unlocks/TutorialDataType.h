#pragma once

#include "engine/objects/Enum.h"

// Tutorials and claims that happen once. They are saved by name.
// clang-format off
enum class TutorialDataType {
  None, BoosterHammerClaim, BoosterMagicWandClaim, BoosterMultiColorBoosterClaim, BoosterBombRocketClaim,
  BoosterDoublePropellerClaim, BoosterMultiColorBoosterUse, BoosterBombRocketUse, BoosterDoublePropellerUse,
  HammerTutorial, MagicWandTutorial, TipLevel, ClanJoinPopupOpened, ClanEnterPopupOpened, ClanPopupOpened,
  JamCupsTutorial, CrossBoosterTutorial, CrossBoosterClaim = 18, BombBoosterTutorial, BombBoosterClaim,
};
ENUM_NAMES(TutorialDataType,
  None, BoosterHammerClaim, BoosterMagicWandClaim, BoosterMultiColorBoosterClaim, BoosterBombRocketClaim,
  BoosterDoublePropellerClaim, BoosterMultiColorBoosterUse, BoosterBombRocketUse, BoosterDoublePropellerUse,
  HammerTutorial, MagicWandTutorial, TipLevel, ClanJoinPopupOpened, ClanEnterPopupOpened, ClanPopupOpened,
  JamCupsTutorial, CrossBoosterTutorial, CrossBoosterClaim, BombBoosterTutorial, BombBoosterClaim);
// clang-format on
