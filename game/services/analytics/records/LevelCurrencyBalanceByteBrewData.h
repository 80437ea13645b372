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

// What the player has earned and spent since the last won level. Also counts the purchases with real money since a
// level was last won or given up.
namespace LevelCurrencyBalanceByteBrewData {

inline constexpr char LEVELCURRENCY_BB_KEY[] = "LCBB_";

void AddEntry(const BalanceChange& entry, int inAppcount = 0, bool canSaveToPref = true);
// Returns the coins and boosters that the player has earned and spent since the last won level, and the balances now.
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
