#include "game/liveops/passes/SeasonPassClaims.h"

#include <algorithm>

#include "game/liveops/passes/SeasonPassController.h"
#include "game/shell/helpers/GameExtensions.h"

SeasonPassClaims::SeasonPassClaims(const SeasonPassData& pass, int keys, SeasonPassPlayerData& player)
    : pass(pass), player(player), chest(pass, {pass, keys}, player) {
  const bool isBought = player.HasBought(pass.SeasonPassTypeID());
  const int reached = SeasonPassStateData(pass, keys).currentSeasonPassRewardIndex;
  // Leave out the initial step's paid reward: the purchase of the pass pays it.
  AddIfOpen(pass.initialSeasonPassRewardTargetData, SeasonPassState::NORMAL);
  for (int i = 0; i < reached; ++i) {
    AddIfOpen(pass.seasonPassRewardTargetDatas[i], SeasonPassState::NORMAL);
    if (isBought) AddIfOpen(pass.seasonPassRewardTargetDatas[i], SeasonPassState::PURCHASED);
  }
}

void SeasonPassClaims::AddIfOpen(const SeasonPassRewardTargetData& step, SeasonPassState track) {
  if (!step.GetRewardData(track) || player.HasEverCollected(pass.GetSeasonPassRewardIdOf(step, track))) return;
  open.push_back({&step, track});
}

bool SeasonPassClaims::IsAny(bool withInitialReward) const {
  const auto counts = [&](const Claim& claim) {
    return withInitialReward || claim.step != &pass.initialSeasonPassRewardTargetData;
  };
  return std::ranges::any_of(open, counts) || chest.CanClaimSeasonPassCoinsChest();
}

std::vector<int> SeasonPassClaims::Steps() const {
  std::vector<int> steps;
  for (const Claim& claim : open) steps.push_back(pass.StepNumberOf(*claim.step));
  return steps;
}

SeasonPassRewardCollection SeasonPassClaims::ClaimAll(bool withChest) {
  SeasonPassRewardCollection collection;
  for (const auto& [step, track] : std::exchange(open, {})) {
    const std::vector<ItemAmountPair> items = pass.ItemsOf(*step, track);
    SeasonPassController::CollectTargetEvent(pass.SidePanels, track, pass.StepNumberOf(*step), items);
    player.AddCollected(pass.GetSeasonPassRewardIdOf(*step, track), items, pass.NeedsPurchase(track));
    collection.AddRewards(items);
  }
  player.SaveRewardsPlayerData();
  if (withChest && chest.CanClaimSeasonPassCoinsChest()) {
    const std::vector<ItemAmountPair> items = chest.TakeReward();
    collection.AddRewards(items);
    SeasonPassController::CollectTargetEvent(pass.SidePanels, items);
  }
  if (!collection.rewards.empty()) SeasonPassController::AddFirebaseEntryInTestDoc(collection.rewards);
  return collection;
}

SeasonPassRewardCollection SeasonPassClaims::ClaimAllOfEndedPeriod() {
  const bool paysChest = chest.CanClaimSeasonPassCoinsChest();
  SeasonPassRewardCollection collection = ClaimAll(true);
  if (paysChest) chest.NotePaidCoins();
  collection.AddRewards(chest.ClaimUnpaidCoins());
  return collection;
}

SeasonPassRewardCollection SeasonPassClaims::ClaimAndPayAll(bool withChest) {
  SeasonPassRewardCollection collection = ClaimAll(withChest);
  GameExtensions::AddInInventory(collection.rewards);
  return collection;
}
