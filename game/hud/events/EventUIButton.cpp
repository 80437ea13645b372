#include "game/hud/events/EventUIButton.h"

#include "engine/objects/Description.h"
#include "engine/objects/GameObject.h"
#include "engine/ui/Button.h"
#include "engine/ui/Image.h"
#include "engine/ui/Text.h"
#include "game/core/store/MyDB.h"
#include "game/ports/EventScreensPort.h"

REGISTER(EventUIButton);

void EventUIButton::Describe(Description<EventUIButton>& type) {
  using Self = EventUIButton;
  type.Field("LockedButton", &Self::LockedButton)
      .Field("UnlockedButton", &Self::UnlockedButton)
      .Field("NotificationObject", &Self::NotificationObject)
      .Field("ButtonTimerText", &Self::ButtonTimerText)
      .Field("ButtonImage", &Self::ButtonImage)
      .Field("ButtonLockedText", &Self::ButtonLockedText)
      .Field("ClickButton", &Self::ClickButton)
      .Field("EventKey", &Self::EventKey);
}

void EventUIButton::InitMe() {
  if (LockedButton) LockedButton->SetActive(false);
  if (UnlockedButton) UnlockedButton->SetActive(true);
  if (UnlockedButton && UnlockedButton->Parent()) UnlockedButton->Parent()->SetActive(true);
  _IsEventActive = IsEventActive();
}

bool EventUIButton::IsEventActive() const { return MyDB::GetStringData(EventKey) == "Yes"; }

bool EventUIButton::IsEventNeverStarted() const { return !IsEventActive() && MyDB::GetStringData(EventKey) != "No"; }

void EventUIButton::SetOnClick(const Callback<>& action) {
  ClickButton->OnClick.Clear();
  ClickButton->OnClick.Add(this, action);
  EventScreensPort::Get().SetNewsFeedClick(Object(), action);
}
