#pragma once

#include <vector>

#include "engine/objects/Callback.h"
#include "game/board/core/kinds/DropItemType.h"
#include "game/board/core/level/BoardManager.h"

class Match3BoosterItem;

// The tools beside the board, and the boosters that a level starts with.
class MyMatch3BoosterManager final : public BoardManager<MyMatch3BoosterManager> {
 public:
  // Hammer, magic wand, cross or bomb.
  bool IsAnyToolArmed() const { return false; }
  bool CheckDoublePropellerActive() const { return false; }
  void UseBoosters(int /*reasonId*/) {}
  void ActiveBoosters(Callback<> activeComplete) { activeComplete(); }
  void ActiveStreakBoosters(Callback<> activeComplete) { activeComplete(); }
  void CreatePowerUps(const std::vector<DropItemType>& /*powerUps*/) {}
  void CreatePowerUpsForOOM(const std::vector<DropItemType>& /*powerUps*/) {}
  void FadeOutPanel() {}
  void ShowHammerBoosterHint() {}
  void ShowMultiColorBoosterHammerHint() {}
  void ShowCrossBoosterHint() {}
  void ShowBombBoosterHint() {}
  void HideHammerBoosterHint() {}
  void HideMultiColorBoosterHammerHint() {}
  void HideCrossBoosterHint() {}
  void HideBombBoosterHint() {}
  void SetHammerBoosterSelection(bool on) { isHammerItemSelected = on; }
  void SetMultiColorBoosterHammerBoosterSelection(bool on) { isMultiColorBoosterHammerSelected = on; }
  void SetCrossBoosterSelection(bool on) { isCrossBoosterSelected = on; }
  void SetBombBoosterSelection(bool on) { isBombBoosterSelected = on; }

  bool isHammerItemSelected = false;
  bool isMultiColorBoosterHammerSelected = false;
  bool isCrossBoosterSelected = false;
  bool isBombBoosterSelected = false;
  Ref<Match3BoosterItem> hammerBoosterUIitem;
  Ref<Match3BoosterItem> MultiColorBoosterHammerUIitem;
  Ref<Match3BoosterItem> crossBoosterUIitem;
  Ref<Match3BoosterItem> bombBoosterUIitem;
};
