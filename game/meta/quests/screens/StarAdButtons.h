#pragma once

#include <vector>

#include "engine/objects/Ref.h"

class GameObject;
class Text;
class TimeSpan;

// The pair of buttons of an ad that pays a star: one to watch it, the other with the time until the next is allowed.
// Neither shows while such ads are switched off.
class StarAdButtons : public Tracked {
 public:
  // The term above the reward of a watched ad.
  static constexpr char kRewardTitle[] = "Watch Ad Rewards";

  // Until Release. Texts that are none are passed over.
  void Follow(GameObject& watch, GameObject& remaining, std::vector<Ref<Text>> timeTexts);
  void Release();

  void Show(bool isCoolingDown);
  void ShowTimeLeft(const TimeSpan& left);

 private:
  Ref<GameObject> watchButton;
  Ref<GameObject> remainingButton;
  std::vector<Ref<Text>> texts;
};
