/*
 * Works out how an exchange changes a booster amount and refuses one that would leave less than
 * zero.
 */
#pragma once

#include <algorithm>

#include "game/core/items/ExchangeDataBase.h"

// Limits how many boosters the player can have.
struct BoosterSlotHandler {
  static constexpr int maxCount = 99;

  ExchangeTypeEnum Type() const { return ExchangeTypeEnum::Booster; }
  int GetDiffType(int /*subType*/) const { return 5; }
  bool IsValid(int amount, const ExchangeDataBase& exchange) const { return amount + exchange.Value >= 0; }
  int Clamp(int amount, const ExchangeDataBase& exchange) const {
    const int sum = amount + exchange.Value;
    // Only subtypes 1 to 3 are limited: 97 + 5 gives 99 there, but 102 elsewhere.
    return exchange.SubType >= 1 && exchange.SubType <= 3 ? std::clamp(sum, 0, maxCount) : sum;
  }
  void OnProcessed() const {}
};
