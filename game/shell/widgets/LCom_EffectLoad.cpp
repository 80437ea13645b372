/*
 * Keeps the first component as Instance; each creation resets the shared count.
 */
#include "game/shell/widgets/LCom_EffectLoad.h"

REGISTER(LCom_EffectLoad);

void LCom_EffectLoad::OnCreated() {
  if (!Instance) Instance = this;
  CurrentAudioSourcePlaying = 0;
}
