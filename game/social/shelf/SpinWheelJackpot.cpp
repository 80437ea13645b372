#include "game/social/shelf/SpinWheelJackpot.h"

#include "engine/cloud/Documents.h"
#include "engine/time/DateTime.h"
#include "game/core/cloud/FirebaseDocumentPaths.h"
#include "game/core/services/InternetChecker.h"
#include "game/deeds/PlayerDeeds.h"
#include "game/ports/ServerClockPort.h"
#include "game/services/accounts/players/PlayerTexts.h"
#include "game/services/accounts/records/LBUserDetail.h"
#include "game/services/accounts/signin/MyLoginManager.h"
#include "game/services/accounts/teams/APIHandler.h"
#include "game/shell/popups/CloudErrors.h"

namespace {

constexpr char kJackpotTime[] = "Time";

bool IsJackpotInReach() { return !APIHandler::IsSwitchedOff() && InternetChecker::IsConnectedtoInternet(); }

}  // namespace

DateTime SpinWheelJackpot::Now() { return ServerClockPort::Get().GetServerDateTime(); }

void SpinWheelJackpot::AddSpinJackPotUser(const std::string& userId) {
  if (!IsJackpotInReach() || !MyLoginManager::IsLoggedIn() || PlayerTexts::IsBlank(userId)) return;
  CloudErrors::LogIfFailed(Documents::Do(PlayerDeeds::RecordJackpotWin()), "the jackpot's winner");
}

void SpinWheelJackpot::GetSpinJackPotUser(Callback<bool, int64_t, UserPtr> jackpotUser) {
  if (!IsJackpotInReach()) return jackpotUser(false, 0, nullptr);
  FirebaseDocumentPaths::GetSpinJackpotUserRoot().Get().Then(Forever(), [jackpotUser](const Document& record) {
    if (!record.IsFound()) return jackpotUser(false, 0, nullptr);
    const auto winner = std::make_shared<LBUserDetail>();
    winner->ID = record[UserId].Text();
    winner->DisplayName = record[DisplayName].Text();
    winner->AvtarPic = record[AvtarPic].Int();
    winner->AvtarFrame = record[AvtarFrame].Int();
    jackpotUser(true, record[kJackpotTime].AsInteger().value_or(0), winner);
  });
}
