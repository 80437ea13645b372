#include "game/shell/localisation/SimpleTimeUI.h"

#include "engine/ui/Terms.h"
#include "engine/ui/Text.h"
#include "game/core/time/DurationText.h"
#include "game/core/time/Timestamp.h"
#include "game/shell/localisation/MyLocalizationManager.h"

REGISTER(SimpleTimeUI);

void SimpleTimeUI::Describe(Description<SimpleTimeUI>& type) {
  type.Field("text", &SimpleTimeUI::text).Inject(&SimpleTimeUI::_localizationManager);
}

void SimpleTimeUI::Set(double seconds) {
  StopAll();
  endTime = Timestamp::GetServerDateTime() + TimeSpan::FromSeconds(seconds);
  Run(Display());
}

void SimpleTimeUI::LanguageChanged(const ChangedLanguageSignal&) {
  StopAll();
  if (IsRunning()) Run(Display());
}

void SimpleTimeUI::Subscribe() {
  if (_localizationManager && !std::exchange(_isSubcribed, true)) _localizationManager->AddDelegate(this);
}

void SimpleTimeUI::CancelSubscription() {
  if (_localizationManager && std::exchange(_isSubcribed, false)) _localizationManager->RemoveDelegate(this);
}

Routine SimpleTimeUI::Display() {
  while (true) {
    const TimeSpan left = endTime - Timestamp::GetServerDateTime();
    if (left <= TimeSpan::Zero()) break;
    text->SetText(left.Days() > 0 ? Terms::Get("time.days", {left.Days()}) : DurationText::Left(left));
    OnStep(left.Seconds());
    co_await UnscaledSeconds(wait);
  }
  text->SetTerm("time.left.none");
}
