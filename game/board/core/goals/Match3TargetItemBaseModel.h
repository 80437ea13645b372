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

// Collected pieces that don't count for their goal yet, for example because they are still flying to the goal panel.
// See Match3MyTargetItemManager::CommitPairTarget.
struct Match3TargetObjectCommitItem {
  Match3TargetItemEnum targetItemType{};
  int amount = 0;
};

// Where a flying coin comes from. Power-ups have the same numbers as in DropItemType.
NAMED_ENUM(CoinGiverTypeEnum, Bomb = 100, RocketHorizontal = 200, RocketVertical = 300, MultiColorBooster = 400,
           Propeller = 500, MoneyBank = 600, Chest = 700);
