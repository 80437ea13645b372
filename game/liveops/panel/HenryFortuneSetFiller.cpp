/*
 * Sets the bar to the share that FortuneTracks::ShareOf gives for the current score, when the
 * object is enabled and when the claim state of this event changes.
 */
#include "game/liveops/panel/HenryFortuneSetFiller.h"

#include "engine/ui/Image.h"
#include "game/core/items/AllEvents.h"
#include "game/liveops/fortune/FortuneTracks.h"
#include "game/liveops/framework/bridge/BridgeSignals.h"
#include "game/liveops/framework/bridge/HenryFortune.h"

REGISTER(HenryFortuneSetFiller);
REGISTER(EventPanelHenryFortuneIcon);

void HenryFortuneSetFiller::Describe(Description<HenryFortuneSetFiller>& type) {
  type.Field("m_fillerImage", &HenryFortuneSetFiller::m_fillerImage);
}

void HenryFortuneSetFiller::OnCreated() {
  BridgeSignals::OnClaimChanged.Add(this, [this](AllEvents event) {
    // The signal names the event it is about, and others leave the bar alone.
    if (event == AllEvents::Henerys_Fortune) OnEnabled();
  });
}

void HenryFortuneSetFiller::OnEnabled() {
  if (m_fillerImage) m_fillerImage->SetFill(FortuneTracks::ShareOf(HenryFortune::GetScore()));
}
