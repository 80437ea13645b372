#include "game/social/chat/OwedTeamGifts.h"

#include "engine/objects/Strings.h"
#include "game/core/services/InternetChecker.h"
#include "game/core/store/DBKeys.h"
#include "game/core/store/SPrefs.h"
#include "game/services/accounts/players/CurrentUser.h"
#include "game/services/accounts/signin/MyLoginManager.h"
#include "game/services/accounts/teams/APIHandler.h"
#include "game/social/chat/Team_Chat_Operations.h"

namespace {

constexpr char kOwedGiftsKey[] = "OwedTeamGifts";
constexpr float kSecondsBetweenAttempts = 20;

std::vector<std::string> OwedGifts() {
  std::vector<std::string> gifts = Strings::Split(SPrefs::GetString(kOwedGiftsKey), '\n');
  std::erase(gifts, "");
  return gifts;
}

bool HasTeamToGiveTo() {
  if (!MyLoginManager::IsLoggedIn() || !CurrentUser::IsCurrentUserLoaded()) return false;
  if (APIHandler::IsSwitchedOff() || !InternetChecker::IsConnectedtoInternet()) return false;
  const LBUserDetail& giver = *CurrentUser::User();
  return !giver.TeamID.empty() && giver.ID == SPrefs::GetString(DBKeys::Login_UserID);
}

Promise<CloudResult> GiveToTeam(const std::string& gift) {
  const LBUserDetail& giver = *CurrentUser::User();
  return Team_Chat_Operations::PostMessage(
      MessageTypesClass::From(giver, giver.TeamID, MessageType::CookPassType, Concat(gift, giver.ID)));
}

}  // namespace

void OwedTeamGifts::Add(const std::string& gift) {
  SPrefs::SetString(kOwedGiftsKey, Concat(SPrefs::GetString(kOwedGiftsKey), gift, "\n"));
}

Routine OwedTeamGifts::GiveAll() {
  for (std::vector<std::string> gifts = OwedGifts(); !gifts.empty(); gifts = OwedGifts()) {
    co_await Until(&HasTeamToGiveTo);
    if (co_await GiveToTeam(gifts.front()) != CloudResult::Done) {
      co_await RealSeconds(kSecondsBetweenAttempts);
      continue;
    }
    gifts.erase(gifts.begin());
    gifts.empty() ? SPrefs::DeleteKey(kOwedGiftsKey) : SPrefs::SetString(kOwedGiftsKey, Strings::Join(gifts, "\n"));
  }
}
