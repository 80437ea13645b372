#include "game/services/accounts/players/TeamPoints.h"

#include <algorithm>
#include <vector>

#include "engine/json/Json.h"
#include "engine/objects/Description.h"
#include "game/core/helpers/GameUtilities.h"
#include "game/core/helpers/KovrinTextExtensions.h"
#include "game/core/store/DBKeys.h"
#include "game/core/store/SPrefs.h"
#include "game/ports/EventPeriodsPort.h"
#include "game/ports/ServerClockPort.h"
#include "game/services/accounts/players/CurrentUser.h"
#include "game/services/accounts/players/PlayerTexts.h"

namespace {

struct RoundsPoints {
  static void Describe(Description<RoundsPoints>& type) {
    type.Field("date", &RoundsPoints::date).Field("team", &RoundsPoints::team).Field("score", &RoundsPoints::score);
  }

  int64_t date = 0;
  std::string team;
  int score = 0;
};

// The points of the round that was counted on this device before the present one. `nextHad` is how many points the
// present round already had when it took over.
struct LeftPoints : RoundsPoints {
  static void Describe(Description<LeftPoints>& type) {
    type.Base<RoundsPoints>().Field("nextHad", &LeftPoints::nextHad);
  }

  int nextHad = 0;
};

bool IsOfOneRound(const TeamPoints& points, int64_t one, int64_t other) {
  return one != 0 && other != 0 && EventPeriodsPort::Get().IsOfOneRound(points.event, one, other);
}

RoundsPoints Counted(const TeamPoints& points) {
  const auto date = KovrinExtensionsMethods::TryParseLong(SPrefs::GetString(points.scoreDateKey));
  // Earlier versions of the game did not store the team.
  const std::string team = SPrefs::GetString(points.scoreTeamKey);
  return {date.value_or(0), team.empty() ? TeamPoints::OwnTeam() : team, SPrefs::GetInt(points.scoreKey)};
}

LeftPoints CountedBefore(const TeamPoints& points) {
  return Json::Read<LeftPoints>(SPrefs::GetString(points.scoreBeforeKey)).value_or(LeftPoints());
}

std::vector<RoundsPoints> Read(const std::string& rounds) {
  return rounds.empty() ? std::vector<RoundsPoints>()
                        : Json::Read<std::vector<RoundsPoints>>(rounds).value_or(std::vector<RoundsPoints>());
}

// Adds points to the list of rounds. If the list has that round and team already, the larger number holds, because two
// devices may have counted separately for a while.
void Add(const TeamPoints& points, std::vector<RoundsPoints>& rounds, const RoundsPoints& won) {
  if (won.score <= 0 || won.date == 0 || PlayerTexts::IsBlank(won.team)) return;
  const auto known = std::ranges::find_if(rounds, [&](const RoundsPoints& round) {
    return round.team == won.team && IsOfOneRound(points, round.date, won.date);
  });
  if (known == rounds.end()) return rounds.push_back(won);
  known->date = std::max(known->date, won.date);
  known->score = std::max(known->score, won.score);
}

}  // namespace

const TeamPoints TeamPoints::Tournament{.id = AllEvents::Team_Tournament,
                                        .event = DBKeys::TeamTournamentEvent,
                                        .recordKey = DBKeys::TeamTournamentDataKey,
                                        .stageKey = DBKeys::TeamTournamentStage,
                                        .scoreKey = DBKeys::TeamTournamentScore,
                                        .scoreDateKey = DBKeys::TeamTournamentScore_Date,
                                        .scoreTeamKey = DBKeys::TeamTournamentScoreTeam,
                                        .scoreBeforeKey = DBKeys::TeamTournamentScoreBefore,
                                        .scoreElsewhereKey = DBKeys::TeamTournamentScoreTold,
                                        .playersScore = &LBUserDetail::TeamTournamentScore,
                                        .playersScoreDate = &LBUserDetail::TeamTournamentScore_Date,
                                        .playersRounds = &LBUserDetail::TeamTournamentRounds};

const TeamPoints TeamPoints::Treasure{.id = AllEvents::Team_Treasure,
                                      .event = DBKeys::TeamTreasureEvent,
                                      .recordKey = DBKeys::TeamTreasureDataKey,
                                      .stageKey = DBKeys::TeamTreasureStage,
                                      .scoreKey = DBKeys::TeamTreasureScore,
                                      .scoreDateKey = DBKeys::TeamTreasureScore_Date,
                                      .scoreTeamKey = DBKeys::TeamTreasureScoreTeam,
                                      .scoreBeforeKey = DBKeys::TeamTreasureScoreBefore,
                                      .scoreElsewhereKey = DBKeys::TeamTreasureScoreTold,
                                      .playersScore = &LBUserDetail::TeamTreasureScore,
                                      .playersScoreDate = &LBUserDetail::TeamTreasureScore_Date,
                                      .playersRounds = &LBUserDetail::TeamTreasureRounds};

int TeamPoints::Of(const LBUserDetail& player, std::string_view team, int64_t date) const {
  const int64_t latest = player.*playersScoreDate;
  bool isLatestMeant = player.TeamID == team && (latest == 0 || IsOfOneRound(*this, latest, date));
  int won = 0;
  for (const RoundsPoints& round : Read(player.*playersRounds)) {
    if (!IsOfOneRound(*this, round.date, date)) continue;
    if (round.team == team) won = std::max(won, round.score);
    // The latest points in the record were won for another team, which the player has left since.
    if (round.team != team && round.date >= latest) isLatestMeant = false;
  }
  return std::max({won, isLatestMeant ? player.*playersScore : 0, 0});
}

std::string TeamPoints::OwnTeam() {
  return CurrentUser::IsCurrentUserLoaded() ? CurrentUser::User()->TeamID : SPrefs::GetString(PlayerTexts::kTeamIdKey);
}

int TeamPoints::Own(std::string_view team, int64_t date) const {
  for (const RoundsPoints& round : {Counted(*this), RoundsPoints(CountedBefore(*this))}) {
    if (round.team == team && IsOfOneRound(*this, round.date, date)) return round.score;
  }
  return 0;
}

bool TeamPoints::IsOfOwnTeam() const { return Counted(*this).team == OwnTeam(); }

bool TeamPoints::IsFollowed() const {
  return IsOfOwnTeam() && IsOfOneRound(*this, Counted(*this).date, GameUtilities::Now().Ticks());
}

void TeamPoints::Follow() const {
  if (IsFollowed()) return;
  const RoundsPoints left = Counted(*this);
  const int64_t now = GameUtilities::Now().Ticks();
  // A clock that was ahead may have begun a later round in the meantime. Then the running round goes on with the points
  // that it had before.
  const int known = Own(OwnTeam(), now);
  for (const char* const key : {scoreKey, scoreElsewhereKey}) SPrefs::DeleteKey(key);
  if (known > 0) SPrefs::SetInt(scoreKey, known);
  RaiseToPublicScore();
  const bool isOfOtherRound = left.date != 0 && !IsOfOneRound(*this, left.date, now);
  if (isOfOtherRound && (left.score > 0 || now < left.date))
    SPrefs::SetString(scoreBeforeKey, Json::Write(LeftPoints{left, SPrefs::GetInt(scoreKey)}));
  SPrefs::SetString(scoreDateKey, Concat(now));
  SPrefs::SetString(scoreTeamKey, OwnTeam());
}

void TeamPoints::Follow(const ClockLeap& leap) const {
  const RoundsPoints won = Counted(*this);
  const LeftPoints before = CountedBefore(*this);
  const int64_t date = leap.Shift(DateTime::FromTicks(won.date)).Ticks();
  const bool hasGoneBack = before.date == 0 || before.date > won.date;
  if (!hasGoneBack || date <= won.date || IsOfOneRound(*this, won.date, date)) return;
  const bool isOfRunning = before.team == won.team && IsOfOneRound(*this, before.date, date);
  // Only the points that were won with the wrong clock move along. `nextHad` points were won before, in the round to
  // which the clock pointed, and stay there.
  SPrefs::SetInt(scoreKey, won.score - before.nextHad + (isOfRunning ? before.score : 0));
  if (isOfRunning) SPrefs::SetString(scoreBeforeKey, Json::Write(LeftPoints{{won.date, won.team, before.nextHad}}));
  SPrefs::SetString(scoreDateKey, Concat(date));
}

int TeamPoints::PublicScore() const {
  const LBUserDetail& own = *CurrentUser::User();
  const bool isTold = own.*playersScoreDate != 0 && !PlayerTexts::IsBlank(own.TeamID);
  return isTold ? Of(own, own.TeamID, GameUtilities::Now().Ticks()) : 0;
}

void TeamPoints::RaiseToPublicScore() const {
  const int more = PublicScore() - SPrefs::GetInt(scoreKey);
  if (more <= 0) return;
  SPrefs::SetInt(scoreKey, SPrefs::GetInt(scoreKey) + more);
  SPrefs::SetInt(scoreElsewhereKey, SPrefs::GetInt(scoreElsewhereKey) + more);
}

void TeamPoints::FollowPublicScore() const {
  if (SPrefs::HasKey(recordKey) || PublicScore() == 0) return;
  Follow();
  RaiseToPublicScore();
}

std::string TeamPoints::RoundsWithOwn(const LBUserDetail& player) const {
  constexpr int kRounds = 2;
  constexpr size_t kMaxTeams = 6;
  std::vector<RoundsPoints> rounds = Read(player.*playersRounds);
  Add(*this, rounds, CountedBefore(*this));
  Add(*this, rounds, Counted(*this));
  // Only a clock that was ahead can have begun a round in the future.
  const int64_t tomorrow = GameUtilities::Now().AddDays(1).Ticks();
  std::erase_if(rounds, [&](const RoundsPoints& round) { return round.date > tomorrow; });
  std::ranges::sort(rounds, {}, &RoundsPoints::date);
  size_t kept = 0;
  for (int further = kRounds; kept < std::min(rounds.size(), kMaxTeams); ++kept) {
    const auto next = rounds.end() - kept;
    if ((kept == 0 || !IsOfOneRound(*this, next[-1].date, next->date)) && further-- == 0) break;
  }
  rounds.erase(rounds.begin(), rounds.end() - kept);
  return rounds.empty() ? std::string() : Json::Write(rounds);
}
