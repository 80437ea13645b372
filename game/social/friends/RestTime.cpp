/*
 * Keeps the moment of a request as text in the key-value store and shows a countdown of the rest
 * that follows. Show doesn't read the store: its caller passes the ticks, for example from
 * StoredTicks.
 */
#include "game/social/friends/RestTime.h"

#include <charconv>

#include "engine/ui/Text.h"
#include "game/core/store/SPrefs.h"
#include "game/core/time/SoundTime.h"
#include "game/shell/localisation/BaseTimer.h"
#include "game/social/friends/data/GameFriendsManager.h"

RestTime::RestTime(const char* key) : key(key) {}

RestTime::~RestTime() = default;

int64_t RestTime::StoredTicks() const {
  const std::string stored = SPrefs::GetString(key);
  int64_t ticks = -1;
  // An empty or unreadable text leaves `ticks` at -1.
  std::from_chars(stored.data(), stored.data() + stored.size(), ticks);
  return ticks;
}

void RestTime::StoreNow(const char* key) { SPrefs::SetString(key, Concat(GameFriendsManager::Now().Ticks())); }

bool RestTime::Show(Component& host, int64_t ticks, float minutes, Text& text, const Callback<>& over) {
  // Ends an earlier countdown even when this call returns false.
  timer.reset();
  const DateTime asked = SoundTime::BringNear(key, DateTime::FromTicks(ticks), TimeSpan::Zero());
  const TimeSpan left = asked.AddMinutes(minutes) - GameFriendsManager::Now();
  // The first test catches the -1 of StoredTicks. With 30 minutes of rest, a request made 20
  // minutes ago leaves 10.
  if (ticks < 1 || left.Ticks() <= 0) return false;
  timer = std::make_unique<BaseTimer>(&host, left);
  const auto show = [&text, &timer = *timer] { text.SetPlain(timer.GetRemainingTimeString()); };
  timer->RegisterTimerCall(&text, show);
  timer->RegisterTimerOverCall(&host, [over] { over(); });
  show();
  return true;
}
