/*
 * Passes the game's signals on to the collectors of the event scores. ScoreCollectors subscribes
 * on creation, and the collectors judge for themselves whether a point counts. A won level is
 * offered to four of them. The blast fever and spring scores take two steps instead: points are
 * gathered first, and a later signal has them collected or reset. IsGroupLeftOver is shared by
 * several collectors, and keeps new points away from a group of an earlier round.
 */
#include "game/liveops/common/ScoreCollectors.h"

#include "engine/json/Json.h"
#include "engine/objects/Description.h"
#include "game/board/core/kinds/DropItemType.h"
#include "game/core/helpers/GameUtilities.h"
#include "game/core/services/InternetChecker.h"
#include "game/core/store/MyDB.h"
#include "game/core/store/SPrefs.h"
#include "game/liveops/framework/bridge/BridgeSignals.h"
#include "game/liveops/framework/bridge/InGameEventsHandler.h"
#include "game/liveops/framework/clock/ServerTimeCheckController.h"
#include "game/liveops/framework/schedule/CheckEventActivateDeActivate.h"
#include "game/services/accounts/players/PlayerTexts.h"

REGISTER(ScoreCollectors);

namespace {

// The one field of an event's stored group that IsGroupLeftOver needs.
struct StoredGroupStart {
  static void Describe(Description<StoredGroupStart>& type) { type.Field("StartDate", &StoredGroupStart::StartDate); }

  int64_t StartDate = 0;
};

}  // namespace

void ScoreCollectors::AddToTotal(const char* key, int amount) {
  // An amount of 0 would only write the same total again. A negative amount lowers the total.
  if (amount != 0) MyDB::SETDATA(key, MyDB::GetIntData(key) + amount);
}

bool ScoreCollectors::IsGroupLeftOver(const char* eventName, const char* dataKey) {
  // Without stored data, or while the event is locked or inactive, the answer is false. Callers
  // must therefore check separately that the event runs.
  if (!MyDB::HasKey(dataKey) || !CheckEventActivateDeActivate::IsEventUnlockedAndActive(eventName)) return false;
  const std::optional<StoredGroupStart> group = Json::Read<StoredGroupStart>(SPrefs::GetString(dataKey));
  // The group is left over if the check refuses its start date for this event. A group that can't
  // be read is not left over, so it doesn't block points.
  return group && !ServerTimeCheckController::CheckEvent_LastupdateTime(eventName, group->StartDate);
}

void ScoreCollectors::OnCreated() {
  // This hears of pieces of any kind. IncreaseScore picks the kind that counts.
  BridgeSignals::OnPieceDestroyed.Add(this, [](DropItemType kind) { BlastFeverScoreCollect::IncreaseScore(kind, 1); });
  BridgeSignals::OnSpringSeasonScore.Add(this, [](int amount) { SpringScoreCollect::IncreaseScore(amount); });
  // A win counts one point whether or not it was the first try.
  BridgeSignals::OnLevelWon.Add(this, [](bool /*isFirstTry*/) {
    TeamTresureScoreCollect::IncreaseScore(1);
    DavazuzevIvezaScoreCollect::IncreaseScore(1);
    TeamTournamentScoreCollect::IncreaseScore(1);
    StarLeagueScoreCollect::IncreaseScore(1);
  });
  BridgeSignals::OnStoreProgress.Add(this, [] {
    SpringScoreCollect::CollectIncreasedScore();
    BlastFeverScoreCollect::CollectIncreasedScore();
  });
  // Both collectors that gather points must be reset here. Otherwise points from the dropped
  // progress could be stored along with later ones.
  BridgeSignals::OnProgressReset.Add(this, [] {
    SpringScoreCollect::ResetCollectedScore();
    BlastFeverScoreCollect::ResetCollectedScore();
  });
}

void BlastFeverScoreCollect::IncreaseScore(DropItemType dropType, int scoreAmount) {
  // The kind is compared first, so other pieces don't cost a look at the schedule and a parse of
  // the stored group each time one is destroyed.
  const bool counts = dropType == DropItemType::Bomb &&
                      CheckEventActivateDeActivate::IsEventUnlockedAndActive(DBKeys::BlastFeverEvent) &&
                      !ScoreCollectors::IsGroupLeftOver(DBKeys::BlastFeverEvent, DBKeys::BlastDataKey);
  // This only adds up. The points wait for CollectIncreasedScore, which OnStoreProgress calls.
  if (counts) ScoreAmount += scoreAmount;
}

bool BlastFeverScoreCollect::IsEventRunning() {
  // IncreaseScore doesn't ask for the network or the sign-in itself, so this check is the stricter
  // one.
  return CheckEventActivateDeActivate::IsEventUnlockedAndActive(DBKeys::BlastFeverEvent) &&
         InternetChecker::IsConnectedtoInternet() && GameUtilities::IsLoggedIn();
}

// The event is checked again when the points are to be stored. If it has ended since they were
// gathered, or the group is now an old one, they are dropped.
void SpringScoreCollect::CollectIncreasedScore() { CanCollectReward() ? Store(ScoreAmount) : ResetCollectedScore(); }

bool SpringScoreCollect::CanCollectReward() {
  return CheckEventActivateDeActivate::IsEventUnlockedAndActive(DBKeys::SpringSeasonEvent) &&
         !ScoreCollectors::IsGroupLeftOver(DBKeys::SpringSeasonEvent, DBKeys::SpringDataKey);
}

void StarLeagueScoreCollect::IncreaseScore(int scoreAmount) {
  // A group of an earlier round makes the condition false, so that a new win doesn't change that
  // round's result.
  CommitIf(
      IsEventActiveAndUnlocked && !ScoreCollectors::IsGroupLeftOver(DBKeys::StarLeagueEvent, DBKeys::StarLeagueDataKey),
      scoreAmount);
}

// Asks the stored schedule whether the event runs, because the event's timer doesn't exist while a level is played.
void DavazuzevIvezaScoreCollect::IncreaseScore(int scoreAmount) {
  // The schedule's answer is only the input here. DoesLevelCount decides whether the win counts.
  CommitIf(DoesLevelCount(CheckEventActivateDeActivate::IsEventUnlockedAndActive(DBKeys::DavazuzevIvezaEvent)),
           scoreAmount);
}

// Also asks the stored schedule, because IsEventActiveAndUnlocked was set on the main screen, and the event may have
// ended since. The point would then belong to the next round, and the player's other devices would refuse the record
// with the prize.
template <const char* TotalKey, const char* EventName>
void TeamScoreCollect<TotalKey, EventName>::IncreaseScore(int scoreAmount) {
  // The last condition leaves out players without a stored team ID, who have no team to score for.
  const bool counts = IsEventActiveAndUnlocked && CheckEventActivateDeActivate::IsEventActive(EventName) &&
                      MyDB::HasKey(PlayerTexts::kTeamIdKey);
  // BeforeScore is optional. It runs only for a win that counts, and before CommitIf is called.
  if (counts && BeforeScore) BeforeScore();
  // With the class name in front, CommitIf is also found in a base class that depends on the
  // template's parameters. The bare name would not be.
  TeamScoreCollect::CommitIf(counts, scoreAmount);
}

// IncreaseScore is defined in this file, so its variants must be instantiated here. Another team
// event needs a line of its own, or its calls from other files won't link.
template struct TeamScoreCollect<DBKeys::TeamTournamentScore, DBKeys::TeamTournamentEvent>;
template struct TeamScoreCollect<DBKeys::TeamTreasureScore, DBKeys::TeamTreasureEvent>;
