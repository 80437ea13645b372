#pragma once

#include <string>
#include <vector>

#include "engine/math/Vec.h"
#include "engine/objects/Callback.h"
#include "engine/objects/Component.h"
#include "engine/time/Ease.h"

class Animator;

// If a piece leaves the board and no goal needs it, a copy of it flies off the screen. These components animate the
// copy.

// Holds the points beyond the edges of the screen to which the copies fly.
class LeafTeddyTweenTargetProvider final : public Component {
 public:
  static inline Ref<LeafTeddyTweenTargetProvider> Instace;
  static void Describe(Description<LeafTeddyTweenTargetProvider>& type);

  Ref<GameObject> GetRandomTarget() const;
  void OnCreated() override;

  std::vector<Ref<GameObject>> TargetObjects;
};

// Lets a teddy's copy grow and jump off the screen as soon as it is enabled.
class LeafTeddyTweenMover final : public Component {
 public:
  static void Describe(Description<LeafTeddyTweenMover>& type);

  // Does nothing if teddies are a goal of the level.
  void PlayOutSideJump();
  void SetToInitialPosition();
  // Moves the object along the points `TransMovements`, and turns it in the direction of the movement.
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
  // How long MoveInArcPath takes, in seconds.
  float duration = 1;
};

// Plays the state `AnimationName` whenever its object is enabled.
class LeafTeddyDropTweenUI final : public Component {
 public:
  static void Describe(Description<LeafTeddyDropTweenUI>& type);
  void OnEnabled() override;

  Ref<Animator> PlayDotTweenUI;
  std::string AnimationName;
};

// Lets its object rise, dip and fly off the screen. Then destroys it.
class UpDownMoveEffectWithScale final : public Component {
 public:
  static void Describe(Description<UpDownMoveEffectWithScale>& type);

  void PerformUpDownMoveWithScale(Callback<> onComplete);
  // For testing: plays the same flight, but then puts the object back instead of destroying it.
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
  // Where the flight starts. Zero means the object's position.
  Vec3 InitialPosition;
  Ref<GameObject> TargetPositon;

 private:
  void Launch(Callback<> onComplete);
  void ReturnToStart();
};
