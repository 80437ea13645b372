#pragma once

#include <string>
#include <vector>

#include "game/board/pieces/drops/collectibles/ExitDropController.h"

// The teddy. Each one keeps the idle that it has drawn.
class LeafTeddyBearController final : public ExitDropController {
 public:
  static void Describe(Description<LeafTeddyBearController>& type);

  void PlayIdle();
  void PlayDropFallAnimation() override;
  // An event of the clip in which it leaves the board.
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
