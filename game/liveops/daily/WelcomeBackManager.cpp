#include "game/liveops/daily/WelcomeBackManager.h"

#include <charconv>

#include "engine/inject/Signals.h"
#include "engine/objects/Description.h"
#include "engine/objects/Log.h"
#include "game/core/app/StartupSignals.h"
#include "game/core/helpers/GameUtilities.h"
#include "game/core/store/DBKeys.h"
#include "game/core/store/SPrefs.h"
#include "game/core/time/GlobalTimerScript.h"
#include "game/liveops/daily/WelcomebackPopup.h"
#include "game/liveops/framework/bridge/BridgeSignals.h"
#include "game/liveops/framework/clock/ClockBehind.h"
#include "game/liveops/framework/clock/GameUtilitiesClock.h"
#include "game/ports/ServerClockPort.h"
#include "game/services/accounts/cloudsave/DataDeletion.h"
#include "game/services/accounts/cloudsave/FirebaseDataSync.h"
#include "game/services/accounts/signin/MyLoginManager.h"
#include "game/shell/popups/PopupManager.h"
#include "game/shell/turns/Turns.h"

namespace {

// Players below this level aren't welcomed back, because there is little to come back to.
constexpr int kFirstLevel = 3;

// Reads a moment that is stored as ticks. They are in UTC, but are read as the device's local time, so the result is
// off by its time zone. Returns nullopt if the text is no number.
std::optional<DateTime> ShiftedMoment(const std::string& text) {
  int64_t ticks = 0;
  const char* const end = text.data() + text.size();
  const auto [stop, error] = std::from_chars(text.data(), end, ticks);
  if (error != std::errc() || stop != end || ticks < 0 || ticks > DateTime::Max().Ticks()) return std::nullopt;
  return DateTime::FromTicks(ticks, DateTime::Kind::Local).ToUtc();
}

// Called when the clock is corrected. If it was behind, only the right time tells whether the player was away for a
// week.
void FollowClock(const ClockLeap& leap) {
  const auto start = GlobalTimerScript::StoredMoment(DBKeys::lastWelcomeBackRewardDate_StartTime);
  if (!start || leap.by <= TimeSpan()) return;
  // True if the wrong clock has started the timer. By the right time, such a timer would be over at once.
  const bool isOfOldTime = leap.Shift(*start) > *start;
  const bool wasAway = leap.launch + leap.by >= start->Date().AddDays(WelcomeBackManager::MaxDays);
  if (isOfOldTime || !wasAway) WelcomeBackManager::SetTimer();
}

}  // namespace

REGISTER(WelcomeBackManager);

void WelcomeBackManager::Describe(Description<WelcomeBackManager>& type) {
  using Self = WelcomeBackManager;
  type.Inject(&Self::m_popupManager);
}

void WelcomeBackManager::OnCreated() {
  if (!Instance) Instance = this;
  Signals::Process().Subscribe<MainSceneLoaderCompleteSignal>(this, [this] {
    if (SPrefs::GetInt(DBKeys::Level) >= kFirstLevel) SetData();
  });
  // Restart the timer on each new day. Otherwise somebody who plays every day, but never closes the game, would be
  // welcomed back after a week.
  // The first timer is left to `BeginWeek`. On a new phone, a timer that starts before the player signs in would hide
  // how long they were away.
  BridgeSignals::OnDayChecked.Add(this, [] {
    if (SPrefs::HasKey(DBKeys::lastWelcomeBackRewardDate)) CheckWelcomePanelAppearance();
  });
  ServerClockPort::ListenToLeaps(this, &FollowClock);
  DataDeletion::OnWipe.Add(this, [] { IsOpenOnce = false; });
}

void WelcomeBackManager::SetData() { Run(BeginWeek()); }

Routine WelcomeBackManager::BeginWeek() {
  constexpr double kSecondsOfArrival = 1;
  co_await UnscaledSeconds(kSecondsOfArrival);
  // If the player has just signed in, the cloud save may have their timer.
  if (!SPrefs::HasKey(DBKeys::lastWelcomeBackRewardDate)) co_await FirebaseDataSync::CatchUp();
  if (!MyLoginManager::IsSignInAwaited()) CheckWelcomePanelAppearance();
}

void WelcomeBackManager::SetTimer() {
  const DateTime now = GameUtilities::Now();
  const DateTime end = now.Date().AddDays(MaxDays);
  SPrefs::SetString(DBKeys::lastWelcomeBackRewardDate, std::to_string(end.Ticks()));
  SPrefs::SetString(DBKeys::lastWelcomeBackRewardDate_StartTime, std::to_string(now.Ticks()));
  Log::Info("Set WelcomeBackTimer: ", end.ToText());
}

bool WelcomeBackManager::IsTimerExpired() { return !IsOpenOnce && IsTimerOver(); }

bool WelcomeBackManager::IsTimerOver() {
  const std::string text = SPrefs::GetString(DBKeys::lastWelcomeBackRewardDate);
  if (text.empty()) return false;
  // Earlier versions of the game stored a date.
  if (text.find_first_not_of("0123456789") != std::string::npos) {
    if (const std::optional<DateTime> end = DateTime::Parse(text)) return Qualifies(*end);
    Log::Info("Wrong Old Timer-lastWelcomeBackRewardDateNew-Format:", text, " -> not a date");
  }
  if (const std::optional<DateTime> end = ShiftedMoment(text)) return Qualifies(*end);
  Log::Info("Wrong New Timer-lastWelcomeBackRewardDateNew Format:", text, " -> not a tick count");
  SPrefs::DeleteKey(DBKeys::lastWelcomeBackRewardDate);
  return false;
}

bool WelcomeBackManager::Qualifies(DateTime timerEnd) {
  const DateTime now = GameUtilities::Now();
  const TimeSpan overdue = now.Date() - timerEnd;
  Log::Info("CheckTime diff: ", overdue.TotalMinutes());
  if (GameUtilities::IsTimeMisMatched() || overdue.Ticks() <= 0) return false;
  const std::optional<DateTime> start = ShiftedMoment(SPrefs::GetString(DBKeys::lastWelcomeBackRewardDate_StartTime));
  if (start && now < *start) return false;
  const int claims = SPrefs::GetInt(DBKeys::lastWelcomeBackRewardDay);
  if (overdue.Days() < AfterFirstWelcomebackRewardDays * (claims - kEasyClaims)) return false;
  ComebackDays = MaxDays;
  return true;
}

bool WelcomeBackManager::CheckWelcomePanelAppearance() {
  if (GameUtilities::IsTimeMisMatched()) return false;
  if (IsTimerOver()) return !IsOpenOnce;
  // If the clock is behind, leave the timer alone. Restarting it would hide how long the player was away.
  if (ClockBehind::IsBehind(GameUtilities::Now()) != true) SetTimer();
  return false;
}

void WelcomeBackManager::ShowWelcomeReward(Callback<> callback) { Run(Welcome(std::move(callback))); }

Routine WelcomeBackManager::Welcome(Callback<> callback) {
  co_await FirebaseDataSync::CatchUp();
  co_await Until([] { return !FirebaseDataSync::IsCatchingUp() && Turns::IsScreenFree(); });
  if (!IsTimerExpired()) co_return callback();
  auto* const popup = m_popupManager->Show<WelcomebackPopup>({.callback = std::move(callback)});
  if (popup) popup->FillUpdatePanelData();
}
