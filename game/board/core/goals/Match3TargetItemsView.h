#pragma once

#include <map>
#include <memory>
#include <span>

#include "engine/objects/Component.h"
#include "game/board/core/goals/Match3TargetItemBaseModel.h"
#include "game/board/core/kinds/DropItemType.h"

class CoinItemBaseView;
class Match3TargetObjectView;
class Template;

// The goal panel. Its children are either an icon for each goal, or the coin counter.
class Match3TargetItemsView final : public Component {
 public:
  static void Describe(Description<Match3TargetItemsView>& type);

  void SetTargetItemsView(std::span<const GoalModelPtr> currentTargetItems);
  // The counter starts at the level's own coins.
  void SetCoinItemView();
  void AddToCoinItem(CoinGiverTypeEnum selectedType);
  void UpdateBoardViews();
  void Clear();

  // None for what is not shown.
  Match3TargetObjectView* GetTargetItemViewFor(Match3TargetItemEnum type) const;
  Match3TargetObjectView* GetTargetItemViewFor(DropItemType type) const {
    return GetTargetItemViewFor(Match3TargetItemEnum(type));
  }
  CoinItemBaseView* GetCoinItemView() const;

  // Collected since the counter was shown.
  int extraCoinAmount = 0;

 private:
  std::shared_ptr<const Template> targetItemsViewTemplate;
  // Half as wide, for more goals than fit below each other.
  std::shared_ptr<const Template> narrowViewTemplate;
  std::shared_ptr<const Template> coinItemTemplate;
  std::map<Match3TargetItemEnum, Ref<Match3TargetObjectView>> targetItemViews;
  Ref<CoinItemBaseView> coinItemView;
};
