#include "game/liveops/contests/race/CarRaceController.h"

#include <cmath>
#include <limits>

#include "game/core/store/DBKeys.h"
#include "game/core/store/StoredRecord.h"
#include "game/core/time/GameTimeRecord.h"
#include "game/liveops/common/ContestStanding.h"
#include "game/liveops/common/EventClaim.h"
#include "game/liveops/common/EventReport.h"
#include "game/liveops/eventdata/ABTestingEventsHelper.h"
#include "game/liveops/framework/bridge/BridgeSignals.h"
#include "game/liveops/framework/register/EventEntries.h"
#include "game/liveops/framework/register/Rounds.h"
#include "game/liveops/framework/schedule/CheckEventActivateDeActivate.h"
#include "game/services/accounts/players/UserManager.h"
#include "game/services/analytics/events/ByteBrewGameEvents.h"
#include "game/services/analytics/playdata/GameEventsDataCollect.h"
#include "game/services/analytics/playdata/RewardsDataCollect.h"

REGISTER(CarRaceController);

namespace {

constexpr char kRaceClaimDateForm[] = "MM/dd/yyyy HH:mm:ss";
// The race's start, and how long the player had played when it was last looked at.
constexpr char kPlayMarkKey[] = "CarRacePlayMark";

// Who has won one race of a period is further than anybody in that race, also in the next one or before it.
LiveEvent::Standing RaceStanding(const EventEntries& stored) {
  const auto race = Json::Read<CarRaceUsersClass>(stored.Text(DBKeys::CarRaceDataKey));
  const bool hasDriver = race && !race->eventGrpUsers.empty();
  LiveEvent::Standing standing = ContestStanding(stored, DBKeys::CarRaceEvent, DBKeys::CarRaceDataKey);
  standing.push_back(hasDriver ? race->eventGrpUsers.front().Gain() : 0);
  int64_t won = 0;
  if (const auto claim = DateTime::Parse(stored.Text(CarRaceController::LastWinClaimDateKey), kRaceClaimDateForm)) {
    const int64_t period = CheckEventActivateDeActivate::GetPeriod(DBKeys::CarRaceEvent, *claim).from.Ticks();
    if (period >= standing.front()) won = claim->Ticks();
    standing.front() = std::max(standing.front(), period);
  }
  standing.insert(standing.begin() + 1, won);
  return standing;
}

// After one race he may win another.
std::string GiftOfRace(const CarRaceUsersClass& race) { return Concat("CarRace ", race.StartDate); }

}  // namespace

const LiveEvents::Row kCarRace({.id = AllEvents::Car_Race,
                                .due = [] { return CarRaceController::instance->TakePrize(); },
                                .schedule = DBKeys::CarRaceEvent,
                                .keys = {DBKeys::CarRaceDataKey},
                                .furtherKeys = {CarRaceController::LastWinClaimDateKey},
                                .standing = &RaceStanding,
                                .hasClaim =
                                    [] {
                                      const Ref<CarRaceController> race = CarRaceController::instance;
                                      return race && race->CheckIsClaimedReward();
                                    }});

namespace {

constexpr EventReport::Run kRaceRun{ByteBrewEventsHeader::CarRace, "CarRaceStartKey", "CarRaceCompleteKey"};

// Only those who were first seen at the line together tie.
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
      .Field("RaisedDate", &Self::RaisedDate)
      .Field("CurrentUserID", &Self::CurrentUserID)
      .Field("PlayTimeAtStartTime", &Self::PlayTimeAtStartTime)
      .Field("BaseTime", &Self::BaseTime)
      .Field("SecondsADay", &Self::SecondsADay)
      .Field("PlayedSeconds", &Self::PlayedSeconds)
      .Field("IsDeclined", &Self::IsDeclined)
      .Field("eventGrpUsers", &Self::eventGrpUsers);
}

void CarRaceController::Describe(Description<CarRaceController>& type) {
  using Self = CarRaceController;
  type.Field("carRace_Scriptable", &Self::carRace_Scriptable)
      .Field("rivals", &Self::rivals)
      .Field("rivalsBesideHim", &Self::rivalsBesideHim)
      .Field("SecondsForOneOfPlay", &Self::SecondsForOneOfPlay)
      .Field("LeastMinutesADay", &Self::LeastMinutesADay)
      .Field("MostMinutesADay", &Self::MostMinutesADay)
      .Field("PercentAfterAWin", &Self::PercentAfterAWin);
}

void CarRaceController::OnCreated() {
  instance = this;
  // At once: a level that is won before midnight counts, though its player comes home after it.
  BridgeSignals::OnContestsScore.Add(this, &CarRaceController::UpdateCarRaceUsers);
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

void CarRaceController::ActivateCarRace(bool CanCreateNewData) {
  // Kept, the old race would count none of the levels that the player now wins.
  const bool isKept = LoadData() && (!IsPast() || HasClaimAvailable(GlobalVariable::GuestID));
  if (isKept || !CanCreateNewData) return;
  UserManager::UpdatedUserIfRequire();
  GenerateNewData();
  SaveDataKey();
  StartEvent();
}

void CarRaceController::SetDeclined(bool isDeclined) {
  if (!LoadData() || carRaceUsersClass->IsDeclined == isDeclined) return;
  carRaceUsersClass->IsDeclined = isDeclined;
  SaveDataKey();
}

bool CarRaceController::IsPast() const { return carRaceUsersClass && carRaceUsersClass->IsOver(DBKeys::CarRaceEvent); }

void CarRaceController::GenerateNewData() {
  KeepClosedRace();
  CarRaceUsersClass& race = carRaceUsersClass.emplace();
  CarRaceUser& player = race.Begin();
  player.startScore = player.ReachScore = SPrefs::GetInt(DBKeys::Level);

  race.SecondsADay = PlayersSecondsADay();
  NotePlay();
  race.PlayedSeconds = 0;
  race.BaseTime = RivalPace::Instance->Seconds();
  RivalSpeed speed = race.SecondsADay > 0 ? rivalsBesideHim : rivals;
  if (IsWinToday()) speed.percentOfPace = speed.percentOfPace * PercentAfterAWin / 100;
  race.PlayTimeAtStartTime = race.BaseTime * speed.percentOfPace / 100;
  for (const int levelTime : RivalPace::Instance->LevelTimes(BotCount, speed)) race.AddBot(levelTime);
}

int CarRaceController::PlayersSecondsADay() const {
  const int played = GameTimeRecord::SecondsADay();
  return played == 0 ? 0 : std::clamp(played, LeastMinutesADay * 60, MostMinutesADay * 60);
}

TimeSpan CarRaceController::TimeOfRace() const {
  const int secondsOfPlay = RivalPace::Instance->UsualSeconds() * CarRaceUser::kLevelsToFinish;
  // The rivals play no less than so long a day; he may.
  const int secondsADay = GameTimeRecord::SecondsADay();
  return secondsADay > 0 ? TimeSpan::FromDays(double(secondsOfPlay) / secondsADay)
                         : TimeSpan::FromSeconds(double(secondsOfPlay) * SecondsForOneOfPlay);
}

int CarRaceController::MinutesOfRivals() const {
  constexpr int kStep = 5;
  constexpr double kMinutesOfADay = 24 * 60;
  const int secondsADay = PlayersSecondsADay();
  const double minutes = secondsADay > 0 ? secondsADay / 60. : kMinutesOfADay / SecondsForOneOfPlay;
  return int(std::lround(minutes / kStep)) * kStep;
}

// Since the last look at this race; another device counts its own.
void CarRaceController::NotePlay() {
  CarRaceUsersClass& race = *carRaceUsersClass;
  const std::string thisRace = Concat(race.StartDate, " ");
  const std::string known = SPrefs::GetString(kPlayMarkKey);
  const int played = GameTimeRecord::Played();
  if (known.starts_with(thisRace)) {
    race.PlayedSeconds += std::max(played - std::atoi(known.c_str() + thisRace.size()), 0);
  }
  SPrefs::SetString(kPlayMarkKey, Concat(thisRace, played));
}

// Seconds for a level: his pace before the race counts as much as three levels of this one. So rivals drive on as he
// does where levels get harder, and a lucky or unlucky start decides little.
double CarRaceController::PlayersPace() const {
  constexpr int kLevelsOfFormerPace = 3;
  const CarRaceUsersClass& race = *carRaceUsersClass;
  const int levels = race.eventGrpUsers.front().Gain();
  return (double(race.BaseTime) * kLevelsOfFormerPace + race.PlayedSeconds) / (kLevelsOfFormerPace + levels);
}

// They play when the player does, and as long a day as he lately has: who stays away is overtaken from the next day on.
double CarRaceController::SecondsOfRivals() const {
  const CarRaceUsersClass& race = *carRaceUsersClass;
  const double secondsOfContest = race.SecondsOfContest(DBKeys::CarRaceEvent);
  if (race.SecondsADay == 0) return secondsOfContest;
  const double daysBehind = TimeSpan::FromSeconds(secondsOfContest).TotalDays() - 1;
  const double secondsOfPlay = std::max(double(race.PlayedSeconds), race.SecondsADay * daysBehind);
  // Their level times were drawn for the pace of the start.
  const double change = race.BaseTime > 0 ? race.BaseTime / PlayersPace() : 1;
  return secondsOfPlay * change * SecondsForOneOfPlay;
}

void CarRaceController::SaveDataKey() const {
  if (carRaceUsersClass) StoredRecord::Save(DBKeys::CarRaceDataKey, *carRaceUsersClass);
}

void CarRaceController::CheckForClearData() {
  if (!CheckIsClaimedReward() && (!IsTodaysData() || IsEventFinished())) ClearDataKey();
}

void CarRaceController::ClearDataKey() {
  KeepClosedRace();
  SPrefs::DeleteKey(DBKeys::CarRaceDataKey);
  carRaceUsersClass.reset();
  CheckEventActivateDeActivate::DeleteEventKeys(DBKeys::CarRaceEvent, true);
  UserManager::UpdatedUserIfRequire();
}

void CarRaceController::UpdateCarRaceUsers() {
  if (!LoadData()) return;
  CarRaceUser& player = *carRaceUsersClass->Player();
  player.TakePlayersLook();
  player.DisplayName = "You";
  if (!IsPast()) player.ReachScore = SPrefs::GetInt(DBKeys::Level);
  UpdateBotScore();
  const int64_t now = GameUtilities::Now().Ticks();
  for (CarRaceUser& racer : carRaceUsersClass->eventGrpUsers) {
    if (!racer.IsAtFinish()) racer.FinishedDate = 0;
    if (racer.IsAtFinish() && racer.FinishedDate == 0) racer.FinishedDate = now;
  }
  UpdateRanks();
  SaveDataKey();
  if (IsOutcomeKnown()) EventComplete();
}

bool CarRaceController::IsOutcomeKnown() const {
  const bool isOver = IsEventFinished() || IsPast();
  return isOver || std::ranges::any_of(carRaceUsersClass->eventGrpUsers,
                                       [](const CarRaceUser& racer) { return racer.IsPlayer() && racer.IsAtFinish(); });
}

int CarRaceController::GetBotScore(double TotalSpendTime, int LevelTime) const {
  if (LevelTime <= 0) return 0;
  const double wholeRace = double(LevelTime) * SecondsForOneOfPlay * CarRaceUser::kLevelsToFinish;
  const double shareOfTime = std::clamp(TotalSpendTime / wholeRace, 0., 1.);
  // Brisk at first and tired later: who plays for an afternoon sees them drive, and they arrive no earlier.
  constexpr double kTiring = 0.7;
  return int(CarRaceUser::kLevelsToFinish * std::pow(shareOfTime, kTiring));
}

void CarRaceController::UpdateBotScore() {
  if (!IsPast()) NotePlay();
  const double seconds = SecondsOfRivals();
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

// Who has won it may be in the next one by the time that a wrong clock is put right.
void CarRaceController::KeepClosedRace() const {
  if (!carRaceUsersClass || carRaceUsersClass->eventGrpUsers.front().IsClaimed) return;
  DateTime end = carRaceUsersClass->PeriodOf(DBKeys::CarRaceEvent).until;
  // Or when the last prize was gone. The rivals go back only with a clock that was more than an hour ahead.
  if (IsEventFinished()) {
    const CarRaceUser last = carRaceUsersClass->Sorted()[CarRaceUser::kPaidPlaces - 1];
    end = std::min(end, DateTime::FromTicks(last.FinishedDate).AddHours(-1));
  }
  Rounds::PutAside(AllEvents::Car_Race, end);
}

bool CarRaceController::IsTodaysData() const {
  return !carRaceUsersClass || (carRaceUsersClass->IsOfCurrentPeriod(DBKeys::CarRaceEvent) &&
                                CheckEventActivateDeActivate::IsEventUnlockedAndActive(DBKeys::CarRaceEvent));
}

bool CarRaceController::CheckIsClaimedReward() { return LoadData() && HasClaimAvailable(GlobalVariable::GuestID); }

bool CarRaceController::HasUnseenOutcome() {
  return LoadData() && !carRaceUsersClass->IsDeclined && carRaceUsersClass->HasUnseenOutcome(DBKeys::CarRaceEvent);
}

bool CarRaceController::HasClaimAvailable(std::string_view userId) {
  const CarRaceUser* const racer = carRaceUsersClass->Find(userId);
  return carRaceUsersClass->StartDate > 0 && racer && racer->IsAtFinish() && !racer->IsClaimed &&
         GetRank(userId) < CarRaceUser::kPaidPlaces && !Purse::IsPaid(GiftOfRace(*carRaceUsersClass));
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
    Purse::Claim(GiftOfRace(*carRaceUsersClass), Purse::Round::ForGood(), prize->RewardsList);
  }
  carRaceUsersClass->Player()->IsClaimed = true;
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

void CarRaceController::StartEvent() { kRaceRun.Begin(); }

void CarRaceController::EventComplete() { kRaceRun.Complete(); }

bool CarRaceController::IsStartEntryAlreadyAdded() {
  return EventReport::Guard{kRaceRun.startKey, EventReport::Guard::Week}.IsAlreadyAdded();
}

bool CarRaceController::IsCompleteEntryAlreadyAdded() {
  return EventReport::Guard{kRaceRun.completeKey, EventReport::Guard::Week}.IsAlreadyAdded();
}
