#pragma once

#include "engine/objects/Enum.h"

// Tutorials and claims that happen once. They are saved by name.
// clang-format off
NAMED_ENUM(TutorialDataType, None, BoosterHammerClaim, BoosterMagicWandClaim, BoosterMultiColorBoosterClaim, BoosterBombRocketClaim,
  BoosterDoublePropellerClaim, BoosterMultiColorBoosterUse, BoosterBombRocketUse, BoosterDoublePropellerUse,
  HammerTutorial, MagicWandTutorial, TipLevel, ClanJoinPopupOpened, ClanEnterPopupOpened, ClanPopupOpened,
  JamCupsTutorial, CrossBoosterTutorial, CrossBoosterClaim = 18, BombBoosterTutorial, BombBoosterClaim);
// clang-format on
