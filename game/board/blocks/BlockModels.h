#pragma once

#include "game/board/blocks/SquareGroupBlockModel.h"

// The models of blocks that differ only in the hits that they accept. SquareGroupBlockModelFactory sets their squares
// and their durability.

// Accepts power-ups, the mallet, and matches beside the block.
struct BrittleBlockModel : SquareGroupBlockModel {
  bool CheckTriggerSource(TriggeredSourceType source, int sourceId, DropItemType sourceType) override;
};
struct MilkBottleModel final : BrittleBlockModel {};
struct CreamMachineBlockModel final : BrittleBlockModel {};

// Accepts the mallet, and one hit from each activation of a power-up, even if it reaches several of the block's
// squares. All hits without a `sourceId` together count as one activation.
struct BlastableBlockModel : SquareGroupBlockModel {
  bool CheckTriggerSource(TriggeredSourceType source, int sourceId, DropItemType sourceType) override;

  std::set<int> triggerIds;
};
struct FlowerBedBlockModel final : BlastableBlockModel {};
struct StraberryPieBlockModel final : BlastableBlockModel {};
struct ChocolateBoxBlockModel final : BlastableBlockModel {
  ChocolateType CakeType = ChocolateType::None;
};

// Accepts the same hits as its base class. It also accepts matches, but at most one every half second.
struct ChocoKulfiBlockModel final : BlastableBlockModel {
  bool CheckTriggerSource(TriggeredSourceType source, int sourceId, DropItemType sourceType) override;

  float lastNormalBlastTime = 0;
  float waitBeetweenNormalBlast = 0.5f;
};

// Accepts the mallet, and power-ups at most once in `TimeGap` seconds.
struct HenBlockModel final : SquareGroupBlockModel {
  bool CheckTriggerSource(TriggeredSourceType source, int sourceId, DropItemType sourceType) override;

  double LastTime = 0;
  float TimeGap = 0.1f;
};

// A match beside the block takes a cup of the same colour. A power-up or the mallet takes a random cup:
// CheckTriggerSource refuses that hit, but sends another one in the cup's colour.
struct JamCupsBlockModel final : SquareGroupBlockModel {
  bool CheckTriggerSource(TriggeredSourceType source, int sourceId, DropItemType sourceType) override;
  bool ContainsType(DropItemType dropType) const;

  std::set<int> powerUpTriggerIds;
  float powerUpLastHitTime = 0;
  float powerUpDelay = 0.1f;

 private:
  bool AdmitPowerUp(int sourceId);
  void HitRandomCup(int sourceId) const;
};
