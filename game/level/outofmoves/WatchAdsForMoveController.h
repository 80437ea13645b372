#pragma once

#include <vector>

#include "engine/objects/Component.h"

class Animator;

// The three steps of the ads for moves. The last one collects by itself.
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
