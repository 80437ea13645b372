#include "game/board/core/views/CandyLevelNameView.h"

#include "engine/ui/Text.h"

REGISTER(CandyLevelNameView);

void CandyLevelNameView::Describe(Description<CandyLevelNameView>& type) {
  type.Field("levelNumberText", &CandyLevelNameView::levelNumberText);
}

void CandyLevelNameView::Set(const std::string& text) { levelNumberText->SetText(text); }
