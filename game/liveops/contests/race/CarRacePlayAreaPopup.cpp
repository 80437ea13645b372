#include "game/liveops/contests/race/CarRacePlayAreaPopup.h"

#include "engine/objects/GameObject.h"
#include "engine/ui/Button.h"
#include "engine/ui/Image.h"
#include "engine/ui/Text.h"
#include "game/liveops/contests/race/CarRaceController.h"
#include "game/liveops/contests/race/CarRaceEventStartCheck.h"
#include "game/liveops/contests/race/CarRaceLane.h"
#include "game/liveops/contests/race/CarRacePopups.h"
#include "game/liveops/framework/bridge/BridgeSignals.h"
#include "game/liveops/framework/clock/TimeCheck.h"
#include "game/shell/popups/PopupManager.h"

REGISTER(CarRace_ClaimButton);
REGISTER(CarRacePlayAreaPopup);

namespace {

constexpr char kRaceStartQuote[] = "Beat 15 Levels before others to win amazing Rewards!";
constexpr char kRacePreviousQuote[] = "Previous event record!";

CarRaceController& ShownRace() { return *CarRaceController::instance; }

}  // namespace

void CarRace_ClaimButton::Describe(Description<CarRace_ClaimButton>& type) {
  using Self = CarRace_ClaimButton;
  type.Field("button", &Self::button)
      .Field("RankImg", &Self::RankImg)
      .Field("TrophyImg", &Self::TrophyImg)
      .Field("ClaimText", &Self::ClaimText);
}

void CarRace_ClaimButton::SetData(int rank, bool isclaimed) {
  const CarRaceRankData* const place = ShownRace().RewardOf(rank);
  Object().SetActive(place != nullptr);
  if (!place) return;
  RankImg->SetSprite(place->RankSprite);
  TrophyImg->SetSprite(place->TrophySprite);
  button->SetInteractable(!isclaimed);
  ClaimText->SetTerm(isclaimed ? "Claimed" : "Claim");
  CarRaceViews::Pop(Object(), 1);
}

void CarRacePlayAreaPopup::Describe(Description<CarRacePlayAreaPopup>& type) {
  using Self = CarRacePlayAreaPopup;
  type.Base<EventPopup>()
      .Field("userBlocksAr", &Self::userBlocksAr)
      .Field("claimButton", &Self::claimButton)
      .Field("topQuote", &Self::topQuote)
      .Call("ClaimClick", &Self::ClaimClick)
      .Call("CupClick", &Self::CupClick);
}

void CarRacePlayAreaPopup::OnPopupOpen() {
  EventPopup::OnPopupOpen();
  NewSetUp();
  const bool isLost = ShownRace().IsEventFinished() && !ShownRace().CheckIsClaimedReward();
  if (isLost || !ShownRace().IsTodaysData()) CarRaceController::EventComplete();
}

void CarRacePlayAreaPopup::NewSetUp() {
  CarRaceController& race = ShownRace();
  race.ActivateCarRace(IsEventRunning());
  SetCarRaceUsers();
  SetClaimButton();
  if (!race.carRaceUsersClass) return topQuote->SetTerm("event.ended");
  const bool isTodays = race.IsTodaysData();
  topQuote->SetTerm(isTodays ? kRaceStartQuote : kRacePreviousQuote);
  if (!isTodays) ShowFinished();
  if ((!isTodays || race.IsEventFinished()) && !claimButton->Object().IsActive()) SoundMissed();
}

void CarRacePlayAreaPopup::SetCarRaceUsers() {
  ShownRace().UpdateCarRaceUsers();
  const std::optional<CarRaceUsersClass> race = ShownRace().carRaceUsersClass;
  for (size_t i = 0; i < userBlocksAr.size(); ++i) {
    userBlocksAr[i]->Object().SetActive(race.has_value());
    if (race) userBlocksAr[i]->SetCarRaceUser(race->eventGrpUsers[i]);
  }
}

void CarRacePlayAreaPopup::SetClaimButton() {
  const CarRaceUser player = ShownRace().LoadData() ? *ShownRace().carRaceUsersClass->Player() : CarRaceUser();
  claimButton->SetData(player.IsAtFinish() ? player.Rank : 0, player.IsClaimed);
}

void CarRacePlayAreaPopup::ClaimClick() {
  if (!IsClosing()) ShownRace().OnClaimClick({this, &CarRacePlayAreaPopup::SetClaimButton});
}

void CarRacePlayAreaPopup::CupClick() {
  if (IsClosing()) return;
  const bool hasClaim = ShownRace().CheckIsClaimedReward();
  const int place = ShownRace().GetRank(GlobalVariable::GuestID) + 1;
  if (!hasClaim) {
    // After the end of a race, the player's place can win nothing any more. Show the first prize instead.
    const bool isOpen = ShownRace().IsTodaysData() && !ShownRace().IsEventFinished();
    if (auto* const prizes = PopupManager->Show<CarRaceRewardInfoPop>()) prizes->SetData(isOpen ? place : 1);
    return;
  }
  const Callback<> refresh(this, &CarRacePlayAreaPopup::SetClaimButton);
  if (auto* const trophy = PopupManager->Show<CarRaceClaimPopup>({.callback = refresh})) trophy->Init(place);
}

void CarRacePlayAreaPopup::ClosePlayAreaPopup() {
  if (IsClosing()) return;
  // While the device's clock is wrong, the player can't claim the prize. Let the window close, and keep the prize for
  // later.
  if (ShownRace().CheckIsClaimedReward() && !TimeCheck::IsTimeMismatchFound()) return ClaimClick();
  ShownRace().CheckForClearData();
  if (CarRaceEventStartCheck::instance) CarRaceEventStartCheck::instance->SetRankOnLevelScreen();
  BridgeSignals::OnClaimChanged.Raise(AllEvents::Car_Race);
  Close();
}
