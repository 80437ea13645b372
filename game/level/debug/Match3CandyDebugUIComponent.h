#pragma once

#include <initializer_list>

#include "engine/objects/Component.h"
#include "game/core/items/Match3BoosterType.h"

// The buttons of the developers' panel that build the board again, for example with boosters or as a random level.
class Match3CandyDebugUIComponent final : public Component {
 public:
  using enum Match3BoosterType;

  static void Describe(Description<Match3CandyDebugUIComponent>& type);

  void NewCandyBoardButtonClick();
  void ResetClick() { ResetWith({}); }
  void ResetWithBombRocketButton() { ResetWith({BombAndRocket}); }
  void ResetWithDoublePropellerButton() { ResetWith({DoublePropellers}); }
  void ResetWithMultiColorBoosterButton() { ResetWith({MultiColorBooster}); }
  void ResetAllCandyLevelBoosters() { ResetWith({MultiColorBooster, DoublePropellers, BombAndRocket}); }
  // Ends the automatic level test, writes its report and returns to the editor.
  void CreateCandyLevelReportNow();

 private:
  static void ResetWith(std::initializer_list<Match3BoosterType> boosters);
};
