/*
 * Animates the colour of a Drawable by telling ComponentTween how to read and write it, with
 * timing and loops left to the base.
 */
#include "game/minigames/kit/tween/ComponentTween.h"

#include "engine/draw/Drawable.h"
#include "engine/math/Color.h"

namespace tilematch {

class DoColorTween final : public ComponentTween<Drawable, Color> {
  Color TargetValue() const override { return TargetComponent().GetColor(); }
  void SetTargetValue(Color value) override { TargetComponent().SetColor(value); }
};
REGISTER(DoColorTween);

}  // namespace tilematch
