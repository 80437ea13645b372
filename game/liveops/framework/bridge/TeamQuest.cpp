/*
 * Translates collected pieces and used boosters into goals of the team quest. The two overloads
 * with a switch pick a goal and hand it to the third, which raises the event. Kinds without a case
 * end in the default branch and raise nothing.
 */
#include "game/liveops/framework/bridge/TeamQuest.h"

#include "game/board/core/kinds/DropItemType.h"
#include "game/core/items/Match3BoosterType.h"
#include "game/liveops/framework/starters/EventsStarterController.h"

void TeamQuest::IncreaseScore(DropItemType dropType) {
  switch (dropType) {
    case DropItemType::BlueColor: return IncreaseScore(EventGoalTarget::BlueCandy);
    case DropItemType::YellowColor: return IncreaseScore(EventGoalTarget::YellowCandy);
    case DropItemType::PurpleColor: return IncreaseScore(EventGoalTarget::PurpleCandy);
    case DropItemType::RedColor: return IncreaseScore(EventGoalTarget::RedCandy);
    default: return;
  }
}

// A combination has its own goal and doesn't count towards its parts: BombAndRocket raises
// BombRocket once and leaves TNT alone.
void TeamQuest::IncreaseScore(Match3BoosterType boosterType) {
  switch (boosterType) {
    case Match3BoosterType::BombBooster: return IncreaseScore(EventGoalTarget::TNT);
    case Match3BoosterType::CrossBooster: return IncreaseScore(EventGoalTarget::MultiRocket);
    case Match3BoosterType::BombAndRocket: return IncreaseScore(EventGoalTarget::BombRocket);
    case Match3BoosterType::DoublePropellers: return IncreaseScore(EventGoalTarget::Propeller);
    case Match3BoosterType::MultiColorBooster: return IncreaseScore(EventGoalTarget::MultiColorBooster);
    case Match3BoosterType::Mallet: return IncreaseScore(EventGoalTarget::Mallet);
    case Match3BoosterType::MagicWand: return IncreaseScore(EventGoalTarget::MagicWand);
    default: return;
  }
}

// Progress is 1 for each call, so a caller with three pieces has to call three times.
void TeamQuest::IncreaseScore(EventGoalTarget goal) { EventsStarterController::RaiseOnGameEventTargetRaise(goal, 1); }
