#pragma once

#include <map>
#include <memory>
#include <vector>

#include "engine/objects/Ordered.h"
#include "game/board/core/goals/Match3TargetItemBaseModel.h"
#include "game/board/core/kinds/DropItemType.h"
#include "game/board/core/level/BoardRoles.h"

class Match3TargetItemsView;
class Template;
enum class ObstacleItemType;

// Counts the level's goals, and lets collected pieces fly to them. A piece counts when it lands. Until then it is
// pending, and functions like CanAdd already take it into account. Some kinds count for a goal of another name: a bomb
// counts for AnyPowerUp.
// Collector blocks on the board take the pieces that no goal on the panel needs.
class Match3MyTargetItemManager final : public BoardManager<Match3MyTargetItemManager>, public I_LevelGoals {
 public:
  using Goal = Match3TargetItemEnum;
  using BlockPtr = std::shared_ptr<SquareGroupBlockModel>;

  // Part of the animation key of every piece that flies to a goal.
  static constexpr std::string_view kFlight = "DropTween";

  static void Describe(Description<Match3MyTargetItemManager>& type);

  // Adds a goal to the level. The type CoinObstacle adds none, but makes the level a bonus level.
  void CreateTargetItemModel(Goal type, int goal) override;
  void RegisterCandyCollectorTargetItem(Goal type, BlockPtr block) override;
  void InitLevel(CandyLevelModelData& level) override;
  void Clear() override;
  CandyLevelNameView* LevelNameView() const override;
  GameObject* DropTweenContainer() const override;

  // Counts the pieces for the goal at once, without a flight. This can win the level or move play to the next area.
  void AddToTargetItem(Goal type, int count);
  void AddToTargetItem(DropItemType dropItemType, int count) { AddToTargetItem(Goal(dropItemType), count); }
  // Raises the number that must be collected.
  void AddToGoalItem(Goal type, int count);
  void CheckTargetCompleteTest();
  // Registers pieces that will count later, and returns an id. With this id, PushTargetItem counts them and
  // CancelCommit drops them. Both ignore unknown ids.
  int CommitPairTarget(Goal type, int amount);
  void PushTargetItem(int guid);
  void CancelCommit(int guid) { intCommitsPair.erase(guid); }
  void PushAllCommits();

  // Whether one more piece may fly to a goal or a collector block. False if enough pieces are collected or on their
  // way, and always when the level has ended. Penguins, teddies and greedy creatures may fly to their goal even when it
  // is reached.
  bool CanAdd(Goal type) const;
  bool CanAdd(DropItemType type) const { return CanAdd(Goal(type)); }
  bool CanAddMainTargetItem(Goal type) const;
  bool CanAddCandyCollectorTargetItem(Goal type) const;
  bool CanAddCandyCollectorTarget2(Goal type) const;
  Goal CheckAnyType(Goal type) const;
  // Whether the level has this goal. It may be reached already.
  bool IsTarget(Goal type) const { return GetTargetItemBaseModel(CheckAnyType(type)) != nullptr; }
  // Whether the level has this goal, and CanAdd is true for it.
  bool IsOpen(Goal type) const { return IsTarget(type) && CanAdd(type); }
  bool IsTargetItem(DropItemType type) const;
  bool IsAvailableInTarget(DropItemType type) const { return IsTargetItem(type); }
  bool IsAvailableInTarget(ObstacleItemType ItemType) const;
  bool IsCandyCollectorTargetItem(Goal type) const;
  bool IsCandyCollectorTargetItem(DropItemType type) const { return IsCandyCollectorTargetItem(Goal(type)); }
  // Misleading name: true if the level has exactly this goal and it is not reached yet.
  bool IsTargetItemComplete(Goal type) const;
  bool IsTargetItemComplete(DropItemType type) const { return IsTargetItemComplete(Goal(type)); }
  std::vector<GoalModelPtr> GetUnfinishedTargets() const;
  // Returns the goal of exactly this type, or null. Unlike CheckAnyType, doesn't find AnyPowerUp for a bomb.
  Match3TargetItemBaseModel* GetTargetItemBaseModel(Goal type) const;
  bool AreAllTargetsItemComplete() const;
  bool AreCurrentBoardAreaTargetsItemComplete() const;
  // Whether all goals will be reached when the pending pieces have landed.
  bool AreTargetsCompleteWithIntCommitPairs() const;
  bool IsCurrentLevelBonusLevel() const { return IsBonusLevel; }
  int GetActiveCoinItemTweenAmount() const { return activeCoinTweenAmount; }

  // These count the pieces that chocolate boxes are throwing, and the buckets of lollies that are tipping over. Play
  // doesn't leave the area before they have finished.
  void AddChocolateTweenWait() { ++activeChocolatePieceTweenAmount; }
  void RemoveChocolateTweenWait() { --activeChocolatePieceTweenAmount; }
  bool IsChocolateTweenActive() const { return activeChocolatePieceTweenAmount != 0; }
  void AddIceBucketTweenWait() { ++activeIceBucketTweenAmount; }
  void RemoveIceBucketTweenWait() { --activeIceBucketTweenAmount; }
  bool IsIceBucketTweenActive() const { return activeIceBucketTweenAmount != 0; }

  // These two let a piece fly to its goal or collector block. If neither needs the piece, nothing flies. The piece
  // starts after `appendInterval` seconds. `selectedType` is the colour of a balloon or boomerang.
  void CreateTween(SquarePos position, DropItemType type, float appendInterval);
  void CreateTween(Vec3 startPosition, Goal type, float appendInterval, DropItemType selectedType = DropItemType::None);
  // These two let a coin fly to the coin counter. If the panel doesn't show the counter, nothing flies.
  void CreateCoinItemTween(SquarePos startPosition, CoinGiverTypeEnum type);
  void CreateCoinItemTween(Vec3 startPosition, CoinGiverTypeEnum type);
  // Lets a lolly that was freed from the ice fly to its goal. The object itself flies, and then returns to the pool.
  void CreateChocoKulfiTween(GameObject& ChocoKulfiObject);

  Ref<Match3TargetItemsView> targetsItemView;
  Ref<CandyLevelNameView> levelNameView;
  Ref<GameObject> dropTweenContainer;
  Ref<GameObject> tweenShadowContainer;
  std::vector<GoalModelPtr> currentItembaseTargetsItem;
  bool isTargetItemExist = false;
  // How many creams from cream machines are in the air: first the white ones, then the yellow ones.
  int activeCreamTweenAmount = 0;
  int YellowCreamTweenAmount = 0;

 private:
  using TemplatePtr = std::shared_ptr<const Template>;

  int Pending(Goal type) const;
  BlockPtr WaitingCollector(Goal type) const;
  BlockPtr CollectorFor(Goal type) const;
  void FeedCollector(Goal type, const BlockPtr& block);
  const TemplatePtr& FlightTemplate(Goal type) const;
  const TemplatePtr& FlightTemplate(CoinGiverTypeEnum type) const;

  // The templates of what flies to the panel. A kind that isn't in `tweenUITemplates` uses `dropTweenUITemplate`. A
  // coin's template depends on where the coin comes from.
  TemplatePtr dropTweenUITemplate;
  OrderedMap<Goal, TemplatePtr> tweenUITemplates;
  TemplatePtr coinTweenUITemplate;
  TemplatePtr MoneyBankCoinTweenUITemplate;
  TemplatePtr chestCoinTweenUITemplate;

  std::map<int, Match3TargetObjectCommitItem> intCommitsPair;
  // For each kind of piece, the first has the collector block that is being filled now. The second has the blocks that
  // are filled after it.
  OrderedMap<Goal, BlockPtr> CandyCollectorTargetItems;
  std::vector<std::pair<Goal, BlockPtr>> OtherCandyCollectorTargetItem;
  int activeCoinTweenAmount = 0;
  int activeChocolatePieceTweenAmount = 0;
  int activeIceBucketTweenAmount = 0;
  bool IsBonusLevel = false;
};
