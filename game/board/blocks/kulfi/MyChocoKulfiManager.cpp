/*
 * Tracks the ice and the lollies on the floor by square, and frees lollies as their ice goes. The
 * ice models must exist before InitLevel, which only adds objects for them. DecreaseIceDurability
 * wears the ice down, and CheckChocoKulfis then looks for lollies whose squares have all left
 * iceObstacleModels and passes them to Collect. Each lolly is listed twice, once in ChocoKulfis
 * and once per square in ChocoKulfisByPosition, and the two lists must change together.
 */
#include "game/board/blocks/kulfi/MyChocoKulfiManager.h"

#include <algorithm>

#include "engine/objects/GameObject.h"
#include "engine/objects/Template.h"
#include "engine/time/Clock.h"
#include "game/board/blocks/SquareGroupBlockManager.h"
#include "game/board/blocks/kulfi/MyChocoKulfiController.h"
#include "game/board/core/goals/Match3MyTargetItemManager.h"
#include "game/board/core/moves/Match3LimitsDataManager.h"
#include "game/board/core/squares/MyBoardManager.h"
#include "game/board/pieces/obstacles/BoardCandyObstacleItemController.h"
#include "game/board/pieces/obstacles/BoardCandyObstacleItemHandler.h"
#include "game/board/pieces/obstacles/BoardCandyObstacleItemModelFactory.h"
#include "game/board/powerups/MyPowerBoostHandler.h"
#include "game/core/pool/GarbageBoy.h"
#include "game/core/services/DebugClass.h"

REGISTER(MyChocoKulfiManager);

namespace {

// Ice of this durability hides what lies under it. Thinner ice lets the lolly show.
constexpr int kOpaqueIce = 2;

GameObject& SpawnOn(SquarePos square, const TemplatePtr& source, GameObject* parent) {
  return *GarbageBoy::SpawnThis(source, MyBoardManager::Instance->SquarePositionToRealGlobalPosition(square), 0,
                                parent);
}

// Looks up with find, because operator[] would add an empty entry, and an entry in
// iceObstacleModels means that the square has ice.
template <class Value>
Value ValueAt(const std::unordered_map<SquarePos, Value>& table, SquarePos square) {
  const auto row = table.find(square);
  return row == table.end() ? nullptr : row->second;
}

}  // namespace

void MyChocoKulfiManager::Describe(Description<MyChocoKulfiManager>& type) {
  type.Field("ChocoKulfiRoot", &MyChocoKulfiManager::ChocoKulfiRoot)
      .Field("ChocoKulfiTemplate", &MyChocoKulfiManager::ChocoKulfiTemplate)
      .Field("iceTemplate", &MyChocoKulfiManager::iceTemplate);
}

void MyChocoKulfiManager::InitLevel(CandyLevelModelData& level) {
  for (const ChocoKulfiPtr& kulfi : level.ChocoKulfis) CreateChocoKulfi(kulfi->basePosition, kulfi->type);
  for (const MyBoardItemSquareModel& square : level.squaresModel) CreateIceObstacleObjectsFromModel(square.pos);
  // Goes through the lollies, not the squares, so each is checked once. The base square is the
  // first of its squares and so leads back to it.
  for (const auto& [kulfi, object] : ChocoKulfis) CheckChocoKulfiView(kulfi->basePosition);
}

void MyChocoKulfiManager::Clear() {
  // Lollies and ice are both spawned under this root, so one pass covers both.
  for (GameObject* const object : ChocoKulfiRoot->Children()) GarbageBoy::DespawnThis(object);
  ChocoKulfis.clear();
  ChocoKulfisByPosition.clear();
  iceObstacleObjects.clear();
  iceObstacleModels.clear();
  iceLocks.clear();
}

// Gives the name of the ice type, "kulfi", both joined by "+", or an empty string if the square
// has neither.
std::string MyChocoKulfiManager::StatusOf(const SquarePos& square) const {
  const ObstacleModelPtr ice = GetIceObstacle(square);
  const std::string iceWord = ice ? EnumName(ice->type) : "";
  return ContainsChocoKulfi(square) ? Concat(iceWord, ice ? "+" : "", "kulfi") : iceWord;
}

ChocoKulfiPtr MyChocoKulfiManager::CreateChocoKulfiItem(SquarePos position, ChocoKulfiEnum type) {
  return ChocoKulfiItemFactory::Create(position, type);
}

void MyChocoKulfiManager::CreateChocoKulfi(SquarePos basePosition, ChocoKulfiEnum type) {
  const ChocoKulfiPtr kulfi = ChocoKulfiItemFactory::Create(basePosition, type);
  if (kulfi->templatePositions.empty()) return;
  // All squares are tested before anything is spawned or listed, so a refused lolly leaves no
  // partial entries.
  if (std::ranges::any_of(kulfi->templatePositions, [this](SquarePos cell) { return ContainsChocoKulfi(cell); }))
    return DebugClass::DebugErrorMessage(basePosition, " Already Registered with this");
  GameObject& object = SpawnOn(basePosition, ChocoKulfiTemplate, ChocoKulfiRoot);
  object.Get<MyChocoKulfiController>()->SetModel(kulfi);
  ChocoKulfis[kulfi] = &object;
  for (const SquarePos cell : kulfi->templatePositions) ChocoKulfisByPosition[cell] = kulfi;
}

ChocoKulfiPtr MyChocoKulfiManager::GetChocoKulfi(SquarePos position) const {
  return ValueAt(ChocoKulfisByPosition, position);
}

void MyChocoKulfiManager::CheckChocoKulfiView(SquarePos position) {
  const ChocoKulfiPtr kulfi = GetChocoKulfi(position);
  if (!kulfi) return;
  // One uncovered square is enough to show the whole object. A ChocoKulfi2x1H with ice of
  // durability 2 on one square and 1 on the other is active, unless something else covers the
  // second square.
  const bool isHidden =
      std::ranges::all_of(kulfi->templatePositions, [this](SquarePos cell) { return IsCovered(cell); });
  ChocoKulfis[kulfi]->SetActive(!isHidden);
}

bool MyChocoKulfiManager::IsCovered(SquarePos cell) const {
  const ObstacleModelPtr top = BoardCandyObstacleItemHandler::GetPriorObstacleItem(cell);
  const ObstacleModelPtr ice = GetIceObstacle(cell);
  return (top && top->hideChocoKulfi) || (ice && ice->durability == kOpaqueIce) ||
         SquareGroupBlockManager::Instance->GetSquareGroupBlock(cell);
}

void MyChocoKulfiManager::CheckChocoKulfis() {
  const auto isIcy = [this](SquarePos cell) { return iceObstacleModels.contains(cell); };
  // Gathered first and collected afterwards, because Collect erases from the map that this loop
  // walks.
  std::vector<ChocoKulfiPtr> freed;
  for (const auto& [kulfi, object] : ChocoKulfis) {
    if (std::ranges::none_of(kulfi->templatePositions, isIcy)) freed.push_back(kulfi);
  }
  for (const ChocoKulfiPtr& kulfi : freed) Collect(kulfi);
}

// Hits all squares of the lolly and sends it to the goal. Removes the lolly from the lists first: the hits may end the
// animation of breaking ice, which calls CheckChocoKulfis again.
void MyChocoKulfiManager::Collect(const ChocoKulfiPtr& kulfi) {
  // A nested CheckChocoKulfis can collect a lolly that still waits in the outer call's `freed`
  // list. If the hits for lolly A lead to B being collected, the outer loop reaches B later and
  // stops here, so B does not fly twice.
  if (!ChocoKulfis.contains(kulfi)) return;
  const Ref<GameObject> object = ChocoKulfis[kulfi];
  // Destroys the map's own key, so `kulfi` must not refer to that key. The copies in `freed` keep
  // the lolly alive for the loops below.
  ChocoKulfis.erase(kulfi);
  for (const SquarePos cell : kulfi->templatePositions) ChocoKulfisByPosition.erase(cell);

  const auto powerUps = MyPowerBoostHandler::Instance;
  for (const SquarePos cell : kulfi->templatePositions) {
    // Squares that hold a power boost get no hit from the lolly.
    if (!powerUps->IsPowerBoost(cell))
      powerUps->TriggerByPowerBoost(-1, cell, DropItemType::None, "ChocoKulfiRemove", true);
  }
  // The lolly can still be hidden here, for example when blocks without ice lie on all its
  // squares. It must be visible for its flight.
  object->SetActive(true);
  Match3MyTargetItemManager::Instance->CreateChocoKulfiTween(*object);
}

void MyChocoKulfiManager::CreateIceObstacleModel(MyBoardItemSquareModel& square, ObstacleItemType type) {
  // The first ice on a square stays. Returning before the counter is touched keeps a repeated call
  // from counting the square twice.
  if (iceObstacleModels.contains(square.pos)) return;
  iceObstacleModels[square.pos] = BoardCandyObstacleItemModelFactory::Create(type, square.pos);
  Match3LimitsDataManager::Instance->AddToCounter(square, type);
}

void MyChocoKulfiManager::CreateIceObstacleObjectsFromModel(SquarePos position) {
  const ObstacleModelPtr ice = GetIceObstacle(position);
  // Squares without ice, or with an ice object already, are skipped, so InitLevel can call this
  // for every square.
  if (!ice || GetIceObstacleController(position)) return;
  auto* const controller = SpawnOn(position, iceTemplate, ChocoKulfiRoot).Get<BoardCandyObstacleItemController>();
  controller->SetItemModel(ice);
  controller->UpdateItemView();
  iceObstacleObjects[position] = controller;
}

ObstacleModelPtr MyChocoKulfiManager::GetIceObstacle(SquarePos position) const {
  return ValueAt(iceObstacleModels, position);
}

GameObject* MyChocoKulfiManager::GetIceObstacleObject(SquarePos position) const {
  BoardCandyObstacleItemController* const controller = GetIceObstacleController(position);
  return controller ? &controller->Object() : nullptr;
}

BoardCandyObstacleItemController* MyChocoKulfiManager::GetIceObstacleController(SquarePos position) const {
  return ValueAt(iceObstacleObjects, position);
}

TriggeredCandyResultEnum MyChocoKulfiManager::DecreaseIceDurability(SquarePos position, TriggeredSourceType source,
                                                                    int /*sourceId*/, DropItemType /*sourceType*/) {
  using enum TriggeredCandyResultEnum;
  const ObstacleModelPtr ice = GetIceObstacle(position);
  // Pass means that there was no ice to hit, while Deny means that the ice was there and refused
  // the hit.
  if (!ice) return Pass;
  // The mallet gets past the ice's own list of sources, but not past the delay check that follows.
  if (!ice->CheckTriggerSource(source) && source != TriggeredSourceType::Mallet) return Deny;
  if (ice->RefusesHits(ice->triggerDelay)) return Deny;
  ice->NoteHit();

  BoardCandyObstacleItemController* const controller = GetIceObstacleController(position);
  if (!controller) return Hit;
  if (ice->durability == 1) {
    controller->AnimateDestroy(position);
    // `ice` shares ownership of the model, so its type can still be read even if the model's entry
    // has gone by now.
    Match3LimitsDataManager::Instance->DeleteFromCounter(ice->type);
  } else {
    controller->AnimateDecrease(position);
    // Worn ice gets a new model of the next type instead of a lower number in the old one. The
    // table and the controller must receive the same model, or later hits and the picture would
    // disagree.
    iceObstacleModels[position] = BoardCandyObstacleItemModelFactory::Create(ice->decreasedType, position);
    controller->SetItemModel(iceObstacleModels[position]);
  }
  // Ice that drops from durability 2 to 1 no longer covers its square, so the lolly may have to
  // appear now.
  CheckChocoKulfiView(position);
  return Hit;
}

// Swaps the model without a hit: no clip is started here and the counter stays as it is, so the
// view must be refreshed by hand.
void MyChocoKulfiManager::ReplaceIce(SquarePos position, ObstacleItemType type) {
  BoardCandyObstacleItemController* const controller = GetIceObstacleController(position);
  if (!controller) return;
  iceObstacleModels[position] = BoardCandyObstacleItemModelFactory::Create(type, position);
  controller->SetItemModel(iceObstacleModels[position]);
  controller->UpdateItemView();
  CheckChocoKulfiView(position);
}

void MyChocoKulfiManager::SetIceShown(SquarePos position, bool shown) {
  if (GameObject* const ice = GetIceObstacleObject(position)) ice->SetActive(shown);
}

void MyChocoKulfiManager::UnlockIce(SquarePos position) {
  const auto lock = iceLocks.find(position);
  // The entry goes when its count reaches 0, because IsIceLocked only asks whether there is one.
  // After two calls of LockIce, the first unlock leaves 1 and the second frees the square. Without
  // a lock nothing happens.
  if (lock != iceLocks.end() && --lock->second == 0) iceLocks.erase(lock);
}

// A square that is listed twice is locked twice, so pass the same list to UnlockIces.
void MyChocoKulfiManager::LockIces(std::span<const SquarePos> positions) {
  for (const SquarePos position : positions) LockIce(position);
}

void MyChocoKulfiManager::UnlockIces(std::span<const SquarePos> positions) {
  for (const SquarePos position : positions) UnlockIce(position);
}
