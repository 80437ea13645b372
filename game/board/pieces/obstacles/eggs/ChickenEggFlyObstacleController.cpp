/*
 * Handles one egg from the crack to the end of the chick's flight. The first hit reports the
 * animator to the manager, which later hands over the id of the removed container and starts the
 * flight clip on that animator. The clip then calls TurnOffCollider and Despawn. Whether
 * hatchedContainer is set decides how the egg reacts to taps and what is destroyed at the end.
 */
#include "game/board/pieces/obstacles/eggs/ChickenEggFlyObstacleController.h"

#include <utility>

#include "engine/draw/SpriteView.h"
#include "engine/motion/Animator.h"
#include "engine/objects/GameObject.h"
#include "game/board/core/gravity/Match3BoardGravityController.h"
#include "game/board/core/kinds/ObstacleItemType.h"
#include "game/board/pieces/DropCandyItemContainerController.h"
#include "game/board/pieces/obstacles/eggs/ChickenEggFlyManager.h"
#include "game/core/pool/GarbageBoy.h"
#include "game/core/services/DebugClass.h"

REGISTER(ChickenEggFlyObstacleController);
REGISTER(ChickenEggFlyObstacleView);

namespace {

constexpr std::string_view Chicken_WingOpenClick = "EggCrack_Click";
constexpr std::string_view Chicken_WingOpen = "EggFull_Crack";
constexpr std::string_view EggGullIdleClick = "EggFullIdle_Click";
constexpr float kRefillDelay = 0.3f;

}  // namespace

void ChickenEggFlyObstacleController::Describe(Description<ChickenEggFlyObstacleController>& type) {
  type.Base<BoardCandyObstacleItemController>()
      .Field("AllFlyingRenderers", &ChickenEggFlyObstacleController::AllFlyingRenderers)
      .Call("TurnOffCollider", &ChickenEggFlyObstacleController::TurnOffCollider)
      .Call("Despawn", &ChickenEggFlyObstacleController::Despawn);
}

void ChickenEggFlyObstacleController::Animate(Callback<> /*nearEnd*/, Callback<> /*startFall*/,
                                              Callback<> /*onComplete*/) {
  // An egg without an animator returns before it is marked as cracked, so it is not counted by the
  // manager.
  if (!obstacleAnimator) return DebugClass::DebugErrorMessage("Component Is null");
  // Further hits end here. The manager compares its count with the number of eggs, so each egg may
  // report itself once only.
  if (std::exchange(isCracked, true)) return;
  ChickenEggFlyManager::Instance->IncrementActivatedChickenFly(*obstacleAnimator);
  PlayState(Chicken_WingOpen);
}

void ChickenEggFlyObstacleController::AnimateClick() {
  // After hatching, a tap must not start another state, because the flight clip still has to call
  // TurnOffCollider and Despawn.
  if (hatchedContainer) return;
  PlayState(ItemType() == ObstacleItemType::ChickenFlyBird2 ? Chicken_WingOpenClick : EggGullIdleClick);
}

void ChickenEggFlyObstacleController::TurnOffCollider() {
  // If other areas have eggs too, draw the chick in front of the mask that covers these areas. Otherwise draw it just
  // in front of the pieces.
  const bool isVeiled = ChickenEggFlyManager::Instance->IsMultipleBoardLevel();
  for (const auto& renderer : AllFlyingRenderers) renderer->SetSortingLayer(isVeiled ? "Match3.UI" : "Match3.Swap");
  obstacleItemModel->durability = 0;
  // The square stays empty for 0.3 seconds before the pieces begin to fall.
  Tween::After(this, kRefillDelay, [] { Match3BoardGravityController::Instance->ActivateGravity(); });
}

void ChickenEggFlyObstacleController::Despawn() {
  // A hatched egg's container has left the board, so it is destroyed by its id. An egg that has
  // not hatched just goes back to the pool.
  if (hatchedContainer) return DropCandyItemContainerController::Instance->DestroyContainerOf(*hatchedContainer);
  GarbageBoy::DespawnThis(&Object());
}

void ChickenEggFlyObstacleController::OnUseEnded() {
  BoardCandyObstacleItemController::OnUseEnded();
  // The object is used again. With the old flag the next egg would ignore its hit, and with the
  // old id its Despawn would ask for the wrong container.
  isCracked = false;
  hatchedContainer.reset();
}

void ChickenEggFlyObstacleView::Describe(Description<ChickenEggFlyObstacleView>& type) {
  type.Base<AnimatedObstacleView>().Call("PlayBreakAudio", &ChickenEggFlyObstacleView::PlayBreakAudio);
}

ChickenEggFlyObstacleView::ChickenEggFlyObstacleView() {
  // PlayBreakAudio plays destroy1, so this is the sound of the crack.
  sounds = {.click = Match3BoardSoundEnums::RopeClick, .destroy1 = Match3BoardSoundEnums::RopeDestroy};
}

// Does not call the base method, so the type has no effect on the look. The animator's first state
// shows the whole egg.
void ChickenEggFlyObstacleView::SetObstacleItemType(ObstacleItemType /*type*/) { animator->SetEnabled(true); }
