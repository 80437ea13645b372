#pragma once

#include "game/board/blocks/SquareGroupBlockModel.h"

// The models of the kinds that differ only in the hits that they accept. Their shapes and numbers are those of
// SquareGroupBlockModelFactory.

// Power-ups, the mallet and matches beside it.
struct BrittleBlockModel : SquareGroupBlockModel {
  bool CheckTriggerSource(TriggeredSourceType source, int sourceId, DropItemType sourceType) override;
};
struct MilkBottleModel final : BrittleBlockModel {};
struct CreamMachineBlockModel final : BrittleBlockModel {};

// The mallet, and each activation of a power-up once, however many of the squares it reaches.
struct BlastableBlockModel : SquareGroupBlockModel {
  bool CheckTriggerSource(TriggeredSourceType source, int sourceId, DropItemType sourceType) override;

  std::set<int> triggerIds;
};
struct FlowerBedBlockModel final : BlastableBlockModel {};
struct StraberryPieBlockModel final : BlastableBlockModel {};
struct ChocolateBoxBlockModel final : BlastableBlockModel {
  ChocolateType CakeType = ChocolateType::None;
};

// Matches hit this block too, twice a second at most.
struct ChocoKulfiBlockModel final : BlastableBlockModel {
  bool CheckTriggerSource(TriggeredSourceType source, int sourceId, DropItemType sourceType) override;

  float lastNormalBlastTime = 0;
  float waitBeetweenNormalBlast = 0.5f;
};

// The mallet, and one power-up hit in every `TimeGap`.
struct HenBlockModel final : SquareGroupBlockModel {
  bool CheckTriggerSource(TriggeredSourceType source, int sourceId, DropItemType sourceType) override;

  double LastTime = 0;
  float TimeGap = 0.1f;
};

// A match beside it takes a cup of its colour. A power-up or the mallet is refused, but sends such a hit for a colour
// that is still there.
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
