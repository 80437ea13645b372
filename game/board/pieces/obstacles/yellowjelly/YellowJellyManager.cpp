/*
 * Lets yellow jelly grow by one square for a counted move. RegisterMove starts a routine that
 * waits until no animation plays and then calls Act. Act picks a random jelly square and a random
 * neighbour that IsAvailable accepts, and CreateYellowJelly changes the model at once while an
 * animation hides the change. A destroyed jelly calls PreventAction during the wait, which cancels
 * the spread for that move.
 */
#include "game/board/pieces/obstacles/yellowjelly/YellowJellyManager.h"

#include "engine/objects/GameObject.h"
#include "engine/objects/Template.h"
#include "game/board/blocks/belts/TransporterObstacleManager.h"
#include "game/board/blocks/kulfi/MyChocoKulfiManager.h"
#include "game/board/core/animation/BoardAnimationTrackMaster.h"
#include "game/board/core/animation/BoardEffects.h"
#include "game/board/core/goals/Match3MyTargetItemManager.h"
#include "game/board/core/hits/Walls.h"
#include "game/board/core/kinds/Match3TargetItemEnum.h"
#include "game/board/core/level/BoardRoles.h"
#include "game/board/core/level/I_EnumerableExtensionsProvider.h"
#include "game/board/core/moves/Match3LimitsDataManager.h"
#include "game/board/core/squares/MyBoardManager.h"
#include "game/board/pieces/DropCandyItemContainerController.h"
#include "game/board/pieces/drops/DropCandyItemManager.h"
#include "game/board/pieces/obstacles/BoardCandyObstacleItemHandler.h"
#include "game/board/pieces/obstacles/yellowjelly/YellowJellyActionController.h"
#include "game/board/pieces/obstacles/yellowjelly/YellowJellyBordersController.h"
#include "game/board/pieces/obstacles/yellowjelly/YellowJellyObstacleController.h"
#include "game/core/pool/GarbageBoy.h"

REGISTER(YellowJellyManager);

namespace {

constexpr ObstacleItemType kJelly = ObstacleItemType::YellowJelly1;
constexpr std::string_view kCreation = "YellowJellyCreation";
constexpr float kPollGap = 0.25f;

// Puts jelly on an empty square. Does not update the jelly's outline.
void PlaceJelly(MyBoardItemSquareModel& square) {
  // The container has to exist before the obstacle's model, and the model before the object that
  // shows it. The model is read back because the object is looked up by square and model together.
  BoardCandyObstacleItemHandler& obstacles = *BoardCandyObstacleItemHandler::Instance;
  DropCandyItemContainerController::Instance->CreateContainerItem(square);
  obstacles.CreateObstacleItemModel(square, kJelly);
  const ObstacleModelPtr jelly = obstacles.GetPriorObstacleItem(square);
  obstacles.CreateObstacleObjectFromModel(square.pos, jelly, false);
  if (auto* const shown =
          dynamic_cast<YellowJellyObstacleController*>(obstacles.GetObstacleController(square.pos, jelly)))
    shown->AnimateBirth();
  if (MyChocoKulfiManager::Instance) MyChocoKulfiManager::Instance->CheckChocoKulfiView(square.pos);
}

}  // namespace

void YellowJellyManager::Describe(Description<YellowJellyManager>& type) {
  type.Field("yellowJellyActionExpTemplate", &YellowJellyManager::yellowJellyActionExpTemplate);
}

void YellowJellyManager::RegisterMove() {
  if (!CanSpread()) return;
  // The last move's spread is still waiting. Its wait is stopped and the jelly spreads at once, so
  // two quick moves still give two spreads: one now and one from the routine started below.
  if (action.IsRunning()) {
    PreventAction();
    Act();
  }
  action = Run(ActionRoutine());
}

void YellowJellyManager::Clear() {
  // Stopping the wait first keeps a new spread from starting after the running ones have gone back
  // to the pool.
  PreventAction();
  for (auto* const spread : MyBoardManager::Instance->animationsRoot->GetBelow<YellowJellyActionController>(true))
    GarbageBoy::DespawnThis(&spread->Object());
}

Routine YellowJellyManager::ActionRoutine() {
  // Wait a frame, since the move may be counted before its first animation has begun. Otherwise the board would seem to
  // be idle.
  co_await NextFrame();
  while (BoardAnimationTrackMaster::Instance->IsAnyPlaying()) co_await Seconds(kPollGap);
  Act();
}

bool YellowJellyManager::CanSpread() const {
  return !PlayState()->HasEnded() && Match3LimitsDataManager::Instance->GetBoardCount(kJelly) > 0;
}

void YellowJellyManager::Act() {
  // Checked again, since the game may have ended or the last jelly may have gone while the routine
  // waited.
  if (!CanSpread()) return;
  const MyBoardManager& board = *MyBoardManager::Instance;
  yellowJellyPositions.clear();
  for (const MyBoardItemSquareModel& square : board) {
    const BoardCandyObstacleItemModel* const top = square.PriorObstacle();
    // Only jelly on top of its square can spread. Jelly that is still growing in is left out too,
    // because CreateYellowJelly locks its square until the animation ends.
    if (top && top->type == kJelly && !board.IsLocked(square.pos)) yellowJellyPositions.push_back(square.pos);
  }
  if (yellowJellyPositions.empty()) return;
  I_EnumerableExtensionsProvider::Shuffle(yellowJellyPositions);
  I_EnumerableExtensionsProvider::Shuffle(neigborLookUpPositions);
  for (const SquarePos from : yellowJellyPositions) {
    for (const SquarePos side : neigborLookUpPositions) {
      // The first pair that fits ends the search, so one call adds at most one square. Both lists
      // are shuffled, so neither the order of the board nor a fixed direction decides which pair
      // that is. If no pair fits, nothing happens.
      if (IsAvailable(from, from + side)) return CreateYellowJelly(from, from + side);
    }
  }
}

bool YellowJellyManager::IsAvailable(SquarePos from, SquarePos position) const {
  const MyBoardManager& board = *MyBoardManager::Instance;
  const MyBoardItemSquareModel* const square = position.squareItemModel();
  if (!square || square->type == SquareEnum::None || square->disableYellowJellySpread) return false;
  if (board.IsLocked(position) || !board.ValidatePosition(position) || Walls::AnyBetween(from, position)) return false;
  const Ref<TransporterObstacleManager> belts = TransporterObstacleManager::Instance;
  if (belts && belts->HasTransporterObstacle(position)) return false;
  // Jelly can take an empty square, or one whose drop it may swallow. A square with an obstacle is
  // refused, and so is a drop that has to leave at an exit.
  if (square->IsEmpty()) return true;
  return !square->HasObstacleItem() && square->HasDropItem() &&
         !DropCandyItemManager::LeavesAtExit(square->DropItem()->type);
}

void YellowJellyManager::CreateYellowJelly(SquarePos from, SquarePos to) {
  MyBoardManager& board = *MyBoardManager::Instance;
  GameObject* const spread =
      BoardEffects::Spawn(yellowJellyActionExpTemplate, board.SquarePositionToRealGlobalPosition(to));
  // Nothing has been changed yet, so a failed spawn leaves the model, the locks and the goal as
  // they were.
  if (!spread) return;
  // The lock and the animation key end when `spread` goes back to the pool.
  board.LockSquare(to, kCreation, spread);
  BoardAnimationTrackMaster::Instance->AsignAnimation(Concat(from, to, " ", kCreation), spread);

  MyBoardItemSquareModel& square = *to.squareItemModel();
  // The old container must leave the square before PlaceJelly creates a new one there. Its id is
  // kept, because the container itself is destroyed only in `finish`.
  const int swallowed = DropCandyItemContainerController::Instance->RemoveContainerAt(square);
  PlaceJelly(square);
  // The corner tiles look at which squares hold jelly, so this has to come after PlaceJelly.
  spread->Get<YellowJellyActionController>()->Init(from, to);
  Match3MyTargetItemManager::Instance->AddToGoalItem(Match3TargetItemEnum::YellowJelly, 1);

  const auto finish = [spread, swallowed, to] {
    DropCandyItemContainerController::Instance->DestroyContainerOf(swallowed);
    // The board's own outline is left alone until now, because `spread` shows the new edges while
    // it plays. It is updated just before `spread` disappears.
    BoardCandyObstacleItemHandler::Instance->yellowJellyBordersController->UpdateBordersAt(to);
    GarbageBoy::DespawnThis(spread);
  };
  spread->Get<YellowJellyActionAnimationComponent>()->RegisterAnimationCompleteAction({spread, finish});
}
