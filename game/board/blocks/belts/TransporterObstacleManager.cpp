/*
 * Builds the belts of a level and moves them after the player's moves. Segments and portals are
 * recorded first; Init then pairs the portals, links the segments, groups them into belts and
 * draws them. RegisterMove counts a move and starts a single routine, which waits for the pieces
 * to rest and takes one step for each counted move. During a step, tweens only slide the pieces'
 * objects; the squares exchange their containers when the step's tween ends.
 */
#include "game/board/blocks/belts/TransporterObstacleManager.h"

#include <algorithm>
#include <set>

#include "engine/motion/Tween.h"
#include "engine/objects/Description.h"
#include "engine/objects/GameObject.h"
#include "engine/objects/Template.h"
#include "game/board/blocks/belts/TransporterObstacleBordersView.h"
#include "game/board/blocks/portals/MyCandyPortalController.h"
#include "game/board/core/animation/BoardAnimationTrackMaster.h"
#include "game/board/core/goals/Match3MyTargetItemManager.h"
#include "game/board/core/gravity/Match3BoardGravityController.h"
#include "game/board/core/hints/GameplayCandyHintsManager.h"
#include "game/board/core/level/BoardRoles.h"
#include "game/board/core/matching/Match3BoardTemplatesManager.h"
#include "game/board/core/spawning/MyMatch3ItemSpawnController.h"
#include "game/board/core/squares/MyBoardManager.h"
#include "game/board/pieces/DropCandyItemContainerController.h"
#include "game/board/pieces/DropCandyItemContainerHandler.h"
#include "game/board/pieces/DropCandyItemContainerView.h"
#include "game/board/pieces/obstacles/BoardCandyObstacleItemHandler.h"
#include "game/core/pool/GarbageBoy.h"
#include "game/core/services/DebugClass.h"

REGISTER(TransporterObstacleManager);

namespace {

constexpr ObstacleItemType kLetterBoxes[] = {ObstacleItemType::LetterBoxCandy1, ObstacleItemType::LetterBoxCandy2,
                                             ObstacleItemType::LetterBoxCandy3};

// Already true while the last pieces that the goals need are still flying to them.
bool IsLevelComplete() {
  return PlayState()->IsComplete() || Match3MyTargetItemManager::Instance->AreTargetsCompleteWithIntCommitPairs();
}

Vec2 PointOf(SquarePos position) { return MyBoardManager::Instance->SquarePositionToRealGlobalPosition(position); }

// Whether all pieces on the board lie still. Pieces that fly to the goals do not matter. The pieces that fell last may
// still form a match; WaitForPiecesToRest checks that afterwards.
bool ArePiecesAtRest() {
  // Falls and flights to the goals leave the answer open; any other animation means no. The
  // squares then decide: a single unstable or locked one is enough for a no, while a flight alone
  // holds nothing up.
  const BoardAnimationTrackMaster& animations = *BoardAnimationTrackMaster::Instance;
  if (!animations.IsAnyPlaying()) return true;
  if (animations.IsAnyPlayingBut({Match3BoardGravityController::kFall, Match3MyTargetItemManager::kFlight}))
    return false;
  for (const MyBoardItemSquareModel& square : *MyBoardManager::Instance) {
    if (!square.IsStable() || MyBoardManager::Instance->IsLocked(square.pos)) return false;
  }
  return true;
}

Routine WaitForPiecesToRest() {
  // Gravity or a match found by CheckAll may set new animations going. The board is then no longer
  // at rest and the loop waits again, so the routine ends only when a check has left the board
  // still.
  do {
    co_await Until(ArePiecesAtRest);
    Match3BoardGravityController::Instance->ActivateGravity();
    Match3BoardTemplatesManager::Instance->CheckAll();
  } while (!ArePiecesAtRest());
}

}  // namespace

void TransporterObstacleManager::Describe(Description<TransporterObstacleManager>& type) {
  using Self = TransporterObstacleManager;
  type.Field("portalTemplate", &Self::portalTemplate)
      .Field("TransporterObstacleBordersController", &Self::TransporterObstacleBordersController)
      .Field("TransporterObstacleArrowsController", &Self::TransporterObstacleArrowsController)
      .Field("isAllowedToMove", &Self::isAllowedToMove)
      .Field("disableInputDuringMove", &Self::disableInputDuringMove)
      .Field("onlyAllowOneMoveAtTime", &Self::onlyAllowOneMoveAtTime)
      .Field("transporterObstacleMoveDuration", &Self::transporterObstacleMoveDuration)
      .Field("transporterObstaclePortalMoveDuration", &Self::transporterObstaclePortalMoveDuration)
      .Field("transporterObstaclePortalScaleDuration", &Self::transporterObstaclePortalScaleDuration)
      .Field("transporterObstaclePortalScaleAmount", &Self::transporterObstaclePortalScaleAmount);
}

void TransporterObstacleManager::CreateTransporterObstacleModel(MyBoardItemSquareModel& square,
                                                                ObstacleItemType obstacleType) {
  // The first segment recorded for a square wins; a second one is ignored. A std::map never moves
  // its elements, so the pointer in recordedSegments stays valid while others are added.
  const auto [entry, isNew] =
      transporterObstacles.emplace(square.pos, TransporterObstacleModel{.type = obstacleType, .position = square.pos});
  if (isNew) recordedSegments.push_back(&entry->second);
}

void TransporterObstacleManager::CreateTransporterObstaclePortalModel(SquarePos position, int index) {
  const auto [entry, isNew] =
      transporterObstaclePortals.emplace(position, TransporterObstaclePortalModel{index, position});
  if (isNew) transporterObstaclePortalsByIndex[index].push_back(&entry->second);
}

TransporterObstacleModel* TransporterObstacleManager::GetTransporterObstacleModel(SquarePos position) {
  const auto found = transporterObstacles.find(position);
  return found == transporterObstacles.end() ? nullptr : &found->second;
}

TransporterObstaclePortalModel* TransporterObstacleManager::GetTransporterObstaclePortalModel(SquarePos position) {
  const auto found = transporterObstaclePortals.find(position);
  return found == transporterObstaclePortals.end() ? nullptr : &found->second;
}

std::span<TransporterObstaclePortalModel* const> TransporterObstacleManager::GetTransporterObstaclePortalModels(
    int index) const {
  const auto found = transporterObstaclePortalsByIndex.find(index);
  if (found == transporterObstaclePortalsByIndex.end()) return {};
  return found->second;
}

MyCandyPortalController* TransporterObstacleManager::PortalObjectAt(SquarePos position) const {
  const auto found = transporterObstaclePortalControllers.find(position);
  return found == transporterObstaclePortalControllers.end() ? nullptr : found->second.Get();
}

std::string TransporterObstacleManager::StatusOf(const SquarePos& square) const {
  const auto found = transporterObstacles.find(square);
  return found == transporterObstacles.end() ? "" : std::string(EnumName(found->second.type));
}

void TransporterObstacleManager::Init(CandyLevelModelData& /*levelModel*/) {
  // The order matters: InitLink reads the partner of a portal, BeltOf follows the links, and a
  // tile's look depends on them too.
  PairPortals();
  for (TransporterObstacleModel* const segment : recordedSegments) segment->InitLink(*this);
  FormBelts();
  for (const TransporterObstacleModel* const segment : recordedSegments) {
    TransporterObstacleBordersController->UpdateBordersAt(segment->position);
    if (transporterObstaclePortals.contains(segment->position)) CreatePortalObject(*segment);
    // One letter box on a belt square holds all belts of the level. Clear sets the flag back.
    if (segment->position.squareItemModel()->HasAnyObstacleItemType(kLetterBoxes)) isAllowedToMove = false;
  }
}

void TransporterObstacleManager::PairPortals() {
  for (const auto& [index, portals] : transporterObstaclePortalsByIndex) {
    // With two portals, the first pass skips the front one and the second links both ways. A
    // single portal keeps a null partner, so a belt that enters it has no next segment there and
    // stays open.
    for (TransporterObstaclePortalModel* const portal : portals) {
      if (!HasTransporterObstacle(portal->position))
        DebugClass::DebugErrorMessage("Not Found TransporterObstacle at ", portal->position, " , pls check");
      if (portal == portals.front()) continue;
      portal->linkedTransporterObstaclePortal = portals.front();
      portals.front()->linkedTransporterObstaclePortal = portal;
    }
  }
}

void TransporterObstacleManager::FormBelts() {
  std::set<const TransporterObstacleModel*> grouped;
  for (TransporterObstacleModel* const segment : recordedSegments) {
    if (grouped.contains(segment)) continue;
    const Belt& belt = transporterObstacleGroups.emplace_back(BeltOf(*segment));
    grouped.insert(belt.segments.begin(), belt.segments.end());
    if (!belt.isClosed)
      DebugClass::DebugErrorMessage("The belt at ", segment->position, " is not closed and will not move");
  }
}

TransporterObstacleManager::Belt TransporterObstacleManager::BeltOf(TransporterObstacleModel& first) {
  Belt belt;
  // Follows one kind of link until it ends or reaches a segment that is already in the belt. The
  // second condition ends the walk around a loop.
  const auto follow = [&](TransporterObstacleModel* segment, auto link) {
    for (; segment && std::ranges::count(belt.segments, segment) == 0; segment = segment->*link)
      belt.segments.push_back(segment);
  };
  follow(&first, &TransporterObstacleModel::next);
  // If A leads to B, B to C and C to A, the walk from A stores A, B, C, and the `next` of C is A:
  // closed. For an open belt, the segments before `first` are added too, so that they do not count
  // as a belt of their own.
  belt.isClosed = belt.segments.back()->next == &first;
  if (!belt.isClosed) follow(first.previous, &TransporterObstacleModel::previous);
  return belt;
}

void TransporterObstacleManager::CreatePortalObject(const TransporterObstacleModel& segment) {
  const float turn = segment.Direction().Angle() - SquarePos::Up.Angle();
  GameObject* const object =
      GarbageBoy::SpawnThis(portalTemplate, PointOf(segment.position), turn,
                            MyMatch3ItemSpawnController::Instance->CandyportalTransformRoot.Get());
  if (!object) return;
  MyCandyPortalModel model;
  if (segment.isTransporterEnter) model.inPosition = segment.position;
  if (segment.isTransporterOut) model.outPosition = segment.position;
  MyCandyPortalController* const portal = object->Get<MyCandyPortalController>();
  portal->SetModel(model, !segment.isTransporterEnter);
  transporterObstaclePortalControllers[segment.position] = portal;
}

void TransporterObstacleManager::RegisterMove() {
  if (transporterObstacles.empty()) return;
  if (!isAllowedToMove) return DebugClass::DebugNormalMessage("The belts do not move in this level");
  if (IsLevelComplete()) return DebugClass::DebugNormalMessage("The belts stand: the level is won");
  // Without this limit, moves made during a step add up, and the routine that already runs takes
  // them in turn: a count of 3 leads to three steps.
  if (onlyAllowOneMoveAtTime && pendingMoveCount > 0) return DebugClass::DebugNormalMessage("A belt step is pending");
  ++pendingMoveCount;
  if (isWaiting) return;
  isWaiting = true;
  if (disableInputDuringMove) PlayState()->LockUserInterActionActions("Belts", this);
  Run(_WaitForFallThenMove());
}

Routine TransporterObstacleManager::_WaitForFallThenMove() {
  // Wait a frame, since the move may be counted before its first animation has begun. Otherwise the board would seem to
  // lie still.
  co_await NextFrame();
  // The count goes down only after the step, so the belts count as waiting until it has ended.
  // Winning the level drops the steps that are left, hence the reset after the loop.
  for (; pendingMoveCount > 0; --pendingMoveCount) {
    co_await WaitForPiecesToRest();
    if (IsLevelComplete()) break;
    co_await Step();
  }
  pendingMoveCount = 0;
  isWaiting = false;
  if (disableInputDuringMove) PlayState()->UnlockUserInterActions("Belts");
}

Routine TransporterObstacleManager::Step() {
  // The spawners stay off while the belts run. If no belt can move, the number of running groups
  // stays 0 and the wait ends. The exit points are searched once the containers have moved on.
  Lock spawners = MyMatch3ItemSpawnController::Instance->TurnOffAllSpawners(this);
  MoveAllGroups();
  co_await Until([this] { return runningTransporterGroups == 0; });
  for (const TransporterObstacleModel* const segment : recordedSegments)
    Match3BoardGravityController::Instance->FindExitPoint(segment->position);
  spawners.Release();
  MyMatch3ItemSpawnController::Instance->TurnOnAllSpawners();
}

bool TransporterObstacleManager::CanMove(const Belt& belt) {
  // All pieces of a belt move at once, each into the next square, so one square that fails a check
  // holds the whole belt. Other belts are checked on their own and may still move.
  return belt.isClosed && std::ranges::all_of(belt.segments, [](const TransporterObstacleModel* segment) {
           const SquarePos position = segment->position;
           return MyBoardManager::Instance->ValidatePosition(position) &&
                  !MyBoardManager::Instance->IsLocked(position) &&
                  Match3BoardGravityController::Instance->CheckIsStable(position) &&
                  position.squareItemModel()->CanMoveItemTransporterObstacleItem();
         });
}

void TransporterObstacleManager::MoveAllGroups() {
  for (int group = 0; group < std::ssize(transporterObstacleGroups); ++group) {
    if (!CanMove(transporterObstacleGroups[group])) continue;
    // The first belt to start turns gravity off and the last to finish turns it on. With two belts
    // the number rises to 2; the first end leaves 1 and returns, the second leaves 0 and releases
    // the lock.
    if (++runningTransporterGroups == 1) gravityLock = Match3BoardGravityController::Instance->DeActiveGravity(this);
    const auto onComplete = [this] {
      if (--runningTransporterGroups > 0) return;
      gravityLock.Release();
      Match3BoardGravityController::Instance->ActivateGravity();
    };
    MoveTransporterObstacleGroup(group, {this, onComplete});
  }
}

void TransporterObstacleManager::MoveTransporterObstacleGroup(int group, Callback<> onComplete) {
  const std::string label = Concat("TransporterObstacleMove", group);
  const Tween step = Tween::Sequence(this).Interval(transporterObstacleMoveDuration);
  GameplayCandyHintsManager::Instance->DeActivateHints();
  for (const TransporterObstacleModel* const segment : transporterObstacleGroups[group].segments) {
    MyBoardManager::Instance->LockSquare(segment->position, label, this);
    Carry(*segment, step);
    TransporterObstacleBordersController->PlayArrowAnimationAt(segment->position);
  }
  // The containers shift while the squares are still locked. The match check follows the
  // unlocking, so it finds the new contents on free squares. onComplete comes last, so gravity
  // returns only after the check. The group index stays valid, since the list changes only in Init
  // and Clear.
  step.OnComplete([this, group, label, onComplete] {
    const Belt& belt = transporterObstacleGroups[group];
    ShiftContents(belt);
    GameplayCandyHintsManager::Instance->ActivateHints();
    for (const TransporterObstacleModel* const segment : belt.segments)
      MyBoardManager::Instance->UnlockSquare(segment->position, label);
    Match3BoardTemplatesManager::Instance->CheckAll();
    onComplete();
  });
}

void TransporterObstacleManager::Carry(const TransporterObstacleModel& segment, const Tween& step) const {
  const auto* const handler = DropCandyItemContainerController::Instance->GetContainerController(segment.position);
  if (!handler) return;
  GameObject* const item = &handler->Object();
  // `next` is not null here, because only closed belts move.
  const Vec2 target = PointOf(segment.next->position);
  const Ref<MyCandyPortalController> entrance = segment.isTransporterEnter ? PortalObjectAt(segment.position) : nullptr;
  const Ref<MyCandyPortalController> exit = PortalObjectAt(segment.next->position);
  if (!entrance || !exit) {
    step.Insert(0, Tween::Move(item, target, transporterObstacleMoveDuration).SetEase(Ease::InOutSine));
    return;
  }
  // This trip is a sequence of its own, which `step` does not wait for, so it must not last longer
  // than the step. With the default values the piece shrinks to 0.4 in 0.16 s, jumps to the other
  // portal and grows back in another 0.16 s: 0.32 s within a step of 0.33 s.
  const float moveSeconds = transporterObstaclePortalMoveDuration / 2;
  entrance->PlayInAction();
  Tween::Sequence(item)
      .Append(Tween::Move(item, entrance->candyPortalIn->Position(), moveSeconds).SetEase(Ease::InSine))
      .Join(Tween::Scale(item, transporterObstaclePortalScaleAmount, transporterObstaclePortalScaleDuration)
                .SetEase(Ease::InSine))
      .Call([item, exit] {
        item->SetPosition(exit->candyPortalOut->Position());
        exit->PlayOutAction();
      })
      .Append(Tween::Move(item, target, moveSeconds).SetEase(Ease::OutSine))
      .Join(Tween::Scale(item, 1, transporterObstaclePortalScaleDuration));
}

void TransporterObstacleManager::ShiftContents(const Belt& belt) {
  // Each swap puts the arriving container into a square and takes out the one to pass on. If A, B,
  // C hold a, b, c, `arriving` starts as c; then A gets c, B gets a and C gets b.
  ContainerModelPtr arriving = belt.segments.back()->position.squareItemModel()->container;
  for (const TransporterObstacleModel* const segment : belt.segments) {
    std::swap(segment->position.squareItemModel()->container, arriving);
    auto* const handler = DropCandyItemContainerController::Instance->GetContainerController(segment->position);
    if (!handler) continue;
    handler->Object().SetPosition(PointOf(segment->position));
    handler->containerItemView->UpdateItemSortingOrders(segment->position);
  }
  // This needs a loop of its own, so that the handler is called only when all squares of the belt
  // hold their new contents.
  for (const TransporterObstacleModel* const segment : belt.segments)
    BoardCandyObstacleItemHandler::Instance->OnCarriedTo(segment->position);
}

void TransporterObstacleManager::Clear() {
  // The routine and the tweens stop first, so that none of them goes on to use the segments and
  // groups deleted below.
  StopAll();
  Tween::KillAll(this);
  // Init only ever sets this flag to false. Without the reset, a level with a letter box would
  // also hold the belts of the next one.
  isAllowedToMove = true;
  isWaiting = false;
  pendingMoveCount = 0;
  runningTransporterGroups = 0;
  gravityLock.Release();
  for (const auto& [position, portal] : transporterObstaclePortalControllers) {
    if (portal) GarbageBoy::DespawnThis(&portal->Object());
  }
  transporterObstaclePortalControllers.clear();
  transporterObstaclePortalsByIndex.clear();
  transporterObstaclePortals.clear();
  // The groups and recordedSegments only point into transporterObstacles, so they are emptied
  // before the map that owns the segments.
  transporterObstacleGroups.clear();
  recordedSegments.clear();
  transporterObstacles.clear();
  TransporterObstacleBordersController->Clear();
  TransporterObstacleArrowsController->Clear();
}
