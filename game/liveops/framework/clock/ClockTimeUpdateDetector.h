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
  // True is a mismatch.
  virtual void OnClockTimeMismatchResult(bool result) = 0;
};

// Telling the player is TimeCheck's business.
class TimeMismatchPopUpCallHandler final : public Component, public IClockTimeMismatchResultHandler {
 public:
  void OnClockTimeMismatchResult(bool /*result*/) override {}
};

// Stores the device's time beside its seconds since boot, as a reference, and holds who wants to hear of a comparison.
// It makes none itself: the gate that the game goes by is TimeCheck.
class ClockTimeUpdateDetector final : public Component {
 public:
  static constexpr char SystemTickTimeStoreKey[] = "SystemTickTime";
  static constexpr char SystemDateTimeStoreKey[] = "SystemDateTime";
  static constexpr char SystemDateTimeReinitializeKey[] = "SystemDateTimeReinitialize1";

  static inline Ref<ClockTimeUpdateDetector> Instance;
  static void Describe(Description<ClockTimeUpdateDetector>& type);
  static void ClearKeys();

  // The result goes to the handler on this object.
  void CheckForTimeMismatch();
  void CheckForTimeMismatch(Callback<bool> onCheckOver) { actionToCallOnCheckOver = std::move(onCheckOver); }
  void CheckForTimeMismatchAndOpenPopUpIfMismatch(Callback<> action);
  void CheckTest() { CheckForTimeMismatch(); }
  bool IsClockTimeMismatch() const { return clockTimeDataCalculation && clockTimeDataCalculation->calculationResult; }
  void CallbackGetTime(const std::string& value);
  // Nothing: the server clock keeps its own time.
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
