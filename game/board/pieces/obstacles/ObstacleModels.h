#pragma once

#include "game/board/pieces/obstacles/BoardCandyObstacleItemModel.h"

// The models of all obstacles. Their classes differ only in the hits that they accept. Their numbers, such as the
// durability, are in ObstacleFamilies.cpp.

// Accepts hits only from these sources. As with all obstacles, the mallet always works.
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

// Only power-ups open the hive. A match beside it is enough to free the bee inside.
struct HoneyBeeObstacleModel final : BrittleObstacleModel {
  bool CheckTriggerSource(TriggeredSourceType source) const override;
};

// Accepts power-ups. Also accepts pieces that are destroyed beside it, unless its square is locked.
struct JellyObstacleModel : BoardCandyObstacleItemModel {
  bool CheckTriggerSource(TriggeredSourceType source) const override;
};
struct PinkJellyObstacleModel final : JellyObstacleModel {};
struct YellowJellyObstacleModel final : JellyObstacleModel {};

struct RibbonObstacleModel final : BrittleObstacleModel {
  // True if the last layer of a ribbon beside this one was removed. This one then disappears too.
  bool immediateDestroySignal = false;
};

// Can only be hit while the chest is open and has a coin.
struct BalanceChestObstacleModel final : BrittleObstacleModel {
  bool CheckTriggerSource(TriggeredSourceType source) const override;

  bool canChangeState = true;
};

// Cannot be hit while the box is closed.
struct LetterBoxObstacleModel final : ShakenObstacleModel {
  bool CheckTriggerSource(TriggeredSourceType source) const override;
};

class ClockObstacleController;

enum class ClockDirection { UpRight = 1, RightDown = 2, DownLeft = 3, LeftUp = 4 };

// Only the mallet can hit a clock.
struct ClockObstacleModel final : BoardCandyObstacleItemModel {
  // Returns where the clock's hands point, by the rotation of its square. Returns 0 if the rotation is invalid.
  ClockDirection Direction() const;
  // Returns the clock's object, or null if the clock is no longer on the square where it was last hit.
  ClockObstacleController* GetController() const;
};
