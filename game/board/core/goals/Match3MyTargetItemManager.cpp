/*
 * Keeps the level's goals and decides which pieces fly to them. A flight is recorded as a commit
 * when it starts, and only its landing adds to the goal, so the checks can weigh what has landed
 * against what is still in the air. A piece that the goal panel doesn't take can go to a collector
 * block instead; when that block is full, the next one waiting for the same kind follows it. Goals
 * must be created before InitLevel, which builds the panel from them, and Clear forgets them
 * together with all flights.
 */
#include "game/board/core/goals/Match3MyTargetItemManager.h"

#include <algorithm>
#include <stdexcept>

#include "engine/audio/Audio.h"
#include "engine/objects/GameObject.h"
#include "engine/objects/Template.h"
#include "engine/ui/Rect.h"
#include "game/board/blocks/SquareGroupBlockManager.h"
#include "game/board/blocks/SquareGroupBlockModel.h"
#include "game/board/blocks/collector/CandyCollectorBlockController.h"
#include "game/board/core/animation/BoardAnimationTrackMaster.h"
#include "game/board/core/goals/CoinItemBaseView.h"
#include "game/board/core/goals/GoalFlights.h"
#include "game/board/core/goals/Match3TargetItemsView.h"
#include "game/board/core/goals/Match3TargetObjectView.h"
#include "game/board/core/kinds/BoardCandyObstacleItemTypeExtension.h"
#include "game/board/core/kinds/CandyDropItemTypeExtensions.h"
#include "game/board/core/kinds/KindRange.h"
#include "game/board/core/kinds/Match3TargetItemEnum.h"
#include "game/board/core/level/BoardRoles.h"
#include "game/board/core/moves/Match3LimitsDataManager.h"
#include "game/board/core/squares/MyBoardManager.h"
#include "game/board/core/views/CandyLevelNameView.h"
#include "game/core/pool/GarbageBoy.h"

REGISTER(Match3MyTargetItemManager);

using namespace CandyDropItemTypeExtensions;

namespace {

using Goal = Match3TargetItemEnum;

// Some kinds also count for a goal of another name. The first value is the kind that was collected, the second the
// goal. Example: a bomb counts for AnyPowerUp, if the level has that goal.
constexpr std::pair<Goal, Goal> kFolds[] = {
    {Goal::BlueCup, Goal::BlueCup2},     {Goal::Bomb, Goal::AnyPowerUp},
    {Goal::Rocket, Goal::AnyPowerUp},    {Goal::MultiColorBooster, Goal::AnyPowerUp},
    {Goal::Propeller, Goal::AnyPowerUp}, {Goal::IceLayer, Goal::IceLayer2},
    {Goal::IceLayer2, Goal::IceLayer},
};

// These pieces may fly although the goal has enough of them. AddToTargetItem passes over a met
// goal, so they don't raise its count.
bool FliesEvenWhenMet(Goal goal) { return IsOneOf(goal, {Goal::Penguin, Goal::LeafAndTeddy, Goal::BlueCartoon}); }

bool HasLevelEnded() { return PlayState()->HasEnded(); }

Goal GoalOfColored(DropItemType type) {
  if (CheckBoomerangAt(type)) return Goal::Boomerang;
  // The cast needs equal numbers in both enums for the kinds that come here.
  return CheckBalloonAt(type) ? Goal::Balloon : Goal(type);
}

Vec3 WorldPositionOf(SquarePos square) { return MyBoardManager::Instance->SquarePositionToRealGlobalPosition(square); }

GameObject* MouthOf(const SquareGroupBlockModel& collector) {
  if (!SquareGroupBlockManager::Instance) return nullptr;
  const auto* const controller = dynamic_cast<CandyCollectorBlockController*>(
      SquareGroupBlockManager::Instance->GetSquareGroupBlockController(collector));
  return controller ? controller->tweenTarget.Get() : nullptr;
}

}  // namespace

void Match3MyTargetItemManager::Describe(Description<Match3MyTargetItemManager>& type) {
  using Self = Match3MyTargetItemManager;
  type.Field("targetsItemView", &Self::targetsItemView)
      .Field("levelNameView", &Self::levelNameView)
      .Field("dropTweenContainer", &Self::dropTweenContainer)
      .Field("tweenShadowContainer", &Self::tweenShadowContainer)
      .Field("dropTweenUITemplate", &Self::dropTweenUITemplate)
      .Field("tweenUITemplates", &Self::tweenUITemplates)
      .Field("coinTweenUITemplate", &Self::coinTweenUITemplate)
      .Field("MoneyBankCoinTweenUITemplate", &Self::MoneyBankCoinTweenUITemplate)
      .Field("chestCoinTweenUITemplate", &Self::chestCoinTweenUITemplate);
}

void Match3MyTargetItemManager::CreateTargetItemModel(Goal type, int goal) {
  IsBonusLevel = type == Goal::CoinObstacle;
  if (IsBonusLevel) return targetsItemView->SetCoinItemView();
  currentItembaseTargetsItem.push_back(
      std::make_shared<Match3TargetItemBaseModel>(Match3TargetItemBaseModel{type, goal}));
}

// Only the first block of a kind becomes the active one. Of three blocks for one kind, the map
// gets the first, and the list the other two, in the order in which they will move up.
void Match3MyTargetItemManager::RegisterCandyCollectorTargetItem(Goal type, BlockPtr block) {
  if (CandyCollectorTargetItems.contains(type)) return void(OtherCandyCollectorTargetItem.emplace_back(type, block));
  CandyCollectorTargetItems[type] = std::move(block);
}

void Match3MyTargetItemManager::InitLevel(CandyLevelModelData& /*level*/) {
  dropTweenContainer->SetActive(true);
  // The completeness check needs this flag beside it, since all_of is true for an empty list:
  // without it, a level with no goals would end at the first check.
  isTargetItemExist = !currentItembaseTargetsItem.empty();
  if (!isTargetItemExist) return targetsItemView->SetCoinItemView();
  targetsItemView->SetTargetItemsView(currentItembaseTargetsItem);
}

void Match3MyTargetItemManager::Clear() {
  // Has to come first. It ends the flights without landing them; a coin that landed after the
  // reset below would bring activeCoinTweenAmount to -1.
  GoalFlights::CallBack(*dropTweenContainer, *tweenShadowContainer);
  currentItembaseTargetsItem.clear();
  intCommitsPair.clear();
  CandyCollectorTargetItems.clear();
  OtherCandyCollectorTargetItem.clear();
  IsBonusLevel = false;
  activeCreamTweenAmount = YellowCreamTweenAmount = activeCoinTweenAmount = 0;
  activeChocolatePieceTweenAmount = activeIceBucketTweenAmount = 0;
}

CandyLevelNameView* Match3MyTargetItemManager::LevelNameView() const { return levelNameView; }

GameObject* Match3MyTargetItemManager::DropTweenContainer() const { return dropTweenContainer; }

void Match3MyTargetItemManager::AddToTargetItem(Goal type, int count) {
  const Goal kind = CheckAnyType(type);
  for (const GoalModelPtr& goal : currentItembaseTargetsItem) {
    if (goal->match3targetItemType != kind || goal->IsMet()) continue;
    // Keeps the count between 0 and the goal's amount: with 9 of 10 collected, a count of 3 gives
    // 10.
    goal->current = std::max(0, std::min(goal->current + count, goal->amount));
    if (Match3TargetObjectView* const icon = targetsItemView->GetTargetItemViewFor(kind)) icon->AnimateDecrease();
  }
  // Runs even if no goal matched, because the piece may have been the last one in the air that
  // held back the next board area.
  CheckTargetCompleteTest();
  targetsItemView->UpdateBoardViews();
}

void Match3MyTargetItemManager::AddToGoalItem(Goal type, int count) {
  const Goal kind = CheckAnyType(type);
  for (const GoalModelPtr& goal : currentItembaseTargetsItem) {
    if (goal->match3targetItemType == kind) goal->amount += count;
  }
  targetsItemView->UpdateBoardViews();
}

// A finished level ends here instead of moving on to another area. On a level with a single board,
// the second condition holds whenever nothing is committed, so NextBoardArea is called there too.
void Match3MyTargetItemManager::CheckTargetCompleteTest() {
  if (isTargetItemExist && AreAllTargetsItemComplete()) return PlayState()->CompleteLevel();
  if (AreCurrentBoardAreaTargetsItemComplete()) MyBoardManager::Instance->NextBoardArea();
}

// Promises `amount` pieces before they arrive. Until PushTargetItem gets the returned id, they
// count as pending but not as collected.
int Match3MyTargetItemManager::CommitPairTarget(Goal type, int amount) {
  const int guid = UniqueIncreamentalID::GetNewId();
  intCommitsPair[guid] = {type, amount};
  return guid;
}

void Match3MyTargetItemManager::PushTargetItem(int guid) {
  // Takes the commit out before counting it: the check in AddToTargetItem wants an empty map, and
  // a second push of the same id finds nothing.
  const auto commit = intCommitsPair.extract(guid);
  if (commit) AddToTargetItem(commit.mapped().targetItemType, commit.mapped().amount);
}

// Each push removes its entry, so the loop starts again from the first. Flights that land
// afterwards find their ids gone and add nothing more to the goals.
void Match3MyTargetItemManager::PushAllCommits() {
  while (!intCommitsPair.empty()) PushTargetItem(intCommitsPair.begin()->first);
}

// Compares kinds as they are, so commits and `type` must both be folded: a bomb that counts for
// AnyPowerUp is pending under AnyPowerUp.
int Match3MyTargetItemManager::Pending(Goal type) const {
  int sum = 0;
  for (const auto& [guid, commit] : intCommitsPair) {
    if (commit.targetItemType == type) sum += commit.amount;
  }
  return sum;
}

// Returns the first goal, in list order, that kFolds allows for this kind, else the kind itself. A
// bomb goes to AnyPowerUp even if the level has a goal for bombs too. Some callers fold twice, as
// CreateTween does through CanAddMainTargetItem; that gives the same kind unless the level has
// both ice goals, which swap.
Goal Match3MyTargetItemManager::CheckAnyType(Goal type) const {
  for (const GoalModelPtr& goal : currentItembaseTargetsItem) {
    const std::pair fold(type, goal->match3targetItemType);
    if (std::ranges::find(kFolds, fold) != std::end(kFolds)) return fold.second;
  }
  return type;
}

bool Match3MyTargetItemManager::CanAdd(Goal type) const {
  return CanAddMainTargetItem(type) || CanAddCandyCollectorTargetItem(type) || CanAddCandyCollectorTarget2(type);
}

bool Match3MyTargetItemManager::CanAddMainTargetItem(Goal type) const {
  const Goal kind = CheckAnyType(type);
  const Match3TargetItemBaseModel* const goal = GetTargetItemBaseModel(kind);
  // Pieces in the air count as collected: with 3 remaining and 2 pending, one more may fly, and
  // with 3 pending none.
  return goal && !HasLevelEnded() && (Pending(kind) < goal->Remaining() || FliesEvenWhenMet(kind));
}

bool Match3MyTargetItemManager::CanAddCandyCollectorTargetItem(Goal type) const {
  const Goal kind = CheckAnyType(type);
  const BlockPtr* const collector = CandyCollectorTargetItems.Find(kind);
  return collector && *collector && !HasLevelEnded() && (*collector)->durability > Pending(kind);
}

// Sets no limit by durability: more pieces may fly to a waiting block than it needs, and
// FeedCollector ignores those that land once it is full.
bool Match3MyTargetItemManager::CanAddCandyCollectorTarget2(Goal type) const {
  return WaitingCollector(CheckAnyType(type)) && !HasLevelEnded();
}

bool Match3MyTargetItemManager::IsTargetItem(DropItemType type) const { return IsTarget(GoalOfColored(type)); }

bool Match3MyTargetItemManager::IsAvailableInTarget(ObstacleItemType ItemType) const {
  return IsTarget(BoardCandyObstacleItemTypeExtension::GetTargetTypeForObstacle(ItemType));
}

bool Match3MyTargetItemManager::IsCandyCollectorTargetItem(Goal type) const {
  return CandyCollectorTargetItems.contains(CheckAnyType(type)) || WaitingCollector(type);
}

// Returns true while the level has this goal and it is still open; false both for a met goal and
// for a kind without one.
bool Match3MyTargetItemManager::IsTargetItemComplete(Goal type) const {
  const Match3TargetItemBaseModel* const goal = GetTargetItemBaseModel(type);
  return goal && !goal->IsMet();
}

std::vector<GoalModelPtr> Match3MyTargetItemManager::GetUnfinishedTargets() const {
  std::vector<GoalModelPtr> open = currentItembaseTargetsItem;
  std::erase_if(open, [](const GoalModelPtr& goal) { return goal->IsMet(); });
  return open;
}

Match3TargetItemBaseModel* Match3MyTargetItemManager::GetTargetItemBaseModel(Goal type) const {
  const auto found =
      std::ranges::find(currentItembaseTargetsItem, type, &Match3TargetItemBaseModel::match3targetItemType);
  return found == currentItembaseTargetsItem.end() ? nullptr : found->get();
}

bool Match3MyTargetItemManager::AreAllTargetsItemComplete() const {
  return std::ranges::all_of(currentItembaseTargetsItem, &Match3TargetItemBaseModel::IsMet);
}

bool Match3MyTargetItemManager::AreCurrentBoardAreaTargetsItemComplete() const {
  if (!intCommitsPair.empty()) return false;
  return !MyBoardManager::Instance->IsMultipleBoard() || Match3LimitsDataManager::Instance->CheckBoardAreaLimits();
}

// Looks ahead to the landings: a goal of 10 with 7 collected and 3 in the air counts as complete.
bool Match3MyTargetItemManager::AreTargetsCompleteWithIntCommitPairs() const {
  return isTargetItemExist && std::ranges::all_of(currentItembaseTargetsItem, [this](const GoalModelPtr& goal) {
           return Pending(goal->match3targetItemType) >= goal->Remaining();
         });
}

Match3MyTargetItemManager::BlockPtr Match3MyTargetItemManager::WaitingCollector(Goal type) const {
  const auto found = std::ranges::find(OtherCandyCollectorTargetItem, type, &std::pair<Goal, BlockPtr>::first);
  return found == OtherCandyCollectorTargetItem.end() ? nullptr : found->second;
}

// `type` must be folded already, because the lookups here take it as it is. The active block has
// precedence; once enough pieces are on their way to fill it, the next ones go to the first block
// that waits.
Match3MyTargetItemManager::BlockPtr Match3MyTargetItemManager::CollectorFor(Goal type) const {
  if (CanAddCandyCollectorTargetItem(type)) return *CandyCollectorTargetItems.Find(type);
  return CanAddCandyCollectorTarget2(type) ? WaitingCollector(type) : nullptr;
}

// Counts a piece that has reached its collector block. When the block is full, the next block that waits for this kind
// takes its place. The full block may be in either list, because a waiting block may have moved up while the piece
// flew.
void Match3MyTargetItemManager::FeedCollector(Goal type, const BlockPtr& block) {
  if (block->durability <= 0) return;
  SquareGroupBlockManager::Instance->DecreaseSquareGroupBlockDurability(
      block->mainPosition, TriggeredSourceType::CandyCollectorTarget, UniqueIncreamentalID::Undefined,
      DropItemType::None);
  if (block->durability > 0 || std::erase(OtherCandyCollectorTargetItem, std::pair(type, block)) > 0) return;
  // With A active and B and C waiting, a full A is replaced by B, and C stays in the list. If B
  // fills up first, the check above only takes it out of the list.
  CandyCollectorTargetItems.erase(type);
  const BlockPtr next = WaitingCollector(type);
  if (!next) return;
  CandyCollectorTargetItems[type] = next;
  std::erase(OtherCandyCollectorTargetItem, std::pair(type, next));
}

void Match3MyTargetItemManager::CreateTween(SquarePos position, DropItemType type, float appendInterval) {
  const Vec3 start = WorldPositionOf(position);
  if (type == DropItemType::Penguin) return CreateTween(start, Goal::Penguin, appendInterval);
  if (type == DropItemType::LeafAndTeddy) return CreateTween(start, Goal::LeafAndTeddy, appendInterval);
  const bool hasOwnLook = CheckBoomerangAt(type) || CheckBalloonAt(type);
  CreateTween(start, GoalOfColored(type), appendInterval, hasOwnLook ? type : DropItemType::None);
}

void Match3MyTargetItemManager::CreateTween(Vec3 startPosition, Goal type, float appendInterval,
                                            DropItemType selectedType) {
  const Goal kind = CheckAnyType(type);
  const Match3TargetObjectView* const icon =
      CanAddMainTargetItem(kind) ? targetsItemView->GetTargetItemViewFor(kind) : nullptr;
  const BlockPtr collector = icon ? nullptr : CollectorFor(kind);
  const GameObject* const mouth = collector ? MouthOf(*collector) : nullptr;
  if (!icon && !mouth) return;
  // Uses `type`, not `kind`, so that a bomb still looks like a bomb when it counts for AnyPowerUp.
  GameObject* const piece = GarbageBoy::SpawnThis(FlightTemplate(type), startPosition, 0, dropTweenContainer);
  if (!piece) return;

  // Comes after the last early return: a commit without a flight would stay pending and hold back
  // the next board area.
  const int guid = CommitPairTarget(kind, 1);
  BoardAnimationTrackMaster::Instance->AsignAnimation(*piece, kFlight);
  GoalFlights::Dress(*piece, type, selectedType);
  // Keeps the block chosen at the start, for by the landing another one may be the active block of
  // this kind.
  const auto land = [this, guid, kind, collector] {
    PushTargetItem(guid);
    if (collector) FeedCollector(kind, collector);
  };
  Audio::Play("level/goal-fly", {.minGap = Audio::kUsualGap});
  const Vec3 end = icon ? icon->PictureBox().Center() : mouth->Position();
  GoalFlights::FlyPiece(*piece, startPosition, end, appendInterval, {this, land});
}

void Match3MyTargetItemManager::CreateCoinItemTween(SquarePos startPosition, CoinGiverTypeEnum type) {
  CreateCoinItemTween(WorldPositionOf(startPosition), type);
}

void Match3MyTargetItemManager::CreateCoinItemTween(Vec3 startPosition, CoinGiverTypeEnum type) {
  const Ref<CoinItemBaseView> counter = targetsItemView->GetCoinItemView();
  if (!counter || !counter->targetTransform) return;
  GameObject* const coin = GarbageBoy::SpawnThis(FlightTemplate(type), startPosition, 0, dropTweenContainer);
  if (!coin) return;

  ++activeCoinTweenAmount;
  // The counter is checked again, as it may be gone by the landing; the coin is added either way.
  const auto land = [this, type, counter] {
    --activeCoinTweenAmount;
    targetsItemView->AddToCoinItem(type);
    if (counter) counter->AnimateIncrease();
  };
  GoalFlights::FlyCoin(*coin, startPosition, counter->targetTransform->Get<Rect>()->WorldCenter(), {this, land});
}

void Match3MyTargetItemManager::CreateChocoKulfiTween(GameObject& ChocoKulfiObject) {
  const Match3TargetObjectView* const icon = targetsItemView->GetTargetItemViewFor(Goal::ChocoKulfi);
  // A lolly that isn't needed goes back to the pool at once. Otherwise the object itself flies,
  // not a piece made from a template.
  if (!icon || !CanAdd(Goal::ChocoKulfi)) return GarbageBoy::DespawnThis(&ChocoKulfiObject);
  const int guid = CommitPairTarget(Goal::ChocoKulfi, 1);
  BoardAnimationTrackMaster::Instance->AsignAnimation(ChocoKulfiObject, "ChocoKulfiTween");
  GoalFlights::FlyKulfi(ChocoKulfiObject, icon->PictureBox(), {this, [this, guid] { PushTargetItem(guid); }});
}

const TemplatePtr& Match3MyTargetItemManager::FlightTemplate(Goal type) const {
  const TemplatePtr* const own = tweenUITemplates.Find(type);
  return own ? *own : dropTweenUITemplate;
}

const TemplatePtr& Match3MyTargetItemManager::FlightTemplate(CoinGiverTypeEnum type) const {
  using enum CoinGiverTypeEnum;
  if (type == MoneyBank) return MoneyBankCoinTweenUITemplate;
  if (type == Chest) return chestCoinTweenUITemplate;
  if (IsOneOf(type, {Bomb, RocketHorizontal, RocketVertical, MultiColorBooster, Propeller})) return coinTweenUITemplate;
  // Another giver needs a template of its own or a place in the list above, or its coin ends here
  // with an exception.
  throw std::out_of_range("type");
}
