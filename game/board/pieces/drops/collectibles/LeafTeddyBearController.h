#pragma once

#include <string>
#include <vector>

#include "game/board/pieces/drops/collectibles/ExitDropController.h"

// A teddy. It chooses one of its idle animations at random, and keeps to it.
class LeafTeddyBearController final : public ExitDropController {
 public:
  static void Describe(Description<LeafTeddyBearController>& type);

  void PlayIdle();
  void PlayDropFallAnimation() override;
  // Called by the clip in which the teddy leaves the board. Sends off a copy if no goal needs teddies.
  void GenerateClone();

  void OnMouseDown() override;
  void OnEnabled() override;

  std::string FallAnimationName;
  std::vector<std::string> AllRandomIdles;
  std::string CurrentIdle;

 private:
  void IdleAfter(float seconds);
  void IdleAgainSoon();

  Tween idleTimer;
};
