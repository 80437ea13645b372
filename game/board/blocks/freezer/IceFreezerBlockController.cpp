/*
 * Drives a freezer whose timer is pushed one way by hits and the other way by the player's moves.
 * Hits come in through AnimateDecrease, moves through IceFreezerBlockManager, and both end in
 * IncreaseTimer or DecreaseTimer, with _IsObstacleWithTarget deciding which. SetTimer then updates
 * the model, the view and the durability together. A removal starts in PlayFreezerDestroy, and an
 * event of the animation component calls SpreadIceObstacleLayers to freeze the squares around.
 * IsDestroyCalled and the model's IgnoreTriggers stop further timer changes once a removal has
 * begun.
 */
#include "game/board/blocks/freezer/IceFreezerBlockController.h"

#include <algorithm>
#include <limits>

#include "engine/motion/Animator.h"
#include "engine/objects/Description.h"
#include "engine/objects/GameObject.h"
#include "engine/objects/Template.h"
#include "game/board/blocks/SquareGroupBlockManager.h"
#include "game/board/blocks/freezer/IceFreezerBlockManager.h"
#include "game/board/blocks/freezer/IceFreezerBlockModel.h"
#include "game/board/blocks/freezer/IceFreezerBlockView.h"
#include "game/board/core/animation/BoardEffects.h"
#include "game/board/core/goals/Match3MyTargetItemManager.h"
#include "game/board/core/gravity/Match3BoardGravityController.h"
#include "game/board/core/kinds/Match3TargetItemEnum.h"
#include "game/board/core/kinds/ObstacleItemType.h"
#include "game/board/core/squares/MyBoardManager.h"
#include "game/board/pieces/DropCandyItemContainerController.h"
#include "game/board/pieces/DropCandyItemContainerHandler.h"
#include "game/board/pieces/obstacles/BoardCandyObstacleItemHandler.h"

REGISTER(IceFreezerBlockController);

namespace {

constexpr int kFullTimer = 5;
constexpr float kNeedleSeconds = 0.35f;
constexpr float kIceLockSeconds = 0.1f;
constexpr std::string_view kIceLock = "IceObstacleLayerCreateIceObstacleLayer2Animation";

// The squares that a burst can freeze, as steps from the main square: those of the block itself, those at its four
// sides, and the corners.
constexpr SquarePos kSpread[] = {{0, 0}, {0, -1}, {1, 0},  {1, -1}, {2, 0}, {2, -1}, {-1, 0},  {-1, -1},
                                 {0, 1}, {1, 1},  {0, -2}, {1, -2}, {2, 1}, {2, -2}, {-1, -2}, {-1, 1}};

// Timers above 5 share the last clip: both 5 and 7 give "IceFreezerBlock5Idle".
std::string IdleAnimation(int timer) { return Concat("IceFreezerBlock", std::min(timer, kFullTimer), "Idle"); }

// Puts ice on one square. The model comes first, since the visible objects are created from it.
// The square stays locked while the ice appears, even if it has no container to animate.
void Freeze(SquarePos square) {
  BoardCandyObstacleItemHandler& obstacles = *BoardCandyObstacleItemHandler::Instance;
  obstacles.CreateObstacleItemModel(*square.squareItemModel(), ObstacleItemType::IceObstacleLayer2);
  obstacles.CreateObstacleObjectsFromModel(square);
  const Ref<MyBoardManager> board = MyBoardManager::Instance;
  board->LockSquare(square, kIceLock, board);
  if (auto* const container = DropCandyItemContainerController::Instance->GetContainerController(square)) {
    container->AniamteDropFallStop(square + SquarePos::Up, square);
    container->AnimateIceObstacleLayerFallStop();
  }
  // The tween belongs to the board, not to the freezer, which is being removed at this time. The
  // square must be unlocked before gravity looks at it again.
  Tween::After(board, kIceLockSeconds, [board, square] {
    board->UnlockSquare(square, kIceLock);
    Match3BoardGravityController::Instance->FindSquareGravity(square);
  });
}

}  // namespace

void IceFreezerBlockController::Describe(Description<IceFreezerBlockController>& type) {
  using Self = IceFreezerBlockController;
  type.Base<SquareGroupBlockController>()
      .Field("ClickAnimation", &Self::ClickAnimation)
      .Field("IceParticles", &Self::IceParticles)
      .Call("PlayDestroyParticle", &Self::PlayDestroyParticle)
      .Call("TurnOffClickAnimationComponent", &Self::TurnOffClickAnimationComponent);
}

IceFreezerBlockView& IceFreezerBlockController::View() const {
  return static_cast<IceFreezerBlockView&>(*SquareGroupBlockView);
}

void IceFreezerBlockController::SetModel(BlockModelPtr blockModel) {
  // Keeps a typed pointer to the same model. This has to happen before the next line moves
  // `blockModel` away.
  _IceFreezerBlockModel = std::static_pointer_cast<IceFreezerBlockModel>(blockModel);
  SquareGroupBlockController::SetModel(std::move(blockModel));
  const int timer = _IceFreezerBlockModel->FreezerTimer;
  if (timer > 0) animator->Play(IdleAnimation(timer));
  View().ShowTimer(timer, 0);
  IsDestroyCalled = false;
  // Must be known before RefreshDurability, which depends on it.
  _IsObstacleWithTarget = CheckIfTargetExistForThisObstacle();
  RefreshDurability();
  static_cast<IceFreezerBlockAnimationComponent&>(*animationComponent)
      .RegisterStartSpreadEvent({this, &IceFreezerBlockController::SpreadIceObstacleLayers});
}

void IceFreezerBlockController::OnUseEnded() {
  SquareGroupBlockController::OnUseEnded();
  // The timer methods read the model without a null check, so they must not be called again before
  // the next SetModel.
  _IceFreezerBlockModel = nullptr;
}

bool IceFreezerBlockController::CheckIfTargetExistForThisObstacle() {
  return Match3MyTargetItemManager::Instance->IsTarget(Match3TargetItemEnum::IceCubeLayer);
}

bool IceFreezerBlockController::IsIncreaseDecreaseDisabled() const {
  return _IceFreezerBlockModel->IgnoreTriggers || IsDestroyCalled;
}

void IceFreezerBlockController::AnimateDecrease(DropItemType /*sourceType*/) {
  // Cancels the step planned for the player's move, which would otherwise undo the effect of this
  // hit.
  IceFreezerBlockManager::Instance->RemoveTimeOuts(*this);
  if (_IsObstacleWithTarget) return IncreaseTimer();
  DecreaseTimer();
}

void IceFreezerBlockController::IncreaseTimer() {
  if (IsIncreaseDecreaseDisabled()) return;
  IceFreezerBlockModel& model = *_IceFreezerBlockModel;
  // With maxTime 4, a timer of 4 still goes to 5. The next raise finds 5 and continues below to
  // the burst.
  if (model.FreezerTimer <= model.maxTime) return SetTimer(model.FreezerTimer + 1);
  // Set before the manager is called, so that a hit reported back to this freezer cannot raise the
  // timer again.
  IsDestroyCalled = true;
  // Replaces the endless durability, so that the single point taken below is the last one. The
  // source Match is accepted only while IgnoreTriggers is false, and PlayFreezerDestroy sets that
  // flag afterwards.
  model.durability = 1;
  SquareGroupBlockManager::Instance->DecreaseSquareGroupBlockDurability(model.mainPosition, TriggeredSourceType::Match,
                                                                        -1, DropItemType::None);
  PlayFreezerDestroy(FullFreezerDestroy);
}

void IceFreezerBlockController::DecreaseTimer() {
  if (IsIncreaseDecreaseDisabled()) return;
  if (_IceFreezerBlockModel->FreezerTimer > 0) return SetTimer(_IceFreezerBlockModel->FreezerTimer - 1);
  // At 0 a freezer in a level with an ice goal simply stays there; only without that goal does it
  // leave the board.
  if (!_IsObstacleWithTarget) PlayFreezerDestroy(EmptyFreezerDestroy);
}

void IceFreezerBlockController::SetTimer(int timer) {
  const int before = std::exchange(_IceFreezerBlockModel->FreezerTimer, timer);
  IceFreezerTimeChangedAnimation(before, timer);
  RefreshDurability();
}

// Lets the manager remove an empty freezer with the next hit, if ice is not a goal. Any other freezer gets an endless
// durability, since it counts its hits itself.
void IceFreezerBlockController::RefreshDurability() {
  // Without an ice goal, a hit at timer 1 leads to 0 and durability 1, so the next hit removes the
  // freezer. If a move raises the timer to 1 first, the durability is endless again.
  const bool isEmptied = _IceFreezerBlockModel->FreezerTimer <= 0 && !_IsObstacleWithTarget;
  _IceFreezerBlockModel->durability = isEmptied ? 1 : std::numeric_limits<int>::max();
}

void IceFreezerBlockController::IceFreezerTimeChangedAnimation(int from, int to) {
  View().ShowTimer(to, kNeedleSeconds);
  // A change from 2 to 3 plays "2to3". With an ice goal, a change from 1 to 0 plays
  // "IceFreezerBlock1Idle" instead of "1to0".
  animator->Play(_IsObstacleWithTarget && to == 0 ? IdleAnimation(1) : Concat(from, "to", to));
}

void IceFreezerBlockController::PlayFreezerDestroy(std::string_view DestroyAnim) {
  // From here on the model refuses hits, and steps already planned for earlier moves have no
  // effect.
  _IceFreezerBlockModel->IgnoreTriggers = true;
  PlayRemoval(DestroyAnim);
  IceFreezerBlockManager::Instance->RemoveFromCollectionOnBlast(*this);
}

void IceFreezerBlockController::AnimateDestroy(Callback<> startFall, Callback<> onComplete) {
  // Plays no destroy clip itself, because PlayFreezerDestroy chooses between the burst and the
  // empty one.
  BeginRemoval(std::move(startFall), std::move(onComplete), "IceFreezerDestroy");
}

void IceFreezerBlockController::AnimateClick() {
  // The click has its own animator, which stays enabled until the clip calls
  // TurnOffClickAnimationComponent.
  ClickAnimation->SetEnabled(true);
  ClickAnimation->Play("Click");
}

void IceFreezerBlockController::TurnOffClickAnimationComponent() { ClickAnimation->SetEnabled(false); }

void IceFreezerBlockController::PlayDestroyParticle() { BoardEffects::Play(IceParticles, Object().Position()); }

std::vector<SquarePos> IceFreezerBlockController::GetSpreadPosition() const {
  std::vector<SquarePos> squares;
  // For a main square at (3, 5) the steps cover x from 2 to 5 and y from 3 to 6.
  for (const SquarePos step : kSpread) {
    const SquarePos position = _IceFreezerBlockModel->mainPosition + step;
    const MyBoardItemSquareModel* const square = position.squareItemModel();
    // The null check must come first, since a freezer at the edge has steps that lead off the
    // board.
    if (!square || !square->IsPlayable() || square->IsEmpty() || square->HasObstacleItem()) continue;
    if (MyBoardManager::Instance->ValidatePosition(position)) squares.push_back(position);
  }
  return squares;
}

void IceFreezerBlockController::SpreadIceObstacleLayers() {
  // The list is complete before the first square is frozen, so new ice does not affect the choice.
  for (const SquarePos square : GetSpreadPosition()) Freeze(square);
}
