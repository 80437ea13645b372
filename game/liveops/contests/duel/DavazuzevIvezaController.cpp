#include "game/liveops/contests/duel/DavazuzevIvezaController.h"

#include "engine/objects/Template.h"
#include "game/core/globals/GlobalVariable.h"
#include "game/core/helpers/GameUtilities.h"
#include "game/core/items/RewardableItemEnum.h"
#include "game/core/services/DebugClass.h"
#include "game/core/store/DBKeys.h"
#include "game/core/store/StoredRecord.h"
#include "game/core/time/PlausibleTime.h"
#include "game/liveops/common/BotHandler.h"
#include "game/liveops/common/EventReport.h"
#include "game/liveops/common/ScoreCollectors.h"
#include "game/liveops/eventdata/ABTestingEventsHelper.h"
#include "game/liveops/framework/register/EventEntries.h"
#include "game/liveops/framework/register/EventReset.h"
#include "game/liveops/framework/schedule/CheckEventActivateDeActivate.h"
#include "game/liveops/panel/EventScreens.h"
#include "game/ports/ServerClockPort.h"
#include "game/services/accounts/cloudsave/BoughtItems.h"
#include "game/services/accounts/players/UserManager.h"
#include "game/services/analytics/events/ByteBrewGameEvents.h"
#include "game/shell/payouts/Payouts.h"

REGISTER(DavazuzevIvezaController);

namespace {

LiveEvent::Standing DuelStanding(const EventEntries& stored) {
  const auto duel = Json::Read<DavazuzevIvezaUsersClass>(stored.Text(DBKeys::DavazuzevIvezaDataKey));
  if (!duel) return {};
  const DateTime start = DateTime::FromTicks(duel->StartDate);
  const DateTime now = GameUtilities::Now();
  const int wins = stored.Number(DBKeys::DavazuzevIvezaScore);
  // The clock must have been ahead when this duel began. SharedEvents sees that by the start in the future, and lets
  // another device's duel replace this one.
  if (start > now.AddDays(1)) return {start};
  const DateTime period = CheckEventActivateDeActivate::GetRound(DBKeys::DavazuzevIvezaEvent, start).from;
  // A running duel is further than an ended one. Of two running duels the one with more won levels goes on, or else the
  // one that began earlier.
  if (now.Ticks() < duel->End30MinTime) return {period, {true, wins, -duel->StartDate}};
  return {period, {false, duel->StartDate, duel->End30MinTime == 0, wins}};
}

}  // namespace

const LiveEvents::Row kDuel({.id = AllEvents::Lightning_Clash,
                             .claimReached = [] { return DavazuzevIvezaController::instance->TakePrize(); },
                             .isWon = &LiveEvents::IsWonByAnyPrize,
                             .schedule = DBKeys::DavazuzevIvezaEvent,
                             .keys = {DBKeys::DavazuzevIvezaDataKey, DBKeys::DavazuzevIvezaScore},
                             .keyPrefixes = {LightningStaticClass::_30MinTimer, DBKeys::IsActivateOnceKey,
                                             DavazuzevIvezaController::IsEventStartTypeFree},
                             .standing = &DuelStanding,
                             .hasClaim =
                                 [] {
                                   const Ref<DavazuzevIvezaController> duel = DavazuzevIvezaController::instance;
                                   return duel && duel->HasNewsFeedClaim();
                                 }});

namespace {

constexpr int kMaxPointsOfRival = 50;
// Seconds that the bot needs for a level in addition to the player's usual time. The end of the range is excluded.
constexpr int kRivalsExtraSeconds[] = {30, 60};
constexpr char kFreeDuel[] = "FreeDuel";
std::string GiftOfDuel(const DavazuzevIvezaUsersClass& duel) { return Concat("Duel ", duel.StartDate); }

// True if the player has seen this duel as lost only because the clock was ahead, and there is time left. The duel then
// goes on.
bool WasEndedByClock(const DavazuzevIvezaUsersClass& duel) {
  const DateTime now = GameUtilities::Now();
  const DateTime start = DateTime::FromTicks(duel.StartDate);
  const DateTime result = DateTime::FromTicks(duel.ResultTime);
  const bool hasTimeLeft = start <= now && now < start.AddMinutes(duel.TotalMinutes);
  return duel.End30MinTime == 0 && hasTimeLeft && PlausibleTime::ClampFuture(result, TimeSpan::Zero()) != result &&
         !Payouts::IsPaid(GiftOfDuel(duel), Payouts::Round::ForGood());
}

Payouts::Round DuelDays() {
  return CheckEventActivateDeActivate::GetRound(DBKeys::DavazuzevIvezaEvent, GameUtilities::Now());
}

}  // namespace

void DavazuzevIvezaController::Describe(Description<DavazuzevIvezaController>& type) {
  using Self = DavazuzevIvezaController;
  type.Field("davazuzevIveza_Scriptable", &Self::davazuzevIveza_Scriptable)
      .Call("_CheatSetScore", &Self::_CheatSetScore)
      .Call("_CheatSetRemaningTime", &Self::_CheatSetRemaningTime)
      .Call("_ClearFirstTimeActiveInWeek", &Self::_ClearFirstTimeActiveInWeek);
}

void DavazuzevIvezaController::OnCreated() {
  instance = this;
  // Moves the running duel when the clock is corrected. Otherwise a duel that began while the clock was behind would be
  // over at once.
  ServerClockPort::ListenToLeaps(this, [this](const ClockLeap& leap) {
    if (!HasDataKey() || davazuzevIvezaUsersClass->End30MinTime == 0) return;
    const DateTime start = DateTime::FromTicks(davazuzevIvezaUsersClass->StartDate);
    if (leap.Shift(start) != start) SetWindow(leap.Shift(start), davazuzevIvezaUsersClass->TotalMinutes);
  });
  EventScreens::SetDuelRunningCheck(this, [this] { return UpdateScore() == EventState::Running; });
  DavazuzevIvezaScoreCollect::DoesLevelCount = [](bool isEventOn) {
    return isEventOn || (instance && instance->UpdateScore() == EventState::Running);
  };
}

bool DavazuzevIvezaController::IsNextDuelFree() {
  return !LightningStaticClass::IsInDuelPeriod(LightningStaticClass::StoredTicks(DBKeys::IsActivateOnceKey)) &&
         !Payouts::IsPaid(kFreeDuel);
}

bool DavazuzevIvezaController::HasDataKey() {
  std::optional<DavazuzevIvezaUsersClass>& duel = davazuzevIvezaUsersClass;
  duel = StoredRecord::Load<DavazuzevIvezaUsersClass>(DBKeys::DavazuzevIvezaDataKey);
  if (duel && !duel->CurrentUser.IsPlayer()) duel.reset();
  // If the end is further away than a duel lasts, the duel began while the clock was ahead. It then gets its full time,
  // from now on.
  const DateTime latestEnd = GameUtilities::Now().AddMinutes((duel ? duel->TotalMinutes : 0) + 1);
  if (duel && duel->End30MinTime > latestEnd.Ticks() && PlausibleTime::IsConfirmed())
    SetWindow(GameUtilities::Now(), duel->TotalMinutes);
  if (duel && WasEndedByClock(*duel)) SetWindow(DateTime::FromTicks(duel->StartDate), duel->TotalMinutes);
  return duel.has_value();
}

void DavazuzevIvezaController::ActivateDavazuzevIveza() {
  EventReset::PayAndRestart(AllEvents::Lightning_Clash, [] { SPrefs::DeleteKey(DBKeys::DavazuzevIvezaScore); });
  UserManager::UpdatedUserIfRequire();
  DavazuzevIvezaUsersClass& duel = davazuzevIvezaUsersClass.emplace();
  duel.CurrentUser.TakePlayersLook();
  const int levelTime = BotHandler::GetBotTimers(1, kRivalsExtraSeconds[0], kRivalsExtraSeconds[1]).front();
  BotHandler::GenerateBotData(duel.OpponentUser, levelTime, 0, 0);
  const bool isFree = IsNextDuelFree();
  SPrefs::SetBool(IsEventStartTypeFree, isFree);
  // Note the free duel for all of the player's devices. Otherwise each device would offer one.
  if (isFree) Payouts::NoteClaimed(kFreeDuel, DuelDays(), {});
  SPrefs::SetString(DBKeys::IsActivateOnceKey, Concat(GameUtilities::Now().Ticks()));
  SetWindow(GameUtilities::Now(), davazuzevIveza_Scriptable->PlayBackTimerTime);
  StartEvent();
  startPanel = Assets::Load<Template>("Popups/DavazuzevIveza_GamePlayStartPanel");
}

void DavazuzevIvezaController::SetWindow(DateTime start, int minutes) {
  DavazuzevIvezaUsersClass& duel = *davazuzevIvezaUsersClass;
  duel.StartDate = start.Ticks();
  duel.TotalMinutes = minutes;
  duel.End30MinTime = start.AddMinutes(minutes).Ticks();
  SPrefs::SetString(LightningStaticClass::_30MinTimer, Concat(duel.End30MinTime));
  SaveDataKey();
}

void DavazuzevIvezaController::NotePrice() const {
  const DavazuzevIvezaUsersClass& duel = *davazuzevIvezaUsersClass;
  Payouts::NoteClaimed("DuelPrice", {DateTime::FromTicks(duel.StartDate), DateTime::FromTicks(duel.End30MinTime)},
                       {{RewardableItemEnum::Coin, -kPrice}});
}

void DavazuzevIvezaController::SaveDataKey() const {
  if (davazuzevIvezaUsersClass) StoredRecord::Save(DBKeys::DavazuzevIvezaDataKey, *davazuzevIvezaUsersClass);
}

void DavazuzevIvezaController::ClearDataKey() {
  SPrefs::DeleteKey(LightningStaticClass::_30MinTimer);
  SPrefs::DeleteKey(DBKeys::DavazuzevIvezaDataKey);
  davazuzevIvezaUsersClass.reset();
  eventState = EventState::NotActivate;
}

void DavazuzevIvezaController::EndDuel() {
  if (!davazuzevIvezaUsersClass) return;
  if (IsWin()) {
    const bool isFree = SPrefs::GetBool(IsEventStartTypeFree);
    Payouts::NoteClaimed(GiftOfDuel(*davazuzevIvezaUsersClass), Payouts::Round::ForGood(), RewardsOf(isFree));
    if (!isFree) BoughtItems::NoteTraded(RewardsOf(isFree));
  }
  if (IsWin() && !LightningStaticClass::IsInDuelPeriod(davazuzevIvezaUsersClass->StartDate)) return ClearDataKey();
  davazuzevIvezaUsersClass->End30MinTime = 0;
  davazuzevIvezaUsersClass->ResultTime = GameUtilities::Now().Ticks();
  // Delete the stored end of the duel. If the clock was ahead, that end is still to come, and the button on the main
  // screen would count down to it.
  SPrefs::DeleteKey(LightningStaticClass::_30MinTimer);
  eventState = EventState::NotActivate;
  SaveDataKey();
}

DavazuzevIvezaController::Rewards DavazuzevIvezaController::TakePrize() {
  if (!HasNewsFeedClaim() || Payouts::IsPaid(GiftOfDuel(*davazuzevIvezaUsersClass), Payouts::Round::ForGood()))
    return {};
  EndDuel();
  const Rewards& prize = RewardsOf(SPrefs::GetBool(IsEventStartTypeFree));
  EventComplete(true, prize);
  return prize;
}

void DavazuzevIvezaController::OnClaimed() {
  if (!davazuzevIvezaUsersClass) return;
  davazuzevIvezaUsersClass->IsClaimed = true;
  SaveDataKey();
}

UserPtr DavazuzevIvezaController::GetOpponentUser() const {
  if (!davazuzevIvezaUsersClass) return nullptr;
  const UserPtr rival = davazuzevIvezaUsersClass->OpponentUser.ToUser();
  rival->ReachLevel = rival->DavazuzevIvezaScore = davazuzevIvezaUsersClass->OpponentUser.ReachScore;
  return rival;
}

DavazuzevIvezaController::EventState DavazuzevIvezaController::UpdateScore() {
  CurrentScore = OppponentScore = 0;
  if (!HasDataKey() || davazuzevIvezaUsersClass->End30MinTime == 0) return eventState = EventState::NotActivate;
  UpdateBotScore();
  UpdateCurrentScore();
  if (!IsStartTimerOver()) return eventState = EventState::Running;
  return eventState = IsWin() ? EventState::Win : EventState::Loss;
}

int DavazuzevIvezaController::GetBotScore(double TotalSpendTime, int LevelTime) {
  return LevelTime > 0 ? int(std::clamp<double>(TotalSpendTime / LevelTime, 0, kMaxPointsOfRival)) : 0;
}

void DavazuzevIvezaController::UpdateBotScore() {
  DavazuzevIvezaUsersClass& duel = *davazuzevIvezaUsersClass;
  const DateTime until = DateTime::FromTicks(std::min(GameUtilities::Now().Ticks(), duel.End30MinTime));
  OppponentScore =
      GetBotScore((until - DateTime::FromTicks(duel.StartDate)).TotalSeconds(), duel.OpponentUser.LevelTime);
  duel.OpponentUser.ReachScore = duel.OpponentUser.startScore + OppponentScore;
}

void DavazuzevIvezaController::UpdateCurrentScore() {
  DavazuzevIvezaUser& player = davazuzevIvezaUsersClass->CurrentUser;
  player.TakePlayersLook();
  player.ReachScore = SPrefs::GetInt(DBKeys::DavazuzevIvezaScore);
  if (player.ReachScore < player.startScore) {
    player.startScore = player.ReachScore;
    SaveDataKey();
  }
  CurrentScore = player.Gain();
}

TimeSpan DavazuzevIvezaController::TimeLeft() const {
  const DateTime end = DateTime::FromTicks(LightningStaticClass::StoredTicks(LightningStaticClass::_30MinTimer));
  return std::min(end - GameUtilities::Now(), Length());
}

TimeSpan DavazuzevIvezaController::Length() const {
  return TimeSpan::FromMinutes(davazuzevIveza_Scriptable->PlayBackTimerTime);
}

bool DavazuzevIvezaController::IsStartTimerOver() const {
  const std::optional<DavazuzevIvezaUsersClass>& duel = davazuzevIvezaUsersClass;
  if (!duel || duel->End30MinTime == 0 || !SPrefs::HasKey(LightningStaticClass::_30MinTimer)) return false;
  return TimeLeft().Ticks() <= 0;
}

bool DavazuzevIvezaController::IsWin() const {
  return IsStartTimerOver() &&
         davazuzevIvezaUsersClass->CurrentUser.Gain() > davazuzevIvezaUsersClass->OpponentUser.Gain();
}

void DavazuzevIvezaController::SetABTestingData() {
  if (!servedRewards.empty()) return;
  const auto* const sheet =
      ABTestingEventsHelper::GetEventData<CommonEventReward_GoogleSheet>(EventCalenderName::DavazuzevIveza);
  if (sheet && !sheet->list.empty()) servedRewards = sheet->list.front().rewardList;
}

const DavazuzevIvezaController::Rewards& DavazuzevIvezaController::RewardsOf(bool isFree) {
  if (isFree) return davazuzevIveza_Scriptable->FreeStartEventReward;
  SetABTestingData();
  return servedRewards.empty() ? davazuzevIveza_Scriptable->EventRewardsList : servedRewards;
}

void DavazuzevIvezaController::StartEvent() { EventReport::Start(ByteBrewEventsHeader::Multiplayer); }

void DavazuzevIvezaController::EventComplete(bool IsClaimAvailable, const Rewards& rewardData) {
  const char* const target = IsClaimAvailable ? "Target_1" : "Target_2";
  EventReport::Complete(ByteBrewEventsHeader::Multiplayer, IsClaimAvailable ? rewardData : Rewards(), target);
}

void DavazuzevIvezaController::_CheatSetScore(int score) {
  if (DebugClass::IsDebuggablePlatform()) SPrefs::SetInt(DBKeys::DavazuzevIvezaScore, score);
}

void DavazuzevIvezaController::_CheatSetRemaningTime(int minutes) {
  if (DebugClass::IsDebuggablePlatform() && HasDataKey()) SetWindow(GameUtilities::Now().AddMinutes(-minutes), minutes);
}

void DavazuzevIvezaController::_ClearFirstTimeActiveInWeek() {
  if (!DebugClass::IsDebuggablePlatform()) return;
  SPrefs::DeleteKey(DBKeys::IsActivateOnceKey);
  for (const char* const key : {Payouts::Key, Payouts::OlderKey}) SPrefs::DeleteKey(key);
}
