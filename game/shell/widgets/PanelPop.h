#pragma once

#include <vector>

#include "engine/objects/Component.h"
#include "engine/time/Routine.h"
#include "game/shell/widgets/ScaleSteps.h"

class Group;
class Image;

// What both IN_OUT_Pop classes share. They open and close a panel that is no popup: its body pops in, then its listed
// elements one after another. The owner activates the panel and calls InAnimation; closing deactivates it.
class PanelPop : public Component {
 public:
  static void Describe(Description<PanelPop>& type);

  // Brings the panel in, and calls off a closing that is under way.
  void InAnimation();
  virtual void OutEffectAnim() = 0;
  void DoBlackImageAnimIn();
  void DoBlackImageAnimOut();

  void OnStart() override { CanvasGroup(); }

 protected:
  using Objects = std::vector<Ref<GameObject>>;

  static constexpr ScaleStep kShrink[] = {{1.15f, 0.12f}, {0.3f, 0.08f}};
  static constexpr Vec3 kHalfSize{0.49f, 0.49f, 1};
  // 180 radians.
  static constexpr float kTurnedDegrees = -126.7597f;

  static bool IsShown(const Ref<GameObject>& object);
  static void SetScales(const Objects& objects, Vec3 scale);

  virtual void SetStartPoses() = 0;
  virtual void PlayBodyEffect() = 0;
  virtual void PopAffected(size_t index) = 0;
  virtual float RotateDelay(size_t /*index*/) const { return 0; }
  virtual Routine PopButton(Ref<GameObject> button) = 0;

  Group& CanvasGroup();
  // A sequence that belongs to the closing.
  Tween Closing();
  // Through these steps; the panel fades during the last one.
  Tween ShrinkAndFade(GameObject& object, std::span<const ScaleStep> steps);
  void CloseInnerParts(std::span<const ScaleStep> steps);

  // Plays nothing: without it the affected elements do not begin at zero.
  bool PlayPopUpSound = true;
  bool IsAffectedObjects = false;
  Objects AffectableObject;
  // Each spins in after the affected element of its index.
  bool IsRotateObjects = false;
  Objects RotateObjects;
  bool IsButtonObjects = false;
  Objects ButtonObjects;
  // The inner parts move in place of the body.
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
