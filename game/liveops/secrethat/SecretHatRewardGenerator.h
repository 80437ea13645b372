#pragma once

#include <array>
#include <utility>
#include <vector>

#include "engine/objects/Callback.h"
#include "engine/objects/Component.h"
#include "game/shell/helpers/ItemAmountPair.h"

// One rung's odds. A single draw from 0 decides: below `bunnyChance` the bunny, else below `coinChance` coins.
struct SecretHatItemPercentage {
  static void Describe(Description<SecretHatItemPercentage>& type);

  int TotalRange() const { return coinChance + boosterChance + bunnyChance; }
  int CoinsAmount() const;
  int GetCoinRange() const { return coinChance; }
  int GetBoosterRange() const { return coinChance + boosterChance; }
  int GetBunnyRange() const { return TotalRange(); }
  int GetBunnyChance() const { return bunnyChance; }
  bool CanShowBunny(int value) const { return bunnyChance != 0 && value < bunnyChance; }

  int coinChance = 0;
  int boosterChance = 0;
  int bunnyChance = 0;
  int m_coinMinAmount = 0;
  // Never reached.
  int m_coinMaxAmount = 0;
  int boosterAmount = 0;
};

// The rules of the secret hat, and the run that is being played. The bunny is an item of the kind None.
class SecretHatRewardGenerator final : public Component {
 public:
  enum class RewardType { Coin, Booster, Bunny };
  using Remaining = std::array<ItemAmountPair, 3>;
  struct Draw {
    ItemAmountPair picked;
    Remaining remaining;
  };

  static constexpr char NumberOfNewGameTry[] = "NumberOfNewGameTry";
  static inline Ref<SecretHatRewardGenerator> Instance;

  static void Describe(Description<SecretHatRewardGenerator>& type);
  // No bunny hides on it. Rungs are numbered from 1.
  static bool IsSafe(int rung) { return rung == 1 || rung % 5 == 0; }
  static void IncreaseNewGameCount();
  static void ResetCount();
  static void AddFirebaseEntryInTestDoc(const std::vector<ItemAmountPair>& rewards);
  // What a run has won that nobody can end any more. It counts as left from then on.
  static std::vector<ItemAmountPair> TakePrizesOfBrokenRun();

  // Draws the present rung, and goes on to the next.
  Draw GetReward();
  Remaining GenerateRemainingRewards(RewardType rewardType, bool removeBunny) const;
  RewardableItemEnum GenerateRandomBooster() const;
  void DecreaseCurrentLevel(int n);

  void StoreWonReward(const ItemAmountPair& pair);
  // The prize under the hat that was picked is the player's from then on, whatever cuts the show off.
  void SavePrizesWith(const ItemAmountPair& pair) const;
  // One entry for each kind.
  const std::vector<ItemAmountPair>& GetWonRewardList() const { return m_wonRewards; }

  int GetGoldRequiredForThisRetry() const;
  int GetGoldRequiredForThisNewLevel() const;
  // True once after a continue: the rewards stay under their hats.
  bool UseOldRewards() { return std::exchange(m_isRetryGame, false); }
  void RetryClicked();
  // What a run that is cut off pays.
  void SavePrizes() const;
  void WatchAdSuccessful();
  bool IsAdWatched() const { return m_isAdWatched; }

  // ClaimReward and GiveUp end the run; ClaimReward pays, and calls back after the show.
  void ClaimReward(Callback<> callback);
  void GiveUp();
  void ResetSecretHatData();

  void OnCreated() override;

  bool IsFreePlay = false;

 private:
  const SecretHatItemPercentage& Rung() const;
  ItemAmountPair Make(RewardType rewardType) const;

  std::vector<RewardableItemEnum> m_giftableBoosters;
  std::vector<SecretHatItemPercentage> m_rewardChances;
  std::vector<int> m_coinPerRetry;
  std::vector<int> m_coinPerNewGame;

  int m_currentLevel = 0;
  int m_currentRetryLevel = 0;
  bool m_isAdWatched = false;
  bool m_isRetryGame = false;
  std::vector<ItemAmountPair> m_wonRewards;
};
