#include "game/shell/localisation/SimpleTimeUI.h"

#include "engine/ui/Text.h"
#include "game/core/time/TimeUnits.h"
#include "game/core/time/Timestamp.h"
#include "game/shell/localisation/MyLocalizationManager.h"

REGISTER(SimpleTimeUI);

namespace {

std::string TextOf(TimeSpan left) {
  if (left.Days() > 0) return TimeUnits::Format("{0}day", left.Days());
  if (left.Hours() > 0) return TimeUnits::Format("{0:00}h {1:00}m ", left.Hours(), left.Minutes());
  return TimeUnits::Format("{0:00}m {1:00}s ", left.Minutes(), left.Seconds());
}

}  // namespace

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
    text->SetText(TextOf(left));
    OnStep(left.Seconds());
    co_await RealSeconds(wait);
  }
  text->SetText("00h 00m 00s");
}
