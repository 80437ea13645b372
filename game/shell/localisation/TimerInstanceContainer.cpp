#include "game/shell/localisation/TimerInstanceContainer.h"

REGISTER(TimerInstanceContainer);

void TimerInstanceContainer::Entry::Describe(Description<Entry>& type) {
  type.Field("TimerInstance", &TimerInstanceContainer::Entry::TimerInstance)
      .Field("EventName", &TimerInstanceContainer::Entry::EventName);
}

void TimerInstanceContainer::Describe(Description<TimerInstanceContainer>& type) {
  type.Field("Container", &TimerInstanceContainer::Container);
}

void TimerInstanceContainer::OnStart() {
  if (!Instance) Instance = this;
  for (const Entry& entry : Container) Timers.emplace(entry.EventName, entry.TimerInstance);
}
