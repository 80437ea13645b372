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

bool IsOfOneRound(const TeamPoints& points, int64_t one, int64_t other) {
  return one != 0 && other != 0 && EventPeriodsPort::Get().IsOfOneRound(points.event, one, other);
}

RoundsPoints Counted(const TeamPoints& points) {
  const auto date = KovrinExtensionsMethods::TryParseLong(SPrefs::GetString(points.scoreDate));
  return {date.value_or(0), SPrefs::GetString(PlayerTexts::kTeamIdKey), SPrefs::GetInt(points.score)};
}

RoundsPoints CountedBefore(const TeamPoints& points) {
  return Json::Read<RoundsPoints>(SPrefs::GetString(points.scoreBefore)).value_or(RoundsPoints());
}

std::vector<RoundsPoints> Read(const std::string& rounds) {
  return rounds.empty() ? std::vector<RoundsPoints>()
                        : Json::Read<std::vector<RoundsPoints>>(rounds).value_or(std::vector<RoundsPoints>());
}

// His devices may count apart for a while, so of one team's the most hold. Who has changed teams has begun anew.
void Add(const TeamPoints& points, std::vector<RoundsPoints>& rounds, const RoundsPoints& won) {
  if (won.score <= 0 || won.date == 0 || PlayerTexts::IsBlank(won.team)) return;
  const auto known =
      std::ranges::find_if(rounds, [&](const auto& round) { return IsOfOneRound(points, round.date, won.date); });
  if (known == rounds.end()) {
    rounds.push_back(won);
  } else if (known->team == won.team) {
    known->date = std::max(known->date, won.date);
    known->score = std::max(known->score, won.score);
  } else if (known->date < won.date) {
    *known = won;
  }
}

}  // namespace

const TeamPoints TeamPoints::Tournament{.id = AllEvents::Team_Tournament,
                                        .event = DBKeys::TeamTournamentEvent,
                                        .record = DBKeys::TeamTournamentDataKey,
                                        .stage = DBKeys::TeamTournamentStage,
                                        .score = DBKeys::TeamTournamentScore,
                                        .scoreDate = DBKeys::TeamTournamentScore_Date,
                                        .scoreBefore = DBKeys::TeamTournamentScoreBefore,
                                        .scoreTold = DBKeys::TeamTournamentScoreTold,
                                        .playersScore = &LBUserDetail::TeamTournamentScore,
                                        .playersScoreDate = &LBUserDetail::TeamTournamentScore_Date,
                                        .playersRounds = &LBUserDetail::TeamTournamentRounds};

const TeamPoints TeamPoints::Treasure{.id = AllEvents::Team_Treasure,
                                      .event = DBKeys::TeamTreasureEvent,
                                      .record = DBKeys::TeamTreasureDataKey,
                                      .stage = DBKeys::TeamTreasureStage,
                                      .score = DBKeys::TeamTreasureScore,
                                      .scoreDate = DBKeys::TeamTreasureScore_Date,
                                      .scoreBefore = DBKeys::TeamTreasureScoreBefore,
                                      .scoreTold = DBKeys::TeamTreasureScoreTold,
                                      .playersScore = &LBUserDetail::TeamTreasureScore,
                                      .playersScoreDate = &LBUserDetail::TeamTreasureScore_Date,
                                      .playersRounds = &LBUserDetail::TeamTreasureRounds};

int TeamPoints::Of(const LBUserDetail& player, std::string_view team, int64_t date) const {
  const int64_t latest = player.*playersScoreDate;
  bool isLatestMeant = player.TeamID == team && (latest == 0 || IsOfOneRound(*this, latest, date));
  int won = 0;
  for (const RoundsPoints& round : Read(player.*playersRounds)) {
    if (!IsOfOneRound(*this, round.date, date)) continue;
    if (round.team == team) won = round.score;
    // He has left that team since.
    if (round.team != team && round.date >= latest) isLatestMeant = false;
  }
  return std::max({won, isLatestMeant ? player.*playersScore : 0, 0});
}

int TeamPoints::Own(int64_t date) const {
  for (const RoundsPoints& round : {Counted(*this), CountedBefore(*this)}) {
    if (IsOfOneRound(*this, round.date, date)) return round.score;
  }
  return 0;
}

bool TeamPoints::IsFollowed() const { return IsOfOneRound(*this, Counted(*this).date, GameUtilities::Now().Ticks()); }

void TeamPoints::Follow() const {
  if (IsFollowed()) return;
  const RoundsPoints left = Counted(*this);
  const int64_t now = GameUtilities::Now().Ticks();
  // A clock that was ahead has begun another round meanwhile.
  const int known = Own(now);
  if (left.date != 0 && left.score > 0) SPrefs::SetString(scoreBefore, Json::Write(left));
  const LBUserDetail& own = *CurrentUser::User();
  const int brought = own.*playersScoreDate != 0 ? Of(own, own.TeamID, now) : 0;
  for (const char* const key : {score, scoreTold}) SPrefs::DeleteKey(key);
  if (known > 0) SPrefs::SetInt(score, known);
  TakeTold(brought);
  SPrefs::SetString(scoreDate, Concat(now));
}

void TeamPoints::TakeTold(int won) const {
  const int more = won - SPrefs::GetInt(score);
  if (more <= 0) return;
  SPrefs::SetInt(score, won);
  SPrefs::SetInt(scoreTold, SPrefs::GetInt(scoreTold) + more);
}

std::string TeamPoints::RoundsWithOwn(const LBUserDetail& player) const {
  constexpr size_t kRounds = 2;
  std::vector<RoundsPoints> rounds = Read(player.*playersRounds);
  Add(*this, rounds, CountedBefore(*this));
  Add(*this, rounds, Counted(*this));
  // Only a clock that was ahead has brought one of the future.
  const int64_t tomorrow = GameUtilities::Now().AddDays(1).Ticks();
  std::erase_if(rounds, [&](const RoundsPoints& round) { return round.date > tomorrow; });
  std::ranges::sort(rounds, {}, &RoundsPoints::date);
  if (rounds.size() > kRounds) rounds.erase(rounds.begin(), rounds.end() - kRounds);
  return rounds.empty() ? std::string() : Json::Write(rounds);
}
