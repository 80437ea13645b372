/*
 * Builds the pieces of a board and removes them, keeping the model in the square's container, the
 * pooled object and the container's handler in step. Creation goes from model to object: the
 * container gets its piece model first, then an object is spawned from it and linked to the
 * handler. The destroying functions all go through RemoveByEffect, which starts an animation, hits
 * the neighbours and takes the container off the square; merging does the same steps by itself.
 * The object outlives its place on the board, because the container is destroyed only when the
 * animation reports its end.
 */
#include "game/board/pieces/drops/DropCandyItemManager.h"

#include "engine/objects/Log.h"
#include "engine/objects/Template.h"
#include "engine/time/Clock.h"
#include "game/board/core/goals/Match3MyTargetItemManager.h"
#include "game/board/core/hits/TriggeringCandyHelpers.h"
#include "game/board/core/kinds/CandyDropItemTypeExtensions.h"
#include "game/board/core/kinds/Match3TargetItemEnum.h"
#include "game/board/core/matching/Match3BoardTemplatesManager.h"
#include "game/board/core/moves/Match3LimitsDataManager.h"
#include "game/board/core/squares/MyBoardManager.h"
#include "game/board/pieces/DropCandyItemContainerController.h"
#include "game/board/pieces/DropCandyItemContainerHandler.h"
#include "game/board/pieces/DropCandyItemContainerView.h"
#include "game/board/pieces/drops/DropCandyItemController.h"
#include "game/board/pieces/drops/DropCandyItemModelFactory.h"
#include "game/board/pieces/drops/DropCandyItemView.h"
#include "game/board/powerups/MyMatch3BoosterManager.h"
#include "game/core/pool/GarbageBoy.h"
#include "game/shell/audio/AudioManager.h"

REGISTER(DropCandyItemManager);

namespace {

using namespace CandyDropItemTypeExtensions;
using Drops = DropCandyItemManager;
using Handler = DropCandyItemContainerHandler;
// Plays how a piece is removed. Calls the callback when the animation has ended.
using Animate = std::function<void(Handler&, Callback<>)>;

// The container controller must exist before the level is built, because its instance is used
// without a check.
DropCandyItemContainerController& Containers() { return *DropCandyItemContainerController::Instance; }

// Puts a piece on the square, in a random colour that completes no match. If every colour would complete one, the last
// one tried stays.
void DrawColor(MyBoardItemSquareModel& square) {
  // This is a copy, so the colours ruled out below stay in the level's own set.
  DropCandyItemSetModel colors = MyBoardManager::Instance->currentLevel->dropCandyItemSetModel;
  // Each failed colour leaves the copy, so the loop must end: an empty set draws None, for which
  // the factory returns null. With only red and blue, if red completes a match and blue does too,
  // the third draw gives None and blue stays.
  while (DropModelPtr drawn = DropCandyItemModelFactory::Create(colors.GetRandomDropType(false))) {
    // The check gets only a position, so the candidate must already lie on the square.
    square.container->dropItemModel = drawn;
    if (!Match3BoardTemplatesManager::Instance->CheckInitialBoardMatches(square.pos)) return;
    colors = colors.GetSubDropSet(drawn->type);
  }
}

// Takes the piece as an argument because the square may already be empty. A container without a
// piece hits nothing.
void HitAround(SquarePos position, const DropModelPtr& drop) {
  if (drop) TriggeringCandyHelpers::TriggerAroundEvent(position, TriggeredSourceType::DropDestroy, drop->type);
}

// Removes the container from the square. Does nothing if it is no longer there, since the hits around the square may
// have changed it.
void Detach(MyBoardItemSquareModel& square, const ContainerModelPtr& container) {
  if (square.container == container) Containers().RemoveContainerAt(square);
}

// Finds the container by its guid and not by its square, since another one may lie there when the
// animation ends. The container is destroyed before `onComplete` runs.
Callback<> DestroyThen(const ContainerModelPtr& container, Callback<> onComplete) {
  return {&Containers(), [guid = container->guid, onComplete = std::move(onComplete)] {
            Containers().DestroyContainerOf(guid);
            onComplete();
          }};
}

struct Removal {
  bool hitsAround = true;
  // If true, the square is already empty when its neighbours are hit.
  bool detachesFirst = false;
};

// `animate` runs before this function returns, so the callers' lambdas may capture by reference.
// Once a handler is found, `nearEnd` is not called here: `animate` must pass it on.
void RemoveByEffect(SquarePos position, Removal how, const Callback<>& nearEnd, const Callback<>& onComplete,
                    const Animate& animate) {
  Handler* const handler = Containers().GetContainerController(position);
  // Without a container object, both callbacks still run, so that a caller who counts them does
  // not wait forever. No neighbour is hit in this case.
  if (!handler) {
    nearEnd();
    return onComplete();
  }
  MyBoardItemSquareModel& square = *position.squareItemModel();
  // Held here because the square may lose the container before the hits and the second Detach need
  // it.
  const ContainerModelPtr container = square.container;
  // If there is nothing to animate, `animate` calls the callbacks at once. The square must be empty by then.
  const bool isAnimated = handler->dropItemController && !container->HasObstacleItem();
  if (how.detachesFirst || !isAnimated) Detach(square, container);
  animate(*handler, DestroyThen(container, onComplete));
  // Unless the container was detached above, the neighbours are hit while it still lies on the
  // square.
  if (how.hitsAround) HitAround(position, container->dropItemModel);
  // If the callbacks have already run and refilled the square, the comparison in Detach keeps the
  // new container.
  Detach(square, container);
}

// A template, because goals are asked both with DropItemType and with Match3TargetItemEnum.
// Without a target manager, no piece is wanted.
template <class Kind>
bool IsWantedByGoal(Kind kind) {
  return Match3MyTargetItemManager::Instance && Match3MyTargetItemManager::Instance->CanAdd(kind);
}

// Removes a piece that an explosion has hit. `blast` plays the animation, but a piece that a goal needs disappears at
// once.
void RemoveByBlast(SquarePos position, bool isWanted, const Callback<>& nearEnd, const Callback<>& onComplete,
                   const std::function<void(DropCandyItemController&, Callback<>)>& blast) {
  RemoveByEffect(position, {.detachesFirst = true}, nearEnd, onComplete, [&](Handler& handler, Callback<> gone) {
    // Without a piece object there is nothing for `blast` to play on, so the handler's own
    // animation takes over the callbacks, even if the piece is wanted.
    if (!handler.dropItemController) return handler.AnimateDestroy(nearEnd, gone);
    isWanted ? handler.dropItemController->DestroyItImmidiately(nearEnd, gone)
             : blast(*handler.dropItemController, gone);
  });
}

// Gives None for a missing square or one without a piece. Must be called before the removal,
// because RemoveByBlast empties the square first.
DropItemType DropTypeAt(SquarePos position) {
  const MyBoardItemSquareModel* const square = position.squareItemModel();
  return square && square->HasDropItem() ? square->DropItem()->type : DropItemType::None;
}

}  // namespace

void Drops::Describe(Description<Drops>& type) {
  type.Field("PinkFruitTweenSprite", &Drops::PinkFruitTweenSprite)
      .Field("WhiteCreamTweenSprite", &Drops::WhiteCreamTweenSprite)
      .Field("YellowCreamTweenSprite", &Drops::YellowCreamTweenSprite)
      .Field("PinkFruitTemplate", &Drops::PinkFruitTemplate)
      .Field("dropBombTemplate", &Drops::dropBombTemplate)
      .Field("dropRocketTemplate", &Drops::dropRocketTemplate)
      .Field("dropMultiColorBoosterTemplate", &Drops::dropMultiColorBoosterTemplate)
      .Field("dropPropellerTemplate", &Drops::dropPropellerTemplate)
      .Field("dropDoublePropellerTemplate", &Drops::dropDoublePropellerTemplate)
      .Field("dropColorTemplate", &Drops::dropColorTemplate)
      .Field("BlueCupTemplate", &Drops::BlueCupTemplate)
      .Field("PenguinTemplate", &Drops::PenguinTemplate)
      .Field("LeafAndTeddyTemplate", &Drops::LeafAndTeddyTemplate)
      .Field("BalloonTemplate", &Drops::BalloonTemplate)
      .Field("BoomerangTemplate", &Drops::BoomerangTemplate);
}

// Creates objects only, so the models must already lie in the squares; squares without a piece are
// skipped. The callbacks are cleared first, or those of the previous level would run for the new
// pieces.
void Drops::InitLevel(CandyLevelModelData& levelModel) {
  OnSpawnZone.clear();
  for (const MyBoardItemSquareModel& square : levelModel.squaresModel) CreateDropCandyObjectFromModel(square.pos);
}

// Colours, boomerangs and balloons have one template per family, so the object learns its exact
// kind later through SetDrop. Kinds without a case give null.
TemplatePtr Drops::GetDropCandyTemplate(DropItemType dropType) const {
  using enum DropItemType;
  if (CheckColorAt(dropType)) return dropColorTemplate;
  if (CheckBoomerangAt(dropType)) return BoomerangTemplate;
  if (CheckBalloonAt(dropType)) return BalloonTemplate;
  const auto boosters = MyMatch3BoosterManager::Instance;
  switch (dropType) {
    case BlueCup: return BlueCupTemplate;
    case Bomb: return dropBombTemplate;
    case RocketHorizontal:
    case RocketVertical: return dropRocketTemplate;
    case MultiColorBooster: return dropMultiColorBoosterTemplate;
    case Propeller:
      // Decided whenever a template is asked for, so it depends on the booster's state at that
      // moment. Without a booster manager, the plain propeller is used.
      return boosters && boosters->CheckDoublePropellerActive() ? dropDoublePropellerTemplate : dropPropellerTemplate;
    case PinkFruit: return PinkFruitTemplate;
    case Penguin: return PenguinTemplate;
    case LeafAndTeddy: return LeafAndTeddyTemplate;
    default: return nullptr;
  }
}

void Drops::CreateDropCandy(SquarePos position, DropItemType dropItemType, bool isStable) {
  if (dropItemType == DropItemType::None) return;
  // The model must come first, because the object is built from what the square holds.
  CreateDropCandyModel(*position.squareItemModel(), dropItemType, isStable);
  CreateDropCandyObjectFromModel(position);
}

void Drops::CreateDropCandyModel(MyBoardItemSquareModel& square, DropItemType dropItemType, bool isStable) {
  if (dropItemType == DropItemType::None) return;
  Containers().CreateContainerItemModel(square);
  square.container->stable = isStable;
  square.container->dropItemModel = DropCandyItemModelFactory::Create(dropItemType);
  // The factory has no model for RandomDropColor, so the piece is drawn here, once the container
  // exists to hold it.
  if (dropItemType == DropItemType::RandomDropColor) DrawColor(square);
  const auto limits = Match3LimitsDataManager::Instance;
  // Counts the kind that really lies on the square: a RandomDropColor that became red is counted
  // as red.
  if (limits && square.HasDropItem()) limits->AddToCounter(square, square.DropItem()->type);
}

void Drops::CreateDropCandyObjectFromModel(SquarePos position) {
  const MyBoardItemSquareModel* const square = position.squareItemModel();
  if (!square || !square->HasDropItem()) return;
  Containers().CreateContainerObjFromModel(*square);
  // The old object must go before the handler is linked to the new one, or nothing would refer to
  // it any more and it could not return to the pool.
  DestroyDropCandyObj(*square);
  GameObject* const content = Containers().GetContainerContentRoot(*square);
  GameObject* const object =
      GarbageBoy::SpawnThis(GetDropCandyTemplate(square->DropItem()->type), content->Position(), 0, content);
  if (!object) return;
  DropCandyItemController* const drop = object->Get<DropCandyItemController>();
  if (!drop) return Log::Error("DropItemManager <CreateDropObjectFromModel> : ", object->Name());
  // The piece gets its model before the handler is linked to it. The spawn callback comes last, so
  // it finds a finished piece.
  drop->SetDrop(square->container->dropItemModel);
  SetDropCandyItemContainer(*square, *object);
  // Call a copy, because the callback may replace itself in the map.
  if (const auto zone = OnSpawnZone.find(position); zone != OnSpawnZone.end()) Callback<>{zone->second}();
}

// The object must have a DropCandyItemController whose view is set. Resetting the sprites keeps a
// turn from an earlier use of the pooled object from showing.
void Drops::SetDropCandyItemContainer(const MyBoardItemSquareModel& square, GameObject& dropObject) {
  const Ref<Handler> handler = Containers().GetContainerController(square);
  handler->SetModel(square.container);
  handler->dropItemController = dropObject.Get<DropCandyItemController>();
  handler->dropItemController->view->ResetSpriteRotations();
  handler->containerItemView->UpdateItemView();
}

void Drops::DestroyDropCandyObj(const MyBoardItemSquareModel& square) {
  Handler* const handler = Containers().GetContainerController(square);
  if (!handler || !handler->dropItemController) return;
  // The handler forgets the piece before Clear runs, so code called from there no longer finds it.
  // The lease is tested again afterwards, in case the object has gone meanwhile.
  const Lease<DropCandyItemController> drop = std::exchange(handler->dropItemController, nullptr);
  drop->Clear();
  if (drop) GarbageBoy::DespawnThis(&drop->Object());
}

void Drops::CreatePowerBoost(SquarePos position, DropItemType dropType, bool isFast, Callback<> nearEnd,
                             Callback<> onComplete) {
  MyBoardItemSquareModel& square = *position.squareItemModel();
  // Removes only the object. The old model must stay until its kind has been taken off the counter
  // below.
  DestroyDropCandyObj(square);
  // Shared, so that all copies of the callback below release the same lock.
  const auto lock =
      std::make_shared<Lock>(MyBoardManager::Instance->HoldSquare(position, Concat(position, "PowerUpSpawn"), this));
  const auto limits = Match3LimitsDataManager::Instance;
  // Must happen before CreateDropCandy, which replaces the model and counts the new kind. When a
  // red candy becomes a bomb, red is taken off here and the bomb is added there.
  if (limits && square.HasDropItem()) limits->DeleteFromCounter(square.DropItem()->type);
  CreateDropCandy(position, dropType, true);
  // The new piece is used without a check, so `dropType` must be a kind for which the factory has
  // a model.
  square.DropItem()->isCandyMatchable = false;

  // The lock is released first, so that `nearEnd` finds the square free.
  const auto unlock = [lock, nearEnd = std::move(nearEnd)] {
    lock->Release();
    nearEnd();
  };
  Containers().GetContainerController(square)->AnimateSpawnPowerUp(position, isFast, {this, unlock}, onComplete);
  // Plays the sound once for all power-ups made at the same clock time. If three are made at 12.5,
  // the first finds an earlier time stored and plays; the other two find 12.5 and stay silent. The
  // initial -1 lets the very first one play, even at time 0.
  if (std::exchange(lastPowerBoostSpawnTime, Clock::Now()) != Clock::Now()) {
    AudioManager::Play(GameplayAudioClipEnum::BoosterSpawn);
  }
}

void Drops::MergeDropCandy(SquarePos from, SquarePos to, Callback<> onComplete) {
  Handler* const handler = Containers().GetContainerController(from);
  // A square without a piece object reports at once, so that the count in MergeDropCandys can
  // still be completed.
  if (!handler || !handler->dropItemController) return onComplete();
  MyBoardItemSquareModel& square = *from.squareItemModel();
  const ContainerModelPtr container = square.container;
  handler->AnimateCreatePowerUp(from, to, DestroyThen(container, std::move(onComplete)));
  MyBoardManager::Instance->AnimateSquareView(from);
  HitAround(from, container->dropItemModel);
  if (!container->HasObstacleItem()) Detach(square, container);
}

// Each merge reports to a shared counter. With four squares, one of them without a piece, that one
// counts at once and the other three when their slides end.
void Drops::MergeDropCandys(std::span<const SquarePos> fromPositions, SquarePos to, Callback<> onComplete) {
  const Callback<> merged = AfterAll(int(fromPositions.size()), std::move(onComplete));
  for (const SquarePos from : fromPositions) MergeDropCandy(from, to, merged);
}

void Drops::RemoveDropCandy(SquarePos position, Callback<> nearEnd, Callback<> onComplete, bool triggerAround) {
  Handler* const handler = Containers().GetContainerController(position);
  const bool isCovered = handler && position.squareItemModel()->HasObstacleItem();
  if (!handler || isCovered) {
    // The covered piece stays, but its match still counts for the neighbours.
    if (isCovered && triggerAround) HitAround(position, position.squareItemModel()->container->dropItemModel);
    nearEnd();
    return onComplete();
  }
  // Passes no `onComplete`, so `destroy` only destroys the container. The lambda below calls the
  // real one itself, before the container is destroyed.
  RemoveByEffect(position, {.hitsAround = triggerAround}, nearEnd, nullptr, [&](Handler& bare, Callback<> destroy) {
    // The inner lambda runs when the animation ends, perhaps after this function has returned, so
    // it must capture by copy.
    bare.AnimateDestroy(nearEnd, {this, [onComplete, destroy] {
                                    onComplete();
                                    destroy();
                                  }});
  });
}

// Counts the two callbacks separately: with three positions, `nearEnd` runs after the third piece
// reports it, whether or not any piece has disappeared. This works because covered and empty
// squares report both too.
void Drops::RemoveDropCandys(std::span<const SquarePos> positions, Callback<> nearEnd, Callback<> onComplete) {
  const Callback<> nearlyGone = AfterAll(int(positions.size()), std::move(nearEnd));
  const Callback<> gone = AfterAll(int(positions.size()), std::move(onComplete));
  for (const SquarePos position : positions) RemoveDropCandy(position, nearlyGone, gone, true);
}

// If the square has no handler, `onStartTween` is not called, but the other two callbacks are.
// Callers must not wait for the tween alone.
void Drops::DestroyPinkFruit(SquarePos position, Callback<> nearEnd, Callback<GameObject&> onStartTween,
                             Callback<> onComplete) {
  RemoveByEffect(position, {.hitsAround = false}, nearEnd, onComplete, [&](Handler& handler, Callback<> gone) {
    handler.AnimatePinkFruitDestroy(nearEnd, onStartTween, gone);
  });
}

// Uses the default removal, so an animated piece still lies on its square while its neighbours are
// hit, unlike after a blast.
void Drops::DestroyDropByPowerBoost(SquarePos position, Callback<> nearEnd, Callback<> onComplete) {
  RemoveByEffect(position, {}, nearEnd, onComplete,
                 [&](Handler& handler, Callback<> gone) { handler.AnimatePowerUpDestroy(nearEnd, gone); });
}

void Drops::DestroyDropByMultiColorBooster(SquarePos position, Callback<> nearEnd, Callback<> onComplete) {
  RemoveByEffect(position, {}, nearEnd, onComplete,
                 [&](Handler& handler, Callback<> gone) { handler.AnimateMultiColorBoosterDestroy(nearEnd, gone); });
}

void Drops::DestroyDropByRocket(MyBoardItemSquareModel& squareModelToRemove, int diffCol, int diffRow,
                                Callback<> nearEnd, Callback<> onComplete) {
  const DropItemType type = DropTypeAt(squareModelToRemove.pos);
  // Balloons and boomerangs are looked up as one target whatever their colour: a red balloon asks
  // for Balloon, while a red candy asks for its own kind.
  const bool isWanted = CheckBalloonAt(type)     ? IsWantedByGoal(Match3TargetItemEnum::Balloon)
                        : CheckBoomerangAt(type) ? IsWantedByGoal(Match3TargetItemEnum::Boomerang)
                                                 : IsWantedByGoal(type);
  RemoveByBlast(squareModelToRemove.pos, isWanted, nearEnd, onComplete,
                [&](DropCandyItemController& drop, Callback<> gone) {
                  drop.AnimateRocketDestroy(diffCol, diffRow, nearEnd, gone);
                });
}

void Drops::DestroyDropCandyByBomb(int stage, SquarePos bombPosition, SquarePos position, Callback<> nearEnd,
                                   Callback<> onComplete) {
  // The goal is asked while the piece still lies on the square. `stage` and `bombPosition` only
  // shape the animation.
  RemoveByBlast(position, IsWantedByGoal(DropTypeAt(position)), nearEnd, onComplete,
                [&](DropCandyItemController& drop, Callback<> gone) {
                  drop.AnimateBombStagesDestroy(stage, true, bombPosition, position, nearEnd, gone);
                });
}

void Drops::DestroyDropByMultiColorBoosterMultiColorBooster(SquarePos comboPosition, SquarePos position,
                                                            Callback<> nearEnd, Callback<> onComplete) {
  RemoveByBlast(position, IsWantedByGoal(DropTypeAt(position)), nearEnd, onComplete,
                [&](DropCandyItemController& drop, Callback<> gone) {
                  drop.AnimateMultiColorBoosterDestroy(comboPosition, position, nearEnd, gone);
                });
}

void DropCandyItemManager::Tap(SquarePos position) {
  DropCandyItemController* const piece = DropCandyItemContainerController::Instance->GetDropController(position);
  // The piece is tested first, so the square is only read where a piece object exists.
  if (piece && !position.squareItemModel()->HasObstacleItem()) piece->OnMouseDown();
}
