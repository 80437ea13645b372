#pragma once

#include <memory>

enum class Match3TargetItemEnum;

// One goal of the running level.
struct Match3TargetItemBaseModel {
  bool IsMet() const { return current == amount; }
  int Remaining() const { return amount - current; }

  Match3TargetItemEnum match3targetItemType{};
  int amount = 0;
  int current = 0;
};

using GoalModelPtr = std::shared_ptr<Match3TargetItemBaseModel>;

// A pending count. It is added to the goal when its piece lands on the panel.
struct Match3TargetObjectCommitItem {
  Match3TargetItemEnum targetItemType{};
  int amount = 0;
};

// Where a flying coin comes from. Power-ups have the same numbers as in DropItemType.
NAMED_ENUM(CoinGiverTypeEnum, Bomb = 100, RocketHorizontal = 200, RocketVertical = 300, MultiColorBooster = 400,
           Propeller = 500, MoneyBank = 600, Chest = 700);
