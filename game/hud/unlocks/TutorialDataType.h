#pragma once

#include "engine/objects/Enum.h"

// Things that happen only once for each player: tutorials, gifts of boosters, first visits. The saved data contains
// these names, so don't change them.
// clang-format off
NAMED_ENUM(TutorialDataType, None, BoosterHammerClaim, BoosterMagicWandClaim, BoosterMultiColorBoosterClaim, BoosterBombRocketClaim,
  BoosterDoublePropellerClaim, BoosterMultiColorBoosterUse, BoosterBombRocketUse, BoosterDoublePropellerUse,
  HammerTutorial, MagicWandTutorial, TipLevel, ClanJoinPopupOpened, ClanEnterPopupOpened, ClanPopupOpened,
  JamCupsTutorial, CrossBoosterTutorial, CrossBoosterClaim = 18, BombBoosterTutorial, BombBoosterClaim);
// clang-format on
