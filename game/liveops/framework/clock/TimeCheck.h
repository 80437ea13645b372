#pragma once

#include "engine/objects/Component.h"
#include "game/ports/ServerClockPort.h"

class PopupManager;
class Preloader;

enum class TimeCheckStatus { NoTimeMismatch, TimeMissMatchFound, IOS_NotFoundServerTime };

// The gate in front of all that opens, grants or counts by time. Android's clock is trusted while the system sets it,
// which it does not do where the server has told another time; that of iOS once the server has answered and agrees.
class TimeCheck final : public Component, public ServerClockPort {
 public:
  static inline Ref<TimeCheck> Instance;
  // It was hours off, and now agrees with the server, in front of the player.
  static inline Event<> OnDeviceRight;
  static void Describe(Description<TimeCheck>& type);

  static TimeCheckStatus GetClockTimeMismatchStatus();
  static bool IsTimeMismatchFound() { return GetClockTimeMismatchStatus() != TimeCheckStatus::NoTimeMismatch; }
  // A session with a changed clock would spoil the figures.
  static void StopSessionEvents();

  void CheckForTimeMismatchAndOpenPopUpIfMismatch(Callback<> action, bool canIgnorePopupOpen) override;
  // Only in the main scene and in a level.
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
  // Found behind the start screen: the popup waits for the main scene.
  bool IsTimeMisMatchFound = false;
  // The start screen, once the main scene is ready behind it: from then on there is nothing to wait for.
  Ref<Preloader> readyBehind;
  bool isCheckMismatchOnApplicationResume = true;
  bool wasDeviceOff = false;
  bool wasOnline = true;
};
