#pragma once

#include <vector>

#include "engine/objects/Ref.h"

class Component;
class GameObject;
class Text;
class TimeSpan;

// The pair of buttons of an ad that pays a star: one to watch it, the other with the time until the next is allowed.
// Neither shows while such ads are switched off.
class StarAdButtons {
 public:
  // The term above the reward of a watched ad.
  static constexpr char kRewardTitle[] = "Watch Ad Rewards";

  // While the screen that holds them is on. Texts that are none are passed over.
  void Follow(Component* screen, GameObject& watch, GameObject& remaining, std::vector<Ref<Text>> timeTexts);

  void Show(bool isCoolingDown);
  void ShowTimeLeft(const TimeSpan& left);

 private:
  Ref<GameObject> watchButton;
  Ref<GameObject> remainingButton;
  std::vector<Ref<Text>> texts;
};
