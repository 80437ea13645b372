/*
 * Measures how the community screens cope with 2,000 teams and 10,000 players in a fake cloud. The
 * steps have a fixed order: load everything, change one team, scroll both rankings, delete all but
 * 20 teams, and change one team again. The difference between the two changes shows whether the
 * cost of a change grows with the number of teams. Waiting means stepping the game until a
 * condition holds, and each of these frames is timed.
 */
#include <unistd.h>

#include <algorithm>
#include <ctime>
#include <thread>

#include "engine/cloud/CloudServices.h"
#include "engine/cloud/DocumentClient.h"
#include "engine/cloud/FakeCloud.h"
#include "engine/cloud/FieldJson.h"
#include "engine/objects/Strings.h"
#include "engine/run/Workers.h"
#include "engine/ui/List.h"
#include "engine/ui/Scroll.h"
#include "game/core/cloud/FirebaseDocumentPaths.h"
#include "game/services/accounts/teams/APIHandler.h"
#include "game/services/accounts/teams/AllTeams.h"
#include "game/social/community/CommunityTabController.h"
#include "game/social/community/TeamChatGenerator.h"
#include "game/social/leaderboards/LeaderBoardList.h"
#include "tools/bench/Bench.h"
#include "tools/bench/Figures.h"
#include "tools/driver/Game.h"

namespace {

constexpr int kManyTeams = 2'000;
constexpr int kFewTeams = 20;
constexpr int kManyPlayers = 10'000;
constexpr double kLongestFrame = 8;
constexpr int kChangeRounds = 15;
// In milliseconds. The changes cost only some hundredths of a millisecond, but the measurements vary by this much.
constexpr double kMaxExtraCostOfChange = 0.25;
// While the workers are busy each frame also sleeps 2 ms, so this allows them at least 40 s.
constexpr int kMaxFramesOfWaiting = 20'000;

// The clock belongs to the calling thread, so call this only from the main one.
double MainThreadMilliseconds() {
  timespec now{};
  clock_gettime(CLOCK_THREAD_CPUTIME_ID, &now);
  return double(now.tv_sec) * 1e3 + double(now.tv_nsec) / 1e6;
}

// Runs one frame, and returns its cost on the main thread in milliseconds. The database works in other threads, as in a
// window, so its work isn't included.
double CostOfFrame(Game& game) {
  // Gives the workers time to get on. The pause lies before the first reading of the clock, so it
  // isn't part of the cost.
  if (Workers::IsBusy()) std::this_thread::sleep_for(std::chrono::milliseconds(2));
  const double start = MainThreadMilliseconds();
  game.Step();
  return MainThreadMilliseconds() - start;
}

// Returns 0 without a frame if the condition already holds. It is checked before each frame, and
// DriverFailure ends a wait that takes too long.
double LongestFrameUntil(Game& game, const std::function<bool()>& done) {
  double longest = 0;
  for (int frame = 0; !done(); ++frame) {
    if (frame == kMaxFramesOfWaiting) throw DriverFailure("the database did not answer");
    longest = std::max(longest, CostOfFrame(game));
  }
  return longest;
}

std::string PathIn(std::string_view collection, std::string_view id) {
  return Concat(FirebaseDocumentPaths::FBLeaderBoard, "/", FirebaseDocumentPaths::LeaderBoard, "/", collection, "/",
                id);
}

// Returns a client that may change every document. The benchmark uses it to change other players' documents, as their
// devices would.
DocumentClient& Staff() { return CloudServices::Current().OtherClient(std::nullopt); }

void PlantCrowd(Game& game) {
  std::vector<std::string> documents;
  const auto add = [&](std::string_view collection, const std::string& id, const Fields& fields) {
    documents.push_back(Concat("\"", PathIn(collection, id), "\":", FieldJson::Write(fields).ToText()));
  };
  std::vector<TeamDetail> teams(kManyTeams);
  for (int number = 0; number < kManyPlayers; ++number) {
    // Deals the players out in turn, so each team gets five: team 0 has the players 0, 2000, 4000,
    // 6000 and 8000.
    TeamDetail& team = teams[number % kManyTeams];
    team.TeamID = Concat(1'000'000 + number % kManyTeams);
    // The level is 10 plus a remainder below 900, so it lies between 10 and 909: player 100 gets
    // 10 + 3700 % 900 = 110.
    const LBUserDetail player(Concat(2'000'000 + number), Concat("Player", number), "", false,
                              number % 3 ? "Peru" : "India", 10 + number * 37 % 900, 1, team.TeamID, number,
                              number % 12, 0, 0, true);
    add(FirebaseDocumentPaths::LBData, player.ID, player.ToDictionary());
    // Name and leader are overwritten by each further member, so the last one counts: team 0 ends
    // as "Club 8000".
    team.TeamName = Concat("Club ", number);
    team.Leader = player.ID;
    // `Member++` yields the count before this player, so the first id gets no comma.
    team.TeamUserIDs += Concat(team.Member++ ? "," : "", player.ID);
    team.TeamScore += player.ReachLevel;
  }
  // Has to wait until all players are dealt out, as only then are the members and scores complete.
  for (const TeamDetail& team : teams) add(FirebaseDocumentPaths::LBTeam, team.TeamID, team.ToDictionary());
  game.Cloud().SeedText(Concat("{", Strings::Join(documents, ","), "}"));
}

double LongestFrameOfScrolling(Game& game, int tab) {
  constexpr float kUnitsEachFrame = 60;
  CommunityTabController::instance->SideTabClick(tab);
  // Lets the tab settle before its list is looked up. These frames aren't measured.
  game.Advance(1);
  List& list = *Scenes::FindOne<LeaderBoardList>(false)->GetRecyclableScrollRect();
  // The condition itself does the scrolling: each check moves the list on by 60 units, and the
  // frame after it pays for the new rows. It ends when the last row is visible.
  return LongestFrameUntil(game, [&] {
    list.GetScroll().ScrollTo(list.GetScroll().Offset() + Vec2{0, kUnitsEachFrame});
    return list.LastVisible() == list.Count() - 1;
  });
}

// Lets another player change the last team. Returns the cost of the frame in which this change arrives, in
// milliseconds.
double CostOfChange(Game& game) {
  return BestOf(kChangeRounds, [&] {
    // A copy, because the arriving change alters what AllTeams holds, and the old level is needed
    // to notice it.
    const TeamDetail team = *std::prev(AllTeams::Teams().end())->second;
    Staff()
        .At(PathIn(FirebaseDocumentPaths::LBTeam, team.TeamID))
        .Update({{TeamDetail::RequiredLevel_Path, team.RequiredLevel + 1}});
    return LongestFrameUntil(game,
                             [&] { return AllTeams::GetTeamDetail(team.TeamID)->RequiredLevel != team.RequiredLevel; });
  });
}

void KeepFewTeams(Game& game) {
  // Needs at least kFewTeams teams. The deletions reach AllTeams only in later frames, which the
  // wait below runs.
  for (auto row = AllTeams::Teams().begin() + kFewTeams; row != AllTeams::Teams().end(); ++row)
    Staff().At(PathIn(FirebaseDocumentPaths::LBTeam, row->first)).Delete();
  LongestFrameUntil(game, [] { return AllTeams::Teams().size() == kFewTeams; });
}

Figures VisitTheCrowd(const std::filesystem::path& data) {
  constexpr int kLevelBelowTeams = 8;
  constexpr int kTeamsTab = 5;
  constexpr int kPlayersTab = 6;
  Game game({.data = data, .adjust = [](Setup& setup) { setup.workers = true; }});
  GameSteps::PrepareStore();
  game.Prefs().Set("Level", kLevelBelowTeams);
  // The crowd must be in the cloud before LoadAllUser asks for it.
  PlantCrowd(game);
  GameSteps::GoHome(game);
  APIHandler::THIS->LoadAllUser({});
  const double loading = LongestFrameUntil(game, APIHandler::IsLoadedUsersAndTeams);
  const double amongMany = CostOfChange(game);

  TeamChatGenerator::instance->LeaderBoardCommonClick();
  LongestFrameUntil(game, [&] { return game.IsPopupOpen("CommunityPopupCotroller"); });
  const double scrolling =
      std::max(LongestFrameOfScrolling(game, kTeamsTab), LongestFrameOfScrolling(game, kPlayersTab));
  // Closes the popup again. It was closed during the first measured change too, so the two differ
  // in the number of teams and not in what is open.
  game.Back();
  game.Advance(1);
  KeepFewTeams(game);
  const double amongFew = CostOfChange(game);
  return {{.name = "longest frame while 2,000 teams load", .value = loading, .limit = kLongestFrame, .unit = "ms"},
          {.name = "longest frame of a scrolling ranking", .value = scrolling, .limit = kLongestFrame, .unit = "ms"},
          {.name = "one changed team of 2,000, over 20",
           .value = amongMany - amongFew,
           .limit = kMaxExtraCostOfChange,
           .unit = "ms",
           .note = Concat(Rounded(amongMany), " ms against ", Rounded(amongFew), " ms, on the main thread")}};
}

}  // namespace

Figures MeasureCommunity() {
  const auto data = std::filesystem::temp_directory_path() / Concat("manor-bench-community-", getpid());
  std::filesystem::create_directories(data);
  Figures figures;
  try {
    figures = VisitTheCrowd(data);
  } catch (const DriverFailure& failure) {
    // A game that gets stuck becomes a figure with the reason as its note, so the caller still
    // gets a result.
    figures = {{.name = "the community", .note = failure.what()}};
  }
  // The game lived inside VisitTheCrowd, so it has ended by now and no longer uses the folder.
  std::filesystem::remove_all(data);
  return figures;
}
