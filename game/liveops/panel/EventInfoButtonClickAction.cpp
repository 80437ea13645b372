#include "game/liveops/panel/EventInfoButtonClickAction.h"

#include "engine/objects/Log.h"
#include "game/liveops/framework/schedule/WeekMonthlyEventTimer.h"
#include "game/shell/helpers/HintShowManager.h"
#include "game/shell/localisation/TimerInstanceContainer.h"
#include "game/shell/popups/PopupManager.h"

REGISTER(EventInfoButtonClickAction);

void EventInfoButtonClickAction::Describe(Description<EventInfoButtonClickAction>& type) {
  using Self = EventInfoButtonClickAction;
  type.Inject(&Self::popupManager)
      .Field("_resourcePath", &Self::_resourcePath)
      .Field("_eventNameKey", &Self::_eventNameKey)
      .Call("InfoBtnClick", &Self::InfoBtnClick);
}

void EventInfoButtonClickAction::InfoBtnClick() {
  constexpr char kShortDate[] = "MM/dd/yyyy";
  if (_resourcePath.empty()) return Log::Error("EventInfoButtonClickAction Please give resource path!!");
  HintShowManager* const hint = popupManager->Show<HintShowManager>();
  if (!hint) return;
  const Ref<TimerInstanceContainer> timers = TimerInstanceContainer::Instance;
  const auto* const timer = timers ? timers->GetTimerInstance<WeekMonthlyEventTimer>(_eventNameKey) : nullptr;
  if (!timer) return void(hint->Init(_resourcePath));
  hint->Init(_resourcePath, timer->GetEventStartDateTime().ToText(kShortDate),
             timer->GetEventEndDateTime().ToText(kShortDate));
}
