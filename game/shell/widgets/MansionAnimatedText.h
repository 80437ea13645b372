#pragma once

#include <vector>

#include "engine/draw/Curve.h"
#include "engine/math/Vec.h"
#include "engine/objects/Component.h"
#include "engine/objects/Enum.h"

class Text;
struct GlyphPose;

// Bends the Text beside it along an arc, and lets its letters enter one after the other. It ignores the time scale.
// All its public members are fields.
class MansionAnimatedText final : public Component {
 public:
  NAMED_ENUM_IN_CLASS(CharacterSelectionMode, LeftToRight, RightToLeft, FromCenter, All);

  static void Describe(Description<MansionAnimatedText>& type);

  Text& Label() const;
  // Measures the line anew.
  void WarpText();
  void StartAnimation();
  // The whole text shows at once.
  void ResetAnimation();
  void OnLocalizedLabelUITextRefreshed();
  bool IsPlayingAnimation() const { return isPlayingAnimation; }
  // What becomes of a letter at this moment.
  void Pose(GlyphPose& letter) const;

  void OnEnabled() override;
  void OnDisabled() override;
  void OnLateUpdate() override;

  bool isCurve = false;
  float raidus = 1000;
  CharacterSelectionMode characterSelectionMode = CharacterSelectionMode::LeftToRight;
  // Over a letter's entrance from 0 to 1; the rotation is in degrees.
  Curve xCurve;
  Curve yCurve;
  Curve rotationCurve;
  Curve scaleCurve = Curve::Constant(1);
  Curve alphaCurve = Smooth(1, 1);
  // Seconds, by the letter's number; from the centre, by its distance.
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
  // The letters that are no blanks.
  std::vector<int> inked;
};
