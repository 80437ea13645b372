/*
 * Plays the bucket's clips by its durability and, at the end, the clip in which it tips over. The
 * events of that clip drive the rest: they lay ice, create kulfis from the list of ice squares,
 * play the particles and finish the removal. The ice event must come before the kulfi event, since
 * it fills that list. From AnimateDestroy until the removal ends, the target item manager holds a
 * wait for the bucket.
 */
#include "game/board/blocks/bucket/ChocoKulfiBlockController.h"

#include <algorithm>
#include <utility>

#include "engine/motion/Animator.h"
#include "engine/objects/GameObject.h"
#include "engine/objects/Template.h"
#include "game/board/blocks/SquareGroupBlockManager.h"
#include "game/board/blocks/bucket/ChocoKulfiBlockAnimationComponent.h"
#include "game/board/blocks/bucket/KulfiPlacement.h"
#include "game/board/blocks/kulfi/MyChocoKulfiManager.h"
#include "game/board/core/animation/BoardEffects.h"
#include "game/board/core/goals/Match3MyTargetItemManager.h"
#include "game/board/core/kinds/BoardUtilities.h"
#include "game/board/core/kinds/Match3TargetItemEnum.h"
#include "game/board/core/kinds/ObstacleItemType.h"
#include "game/board/core/squares/MyBoardItemSquareModel.h"
#include "game/core/services/DebugClass.h"

REGISTER(ChocoKulfiBlockController);

namespace {

// The squares that get ice when the bucket tips over, as steps from its main square.
// clang-format off
constexpr SquarePos kIceField[] = {
    {0, 0},   {0, -1},  {1, 0},   {1, -1},   // the bucket itself
    {0, 1},   {0, 2},   {1, 1},   {1, 2},    // above it
    {0, -2},  {0, -3},  {1, -2},  {1, -3},   // below it
    {-1, 0},  {-2, 0},  {-1, -1}, {-2, -1},  // left of it
    {2, 0},   {3, 0},   {2, -1},  {3, -1},   // right of it
    {-1, 1},  {-1, -2}, {2, 1},   {2, -2},   // at its corners
};
// clang-format on

void CreateIce(SquarePos position, ObstacleItemType iceType) {
  MyChocoKulfiManager& floor = *MyChocoKulfiManager::Instance;
  if (floor.IsIceLocked(position)) return;
  if (const ObstacleModelPtr ice = floor.GetIceObstacle(position)) {
    // Only IceLayer1 is replaced by the new type; other ice stays as it is.
    if (ice->type == ObstacleItemType::IceLayer1) floor.ReplaceIce(position, iceType);
  } else if (!floor.GetIceObstacleObject(position)) {
    // The model comes first, because the object is made from it.
    floor.CreateIceObstacleModel(*position.squareItemModel(), iceType);
    floor.CreateIceObstacleObjectsFromModel(position);
    floor.CheckChocoKulfiView(position);
  }
}

}  // namespace

void ChocoKulfiBlockController::Describe(Description<ChocoKulfiBlockController>& type) {
  using Self = ChocoKulfiBlockController;
  type.Base<SquareGroupBlockController>()
      .Field("totalChocoKulfi", &Self::totalChocoKulfi)
      .Field("DisallowedObstacles", &Self::DisallowedObstacles)
      .Field("DisallowedBlockItem", &Self::DisallowedBlockItem)
      .Field("destroyParticale", &Self::destroyParticale)
      .Field("destroyParticaleSpawn", &Self::destroyParticaleSpawn)
      .Field("totalCreateAmount", &Self::totalCreateAmount);
}

void ChocoKulfiBlockController::SetModel(BlockModelPtr model) {
  if (destroyCalled) return;
  SquareGroupBlockController::SetModel(model);
  animator->Play(Concat("Idle", Durability()));
  SetModelView(*model);
}

void ChocoKulfiBlockController::SetModelView(const ::SquareGroupBlockModel& model) {
  // If the model has no amounts, totalCreateAmount keeps the value it has.
  if (!model.itemAmounts.empty()) totalCreateAmount = model.itemAmounts.front();
  ShowFirst(totalChocoKulfi, totalCreateAmount);
}

void ChocoKulfiBlockController::AnimateDecrease(DropItemType /*sourceType*/) {
  // With durability 2 this plays Decrease2. At 0 nothing plays here, since AnimateDestroy has a
  // clip of its own.
  if (!destroyCalled && Durability() > 0) animator->Play(Concat("Decrease", Durability()));
}

void ChocoKulfiBlockController::AnimateClick() {
  if (!destroyCalled) animator->Play(Concat("Click", Durability()));
}

void ChocoKulfiBlockController::AnimateDestroy(Callback<> startFall, Callback<> onComplete) {
  if (destroyCalled) return;
  // CompleteCallBack takes this wait away again.
  Match3MyTargetItemManager::Instance->AddIceBucketTweenWait();
  BeginRemoval(std::move(startFall), std::move(onComplete), "ChocoKulfiBlockDestroy");
  // The callbacks are registered before the clip starts, so that no event comes too early for
  // them. The cast requires the bucket's animation component to be a
  // ChocoKulfiBlockAnimationComponent.
  auto& relay = static_cast<ChocoKulfiBlockAnimationComponent&>(*animationComponent);
  relay.RegisterCreateIceEvent({this, &ChocoKulfiBlockController::CreateIceFromAnimation});
  relay.RegisterCreateChocoKulfisEvent({this, &ChocoKulfiBlockController::CreateChocoKulfiFromAnimation});
  relay.RegisterCreateParticlesEvent({this, &ChocoKulfiBlockController::PlayDestroyParticale});
  relay.RegisterStartFallEvent({this, &ChocoKulfiBlockController::FallCallBack});
  animator->Play("Destroy");
}

void ChocoKulfiBlockController::OnUseEnded() {
  SquareGroupBlockController::OnUseEnded();
  // Without this reset, a further use of the object would tip over without making ice or kulfis.
  calledCreateice = calledCreateGnom = false;
  createdIceBlocks.clear();
}

std::vector<SquarePos> ChocoKulfiBlockController::GetIcePositions() const {
  std::vector<SquarePos> squares;
  // With the main square at (3, 5), the bucket covers (3, 4) to (4, 5), and the field lies within
  // x 1 to 6 and y 2 to 7. Squares with a disallowed block or obstacle are then taken out, so they
  // get no ice.
  for (const SquarePos offset : kIceField) GameUtilities::TryAdd(squares, SquareGroupBlockModel->mainPosition + offset);
  std::erase_if(squares, [this](SquarePos square) {
    const BlockModelPtr block = SquareGroupBlockManager::Instance->GetSquareGroupBlock(square);
    return (block && std::ranges::count(DisallowedBlockItem, block->type) > 0) ||
           square.squareItemModel()->HasAnyObstacleItemType(DisallowedObstacles);
  });
  return squares;
}

std::vector<SquarePos> ChocoKulfiBlockController::CreateObstacles() const {
  std::vector<SquarePos> squares = GetIcePositions();
  for (const SquarePos square : squares) CreateIce(square, ObstacleItemType::IceLayer2);
  // The list also holds squares where CreateIce changed nothing, for example because the ice there
  // is locked.
  return squares;
}

void ChocoKulfiBlockController::CreateIceFromAnimation() {
  // The flag lets only the first event through. The level that the clip passes is not used: the
  // ice is laid as IceLayer2.
  if (!std::exchange(calledCreateice, true)) createdIceBlocks = CreateObstacles();
}

void ChocoKulfiBlockController::CreateChocoKulfiFromAnimation() {
  if (std::exchange(calledCreateGnom, true)) return;
  DebugClass::DebugNormalMessage("CandyBucket CreateChocoKulfis");
  CreateChocoKulfi(createdIceBlocks);
}

void ChocoKulfiBlockController::CreateChocoKulfi(const std::vector<SquarePos>& positions) const {
  const KulfiPlacement::Blueprint blueprint = KulfiPlacement::Plan(positions, totalCreateAmount);
  for (const auto& [square, kind] : blueprint) {
    MyChocoKulfiManager::Instance->CreateChocoKulfi(square, kind);
    MyChocoKulfiManager::Instance->CheckChocoKulfiView(square);
  }
  // The plan may hold fewer kulfis than wanted. If 5 are wanted and 3 are placed, the other 2 go
  // to the target item manager as a number.
  const int homeless = totalCreateAmount - int(blueprint.size());
  if (homeless > 0) Match3MyTargetItemManager::Instance->AddToTargetItem(Match3TargetItemEnum::ChocoKulfi, homeless);
}

void ChocoKulfiBlockController::PlayDestroyParticale() {
  BoardEffects::Play(destroyParticale, destroyParticaleSpawn->Position());
}

void ChocoKulfiBlockController::FallCallBack() {
  // An event outside a running removal is ignored, so that no wait is taken away for it.
  if (!removal.IsRunning()) return;
  DebugClass::DebugNormalMessage("ChocoKulfiBlock fall called");
  removal.StartFall();
  CompleteCallBack();
}

void ChocoKulfiBlockController::CompleteCallBack() {
  DebugClass::DebugNormalMessage("ChocoKulfiBlock complete called");
  removal.Finish();
  Match3MyTargetItemManager::Instance->RemoveIceBucketTweenWait();
}
