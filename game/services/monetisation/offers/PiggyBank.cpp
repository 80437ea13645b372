/*
 * Keeps the coins as one number in the local store and applies the unlock level and the limit to
 * it.
 */
#include "game/services/monetisation/offers/PiggyBank.h"

#include "game/core/store/DBKeys.h"
#include "game/core/store/SPrefs.h"

bool PiggyBank::IsUnlocked() const { return SPrefs::GetInt(DBKeys::Level) >= m_unlockLevel; }

void PiggyBank::IncreasePotAmount() {
  if (IsUnlocked() && !IsCurrentPotFull()) IncreasePiggyBankAmount(AddCoinsCount);
}

void PiggyBank::IncreasePiggyBankAmount(int val) {
  SPrefs::SetInt(DBKeys::PiggyBankAmount, SPrefs::GetInt(DBKeys::PiggyBankAmount) + val);
}

int PiggyBank::GetCurrentGoldPot() const {
  // The stored number may pass the limit: 4950 + 100 is stored as 5050 but read as 5000.
  return std::clamp(SPrefs::GetInt(DBKeys::PiggyBankAmount), 0, m_maxGoldLimit);
}

void PiggyBank::ResetPiggyBankPot() { SPrefs::SetInt(DBKeys::PiggyBankAmount, 0); }
