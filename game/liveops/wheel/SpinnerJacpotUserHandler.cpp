/*
 * Fills the card that names a jackpot winner for the wheel on show. OnCreated makes up winners for
 * the static records, SetWonData picks the record for a wheel, and SetUser turns it into a name,
 * pictures and elapsed minutes. UserWonJackpot overwrites a record with the player and then shows
 * it through the same path.
 */
#include "game/liveops/wheel/SpinnerJacpotUserHandler.h"

#include "engine/objects/Description.h"
#include "engine/time/Clock.h"
#include "engine/time/Random.h"
#include "engine/ui/Image.h"
#include "engine/ui/Terms.h"
#include "engine/ui/Text.h"
#include "game/liveops/wheel/SpinnerEventHandler.h"
#include "game/services/accounts/players/CurrentUser.h"
#include "game/services/accounts/teams/APIHandler.h"
#include "game/services/accounts/teams/TeamModuleScriptable.h"

REGISTER(SpinnerJacpotUserHandler);

namespace {

constexpr int kYoungestMadeUpWin = 5;
constexpr int kMinutesOfAnHour = 60;

int MinutesSinceStart() { return int(Clock::SinceStart() / 60); }

const TeamModuleScriptable* WinnerPictures() {
  return APIHandler::THIS ? APIHandler::THIS->teamModuleScriptable.Get() : nullptr;
}

}  // namespace

void SpinnerJacpotUserHandler::Describe(Description<SpinnerJacpotUserHandler>& type) {
  using Self = SpinnerJacpotUserHandler;
  type.Field("profileImage", &Self::profileImage)
      .Field("frame", &Self::frame)
      .Field("timeAgo", &Self::timeAgo)
      .Field("userName", &Self::userName)
      .Field("fakeUserNames", &Self::fakeUserNames);
}

void SpinnerJacpotUserHandler::OnCreated() {
  // The records are static and outlive the card. Only those without a name are filled, so creating
  // the card again keeps the made-up winners and the player's own win.
  for (JackpotWinnerData* const winner : {&m_premiumWinnerData, &m_diamondWinnerData, &m_boosterWinnerData}) {
    if (winner->winnerName.empty()) *winner = GenerateWinnerData();
  }
}

JackpotWinnerData SpinnerJacpotUserHandler::GenerateWinnerData() const {
  const TeamModuleScriptable* const pictures = WinnerPictures();
  const std::string name = Random::Pick(fakeUserNames);
  // Without the picture data, face 0 and frame 0 stand in, so Pick still has one face to choose
  // from.
  std::vector<int> faces = pictures ? pictures->FacesFor(name) : std::vector{0};
  return {name, Random::Pick(faces), pictures ? Random::Range(0, int(pictures->AvtarFrameList.size())) : 0,
          Random::Range(kYoungestMadeUpWin, kMinutesOfAnHour)};
}

// Returns a reference, because UserWonJackpot writes through it into the static record. Lucky and
// Premium share one record.
JackpotWinnerData& SpinnerJacpotUserHandler::WinnerOf(SpinnerType kind) {
  if (kind == SpinnerType::Lucky || kind == SpinnerType::Premium) return m_premiumWinnerData;
  return kind == SpinnerType::Diamond ? m_diamondWinnerData : m_boosterWinnerData;
}

void SpinnerJacpotUserHandler::SetWonData(SpinnerType spinnerType) {
  // Name a winner only at wheels that pay a jackpot. Otherwise players would expect one. The first tab counts as the
  // premium wheel, because it sells premium spins once the free one is used.
  const bool isOfTheDay = spinnerType == SpinnerType::Lucky || spinnerType == SpinnerType::WatchAd;
  const SpinnerType wheel = isOfTheDay ? SpinnerType::Premium : spinnerType;
  Object().SetActive(SpinnerEventHandler::instance->RewardData(wheel).PaysJackpot());
  SetUser(WinnerOf(spinnerType));
}

void SpinnerJacpotUserHandler::UserWonJackpot(SpinnerType spinnerType) {
  // Relies on the order of SpinnerType: a win at a kind outside Premium to Booster leaves the
  // records as they are.
  if (spinnerType < SpinnerType::Premium || spinnerType > SpinnerType::Booster) return;
  const UserPtr player = CurrentUser::User();
  JackpotWinnerData& winner = WinnerOf(spinnerType);
  // Without a user, the term for "you" and picture numbers 0 remain.
  winner = {Terms::Get("wheel.you"), 0, 0, MinutesSinceStart(), true};
  if (player) {
    winner.avatarID = player->AvtarPic;
    winner.frameID = TeamModuleScriptable::FrameOf(*player);
    if (!player->DisplayName.empty()) winner.winnerName = player->DisplayName;
  }
  SetWonData(spinnerType);
}

void SpinnerJacpotUserHandler::SetUser(const JackpotWinnerData& jackpotWinnerData) {
  const JackpotWinnerData& winner = jackpotWinnerData;
  ShowProfile(winner.winnerName, winner.avatarID, winner.frameID);
  // When the game has run for 30 minutes, a player's win at minute 12 was 18 minutes ago, and a
  // made-up win 20 minutes before the start was 50 minutes ago.
  const int minutes = MinutesSinceStart() + (winner.isUser ? -winner.timeTillWon : winner.timeTillWon);
  timeAgo->SetTerm("time.minutesAgo", minutes);
}

void SpinnerJacpotUserHandler::ShowProfile(const std::string& displayName, int avatarID, int frameID) {
  userName->SetPlain(displayName);
  const TeamModuleScriptable* const pictures = WinnerPictures();
  // The name is already set by now; without the picture data both images stay as they were.
  if (!pictures) return;
  profileImage->SetSprite(pictures->GetAvatarSprite(avatarID));
  frame->SetSprite(pictures->GetFrameSprite(frameID));
}
