/*
 * Shows either the text it is given or the title of the extra level.
 */
#include "game/board/core/views/CandyLevelNameView.h"

#include "engine/objects/GameObject.h"
#include "engine/ui/Text.h"

REGISTER(CandyLevelNameView);

void CandyLevelNameView::Describe(Description<CandyLevelNameView>& type) {
  type.Field("levelWord", &CandyLevelNameView::levelWord)
      .Field("levelNumberText", &CandyLevelNameView::levelNumberText);
}

void CandyLevelNameView::Set(const std::string& text) { levelNumberText->SetText(text); }

void CandyLevelNameView::ShowTipLevel() {
  // The word belongs in front of a number, so it is hidden for a title.
  levelWord->SetActive(false);
  levelNumberText->SetTerm("tip.title");
}
