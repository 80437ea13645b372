#pragma once

#include "game/board/pieces/obstacles/BoardCandyObstacleItemModel.h"

// The models of the obstacle families. They differ in the hits that they accept; their numbers stand in
// ObstacleFamilies.cpp.

// Accepts hits of these sources, in every state.
template <TriggeredSourceType... kSources>
struct ObstacleHitBy : BoardCandyObstacleItemModel {
  bool CheckTriggerSource([[maybe_unused]] TriggeredSourceType source) const override {
    return ((source == kSources) || ...);
  }
};

using BlastableObstacleModel = ObstacleHitBy<TriggeredSourceType::PowerBoost>;
using BrittleObstacleModel = ObstacleHitBy<TriggeredSourceType::PowerBoost, TriggeredSourceType::Neighbor>;
using WrappingObstacleModel = ObstacleHitBy<TriggeredSourceType::PowerBoost, TriggeredSourceType::Merge>;
using ShakenObstacleModel = ObstacleHitBy<TriggeredSourceType::PowerBoost, TriggeredSourceType::Match,
                                          TriggeredSourceType::Merge, TriggeredSourceType::DropDestroy>;

struct SquareGroupBlockPlaceholderObstacleModel final : BoardCandyObstacleItemModel {};
struct ChickenEggFlyObstacleModel1 final : BoardCandyObstacleItemModel {};
struct MoneyBankObstacleModel final : BlastableObstacleModel {};
struct TshirtObstacleModel final : BlastableObstacleModel {};
struct WoodenBoxItemModel final : BlastableObstacleModel {};
struct CoinObstacleModel final : BrittleObstacleModel {};
struct CreamCandyObstacleModel final : BrittleObstacleModel {};
struct SimpleBoxObstacleModel final : BrittleObstacleModel {};
struct SunFlowerObstacleModel final : BrittleObstacleModel {};
struct WaterMelonObstacleModel final : BrittleObstacleModel {};
struct CandyDiamondRingObstacleModel final : BrittleObstacleModel {};
struct RopeTrapObstacleModel final : WrappingObstacleModel {};
struct IceObstacleLayerObstacleModel final : WrappingObstacleModel {};
struct JarRedBugObstacleModel final : ShakenObstacleModel {};
struct AkhrotObstacleModel final : ObstacleHitBy<TriggeredSourceType::PowerBoost, TriggeredSourceType::Mallet> {};
struct LeafAndTeddyItemModel final
    : ObstacleHitBy<TriggeredSourceType::PowerBoost, TriggeredSourceType::Neighbor, TriggeredSourceType::Mallet> {};
struct ChickenEggFlyObstacleModel final
    : ObstacleHitBy<TriggeredSourceType::PowerBoost, TriggeredSourceType::Merge, TriggeredSourceType::DropDestroy> {};
struct IceLayerObstacleModel final : ObstacleHitBy<TriggeredSourceType::PowerBoost, TriggeredSourceType::Mallet,
                                                   TriggeredSourceType::Match, TriggeredSourceType::Merge> {};

struct ChocolatePieceObstacleModel final : BoardCandyObstacleItemModel {
  bool CheckTriggerSource(TriggeredSourceType) const override { return true; }
};

// Only power-ups open the hive.
struct HoneyBeeObstacleModel final : BrittleObstacleModel {
  bool CheckTriggerSource(TriggeredSourceType source) const override;
};

// Takes power-ups, and pieces destroyed beside it while its square is not locked.
struct JellyObstacleModel : BoardCandyObstacleItemModel {
  bool CheckTriggerSource(TriggeredSourceType source) const override;
};
struct PinkJellyObstacleModel final : JellyObstacleModel {};
struct YellowJellyObstacleModel final : JellyObstacleModel {};

struct RibbonObstacleModel final : BrittleObstacleModel {
  // A linked ribbon has popped, and this one goes with it.
  bool immediateDestroySignal = false;
};

// Only the open chest with its coin can be hit.
struct BalanceChestObstacleModel final : BrittleObstacleModel {
  bool CheckTriggerSource(TriggeredSourceType source) const override;

  bool canChangeState = true;
};

// A closed box cannot be hit.
struct LetterBoxObstacleModel final : ShakenObstacleModel {
  bool CheckTriggerSource(TriggeredSourceType source) const override;
};

class ClockObstacleController;

enum class ClockDirection { UpRight = 1, RightDown = 2, DownLeft = 3, LeftUp = 4 };

// Only the mallet reaches it.
struct ClockObstacleModel final : BoardCandyObstacleItemModel {
  // Where its hands point, by the square's rotation; 0 for a rotation that is none of the four.
  ClockDirection Direction() const;
  // The clock's object, on the square of the latest hit.
  ClockObstacleController* GetController() const;
};
