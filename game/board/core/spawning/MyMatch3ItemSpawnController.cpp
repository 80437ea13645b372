/*
 * Creates items on the square above a spawn square or portal exit and lets gravity bring them
 * down. SpawnerAddRemovePos is the entry: it either sends a waiting item through a portal or
 * starts a routine that repeats SpawnAt until it fails. SpawnAt chooses an item from the limits,
 * the square's pattern or the level's set, and creates it. The portal maps, the generator map and
 * the running routines are keyed by position and last until Clear, which has to run before Init
 * prepares another level.
 */
#include "game/board/core/spawning/MyMatch3ItemSpawnController.h"

#include "engine/objects/Template.h"
#include "game/board/blocks/portals/MyCandyPortalController.h"
#include "game/board/core/gravity/Match3BoardGravityController.h"
#include "game/board/core/hits/Walls.h"
#include "game/board/core/kinds/CandyDropItemTypeExtensions.h"
#include "game/board/core/kinds/ObstacleItemType.h"
#include "game/board/core/level/BoardRoles.h"
#include "game/board/core/log/Match3LogManager.h"
#include "game/board/core/moves/Match3LimitsDataManager.h"
#include "game/board/core/spawning/Match3SpawnGeneratHandler.h"
#include "game/board/core/squares/CandySpawnPatternModel.h"
#include "game/board/core/squares/MyBoardManager.h"
#include "game/board/pieces/DropCandyItemContainerController.h"
#include "game/board/pieces/DropCandyItemContainerHandler.h"
#include "game/board/pieces/drops/DropCandyItemManager.h"
#include "game/board/pieces/obstacles/BoardCandyObstacleItemHandler.h"
#include "game/core/pool/GarbageBoy.h"

REGISTER(MyMatch3ItemSpawnController);

namespace {

using Spawners = MyMatch3ItemSpawnController;

// How many keys of the fall curve belong to one row of the board.
constexpr int kKeysPerRow = 4;

MyBoardManager& Board() { return *MyBoardManager::Instance; }

DropCandyItemContainerController& Containers() { return *DropCandyItemContainerController::Instance; }

bool Fall(SquarePos position) { return Match3BoardGravityController::Instance->FindSquareGravity(position); }

bool IsFree(SquarePos position) {
  // The model is null for a position without a square, which counts as not free.
  const MyBoardItemSquareModel* const square = position.squareItemModel();
  return square && square->IsEmpty() && !Board().IsLocked(position);
}

bool IsGenerator(const MyBoardItemSquareModel& square) {
  return square.spawnPatternType && square.spawnPatternType->isGenerator;
}

template <class Kind>
bool AllowsOneMore(Kind kind) {
  // Both the board's and the level's limit must leave room. Without a limits manager nothing is
  // limited.
  const auto limits = Match3LimitsDataManager::Instance;
  return !limits || (limits->CheckBoardLimit(kind) && limits->CheckLevelLimit(kind));
}

// Takes one off the level's count. An item that leaves a portal is created again at the exit, but isn't new to the
// level.
template <class Kind>
void RemoveFromLevelCount(Kind kind) {
  if (const auto limits = Match3LimitsDataManager::Instance) limits->DeleteFromLevelCounter(kind);
}

template <class Part>
Part* PlaceFixture(const TemplatePtr& source, SquarePos position, GameObject* root) {
  // Without a template nothing is created and the result is null, which the callers have to
  // accept.
  GameObject* const object =
      source ? GarbageBoy::SpawnThis(source, Board().SquarePositionToRealGlobalPosition(position), 0, root) : nullptr;
  return object ? object->Get<Part>() : nullptr;
}

void Discard(const Component* fixture) {
  // A portal end is stored even if it has no controller, so null is expected here.
  if (fixture) fixture->Object().Destroy();
}

}  // namespace

void Spawners::Describe(Description<Spawners>& type) {
  type.Field("spawningDelay", &Spawners::spawningDelay)
      .Field("TemplateOfGenerator", &Spawners::TemplateOfGenerator)
      .Field("TransformRootOfGenerator", &Spawners::TransformRootOfGenerator)
      .Field("CandyportalTemplate", &Spawners::CandyportalTemplate)
      .Field("CandyportalTransformRoot", &Spawners::CandyportalTransformRoot);
}

void Spawners::Init(CandyLevelModelData& level) {
  // Locks left over from the previous level would keep the new spawners off.
  holds.Clear();
  // Only a reference is kept, and DrawDrop reads through it later, so the level must outlive its
  // use here.
  currentLevel = &level;
  CandyspawningPoints.clear();
  dropTypeLimitMapHash.clear();
  for (const MyCandyPortalModel& portal : level.candyPortalModel) CreatePortal(portal);
  for (const MyBoardItemSquareModel& square : level.squaresModel) {
    if (!square.isSpawnZone) continue;
    CandyspawningPoints.push_back(square.pos);
    if (IsGenerator(square)) CreateGeneratorNow(square);
    // A spawn square without a pattern draws from the level's set, whose kinds are added below.
    if (!square.spawnPatternType) continue;
    for (const auto& item : square.spawnPatternType->patternItems) dropTypeLimitMapHash.insert(item.dropItemType);
  }
  const DropCandyItemSetModel& set = level.dropCandyItemSetModel;
  for (size_t i = 0; i < set.dropItemTypes.size(); ++i) {
    // A kind with a chance of 0 is never drawn from the set, so it counts as makeable only if some
    // spawn square's pattern lists it.
    if (set.dropPosibilities[i] > 0) dropTypeLimitMapHash.insert(set.dropItemTypes[i]);
  }
}

void Spawners::Clear() {
  OtherAdditionalCandyDropMode = false;
  StopSpawnRoutines();
  for (const auto& [position, end] : std::exchange(Match3GameplayPortalInDict, {})) Discard(end.controller);
  for (const auto& [position, end] : std::exchange(Match3GameplayPortalOutDict, {})) Discard(end.controller);
  for (const auto& [position, generator] : std::exchange(Match3GamplaygeneratorObjects, {})) Discard(generator);
}

void Spawners::StopSpawnRoutines() {
  for (const auto& [position, routine] : std::exchange(CandyspawnRoutines, {})) routine.Stop();
}

Lock Spawners::TurnOffAllSpawners(Owner owner) {
  // SpawnAt doesn't look at the locks, so a routine that is already running has to be stopped
  // here.
  StopSpawnRoutines();
  return holds.Take("Spawners", owner);
}

void Spawners::TurnOnAllSpawners() {
  // The locks are counted: if two owners hold one and the first lets go, this call still returns.
  // The call after the last release restarts the spawners.
  if (TurnOffCandySpawn()) return;
  for (const SquarePos position : CandyspawningPoints) SpawnerAddRemovePos(position);
}

bool Spawners::IsLimited_Drop(DropItemType dropType) const {
  const auto state = PlayState();
  // Without a play state the level counts as not yet complete.
  return !dropTypeLimitMapHash.contains(dropType) && !(state && state->IsComplete());
}

bool Spawners::IsPositionIsSpawnPoint(SquarePos pos) const {
  const MyBoardItemSquareModel* const square = pos.squareItemModel();
  if (!square || (!square->isSpawnZone && !IsMatch3PortalOutPoint(pos))) return false;
  // Items come in from the square above, so walls on that edge can rule the square out.
  if (Walls::BothBetween(pos, pos + SquarePos::Up)) return false;
  if (square->isSpawnZone) return true;
  const MyBoardItemSquareModel& entrance = *GetMatch3PortalInPointOf(pos).squareItemModel();
  // An empty entrance still counts, because an item may arrive there later. One that holds an item
  // that can't move doesn't.
  return entrance.IsEmpty() || entrance.CanMoveItem();
}

void Spawners::SpawnerAddRemovePos(SquarePos position) {
  if (TurnOffCandySpawn() || !IsPositionIsSpawnPoint(position)) return;
  // The portal goes first: a square that is both an exit and a spawn square is filled through the
  // portal only.
  if (IsMatch3PortalOutPoint(position)) {
    Activate_Portal(GetMatch3PortalInPointOf(position));
  } else if (!CandyspawnRoutines[position].IsRunning()) {
    CandyspawnRoutines[position] = Run(SpawnRoutine(position));
  }
}

// The first attempt comes before any delay. With a delay of 0.175 seconds the next ones follow
// after about 0.175 and 0.35 seconds. The first failure ends the routine, and SpawnerAddRemovePos
// has to start it again.
Routine Spawners::SpawnRoutine(SquarePos position) {
  while (SpawnAt(position)) co_await Seconds(spawningDelay);
}

bool Spawners::SpawnAt(SquarePos position) {
  // The square above isn't checked for null further down, so every playable spawn square needs
  // one.
  if (!IsFree(position) || !position.squareItemModel()->IsPlayable()) return false;
  // The last item is still above the square and hasn't fallen yet.
  const SquarePos above = position + SquarePos::Up;
  // If the waiting item starts to fall, true keeps the routine going for another try after the
  // delay. If it is stuck, false ends the routine. Nothing new is made in either case.
  if (!above.squareItemModel()->IsEmpty()) return Fall(above);

  const MyBoardItemSquareModel& square = *position.squareItemModel();
  const auto [drop, obstacle] = ChooseItem(square.spawnPatternType.get());
  // The span points to the local `obstacle` and is valid only during this call. For None it has
  // length 0, so no obstacle is created.
  const std::span<const ObstacleItemType> obstacles(&obstacle, obstacle == ObstacleItemType::None ? 0 : 1);
  CreateContainerForSpawn(position, IsGenerator(square), drop, obstacles);
  const auto generator = Match3GamplaygeneratorObjects.find(position);
  if (generator != Match3GamplaygeneratorObjects.end()) generator->second->AnimateDropSpawn(drop, obstacles);
  return true;
}

DropItemType Spawners::DrawDrop() const {
  return currentLevel->dropCandyItemSetModel.GetRandomDropType(OtherAdditionalCandyDropMode);
}

CandySpawnPatternItem Spawners::ChooseItem(CandySpawnPatternModel* pattern) const {
  // The sources are tried in order: the plain draw, the immediate items, then the pattern. PopItem
  // is reached only in the last case, so an immediate item doesn't use up a place in the pattern.
  if (OtherAdditionalCandyDropMode || !pattern) return {DrawDrop()};
  const auto limits = Match3LimitsDataManager::Instance;
  if (limits && pattern->isImmediateSpawnAvailable) {
    const DropItemType drop = limits->GetImmediateDropType();
    if (drop != DropItemType::None) return {drop};
    const ObstacleItemType obstacle = limits->GetImmediateObstacleType();
    if (obstacle != ObstacleItemType::None) return {DropItemType::None, obstacle};
  }
  return WithinLimits(pattern->PopItem());
}

CandySpawnPatternItem Spawners::WithinLimits(CandySpawnPatternItem item) const {
  const bool hasObstacle = item.obstacleItemType != ObstacleItemType::None;
  // An obstacle that has reached its limit discards the whole item, including its piece: a
  // power-up inside such an obstacle becomes one drawn candy without an obstacle.
  if (hasObstacle && !AllowsOneMore(item.obstacleItemType)) return {DrawDrop()};
  if (item.dropItemType == DropItemType::None) return item;
  // A piece at its limit is replaced but keeps its obstacle. This also settles the random colour
  // that PopItem returns for an empty list. The drawn piece isn't checked against the limits
  // again.
  if (item.dropItemType == DropItemType::RandomDropColor || !AllowsOneMore(item.dropItemType)) {
    item.dropItemType = DrawDrop();
  }
  return item;
}

void Spawners::CreateContainerForSpawn(SquarePos Pos, bool isGenerator, DropItemType dropItemType,
                                       std::span<const ObstacleItemType> obstacleItemTypes) {
  const SquarePos above = Pos + SquarePos::Up;
  const bool isPowerUp = CandyDropItemTypeExtensions::IsPowerUp(dropItemType);
  // A piece that is neither a power-up nor bound for an exit can still become special through one
  // of its obstacles below.
  bool isSpecial = isPowerUp || DropCandyItemManager::LeavesAtExit(dropItemType);
  if (const auto obstacles = BoardCandyObstacleItemHandler::Instance; obstacles && !obstacleItemTypes.empty()) {
    for (const ObstacleItemType type : obstacleItemTypes) {
      obstacles->CreateObstacleItemModel(*above.squareItemModel(), type);
      isSpecial |= obstacles->IsGeneratorType(type);
    }
    // The objects are built from the models, so this comes after the loop has created all of them.
    obstacles->CreateObstacleObjectsFromModel(above);
  }
  DropCandyItemManager::Instance->CreateDropCandy(above, dropItemType, false);
  if (isPowerUp && Match3LogManager::Instance) Match3LogManager::Instance->SaveCreatedPowerUp();
  // The container is looked up only now, after the obstacles and the piece have been put on the
  // square.
  if (auto* const handler = Containers().GetContainerController(above)) {
    handler->AnimateItemSpawn(isGenerator, isSpecial);
  }
  // Gravity comes last, when the item is complete and its spawn animation has been set.
  Fall(above);
}

void Spawners::CreateGeneratorNow(const MyBoardItemSquareModel& square) {
  auto* const generator =
      PlaceFixture<Match3SpawnGeneratHandler>(TemplateOfGenerator, square.pos, TransformRootOfGenerator);
  // Without an entry in the map, SpawnAt still makes items here but plays no generator animation.
  if (!generator) return;
  generator->SetSpawnPattern(*square.spawnPatternType);
  Match3GamplaygeneratorObjects[square.pos] = generator;
}

void Spawners::CreatePortal(const MyCandyPortalModel& portalModel) {
  // Each portal is entered twice, by entrance and by exit, since lookups go both ways. Both
  // entries must be made together: Activate_Portal reads the two maps with at(), which throws for
  // a missing end.
  Match3GameplayPortalInDict[portalModel.inPosition] = {portalModel.outPosition, CreatePortalEnd(portalModel, true)};
  Match3GameplayPortalOutDict[portalModel.outPosition] = {portalModel.inPosition, CreatePortalEnd(portalModel, false)};
}

MyCandyPortalController* Spawners::CreatePortalEnd(const MyCandyPortalModel& portalModel, bool isIn) {
  const SquarePos position = isIn ? portalModel.inPosition : portalModel.outPosition;
  auto* const end = PlaceFixture<MyCandyPortalController>(CandyportalTemplate, position, CandyportalTransformRoot);
  if (end) end->SetModel(portalModel, isIn);
  return end;
}

bool Spawners::CanPassMatch3Portal(SquarePos entrance) const {
  const SquarePos exit = GetPortalOutPointOf(entrance);
  const SquarePos aboveExit = exit + SquarePos::Up;
  if (Walls::AnyBetween(entrance, entrance + SquarePos::Down) || Walls::AnyBetween(exit, aboveExit)) return false;
  // Both squares at the exit must be free, because the item is created on the upper one and falls
  // into the lower one. `entrance` must be a portal's entrance, or the lookup above throws.
  return entrance.squareItemModel()->CanMoveItem() && !Board().IsLocked(entrance) && IsFree(exit) && IsFree(aboveExit);
}

bool Spawners::Activate_Portal(SquarePos entrance) {
  DropCandyItemContainerHandler* const entering = Containers().GetContainerController(entrance);
  if (!entering || !CanPassMatch3Portal(entrance)) return false;
  // This shared pointer keeps the contents alive after the container is taken off the square; the
  // copy at the exit is made from them.
  const ContainerModelPtr content = entrance.squareItemModel()->container;
  entering->AnimateItemPortalIn();
  // The old container slides down out of the entrance. It is destroyed by its guid, because by
  // then the square no longer refers to it and may hold another item.
  entering->AnimateTo({entrance, entrance + SquarePos::Down}, {this, [entrance] { Fall(entrance); }},
                      {this, [guid = content->guid] { Containers().DestroyContainerOf(guid); }}, nullptr);
  Containers().RemoveContainerAt(entrance.squareItemModel());

  const SquarePos exit = GetPortalOutPointOf(entrance);
  const SquarePos aboveExit = exit + SquarePos::Up;
  CreateContainerForPortalOut(aboveExit, *content);
  if (DropCandyItemContainerHandler* const leaving = Containers().GetContainerController(aboveExit)) {
    // The new item starts one row above the exit, so its place on the fall curve is set back by
    // one row: 12 becomes 8. It thus continues the fall instead of starting afresh.
    leaving->lastCurveIndex = entering->lastCurveIndex - kKeysPerRow;
    leaving->AnimateItemPortalOut();
  }
  Fall(aboveExit);
  if (const auto in = Match3GameplayPortalInDict.at(entrance).controller) in->PlayInAction();
  if (const auto out = Match3GameplayPortalOutDict.at(exit).controller) out->PlayOutAction();
  return true;
}

void Spawners::CreateContainerForPortalOut(SquarePos Pos, const DropCandyItemContainerModel& ItemContainerModel) {
  if (const DropModelPtr& drop = ItemContainerModel.dropItemModel) {
    DropCandyItemManager::Instance->CreateDropCandy(Pos, drop->type, false);
    // Creating the piece again would otherwise count it twice: a level count of 5 would leave the
    // portal as 6.
    RemoveFromLevelCount(drop->type);
  }
  const auto obstacles = BoardCandyObstacleItemHandler::Instance;
  if (!obstacles || !ItemContainerModel.HasObstacleItem()) return;
  for (const ObstacleModelPtr& obstacle : ItemContainerModel.obstaclesItemModel) {
    // A static obstacle isn't created again at the exit, and its count stays untouched.
    if (obstacle->isStaticObstacle) continue;
    obstacles->CreateObstacleItemModel(*Pos.squareItemModel(), obstacle->type);
    RemoveFromLevelCount(obstacle->type);
  }
  obstacles->CreateObstacleObjectsFromModel(Pos);
}
