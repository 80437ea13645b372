#pragma once

#include "engine/objects/Component.h"
#include "engine/time/Ease.h"

class Animator;
class RewardsAreaItem;
struct ExchangeDataBase;

// A copy of a reward's icon. It flies to its counter on the main screen and removes itself.
class RewardsAreaItemTween final : public Component {
 public:
  static void Describe(Description<RewardsAreaItemTween>& type);

  void Init(const ExchangeDataBase& reward, int reasonId);

 private:
  Ref<Animator> animator;
  Ease xEaseType = Ease::InSine;
  Ease yEaseType = Ease::Linear;
  float startInterval = 0.5f;
  float easeTime = 0.75f;
  float endInterval = 0.5f;
};

namespace UITweenHelper {

// Creates a copy of the icon on the scene's "MainCanvas", and lets it fly to its counter.
void CreateRewardTween(const RewardsAreaItem& item, int reasonId);

}  // namespace UITweenHelper
