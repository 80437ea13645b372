/*
 * Runs a weekly star league between the player and bots, kept as one stored record. HasDataKey
 * loads that record into keyLeagueUsersClass, which the other methods share, and ActivateKeyLeague
 * creates it if there is none. UpdateStarLeagueUsers then refreshes scores and ranks and saves
 * them. After the league, eventState tells a prize to claim from a lost or finished league,
 * TakePrize hands the prize out, and DeleteEndedGroup removes what is left.
 */
#include "game/liveops/contests/league/StarLeagueController.h"

#include "game/core/store/DBKeys.h"
#include "game/core/store/StoredRecord.h"
#include "game/liveops/common/ContestStanding.h"
#include "game/liveops/eventdata/ABTestingEventsHelper.h"
#include "game/liveops/framework/register/EventEntries.h"
#include "game/liveops/framework/register/Rounds.h"
#include "game/liveops/framework/schedule/CheckEventActivateDeActivate.h"
#include "game/services/accounts/players/UserManager.h"
#include "game/services/analytics/events/ByteBrewGameEvents.h"

REGISTER(StarLeagueController);

const LiveEvents::Row kStarLeague(ContestRow<StarLeagueController>(AllEvents::Star_League, DBKeys::StarLeagueEvent,
                                                                   DBKeys::StarLeagueDataKey, DBKeys::StarLeagueScore));

namespace {

// A stored group with fewer players than this counts as broken, and HasDataKey deletes it.
constexpr size_t kSmallestLeague = 5;
// These three are ranges whose end is excluded. A league has 15 to 19 players, for example.
constexpr int kLeagueSizes[] = {15, 20};
constexpr int kBotsExtraSeconds[] = {180, 360};
constexpr int kBotsFirstStars[] = {2, 6};
// Bots win stars only for this long after the player has joined.
constexpr int kSecondsOfALeagueBot = 7200;
constexpr EventReport::Guard kLeagueStart{StarLeagueController::EventStartKey, EventReport::Guard::Week};
constexpr EventReport::Guard kLeagueCompletion{StarLeagueController::EventCompleteKey, EventReport::Guard::Week};

}  // namespace

void KeyLeagueUser::Describe(Description<KeyLeagueUser>& type) { DescribeAs(type, "StartScore", "KeyScore"); }

void KeyLeagueUsersClass::Describe(Description<KeyLeagueUsersClass>& type) {
  type.Field("StartDate", &KeyLeagueUsersClass::StartDate)
      .Field("CurrentUserID", &KeyLeagueUsersClass::CurrentUserID)
      .Field("eventGrpUsers", &KeyLeagueUsersClass::eventGrpUsers);
}

void StarLeagueController::Describe(Description<StarLeagueController>& type) {
  type.Field("rewardData", &StarLeagueController::rewardData);
}

void StarLeagueController::OnCreated() { instance = this; }

// Reads the store at each call and replaces the group in memory. Changes that were not saved are
// lost, and pointers into the old group must not be used afterwards.
bool StarLeagueController::HasDataKey() {
  std::optional<KeyLeagueUsersClass>& group = keyLeagueUsersClass;
  group = StoredRecord::Load<KeyLeagueUsersClass>(DBKeys::StarLeagueDataKey);
  if (!group) return false;
  const bool isWhole = group->eventGrpUsers.size() >= kSmallestLeague;
  if (!isWhole) SPrefs::DeleteKey(DBKeys::StarLeagueDataKey);
  // A group of another user, or one that doesn't begin with the player, is dropped from memory
  // only; its stored record stays. The size is tested first, so that an empty group is never
  // indexed.
  if (!isWhole || group->CurrentUserID != GlobalVariable::GuestID || !group->eventGrpUsers[0].IsPlayer()) group.reset();
  return group.has_value();
}

void StarLeagueController::ActivateKeyLeague() {
  if (HasDataKey()) return;
  UserManager::UpdatedUserIfRequire();
  KeyLeagueUsersClass& group = keyLeagueUsersClass.emplace();
  KeyLeagueUser& player = group.Begin();
  // Of the stars that the player has won before joining, only one counts.
  player.ReachScore = SPrefs::GetInt(DBKeys::StarLeagueScore);
  // A player who joins with 7 stars gets a start score of 6. One without stars gets 0, not -1.
  player.startScore = std::max(player.ReachScore - 1, 0);

  const int size = Random::Range(kLeagueSizes[0], kLeagueSizes[1]);
  const std::vector<int> levelTimes = BotHandler::GetBotTimers(size, kBotsExtraSeconds[0], kBotsExtraSeconds[1]);
  // The player is already the first entry, so a league of 15 gets 14 bots, and levelTimes[0] stays
  // unused.
  for (int i = 1; i < size; ++i) {
    group.AddBot(levelTimes[i], Random::Range(kBotsFirstStars[0], kBotsFirstStars[1]));
  }
  SaveDataKey();
}

void StarLeagueController::SaveDataKey() const {
  if (keyLeagueUsersClass) StoredRecord::Save(DBKeys::StarLeagueDataKey, *keyLeagueUsersClass);
}

void StarLeagueController::ClearDataKey() {
  Rounds::EndContest(AllEvents::Star_League);
  keyLeagueUsersClass.reset();
  UserManager::UpdatedUserIfRequire();
}

void StarLeagueController::DeleteEndedGroup() {
  // Update the group first. The stars of the last levels may have won the player a prize.
  if (HasDataKey()) UpdateStarLeagueUsers();
  // A league with a prize to claim is in the Win state and is kept. Loss also covers a league
  // whose prize was already claimed.
  if (eventState() == OnlineEventState::Loss) ClearDataKey();
}

void StarLeagueController::UpdateStarLeagueUsers() {
  if (!keyLeagueUsersClass) return;
  UpdateBotScore();
  KeyLeagueUser& player = *keyLeagueUsersClass->Player();
  player.TakePlayersLook();
  // The score never falls below the start score, even if the stored star count is lower. With a
  // start score of 6 and 2 stored stars, it stays 6.
  player.ReachScore = std::max(SPrefs::GetInt(DBKeys::StarLeagueScore), player.startScore);

  int place = 0;
  // The sorted list is a copy, so each rank is written to the group's own entry, found by its ID.
  // Ranks start at 1, and all scores must be up to date before this.
  for (const KeyLeagueUser& user : GetSortedParticipantDatas()) keyLeagueUsersClass->Find(user.UserID)->Rank = ++place;
  CheckEventActivateDeActivate::SetRank(DBKeys::StarLeagueEvent, player.Rank);
  SaveDataKey();
  // Every update after the end gets here again; the guard in EventComplete holds back repeated
  // reports.
  if (keyLeagueUsersClass->IsOver(DBKeys::StarLeagueEvent)) EventComplete();
}

void StarLeagueController::UpdateBotScore() {
  // Bots' scores follow from the contest's seconds and each bot's own level time, not from the
  // time since the last update.
  const double seconds = keyLeagueUsersClass->SecondsOfContest(DBKeys::StarLeagueEvent);
  keyLeagueUsersClass->RaiseBots(
      [&](int levelTime) { return BotHandler::GetBotScore(seconds, levelTime, kSecondsOfALeagueBot); });
}

std::vector<KeyLeagueUser> StarLeagueController::GetSortedParticipantDatas() const {
  return keyLeagueUsersClass ? keyLeagueUsersClass->Sorted() : std::vector<KeyLeagueUser>();
}

// Returns a position that starts at 0, unlike the stored Rank. Callers add 1 to get a place, so
// the -1 for a missing league becomes place 0, which has no reward.
int StarLeagueController::GetRank(std::string_view userId) const {
  return keyLeagueUsersClass ? keyLeagueUsersClass->PositionOf(userId) : -1;
}

int StarLeagueController::GetIndexOfKeyLeagueUser(std::string_view userId) {
  const KeyLeagueUser* const user = keyLeagueUsersClass ? keyLeagueUsersClass->Find(userId) : nullptr;
  // This is the index in the group's stored order, not in the order of the scores.
  return user ? int(user - keyLeagueUsersClass->eventGrpUsers.data()) : -1;
}

const GenericRewardHolder* StarLeagueController::RewardOf(int place) const {
  // Place 1 is the first entry of rewardData. With 3 entries, place 4 gets null.
  return place >= 1 && place <= int(rewardData.size()) ? &rewardData[place - 1] : nullptr;
}

const GenericRewardHolder* StarLeagueController::RewardOf(const KeyLeagueUser& user) const {
  // Too few stars cost the reward only once the league has stopped running. Until then, the reward
  // of the user's present place is returned.
  const bool hasMissedIt = user.Gain() < MinUserScoreForReward && !GetIsNewRecord();
  return hasMissedIt ? nullptr : RewardOf(GetRank(user.UserID) + 1);
}

// Means that the league still runs: it belongs to the current period and the event is active. Also
// true when no group is loaded.
bool StarLeagueController::GetIsNewRecord() const {
  return !keyLeagueUsersClass || (keyLeagueUsersClass->IsOfCurrentPeriod(DBKeys::StarLeagueEvent) &&
                                  CheckEventActivateDeActivate::IsEventUnlockedAndActive(DBKeys::StarLeagueEvent));
}

// Loads the group again, so it judges the saved state. A claim is ruled out both by the group's
// own IsClaimed and by the payout noted for its round.
bool StarLeagueController::HasClaimAvailable(std::string_view userId) {
  const KeyLeagueUser* const user = HasDataKey() ? keyLeagueUsersClass->Find(userId) : nullptr;
  return user && user->Gain() >= MinUserScoreForReward && !user->IsClaimed && RewardOf(GetRank(userId) + 1) &&
         !keyLeagueUsersClass->IsToCome(DBKeys::StarLeagueEvent) &&
         !Payouts::IsPaid(DBKeys::StarLeagueEvent, keyLeagueUsersClass->RoundOf(DBKeys::StarLeagueEvent));
}

std::vector<ItemAmountPair> StarLeagueController::TakePrize() {
  // The bots may have won more stars since the last update.
  if (HasDataKey()) UpdateStarLeagueUsers();
  if (!HasNewsFeedClaim()) return {};
  // Take the list before OnClaimed, because the claim is no longer available after it.
  const std::vector<ItemAmountPair> prize = RewardOf(GetRank(GlobalVariable::GuestID) + 1)->ItemCollection();
  OnClaimed();
  return prize;
}

void StarLeagueController::OnClaimed() {
  if (!keyLeagueUsersClass) return;
  if (const GenericRewardHolder* const prize = RewardOf(GetRank(GlobalVariable::GuestID) + 1))
    Payouts::NoteClaimed(DBKeys::StarLeagueEvent, keyLeagueUsersClass->RoundOf(DBKeys::StarLeagueEvent),
                         prize->ItemCollection());
  keyLeagueUsersClass->Player()->IsClaimed = true;
  // Without saving, the next HasDataKey would load the group with IsClaimed still false.
  SaveDataKey();
}

OnlineEventState StarLeagueController::eventState() {
  if (!HasDataKey()) return OnlineEventState::NotActivate;
  // This must come before the check for a claim, or a player who is in a winning place could get
  // Win while the league still runs.
  if (GetIsNewRecord()) return OnlineEventState::Running;
  return HasClaimAvailable(GlobalVariable::GuestID) ? OnlineEventState::Win : OnlineEventState::Loss;
}

void StarLeagueController::SetABTestingData() {
  if (IsABTestingDataLoaded) return;
  const auto* const sheet =
      ABTestingEventsHelper::GetEventData<CommonEventReward_GoogleSheet>(EventCalenderName::KeyLeague);
  // A missing or empty sheet leaves this false, so that a later call tries again.
  IsABTestingDataLoaded = sheet && !sheet->list.empty();
  if (!IsABTestingDataLoaded) return;
  for (const EventRewardClass& row : sheet->list) {
    // RewardOf serves as the range check here. A row for place 2 replaces rewardData[1], while
    // rows beyond the list or without rewards change nothing.
    if (RewardOf(row.Rank) && !row.rewardList.empty()) rewardData[row.Rank - 1].SetData(row.rewardList);
  }
}

void StarLeagueController::StartEvent() {
  if (kLeagueStart.MarkSentIfDue()) EventReport::Start(ByteBrewEventsHeader::KeyLeague);
}

void StarLeagueController::EventComplete() {
  if (kLeagueCompletion.MarkSentIfDue()) EventReport::Complete(ByteBrewEventsHeader::KeyLeague);
}

bool StarLeagueController::IsStartEntryAlreadyAdded() { return kLeagueStart.WasSent(); }

bool StarLeagueController::IsCompleteEntryAlreadyAdded() { return kLeagueCompletion.WasSent(); }

void StarLeagueController::CollectTargetEvent(int rank, const EventReport::Rewards& rewards) {
  // No guard here, unlike at the start and completion: each call sends a report.
  EventReport::Target(ByteBrewEventsHeader::KeyLeague, rank, rewards);
}
