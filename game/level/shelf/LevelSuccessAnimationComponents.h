#pragma once

#include "engine/objects/Callback.h"
#include "engine/objects/Component.h"
#include "engine/time/Ease.h"

class Animator;

// A coin or star of the popup for a won level. It flies to `tweenTarget`, the counter of coins or stars, and vanishes
// there.
class LevelSuccessAnimationComponent : public Component {
 public:
  static void Describe(Description<LevelSuccessAnimationComponent>& type);

  void StartTween(Callback<> onComplete);

 protected:
  Ref<GameObject> image;

 private:
  Ref<Animator> animator;
  Ref<GameObject> tweenTarget;
  float duration = 1.25f;
  Ease easeType = Ease::Linear;
};

class LevelSuccessCoinAnimationComponent final : public LevelSuccessAnimationComponent {
 public:
  static void Describe(Description<LevelSuccessCoinAnimationComponent>& type);
};

class LevelSuccessStarAnimationComponent final : public LevelSuccessAnimationComponent {
 public:
  static void Describe(Description<LevelSuccessStarAnimationComponent>& type);
};
