#pragma once

#include <optional>

#include "engine/objects/Tracked.h"
#include "game/core/items/ExchangeDataBase.h"

// What a won level pays; each may be absent.
struct LevelRewards {
  int Stars() const { return m_starData.value_or(ExchangeDataBase()).Value; }
  int Coins() const;

  std::optional<ExchangeDataBase> m_starData;
  std::optional<ExchangeDataBase> m_coinData;
  // Those collected on the board and in the ending.
  std::optional<ExchangeDataBase> m_extraCoinData;
};

// The reward of a level that is saved as won while its success popup is still to come. The popup pays it; if the game
// ends first, the next start does.
class UnpaidLevelReward final : public Tracked {
 public:
  // In place of what was owed.
  static void Save(const LevelRewards& rewards);
  // Into the wallet. A second call pays nothing.
  static void Pay();

  void Initialize() { Pay(); }
};
