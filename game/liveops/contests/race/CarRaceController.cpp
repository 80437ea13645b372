#include "game/liveops/contests/race/CarRaceController.h"

#include <limits>

#include "engine/time/Random.h"
#include "game/core/services/GameDelegates.h"
#include "game/core/store/DBKeys.h"
#include "game/core/store/StoredRecord.h"
#include "game/core/time/GameTimeRecord.h"
#include "game/core/time/PlausibleTime.h"
#include "game/liveops/common/ContestStanding.h"
#include "game/liveops/common/EventClaim.h"
#include "game/liveops/common/EventReport.h"
#include "game/liveops/eventdata/ABTestingEventsHelper.h"
#include "game/liveops/framework/bridge/BridgeSignals.h"
#include "game/liveops/framework/clock/ClockBehind.h"
#include "game/liveops/framework/clock/ServerTimeCheckController.h"
#include "game/liveops/framework/register/EventEntries.h"
#include "game/liveops/framework/register/RoundBook.h"
#include "game/liveops/framework/register/Rounds.h"
#include "game/liveops/framework/schedule/CheckEventActivateDeActivate.h"
#include "game/services/accounts/cloudsave/LastSync.h"
#include "game/services/accounts/cloudsave/ProgressDocuments.h"
#include "game/services/accounts/players/UserManager.h"
#include "game/services/analytics/events/ByteBrewGameEvents.h"
#include "game/services/analytics/playdata/GameEventsDataCollect.h"
#include "game/services/analytics/playdata/RewardsDataCollect.h"

REGISTER(CarRaceController);

namespace {

constexpr char kRaceClaimDateForm[] = "MM/dd/yyyy HH:mm:ss";
// Only races from an earlier version of the game have this field in their record.
constexpr char kFormerPaceField[] = "\"SecondsADay\"";
// The local store's key for the number of races that are over and were deleted. It begins with LastWinClaimDateKey,
// because earlier versions of the game sync all keys with that beginning. They would drop a key with another name, and
// the player's other device may still have such a version.
constexpr char kEndedRacesKey[] = "LastWinClaimDate_CarRacesEnded";

// Returns how far the player is, for the merge of two devices. A device on which the player has won a race in this
// round is always further. So a race that was won on the phone ends on the tablet too.
LiveEvent::Standing RaceStanding(const EventEntries& stored) {
  const auto race = Json::Read<CarRaceUsersClass>(stored.Text(DBKeys::CarRaceDataKey));
  const bool hasDriver = race && !race->eventGrpUsers.empty();
  LiveEvent::Standing standing = ContestStanding(stored, DBKeys::CarRaceEvent, DBKeys::CarRaceDataKey);
  standing.progress.push_back(hasDriver ? race->eventGrpUsers.front().Gain() : 0);
  // Include the race's start. Otherwise a new race after a won one would count as unchanged, and would not be saved
  // until the player wins a level in it.
  standing.progress.push_back(race ? race->StartDate : 0);
  int64_t won = 0;
  const auto claim = DateTime::Parse(stored.Text(CarRaceController::LastWinClaimDateKey), kRaceClaimDateForm);
  // A date in the future comes from a clock that was ahead, and doesn't tell in which round the race was won.
  if (claim && *claim <= GameUtilities::Now()) {
    const DateTime period = CheckEventActivateDeActivate::GetRound(DBKeys::CarRaceEvent, *claim).from;
    if (period >= standing.round) won = claim->Ticks();
    standing.round = std::max(standing.round, period);
  }
  // The player can join several races in a round. A new one replaces the one before, even if the player has won fewer
  // levels in it. But the numbers of ended races can't be compared before the first sync. For example, a player who
  // signs in to an existing account may have ended more races on this device. Then the race with more won levels holds.
  const bool hasSynced = !LastSync::TextOf(Concat(ProgressDocuments::EventMarker, "Car_Race")).empty();
  standing.progress.insert(standing.progress.begin(), {won, hasSynced ? stored.Number(kEndedRacesKey) : 0});
  return standing;
}

// The name of the prize in Payouts. It contains the start of the race, because the player can win several races in a
// round.
std::string GiftOfRace(const CarRaceUsersClass& race) { return Concat("CarRace ", race.StartDate); }

}  // namespace

const LiveEvents::Row kCarRace({.id = AllEvents::Car_Race,
                                .claimReached = [] { return CarRaceController::instance->TakePrize(); },
                                .isWon = &LiveEvents::IsWonByAnyPrize,
                                .schedule = DBKeys::CarRaceEvent,
                                .keys = {DBKeys::CarRaceDataKey, kEndedRacesKey},
                                .keyPrefixes = {CarRaceController::LastWinClaimDateKey},
                                .standing = &RaceStanding,
                                .group = {DBKeys::CarRaceDataKey},
                                .reload = [] { CarRaceController::instance->OnRaceReplaced(); },
                                .hasClaim =
                                    [] {
                                      const Ref<CarRaceController> race = CarRaceController::instance;
                                      return race && race->CheckIsClaimedReward();
                                    }});

namespace {

constexpr EventReport::Guard kRaceStart{"CarRaceStartKey", EventReport::Guard::Week};
constexpr EventReport::Guard kRaceCompletion{"CarRaceCompleteKey", EventReport::Guard::Week};
// Bots win levels only in the first eight hours of a race.
constexpr int kMaxSecondsOfRace = 28800;

// Returns when the racer was first seen at the finish. Racers who are still on the road get the maximum, so that they
// come last.
int64_t FinishKey(const CarRaceUser& racer) {
  return racer.FinishedDate > 0 ? racer.FinishedDate : std::numeric_limits<int64_t>::max();
}

}  // namespace

bool ByFinish::operator()(const CarRaceUser& a, const CarRaceUser& b) const {
  return FinishKey(a) != FinishKey(b) ? FinishKey(a) < FinishKey(b) : a.Gain() > b.Gain();
}

void CarRaceUser::Describe(Description<CarRaceUser>& type) {
  DescribeAs(type, "StartLevel", "ReachLevel");
  type.Field("FinishedDate", &CarRaceUser::FinishedDate);
}

void CarRaceUsersClass::Describe(Description<CarRaceUsersClass>& type) {
  using Self = CarRaceUsersClass;
  type.Field("StartDate", &Self::StartDate)
      .Field("CurrentUserID", &Self::CurrentUserID)
      .Field("PlayTimeAtStartTime", &Self::PlayTimeAtStartTime)
      .Field("BaseTime", &Self::BaseTime)
      .Field("eventGrpUsers", &Self::eventGrpUsers);
}

void CarRaceController::Describe(Description<CarRaceController>& type) {
  using Self = CarRaceController;
  type.Field("carRace_Scriptable", &Self::carRace_Scriptable);
}

void CarRaceController::OnCreated() {
  instance = this;
  // Store the won level at once. If it wins the race shortly before midnight, that must count even if the player comes
  // home after midnight.
  BridgeSignals::OnLevelWon.Add(this, [this](bool /*isFirstTry*/) { UpdateCarRaceUsers(); });
  // A bonus level is won with its last move, but the player's level only grows when all pieces have fallen. So look
  // again then.
  BridgeSignals::OnStoreProgress.Add(this, [this] {
    if (carRaceUsersClass && carRaceUsersClass->Player()->ReachScore != SPrefs::GetInt(DBKeys::Level))
      UpdateCarRaceUsers();
  });
  // These levels come from another device of the player. They must not win the race.
  GameDelegates::OnLevelsRestored.Add(this, [this](int levels) {
    ExcludeLevels(levels);
    ExcludeLevelsFromInterrupted(levels);
  });
}

bool CarRaceController::IsAlreadyOpened() {
  return CheckEventActivateDeActivate::CheckIsOpenOnce(DBKeys::CarRaceEvent);
}

bool CarRaceController::LoadData() {
  std::optional<CarRaceUsersClass>& race = carRaceUsersClass;
  race = StoredRecord::Load<CarRaceUsersClass>(DBKeys::CarRaceDataKey);
  if (!race) return false;
  const bool isWhole = race->eventGrpUsers.size() == BotCount + 1;
  if (!isWhole) SPrefs::DeleteKey(DBKeys::CarRaceDataKey);
  if (!isWhole || !race->eventGrpUsers[0].IsPlayer()) race.reset();
  return race.has_value();
}

void CarRaceController::AnswerInvitation(bool canCreateRace) {
  UpdateCarRaceUsers();
  const bool isOver = carRaceUsersClass && (IsEventFinished() || carRaceUsersClass->Player()->IsAtFinish());
  if (canCreateRace && isOver) CheckForClearData();
  CheckEventActivateDeActivate::SetIsOpenOnce(DBKeys::CarRaceEvent);
  ActivateCarRace(canCreateRace);
}

void CarRaceController::ActivateCarRace(bool CanCreateNewData) {
  if (LoadData() || !CanCreateNewData) return;
  UserManager::UpdatedUserIfRequire();
  GenerateNewData();
  SaveDataKey();
}

void CarRaceController::GenerateNewData() {
  constexpr int kExtraSeconds[] = {30, 60};
  constexpr int kFastestPace = 120;
  CarRaceUsersClass& race = carRaceUsersClass.emplace();
  CarRaceUser& player = race.Begin();
  player.startScore = player.ReachScore = SPrefs::GetInt(DBKeys::Level);

  const int shortest = GameTimeRecord::GetUserMinLevelPlayedTime();
  race.BaseTime = IsWinToday() && shortest != 0 ? shortest : GlobalVariable::BotScoreIncreaseBaseTimer();
  const int range = Random::Range(kExtraSeconds[0], kExtraSeconds[1]);
  race.PlayTimeAtStartTime = range + race.BaseTime;
  for (const int levelTime : BotHandler::GetBotTimersNew(BotCount, range, race.BaseTime, kFastestPace)) {
    race.AddBot(levelTime);
  }
}

// In an earlier version of the game, bots drove only while the player played. By the clock, they would all be at the
// finish now. So unless the race is decided, it starts again with new bots, and the player keeps the won levels.
void CarRaceController::RestartFormerRivals() {
  const int levels = carRaceUsersClass->Player()->Gain();
  if (levels >= CarRaceUser::kLevelsToFinish || IsEventFinished()) return;
  GenerateNewData();
  carRaceUsersClass->Player()->startScore -= levels;
}

void CarRaceController::ExcludeLevels(int levels) {
  if (!LoadData()) return;
  carRaceUsersClass->Player()->startScore += levels;
  carRaceUsersClass->Player()->ReachScore += levels;
  SaveDataKey();
}

void CarRaceController::ExcludeLevelsFromInterrupted(int levels) {
  RoundBook::Change(*LiveEvents::Find(AllEvents::Car_Race), [levels](EventEntries& left) {
    auto race = Json::Read<CarRaceUsersClass>(left.Text(DBKeys::CarRaceDataKey));
    if (!race || race->eventGrpUsers.empty()) return;
    race->eventGrpUsers.front().startScore += levels;
    race->eventGrpUsers.front().ReachScore += levels;
    left.texts[DBKeys::CarRaceDataKey] = Json::Write(*race);
    // Leave out the date of the last win. When this race goes on, it would overwrite a newer date.
    left.texts.erase(LastWinClaimDateKey);
  });
}

void CarRaceController::OnRaceReplaced() {
  if (LoadData()) ExcludeLevels(SPrefs::GetInt(DBKeys::Level) - carRaceUsersClass->Player()->ReachScore);
}

void CarRaceController::SaveDataKey() const {
  if (carRaceUsersClass) StoredRecord::Save(DBKeys::CarRaceDataKey, *carRaceUsersClass);
}

void CarRaceController::CheckForClearData() {
  if (CheckIsClaimedReward() || (IsTodaysData() && !IsEventFinished())) return;
  // KeepStored copies the entries in the store, so this number must be there, even if it is 0. If only a wrong clock
  // has ended the race, the race goes on later with this number.
  const int ended = SPrefs::GetInt(kEndedRacesKey);
  SPrefs::SetInt(kEndedRacesKey, ended);
  Rounds::KeepStored(AllEvents::Car_Race);
  SPrefs::SetInt(kEndedRacesKey, ended + 1);
  ClearDataKey();
  Rounds::Resume(AllEvents::Car_Race);
}

void CarRaceController::ClearDataKey() {
  SPrefs::DeleteKey(DBKeys::CarRaceDataKey);
  carRaceUsersClass.reset();
  CheckEventActivateDeActivate::DeleteEventKeys(DBKeys::CarRaceEvent, true);
  UserManager::UpdatedUserIfRequire();
}

void CarRaceController::UpdateCarRaceUsers() {
  if (!LoadData()) return;
  if (SPrefs::GetString(DBKeys::CarRaceDataKey).find(kFormerPaceField) != std::string::npos) RestartFormerRivals();
  CarRaceUser& player = *carRaceUsersClass->Player();
  player.TakePlayersLook();
  player.DisplayName = "You";
  player.ReachScore = SPrefs::GetInt(DBKeys::Level);
  UpdateBotScore();
  const DateTime now = GameUtilities::Now();
  for (CarRaceUser& racer : carRaceUsersClass->eventGrpUsers) {
    if (!racer.IsAtFinish() || racer.FinishedDate != 0) continue;
    racer.FinishedDate = now.Ticks();
    // Store the arrival as a time that the server has confirmed. Otherwise a player could set the clock back: the
    // arrival would then be in the future and not count, and a lost race would go on.
    if (PlausibleTime::IsConfirmed()) ClockBehind::NoteServerTime(now);
  }
  UpdateRanks();
  SaveDataKey();
}

int CarRaceController::GetBotScore(double TotalSpendTime, int LevelTime) {
  const int levels = BotHandler::GetBotScore(TotalSpendTime, LevelTime, kMaxSecondsOfRace);
  return std::clamp(levels, 0, CarRaceUser::kLevelsToFinish);
}

// True if the clock was ahead when `arrival` was stored. The first test also works without a network. Otherwise an
// offline player would see a lost race, and closing the window would delete it.
bool CarRaceController::IsOfClockAhead(DateTime arrival) {
  const DateTime now = GameUtilities::Now();
  const bool isFarOff = arrival > now + ServerTimeCheckController::kMaxClockDifference;
  return (isFarOff && ClockBehind::IsBehind(now) == false) ||
         PlausibleTime::ClampFuture(arrival, TimeSpan::Zero()) != arrival;
}

void CarRaceController::SendBackEarlyArrivals() {
  // If the start is in the future, the clock was ahead when the race began. Move the start to now, or the bots would
  // stand still until then.
  int64_t& start = carRaceUsersClass->StartDate;
  start = PlausibleTime::ClampFuture(DateTime::FromTicks(start), TimeSpan::Zero()).Ticks();
  for (CarRaceUser& racer : carRaceUsersClass->eventGrpUsers) {
    if (!IsOfClockAhead(DateTime::FromTicks(racer.FinishedDate))) continue;
    racer.FinishedDate = 0;
    if (!racer.IsPlayer()) racer.ReachScore = racer.startScore;
  }
}

void CarRaceController::UpdateBotScore() {
  SendBackEarlyArrivals();
  const DateTime start = DateTime::FromTicks(carRaceUsersClass->StartDate);
  const double seconds = (GameUtilities::Now() - start).TotalSeconds();
  carRaceUsersClass->RaiseBots([&](int levelTime) { return GetBotScore(seconds, levelTime); });
}

void CarRaceController::UpdateRanks() {
  for (CarRaceUser& racer : carRaceUsersClass->eventGrpUsers) racer.Rank = GetRank(racer.UserID) + 1;
}

int CarRaceController::GetRank(std::string_view userId) const {
  return carRaceUsersClass ? carRaceUsersClass->PositionOf(userId) : -1;
}

int CarRaceController::GetFinishedUsersCount() const {
  if (!carRaceUsersClass) return 0;
  return int(std::ranges::count_if(carRaceUsersClass->eventGrpUsers,
                                   [](const CarRaceUser& racer) { return racer.FinishedDate != 0; }));
}

bool CarRaceController::IsUnderWay() const {
  if (!carRaceUsersClass || IsEventFinished() || carRaceUsersClass->eventGrpUsers.front().IsAtFinish()) return false;
  // Negative if the clock is behind. The race is then still to come.
  const double seconds = (GameUtilities::Now() - DateTime::FromTicks(carRaceUsersClass->StartDate)).TotalSeconds();
  return seconds >= 0 && seconds < kMaxSecondsOfRace;
}

bool CarRaceController::IsTodaysData() const {
  return !carRaceUsersClass || IsUnderWay() ||
         (carRaceUsersClass->IsOfCurrentPeriod(DBKeys::CarRaceEvent) &&
          CheckEventActivateDeActivate::IsEventUnlockedAndActive(DBKeys::CarRaceEvent));
}

bool CarRaceController::CheckIsClaimedReward() { return LoadData() && HasClaimAvailable(GlobalVariable::GuestID); }

bool CarRaceController::HasClaimAvailable(std::string_view userId) {
  const CarRaceUser* const racer = carRaceUsersClass->Find(userId);
  return carRaceUsersClass->StartDate > 0 && racer && racer->IsAtFinish() && !racer->IsClaimed &&
         GetRank(userId) < CarRaceUser::kPaidPlaces &&
         !Payouts::IsPaid(GiftOfRace(*carRaceUsersClass), Payouts::Round::ForGood());
}

const CarRaceRankData* CarRaceController::RewardOf(int place) {
  SetABTestingData();
  const std::vector<CarRaceRankData>& places = carRace_Scriptable.CarRaceRankDataList;
  return place >= 1 && place <= int(places.size()) ? &places[place - 1] : nullptr;
}

void CarRaceController::SetABTestingData() {
  if (IsABTestingDataLoaded) return;
  const auto* const sheet =
      ABTestingEventsHelper::GetEventData<CommonEventReward_GoogleSheet>(EventCalenderName::CarRace);
  IsABTestingDataLoaded = sheet && !sheet->list.empty();
  if (!IsABTestingDataLoaded) return;
  for (CarRaceRankData& place : carRace_Scriptable.CarRaceRankDataList) {
    const auto row = std::ranges::find(sheet->list, place.Rank, &EventRewardClass::Rank);
    if (row != sheet->list.end() && !row->rewardList.empty()) place.RewardsList = row->rewardList;
  }
}

void CarRaceController::OnClaimClick(Callback<> AfterRewardClaimAction) {
  EventClaim::IfClockIsTrusted({this, [this, AfterRewardClaimAction] { Pay(AfterRewardClaimAction); }});
}

void CarRaceController::Pay(Callback<> afterShow) {
  if (!CheckIsClaimedReward()) return;
  const int place = std::min(GetRank(GlobalVariable::GuestID) + 1, int(carRace_Scriptable.CarRaceRankDataList.size()));
  const EventClaim claim{AllEvents::Car_Race, RewardOf(place)->RewardsList, "Car Race"};
  EventReport::Target(ByteBrewEventsHeader::CarRace, place - 1, claim.rewards);
  GameEventsDataCollect::AddEventRewardData(
      RewardsDataCollect::EventNameCarRace, claim.rewards,
      Concat("CarRace- :Rank_", place, "_date", GameUtilities::GetDataEntryDateString(), " "));
  claim.Pay([this] { OnClaimed(); }, std::move(afterShow));
}

std::vector<ItemAmountPair> CarRaceController::TakePrize() {
  if (!CheckIsClaimedReward()) return {};
  const std::vector<ItemAmountPair> prize = RewardOf(GetRank(GlobalVariable::GuestID) + 1)->RewardsList;
  OnClaimed();
  return prize;
}

void CarRaceController::OnClaimed() {
  if (const CarRaceRankData* const prize = RewardOf(GetRank(GlobalVariable::GuestID) + 1)) {
    Payouts::NoteClaimed(GiftOfRace(*carRaceUsersClass), Payouts::Round::ForGood(), prize->RewardsList);
  }
  carRaceUsersClass->Player()->IsClaimed = true;
  // The levels of this race must not win another one, so exclude them from races that a wrong clock has interrupted.
  ExcludeLevelsFromInterrupted(carRaceUsersClass->Player()->Gain());
  SPrefs::SetString(LastWinClaimDateKey, GameUtilities::Now().ToText(kRaceClaimDateForm));
  SaveDataKey();
}

bool CarRaceController::IsWinToday() {
  if (!SPrefs::HasKey(LastWinClaimDateKey)) return false;
  const std::string text = SPrefs::GetString(LastWinClaimDateKey);
  if (const std::optional<DateTime> claimed = DateTime::Parse(text, kRaceClaimDateForm)) {
    return claimed->DayOfYear() == GameUtilities::Now().DayOfYear();
  }
  Log::Error("LastWinClaimDate ", text, " Error: no date");
  SPrefs::DeleteKey(LastWinClaimDateKey);
  return false;
}

void CarRaceController::StartEvent() { EventReport::Start(ByteBrewEventsHeader::CarRace); }

void CarRaceController::EventComplete() { EventReport::Complete(ByteBrewEventsHeader::CarRace); }

bool CarRaceController::IsStartEntryAlreadyAdded() { return kRaceStart.WasSent(); }

bool CarRaceController::IsCompleteEntryAlreadyAdded() { return kRaceCompletion.WasSent(); }
