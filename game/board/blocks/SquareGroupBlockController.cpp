/*
 * Holds what the controllers of all blocks share: the link to a model, the sorting, and the course
 * of a removal. BeginRemoval hands two callbacks to `removal`, and PlayRemoval lets the events of
 * a clip trigger them. The other helpers animate single parts of a block or delay an action.
 * Objects are pooled, so OnUseEnded must clear what the last block left behind.
 */
#include "game/board/blocks/SquareGroupBlockController.h"

#include "engine/draw/Particles.h"
#include "engine/draw/Sorting.h"
#include "engine/motion/Animator.h"
#include "engine/objects/GameObject.h"
#include "game/board/blocks/BlockAnimationComponent.h"
#include "game/board/blocks/SquareGroupBlockView.h"
#include "game/board/core/animation/BoardAnimationTrackMaster.h"
#include "game/board/core/goals/Match3MyTargetItemManager.h"
#include "game/board/core/squares/MyBoardManager.h"

REGISTER(SquareGroupBlockController);

namespace {

// 20 units to the right and 10 down.
constexpr Vec3 kFlyOffWay{20, -10, 0};
constexpr float kFlyOffSeconds = 1;
// Must exceed the orders that SetOrderLayer gives out. On a board 10 squares high these only reach
// about 110.
constexpr int kFlyOffLift = 10000;
constexpr float kHopHeight = 0.35f;

}  // namespace

void SquareGroupBlockController::Describe(Description<SquareGroupBlockController>& type) {
  type.Field("SquareGroupBlockView", &SquareGroupBlockController::SquareGroupBlockView)
      .Field("animator", &SquareGroupBlockController::animator)
      .Field("animationComponent", &SquareGroupBlockController::animationComponent)
      .Call("PlayBurst", &SquareGroupBlockController::PlayBurst);
}

void SquareGroupBlockController::SetModel(BlockModelPtr model) {
  SquareGroupBlockModel = std::move(model);
  SquareGroupBlockView->SetSquareGroupType(SquareGroupBlockModel->type);
}

void SquareGroupBlockController::SetOrderLayer(SquarePos position) {
  const int height = MyBoardManager::Instance->currentLevel->boardHeight;
  // Each row takes up `height` numbers, and the column sorts the blocks within it. With a height
  // of 9, column 2 in row 3 gets 2 + 9 * 6 = 56, and the same column one row lower gets 65.
  const int order = position.SquareCol + height * (height - position.SquareRow);
  SquareGroupBlockView->SetOrderLayer(order, SquareGroupBlockView->baseSortingOrder);
}

void SquareGroupBlockController::PlayBurst(std::string_view burst) {
  // Half the way from the main square to the last one is the middle of the block, provided that
  // the last entry is the corner opposite the main square. For 2 by 2 squares the extent is (1,
  // 1), and the particles appear at (0.5, 0.5). `templatePositions` must not be empty.
  const SquarePos extent = SquareGroupBlockModel->templatePositions.back() - SquareGroupBlockModel->mainPosition;
  Particles::Spawn(burst, Object().ToWorld(extent.ToVector3() * 0.5f), MyBoardManager::Instance->animationsRoot);
}

void SquareGroupBlockController::OnUseEnded() {
  removal.Forget();
  // If this stayed true, the next block to use the object would seem to be on its way out already.
  destroyCalled = false;
  SquareGroupBlockModel = nullptr;
}

void SquareGroupBlockController::BeginRemoval(Callback<> startFall, Callback<> onComplete,
                                              std::string_view busySymbol) {
  destroyCalled = true;
  // The key lies in `removal` beside the callbacks, so derived classes have nothing to release. An
  // empty symbol gives an empty `Lock`.
  removal.Begin({.startFall = std::move(startFall),
                 .key = busySymbol.empty() ? Lock() : BoardAnimationTrackMaster::Instance->Hold(Object(), busySymbol),
                 .onComplete = std::move(onComplete)});
}

// The events only pass the signal on to `removal`, so BeginRemoval must come first to give it the
// callbacks.
void SquareGroupBlockController::PlayRemoval(std::string_view state) {
  animator->Play(state);
  animationComponent->RegisterStartFallEvent({this, [this] { removal.StartFall(); }});
  animationComponent->RegisterHideBaseStartEvent({this, [this] { FlyOff(Object()); }});
  animationComponent->RegisterAnimationCompleteAction({this, [this] { removal.Finish(); }});
}

Tween SquareGroupBlockController::FlyOff(GameObject& part, float jumpHeight) {
  // The lift is added to the part's own order, so parts that fly off together keep their order
  // among themselves.
  const int order = Sorting::OrderOf(part) + kFlyOffLift;
  Sorting::Of(part).SetOrder(order);
  const Vec3 away = part.Position() + kFlyOffWay;
  // The jump already bends the path, so the part moves at an even speed. Without a jump it starts
  // slowly and speeds up.
  if (jumpHeight > 0) return Tween::Jump(part, away, jumpHeight, 1, kFlyOffSeconds).SetEase(Ease::Linear);
  return Tween::Move(part, away, kFlyOffSeconds).SetEase(Ease::InQuad);
}

void SquareGroupBlockController::ShowFirst(std::span<const Ref<GameObject>> parts, int count) {
  // A count of 0 hides all the parts, and a count above their number shows them all.
  for (int i = 0; i < std::ssize(parts); ++i) parts[i]->SetActive(i < count);
}

void SquareGroupBlockController::Hop(GameObject& part, float seconds) {
  // The height is added to the present one, so a second hop would lift the part further.
  Tween::MoveLocalY(part, kHopHeight, seconds).SetRelative();
}

void SquareGroupBlockController::SendToGoal(GameObject& part, Match3TargetItemEnum goal, DropItemType color) {
  part.SetActive(false);
  Match3MyTargetItemManager::Instance->CreateTween(part.Position(), goal, 0, color);
}

void SquareGroupBlockController::After(float seconds, Tween::Action action) {
  Tween::After(this, seconds, std::move(action)).SetScaled();
}

void SquareGroupBlockController::KeepBusyFor(std::string_view symbol, float seconds, Tween::Action action) {
  const std::string key = BoardAnimationTrackMaster::Instance->AsignAnimation(Object(), symbol);
  // The key is freed after the action, so animations that the action starts can take their own
  // keys before the board counts as idle. An empty action only keeps the board busy.
  After(seconds, [key, action = std::move(action)] {
    if (action) action();
    BoardAnimationTrackMaster::Instance->UnAssignAnimation(key);
  });
}
