/*
 * Links the container model of a square to a pooled object on screen, with the model's guid as the
 * key. Removal has two steps: RemoveContainerAt empties the square and parks the handler in
 * `pendingRemovals`, and DestroyContainerOf later clears it and returns its objects to the pool.
 * Lookups go from the square through its model to the handler, and give null if a link is missing.
 * A swap exchanges the models at once, and the objects follow by animation.
 */
#include "game/board/pieces/DropCandyItemContainerController.h"

#include <utility>

#include "engine/audio/Audio.h"
#include "engine/objects/Template.h"
#include "game/board/core/gravity/Match3BoardGravityController.h"
#include "game/board/core/moves/Match3LimitsDataManager.h"
#include "game/board/core/squares/MyBoardManager.h"
#include "game/board/pieces/DropCandyItemContainerHandler.h"
#include "game/board/pieces/DropCandyItemContainerView.h"
#include "game/board/pieces/drops/DropCandyItemController.h"
#include "game/board/pieces/obstacles/BoardCandyObstacleItemController.h"
#include "game/core/pool/GarbageBoy.h"
#include "game/shell/audio/AudioManager.h"

REGISTER(DropCandyItemContainerController);

namespace {

using Registry = DropCandyItemContainerController;
using Handler = DropCandyItemContainerHandler;

GameObject* ObjectOf(const Component* component) { return component ? &component->Object() : nullptr; }

// Takes the piece and all obstacles of a removed container off the counters, if there is a limits
// manager.
void Uncount(const DropCandyItemContainerModel& container) {
  const auto limits = Match3LimitsDataManager::Instance;
  if (!limits) return;
  if (container.HasDropItem()) limits->DeleteFromCounter(container.dropItemModel->type);
  for (const ObstacleModelPtr& obstacle : container.obstaclesItemModel) limits->DeleteFromCounter(obstacle->type);
}

}  // namespace

void Registry::Describe(Description<Registry>& type) {
  type.Field("containerItemTemplate", &Registry::containerItemTemplate)
      .Field("containerItemRoot", &Registry::containerItemRoot);
}

void Registry::CreateContainerItem(MyBoardItemSquareModel& square) {
  CreateContainerItemModel(square);
  CreateContainerObjFromModel(square);
}

void Registry::CreateContainerItemModel(MyBoardItemSquareModel& square) {
  // A container that is already there is kept, along with its contents.
  if (!square.container) square.container = std::make_shared<DropCandyItemContainerModel>();
}

void Registry::CreateContainerObjFromModel(const MyBoardItemSquareModel& square) {
  // Needs the model from the step before. If the guid already has an object, nothing happens, so
  // no second one appears.
  if (!square.container || GetContainerController(square)) return;
  const Vec2 place = MyBoardManager::Instance->SquarePositionToRealGlobalPosition(square.pos);
  const Ref<GameObject> object = GarbageBoy::SpawnThis(containerItemTemplate, place, 0, containerItemRoot);
  // The name now differs from the template's, which GiveBack has to undo.
  object->SetName(Concat(containerLabel, square.container->guid));
  const Ref<Handler> handler = object->Get<Handler>();
  handler->containerItemView = object->Get<DropCandyItemContainerView>();
  handler->containerItemView->SetItemModel(square.container, *handler);
  containers[square.container->guid] = handler;
}

int Registry::RemoveContainerAt(MyBoardItemSquareModel* square) {
  if (!square || !square->container) return kNoContainer;
  // From here on the square is empty for the board, although the object is still on screen.
  const ContainerModelPtr container = std::exchange(square->container, nullptr);
  // Moves the entry from one map to the other, so lookups by guid no longer find the handler. If
  // the container never had an object, the extracted entry is empty and the insertion does
  // nothing.
  pendingRemovals.insert(containers.extract(container->guid));
  Uncount(*container);
  return container->guid;
}

void Registry::DestroyContainerOf(int guid) {
  const auto pending = pendingRemovals.extract(guid);
  // Stops for a guid that was never parked or is already destroyed, so a second call does nothing.
  // It also stops if the handler itself is gone.
  if (!pending || !pending.mapped()) return;
  Handler& handler = *pending.mapped();
  // The contents are cleared while the handler still refers to them, because GiveBack empties its
  // list of obstacles.
  if (handler.dropItemController) handler.dropItemController->Clear();
  for (const auto& [model, obstacle] : OrderedMap(handler.obstacleItemControllers)) {
    if (obstacle) obstacle->Clear();
  }
  handler.Clear();
  GiveBack(handler);
}

// Returns the piece and the obstacles before the container that holds them. Both
// DestroyContainerOf and Clear end here, but only the former clears the controllers first.
void Registry::GiveBack(Handler& handler) const {
  GarbageBoy::DespawnThis(ObjectOf(handler.dropItemController));
  for (const auto& [model, obstacle] : std::exchange(handler.obstacleItemControllers, {})) {
    GarbageBoy::DespawnThis(ObjectOf(obstacle));
  }
  // Give the object its template's name again. Otherwise the pool would destroy it instead of keeping it.
  handler.Object().SetName(containerItemTemplate->Name());
  GarbageBoy::DespawnThis(&handler.Object());
}

// Returns all objects to the pool without finishing their animations. The callbacks of a level that is over must not
// run.
void Registry::Clear() {
  if (const auto board = MyBoardManager::Instance; board && board->currentLevel) {
    // Empties the squares and lowers the counters. The handlers that this parks are dropped with
    // the maps below, and the objects are found again as children of the root.
    for (MyBoardItemSquareModel& square : *board->GetAllSquares()) RemoveContainerAt(square);
  }
  containers.clear();
  pendingRemovals.clear();
  for (GameObject* const object : containerItemRoot->Children()) {
    Handler* const handler = object->Get<Handler>();
    // A child without a handler is not a container, so it is destroyed instead of pooled.
    handler ? GiveBack(*handler) : object->Destroy();
  }
}

// Containers that wait for their destruction are not found.
Handler* Registry::GetDropContainerController(int guid) const {
  const auto found = containers.find(guid);
  return found == containers.end() ? nullptr : found->second.Get();
}

Handler* Registry::GetContainerController(const MyBoardItemSquareModel& square) const {
  return square.container ? GetDropContainerController(square.container->guid) : nullptr;
}

Handler* Registry::GetContainerController(SquarePos position) const {
  return position.squareItemModel() ? GetContainerController(*position.squareItemModel()) : nullptr;
}

DropCandyItemController* Registry::GetDropController(SquarePos position) const {
  const Handler* const handler = GetContainerController(position);
  return handler ? handler->dropItemController.Get() : nullptr;
}

GameObject* Registry::GetContainerObject(const MyBoardItemSquareModel& square) const {
  return ObjectOf(GetContainerController(square));
}

GameObject* Registry::GetContainerContentRoot(const MyBoardItemSquareModel& square) const {
  const Handler* const handler = GetContainerController(square);
  return handler ? handler->contentItemRoot.Get() : nullptr;
}

bool Registry::IsLadyBugOn(const MyBoardItemSquareModel& square) const {
  const DropCandyItemController* const drop = GetDropController(square.pos);
  return drop && drop->IsLadyBugOn();
}

void Registry::Swap(SquarePos from, SquarePos to, Callback<> onComplete) {
  // The particles are chosen before Exchange, because afterwards `to` would hold the piece that
  // came from `from`. If `from` has no container, there are no particles and no sound, but the
  // exchange still runs.
  if (Handler* const handler = GetContainerController(from)) {
    to.squareItemModel()->IsEmpty() ? handler->AnimateSingleSwapParticle(from, to)
                                    : handler->AnimateSwapParticles(from, to);
    AudioManager::Play(GameplayAudioClipEnum::CandySwipe);
  }
  Exchange(from, to, std::move(onComplete));
}

void Registry::UndoSwap(SquarePos from, SquarePos to, Callback<> onComplete) {
  Audio::Play("board/swap-back");
  // The arguments are reversed, so the piece that now lies on `to` is the primary one on the way
  // back. If both squares are empty, nothing moves and no lock is needed.
  if (!IsContainerAt(from) && !IsContainerAt(to)) return Exchange(to, from, std::move(onComplete));
  Exchange(to, from, LockUntil({from, to}, "UndoSwap", std::move(onComplete)));
}

void Registry::Exchange(SquarePos primary, SquarePos secondary, Callback<> onComplete) {
  // Both handlers must be fetched before the models change places. The lookup goes through the
  // square's model, so afterwards each square would give the other one's handler.
  Handler* const front = GetContainerController(primary);
  Handler* const back = GetContainerController(secondary);
  std::swap(primary.squareItemModel()->container, secondary.squareItemModel()->container);
  // Waits for one arrival per moving object: two for a normal swap, one if a square is empty.
  const Callback<> arrived = AfterAll((front ? 1 : 0) + (back ? 1 : 0), std::move(onComplete));
  if (front) front->AnimatePrimarySwap(primary, secondary, arrived);
  if (back) back->AnimateSecondarySwap(secondary, primary, arrived);
}

// Slides the piece from `from` onto `to`, but leaves both models where they are. What becomes of
// the two pieces is up to `onComplete`.
void Registry::SwapCombo(SquarePos from, SquarePos to, Callback<> onComplete) {
  Handler* const handler = GetContainerController(from);
  // With nothing to animate, the callback runs at once and no square is locked.
  if (!handler) return onComplete();
  handler->AnimateSingleSwapParticle(from, to);
  AudioManager::Play(GameplayAudioClipEnum::CandySwipe);
  handler->AnimatePrimarySwap(from, to, LockUntil({from, to}, "Swap", std::move(onComplete)));
}

// Plays the move that isn't possible. The models stay in place, so only `from` is locked.
void Registry::SwapUnavailable(SquarePos from, SquarePos to, Callback<> onComplete) {
  Handler* const handler = GetContainerController(from);
  if (!handler) return onComplete();
  handler->PrepareAnimation();
  // The squares below may have been emptied while this one was locked.
  const Callback<> fallOn(this, [from, onComplete] {
    Match3BoardGravityController::Instance->FindSquareGravity(from);
    onComplete();
  });
  // LockUntil unlocks `from` before it calls `fallOn`, so gravity is checked when this lock is
  // gone.
  handler->AnimateSwapUnavailable(from, to, LockUntil({from}, "SwapUnavailable", fallOn));
}

// Locks the squares. Returns a callback that unlocks them and then calls `onComplete`.
Callback<> Registry::LockUntil(std::vector<SquarePos> squares, std::string_view word, Callback<> onComplete) {
  // The lock's name is made of the square and the word. Unlocking builds the same name again, so
  // both places must change together.
  for (const SquarePos square : squares) MyBoardManager::Instance->LockSquare(square, Concat(square, word), this);
  // The callback keeps `word` as a view, so the text must outlive the animation. The callers pass
  // literals, which do.
  return {this, [squares = std::move(squares), word, onComplete = std::move(onComplete)] {
            for (const SquarePos square : squares) MyBoardManager::Instance->UnlockSquare(square, Concat(square, word));
            // Comes after all unlocks, so that the next step doesn't meet these locks.
            onComplete();
          }};
}
