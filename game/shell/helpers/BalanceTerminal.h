#pragma once

#include "engine/objects/Component.h"

NAMED_ENUM(BalanceTerminalType, Coin = 0, Star = 1, Level = 2, Life = 3);

// A counter that icons fly to and from; see BalanceMover. Of two of a type the one that started last counts.
class BalanceTerminal final : public Component {
 public:
  static void Describe(Description<BalanceTerminal>& type);

  void OnStart() override;

 private:
  BalanceTerminalType Type = BalanceTerminalType::Coin;
};
