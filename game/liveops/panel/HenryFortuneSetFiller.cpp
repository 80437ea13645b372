#include "game/liveops/panel/HenryFortuneSetFiller.h"

#include "engine/ui/Image.h"
#include "game/liveops/framework/bridge/HenryFortune.h"
#include "game/ports/FortuneLadderPort.h"

REGISTER(HenryFortuneSetFiller);
REGISTER(EventPanelHenryFortuneIcon);

void HenryFortuneSetFiller::Describe(Description<HenryFortuneSetFiller>& type) {
  type.Field("m_fillerImage", &HenryFortuneSetFiller::m_fillerImage);
}

void HenryFortuneSetFiller::OnEnabled() {
  const int target = FortuneLadderPort::Get().CurrentTarget();
  if (m_fillerImage) m_fillerImage->SetFill(target > 0 ? float(HenryFortune::GetScore()) / float(target) : 1);
}
