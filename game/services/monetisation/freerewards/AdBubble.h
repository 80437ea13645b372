#pragma once

#include <vector>

#include "engine/input/PointerTarget.h"
#include "engine/objects/Component.h"
#include "game/shell/helpers/ItemAmountPair.h"
#include "game/shell/helpers/VideoGiver.h"

// A bubble that drifts across the main scene from right to left. If the player taps it, it shows a video and pays its
// reward.
// Fields: ItemAmountPair, speed, amplitude, frequency.
class AdBubble final : public Component, public VideoGiver, public PointerTarget {
 public:
  static void Describe(Description<AdBubble>& type);

  void WatchAds() override;
  std::vector<::ItemAmountPair> VideoGift() const override;
  void GiveAdWatchReward() override;

  void OnUpdate() override;
  void OnClicked(const Touch&) override;

 private:
  void Vanish();
  Routine DriftOnUnlessPaid();

  std::vector<::ItemAmountPair> ItemAmountPair;
  float speed = 5;
  float amplitude = 1;
  float frequency = 1;
  Vec3 initialPosition;
  bool isStopped = false;
  bool isSetData = false;
};
