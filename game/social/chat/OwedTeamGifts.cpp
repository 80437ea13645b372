#include "game/social/chat/OwedTeamGifts.h"

#include "engine/objects/Strings.h"
#include "game/core/helpers/KovrinTextExtensions.h"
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
// If the answer to a gift is lost, the next try looks for that gift in the chat. Without this pause it could find an
// equal gift that was sent just before.
constexpr float kSecondsBetweenGifts = 10;

struct OwedGift {
  static OwedGift Read(const std::string& line) {
    const std::vector<std::string> parts = Strings::Split(line, ' ');
    return {parts[0], parts.size() > 1 ? KovrinExtensionsMethods::TryParseLong(parts[1]).value_or(0) : 0};
  }
  std::string ToLine() const { return firstTry > 0 ? Concat(text, " ", firstTry) : text; }

  std::string text;
  // When the game first tried to send this gift, in Unix seconds, or 0 if it has not tried yet. If the game was closed
  // before the answer arrived, the gift may already be in the chat. The next try then looks for it there.
  int64_t firstTry = 0;
};

std::vector<OwedGift> OwedGifts() {
  std::vector<OwedGift> gifts;
  for (const std::string& line : Strings::Split(SPrefs::GetString(kOwedGiftsKey), '\n')) {
    if (!line.empty()) gifts.push_back(OwedGift::Read(line));
  }
  return gifts;
}

void StoreOwedGifts(const std::vector<OwedGift>& gifts) {
  std::string lines;
  for (const OwedGift& gift : gifts) lines += gift.ToLine() + "\n";
  lines.empty() ? SPrefs::DeleteKey(kOwedGiftsKey) : SPrefs::SetString(kOwedGiftsKey, lines);
}

bool HasTeamToGiveTo() {
  if (!MyLoginManager::IsLoggedIn() || !CurrentUser::IsCurrentUserLoaded()) return false;
  if (APIHandler::IsSwitchedOff() || !InternetChecker::IsConnectedtoInternet()) return false;
  const LBUserDetail& giver = *CurrentUser::User();
  return !giver.TeamID.empty() && giver.ID == SPrefs::GetString(DBKeys::Login_UserID);
}

// Sends the first of the gifts. Stores its `firstTry` before that. Otherwise the gift could be sent twice if the game
// is closed before the answer arrives.
Promise<CloudResult> GiveFirstToTeam(std::vector<OwedGift> gifts) {
  const LBUserDetail& giver = *CurrentUser::User();
  OwedGift& gift = gifts.front();
  const auto message =
      MessageTypesClass::From(giver, giver.TeamID, MessageType::CookPassType, Concat(gift.text, giver.ID));
  const int64_t earlierTry = gift.firstTry;
  if (earlierTry == 0) gift.firstTry = message.Messagetime;
  StoreOwedGifts(gifts);
  return Team_Chat_Operations::PostMessage(message, earlierTry);
}

}  // namespace

void OwedTeamGifts::Add(const std::string& gift) {
  std::vector<OwedGift> gifts = OwedGifts();
  gifts.push_back({gift});
  StoreOwedGifts(gifts);
}

Routine OwedTeamGifts::GiveAll() {
  while (!OwedGifts().empty()) {
    co_await Until(&HasTeamToGiveTo);
    if (co_await GiveFirstToTeam(OwedGifts()) != CloudResult::Done) {
      co_await UnscaledSeconds(kSecondsBetweenAttempts);
      continue;
    }
    std::vector<OwedGift> gifts = OwedGifts();
    gifts.erase(gifts.begin());
    StoreOwedGifts(gifts);
    if (!gifts.empty()) co_await UnscaledSeconds(kSecondsBetweenGifts);
  }
}
