#pragma once

#include <string>

#include "game/core/items/ExchangeTypeEnum.h"

template <class T>
class Description;

// A reward or a price. In JSON: {"t": 1, "st": 2, "v": 3}.
struct ExchangeDataBase {
  static void Describe(Description<ExchangeDataBase>& type);

  ExchangeDataBase() = default;
  ExchangeDataBase(ExchangeTypeEnum type, int subType, int value) : Type(type), SubType(subType), Value(value) {}

  ExchangeDataBase Clone() const { return *this; }
  std::string ExchangeToString() const;
  bool operator==(const ExchangeDataBase&) const = default;

  ExchangeTypeEnum Type = ExchangeTypeEnum::None;
  // A ScoreTypeEnum, a booster's number or an UnlimitedTypeEnum, as Type says.
  int SubType = 0;
  // The amount; for Unlimited, seconds.
  int Value = 0;
};
