#pragma once

#include "engine/objects/Component.h"

// Keeps the stored score of the player's team at the sum of its members' levels. It lives in the team module, so it
// starts whenever the player comes home.
class TeamScoreKeeper final : public Component {
 public:
  // The player's level when he last had his team counted.
  static constexpr char kCountedLevelKey[] = "TeamScoreCountedLevel";

  void OnStart() override;

 private:
  void RecountAfterNewLevel();

  bool isCounting = false;
};
