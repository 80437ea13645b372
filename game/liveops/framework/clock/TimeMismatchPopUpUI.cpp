#include "game/liveops/framework/clock/TimeMismatchPopUpUI.h"

#include "engine/device/System.h"
#include "engine/objects/Description.h"
#include "engine/objects/GameObject.h"
#include "engine/ui/Text.h"
#include "game/core/time/LocalDate.h"
#include "game/liveops/framework/clock/ClockTimeUpdateDetector.h"
#include "game/shell/widgets/IN_OUT_Pop.h"

REGISTER(TimeMismatchPopUpUI);

namespace {

std::string ShownMoment(const std::string& text) {
  const std::optional<DateTime> moment = DateTime::Parse(text);
  return moment ? LocalDate::Moment(*moment) : text;
}

}  // namespace

void TimeMismatchPopUpUI::Describe(Description<TimeMismatchPopUpUI>& type) {
  using Self = TimeMismatchPopUpUI;
  type.Field("popUpDetector", &Self::popUpDetector)
      .Field("loadingDetectorObject", &Self::loadingDetectorObject)
      .Field("serverTimeText", &Self::serverTimeText)
      .Field("deviceTimeText", &Self::deviceTimeText)
      .Call("OnOpenPopup", &Self::OnOpenPopup)
      .Call("OnClosePopUpCompletely", &Self::OnClosePopUpCompletely)
      .Call("OnClosePopUpAndCheckForTimeMismatch", &Self::OnClosePopUpAndCheckForTimeMismatch)
      .Call("OnButtonClick_Ok", &Self::OnButtonClick_Ok);
}

void TimeMismatchPopUpUI::OnCreated() {
  if (Instance) return Object().Destroy();
  Instance = this;
}

void TimeMismatchPopUpUI::OnOpenPopup() {
  popUpDetector->Object().SetActive(true);
  popUpDetector->InAnimation();
  SetTimeReasonsText();
  loadingDetectorObject->Object().SetActive(false);
}

void TimeMismatchPopUpUI::SetTimeReasonsText() {
  const Ref<ClockTimeUpdateDetector> detector = ClockTimeUpdateDetector::Instance;
  const bool hasTimes = detector && detector->clockTimeDataCalculation;
  serverTimeText->Object().SetActive(hasTimes);
  deviceTimeText->Object().SetActive(hasTimes);
  if (!hasTimes) return;
  const ClockTimeDataCalculation& times = *detector->clockTimeDataCalculation;
  serverTimeText->SetTerm("Server Time : {0} UTC",
                          ShownMoment(times.serverTime.empty() ? times.StoredSystemDateTime : times.serverTime));
  deviceTimeText->SetTerm("Device Time : {0} UTC", ShownMoment(times.CurrentSystemDateTime));
}

void TimeMismatchPopUpUI::OnClosePopUpCompletely() {
  if (popUpDetector->Object().IsActive()) popUpDetector->OutEffectAnim();
  loadingDetectorObject->Object().SetActive(false);
}

void TimeMismatchPopUpUI::OnClosePopUpAndCheckForTimeMismatch() {
  popUpDetector->Object().SetActive(false);
  loadingDetectorObject->Object().SetActive(true);
  const auto onResult = [this](bool isMismatch) { isMismatch ? OnOpenPopup() : OnClosePopUpCompletely(); };
  ClockTimeUpdateDetector::Instance->CheckForTimeMismatch({this, onResult});
}

void TimeMismatchPopUpUI::OnButtonClick_Ok() {
  OnClosePopUpCompletely();
  System::Current().OpenSettings("android.settings.DATE_SETTINGS");
}
