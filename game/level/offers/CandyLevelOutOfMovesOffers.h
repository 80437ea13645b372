#pragma once

#include <vector>

#include "game/board/core/kinds/DropItemType.h"

enum class Match3TargetItemEnum;

template <class T>
class Description;

// One offer of moves and power-ups for coins.
struct CandyLevelOutOfMovesOffersInfo {
  static void Describe(Description<CandyLevelOutOfMovesOffersInfo>& type);

  std::vector<Match3TargetItemEnum> ToTargetItemList() const;
  std::vector<DropItemType> ToDropItemList() const;
  // Returns the power-ups that the player gets. Each rocket gets a random direction.
  std::vector<DropItemType> DrawPowerUps() const;

  int id = 0;
  int m_order_Index = 0;
  bool tstGrpA = true;
  bool tstGrpB = true;
  bool tstGrpC = true;
  bool tstGrpD = true;
  int minLevel = 0;
  int coinAmount = 0;
  int moveCount = 0;
  int bombCount = 0;
  int RocketCount = 0;
  int PropellerCount = 0;
  int MultiColorBoosterCount = 0;
};

// The offers in content/collections/OutOfMovesOffers.json.
struct CandyLevelOutOfMovesOffers {
  static constexpr char kPath[] = "_sources/collections/OutOfMovesOffers";

  static void Describe(Description<CandyLevelOutOfMovesOffers>& type);

  std::vector<CandyLevelOutOfMovesOffersInfo> m_OutOfMovesSpecialOffers;
};
