#pragma once

#include <string_view>
#include <vector>

#include "engine/objects/Callback.h"
#include "game/ports/Port.h"
#include "game/shell/helpers/GameExtensions.h"

// Rewards that are shown and fly.
class RewardPort : public Port<RewardPort> {
 public:
  // Grants the items inside the call, shows them under the title (a term), and calls back when they are collected.
  virtual void MoveItemInScreen(const std::vector<ItemAmountPair>& item, Callback<> action, std::string_view /*title*/,
                                bool /*CanShowWatchAd*/) {
    GameExtensions::AddInInventory(item);
    action();
  }
};
