#pragma once

#include "engine/objects/Component.h"
#include "game/ports/ServerClockPort.h"

class PopupManager;
class Preloader;

enum class TimeCheckStatus { NoTimeMismatch, TimeMissMatchFound, IOS_NotFoundServerTime };

// Blocks everything that depends on the time, such as events and daily gifts, while the device's clock is wrong. On
// Android, the clock counts as right if it is set automatically and the server doesn't contradict it. On iOS, the
// server must have confirmed it.
class TimeCheck final : public Component, public ServerClockPort {
 public:
  static inline Ref<TimeCheck> Instance;
  // Raised when the device's clock was hours off, and has become right while the game runs.
  static inline Event<> OnDeviceRight;
  static void Describe(Description<TimeCheck>& type);

  static TimeCheckStatus GetClockTimeMismatchStatus();
  static bool IsTimeMismatchFound() { return GetClockTimeMismatchStatus() != TimeCheckStatus::NoTimeMismatch; }
  // Stops the analytics events of this session, because a changed clock would falsify them.
  static void StopSessionEvents();

  void CheckForTimeMismatchAndOpenPopUpIfMismatch(Callback<> action, bool canIgnorePopupOpen) override;
  // Tells the player that the clock is wrong. Does nothing outside the main scene and levels.
  void ShowTimeChangedPopup();
  void HideTimeChangedPopup();
  bool IsPopupOpenInScene() const;
  void FetchServerTime() override;
  bool IsServerTimeFetchSuccess() const override;
  bool CheckTimeMisMatched() const override;
  void OnMainSceneReady() override;
  void LoadServerTimeData();

  bool IsClockMatching() const override;
  bool IsTimerActive() const override;
  DateTime GameClockTime() const override;
  DateTime CloudTime() const override;
  void RefreshMismatchIcons() override;

  void OnCreated() override;
  void OnEnabled() override;
  void OnDisabled() override;
  void OnFocus(bool focused) override;
  void OnPause(bool paused) override;

 private:
  void AskToWaitForServer();
  void OnServerTime();
  void FollowDevice();

  Ref<PopupManager> popupManager;
  // True if a wrong clock was found while the start screen covered the main scene. The popup waits until that scene is
  // ready.
  bool IsTimeMisMatchFound = false;
  // The start screen, but only once the main scene is ready behind it. From then on the popup doesn't wait any more.
  Ref<Preloader> readyBehind;
  bool isCheckMismatchOnApplicationResume = true;
  bool wasDeviceOff = false;
  bool wasOnline = true;
};
