#include "game/liveops/harvest/BoosterHarvestStartCheck.h"

#include "engine/objects/Description.h"
#include "engine/objects/GameObject.h"
#include "engine/objects/Log.h"
#include "engine/time/Routine.h"
#include "game/core/helpers/GameUtilities.h"
#include "game/core/services/GameDelegates.h"
#include "game/core/services/InternetChecker.h"
#include "game/core/store/MyDB.h"
#include "game/hud/events/AllEventCollectionEffectManager.h"
#include "game/hud/events/EventUIButton.h"
#include "game/liveops/framework/bridge/BridgeSignals.h"
#include "game/liveops/framework/clock/TimeCheck.h"
#include "game/liveops/framework/register/Rounds.h"
#include "game/liveops/harvest/BoosterHarvest.h"
#include "game/liveops/harvest/BoosterHarvestFirstTimePopUp.h"
#include "game/liveops/harvest/BoosterHarvestPopUp.h"
#include "game/liveops/harvest/HarveshProgress.h"
#include "game/liveops/harvest/HarvestController.h"
#include "game/liveops/harvest/HarvestTrack.h"
#include "game/liveops/panel/EventScreens.h"
#include "game/services/accounts/players/CurrentUser.h"
#include "game/shell/popups/PopupManager.h"

REGISTER(BoosterHarvestStartCheck);

namespace {

constexpr float kSecondsBeforeHarvestBar = 1;
constexpr int kDaysOfHarvest = 7;

void StoreHarvestText(std::string_view key, std::string_view text) {
  MyDB::SETDATA(key, std::string(text), GetTypeClass::StringType());
}

DateTime ComingMonday(DateTime day) {
  const Weekday weekday = day.DayOfWeek();
  return day.Date().AddDays(weekday == Weekday::Sunday ? 1 : 8 - int(weekday));
}

std::optional<DateTime> StartOfHarvest(const std::string& end) {
  const std::optional<DateTime> date = DateTime::Parse(end);
  return date ? std::optional(date->AddDays(-kDaysOfHarvest)) : std::nullopt;
}

// Returns the week of the present time. It goes by the clock and not by the button's timer: a purchase may be delivered
// in a level, or before the timer has noticed that a new week is due.
Payouts::Round PresentHarvestWeek() {
  const Ref<BoosterHarvestStartCheck> button = BoosterHarvestStartCheck::Instance;
  const DateTime end = ComingMonday(GameUtilities::Now().AddDays(button ? button->cheatAddday : 0));
  return {end.AddDays(-kDaysOfHarvest), end};
}

void BeginHarvestWeek() {
  if (!StartOfHarvest(MyDB::GetStringData(DBKeys::HarvestEndDate)))
    Log::Error(DBKeys::HarvestEndDate, " is no date; a new week begins.");
  StoreHarvestText(DBKeys::HarvestEndDate, PresentHarvestWeek().until.ToText());
  if (const Ref<BoosterHarvest> harvest = BoosterHarvest::Instance) harvest->ForgetLastWeeksCandies();
  for (const char* const cell :
       {DBKeys::HarvestActiveCellID, DBKeys::PremiumHarvestActiveCellID, DBKeys::CoinHarvestActiveCellID})
    MyDB::SETDATA(cell, 1);
}

}  // namespace

const LiveEvents::Row kBoosterHarvest(
    {.id = AllEvents::Booster_Harvest,
     .claimReached = &HarvestTrack::TakeReached,
     .isWon = [] { return HarvestTrack::IsGrandPrizeReached(HarvestTrack::kMain); },
     .calendar = {&PresentHarvestWeek, DBKeys::HarvestEndDate, &BeginHarvestWeek, &StartOfHarvest},
     .boughtUntilKeys = {DBKeys::CoinDishHarvestPurchaseDate, DBKeys::PremiumDishHarvestPurchaseDate},
     .bringBackBought = &HarvestTrack::BringBackBought,
     // The candies of two devices are not added up. Each device hears of the other's candies twice, from the cloud save
     // and from the public record, and would count them double.
     .counts = {{DBKeys::HarvestActiveCellID, LiveEvent::Count::MergeRule::Goal},
                {DBKeys::HarvestCurrentProgress, LiveEvent::Count::MergeRule::Goal},
                {DBKeys::CoinHarvestActiveCellID, LiveEvent::Count::MergeRule::Larger},
                {DBKeys::PremiumHarvestActiveCellID, LiveEvent::Count::MergeRule::Larger}},
     .gathered = &HarvestTrack::GatheredIn,
     .hasClaim = [] { return BoosterHarvest::CurrentTargetAmount() > 0 && BoosterHarvest::CanCollectReward(); }});

void BoosterHarvestStartCheck::Describe(Description<BoosterHarvestStartCheck>& type) {
  using Self = BoosterHarvestStartCheck;
  type.Inject(&Self::popUpManager)
      .Field("DishHarvestUserProgressInButton", &Self::DishHarvestUserProgressInButton)
      .Field("MyUIButton", &Self::MyUIButton)
      .Field("IsEventInAutoPopup", &Self::IsEventInAutoPopup)
      .Field("cheatAddday", &Self::cheatAddday)
      .Call("UnlockedBtnClick", &Self::UnlockedBtnClick)
      .Call("OnTimerFinishCallFromTimerScript", &Self::OnTimerFinishCallFromTimerScript)
      .Call("BeginNextWeek", &Self::BeginNextWeek)
      .Call("RemoveDate", &Self::RemoveDate);
}

bool BoosterHarvestStartCheck::ReachedLevel() { return MyDB::GetIntData(DBKeys::Level) >= UnlockLevel; }

void BoosterHarvestStartCheck::OnCreated() {
  if (!Instance) Instance = this;
  StartThisEvent();
  GameDelegates::onUserDataChaged.Add(this, &BoosterHarvestStartCheck::FollowPlayerRecord);
}

// The player's public record arrives after the main scene has loaded. It may bring what the player has bought and
// collected on another device.
void BoosterHarvestStartCheck::FollowPlayerRecord() {
  if (ReachedLevel()) CheckForNewWeek();
  ReadPurchases();
  ShowNewCount();
}

void BoosterHarvestStartCheck::ShowNewCount() {
  if (DishHarvestUserProgressInButton->IsReadyForBoosterJump()) RefreshBar();
  BridgeSignals::OnClaimChanged.Raise(AllEvents::Booster_Harvest);
}

void BoosterHarvestStartCheck::ReadPurchases() {
  IsPurchasedPremiumHarvest = HarvestTrack::IsBought(BoosterHarvestType::PremiumHarvest);
  IsPurchasedCoinHarvest = HarvestTrack::IsBought(BoosterHarvestType::CoinHarvest);
}

void BoosterHarvestStartCheck::StartThisEvent() {
  MyUIButton->Object().SetActive(ReachedLevel());
  if (!ReachedLevel()) return;
  StoreHarvestText(DBKeys::ActiveHarvestType, "BoosterHarvest");
  DishHarvestUserProgressInButton->SetEnabled(false);
  CheckForNewWeek();
  ReadPurchases();
  StoreHarvestText(DBKeys::HarvestActiveStatus, EnumName(ActiveStatus::Yes));
  RunAlways(InitButton());
}

void BoosterHarvestStartCheck::BeginNextWeek() {
  if (ReachedLevel() && !IsEventAvailable()) StartThisEvent();
}

// True if the player's public record has not arrived yet. The new week then waits for it, because another device may
// have begun the week and been paid for the last one. Only the first call can return true, so the week waits just once.
bool BoosterHarvestStartCheck::AwaitRecordOnce() {
  return !std::exchange(hasAwaitedRecord, true) && GameUtilities::IsLoggedIn() &&
         InternetChecker::IsConnectedtoInternet() && !CurrentUser::IsCurrentUserLoaded();
}

void BoosterHarvestStartCheck::CheckForNewWeek() {
  if (MyDB::GetStringData(DBKeys::HarvestEndDate).empty()) {
    return Rounds::BeginWith(AllEvents::Booster_Harvest, [] {
      MyDB::SETDATA(DBKeys::HarvestActiveCellID, HarvestTrack::ActiveCell());
      StoreHarvestText(DBKeys::HarvestEndDate, PresentHarvestWeek().until.ToText());
    });
  }
  if (Rounds::IsOver(AllEvents::Booster_Harvest) && !AwaitRecordOnce()) Rounds::Begin(AllEvents::Booster_Harvest);
  BoosterHarvest::AddEarlyCandies();
}

Routine BoosterHarvestStartCheck::InitButton() {
  MyUIButton->SetOnClick({this, &BoosterHarvestStartCheck::UnlockedBtnClick});
  MyUIButton->InitMe();
  co_await Seconds(kSecondsBeforeHarvestBar);
  RefreshBar();
  if (!std::exchange(receivesFlights, true)) ReceiveFlights();
}

void BoosterHarvestStartCheck::RefreshBar() {
  DishHarvestUserProgressInButton->InitProgress(true, BoosterHarvestType::BoosterHarvest);
}

void BoosterHarvestStartCheck::ReceiveFlights() {
  const Ref<HarveshProgress> bar = DishHarvestUserProgressInButton;
  EventScreens::SetBoosterJumpCheck(bar, [bar] { return bar->IsReadyForBoosterJump(); });
  if (!AllEventCollectionEffectManager::instance) return;
  for (EventTargetDestination& destination : AllEventCollectionEffectManager::instance->eventCollectablePosition) {
    if (destination.eventType == AllEvents::Booster_Harvest)
      destination.eventAction.Add(bar, &HarveshProgress::AnimateProgress);
  }
}

bool BoosterHarvestStartCheck::IsEventAvailable() const {
  return MyDB::GetStringData(DBKeys::HarvestActiveStatus) == EnumName(ActiveStatus::Yes) && ReachedLevel();
}

void BoosterHarvestStartCheck::UnlockedBtnClick() {
  TimeCheck::Instance->CheckForTimeMismatchAndOpenPopUpIfMismatch({this, &BoosterHarvestStartCheck::OpenHarvest},
                                                                  false);
}

void BoosterHarvestStartCheck::OpenHarvest() {
  // Begins a new week even if the public record has not arrived yet. If another device has been paid for the last week
  // too, Payouts takes one of the payments back later.
  CheckForNewWeek();
  if (!BoosterHarvest::CanOpenFirstTime()) {
    if (auto* const track = popUpManager->Show<BoosterHarvestPopUp>()) track->HarvestController->OpenPanel();
    return;
  }
  HarvestController::StartEvent();
  popUpManager->Show<BoosterHarvestFirstTimePopUp>();
}

void BoosterHarvestStartCheck::OnTimerFinishCallFromTimerScript() {
  Log::Info("<color=red>Reset.....</color>");
  MyUIButton->Object().SetActive(false);
  StoreHarvestText(DBKeys::HarvestActiveStatus, EnumName(ActiveStatus::No));
  if (HarvestController::Instance) return HarvestController::Instance->OnTimerFinishTasks();
  HarvestController::CompletEvent();
}

void BoosterHarvestStartCheck::RemoveDate() { StoreHarvestText(DBKeys::HarvestEndDate, ""); }
