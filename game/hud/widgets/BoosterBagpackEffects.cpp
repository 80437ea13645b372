/*
 * Runs an endless scale animation on its own object, between two sizes that can be set as fields.
 */
#include "game/hud/widgets/BoosterBagpackEffects.h"

#include "engine/objects/Description.h"
#include "engine/objects/GameObject.h"

REGISTER(BoosterBagpackEffects);

void BoosterBagpackEffects::Describe(Description<BoosterBagpackEffects>& type) {
  type.Field("scaleMin", &BoosterBagpackEffects::scaleMin)
      .Field("scaleMax", &BoosterBagpackEffects::scaleMax)
      .Field("m_time", &BoosterBagpackEffects::m_time);
}

// With the default fields one round takes 2 + 0.1 + 2 = 4.1 seconds. The rest comes only at the
// small size; from the large size it shrinks again at once.
void BoosterBagpackEffects::Breathe() {
  constexpr float kRest = 0.1f;
  breath = Tween::Sequence(this)
               .Append(Tween::Scale(Object(), scaleMin, m_time))
               .Interval(kRest)
               .Append(Tween::Scale(Object(), scaleMax, m_time))
               .SetLoops(Tween::kEndless);
}
