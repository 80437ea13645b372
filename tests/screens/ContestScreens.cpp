/*
 * Shows the contests' rankings, side panels, home button and points in a level, and all event
 * casts in a grid. The helpers set the date, let the player arrive, join the contest and store a
 * score. Then either the clock or the contest's start is moved, so that it is running or over.
 * ContestRanking, ContestBesideLevel and LeagueRanking return the function that SCREEN registers,
 * so one line describes one state.
 */
#include "engine/files/ContentFiles.h"
#include "engine/objects/GameObject.h"
#include "game/liveops/contests/league/StarLeagueController.h"
#include "game/liveops/contests/scores/CommonEventController.h"
#include "game/liveops/framework/schedule/CheckEventActivateDeActivate.h"
#include "game/shell/popups/PopupManager.h"
#include "tests/driver/EventPlay.h"
#include "tests/driver/LevelRoad.h"
#include "tools/driver/Screens.h"

namespace {

using Contest = CommonEventController::EventType;

// A day of March 2027. The 1st is a Monday.
DateTime ContestDay(int day, int hour = 12) { return {2027, 3, day, hour, 0, 0, DateTime::Kind::Utc}; }

void ArriveAtContest(Game& game, const std::string& eventName, int day) {
  GameSteps::PrepareStore();
  game.Prefs().Set("Level", 60);
  EventPlay::Arrive(game, eventName, ContestDay(day));
  // Arriving may open popups, which would lie over the screen to be shown. The half second lets
  // them go.
  for (GamePopup* const popup : PopupManager::Instance->OpenPopups()) popup->Close();
  game.Advance(0.5);
}

// Joins the contest and gives the player `points`. If `isOver`, the contest began a week ago. Otherwise it is now in
// its second day.
CommonEventController& PlayContest(Game& game, Contest type, int points, bool isOver) {
  const bool isSpring = type == Contest::SpringSession;
  // The spring contest starts on Thursday the 4th and the other one on Monday the 1st.
  const int day = isSpring ? 4 : 1;
  ArriveAtContest(game, isSpring ? "SpringSeasonEvent" : "BlastFeverEvent", day);
  CommonEventController& contest = CommonEventController::Of(type);
  contest.ActivateEvent(true);
  CheckEventActivateDeActivate::SetIsOpenOnce(contest.EventNameKey);
  // The score is stored after joining and before UpdateEventUsers, which comes last so that it
  // works with the final score and dates.
  game.Prefs().Set(contest.EventScoreKey, points);
  if (isOver) {
    // Only the start moves, and the clock stays. For the spring contest March 4 becomes February
    // 25, so the contest began seven days before the current time.
    contest._EventClass->StartDate = ContestDay(day).AddDays(-7).Ticks();
  } else {
    // Here the clock moves instead: a contest from March 4 is seen on March 5 at 13:00.
    game.SetUtc(ContestDay(day + 1, 13));
  }
  contest.UpdateEventUsers();
  return contest;
}

auto ContestRanking(Contest type, int points, bool isOver = false) {
  // Captures by value, because the function runs after ContestRanking has returned and its
  // parameters are gone.
  return [=](Game& game) { game.Open(PlayContest(game, type, points, isOver).MainPopupName()); };
}

auto ContestBesideLevel(Contest type, int points, bool isOver = false) {
  return [=](Game& game) {
    CommonEventController& contest = PlayContest(game, type, points, isOver);
    // Zero points stand for a player at the start, so the data is cleared after PlayContest has
    // joined the contest.
    if (points == 0) contest.ClearDataKey();
    LevelRoad::OpenDoor(game);
  };
}

auto LeagueRanking(int stars, bool isOver = false) {
  return [=](Game& game) {
    ArriveAtContest(game, "StarLeagueEvent", 4);
    StarLeagueController::instance->ActivateKeyLeague();
    game.Prefs().Set("StarLeagueScore", stars);
    // The league is entered on March 4 at noon. It is seen on the 5th at 15:00 while it runs, and
    // on the 7th at noon when it is over.
    game.SetUtc(isOver ? ContestDay(7) : ContestDay(5, 15));
    // Lets the game run for just over a minute at the new date before the ranking opens.
    game.Advance(61);
    game.Open("StarLeaguePlayAreaPopup");
  };
}

}  // namespace

SCREEN("SpringSeasonPlayAreaPopUp", ContestRanking(Contest::SpringSession, 0));
SCREEN("SpringSeasonPlayAreaPopUp/won", ContestRanking(Contest::SpringSession, 184, true));
SCREEN("SpringSeasonPlayAreaPopUp/lost", ContestRanking(Contest::SpringSession, 2, true));
SCREEN("SpringSeasonLevelSidePanel/start", ContestBesideLevel(Contest::SpringSession, 0));
SCREEN("SpringSeasonLevelSidePanel/won", ContestBesideLevel(Contest::SpringSession, 184, true));

SCREEN("BlastFeverPlayAreaPopup", ContestRanking(Contest::BlastFever, 15));
SCREEN("BlastFeverPlayAreaPopup/won", ContestRanking(Contest::BlastFever, 112, true));
SCREEN("BlastFeverPlayAreaPopup/lost", ContestRanking(Contest::BlastFever, 0, true));
SCREEN("BlastFeverLevelSidePanel/group", ContestBesideLevel(Contest::BlastFever, 15));

SCREEN("SpringSeasonButton/home", [](Game& game) {
  PlayContest(game, Contest::SpringSession, 184, false);
  EventPlay::WinLevel(game);
});

// The 23 points from this level come on top of the stored 184. Here the moves run out, so they are
// about to be lost; the next screen wins the level with the same points.
SCREEN("SpringSeasonPoints/at-stake", [](Game& game) {
  PlayContest(game, Contest::SpringSession, 184, false);
  game.Prefs().Set("Level", 63);
  EventPlay::EnterLevel(game);
  InGameEventsHandler::Instance->IncreaseSpringSeasonScore(23);
  LevelRoad::RunOutOfMoves(game);
  game.Tap("OutOfMovePopUp/close");
});

SCREEN("SpringSeasonPoints/won", [](Game& game) {
  PlayContest(game, Contest::SpringSession, 184, false);
  game.Prefs().Set("Level", 63);
  EventPlay::EnterLevel(game);
  InGameEventsHandler::Instance->IncreaseSpringSeasonScore(23);
  LevelRoad::Win(game);
});

SCREEN("StarLeaguePlayAreaPopup", LeagueRanking(24));
SCREEN("StarLeaguePlayAreaPopup/won", LeagueRanking(42, true));
SCREEN("StarLeaguePlayAreaPopup/lost", LeagueRanking(3, true));

SCREEN("EventCasts/all", [](Game& game) {
  constexpr int kInARow = 6;
  game.Open("PopupStage");
  // The casts are placed in the popup manager's container, so the manager has to exist before the
  // loop.
  game.Until("popups can open", [] { return bool(PopupManager::Instance); });
  int index = 0;
  for (const std::filesystem::path file : ContentFiles::List("templates/events/cast", ".json")) {
    GameObject& cast =
        *GameObject::Spawn(Concat("events/cast/", file.stem().string()), PopupManager::Instance->DefaultContainer());
    const int row = index / kInARow;
    // Fills rows of six from the top left, centred around x = 0. Index 7 is column 1 in row 1,
    // which gives x = 316 * -1.5 = -474 and y = 0. Rows 0 to 2 lie at 350, 0 and -350, and a
    // fourth would lie lower still.
    cast.SetLocalPosition(Vec3(316 * (index % kInARow - 2.5f), 350 * (1 - row), 0));
    cast.SetLocalScale(0.44f);
    ++index;
  }
});
