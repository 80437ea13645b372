#pragma once

// The piggy bank. Won levels add coins, and the player can buy what is in it. The coins are in the local store, so
// create an object of this class wherever you need one.
class PiggyBank {
 public:
  // The coins that each won level adds.
  static constexpr int AddCoinsCount = 100;

  int UnlockLevel() const { return m_unlockLevel; }
  bool IsUnlocked() const;
  void IncreasePotAmount();
  // Adds coins even if the bank is full or locked.
  void IncreasePiggyBankAmount(int val);
  int GetMaxLimit() const { return m_maxGoldLimit; }
  int GetCheckPoint() const { return m_checkPoint; }
  int GetCurrentGoldPot() const;
  bool IsCurrentPotFull() const { return GetCurrentGoldPot() >= m_maxGoldLimit; }
  // True if the bank has enough coins to be bought.
  bool IsCheckPointOver() const { return GetCurrentGoldPot() >= m_checkPoint; }
  void ResetPiggyBankPot();

  int m_maxGoldLimit = 5000;
  int m_checkPoint = 3000;
  int m_unlockLevel = 7;
};
