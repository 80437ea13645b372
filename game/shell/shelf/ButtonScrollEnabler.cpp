/*
 * Counts the visible buttons once and switches scrolling and its lines on or off to match. The
 * buttons have one second to be shown or hidden first; later changes have no effect on the result.
 */
#include "game/shell/shelf/ButtonScrollEnabler.h"

#include <algorithm>

#include "engine/objects/GameObject.h"
#include "engine/time/Routine.h"
#include "engine/ui/Scroll.h"

REGISTER(ButtonScrollEnabler);

void ButtonScrollEnabler::Describe(Description<ButtonScrollEnabler>& type) {
  type.Field("Scroller", &ButtonScrollEnabler::Scroller)
      .Field("ScrollLines", &ButtonScrollEnabler::ScrollLines)
      .Field("ButtonsRequiredForScollEnable", &ButtonScrollEnabler::ButtonsRequiredForScollEnable)
      .Field("ButtonsParent", &ButtonScrollEnabler::ButtonsParent);
}

void ButtonScrollEnabler::OnStart() { Run(Decide()); }

Routine ButtonScrollEnabler::Decide() {
  co_await Seconds(1);
  // Only children active in the whole tree count. If five are required, five are enough and four
  // aren't.
  const bool scrolls =
      std::ranges::count_if(ButtonsParent->Children(), &GameObject::IsActiveInTree) >= ButtonsRequiredForScollEnable;
  Scroller->SetEnabled(scrolls);
  for (const Ref<GameObject>& line : ScrollLines) {
    if (line) line->SetActive(scrolls);
  }
}
