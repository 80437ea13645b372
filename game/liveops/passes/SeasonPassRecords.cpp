#include "game/liveops/passes/SeasonPassRecords.h"

#include <algorithm>

#include "engine/objects/Log.h"
#include "engine/objects/Strings.h"
#include "game/core/store/DBKeys.h"
#include "game/core/store/SPrefs.h"
#include "game/liveops/passes/SeasonPassController.h"
#include "game/services/accounts/cloudsave/BoughtItems.h"
#include "game/shell/payouts/Payouts.h"

namespace {

std::vector<std::string> IdsIn(std::string_view text, char separator) {
  return text.empty() ? std::vector<std::string>() : Strings::Split(text, separator);
}

}  // namespace

SeasonPassPlayerData::SeasonPassPlayerData(std::string activeID, std::string_view purchased, std::string_view collected)
    : currentActiveSeasonPassID(std::move(activeID)),
      purchasedSeasonPassIDs(IdsIn(purchased, PurchasedPassIDsSeperator)),
      collectedRewardsIDs(IdsIn(collected, CollectedRewardsIDsSeperator)) {}

SeasonPassPlayerData SeasonPassPlayerData::Stored() {
  return {SPrefs::GetString(DBKeys::SeasonPassActiveID), SPrefs::GetString(DBKeys::SeasonPassPurchaseIDs),
          SPrefs::GetString(DBKeys::SeasonPassCollectedRewardsIDs)};
}

void SeasonPassPlayerData::ResetCurrentSeasonPassKeys() {
  for (const SeasonPassType type : kSeasonPassTypes) SeasonPassController::SetSeasonPassCollectedKeyCount(type, 0);
}

bool SeasonPassPlayerData::HasBought(std::string_view typeID) const {
  return std::ranges::find(purchasedSeasonPassIDs, typeID) != purchasedSeasonPassIDs.end();
}

bool SeasonPassPlayerData::HasCollected(std::string_view rewardID) const {
  return std::ranges::find(collectedRewardsIDs, rewardID) != collectedRewardsIDs.end();
}

bool SeasonPassPlayerData::HasEverCollected(std::string_view rewardID) const {
  return HasCollected(rewardID) || Payouts::IsPaid(rewardID, Payouts::Round::ForGood());
}

void SeasonPassPlayerData::AddCollected(std::string rewardID, const std::vector<ItemAmountPair>& items,
                                        bool isOfPurchase) {
  Payouts::NoteClaimed(rewardID, Payouts::Round::ForGood(), items);
  if (isOfPurchase) BoughtItems::Note(items);
  collectedRewardsIDs.push_back(std::move(rewardID));
}

void SeasonPassPlayerData::SaveCurrentSeasonPassID() const {
  SPrefs::SetString(DBKeys::SeasonPassActiveID, currentActiveSeasonPassID);
}

void SeasonPassPlayerData::SavePurchasedSeasonPassPlayerData() const {
  SPrefs::SetString(DBKeys::SeasonPassPurchaseIDs,
                    Strings::Join(purchasedSeasonPassIDs, {&PurchasedPassIDsSeperator, 1}));
}

void SeasonPassPlayerData::SaveRewardsPlayerData() const {
  SPrefs::SetString(DBKeys::SeasonPassCollectedRewardsIDs,
                    Strings::Join(collectedRewardsIDs, {&CollectedRewardsIDsSeperator, 1}));
}

SeasonPassStateData::SeasonPassStateData(const SeasonPassData& pass, int totalKeys)
    : currentSeasonPassProgress(totalKeys), totalKeysCollected(totalKeys) {
  for (const SeasonPassRewardTargetData& step : pass.seasonPassRewardTargetDatas) {
    nextSeasonPassTarget = step._passRewardTarget(pass.SidePanels);
    if (nextSeasonPassTarget > currentSeasonPassProgress) return;
    currentSeasonPassProgress -= nextSeasonPassTarget;
    currentSeasonPassRewardIndex = nextSeasonPassRewardIndex++;
  }
  nextSeasonPassTarget = pass.totalEquivalentKeysForGoldenChest;
  currentSeasonPassProgress %= std::max(1, nextSeasonPassTarget);
}

void SeasonPassRewardCollection::AddRewards(const ItemAmountPair& pair) {
  const auto held = std::ranges::find(rewards, pair.itemType, &ItemAmountPair::itemType);
  if (held == rewards.end()) return rewards.push_back(pair);
  held->amount += pair.amount;
}

void SeasonPassRewardCollection::AddRewards(const std::vector<ItemAmountPair>& pairs) {
  for (const ItemAmountPair& pair : pairs) AddRewards(pair);
}

SeasonPassPanelUIData::SeasonPassPanelUIData()
    : SeasonPassPanelUIData(SeasonPassController::instance->GetTotalCollectedKeys()) {}

SeasonPassPanelUIData::SeasonPassPanelUIData(int totalKeys) {
  const SeasonPassController& passes = *SeasonPassController::instance;
  seasonPassProgress = passes.GetSeasonPassProgress(totalKeys);
  nextSeasonPassProgressTarget = passes.GetNextSeasonPassProgressTarget(totalKeys);
  currentSeasonPassRewardIndex = passes.GetCurrentSeasonPassRewardIndex(totalKeys);
  nextSeasonPassRewardIndex = passes.GetNextSeasonPassRewardIndex(totalKeys);
  isSeasonPassPurchased = passes.IsSeasonPassPurchased();
  isSeasonPassCoinsChestActive = passes.seasonPassCoinsChest->IsSeasonPassChestActive(totalKeys);
  nextCoinChestRewardTarget = passes.seasonPassCoinsChest->GetNextCoinsRewardTarget(totalKeys);
}

void SeasonPassPanelUIData::PrintData() const {
  Log::Info(R"({"seasonPassProgress":)", seasonPassProgress, R"(,"nextSeasonPassProgressTarget":)",
            nextSeasonPassProgressTarget, R"(,"currentSeasonPassRewardIndex":)", currentSeasonPassRewardIndex,
            R"(,"nextSeasonPassRewardIndex":)", nextSeasonPassRewardIndex, R"(,"isSeasonPassPurchased":)",
            isSeasonPassPurchased ? "true" : "false", R"(,"isSeasonPassCoinsChestActive":)",
            isSeasonPassCoinsChestActive ? "true" : "false", R"(,"nextCoinChestRewardTarget":)",
            nextCoinChestRewardTarget, "}");
}
