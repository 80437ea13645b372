/*
 * Keeps track of the blocks on the board: it creates their models and objects, passes hits to them
 * and removes them. Each square of a block leads to the same shared model, while the controller is
 * stored under the main square alone. A model is registered first, and its object is then built
 * from it. A hit goes from the square to the model, which accepts or refuses it, and then to the
 * controller, which shows the result. At durability 0 the squares are locked until the controller
 * reports that they may be refilled.
 */
#include "game/board/blocks/SquareGroupBlockManager.h"

#include <algorithm>

#include "engine/objects/GameObject.h"
#include "engine/objects/Log.h"
#include "engine/objects/Template.h"
#include "game/board/blocks/SquareGroupBlockController.h"
#include "game/board/blocks/SquareGroupBlockModelFactory.h"
#include "game/board/blocks/kulfi/MyChocoKulfiManager.h"
#include "game/board/core/goals/Match3MyTargetItemManager.h"
#include "game/board/core/gravity/Match3BoardGravityController.h"
#include "game/board/core/kinds/Match3TargetItemEnum.h"
#include "game/board/core/kinds/ObstacleItemType.h"
#include "game/board/core/squares/MyBoardManager.h"
#include "game/board/pieces/DropCandyItemContainerController.h"
#include "game/board/pieces/DropCandyItemContainerHandler.h"
#include "game/board/pieces/obstacles/BoardCandyObstacleItemController.h"
#include "game/board/pieces/obstacles/BoardCandyObstacleItemHandler.h"
#include "game/board/pieces/obstacles/ribbon/RibbonBorderController.h"
#include "game/core/pool/GarbageBoy.h"

REGISTER(SquareGroupBlockManager);

namespace {

namespace Factory = SquareGroupBlockModelFactory;
using Manager = SquareGroupBlockManager;
using Goal = Match3TargetItemEnum;
using enum SquareGroupBlockType;

// What the manager knows about one type of block. IsTarget can only return true for types with
// `isCollected`.
struct Kind {
  SquareGroupBlockType type;
  std::string_view field;
  // A pointer to a member, so that one table serves both Describe, which exposes the templates,
  // and GetSquareGroupBlockTemplate, which reads them.
  Manager::TemplatePtr Manager::* source;
  Goal goal = Goal::None;
  bool isCollected = false;
};

// A type without an entry here has no template, so no object can be made for it, and its goal is
// `None`.
constexpr Kind kKinds[] = {
    {MilkBottlesBlock, "milkBottleBlockTemplate", &Manager::milkBottleBlockTemplate, Goal::MilkBottle, true},
    {HenBlock, "HenBlockTemplate", &Manager::HenBlockTemplate, Goal::HenBlock, true},
    {JamCupsBlock, "JamCupsBlockTemplate", &Manager::JamCupsBlockTemplate, Goal::JamCups, true},
    {CandyCollectorBlock, "candyCollectorBlockTemplate", &Manager::candyCollectorBlockTemplate},
    {StraberryPieBlock, "StraberryPieBlockTemplate", &Manager::StraberryPieBlockTemplate, Goal::StraberryPie},
    {WhiteYellowCreamMachine, "CreamMachineTemplate", &Manager::CreamMachineTemplate},
    {FlowerSeedBlock, "flowerBedBlockTemplate", &Manager::flowerBedBlockTemplate, Goal::FlowerSeed, true},
    {PurpleChocolateBlock, "PurpleChocolateBlockTemplate", &Manager::PurpleChocolateBlockTemplate,
     Goal::PurpleChocolate},
    {ChocoKulfiBlock, "ChocoKulfiBucketBlockTemplate", &Manager::ChocoKulfiBucketBlockTemplate, Goal::ChocoKulfi, true},
    {IceFreezerBlock, "IceFreezerBlockTemplate", &Manager::IceFreezerBlockTemplate},
    {WoodCutter, "WoodCutterTemplate", &Manager::WoodCutterTemplate},
    {BlueCartoon, "BlueCartoonTemplate", &Manager::BlueCartoonTemplate, Goal::BlueCartoon},
    {BigPenguin, "BigPenguinTemplate", &Manager::BigPenguinTemplate, Goal::BigPenguin},
    {PillerBalloon, "PillerBalloonTemplate", &Manager::PillerBalloonTemplate},
};

// Returns null for a type that isn't in the table. The callers turn this into no goal, no template
// or no target.
const Kind* KindOf(SquareGroupBlockType type) {
  const Kind* const kind = std::ranges::find(kKinds, type, &Kind::type);
  return kind == std::end(kKinds) ? nullptr : kind;
}

// RemoveBlock locks a square under this name and ReleaseSquares unlocks it under the same one, so
// both must get it from here.
std::string RemovalLabel(SquarePos square) { return Concat(square, " BlockRemove"); }

// Hides what lies under a block. The container is switched off and not destroyed, so that
// UncoverSquare can show it again. A square without a container object still has its ice hidden.
void CoverSquare(SquarePos square) {
  if (GameObject* const content =
          DropCandyItemContainerController::Instance->GetContainerObject(*square.squareItemModel()))
    content->SetActive(false);
  MyChocoKulfiManager::Instance->HideIce(square);
}

void UncoverSquare(SquarePos square) {
  if (auto* const content = DropCandyItemContainerController::Instance->GetContainerController(square)) {
    content->Object().SetActive(true);
    // The models of the obstacles can have changed while the object was hidden, so their views are
    // brought up to date.
    for (const auto& [model, obstacle] : content->obstacleItemControllers) obstacle->UpdateItemView();
  }
  MyChocoKulfiManager::Instance->ShowIce(square);
}

void ReleaseSquares(const std::vector<SquarePos>& squares) {
  // All squares are unlocked before gravity is looked up, so that no part of the area is still
  // closed when candies start to fall.
  for (const SquarePos square : squares) MyBoardManager::Instance->UnlockSquare(square, RemovalLabel(square));
  Match3BoardGravityController::Instance->FindSquareGravities(squares);
}

}  // namespace

void SquareGroupBlockManager::Describe(Description<SquareGroupBlockManager>& type) {
  type.Field("SquareGroupBlockTransformRoot", &Manager::SquareGroupBlockTransformRoot)
      .Field("itemTransformRoot", &Manager::itemTransformRoot);
  // The template fields come from the table, so a new entry there needs no extra line here.
  for (const Kind& kind : kKinds) type.Field(kind.field, kind.source);
}

Match3TargetItemEnum SquareGroupBlockManager::GetTargetTypeForSquareGroupBlock(SquareGroupBlockType type) {
  const Kind* const kind = KindOf(type);
  return kind ? kind->goal : Goal::None;
}

void SquareGroupBlockManager::InitLevel(CandyLevelModelData& levelModel) {
  // A null entry is logged and passed over by the called method, so it doesn't stop the rest of
  // the level.
  for (const BlockModelPtr& model : levelModel.squareGroupBlockModel) CreateSquareGroupBlockObjectFromModel(model);
}

void SquareGroupBlockManager::Clear() {
  // Goes through the children of the roots and not through the maps, because thrown items are in
  // neither map.
  for (const auto& root : {SquareGroupBlockTransformRoot, itemTransformRoot}) {
    for (GameObject* const object : root->Children()) GarbageBoy::DespawnThis(object);
  }
  SquareGroupBlockModels.clear();
  SquareGroupBlockControllers.clear();
}

std::string SquareGroupBlockManager::StatusOf(const SquarePos& square) const {
  const BlockModelPtr block = GetSquareGroupBlock(square);
  // A block is reported once, at its main square. Its other squares give an empty text, as do
  // squares without a block. A hen block with a durability of 3 gives its type's name followed by
  // ":3".
  return block && block->mainPosition == square ? Concat(EnumName(block->type), ":", block->durability) : "";
}

// Like the methods after it for other kinds of data, this only builds and registers the model. The
// object is made separately by CreateSquareGroupBlockObjectFromModel.
BlockModelPtr SquareGroupBlockManager::CreateSquareGroupBlockModel(const SquareGroupBlockData& data) {
  return Register(Factory::Create(data.SquareGroupBlockType, {data.x, data.y}, data.itemAmount, data.dropTypes,
                                  data.spawnPatternData, data.secondaryItemsAmount));
}

BlockModelPtr SquareGroupBlockManager::CreateCandyCollectorBlockModel(const CandyCollectorBlockData& data) {
  return Register(Factory::CreateCandyCollector({data.primaryX, data.primaryY}, {data.secondaryX, data.secondaryY},
                                                data.targetType, data.amount));
}

BlockModelPtr SquareGroupBlockManager::CreateChocolateBoxBlockModel(const ChocolateBlockItemData& data) {
  return Register(Factory::CreateChocolateBox({data.positionX, data.positionY}, data.cakeType));
}

BlockModelPtr SquareGroupBlockManager::CreateChocoKulfiBlockModel(const ChocoKulfiBucketData& data) {
  return Register(Factory::CreateChocoKulfiBucket({data.positionX, data.positionY}, data.durability, data.itemAmount));
}

// Despite the name, this creates the model of an ice freezer block.
BlockModelPtr SquareGroupBlockManager::CreateJellyBucketBlockModel(const IceFreezerBlockData& data) {
  return Register(Factory::CreateIceFreezerBlock({data.x, data.y}, data.itemAmount));
}

BlockModelPtr SquareGroupBlockManager::CreateWoodCutterBlockModel(const WoodCutterBlockData& data) {
  return Register(Factory::CreateWoodCutterBlock({data.x, data.y}, data.CutterLength, data.Direction));
}

BlockModelPtr SquareGroupBlockManager::CreateBlueCartoonBlockModel(const BlueCartoonBlockData& data) {
  return Register(Factory::CreateBlueCartoonBlock({data.x, data.y}, data.BlueCartoonLength, data.Direction));
}

BlockModelPtr SquareGroupBlockManager::CreatePillerBalloonBlockModel(const PillerBalloonBlockData& data) {
  return Register(Factory::CreatePillerBalloonBlock({data.x, data.y}, data.PillerLength, data.Direction));
}

// Creates the model and the object in one go. Register adds only the models of the placeholder
// obstacles, so their objects are made here, before the block's object is created and the contents
// of its squares are hidden.
void SquareGroupBlockManager::CreateSquareGroupBlock(SquarePos position, SquareGroupBlockType type, int itemAmount) {
  const BlockModelPtr model = Register(Factory::Create(type, position, itemAmount));
  if (!model) return;
  for (const SquarePos square : model->templatePositions)
    BoardCandyObstacleItemHandler::Instance->CreateObstacleObjectsFromModel(square);
  CreateSquareGroupBlockObjectFromModel(model);
}

BlockModelPtr SquareGroupBlockManager::Register(BlockModelPtr model) {
  if (!model) return nullptr;
  // The map is filled for all squares before the first placeholder is created, so code that is
  // reached from there finds the whole block.
  for (const SquarePos square : model->templatePositions) SquareGroupBlockModels[square] = model;
  for (const SquarePos square : model->templatePositions) {
    BoardCandyObstacleItemHandler::Instance->CreateObstacleItemModel(*square.squareItemModel(),
                                                                     ObstacleItemType::ItemBlockPlaceholderEnum);
  }
  return model;
}

void SquareGroupBlockManager::CreateSquareGroupBlockObjectFromModel(const BlockModelPtr& model) {
  // The main square also needs an item model, because the container below is made from it.
  if (!model || !model->mainPosition.squareItemModel()) return Log::Error("SquareGroupBlockModel is null");
  const SquarePos main = model->mainPosition;
  DropCandyItemContainerController::Instance->CreateContainerObjFromModel(*main.squareItemModel());
  const TemplatePtr source = GetSquareGroupBlockTemplate(model->type);
  // The model stays registered and can still be hit, and the contents of its squares stay visible.
  // AnimateRemoval copes with the missing controller.
  if (!source) return Log::Error("No block template for", EnumName(model->type));

  const Vec2 place = MyBoardManager::Instance->SquarePositionToRealGlobalPosition(main);
  GameObject* object = GarbageBoy::SpawnThis(source, place, 0, SquareGroupBlockTransformRoot);
  // The pool may have nothing to give. The object then comes straight from the template, and its
  // position must be set separately.
  if (!object) {
    object = &source->Spawn(SquareGroupBlockTransformRoot);
    object->SetPosition(place);
  }
  const Ref<SquareGroupBlockController> controller = object->Get<SquareGroupBlockController>();
  controller->SetModel(model);
  controller->SetOrderLayer(main);
  SquareGroupBlockControllers[main] = controller;
  for (const SquarePos square : model->templatePositions) CoverSquare(square);
}

Manager::TemplatePtr SquareGroupBlockManager::GetSquareGroupBlockTemplate(SquareGroupBlockType type) const {
  const Kind* const kind = KindOf(type);
  return kind ? this->*kind->source : nullptr;
}

BlockModelPtr SquareGroupBlockManager::GetSquareGroupBlock(SquarePos position) const {
  const BlockModelPtr* const block = SquareGroupBlockModels.Find(position);
  return block ? *block : nullptr;
}

// Expects the main square of a block. For its other squares the result is null.
SquareGroupBlockController* SquareGroupBlockManager::GetBlockController(SquarePos position) const {
  const auto* const controller = SquareGroupBlockControllers.Find(position);
  return controller ? controller->Get() : nullptr;
}

// Compares addresses, so an equal copy of the model isn't found. The result is the first matching
// square in the order of the map, which needn't be the main square.
std::optional<SquarePos> SquareGroupBlockManager::GetSquareGroupBlockPosition(
    const SquareGroupBlockModel& model) const {
  for (const auto& [square, block] : SquareGroupBlockModels) {
    if (block.get() == &model) return square;
  }
  return std::nullopt;
}

std::vector<BlockModelPtr> SquareGroupBlockManager::GetSquareGroupBlocks(SquareGroupBlockType type) const {
  // A block is in the map once for each of its squares, and the set reduces that to one. A block
  // of four squares has four entries but appears once in the result.
  OrderedSet<BlockModelPtr> blocks;
  for (const auto& [square, block] : SquareGroupBlockModels) {
    if (block->type == type) blocks.insert(block);
  }
  return {blocks.begin(), blocks.end()};
}

bool SquareGroupBlockManager::IsTarget(SquareGroupBlockType type) const {
  const Kind* const kind = KindOf(type);
  const auto goals = Match3MyTargetItemManager::Instance;
  // A goal alone isn't enough: `BlueCartoon` has one in the table but isn't marked as collected,
  // so the result for it is false.
  return kind && kind->isCollected && goals->IsTarget(kind->goal) && goals->CanAdd(kind->goal);
}

void SquareGroupBlockManager::TouchBlockAt(SquarePos position) const {
  const BlockModelPtr block = GetSquareGroupBlock(position);
  // The controller is looked up through the model, so a touch on any square of the block works.
  // Without a block or a controller the touch is ignored.
  if (auto* const controller = block ? GetSquareGroupBlockController(*block) : nullptr) controller->AnimateClick();
}

// Returns `Pass` if there is no block on the square, `Deny` if the block refuses the hit, and
// `Hit` if its durability was lowered. CheckTriggerSource can store the id or the time of a hit,
// so it must be called only once for each.
TriggeredCandyResultEnum SquareGroupBlockManager::DecreaseSquareGroupBlockDurability(SquarePos position,
                                                                                     TriggeredSourceType source,
                                                                                     int sourceId,
                                                                                     DropItemType sourceType) {
  using enum TriggeredCandyResultEnum;
  // This pointer keeps the model alive while RemoveBlock erases the map entries.
  const BlockModelPtr block = GetSquareGroupBlock(position);
  if (!block) return Pass;
  if (block->type == PillerBalloon) {
    // This type needs to know the exact square, so another overload is called. Its result is
    // dropped and the durability isn't lowered here.
    block->CheckTriggerSource(source, sourceId, sourceType, position);
    return Deny;
  }
  // Jam cups refuse a power-up or the mallet, but send another hit for a random cup. If that other hit has lowered the
  // durability, the first hit counts too.
  const int durability = block->durability;
  // Suppose that the durability was 5 and the hit for the cup has already lowered it to 4. Then 4
  // < 5, and the first hit returns `Hit` without lowering it again.
  if (!block->CheckTriggerSource(source, sourceId, sourceType)) return block->durability < durability ? Hit : Deny;
  if (block->RefusesHits(block->triggerDelay)) return Deny;
  // Noted only after both checks, so a refused hit doesn't count as the latest one.
  block->NoteHit();

  // For the last hit AnimateRemoval calls AnimateDecrease, so the controller hears of each hit
  // once in either branch.
  if (--block->durability == 0) {
    RemoveBlock(block, sourceType);
  } else if (SquareGroupBlockController* const controller = GetSquareGroupBlockController(*block)) {
    controller->AnimateDecrease(sourceType);
  }
  return Hit;
}

void SquareGroupBlockManager::RemoveBlock(const BlockModelPtr& block, DropItemType sourceType) {
  const std::vector<SquarePos> squares = block->templatePositions;
  const auto obstacles = BoardCandyObstacleItemHandler::Instance;
  // The locks come first. Without them the squares could be refilled as soon as the obstacles are
  // gone, before the controller calls `startFall`.
  for (const SquarePos square : squares) MyBoardManager::Instance->LockSquare(square, RemovalLabel(square), this);
  for (const SquarePos square : squares) obstacles->RemoveObstacle(square);
  // Started before the map entries go, so a controller that looks up its block in AnimateDestroy
  // still finds it.
  AnimateRemoval(block, sourceType);
  // The block leaves the map at all its squares before the ice and the borders are worked out
  // again, or those checks could still meet part of it. From here on a hit finds no block, even if
  // its animation is still running.
  for (const SquarePos square : squares) SquareGroupBlockModels.erase(square);
  for (const SquarePos square : squares) MyChocoKulfiManager::Instance->CheckChocoKulfiView(square);
  for (const SquarePos square : squares) obstacles->RibbonBorderController->UpdateBordersAt(square);
  // The contents are shown without waiting for the end of the animation. It is the locks that keep
  // the squares from being refilled.
  for (const SquarePos square : squares) UncoverSquare(square);
}

void SquareGroupBlockManager::AnimateRemoval(const BlockModelPtr& block, DropItemType sourceType) {
  const Ref<SquareGroupBlockController> controller = GetSquareGroupBlockController(*block);
  // Without an object there is no animation to wait for, so the squares are freed at once.
  if (!controller) return ReleaseSquares(block->templatePositions);
  const auto giveBack = [this, controller, main = block->mainPosition] {
    // A new block may stand on the main square by the time the animation ends. The entry is erased
    // only if it still belongs to this controller.
    if (GetBlockController(main) == controller) SquareGroupBlockControllers.erase(main);
    GarbageBoy::DespawnThis(&controller->Object());
  };
  controller->AnimateDecrease(sourceType);
  // The callbacks have different owners: the refill is tied to the manager, the return to the pool
  // to the controller. `block` is captured by value, since the map may have dropped the model when
  // the squares are released.
  controller->AnimateDestroy({this, [block] { ReleaseSquares(block->templatePositions); }}, {controller, giveBack});
}

// Clears a single square without a hit, a lock or an animation. Entries of the block under other
// squares stay as they are.
void SquareGroupBlockManager::RemoveSquareGroupBlockModelFromMainBlock(SquarePos position) {
  SquareGroupBlockModels.erase(position);
  SquareGroupBlockControllers.erase(position);
  const auto containers = DropCandyItemContainerController::Instance;
  containers->DestroyContainerOf(containers->RemoveContainerAt(position.squareItemModel()));
  MyChocoKulfiManager::Instance->ShowIce(position);
  MyChocoKulfiManager::Instance->CheckChocoKulfiView(position);
  // Comes last, when the container is gone and the square can be filled again.
  Match3BoardGravityController::Instance->FindSquareGravity(position);
}
