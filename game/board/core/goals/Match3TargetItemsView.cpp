/*
 * Fills the goal panel by spawning children under its own object, in one of two modes: goal icons
 * or a coin counter. Both setup methods clear the panel first, so the two modes never mix, and set
 * the collected coins back to 0. The icons are found again through a map from goal type to icon,
 * and the counter through a reference. A collected coin is priced by its source and added to the
 * running total, and to the counter if that is showing.
 */
#include "game/board/core/goals/Match3TargetItemsView.h"

#include "engine/objects/GameObject.h"
#include "engine/objects/Template.h"
#include "game/board/core/goals/CoinItemBaseView.h"
#include "game/board/core/goals/Match3MyTargetItemManager.h"
#include "game/board/core/goals/Match3TargetObjectView.h"
#include "game/ports/LevelProgressPort.h"
#include "game/shell/settings/GameConfigManager.h"

REGISTER(Match3TargetItemsView);

namespace {

// Up to 4 goals get wide icons. With a fifth, all icons become narrow, because one template is
// chosen for the whole panel.
constexpr size_t kMaxWideIcons = 4;

// Both rocket directions read the same setting, so they always pay the same.
constexpr std::pair<CoinGiverTypeEnum, std::string_view> kRewardSettings[] = {
    {CoinGiverTypeEnum::Bomb, "CoinReward.Bomb"},
    {CoinGiverTypeEnum::RocketHorizontal, "CoinReward.Rocket"},
    {CoinGiverTypeEnum::RocketVertical, "CoinReward.Rocket"},
    {CoinGiverTypeEnum::MultiColorBooster, "CoinReward.MultiColorBooster"},
    {CoinGiverTypeEnum::Propeller, "CoinReward.Propeller"},
    {CoinGiverTypeEnum::MoneyBank, "CoinReward.MoneyBank"},
    {CoinGiverTypeEnum::Chest, "CoinReward.Chest"},
};

int RewardFor(CoinGiverTypeEnum giver) {
  for (const auto& [kind, setting] : kRewardSettings) {
    // The setting is multiplied by the level's coin factor: a setting of 2 and a factor of 3 give
    // 6 coins.
    if (kind == giver)
      return GameConfigManager::Instance->GetIntConfiguration(setting, 1) * LevelProgressPort::Get().GetCoinFactor();
  }
  // A source without a row in the table pays nothing.
  return 0;
}

}  // namespace

void Match3TargetItemsView::Describe(Description<Match3TargetItemsView>& type) {
  type.Field("targetItemsViewTemplate", &Match3TargetItemsView::targetItemsViewTemplate)
      .Field("narrowViewTemplate", &Match3TargetItemsView::narrowViewTemplate)
      .Field("coinItemTemplate", &Match3TargetItemsView::coinItemTemplate);
}

void Match3TargetItemsView::SetTargetItemsView(std::span<const GoalModelPtr> currentTargetItems) {
  Clear();
  // Reset here and not in Clear, so clearing the panel alone keeps the total.
  extraCoinAmount = 0;
  const Template& look = currentTargetItems.size() > kMaxWideIcons ? *narrowViewTemplate : *targetItemsViewTemplate;
  for (const GoalModelPtr& goal : currentTargetItems) {
    Match3TargetObjectView* const icon = look.Spawn(&Object()).Get<Match3TargetObjectView>();
    icon->SetTargetView(goal);
    // The map holds one icon for each type. If a type came twice, only the later icon would be
    // found and updated.
    targetItemViews[goal->match3targetItemType] = icon;
  }
}

void Match3TargetItemsView::SetCoinItemView() {
  Clear();
  extraCoinAmount = 0;
  coinItemView = coinItemTemplate->Spawn(&Object()).Get<CoinItemBaseView>();
  const bool hasGoals = Match3MyTargetItemManager::Instance->isTargetItemExist;
  coinItemView->amount = hasGoals ? LevelProgressPort::Get().GetLevelCoins() : 0;
  coinItemView->UpdateItemView();
}

void Match3TargetItemsView::AddToCoinItem(CoinGiverTypeEnum selectedType) {
  const int reward = RewardFor(selectedType);
  // Added before the check below, so coins also count while the panel shows goals.
  extraCoinAmount += reward;
  if (!coinItemView) return;
  coinItemView->amount += reward;
  coinItemView->UpdateItemView();
}

void Match3TargetItemsView::UpdateBoardViews() {
  for (const auto& [kind, icon] : targetItemViews) icon->UpdateBoardView();
}

void Match3TargetItemsView::Clear() {
  for (GameObject* const child : Object().Children()) child->Destroy();
  targetItemViews.clear();
  coinItemView = nullptr;
}

Match3TargetObjectView* Match3TargetItemsView::GetTargetItemViewFor(Match3TargetItemEnum type) const {
  const auto found = targetItemViews.find(type);
  return found == targetItemViews.end() ? nullptr : found->second.Get();
}

CoinItemBaseView* Match3TargetItemsView::GetCoinItemView() const { return coinItemView; }
