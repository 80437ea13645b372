#pragma once

#include <string>
#include <vector>

#include "engine/math/Vec.h"
#include "engine/objects/Callback.h"
#include "engine/objects/Component.h"
#include "engine/time/Ease.h"

class Animator;

// What carries the copy of a piece that no goal wants off the screen.

// The scene's places beyond the edge of the screen.
class LeafTeddyTweenTargetProvider final : public Component {
 public:
  static inline Ref<LeafTeddyTweenTargetProvider> Instace;
  static void Describe(Description<LeafTeddyTweenTargetProvider>& type);

  Ref<GameObject> GetRandomTarget() const;
  void OnCreated() override;

  std::vector<Ref<GameObject>> TargetObjects;
};

// Jumps there whenever it is enabled, and grows on the way.
class LeafTeddyTweenMover final : public Component {
 public:
  static void Describe(Description<LeafTeddyTweenMover>& type);

  // Nothing on a level that asks for teddies.
  void PlayOutSideJump();
  void SetToInitialPosition();
  // Along `TransMovements`, facing ahead.
  void MoveInArcPath();
  void OnEnabled() override;

  Ref<Animator> DogAnimator;
  std::string DogStartAnimationName;
  Vec3 InitialPos;
  float JumpPower = 0;
  float Duration = 0;
  Ease JumpEase = Ease::Linear;
  bool IsDestroyOnAnimComplete = false;
  std::vector<Ref<GameObject>> TransMovements;
  std::vector<Vec3> Movements;
  // Of MoveInArcPath.
  float duration = 1;
};

// Plays one state whenever it is enabled.
class LeafTeddyDropTweenUI final : public Component {
 public:
  static void Describe(Description<LeafTeddyDropTweenUI>& type);
  void OnEnabled() override;

  Ref<Animator> PlayDotTweenUI;
  std::string AnimationName;
};

// Rises, dips, darts off, and destroys its object.
class UpDownMoveEffectWithScale final : public Component {
 public:
  static void Describe(Description<UpDownMoveEffectWithScale>& type);

  void PerformUpDownMoveWithScale(Callback<> onComplete);
  // For authors: the same flight, after which it is back where it began.
  void Test();
  void OnStart() override;

  float upAmount = 1;
  float downAmount = 0.5f;
  float upDuration = 0.3f;
  float downDuration = 0.2f;
  float moveDuration = 0.5f;
  float scaleIncrease = 0.3f;
  float scaleDuration = 0.3f;
  Ease ScaleEase = Ease::OutBack;
  Ease UpEase = Ease::OutQuad;
  Ease DownEase = Ease::InOutSine;
  Ease MoveEase = Ease::InQuad;
  // Zero stands for where it starts.
  Vec3 InitialPosition;
  Ref<GameObject> TargetPositon;

 private:
  void Launch(Callback<> onComplete);
  void ReturnToStart();
};
