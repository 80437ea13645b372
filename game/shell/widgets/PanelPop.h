#pragma once

#include <vector>

#include "engine/objects/Component.h"
#include "engine/time/Routine.h"
#include "game/shell/widgets/ScaleSteps.h"

class Group;
class Image;

// Base class of the two classes called IN_OUT_Pop, which open and close a panel that isn't a popup. First the panel's
// body pops in, then the listed elements one after the other. To open the panel, activate it and call InAnimation. To
// close it, call OutEffectAnim, which also deactivates it at the end.
class PanelPop : public Component {
 public:
  static void Describe(Description<PanelPop>& type);

  // Opens the panel. If it is just closing, stops that first.
  void InAnimation();
  virtual void OutEffectAnim() = 0;
  void DoBlackImageAnimIn();
  void DoBlackImageAnimOut();

  void OnStart() override { CanvasGroup(); }

 protected:
  using Objects = std::vector<Ref<GameObject>>;

  static constexpr ScaleStep kShrink[] = {{1.15f, 0.12f}, {0.3f, 0.08f}};
  static constexpr Vec3 kHalfSize{0.49f, 0.49f, 1};
  // The angle from which elements spin in: 180 radians, converted to degrees and without the full turns.
  static constexpr float kTurnedDegrees = -126.7597f;

  static bool IsShown(const Ref<GameObject>& object);
  static void SetScales(const Objects& objects, Vec3 scale);

  virtual void SetStartPoses() = 0;
  virtual void PlayBodyEffect() = 0;
  virtual void PopAffected(size_t index) = 0;
  virtual float RotateDelay(size_t /*index*/) const { return 0; }
  virtual Routine PopButton(Ref<GameObject> button) = 0;

  Group& CanvasGroup();
  // Returns a new sequence for closing the panel. InAnimation stops all these sequences.
  Tween Closing();
  // Scales `object` through the steps. During the last step the whole panel fades out.
  Tween ShrinkAndFade(GameObject& object, std::span<const ScaleStep> steps);
  void CloseInnerParts(std::span<const ScaleStep> steps);

  // Despite its name, this plays no sound. If it is false, the elements of AffectableObject don't start at scale 0.
  // CafePass::IN_OUT_Pop then also leaves the background dark when it closes.
  bool PlayPopUpSound = true;
  bool IsAffectedObjects = false;
  Objects AffectableObject;
  // If true, the elements of RotateObjects spin in. Each follows the element of AffectableObject with the same index.
  bool IsRotateObjects = false;
  Objects RotateObjects;
  bool IsButtonObjects = false;
  Objects ButtonObjects;
  // If true, the elements of JustInsideAnimation pop in and out instead of the panel's body.
  bool IsJustInsideAnimation = false;
  Objects JustInsideAnimation;
  Ref<GameObject> OutSideParentObject;
  float ButtonWaitFactor = 0.05f;

 private:
  Routine StartInEffect();
  void SpinIn(size_t index);

  Running InEffect;
  Ref<Image> BlackBG;
  float WaitFactor = 0.05f;
  float BGEndAplhaValuew = 0.75f;
  Ref<Group> canvasGroup;
  std::vector<Tween> closings;
};
