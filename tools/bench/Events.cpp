#include <sys/wait.h>
#include <unistd.h>

#include <algorithm>
#include <cstdio>
#include <limits>

#include "engine/files/ContentFiles.h"
#include "engine/objects/Fault.h"
#include "engine/objects/Strings.h"
#include "game/core/globals/GlobalVariable.h"
#include "game/liveops/common/ScoreCollectors.h"
#include "game/liveops/contests/duel/DavazuzevIvezaController.h"
#include "game/liveops/contests/league/StarLeagueController.h"
#include "game/liveops/contests/race/CarRaceController.h"
#include "game/liveops/contests/scores/CommonEventController.h"
#include "game/liveops/dailytasks/DailyTaskDraw.h"
#include "game/liveops/dailytasks/IncreaseDailyTaskProgress.h"
#include "game/liveops/framework/bridge/BridgeSignals.h"
#include "game/liveops/framework/bridge/GrannyMissions.h"
#include "game/liveops/framework/bridge/HenryFortune.h"
#include "game/liveops/framework/schedule/CheckEventActivateDeActivate.h"
#include "game/liveops/framework/starters/EventsStarterController.h"
#include "game/liveops/harvest/BoosterHarvest.h"
#include "game/liveops/lava/FrozenQuestEvent.h"
#include "game/liveops/teamevents/quest/TeamQuestEvent.h"
#include "game/liveops/teamevents/tournament/TeamTournamentController.h"
#include "game/liveops/teamevents/treasure/TeamTreasureController.h"
#include "game/services/accounts/teams/APIHandler.h"
#include "game/social/teams/TeamMembership.h"
#include "tools/bench/Bench.h"
#include "tools/bench/Figures.h"
#include "tools/driver/AutoPlay.h"
#include "tools/driver/Game.h"

namespace {

// At this level every event is unlocked, and the board has the colours that the events count.
constexpr int kLevelOfAllEvents = 61;
constexpr int kEventRounds = 9;
constexpr double kMaxCostOfEvents = 1.2;

// Brings a signed-in player home on a Friday, when the star league and the team tournament run. In a level, these two
// events ignore the schedules that StartEveryEvent stores.
void ComeHomeToEvents(Game& game) {
  game.SetUtc({2027, 3, 5, 12, 0, 0, DateTime::Kind::Utc});
  GameSteps::PrepareStore();
  game.Prefs().Set("Level", kLevelOfAllEvents);
  game.Prefs().Set("IsLoggedInWithGoogle", 1);
  for (const char* const key : {"Login_UserID", "UserUniqueIDForDataSave"}) game.Prefs().Set(key, "57");
  for (const std::filesystem::path file : ContentFiles::List("collections/schedules", ".json")) {
    CheckEventActivateDeActivate::SetActivateFirstNextTime(file.stem().string());
  }
  GameSteps::GoHome(game);
  APIHandler::THIS->LoadAllUser({});
  game.Until("players and teams", APIHandler::IsLoadedUsersAndTeams);
  game.Advance(1.1);
  TeamMembership::Move("80000001");
  game.Advance(2);
}

// Lets every event run all week. Sets a delay for each one and marks it as switched on, because this makes it most
// expensive to ask whether the event runs.
void StartEveryEvent() {
  namespace Store = CheckEventActivateDeActivate;
  for (const std::filesystem::path file : ContentFiles::List("collections/schedules", ".json")) {
    const std::string event = file.stem().string();
    Store::SetUnlockedAt(event, 1);
    Store::SetTimerType(event, TimerType::Weekly);
    Store::SetStartWeekDay(event, Weekday::Monday);
    Store::SetEndWeekDay(event, Weekday::Sunday);
    Store::SetActivateTime(event, 1);
    Store::SetActivateFirstNextTime(event);
  }
  GrannyMissions::currentDropType = DropItemType::RedColor;
  TeamTresureScoreCollect::IsEventActiveAndUnlocked = true;
}

void JoinEveryEvent() {
  CarRaceController::instance->ActivateCarRace(true);
  DavazuzevIvezaController::instance->ActivateDavazuzevIveza();
  BlastFeverController::instance->ActivateEvent(true);
  SpringSeasonController::instance->ActivateEvent(true);
  StarLeagueController::instance->ActivateKeyLeague();
  TeamTreasureController::Instance->ActivateTeamTreasure();
  TeamTournamentController::instance->ActivateTeamTournament();
  FrozenQuestEvent::Instance->OnFirstInitialize();
  FrozenQuestEvent::Instance->OnCheckForNewMatchMakingData();
  TeamQuestEvent& quest = *TeamQuestEvent::Instance;
  quest.CheckForTeamChange();
  quest.OnChooseQuest(quest.teamQuestData->teamSingleQuestDatas.front());
  DailyTaskDraw::CheckForTodaysTasks();
  DailyTaskDraw::Activate();

  const std::pair<const char*, bool> joined[] = {
      {"the lava quest", FrozenQuestEvent::Record().HasJoined()},
      {"the team quest", quest.DoIHaveAnyActiveTask()},
      {"the daily tasks", !IncreaseDailyTaskProgress::ActiveTasks.empty()},
      {"the harvest", BoosterHarvest::IsEventActive()},
      {"the pass", GlobalVariable::IsSeasonPassOnGoing},
      {"the league", StarLeagueScoreCollect::IsEventActiveAndUnlocked},
      {"the tournament", TeamTournamentScoreCollect::IsEventActiveAndUnlocked}};
  for (const auto& [name, runs] : joined) {
    if (!runs) throw DriverFailure(Concat(name, " does not run"));
  }
}

void StopEveryEvent() {
  for (const std::filesystem::path file : ContentFiles::List("collections/schedules", ".json")) {
    CheckEventActivateDeActivate::SetUnlockedAt(file.stem().string(), std::numeric_limits<int>::max());
  }
  // In a level, the league and the tournament read these flags, and not their schedules.
  StarLeagueScoreCollect::IsEventActiveAndUnlocked = false;
  TeamTournamentScoreCollect::IsEventActiveAndUnlocked = false;
  EventsStarterController::onGameEventTargetRaise.Clear();
  BridgeSignals::OnPieceDestroyed.Clear();
  BridgeSignals::OnBoosterUsed.Clear();
}

// Returns what the level costs with or without events. The player joins all events in both cases. For the cost without
// events, they are stopped again before the first move. So the same moves are made with and without events.
double CostOfLevel(const std::filesystem::path& data, bool withEvents) {
  Game game({.data = data});
  ComeHomeToEvents(game);
  GameSteps::EnterLevel(game, kLevelOfAllEvents);
  StartEveryEvent();
  JoinEveryEvent();
  if (!withEvents) StopEveryEvent();
  const double cost = Cost([&] { AutoPlay::PlayLevel(game); });
  if ((HenryFortune::GetScore() > 0) != withEvents) throw DriverFailure("the events did not count as they were set");
  if (const auto faults = Fault::Take(); !faults.empty()) throw DriverFailure(faults.front());
  return cost;
}

// Runs CostOfLevel in a process of its own, because a process can have only one Game. Returns nothing if the level
// could not be played.
std::optional<double> CostOfLevelInChild(bool withEvents) {
  int ends[2];
  if (pipe(ends) != 0) return std::nullopt;
  const auto data = std::filesystem::temp_directory_path() / Concat("manor-bench-events-", getpid());
  std::filesystem::create_directories(data);
  double cost = 0;
  const pid_t child = fork();
  if (child == 0) {
    try {
      cost = CostOfLevel(data, withEvents);
      _exit(write(ends[1], &cost, sizeof cost) < 0);
    } catch (const DriverFailure& failure) {
      std::fprintf(stderr, "%s\n", failure.what());
      _exit(1);
    }
  }
  close(ends[1]);
  const bool hasAnswered = read(ends[0], &cost, sizeof cost) == ssize_t(sizeof cost);
  close(ends[0]);
  if (child > 0) waitpid(child, nullptr, 0);
  std::filesystem::remove_all(data);
  return hasAnswered ? std::optional(cost) : std::nullopt;
}

}  // namespace

Figures MeasureEvents() {
  Figure figure{.name = "a level with every event, against none", .limit = kMaxCostOfEvents, .unit = "x"};
  double with = std::numeric_limits<double>::max();
  double without = with;
  for (int round = 0; round < kEventRounds; ++round) {
    const std::optional<double> busy = CostOfLevelInChild(true);
    const std::optional<double> bare = CostOfLevelInChild(false);
    if (!busy || !bare) {
      figure.note = "the level could not be played";
      return {figure};
    }
    with = std::min(with, *busy);
    without = std::min(without, *bare);
  }
  figure.value = with / without;
  figure.note = Concat(Rounded(with), " ms against ", Rounded(without), " ms, by the automatic player");
  return {figure};
}
