#include "game/liveops/framework/clock/ClockTimeUpdateDetector.h"

#include <cstdlib>

#include "engine/objects/Description.h"
#include "engine/objects/GameObject.h"
#include "engine/run/Device.h"
#include "engine/time/Clock.h"
#include "game/core/store/SPrefs.h"

REGISTER(ClockTimeUpdateDetector);
REGISTER(TimeMismatchPopUpCallHandler);

void ClockTimeUpdateDetector::Describe(Description<ClockTimeUpdateDetector>& type) {
  using Self = ClockTimeUpdateDetector;
  type.Field("isCheckMismatchOnStart", &Self::isCheckMismatchOnStart)
      .Field("isCheckMismatchOnApplicationResume", &Self::isCheckMismatchOnApplicationResume)
      .Field("isKeepAcrossScenes", &Self::isKeepAcrossScenes)
      .Call("CheckTest", &Self::CheckTest);
}

void ClockTimeUpdateDetector::ClearKeys() {
  SPrefs::DeleteKey(SystemTickTimeStoreKey);
  SPrefs::DeleteKey(SystemDateTimeStoreKey);
}

void ClockTimeUpdateDetector::CheckForTimeMismatch() {
  actionToCallOnCheckOver = {this, &ClockTimeUpdateDetector::TellHandler};
}

void ClockTimeUpdateDetector::CheckForTimeMismatchAndOpenPopUpIfMismatch(Callback<> action) {
  actionToCallOnCheckResultSatisfied = std::move(action);
  actionToCallOnCheckOver = {this, [this](bool isMismatch) {
                               const Callback<> satisfied = std::exchange(actionToCallOnCheckResultSatisfied, {});
                               isMismatch ? TellHandler(true) : satisfied();
                             }};
}

void ClockTimeUpdateDetector::TellHandler(bool isMismatch) {
  if (auto* const handler = Object().Get<IClockTimeMismatchResultHandler>()) {
    handler->OnClockTimeMismatchResult(isMismatch);
  }
}

void ClockTimeUpdateDetector::CallbackGetTime(const std::string& value) {
  CurrentSystemTickTime = std::strtod(value.c_str(), nullptr);
}

void ClockTimeUpdateDetector::OnCreated() {
  if (Instance) return Object().Destroy();
  Instance = this;
  if (isKeepAcrossScenes && !Object().Parent()) Object().KeepAcrossScenes();
}

void ClockTimeUpdateDetector::OnEnabled() {
  if (SPrefs::GetInt(SystemDateTimeReinitializeKey) != 1) {
    ClearKeys();
    SPrefs::SetInt(SystemDateTimeReinitializeKey, 1);
  }
  if (SPrefs::HasKey(SystemTickTimeStoreKey) && SPrefs::HasKey(SystemDateTimeStoreKey)) return;
  CurrentSystemDateTime = Clock::Utc();
  CurrentSystemTickTime = double(CurrentSystemDateTime.Unix() - Device::Current().bootTime);
  SPrefs::SetString(SystemTickTimeStoreKey, Strings::Of(CurrentSystemTickTime));
  SPrefs::SetString(SystemDateTimeStoreKey, CurrentSystemDateTime.ToText("MM/dd/yyyy HH:mm:ss"));
}

void ClockTimeUpdateDetector::OnStart() {
  if (isCheckMismatchOnStart) CheckForTimeMismatch();
}

void ClockTimeUpdateDetector::OnPause(bool paused) {
  if (!paused && isCheckMismatchOnApplicationResume) CheckForTimeMismatch();
}
