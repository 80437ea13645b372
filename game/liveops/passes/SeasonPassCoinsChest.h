#pragma once

#include <string>
#include <string_view>
#include <vector>

#include "game/liveops/passes/SeasonPassRecords.h"

// NOT_ACTIVE: the player has not reached all steps yet.
// ACTIVE: all steps are reached, but the pass is not bought.
enum class SeasonPassCoinsChestState { NOT_ACTIVE, ACTIVE, READY_TO_CLAIM_REWARDS, REWARDS_CLAIMED };

// The coin chest of one pass. After the last step, the player's keys fill it with coins, for example 100 coins for
// every 10 keys. It also holds other items from the start. Players who have bought the pass can claim it once in a
// period. `pass` and `player` must outlive this object.
class SeasonPassCoinsChest {
 public:
  static constexpr char SeasonPassChestRewardClaimKey[] = "{0}CoinChest";

  SeasonPassCoinsChest(const SeasonPassData& pass, const SeasonPassStateData& state, SeasonPassPlayerData& player);

  void UpdateChestState();
  void SetSeasonPassChestState(SeasonPassCoinsChestState state) { seasonPassCoinsChestState = state; }
  bool IsSeasonPassChestActive() const { return seasonPassCoinsChestState != SeasonPassCoinsChestState::NOT_ACTIVE; }
  bool IsSeasonPassChestActive(int totalKeys) const { return totalKeys >= seasonPassData.GetTotalRequiredRewardKeys(); }
  int GetNextCoinsRewardTarget(int totalKeys) const;
  std::string SeasonPassCoinChestRewardKey() const;
  bool IsSeasonPassCoinsChestRewardCollected() const;
  bool CanClaimSeasonPassCoinsChest() const;
  std::vector<ItemAmountPair> GetClaimableRewardData() const;
  // Stores the claim and returns the items. The caller must add them to the wallet.
  std::vector<ItemAmountPair> TakeReward();
  // Call this when the end of a period has paid the chest. Notes how many coins that were, so that ClaimUnpaidCoins can
  // pay the rest later. The coins can still grow. If a wrong clock has ended the period too early, it goes on later.
  // Another device may also bring more keys.
  void NotePaidCoins();
  // True if `id` is a note of NotePaidCoins, for example "RURA#03/15/2026 00:00:00#CoinChest+250". The notes are stored
  // among the ids of the claimed rewards.
  static bool IsPaidCoinsNote(std::string_view id) { return id.find('+') != std::string_view::npos; }
  // Returns the coins that the chest has gained since the last note of NotePaidCoins, and notes them as paid. Returns
  // nothing if there is no note. Earlier versions of the game paid the chest in parts, and stored the same notes.
  std::vector<ItemAmountPair> ClaimUnpaidCoins();
  // Stores the claim and adds the items to the wallet.
  void OnClaimChestReward();

  SeasonPassCoinsChestState seasonPassCoinsChestState = SeasonPassCoinsChestState::NOT_ACTIVE;
  int currentCoinsCount = 0;
  int nextCoinsRewardTarget = 0;
  int keysUsedInChest = 0;

 private:
  std::string PaidCoinsPrefix() const;
  void Note(const std::string& id, const std::vector<ItemAmountPair>& items);

  const SeasonPassData& seasonPassData;
  SeasonPassStateData seasonPassStateData;
  SeasonPassPlayerData& player;
};
