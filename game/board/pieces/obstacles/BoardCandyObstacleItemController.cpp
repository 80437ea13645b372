/*
 * Drives the object of one obstacle: shows the layer its model describes, plays clips for it, and
 * turns a hit into steps that free the square, count a goal and set off gravity. AnimateDestroy
 * and AnimateDecrease build callbacks and hand them to Animate, which stores them in the finisher
 * and lets the clip's events set them off through the animation component. The finisher is shared
 * by the clips started after PrepareAnimation, which first runs the callbacks of an unfinished
 * hit, so the model or the container can change during that call. SetItemModel must come before
 * calls that read the model.
 */
#include "game/board/pieces/obstacles/BoardCandyObstacleItemController.h"

#include "engine/motion/Animator.h"
#include "engine/objects/GameObject.h"
#include "engine/objects/Template.h"
#include "game/board/blocks/kulfi/MyChocoKulfiManager.h"
#include "game/board/core/animation/BoardAnimationTrackMaster.h"
#include "game/board/core/animation/BoardEffects.h"
#include "game/board/core/goals/Match3MyTargetItemManager.h"
#include "game/board/core/kinds/KindRange.h"
#include "game/board/core/kinds/Match3TargetItemEnum.h"
#include "game/board/core/kinds/ObstacleItemType.h"
#include "game/board/core/matching/Match3BoardTemplatesManager.h"
#include "game/board/core/squares/MyBoardManager.h"
#include "game/board/pieces/DropCandyItemContainerController.h"
#include "game/board/pieces/DropCandyItemContainerHandler.h"
#include "game/board/pieces/DropCandyItemContainerView.h"
#include "game/board/pieces/drops/DropCandyItemManager.h"
#include "game/board/pieces/helpers/BoardChores.h"
#include "game/board/pieces/obstacles/BoardCandyObstacleItemAnimCompo.h"
#include "game/board/pieces/obstacles/BoardCandyObstacleItemHandler.h"
#include "game/board/pieces/obstacles/BoardCandyObstacleItemView.h"
#include "game/board/pieces/obstacles/ObstacleFamilies.h"
#include "game/board/pieces/obstacles/pinkjelly/PinkJellyController.h"
#include "game/core/helpers/SortingLayerUtils.h"
#include "game/core/pool/GarbageBoy.h"

REGISTER(BoardCandyObstacleItemController);

namespace {

using Goal = Match3TargetItemEnum;
using Handler = BoardCandyObstacleItemHandler;

// The state has no type name in front, so FreezeAnimation can play it without a model and
// ContinueIdle can recognise it by comparing names.
constexpr std::string_view kFreeze = "Freeze";
constexpr float kLastGravityDelay = 0.5f;

// The result tells startFall in AnimateDestroy whether it still has to run gravity.
// AnimateDecrease ignores the result and calls this only for its effect.
bool FindMatch(SquarePos position) { return Match3BoardTemplatesManager::Instance->CheckLocalMatch(position); }

bool FallsWithItsPiece(const BoardCandyObstacleItemModel& model) { return model.isMovableObstacle && model.allowSame; }

// Both callbacks belong to the handler and not to the obstacle, whose object may be back in the
// pool before the fruit is gone. Gravity waits for the second callback, so the square is not
// refilled from here while the fruit is still being removed.
void ReleasePinkFruit(SquarePos position) {
  const auto fly = [](GameObject& fruit) { BoardChores::SendToGoal(fruit.Position(), Goal::PinkFruit); };
  DropCandyItemManager::Instance->DestroyPinkFruit(
      position, nullptr, {Handler::Instance, fly},
      {Handler::Instance, [position] { BoardChores::RunGravity({position}); }});
}

}  // namespace

void BoardCandyObstacleItemController::Describe(Description<BoardCandyObstacleItemController>& type) {
  using Self = BoardCandyObstacleItemController;
  type.Field("obstacleItemView", &Self::obstacleItemView)
      .Field("obstacleItemAnimationComponent", &Self::obstacleItemAnimationComponent)
      .Field("obstacleAnimator", &Self::obstacleAnimator)
      .Call("ResetAnimation", &Self::ResetAnimation);
}

void BoardCandyObstacleItemController::OnCreated() {
  if (!obstacleItemView) obstacleItemView = Object().Get<BoardCandyObstacleItemView>();
  if (!obstacleItemAnimationComponent) obstacleItemAnimationComponent = Object().Get<BoardCandyObstacleItemAnimCompo>();
  if (!obstacleAnimator) obstacleAnimator = Object().Get<Animator>();
}

// The view gets the model first because the move on the last line leaves the parameter null.
void BoardCandyObstacleItemController::SetItemModel(ObstacleModelPtr model) {
  obstacleItemView->SetItemModel(model);
  obstacleItemModel = std::move(model);
}

void BoardCandyObstacleItemController::UpdateItemView() {
  obstacleItemView->ShowLayer();
  obstacleItemView->SetObstacleItemType(ItemType());
}

// Sprites overlap in reading order if the model asks for it; with neither flag set, the order
// stays as it was. On a board 9 wide and 9 high, column 2 and row 3 give 2 + 9 * 3 = 29 from
// bottom left to top right. From top left to bottom right the row becomes 9 - 3 = 6, which gives 2
// + 9 * 6 = 56. The view's base order is added to either. If both flags are set, the first one
// wins.
void BoardCandyObstacleItemController::SetItemOrderLayer(SquarePos squarePosition) {
  const BoardCandyObstacleItemModel& model = *obstacleItemModel;
  if (!model.enableCumulativeLayerOrderBL2TR && !model.enableCumulativeLayerOrderTL2BR) return;
  const CandyLevelModelData& level = *MyBoardManager::Instance->currentLevel;
  const int row =
      model.enableCumulativeLayerOrderBL2TR ? squarePosition.SquareRow : level.boardHeight - squarePosition.SquareRow;
  obstacleItemView->SetItemOrderLayer(squarePosition.SquareCol + level.boardWidth * row +
                                      obstacleItemView->baseItemSortingOrder);
}

void BoardCandyObstacleItemController::AnimateDestroy(SquarePos squarePosition) {
  MyBoardManager& board = *MyBoardManager::Instance;
  const std::string lock = Concat(squarePosition, " ObstacleRemove");
  // The lock must be in place before Animate, which ends a hit that is still running. The
  // callbacks of that hit can run gravity or look for a match on this same square. nearEnd needs
  // the identical string to unlock it.
  board.LockSquare(squarePosition, lock, this);
  if (board.isAnimationRootActive) Object().SetParent(board.animationsRoot);

  const ObstacleModelPtr model = obstacleItemModel;
  // The callbacks are built before LeaveContainer has returned the id, so they share this integer
  // and read it when they run. A plain copy would keep kNoContainer, and onComplete would not
  // destroy the emptied container.
  const auto containerId = std::make_shared<int>(DropCandyItemContainerController::kNoContainer);
  const auto nearEnd = [=, this] {
    MyBoardManager::Instance->UnlockSquare(squarePosition, lock);
    CountAsRemoved(squarePosition, model->type);
  };
  // LeaveContainer has taken the removed model out, so the prior obstacle is now whatever lay
  // below it. If one is left and the removed obstacle did not fall with its piece, only gravity
  // runs. Otherwise a match is tried first, and gravity runs only if there is none.
  const auto startFall = [=] {
    const bool staysCovered = Handler::GetPriorObstacleItem(squarePosition) && !FallsWithItsPiece(*model);
    if (staysCovered || !FindMatch(squarePosition)) BoardChores::RunGravity({squarePosition});
  };
  const auto onComplete = [=, this] {
    Clear();
    GarbageBoy::DespawnThis(&Object());
    DropCandyItemContainerController::Instance->DestroyContainerOf(*containerId);
    // A second gravity pass, half a second after the object has gone. It belongs to the handler
    // because the object is already in the pool by then.
    WaitAndCall(kLastGravityDelay,
                {Handler::Instance, [squarePosition] { BoardChores::RunGravity({squarePosition}); }});
  };
  Animate({this, nearEnd}, {this, startFall}, {this, onComplete});

  *containerId = LeaveContainer(squarePosition);
  if (MyChocoKulfiManager::Instance) MyChocoKulfiManager::Instance->CheckChocoKulfiView(squarePosition);
}

// Takes the model and its controller out of the container while the clip goes on. If neither a
// piece nor an obstacle is left, the square loses its container and the id is returned, so that
// the container can be destroyed after the clip. Otherwise the container stays, its view is
// updated, and kNoContainer is returned.
int BoardCandyObstacleItemController::LeaveContainer(SquarePos position) {
  DropCandyItemContainerHandler* const container = ContainerAt(position);
  if (!container) return DropCandyItemContainerController::kNoContainer;
  MyBoardItemSquareModel& square = *position.squareItemModel();
  square.container->RemoveObstacleModelItem(obstacleItemModel);
  container->obstacleItemControllers.erase(obstacleItemModel);
  if (!square.HasDropItem() && !square.HasObstacleItem())
    return DropCandyItemContainerController::Instance->RemoveContainerAt(square);
  container->containerItemView->UpdateItemView();
  return DropCandyItemContainerController::kNoContainer;
}

// Only a type that has a goal and the FliesToGoal trait sends something flying. The others are
// added to the goal directly, and that call is also made when the goal is None.
void BoardCandyObstacleItemController::CountAsRemoved(SquarePos position, ObstacleItemType type) {
  const Goal goal = Handler::GetTargetTypeForObstacleItem(type);
  if (goal != Goal::None && ObstacleFamilies::Has(type, ObstacleFamilies::FliesToGoal)) {
    BoardChores::SendToGoal(MyBoardManager::Instance->SquarePositionToRealGlobalPosition(position), goal);
  } else {
    Match3MyTargetItemManager::Instance->AddToTargetItem(goal, 1);
  }
  const DropCandyItemModel* const piece = position.squareItemModel()->DropItem();
  // What follows is for a piece that was under a PinkJelly1: the jelly's border is redrawn, and a
  // PinkFruit is released.
  if (type != ObstacleItemType::PinkJelly1 || !piece) return;
  Handler::Instance->PinkJellysController->UpdateBordersAt(position);
  if (piece->type == DropItemType::PinkFruit) ReleasePinkFruit(position);
}

// The callbacks read obstacleItemModel when they run, not now. RemoveLayer sets the next layer
// right after this call, so the clip's later events see the flags of the new layer, unlike
// AnimateDestroy, which keeps a copy of the old model.
void BoardCandyObstacleItemController::AnimateDecrease(SquarePos squarePosition) {
  const auto nearEnd = [=, this] {
    if (const auto* container = ContainerAt(squarePosition)) container->containerItemView->UpdateItemView();
    if (obstacleItemModel->isMovableObstacle) BoardChores::RunGravity({squarePosition});
  };
  const auto onComplete = [=, this] {
    if (FallsWithItsPiece(*obstacleItemModel)) FindMatch(squarePosition);
  };
  Animate({this, nearEnd}, nullptr, {this, onComplete});
}

void BoardCandyObstacleItemController::Animate(Callback<> nearEnd, Callback<> startFall, Callback<> onComplete) {
  Animate(std::move(nearEnd), std::move(startFall), std::move(onComplete), {});
}

// PrepareAnimation has to come first: ending the old hit clears the actions of the animation
// component, which would include the ones registered below. The key is built from the type that is
// set now, for example "ObstacleDestroy SimpleBox3", so it names the layer that was hit.
void BoardCandyObstacleItemController::Animate(Callback<> nearEnd, Callback<> startFall, Callback<> onComplete,
                                               const ObstacleAnimationOptions& options) {
  PrepareAnimation();
  const std::string key = BoardAnimationTrackMaster::KeyOf(Object(), Concat("ObstacleDestroy ", StateName()));
  // Shows the view's current layer before the caller's callback runs. After a decrease this is
  // already the next layer, because the model has been swapped in the meantime.
  const auto changeLayer = [this, nearEnd] {
    obstacleItemView->ShowLayer();
    nearEnd();
  };
  finisher.Begin({.nearEnd = {this, changeLayer},
                  .startFall = std::move(startFall),
                  .key = BoardAnimationTrackMaster::Instance->Hold(key, &Object()),
                  .tidy = {obstacleItemAnimationComponent, &BoardCandyObstacleItemAnimCompo::ClearAnimationActions},
                  .onComplete = std::move(onComplete)});
  // An inactive object gives up its key at once as well, so it does not hold up the board. The
  // callbacks stay in the finisher and still run when the animation is finished or interrupted.
  if (options.IgnorePlay || !Object().IsActiveInTree()) finisher.ReleaseKey();
  if (!options.IgnorePlay) PlayState(StateName(options.animationNamePostfix));

  BoardCandyObstacleItemAnimCompo& relay = *obstacleItemAnimationComponent;
  relay.RegisterChangeSpriteEvent({this, [this] { finisher.NearEnd(); }});
  relay.RegisterStartFallEvent({this, [this] { finisher.StartFall(); }});
  relay.RegisterAnimationCompleteAction({this, [this] { finisher.Finish(); }});

  // The caller receives the key even if it was released a few steps above.
  options.TrackerKey(key);
  if (options.AutoUnregister) ReleaseKeyAfter(*options.AutoUnregister, key);
}

// Captures the key by value, since the caller's string may be gone when the time is up. The tween
// is not set to scaled time, unlike the one in WaitAndCall.
void BoardCandyObstacleItemController::ReleaseKeyAfter(float seconds, const std::string& key) {
  Tween::After(this, seconds, [key] { BoardAnimationTrackMaster::Instance->UnAssignAnimation(key); });
}

void BoardCandyObstacleItemController::AnimateTshirtFallStop() {
  PrepareAnimation();
  PlayState("Tshirt1Drop");
  OnTapParticle();
}

void BoardCandyObstacleItemController::FreezeAnimation() {
  PrepareAnimation();
  PlayState(kFreeze);
}

// Looks at the state first so that a clip which has replaced the freeze, such as a hit, is not cut
// short.
void BoardCandyObstacleItemController::ContinueIdle() {
  if (obstacleAnimator && obstacleAnimator->State() == kFreeze) ResetAnimation();
}

void BoardCandyObstacleItemController::WaitAndCall(float waitTime, Callback<> actionToCall) {
  Tween::After(Handler::Instance, waitTime, std::move(actionToCall)).SetScaled();
}

// Uses Forget instead of Interrupt, which would run the callbacks of a hit on an object whose use
// has ended. Without a model, ItemType returns None and PlayOwnState plays nothing.
void BoardCandyObstacleItemController::OnUseEnded() {
  finisher.Forget();
  obstacleItemModel = nullptr;
}

bool BoardCandyObstacleItemController::IsWanted(Goal goal) { return Match3MyTargetItemManager::Instance->CanAdd(goal); }

std::string BoardCandyObstacleItemController::StateName(std::string_view postfix) const {
  return Concat(EnumName(ItemType()), postfix);
}

// Enables the animator first, so the state also plays if the animator was switched off before.
void BoardCandyObstacleItemController::PlayState(std::string_view state) {
  if (!obstacleAnimator) return;
  obstacleAnimator->SetEnabled(true);
  obstacleAnimator->Play(state);
}

// The model is checked after PrepareAnimation, not before it. Ending a removal runs its
// onComplete, which returns the object to the pool, and the model may be null afterwards.
void BoardCandyObstacleItemController::PlayOwnState(std::string_view postfix) {
  PrepareAnimation();
  if (obstacleItemModel) PlayState(StateName(postfix));
}

GameObject* BoardCandyObstacleItemController::PlayParticle(const TemplatePtr& particle, std::string_view state) {
  GameObject* const effect = BoardEffects::Play(particle, Object().Position());
  Animator* const animator = effect ? effect->Get<Animator>() : nullptr;
  if (animator && !state.empty()) animator->Play(state);
  return effect;
}

// Shifts the orders by a fixed amount, so the sprites keep their order among themselves: 12
// becomes 15012 and later 12 again. The returned callback must run exactly once; if it is dropped,
// the sprites stay in front, and a second run would push them below their old place.
Callback<> BoardCandyObstacleItemController::RaiseUntil(Callback<> onComplete) {
  SortingLayerUtils::IncreaseAllSortingOrders(Object(), kAboveBoard);
  return {this, [this, onComplete] {
            SortingLayerUtils::IncreaseAllSortingOrders(Object(), -kAboveBoard);
            onComplete();
          }};
}

// Works from the object's real position, not from the model's, so the result follows an object
// that is moving.
SquarePos BoardCandyObstacleItemController::SquareUnder() const {
  const Vec3 position = Object().Position();
  return MyBoardManager::Instance->RealPositionToSquarePosition({position.x, position.y});
}

DropCandyItemContainerHandler* BoardCandyObstacleItemController::ContainerAt(SquarePos position) {
  return DropCandyItemContainerController::Instance->GetContainerController(position);
}
