#pragma once

#include <vector>

#include "engine/objects/Ref.h"

class Component;
class GameObject;
class Text;
class TimeSpan;

// Two buttons for ads that pay a star. One starts an ad, the other shows how long the player must wait for the next
// one. Only one of them is visible, and none while such ads are switched off.
class StarAdButtons {
 public:
  // The text key of the heading above the reward for an ad.
  static constexpr char kRewardTitle[] = "Watch Ad Rewards";

  // Call this when `screen` is enabled. The buttons are then kept up to date until it is disabled. `timeTexts` show how
  // long the player must wait, and may contain null.
  void Follow(Component* screen, GameObject& watch, GameObject& remaining, std::vector<Ref<Text>> timeTexts);

  void Show(bool isCoolingDown);
  void ShowTimeLeft(const TimeSpan& left);

 private:
  Ref<GameObject> watchButton;
  Ref<GameObject> remainingButton;
  std::vector<Ref<Text>> texts;
};
