/*
 * Colours the dots to mark one page. Each call sets the colour of every dot, so the earlier page
 * needn't be remembered, and an index outside the list highlights none.
 */
#include "game/shell/shelf/AutoScrollDotManager.h"

#include "engine/ui/Image.h"

REGISTER(AutoScrollDotManager);

void AutoScrollDotManager::Describe(Description<AutoScrollDotManager>& type) {
  type.Field("dots", &AutoScrollDotManager::dots)
      .Field("defaultColor", &AutoScrollDotManager::defaultColor)
      .Field("highlightedColor", &AutoScrollDotManager::highlightedColor);
}

void AutoScrollDotManager::UpdateDot(int index) {
  for (int i = 0; i < std::ssize(dots); ++i) dots[i]->SetColor(i == index ? highlightedColor : defaultColor);
}
