#pragma once

#include <optional>
#include <string>

#include "engine/objects/Callback.h"
#include "engine/objects/Component.h"
#include "engine/time/DateTime.h"

struct ClockTimeDataCalculation {
  double StoredSystemTickTime = 0;
  double CurrentSystemTickTime = 0;
  std::string StoredSystemDateTime;
  std::string CurrentSystemDateTime;
  std::string serverTime;
  double tickTimeDiff = 0;
  double dateTimeDiff = 0;
  bool calculationResult = false;
};

class IClockTimeMismatchResultHandler {
 public:
  virtual ~IClockTimeMismatchResultHandler() = default;
  // `result` is true if the device's clock is wrong.
  virtual void OnClockTimeMismatchResult(bool result) = 0;
};

// Ignores the detector's result, because TimeCheck tells the player about a wrong clock.
class TimeMismatchPopUpCallHandler final : public Component, public IClockTimeMismatchResultHandler {
 public:
  void OnClockTimeMismatchResult(bool /*result*/) override {}
};

// Stores the device's time together with the seconds since the device was started. It also keeps the callbacks of code
// that asks whether the clock is wrong, but it never checks that or calls them. The game's real check is TimeCheck.
class ClockTimeUpdateDetector final : public Component {
 public:
  static constexpr char SystemTickTimeStoreKey[] = "SystemTickTime";
  static constexpr char SystemDateTimeStoreKey[] = "SystemDateTime";
  static constexpr char SystemDateTimeReinitializeKey[] = "SystemDateTimeReinitialize1";

  static inline Ref<ClockTimeUpdateDetector> Instance;
  static void Describe(Description<ClockTimeUpdateDetector>& type);
  static void ClearKeys();

  // Registers the IClockTimeMismatchResultHandler on this object for the result.
  void CheckForTimeMismatch();
  void CheckForTimeMismatch(Callback<bool> onCheckOver) { actionToCallOnCheckOver = std::move(onCheckOver); }
  void CheckForTimeMismatchAndOpenPopUpIfMismatch(Callback<> action);
  void CheckTest() { CheckForTimeMismatch(); }
  bool IsClockTimeMismatch() const { return clockTimeDataCalculation && clockTimeDataCalculation->calculationResult; }
  void CallbackGetTime(const std::string& value);
  // Does nothing. ServerTimeCheckController asks the server for its time.
  void GetTimeFromServer() {}

  void OnCreated() override;
  void OnEnabled() override;
  void OnStart() override;
  void OnPause(bool paused) override;

  Callback<bool> actionToCallOnCheckOver;
  std::optional<ClockTimeDataCalculation> clockTimeDataCalculation;

 private:
  void TellHandler(bool isMismatch);

  bool isCheckMismatchOnStart = false;
  bool isCheckMismatchOnApplicationResume = true;
  bool isKeepAcrossScenes = true;
  double CurrentSystemTickTime = 0;
  DateTime CurrentSystemDateTime;
  Callback<> actionToCallOnCheckResultSatisfied;
};
