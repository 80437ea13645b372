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

// The level's goals, and what flies to them. A flight counts when it lands; until then it is pending, and the
// questions reckon with it. Related kinds are folded onto the goal that takes them: a bomb onto AnyPowerUp.
// Collector blocks on the board take what the panel does not want.
class Match3MyTargetItemManager final : public BoardManager<Match3MyTargetItemManager>, public I_LevelGoals {
 public:
  using Goal = Match3TargetItemEnum;
  using BlockPtr = std::shared_ptr<SquareGroupBlockModel>;

  // In the animation keys of what flies to a goal.
  static constexpr std::string_view kFlight = "DropTween";

  static void Describe(Description<Match3MyTargetItemManager>& type);

  // The coin goal makes no goal, but a bonus level.
  void CreateTargetItemModel(Goal type, int goal) override;
  void RegisterCandyCollectorTargetItem(Goal type, BlockPtr block) override;
  void InitLevel(CandyLevelModelData& level) override;
  void Clear() override;
  CandyLevelNameView* LevelNameView() const override;
  GameObject* DropTweenContainer() const override;

  // Counts at once, and may end the level or the area.
  void AddToTargetItem(Goal type, int count);
  void AddToTargetItem(DropItemType dropItemType, int count) { AddToTargetItem(Goal(dropItemType), count); }
  // Makes the goal larger.
  void AddToGoalItem(Goal type, int count);
  void CheckTargetCompleteTest();
  // Gives the id of a pending count. Unknown ids are harmless.
  int CommitPairTarget(Goal type, int amount);
  void PushTargetItem(int guid);
  void CancelCommit(int guid) { intCommitsPair.erase(guid); }
  void PushAllCommits();

  // Whether one more would still count somewhere. Never once the level is won or lost.
  bool CanAdd(Goal type) const;
  bool CanAdd(DropItemType type) const { return CanAdd(Goal(type)); }
  bool CanAddMainTargetItem(Goal type) const;
  bool CanAddCandyCollectorTargetItem(Goal type) const;
  bool CanAddCandyCollectorTarget2(Goal type) const;
  Goal CheckAnyType(Goal type) const;
  // Whether the level has that goal, met or not.
  bool IsTarget(Goal type) const { return GetTargetItemBaseModel(CheckAnyType(type)) != nullptr; }
  // Whether it has that goal, and one more would still count.
  bool IsOpen(Goal type) const { return IsTarget(type) && CanAdd(type); }
  bool IsTargetItem(DropItemType type) const;
  bool IsAvailableInTarget(DropItemType type) const { return IsTargetItem(type); }
  bool IsAvailableInTarget(ObstacleItemType ItemType) const;
  bool IsCandyCollectorTargetItem(Goal type) const;
  bool IsCandyCollectorTargetItem(DropItemType type) const { return IsCandyCollectorTargetItem(Goal(type)); }
  // Despite the name: true while exactly that goal exists and is still open.
  bool IsTargetItemComplete(Goal type) const;
  bool IsTargetItemComplete(DropItemType type) const { return IsTargetItemComplete(Goal(type)); }
  std::vector<GoalModelPtr> GetUnfinishedTargets() const;
  // Without folding; none for another kind.
  Match3TargetItemBaseModel* GetTargetItemBaseModel(Goal type) const;
  bool AreAllTargetsItemComplete() const;
  bool AreCurrentBoardAreaTargetsItemComplete() const;
  // What is in the air will win the level.
  bool AreTargetsCompleteWithIntCommitPairs() const;
  bool IsCurrentLevelBonusLevel() const { return IsBonusLevel; }
  int GetActiveCoinItemTweenAmount() const { return activeCoinTweenAmount; }

  // While a block throws, its area is not finished.
  void AddChocolateTweenWait() { ++activeChocolatePieceTweenAmount; }
  void RemoveChocolateTweenWait() { --activeChocolatePieceTweenAmount; }
  bool IsChocolateTweenActive() const { return activeChocolatePieceTweenAmount != 0; }
  void AddIceBucketTweenWait() { ++activeIceBucketTweenAmount; }
  void RemoveIceBucketTweenWait() { --activeIceBucketTweenAmount; }
  bool IsIceBucketTweenActive() const { return activeIceBucketTweenAmount != 0; }

  // Nothing flies when nobody wants it. The piece waits `appendInterval` seconds; `selectedType` is its look.
  void CreateTween(SquarePos position, DropItemType type, float appendInterval);
  void CreateTween(Vec3 startPosition, Goal type, float appendInterval, DropItemType selectedType = DropItemType::None);
  // Nothing flies while the panel shows no coin counter.
  void CreateCoinItemTween(SquarePos startPosition, CoinGiverTypeEnum type);
  void CreateCoinItemTween(Vec3 startPosition, CoinGiverTypeEnum type);
  // The freed lolly's own object flies, and goes back to the pool.
  void CreateChocoKulfiTween(GameObject& ChocoKulfiObject);

  Ref<Match3TargetItemsView> targetsItemView;
  Ref<CandyLevelNameView> levelNameView;
  Ref<GameObject> dropTweenContainer;
  Ref<GameObject> tweenShadowContainer;
  std::vector<GoalModelPtr> currentItembaseTargetsItem;
  bool isTargetItemExist = false;
  // The creams that a machine has thrown and that have not landed.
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

  // The flying pieces by the kind that is reported, and by the coin's giver.
  TemplatePtr dropTweenUITemplate;
  OrderedMap<Goal, TemplatePtr> tweenUITemplates;
  TemplatePtr coinTweenUITemplate;
  TemplatePtr MoneyBankCoinTweenUITemplate;
  TemplatePtr chestCoinTweenUITemplate;

  std::map<int, Match3TargetObjectCommitItem> intCommitsPair;
  // The collector that takes a kind now, and those that wait behind it.
  OrderedMap<Goal, BlockPtr> CandyCollectorTargetItems;
  std::vector<std::pair<Goal, BlockPtr>> OtherCandyCollectorTargetItem;
  int activeCoinTweenAmount = 0;
  int activeChocolatePieceTweenAmount = 0;
  int activeIceBucketTweenAmount = 0;
  bool IsBonusLevel = false;
};
