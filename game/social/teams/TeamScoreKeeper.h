#pragma once

#include "engine/objects/Component.h"

// Keeps the stored score of the player's team equal to the sum of its members' levels. Starts each time the main screen
// opens.
class TeamScoreKeeper final : public Component {
 public:
  // The key under which the device stores the player's level at the last update of the team's score.
  static constexpr char kCountedLevelKey[] = "TeamScoreCountedLevel";

  void OnStart() override;

 private:
  void RecountAfterNewLevel();

  bool isCounting = false;
};
