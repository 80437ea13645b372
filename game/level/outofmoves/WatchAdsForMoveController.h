#pragma once

#include <vector>

#include "engine/objects/Component.h"

class Animator;

// Shows how many of the three ads for moves the player has watched. After the last one, the moves are collected
// automatically.
class WatchAdsForMoveController final : public Component {
 public:
  static constexpr int maxSteps = 2;

  static void Describe(Description<WatchAdsForMoveController>& type);

  void UserWatchedAd();
  void MaxAnimationStateReached();
  void StepIncressed() { ++currentStep; }
  void ResetSteps() { currentStep = 0; }

  bool isWaitingForAnimation = false;

 private:
  int currentStep = -1;
  std::vector<Ref<Animator>> extraMovesIconAnimatior;
  std::vector<Ref<GameObject>> extraMovesImagesTicks;
};
