#pragma once

#include "engine/objects/Component.h"

// Notes for the next start that the game has gone to the background with its level open. Who is out of moves and has
// neither paid nor watched a video for more has lost it already.
class LevelInBackground final : public Component {
 public:
  static void Describe(Description<LevelInBackground>& type);

  void OnPause(bool paused) override;
  void OnQuit() override;
};
