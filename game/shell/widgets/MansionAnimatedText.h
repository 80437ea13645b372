#pragma once

#include <vector>

#include "engine/draw/Curve.h"
#include "engine/math/Vec.h"
#include "engine/objects/Component.h"
#include "engine/objects/Enum.h"

class Text;
struct GlyphPose;

// Bends the Text on the same object along an arc, and lets its letters appear one after the other. The time scale has
// no effect. Templates can set all public members.
class MansionAnimatedText final : public Component {
 public:
  NAMED_ENUM_IN_CLASS(CharacterSelectionMode, LeftToRight, RightToLeft, FromCenter, All);

  static void Describe(Description<MansionAnimatedText>& type);

  Text& Label() const;
  // Measures where the letters are. While the text is bent or animated, this happens in every frame.
  void WarpText();
  void StartAnimation();
  // Stops the animation. The whole text is shown at once.
  void ResetAnimation();
  void OnLocalizedLabelUITextRefreshed();
  bool IsPlayingAnimation() const { return isPlayingAnimation; }
  // Calculates the place, angle, size and alpha with which `letter` is drawn in this frame.
  void Pose(GlyphPose& letter) const;

  void OnEnabled() override;
  void OnDisabled() override;
  void OnLateUpdate() override;

  bool isCurve = false;
  float raidus = 1000;
  CharacterSelectionMode characterSelectionMode = CharacterSelectionMode::LeftToRight;
  // These five curves say how a letter appears, from time 0 to 1. The rotation is in degrees.
  Curve xCurve;
  Curve yCurve;
  Curve rotationCurve;
  Curve scaleCurve = Curve::Constant(1);
  Curve alphaCurve = Smooth(1, 1);
  // How many seconds a letter waits before it appears. The curve is read at the letter's number, or in the mode
  // FromCenter at its distance from the centre.
  Curve delayCurve = Smooth(500, 0.2f);
  float characterAnimationDuration = 1;
  bool animateOnEnable = false;

 private:
  static Curve Smooth(float time, float value);

  bool IsBent() const;
  float ArcAngleAt(float x) const;
  Vec2 PivotOf(int letter) const;
  float DelayOf(int letter) const;
  float LongestDelay() const;

  bool isPlayingAnimation = false;
  double startTime = 0;
  float elapsed = 0;
  float boundsCenterX = 0;
  // The indices of all letters that are not blanks.
  std::vector<int> inked;
};
