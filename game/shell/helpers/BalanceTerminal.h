#pragma once

#include "engine/objects/Component.h"

NAMED_ENUM(BalanceTerminalType, Coin = 0, Star = 1, Level = 2, Life = 3);

// A counter to which icons can fly, for example the player's coins; see BalanceMover. If two counters have the same
// type, the one that started last is used.
class BalanceTerminal final : public Component {
 public:
  static void Describe(Description<BalanceTerminal>& type);

  void OnStart() override;

 private:
  BalanceTerminalType Type = BalanceTerminalType::Coin;
};
