#include "game/liveops/framework/clock/TimeCheck.h"

#include "engine/motion/Tween.h"
#include "engine/objects/Description.h"
#include "engine/objects/GameObject.h"
#include "engine/objects/Scenes.h"
#include "engine/run/Device.h"
#include "game/core/app/SceneNames.h"
#include "game/core/cloud/FirebaseInit.h"
#include "game/core/helpers/GameUtilities.h"
#include "game/core/services/InternetChecker.h"
#include "game/liveops/framework/clock/ClockBehind.h"
#include "game/liveops/framework/clock/GameUtilitiesClock.h"
#include "game/liveops/framework/clock/ServerTimeCheckController.h"
#include "game/liveops/framework/clock/TimeMismatchTimeIconHidder.h"
#include "game/services/analytics/reports/UserSessionEvents.h"
#include "game/shell/popups/PopupManager.h"
#include "game/shell/popups/ToastMessageController.h"
#include "game/shell/screens/messages/TimeChangedPopUp.h"
#include "game/startup/boot/Preloader.h"

REGISTER(TimeCheck);

namespace {

bool LacksServerTimeOnIOS() {
  const Ref<ServerTimeCheckController> clock = ServerTimeCheckController::instance;
  return Device::Current().platform == Platform::IOS && clock && !clock->IsCheckedServerTime();
}

}  // namespace

void TimeCheck::Describe(Description<TimeCheck>& type) {
  type.Inject(&TimeCheck::popupManager)
      .Field("isCheckMismatchOnApplicationResume", &TimeCheck::isCheckMismatchOnApplicationResume);
}

TimeCheckStatus TimeCheck::GetClockTimeMismatchStatus() {
  if (LacksServerTimeOnIOS()) return TimeCheckStatus::IOS_NotFoundServerTime;
  return GameUtilities::IsTimeMisMatched() ? TimeCheckStatus::TimeMissMatchFound : TimeCheckStatus::NoTimeMismatch;
}

void TimeCheck::StopSessionEvents() {
  if (UserSessionEvents::instance) UserSessionEvents::instance->StopEvent = true;
}

void TimeCheck::CheckForTimeMismatchAndOpenPopUpIfMismatch(Callback<> action, bool canIgnorePopupOpen) {
  const TimeCheckStatus status = GetClockTimeMismatchStatus();
  if (status == TimeCheckStatus::NoTimeMismatch) return action();
  if (status == TimeCheckStatus::IOS_NotFoundServerTime) return AskToWaitForServer();

  StopSessionEvents();
  if (canIgnorePopupOpen) return;
  if (!Preloader::Instance) return ShowTimeChangedPopup();
  IsTimeMisMatchFound = true;
  if (readyBehind) OnMainSceneReady();
}

void TimeCheck::AskToWaitForServer() {
  if (InternetChecker::IsInternetOff()) {
    ToastMessageController::Show("No Internet found ! Please Try Again later!");
    return InternetChecker::Instance->ShowNoInternetPopup();
  }
  LoadServerTimeData();
  ToastMessageController::Show("Server Time Not Set! Please Try again later!");
}

void TimeCheck::ShowTimeChangedPopup() {
  const std::string& scene = Scenes::Active().Name();
  if (scene == SceneNames::kMain || scene == SceneNames::kLevel) popupManager->Show<TimeChangedPopUp>();
}

void TimeCheck::HideTimeChangedPopup() { popupManager->Hide<TimeChangedPopUp>(); }

bool TimeCheck::IsPopupOpenInScene() const { return popupManager && popupManager->IsOpen<TimeChangedPopUp>(); }

void TimeCheck::FetchServerTime() {
  if (ServerTimeCheckController::instance) ServerTimeCheckController::instance->FetchServerTime();
}

bool TimeCheck::IsServerTimeFetchSuccess() const {
  return ServerTimeCheckController::instance && ServerTimeCheckController::instance->IsCheckedServerTime();
}

bool TimeCheck::CheckTimeMisMatched() const {
  return ServerTimeCheckController::instance && ServerTimeCheckController::instance->CheckTimeMisMatched();
}

void TimeCheck::OnMainSceneReady() {
  if (leapBefore) ClockBehind::End();
  readyBehind = Preloader::Instance;
  if (!std::exchange(IsTimeMisMatchFound, false)) return;
  StopSessionEvents();
  if (Preloader::Instance) Preloader::Instance->SetPreloaderCanvasContainerActive();
  ShowTimeChangedPopup();
}

// Android needs the server's time too. Some devices can't tell whether their time is set automatically, and would
// always count as right.
void TimeCheck::LoadServerTimeData() { FetchServerTime(); }

bool TimeCheck::IsClockMatching() const { return !GameUtilities::IsTimeMisMatched(); }

bool TimeCheck::IsTimerActive() const {
  return ServerTimeCheckController::instance && ServerTimeCheckController::instance->IsTimerActive();
}

DateTime TimeCheck::CloudTime() const {
  return ServerTimeCheckController::instance ? ServerTimeCheckController::instance->CloudTime() : Clock::Utc();
}

DateTime TimeCheck::GameClockTime() const {
  return IsTimerActive() ? ServerTimeCheckController::instance->GetServerDateTime() : Clock::Utc();
}

void TimeCheck::RefreshMismatchIcons() {
  if (TimeMismatchTimeIconHidder::Instance) TimeMismatchTimeIconHidder::Instance->ChangeIconState();
}

void TimeCheck::OnCreated() {
  if (Instance) return Object().Destroy();
  Instance = this;
  Provide(this);
  Tween::Every(this, 1, [this] {
    // Ask for the time as soon as the network is back, because in a level nothing else does that. Otherwise the level's
    // points could count for the wrong rounds.
    if (!std::exchange(wasOnline, InternetChecker::IsConnectedtoInternet()) && wasOnline) FetchServerTime();
    FollowDevice();
    if (!IsServerTimeFetchSuccess()) ClockBehind::NoteTime(GameUtilities::Now());
  });
}

void TimeCheck::OnEnabled() {
  FirebaseInit::AddFirebaseInitAction(this, [this] { LoadServerTimeData(); });
  ServerTimeCheckController::OnServerTime.AddWhileEnabled(this, &TimeCheck::OnServerTime);
}

void TimeCheck::OnServerTime() {
  GameUtilities::isCheck = false;
  CheckForTimeMismatchAndOpenPopUpIfMismatch({}, true);
  RefreshMismatchIcons();
}

// Checks whether the device's clock has become right or wrong while the game runs. A device corrects its clock as soon
// as it has a network, and the game isn't paused then.
void TimeCheck::FollowDevice() {
  if (std::exchange(wasDeviceOff, CheckTimeMisMatched()) == wasDeviceOff) return;
  RefreshMismatchIcons();
  if (IsTimeMismatchFound()) return;
  if (IsPopupOpenInScene()) HideTimeChangedPopup();
  OnDeviceRight.Raise();
}

void TimeCheck::OnDisabled() { FirebaseInit::RemoveFirebaseInitAction(this); }

void TimeCheck::OnFocus(bool focused) {
  GameUtilities::isCheck = false;
  if (focused) CheckForTimeMismatchAndOpenPopUpIfMismatch({}, true);
  if (GameUtilities::IsAutoTimeSet_Android(true) && ServerTimeCheckController::instance) {
    ServerTimeCheckController::instance->StartTimer(true);
  }
}

void TimeCheck::OnPause(bool paused) {
  if (paused || !isCheckMismatchOnApplicationResume) return;
  // The player may have changed the clock in the system's settings. Ask again here, because OnFocus may only be called
  // after this.
  GameUtilities::isCheck = false;
  LoadServerTimeData();
  if (!IsTimeMismatchFound() && IsPopupOpenInScene()) HideTimeChangedPopup();
}
