#pragma once

#include <array>
#include <utility>
#include <vector>

#include "engine/objects/Callback.h"
#include "engine/objects/Component.h"
#include "game/shell/helpers/ItemAmountPair.h"

// The odds of one rung. One random number from 0 to TotalRange() - 1 decides. Below `bunnyChance` it is the bunny,
// otherwise below `coinChance` coins, otherwise a booster.
// Example: with the chances 62 (coins), 26 (booster) and 12 (bunny), the bunny comes in 12 of 100 cases, coins in 50,
// and a booster in 38.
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
  // The random amount of coins is always below this.
  int m_coinMaxAmount = 0;
  int boosterAmount = 0;
};

// The rules of the secret hat, and the run that is being played. In the rewards, the bunny is an item of the kind
// RewardableItemEnum::None.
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
  // True if no bunny hides on this rung. Rungs are numbered from 1.
  static bool IsSafe(int rung) { return rung == 1 || rung % 5 == 0; }
  static void IncreaseNewGameCount();
  static void ResetCount();
  static void AddFirebaseEntryInTestDoc(const std::vector<ItemAmountPair>& rewards);
  // Returns the prizes of a run that was interrupted, and ends that run. EventReset pays them. Returns an empty list if
  // there is no such run.
  static std::vector<ItemAmountPair> TakePrizesOfBrokenRun();

  // Draws the rewards under all four hats of the present rung, and goes on to the next rung.
  Draw GetReward();
  Remaining GenerateRemainingRewards(RewardType rewardType, bool removeBunny) const;
  RewardableItemEnum GenerateRandomBooster() const;
  void DecreaseCurrentLevel(int n);

  void StoreWonReward(const ItemAmountPair& pair);
  // Stores the prize under the hat that the player has picked, together with those won before. So it is paid even if
  // the game ends while the hat is still being lifted.
  void SavePrizesWith(const ItemAmountPair& pair) const;
  // Has one entry for each kind of item.
  const std::vector<ItemAmountPair>& GetWonRewardList() const { return m_wonRewards; }

  int GetGoldRequiredForThisRetry() const;
  int GetGoldRequiredForThisNewLevel() const;
  // Returns true once after the player has gone on after the bunny. Then nothing new is drawn: the rewards stay under
  // their hats.
  bool UseOldRewards() { return std::exchange(m_isRetryGame, false); }
  void RetryClicked();
  // Stores the prizes of the run, so that they are paid if the game ends during the run.
  void SavePrizes() const;
  void WatchAdSuccessful();
  bool IsAdWatched() const { return m_isAdWatched; }

  // These two end the run. ClaimReward pays the prizes, and calls `callback` when the player has seen them. GiveUp pays
  // nothing.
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
