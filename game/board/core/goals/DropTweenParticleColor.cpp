/*
 * Colours the effects of a flying piece from a list of colour sets. Both setters look up an entry,
 * by goal or by drop kind, and hand it to Tint, which does the colouring.
 */
#include "game/board/core/goals/DropTweenParticleColor.h"

#include <algorithm>

#include "engine/draw/Drawable.h"
#include "game/board/core/kinds/Match3TargetItemEnum.h"

REGISTER(DropTweenParticleColor);

void DropTweenParticleColor::Drop_ParticleColorCombo::Describe(Description<Drop_ParticleColorCombo>& description) {
  description.Field("type", &Drop_ParticleColorCombo::type)
      .Field("Droptype", &Drop_ParticleColorCombo::Droptype)
      .Field("colors", &Drop_ParticleColorCombo::colors);
}

void DropTweenParticleColor::Describe(Description<DropTweenParticleColor>& type) {
  type.Field("effects", &DropTweenParticleColor::effects)
      .Field("m_dropParticleColors", &DropTweenParticleColor::m_dropParticleColors);
}

void DropTweenParticleColor::SetParticleColor(Match3TargetItemEnum type) {
  Tint(std::ranges::find(m_dropParticleColors, type, &Drop_ParticleColorCombo::type));
}

void DropTweenParticleColor::SetParticleColor(DropItemType type) {
  Tint(std::ranges::find(m_dropParticleColors, type, &Drop_ParticleColorCombo::Droptype));
}

// `combo` must point into m_dropParticleColors, whose end means that no entry was found.
void DropTweenParticleColor::Tint(std::vector<Drop_ParticleColorCombo>::const_iterator combo) {
  if (combo == m_dropParticleColors.end()) return;
  // The shorter list sets the limit: with 3 effects and 2 colours, the third effect keeps its
  // colour.
  for (size_t i = 0; i < std::min(effects.size(), combo->colors.size()); ++i) effects[i]->SetColor(combo->colors[i]);
}
