#pragma once

#include <string>
#include <vector>

#include "game/ports/EventParameters.h"

template <class T>
class Description;

struct BalanceChange;

// How much was spent (Used) and collected (Col).
struct CurrencyDataGroup {
  static void Describe(Description<CurrencyDataGroup>& type);

  int Used = 0;
  int Col = 0;
};

struct BoosterDataGroup {
  static void Describe(Description<BoosterDataGroup>& type);

  std::string Id;
  CurrencyDataGroup Data;
};

struct LevelCurrencyBalanceData {
  static void Describe(Description<LevelCurrencyBalanceData>& type);

  CurrencyDataGroup Coins;
  std::vector<BoosterDataGroup> Boosters;
  int IapPurchased = 0;
};

// What the player has earned, spent and bought since the last won level.
namespace LevelCurrencyBalanceByteBrewData {

inline constexpr char LEVELCURRENCY_BB_KEY[] = "LCBB_";

void AddEntry(const BalanceChange& entry, int inAppcount = 0, bool canSaveToPref = true);
// Returns the coins and boosters that were earned and spent, and the player's present balances.
EventParameters GetDocDataToWrite();
EventParameters GetInAppData();
void ClearInAppData();
std::string GetDocJson();

void InitOfflineSavedData();
void Init();
void Save();
void Delete();
void Reset();

}  // namespace LevelCurrencyBalanceByteBrewData
