/*
 * Gives the Text a callback that poses its letters one by one. WarpText measures the letters,
 * OnLateUpdate moves the time on, and Pose calculates from the results: the arc depends on
 * `boundsCenterX`, and the progress of a letter on `elapsed` less its delay. The arc and the
 * animation add up in one pose, so each also works alone.
 */
#include "game/shell/widgets/MansionAnimatedText.h"

#include <cmath>
#include <numbers>

#include "engine/draw/text/TextLayout.h"
#include "engine/objects/Description.h"
#include "engine/objects/GameObject.h"
#include "engine/time/Clock.h"
#include "engine/ui/Terms.h"
#include "engine/ui/Text.h"

REGISTER(MansionAnimatedText);

namespace {

constexpr float kDegreesInRadian = 180 / std::numbers::pi_v<float>;

}  // namespace

void MansionAnimatedText::Describe(Description<MansionAnimatedText>& type) {
  using Self = MansionAnimatedText;
  type.Field("isCurve", &Self::isCurve)
      .Field("raidus", &Self::raidus)
      .Field("characterSelectionMode", &Self::characterSelectionMode)
      .Field("xCurve", &Self::xCurve)
      .Field("yCurve", &Self::yCurve)
      .Field("rotationCurve", &Self::rotationCurve)
      .Field("scaleCurve", &Self::scaleCurve)
      .Field("alphaCurve", &Self::alphaCurve)
      .Field("delayCurve", &Self::delayCurve)
      .Field("characterAnimationDuration", &Self::characterAnimationDuration)
      .Field("animateOnEnable", &Self::animateOnEnable)
      .Call("StartAnimation", &Self::StartAnimation)
      .Call("ResetAnimation", &Self::ResetAnimation);
}

Curve MansionAnimatedText::Smooth(float time, float value) {
  return {{0, 0, Ease::Linear, Curve::Tangents()}, {time, value, Ease::Linear, Curve::Tangents()}};
}

Text& MansionAnimatedText::Label() const { return Object().GetOrAdd<Text>(); }

void MansionAnimatedText::OnEnabled() {
  Label().SetGlyphEffect(this, [this](GlyphPose& letter) { Pose(letter); });
  Terms::OnChanged.AddWhileEnabled(this, &MansionAnimatedText::OnLocalizedLabelUITextRefreshed);
  if (animateOnEnable) StartAnimation();
}

// Without this, a text enabled again would go on with its old `startTime`, as if the time while it
// was disabled had been played.
void MansionAnimatedText::OnDisabled() { isPlayingAnimation = false; }

void MansionAnimatedText::OnLocalizedLabelUITextRefreshed() {
  if (animateOnEnable) StartAnimation();
}

void MansionAnimatedText::StartAnimation() {
  // Measures now, because a letter may be posed before the next OnLateUpdate, and the mode
  // FromCenter needs the centre.
  WarpText();
  isPlayingAnimation = true;
  startTime = Clock::Unscaled();
  elapsed = 0;
}

void MansionAnimatedText::ResetAnimation() { isPlayingAnimation = false; }

void MansionAnimatedText::OnLateUpdate() {
  if (isCurve || isPlayingAnimation) WarpText();
  if (!isPlayingAnimation) return;
  elapsed = float(Clock::Unscaled() - startTime);
  // With a longest delay of 0.2 and a duration of 1, the animation ends after 1.2 seconds, when
  // the last letter has finished too.
  if (elapsed > LongestDelay() + characterAnimationDuration) isPlayingAnimation = false;
}

void MansionAnimatedText::WarpText() {
  const TextLayout& layout = Label().GetLayout();
  inked.clear();
  Box bounds;
  for (int letter = 0; letter < int(layout.Places().size()); ++letter) {
    // Skips spaces and control characters such as line breaks, so that blanks at the ends do not
    // shift the centre.
    if (layout.Text().markup.codes[letter] <= U' ') continue;
    const Box box = layout.BoxOf(letter);
    // The first box replaces the default one, which therefore has no influence on the bounds.
    bounds = inked.empty() ? box : bounds.Including(box.min).Including(box.max);
    inked.push_back(letter);
  }
  boundsCenterX = bounds.Center().x;
}

// A `raidus` of 0 would make ArcAngleAt divide by zero. A single letter has nothing to bend along
// and stays straight.
bool MansionAnimatedText::IsBent() const { return isCurve && raidus != 0 && Label().Length() > 1; }

// Returns the angle of the arc at `x`, in radians. It is 0 at the top of the arc and grows counter-clockwise.
float MansionAnimatedText::ArcAngleAt(float x) const { return IsBent() ? (boundsCenterX - x) / raidus : 0; }

// Returns the middle of the letter's baseline, after the text has been bent.
Vec2 MansionAnimatedText::PivotOf(int letter) const {
  const TextLayout& layout = Label().GetLayout();
  const Vec2 straight(layout.BoxOf(letter).Center().x, layout.Places()[letter].origin.y);
  if (!IsBent()) return straight;
  const float angle = ArcAngleAt(straight.x);
  // With a `raidus` of 1000, a letter 100 to the right of the centre has the angle -0.1. It lands
  // 99.8 to the right, and its y changes by about -5. A negative `raidus` bends the text the other
  // way.
  return {boundsCenterX - raidus * std::sin(angle), straight.y + raidus * (std::cos(angle) - 1)};
}

// Blanks have numbers as well, so a space between two words lengthens the wait of the letters
// behind it.
float MansionAnimatedText::DelayOf(int letter) const {
  switch (characterSelectionMode) {
    case CharacterSelectionMode::LeftToRight: return delayCurve.At(float(letter));
    case CharacterSelectionMode::RightToLeft: return delayCurve.At(float(Label().Length() - 1 - letter));
    case CharacterSelectionMode::FromCenter: return delayCurve.At(std::abs(PivotOf(letter).x - boundsCenterX));
    case CharacterSelectionMode::All: break;
  }
  return 0;
}

// Returns the longest delay of all letters. In the mode FromCenter that is the delay of the first letter, which is the
// furthest from the centre.
float MansionAnimatedText::LongestDelay() const {
  float longest = 0;
  for (const int letter : inked) {
    if (letter == 0 || characterSelectionMode != CharacterSelectionMode::FromCenter)
      longest = std::max(longest, DelayOf(letter));
  }
  return longest;
}

void MansionAnimatedText::Pose(GlyphPose& letter) const {
  if (!IsRunning()) return;
  Vec2 pivot = PivotOf(letter.index);
  float degrees = ArcAngleAt(letter.center.x) * kDegreesInRadian;
  float scale = 1;
  // Without a running animation only the arc applies, and the alpha is left as it came in.
  if (isPlayingAnimation) {
    const float waited = elapsed - DelayOf(letter.index);
    // A waiting letter stays at progress 0, where the default `alphaCurve` makes it invisible.
    // Letters that began early go beyond 1 until the last one has finished, so the curves are read
    // there too.
    const float progress = waited > 0 ? waited / characterAnimationDuration : 0;
    pivot += Vec2(xCurve.At(progress), yCurve.At(progress));
    degrees += rotationCurve.At(progress);
    scale = scaleCurve.At(progress);
    letter.alpha = Clamp01(alphaCurve.At(progress));
  }
  // A letter is drawn turned around its own centre, but here it must turn around the pivot on its baseline. The offset
  // makes up for that.
  const float height = (letter.center.y - Label().GetLayout().Places()[letter.index].origin.y) * scale;
  const float radians = degrees / kDegreesInRadian;
  // At 0 degrees and scale 1, `height` leads from the baseline straight back to the centre, so an
  // unbent letter is not moved vertically.
  letter.offset = pivot + Vec2(-std::sin(radians), std::cos(radians)) * height - letter.center;
  letter.angle = degrees;
  letter.scale = {scale, scale};
}
