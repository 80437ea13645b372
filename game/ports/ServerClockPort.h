#pragma once

#include <algorithm>
#include <optional>

#include "engine/objects/Callback.h"
#include "engine/objects/Event.h"
#include "engine/time/Clock.h"
#include "game/ports/Port.h"

// A correction of the game's clock. Either the server has corrected it while the game was running, or it was wrong at
// earlier starts and is right at this one.
struct ClockLeap {
  // These two are times of the wrong clock: since when the game has used it, and when it was corrected.
  DateTime launch;
  DateTime now;
  // How much must be added to a time of the wrong clock.
  TimeSpan by;

  // Corrects `begin`, the stored time at which something began. Moves it only if it comes from the wrong clock. Never
  // returns a time in the future.
  DateTime Shift(DateTime begin) const {
    const bool isOfOldTime = launch <= begin && begin <= now;
    return std::min(isOfOldTime ? begin + by : begin, now + by);
  }
  // For records that store only a day. True if the wrong clock may have written it.
  bool IsOfOldDay(DateTime day) const { return launch.Date() <= day.Date() && day.Date() <= now.Date(); }
};

// The game's clock, the server's time, and the check whether the device's clock is right. To get the time, call
// GameUtilities::Now.
class ServerClockPort : public Port<ServerClockPort> {
 public:
  // Raised when the server corrects the game's clock.
  static inline Event<const ClockLeap&> OnLeap;
  // Set if the game's clock was wrong at earlier starts and is right at this one.
  static inline std::optional<ClockLeap> leapBefore;
  // Use this to correct stored times. Calls `handler` at each OnLeap and, if `leapBefore` is set, at once with that.
  template <class O, class F>
  static void ListenToLeaps(const O& owner, F handler) {
    OnLeap.Add(owner, handler);
    if (leapBefore) Callback<const ClockLeap&>(owner, handler)(*leapBefore);
  }

  // True if the device's clock can be trusted. On Android, the system must set it. Once the server has told its time,
  // the two may differ by 7 hours at most.
  virtual bool IsClockMatching() const { return true; }
  // True once the game's clock runs. It starts with the device's time if that can be trusted, otherwise with the
  // server's.
  virtual bool IsTimerActive() const { return false; }
  virtual DateTime GameClockTime() const { return Clock::Utc(); }
  DateTime GetServerDateTime() const {
    if (!IsTimerActive()) return Clock::Utc();
    const DateTime time = GameClockTime();
    return time.GetKind() == DateTime::Kind::Local ? time.ToUtc() : time.As(DateTime::Kind::Utc);
  }

  // Returns the server's time, or the device's until the server has answered. Use this for times in shared documents.
  // The game's clock may differ, because it can start with the device's time.
  virtual DateTime CloudTime() const { return Clock::Utc(); }
  virtual void FetchServerTime() {}
  virtual bool IsServerTimeFetchSuccess() const { return true; }
  // True if the server has told its time and the device's clock is more than 7 hours off.
  virtual bool CheckTimeMisMatched() const { return false; }
  // Call this when the main scene is ready behind the start screen. Tells the player if the device's clock is wrong.
  virtual void OnMainSceneReady() {}
  // Hides the timer icons of events while the device's clock cannot be trusted, and shows them again afterwards.
  virtual void RefreshMismatchIcons() {}

  // Calls `action` if the device's clock can be trusted. Otherwise tells the player why nothing happens. With
  // `canIgnorePopupOpen`, no popup opens because of a wrong clock.
  virtual void CheckForTimeMismatchAndOpenPopUpIfMismatch(Callback<> action, bool /*canIgnorePopupOpen*/) { action(); }
};
