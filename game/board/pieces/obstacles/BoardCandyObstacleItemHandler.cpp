/*
 * Keeps the obstacles of the board in two linked forms: a model in the container of its square,
 * and an object whose controller is found through a map keyed by that model. Creation makes the
 * model first and the object from it. A hit enters through DecreaseObstacleDurability and goes on
 * to RemoveLayer or RemoveObstacle, where the models change at once while the controller's clip
 * still plays. A model can exist without an object, so a null controller is a normal case. When a
 * model is swapped, its key in the map must be swapped too, or the controller can no longer be
 * found.
 */
#include "game/board/pieces/obstacles/BoardCandyObstacleItemHandler.h"

#include "engine/objects/GameObject.h"
#include "engine/objects/Log.h"
#include "engine/objects/Template.h"
#include "game/board/core/goals/Match3MyTargetItemManager.h"
#include "game/board/core/kinds/BoardCandyObstacleItemTypeExtension.h"
#include "game/board/core/kinds/CandyDropItemTypeExtensions.h"
#include "game/board/core/kinds/KindRange.h"
#include "game/board/core/kinds/Match3TargetItemEnum.h"
#include "game/board/core/kinds/ObstacleItemType.h"
#include "game/board/core/moves/Match3LimitsDataManager.h"
#include "game/board/core/squares/MyBoardManager.h"
#include "game/board/pieces/DropCandyItemContainerController.h"
#include "game/board/pieces/DropCandyItemContainerHandler.h"
#include "game/board/pieces/DropCandyItemContainerView.h"
#include "game/board/pieces/obstacles/BoardCandyObstacleItemController.h"
#include "game/board/pieces/obstacles/BoardCandyObstacleItemModelFactory.h"
#include "game/board/pieces/obstacles/ObstacleFamilies.h"
#include "game/board/pieces/obstacles/pinkjelly/PinkJellyController.h"
#include "game/board/pieces/obstacles/ribbon/RibbonBorderController.h"
#include "game/board/pieces/obstacles/yellowjelly/YellowJellyBordersController.h"
#include "game/core/pool/GarbageBoy.h"

REGISTER(BoardCandyObstacleItemHandler);

namespace {

using enum ObstacleItemType;
using enum ObstacleFamilies::Trait;
using ObstacleFamilies::Has;
using Goal = Match3TargetItemEnum;
using Handler = BoardCandyObstacleItemHandler;

DropCandyItemContainerController& Containers() { return *DropCandyItemContainerController::Instance; }

}  // namespace

void BoardCandyObstacleItemHandler::Describe(Description<BoardCandyObstacleItemHandler>& type) {
  type.Field("staticObstaclesRoot", &Handler::staticObstaclesRoot)
      .Field("PinkJellysController", &Handler::PinkJellysController)
      .Field("yellowJellyBordersController", &Handler::yellowJellyBordersController)
      .Field("RibbonBorderController", &Handler::RibbonBorderController)
      .Field("templates", &Handler::templates);
}

// Returns the goal that losing this layer counts for, or None. A layer counts if its durability is
// 1, if it is the first entry of its family, or if the family has AnyLayerCounts. For example, a
// layer of durability 3 further down the list gives None without that trait. IceLayer2 is reported
// as IceLayer, so both add to one goal.
Goal BoardCandyObstacleItemHandler::GetTargetTypeForObstacleItem(ObstacleItemType type) {
  const ObstacleFamily* const family = ObstacleFamilies::Of(type);
  if (!family || Has(type, CountedElsewhere)) return Goal::None;
  const ObstacleLayer& layer = *ObstacleFamilies::LayerOf(type);
  const bool isLast = layer.durability == 1 || &layer == family->layers;
  if (!isLast && !Has(type, AnyLayerCounts)) return Goal::None;
  return family->goal == Goal::IceLayer2 ? Goal::IceLayer : family->goal;
}

bool BoardCandyObstacleItemHandler::IsGeneratorType(ObstacleItemType type) { return Has(type, GrowsFromGenerator); }

bool BoardCandyObstacleItemHandler::IsPinkJelly(ObstacleItemType type) {
  return BoardCandyObstacleItemTypeExtension::CheckIsJelly(type);
}

bool BoardCandyObstacleItemHandler::IsRibbon(ObstacleItemType type) {
  return BoardCandyObstacleItemTypeExtension::CheckIsRibbon(type);
}

// Tests a range of the enum, so SimpleBox1 to SimpleBox4 must stay next to each other there, with
// no other type between them.
bool BoardCandyObstacleItemHandler::IsSimpleBox(ObstacleItemType type) {
  return IsBetween(type, SimpleBox1, SimpleBox4);
}

// Null means that the square has no container or that its container has no obstacle. The overload
// below also returns null for a position without a square.
ObstacleModelPtr BoardCandyObstacleItemHandler::GetPriorObstacleItem(const MyBoardItemSquareModel& squareItemModel) {
  return squareItemModel.container ? squareItemModel.container->priorObstacle : nullptr;
}

ObstacleModelPtr BoardCandyObstacleItemHandler::GetPriorObstacleItem(SquarePos position) {
  const MyBoardItemSquareModel* const square = position.squareItemModel();
  return square ? GetPriorObstacleItem(*square) : nullptr;
}

// Accepts a null model, so the result of GetPriorObstacleItem can be passed in unchecked. Returns
// null as well for a model that has no object.
BoardCandyObstacleItemController* BoardCandyObstacleItemHandler::GetObstacleController(SquarePos position,
                                                                                       const ObstacleModelPtr& model) {
  const DropCandyItemContainerHandler* const container = Containers().GetContainerController(position);
  return container && model ? container->ObstacleControllerOf(model) : nullptr;
}

// Returns whether the touch should go on to select or swap the square, which is also the answer
// when no obstacle with an object is there. PassesTapsOn is asked after OnMouseDown, so it can
// reflect what the touch has just changed.
bool BoardCandyObstacleItemHandler::Tap(SquarePos position) {
  auto* const controller = GetObstacleController(position, GetPriorObstacleItem(position));
  if (!controller) return true;
  controller->OnMouseDown();
  return controller->PassesTapsOn();
}

// Builds objects only. The models must already be in the squares, for example from
// CreateObstacleItemModel.
void BoardCandyObstacleItemHandler::InitLevel(CandyLevelModelData& levelModelData) {
  for (const MyBoardItemSquareModel& square : levelModelData.squaresModel) CreateObstacleObjectsFromModel(square.pos);
}

void BoardCandyObstacleItemHandler::Clear() {
  PinkJellysController->Clear();
  yellowJellyBordersController->Clear();
  RibbonBorderController->Clear();
  // Obstacles that are breaking no longer belong to a container. Return them to the pool too, or they would count in
  // the next level.
  for (auto* const breaking :
       MyBoardManager::Instance->animationsRoot->GetBelow<BoardCandyObstacleItemController>(true))
    GarbageBoy::DespawnThis(&breaking->Object());
}

// The model is made before the container, so a type the factory cannot build leaves no empty
// container behind. The counter is raised only for a model that was really added; RemoveObstacle
// lowers it again.
void BoardCandyObstacleItemHandler::CreateObstacleItemModel(MyBoardItemSquareModel& square,
                                                            ObstacleItemType obstacleItemType) {
  if (obstacleItemType == None) return;
  ObstacleModelPtr model = BoardCandyObstacleItemModelFactory::Create(obstacleItemType, square.pos);
  if (!model) return;
  Containers().CreateContainerItemModel(square);
  square.container->stable = true;
  square.container->AddObstacleModelItem(std::move(model));
  Match3LimitsDataManager::Instance->AddToCounter(square, obstacleItemType);
}

// Can be called again for the same square: a model that already has a controller is skipped, so
// only new ones get an object. CreateObstacleItem relies on this when it adds an obstacle to a
// square that has some.
void BoardCandyObstacleItemHandler::CreateObstacleObjectsFromModel(SquarePos position) {
  const MyBoardItemSquareModel* const square = position.squareItemModel();
  if (!square || !square->HasObstacleItem()) return;
  Containers().CreateContainerObjFromModel(*square);
  // Loops over a copy of the stack, which stays valid and keeps the models alive even if creating
  // an object changes the container.
  for (const ObstacleModelPtr& model : std::vector(square->container->obstaclesItemModel)) {
    if (!GetObstacleController(position, model)) CreateObstacleObjectFromModel(position, model, true);
  }
}

// Gives one model its object and links the two in the container's map. Without a container or a
// template nothing is spawned, and the model stays on the board without an object. `borderCheck`
// decides only about the borders of jellies; those of ribbons are updated either way.
void BoardCandyObstacleItemHandler::CreateObstacleObjectFromModel(SquarePos position,
                                                                  const ObstacleModelPtr& obstacleItemModel,
                                                                  bool borderCheck) {
  DropCandyItemContainerHandler* const container = Containers().GetContainerController(position);
  if (!container) return;
  const MyBoardItemSquareModel& square = *position.squareItemModel();
  const TemplatePtr source = GetObstacleItemTemplate(obstacleItemModel->type, square);
  GameObject* const object = source ? GarbageBoy::SpawnThis(source, {}, 0, container->contentItemRoot) : nullptr;
  if (!object) return;
  // A pooled object may still have the position, angle and scale of its last use, so all three are
  // reset.
  object->SetLocalPosition({});
  object->SetLocalAngle(0);
  object->SetLocalScale(1);

  auto* const controller = object->Get<BoardCandyObstacleItemController>();
  if (!controller) return Log::Error("ObstacleItemManager <CreateObstacleObjectsFromModel> : ", object->Name());
  container->SetModel(square.container);
  // The model must be set first: UpdateItemView takes the type from it, and SetItemOrderLayer
  // reads its flags without a null check.
  controller->SetItemModel(obstacleItemModel);
  controller->UpdateItemView();
  controller->SetItemOrderLayer(position);
  container->obstacleItemControllers[obstacleItemModel] = controller;
  container->containerItemView->UpdateItemView();
  UpdateBorders(position, obstacleItemModel->type, borderCheck);
}

// The flag covers pink and yellow jellies but not ribbons. With false, a ribbon still gets its
// border and a jelly does not.
void BoardCandyObstacleItemHandler::UpdateBorders(SquarePos position, ObstacleItemType type, bool ofJellies) {
  if (ofJellies && IsPinkJelly(type)) PinkJellysController->UpdateBordersAt(position);
  if (ofJellies && type == YellowJelly1) yellowJellyBordersController->UpdateBordersAt(position);
  if (IsRibbon(type)) RibbonBorderController->UpdateBordersAt(position);
}

void BoardCandyObstacleItemHandler::CreateObstacleItem(SquarePos position, ObstacleItemType obstacleItemType) {
  MyBoardItemSquareModel* const square = position.squareItemModel();
  if (!square || obstacleItemType == None) return;
  CreateObstacleItemModel(*square, obstacleItemType);
  CreateObstacleObjectsFromModel(position);
}

// Picks the look in steps: the family's normal look, or its second look for a type with the
// SecondLook trait. A power-up on the square then overrides either one, but only if the family has
// a look for that case. Returns null for a type without a family, an undrawn type or a look with
// no template, and the caller then spawns no object.
TemplatePtr BoardCandyObstacleItemHandler::GetObstacleItemTemplate(ObstacleItemType obstacleItemType,
                                                                   const MyBoardItemSquareModel& square) const {
  const ObstacleFamily* const family = ObstacleFamilies::Of(obstacleItemType);
  if (!family || Has(obstacleItemType, Undrawn)) return nullptr;
  const bool overPowerUp = square.HasDropItem() && CandyDropItemTypeExtensions::IsPowerUp(square.DropItem()->type);
  std::string_view look = Has(obstacleItemType, SecondLook) ? family->secondLook : family->look;
  if (overPowerUp && !family->lookOverPowerUp.empty()) look = family->lookOverPowerUp;
  const auto found = templates.find(look);
  return found == templates.end() ? nullptr : found->second;
}

// Pass means there was no obstacle to hit, Deny that the obstacle refused the hit, and Hit that it
// took it. A Mallet gets past the check of the source but not past the delay, while a Merge gets
// past the delay but not past the source check.
TriggeredCandyResultEnum BoardCandyObstacleItemHandler::DecreaseObstacleDurability(SquarePos position,
                                                                                   TriggeredSourceType source,
                                                                                   int /*sourceId*/,
                                                                                   DropItemType /*sourceItemType*/) {
  const ObstacleModelPtr model = GetPriorObstacleItem(position);
  if (!model) return TriggeredCandyResultEnum::Pass;
  model->HitPosition = position;
  if (!model->CheckTriggerSource(source) && source != TriggeredSourceType::Mallet)
    return TriggeredCandyResultEnum::Deny;
  if (source != TriggeredSourceType::Merge && model->RefusesHits(model->triggerDelay))
    return TriggeredCandyResultEnum::Deny;

  // Comes after both checks, so a refused hit is not noted.
  model->NoteHit();
  // With durability 1 the whole obstacle goes, otherwise one layer. SunFlower1 to SunFlower3 lose
  // a layer only while the SunFlower goal can still take more. If it cannot, the flower keeps its
  // layer, but the hit is still noted and reported as Hit.
  if (model->durability == 1) {
    RemoveObstacle(position);
  } else if (!IsBetween(model->type, SunFlower1, SunFlower3) ||
             Match3MyTargetItemManager::Instance->CanAdd(Goal::SunFlower)) {
    RemoveLayer(position, model);
  }
  return TriggeredCandyResultEnum::Hit;
}

// Swaps the top layer for the type named by decreasedType; if the factory makes no model for it,
// nothing changes. The controller stays the same and gets the next model only after
// AnimateDecrease has started the clip of the old one. Without a controller, only the models are
// swapped.
void BoardCandyObstacleItemHandler::RemoveLayer(SquarePos position, const ObstacleModelPtr& model) {
  const ObstacleModelPtr next = BoardCandyObstacleItemModelFactory::Create(model->decreasedType, position);
  if (!next) return;
  next->HitPosition = position;
  BoardCandyObstacleItemController* const controller = GetObstacleController(position, model);
  if (controller) {
    // The lock lasts only for this block, so it is gone again before the new hit starts.
    if (controller->IsAnimating()) {
      // End the animation of the previous hit. The lock keeps the square from falling or matching now, in the middle of
      // this hit.
      const Lock still = MyBoardManager::Instance->HoldSquare(position, "ObstacleDecrease", this);
      controller->PrepareAnimation();
    }
    controller->AnimateDecrease(position);
    controller->SetItemModel(next);
  }
  // Update the view while the container still has the old layer. A piece that is hidden under this layer then appears
  // only when the clip has removed it.
  if (const auto* container = Containers().GetContainerController(position))
    container->containerItemView->UpdateItemView();
  ReplaceObstacleItem(position, next);
}

// Finds the old layer through its decreasedType: a new SimpleBox2 replaces the first layer in the
// stack that turns into SimpleBox2. If there is none, nothing changes.
void BoardCandyObstacleItemHandler::ReplaceObstacleItem(SquarePos position,
                                                        const ObstacleModelPtr& newObstacleItemModel) {
  const MyBoardItemSquareModel* const square = position.squareItemModel();
  if (!square || !square->container) return;
  const auto& stack = square->container->obstaclesItemModel;
  const auto found = std::ranges::find(stack, newObstacleItemModel->type, &BoardCandyObstacleItemModel::decreasedType);
  if (found == stack.end()) return;
  // Keeps its own pointer, because the replacement at the end changes the stack that `found`
  // points into.
  const ObstacleModelPtr old = *found;
  if (BoardCandyObstacleItemController* const controller = GetObstacleController(position, old)) {
    // The container cannot be null here, since the controller was just found through it. The
    // controller moves to the new model's key, so later hits still reach the same object.
    auto& controllers = Containers().GetContainerController(position)->obstacleItemControllers;
    controllers.erase(old);
    controllers[newObstacleItemModel] = controller;
  }
  square->container->ReplaceObstacleModelItem(old, newObstacleItemModel);
}

// Removes the top obstacle whatever its durability is. With a controller, the model leaves the
// container during AnimateDestroy and the object follows when the clip ends. The local pointer
// keeps the model alive, so its type can still be read for the counter.
void BoardCandyObstacleItemHandler::RemoveObstacle(SquarePos position) {
  const ObstacleModelPtr model = GetPriorObstacleItem(position);
  if (!model) return;
  model->HitPosition = position;
  if (BoardCandyObstacleItemController* const controller = GetObstacleController(position, model)) {
    controller->AnimateDestroy(position);
  } else {
    RemoveUnseen(*position.squareItemModel(), model);
  }
  Match3LimitsDataManager::Instance->DeleteFromCounter(model->type);
}

// Call this once the container belongs to its new square, because the obstacles are looked up
// there.
void BoardCandyObstacleItemHandler::OnCarriedTo(SquarePos position) {
  const ContainerModelPtr& container = position.squareItemModel()->container;
  if (!container) return;
  for (const ObstacleModelPtr& model : container->obstaclesItemModel) {
    // The exchange stores the new position and returns the old one in a single step. Borders are
    // then updated on both squares: the old one has lost the obstacle and the new one has gained
    // it.
    const SquarePos from = std::exchange(model->position, position);
    for (const SquarePos changed : {from, position}) UpdateBorders(changed, model->type, true);
  }
}

// For a model without an object. There is no clip to wait for, so an emptied container is taken
// off the square and destroyed at once, where AnimateDestroy would put off the second step until
// its clip ends.
void BoardCandyObstacleItemHandler::RemoveUnseen(MyBoardItemSquareModel& square, const ObstacleModelPtr& model) {
  square.container->RemoveObstacleModelItem(model);
  if (!square.HasDropItem() && !square.HasObstacleItem())
    Containers().DestroyContainerOf(Containers().RemoveContainerAt(square));
}
