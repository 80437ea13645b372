/*
 * Keeps the set of squares with carpet and shows it either as one patch object per square or as a
 * cloth whose outline follows the set. At the start of a level CreateBackCarpetModel fills the
 * set, and InitLevel then draws what it finds there. During play the carpet spreads in steps: a
 * source square is checked, each target is checked, and CrateBackCarpetImmediate records the
 * square, shows it and counts it for the goal.
 */
#include "game/board/pieces/obstacles/carpet/BackCarpetClothManager.h"

#include <algorithm>

#include "engine/objects/GameObject.h"
#include "engine/objects/Template.h"
#include "game/board/blocks/SquareGroupBlockManager.h"
#include "game/board/core/goals/Match3MyTargetItemManager.h"
#include "game/board/core/kinds/Match3TargetItemEnum.h"
#include "game/board/core/kinds/ObstacleItemType.h"
#include "game/board/core/moves/Match3LimitsDataManager.h"
#include "game/board/core/squares/MyBoardManager.h"
#include "game/board/pieces/obstacles/carpet/BackCarpetClothBordersController.h"
#include "game/core/pool/GarbageBoy.h"

REGISTER(BackCarpetClothManager);

namespace {

// Used for the source and for the target of a spread. A missing square allows nothing, a square
// without an obstacle allows carpet, and otherwise the flag of its container decides.
bool AllowsCarpet(const MyBoardItemSquareModel* square) {
  return square && (!square->HasObstacleItem() || square->container->allowBackCarpetSpread);
}

}  // namespace

void BackCarpetClothManager::Describe(Description<BackCarpetClothManager>& type) {
  using Self = BackCarpetClothManager;
  type.Field("itemMode", &Self::itemMode)
      .Field("backCarpetBordersController", &Self::backCarpetBordersController)
      .Field("BackCarpetItemTemplate", &Self::BackCarpetItemTemplate)
      .Field("BackCarpetAnimationTemplate", &Self::BackCarpetAnimationTemplate)
      .Field("BackCarpetRoot", &Self::BackCarpetRoot);
}

void BackCarpetClothManager::InitLevel(CandyLevelModelData& /*levelModel*/) {
  for (const SquarePos position : BackCarpets) {
    if (itemMode) {
      CreateBackCarpetObject(position);
    } else {
      // The set has no fixed order, but it is already complete here. Each refresh therefore sees
      // all neighbours, and the order does not matter.
      backCarpetBordersController->UpdateBordersAt(position);
    }
  }
}

void BackCarpetClothManager::Clear() {
  BackCarpets.clear();
  backCarpetBordersController->Clear();
  // This map holds only the patches of item mode. Those from AnimateSpread are not in it, because
  // they are despawned when their clip completes.
  for (const auto& [position, patch] : BackCarpetObjects) GarbageBoy::DespawnThis(patch);
  BackCarpetObjects.clear();
}

void BackCarpetClothManager::CreateBackCarpetModel(MyBoardItemSquareModel& square, ObstacleItemType obstacleType) {
  // The insertion reports whether the square was new, so a square that is registered twice reaches
  // the counter only once.
  if (BackCarpets.insert(square.pos).second) Match3LimitsDataManager::Instance->AddToCounter(square, obstacleType);
}

bool BackCarpetClothManager::HasAnyBackCarpet(Positions positions) const {
  return std::ranges::any_of(positions, [this](SquarePos position) { return HasBackCarpet(position); });
}

bool BackCarpetClothManager::CanSpreadBackCarpet(SquarePos position) const {
  return HasBackCarpet(position) && AllowsCarpet(position.squareItemModel());
}

bool BackCarpetClothManager::CanSpreadBackCarpet(Positions positions) const {
  // One suitable square is enough. An empty list gives false.
  return std::ranges::any_of(positions, [this](SquarePos position) { return CanSpreadBackCarpet(position); });
}

bool BackCarpetClothManager::CanCarryBackCarpet(SquarePos position) const {
  return CanSpreadBackCarpet(position) && MyBoardManager::Instance->ValidatePosition(position);
}

bool BackCarpetClothManager::CheckSquare(SquarePos position) const {
  // Without a block manager there is no block to ask about, so the square counts as free.
  return !SquareGroupBlockManager::Instance || !SquareGroupBlockManager::Instance->GetSquareGroupBlock(position);
}

void BackCarpetClothManager::CreateBackCarpetAt(SquarePos position) {
  if (!MyBoardManager::Instance->ValidatePosition(position) || !CheckSquare(position)) return;
  const MyBoardItemSquareModel* const square = position.squareItemModel();
  // AllowsCarpet has to stay on the left: it is false for a null square, so the type is read only
  // if the square exists.
  if (AllowsCarpet(square) && square->type != SquareEnum::None) CrateBackCarpetImmediate(position);
}

void BackCarpetClothManager::CreateBackCarpetsAt(Positions positions) {
  for (const SquarePos position : positions) CreateBackCarpetAt(position);
}

void BackCarpetClothManager::CrateBackCarpetImmediate(SquarePos position) {
  MyBoardItemSquareModel* const square = position.squareItemModel();
  // A square that already has carpet ends here, so it is neither shown nor counted for the goal
  // again.
  if (!square || HasBackCarpet(position)) return;
  // The square enters the set before anything is shown, because the outline tiles ask
  // HasBackCarpet when they are refreshed.
  CreateBackCarpetModel(*square, ObstacleItemType::BackCarpet);
  if (itemMode) {
    CreateBackCarpetObject(position);
  } else {
    AnimateSpread(position);
  }
  Match3MyTargetItemManager::Instance->AddToTargetItem(Match3TargetItemEnum::BackCarpet, 1);
}

void BackCarpetClothManager::TryCreateBackCarpets(Positions positions) {
  // The source is checked once for the whole list. If only the second of three squares has carpet
  // that can spread, the first and third are still tried, and the second is left as it is.
  if (CanSpreadBackCarpet(positions)) CreateBackCarpetsAt(positions);
}

void BackCarpetClothManager::TryCreateBackCarpet(SquarePos sourcePosition, SquarePos position) {
  if (CanSpreadBackCarpet(sourcePosition)) CreateBackCarpetAt(position);
}

void BackCarpetClothManager::CreateBackCarpetObject(SquarePos position) {
  BackCarpetObjects[position] = SpawnAt(BackCarpetItemTemplate, position);
}

GameObject* BackCarpetClothManager::SpawnAt(const TemplatePtr& source, SquarePos position) const {
  return GarbageBoy::SpawnThis(source, MyBoardManager::Instance->SquarePositionToRealGlobalPosition(position), 0,
                               BackCarpetRoot);
}

void BackCarpetClothManager::AnimateSpread(SquarePos position) {
  GameObject* const patch = SpawnAt(BackCarpetAnimationTemplate, position);
  // Without a patch there is no clip to send the event, so the outline is updated at once.
  if (!patch) return backCarpetBordersController->UpdateBordersAt(position);
  auto& relay = *patch->Get<BackCarpetClothAnimationComponent>();
  // The outline waits for the clip's event, although the square is in the set already. If a
  // neighbouring square refreshes a shared corner earlier, that tile already includes this square.
  relay.RegisterUpdateBordersAction(
      {this, [this, position] { backCarpetBordersController->UpdateBordersAt(position); }});
  relay.RegisterAnimationCompleteAction({patch, [patch] { GarbageBoy::DespawnThis(patch); }});
}
