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

// The goal panel. It shows either an icon for each goal, or the coin counter.
class Match3TargetItemsView final : public Component {
 public:
  static void Describe(Description<Match3TargetItemsView>& type);

  void SetTargetItemsView(std::span<const GoalModelPtr> currentTargetItems);
  // Shows the coin counter. It starts with the coins for winning the level, or with 0 in a level without goals.
  void SetCoinItemView();
  void AddToCoinItem(CoinGiverTypeEnum selectedType);
  void UpdateBoardViews();
  void Clear();

  // Returns null if the panel has no icon for this goal.
  Match3TargetObjectView* GetTargetItemViewFor(Match3TargetItemEnum type) const;
  Match3TargetObjectView* GetTargetItemViewFor(DropItemType type) const {
    return GetTargetItemViewFor(Match3TargetItemEnum(type));
  }
  CoinItemBaseView* GetCoinItemView() const;

  // The coins that were collected on the board since the panel was last set up.
  int extraCoinAmount = 0;

 private:
  std::shared_ptr<const Template> targetItemsViewTemplate;
  // An icon of half the width. Used when the goals don't fit below each other.
  std::shared_ptr<const Template> narrowViewTemplate;
  std::shared_ptr<const Template> coinItemTemplate;
  std::map<Match3TargetItemEnum, Ref<Match3TargetObjectView>> targetItemViews;
  Ref<CoinItemBaseView> coinItemView;
};
