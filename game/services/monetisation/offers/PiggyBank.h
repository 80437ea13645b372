#pragma once

// The pot that won levels fill and a purchase empties. All its state is in the key-value store.
class PiggyBank {
 public:
  // By each won level.
  static constexpr int AddCoinsCount = 100;

  int UnlockLevel() const { return m_unlockLevel; }
  bool IsUnlocked() const;
  void IncreasePotAmount();
  // Without any limit.
  void IncreasePiggyBankAmount(int val);
  int GetMaxLimit() const { return m_maxGoldLimit; }
  int GetCheckPoint() const { return m_checkPoint; }
  int GetCurrentGoldPot() const;
  bool IsCurrentPotFull() const { return GetCurrentGoldPot() >= m_maxGoldLimit; }
  // From here on it can be bought.
  bool IsCheckPointOver() const { return GetCurrentGoldPot() >= m_checkPoint; }
  void ResetPiggyBankPot();

  int m_maxGoldLimit = 5000;
  int m_checkPoint = 3000;
  int m_unlockLevel = 7;
};
