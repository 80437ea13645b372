/*
 * Shows the hint popup and fills it with a page. The click handler passes its two fields to the
 * static ShowHint, which other code can call without having such a button.
 */
#include "game/liveops/panel/EventInfoButtonClickAction.h"

#include "engine/objects/Log.h"
#include "game/core/time/LocalDate.h"
#include "game/liveops/common/EventPopup.h"
#include "game/liveops/framework/schedule/WeekMonthlyEventTimer.h"
#include "game/shell/helpers/HintShowManager.h"
#include "game/shell/popups/PopupManager.h"

REGISTER(EventInfoButtonClickAction);

void EventInfoButtonClickAction::Describe(Description<EventInfoButtonClickAction>& type) {
  using Self = EventInfoButtonClickAction;
  type.Field("_resourcePath", &Self::_resourcePath)
      .Field("_eventNameKey", &Self::_eventNameKey)
      .Call("InfoBtnClick", &Self::InfoBtnClick);
}

void EventInfoButtonClickAction::InfoBtnClick() {
  if (_resourcePath.empty()) return Log::Error("EventInfoButtonClickAction Please give resource path!!");
  ShowHint(_resourcePath, _eventNameKey);
}

// Returns null if the hint popup wasn't shown, so a caller that goes on to use the page must check
// the result.
I_HintPage* EventInfoButtonClickAction::ShowHint(std::string_view page, std::string_view eventName) {
  HintShowManager* const hint = PopupManager::Instance->Show<HintShowManager>();
  if (!hint) return nullptr;
  const WeekMonthlyEventTimer* const timer = EventPopup::TimerOf(eventName);
  // Without a timer there are no dates to show, so the page opens with its path alone.
  if (!timer) return hint->Init(page);
  return hint->Init(page, LocalDate::Day(timer->GetEventStartDateTime()), LocalDate::Day(timer->GetEventEndDateTime()));
}
