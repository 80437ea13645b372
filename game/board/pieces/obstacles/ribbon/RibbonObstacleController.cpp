/*
 * Plays the removal of a ribbon layer and, when the ribbon goes for good, spreads the removal to
 * the four squares beside it. Animate hands a callback to the base class; when it runs, the
 * borders are updated and TriggerRibbonAround marks each neighbouring ribbon before hitting it.
 * The mark makes the neighbour's own Animate spread further, so a group disappears step by step.
 */
#include "game/board/pieces/obstacles/ribbon/RibbonObstacleController.h"

#include "engine/objects/Template.h"
#include "game/board/core/hits/TriggeringCandyHelpers.h"
#include "game/board/core/kinds/ObstacleItemType.h"
#include "game/board/core/sound/CandyAudioPoolManager.h"
#include "game/board/core/squares/MyBoardManager.h"
#include "game/board/pieces/obstacles/BoardCandyObstacleItemHandler.h"
#include "game/board/pieces/obstacles/ObstacleModels.h"
#include "game/board/pieces/obstacles/ribbon/RibbonBorderController.h"

REGISTER(RibbonObstacleView);
REGISTER(RibbonObstacleController);

void RibbonObstacleController::Describe(Description<RibbonObstacleController>& type) {
  type.Base<BoardCandyObstacleItemController>().Field("RibbonParticleTemplate",
                                                      &RibbonObstacleController::RibbonParticleTemplate);
}

void RibbonObstacleController::Animate(Callback<> nearEnd, Callback<> startFall, Callback<> onComplete) {
  const bool pops = static_cast<RibbonObstacleModel&>(*obstacleItemModel).immediateDestroySignal;
  // The signal comes from TriggerNeighbourRibbon. Without it, a ribbon spreads only when its last
  // layer, Ribbon1, is hit.
  const bool goes = pops || ItemType() == ObstacleItemType::Ribbon1;
  const std::string_view postfix = pops ? "Pop" : "";
  const auto cut = [this, goes, nearEnd] {
    BoardCandyObstacleItemHandler::Instance->RibbonBorderController->UpdateBordersAt(obstacleItemModel->position);
    nearEnd();
    if (goes) TriggerRibbonAround();
  };
  BoardCandyObstacleItemController::Animate({this, cut}, startFall, onComplete, {.animationNamePostfix = postfix});
  PlayParticle(RibbonParticleTemplate, StateName(postfix));
  CandyAudioPoolManager::Play(Match3BoardSoundEnums::RibbonDestroyAudio);
}

void RibbonObstacleController::TriggerRibbonAround() {
  for (const SquarePos side : SquarePos::FourNeighbours) TriggerNeighbourRibbon(obstacleItemModel->position + side);
}

void RibbonObstacleController::TriggerNeighbourRibbon(SquarePos position) {
  const auto ribbon =
      std::dynamic_pointer_cast<RibbonObstacleModel>(BoardCandyObstacleItemHandler::GetPriorObstacleItem(position));
  if (!ribbon || !MyBoardManager::Instance->ValidatePosition(position)) return;
  // The model must be prepared before TriggerEvent: with durability 1 the single hit below removes
  // even a ribbon of four layers, and the signal selects the Pop animation and lets the chain go
  // on.
  ribbon->immediateDestroySignal = true;
  ribbon->durability = 1;
  ribbon->triggerDelay = 0;
  TriggeringCandyHelpers::TriggerEvent(position, TriggeredSourceType::PowerBoost);
}

void RibbonObstacleController::OnMouseDown() {
  AnimateClick();
  CandyAudioPoolManager::Play(Match3BoardSoundEnums::RibbonClickAudio);
}
