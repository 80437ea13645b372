#pragma once

#include <algorithm>
#include <optional>

#include "engine/objects/Callback.h"
#include "engine/objects/Event.h"
#include "engine/time/Clock.h"
#include "game/ports/Port.h"

// The server has set the game's clock while it ran; or it was wrong at earlier starts, and is right at this one.
struct ClockLeap {
  // By the old time.
  DateTime launch;
  DateTime now;
  TimeSpan by;

  // Of what has begun: since the launch it has gone by the old time, and goes along. Nothing begins in the future.
  DateTime Shift(DateTime begin) const {
    const bool isOfOldTime = launch <= begin && begin <= now;
    return std::min(isOfOldTime ? begin + by : begin, now + by);
  }
  // Whether what has begun on that day goes along.
  bool IsOfOldDay(DateTime day) const { return launch.Date() <= day.Date() && day.Date() <= now.Date(); }
};

// The server's time and the check of the device's clock. For the time ask GameUtilities::Now.
class ServerClockPort : public Port<ServerClockPort> {
 public:
  static inline Event<const ClockLeap&> OnLeap;
  // Between earlier starts and this one.
  static inline std::optional<ClockLeap> leapBefore;
  // For what is stored: hears of that one too, at once.
  template <class O, class F>
  static void ListenToLeaps(const O& owner, F handler) {
    OnLeap.Add(owner, handler);
    if (leapBefore) Callback<const ClockLeap&>(owner, handler)(*leapBefore);
  }

  // The device's clock agrees with the server's.
  virtual bool IsClockMatching() const { return true; }
  // Whether the server clock runs, and its time while it does.
  virtual bool IsTimerActive() const { return false; }
  virtual DateTime GameClockTime() const { return Clock::Utc(); }
  DateTime GetServerDateTime() const {
    if (!IsTimerActive()) return Clock::Utc();
    const DateTime time = GameClockTime();
    return time.GetKind() == DateTime::Kind::Local ? time.ToUtc() : time.As(DateTime::Kind::Utc);
  }

  // What records for other players are stamped with: the server's time once it has told it, however the device's clock
  // stands and whatever the game's own runs by.
  virtual DateTime CloudTime() const { return Clock::Utc(); }
  virtual void FetchServerTime() {}
  virtual bool IsServerTimeFetchSuccess() const { return true; }
  // The server has answered, and the device's clock is hours off.
  virtual bool CheckTimeMisMatched() const { return false; }
  virtual void OnMainSceneReady() {}
  // The marks on events that a wrong device clock has closed.
  virtual void RefreshMismatchIcons() {}

  // Runs the action only when the device's clock is right; otherwise the gate tells the player, unless it may not.
  virtual void CheckForTimeMismatchAndOpenPopUpIfMismatch(Callback<> action, bool /*canIgnorePopupOpen*/) { action(); }
};
