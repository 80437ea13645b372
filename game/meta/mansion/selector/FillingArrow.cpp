/*
 * Lights the parts of an arrow in list order by fading each to full opacity, and removes the
 * arrow's object at the end.
 */
#include "game/meta/mansion/selector/FillingArrow.h"

#include "engine/motion/Tween.h"
#include "engine/objects/GameObject.h"
#include "engine/ui/Image.h"

void FillingArrow::Describe(Description<FillingArrow>& type) {
  type.Field("partList", &FillingArrow::partList).Call("EndAnimation", &FillingArrow::EndAnimation);
}

Tween FillingArrow::Fill(float secondsPerPart) {
  const Tween filling = Tween::Sequence(this);
  // Appended fades run one after the other, so three parts at 0.1 seconds each take 0.3 seconds.
  for (const Ref<Image>& part : partList) filling.Append(Tween::Fade(part, 1, secondsPerPart));
  return filling;
}

void FillingArrow::EndAnimation() { Object().Destroy(); }
