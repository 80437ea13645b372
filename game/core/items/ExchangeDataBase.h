#pragma once

#include <string>

#include "game/core/items/ExchangeTypeEnum.h"

template <class T>
class Description;

// A reward or a price. In JSON, {"t": 1, "st": 2, "v": 3} means 3 stars.
struct ExchangeDataBase {
  static void Describe(Description<ExchangeDataBase>& type);

  ExchangeDataBase() = default;
  ExchangeDataBase(ExchangeTypeEnum type, int subType, int value) : Type(type), SubType(subType), Value(value) {}

  ExchangeDataBase Clone() const { return *this; }
  std::string ExchangeToString() const;
  bool operator==(const ExchangeDataBase&) const = default;

  ExchangeTypeEnum Type = ExchangeTypeEnum::None;
  // What this number means depends on `Type`. It is a ScoreTypeEnum, a Match3BoosterType or an UnlimitedTypeEnum.
  int SubType = 0;
  // The amount. If `Type` is Unlimited, these are seconds.
  int Value = 0;
};
