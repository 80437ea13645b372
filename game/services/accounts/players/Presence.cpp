#include "game/services/accounts/players/Presence.h"

#include "game/core/services/InternetChecker.h"
#include "game/deeds/Lines.h"
#include "game/ports/ServerClockPort.h"
#include "game/services/accounts/players/CurrentUser.h"
#include "game/services/accounts/players/UserManager.h"
#include "game/services/accounts/signin/MyLoginManager.h"
#include "game/services/accounts/teams/APIHandler.h"
#include "game/shell/popups/CloudErrors.h"

namespace {

constexpr int64_t kSecondsBetweenSigns = 4 * 60;
constexpr double kSecondsBetweenLooks = 20;

int64_t SecondsSince(const LBUserDetail& player) {
  return ServerClockPort::Get().CloudTime().Unix() - player.LastUpdateTime;
}

bool MayTell() {
  return MyLoginManager::IsLoggedIn() && CurrentUser::IsCurrentUserLoaded() && !APIHandler::IsSwitchedOff() &&
         InternetChecker::IsConnectedtoInternet() && ServerClockPort::Get().IsServerTimeFetchSuccess();
}

}  // namespace

bool Presence::IsOnline(const LBUserDetail& player) {
  return player.IsActive && SecondsSince(player) < Lines::kSecondsOfPresence;
}

bool Presence::HasReported(const LBUserDetail& player) {
  return player.IsActive && SecondsSince(player) < kSecondsBetweenSigns;
}

Routine Presence::ReportOnline() {
  for (;; co_await UnscaledSeconds(kSecondsBetweenLooks)) {
    if (!MayTell() || HasReported(*CurrentUser::User())) continue;
    // First write everything that has changed. Points in contests count for the round in which the record was last
    // written. If only the time were updated, points of an earlier round would count for this one.
    UserManager::UpdatedUserIfRequire();
    // After the game was in the background, this call only asks for the record. Telling now would show the player
    // online with an old level.
    if (UserManager::MustReadRecordFirst() || HasReported(*CurrentUser::User())) continue;
    CloudErrors::LogIfFailed(UserManager::UpdateUserFields(CurrentUser::User()->ID, {}), "a sign of life");
    co_await UnscaledSeconds(kSecondsBetweenSigns);
  }
}
