/*
 * Registers screens of two team events, a tournament and a treasure hunt. TournamentStandings and
 * TreasureHunt each build a function that arrives on a day of the event, activates it, stores the
 * points and leaves the rest to ShowTeamEvent. That one can move the clock past the event before
 * it opens the popup, which separates the won and lost screens from the running ones.
 */
#include "game/liveops/teamevents/tournament/TeamTournamentController.h"
#include "game/liveops/teamevents/treasure/TeamTreasureController.h"
#include "tests/driver/TeamEventPlay.h"
#include "tools/driver/Screens.h"

namespace {

// A day of March 2027. The 1st is a Monday.
DateTime TeamEventDay(int day) { return {2027, 3, day, 12, 0, 0, DateTime::Kind::Utc}; }

void ShowTeamEvent(Game& game, const std::string& popup, bool isOver, int dayAfter) {
  // The clock moves only after the event was activated and scored. The tournament goes from Friday
  // the 5th to Monday the 8th, the treasure hunt from the 1st to the 4th.
  if (isOver) game.SetUtc(TeamEventDay(dayAfter));
  game.Open(popup);
  game.Advance(2);
}

auto TournamentStandings(int points, bool isOver = false, bool showsMembers = false) {
  // Captures by value, because the function runs after TournamentStandings has returned.
  return [=](Game& game) {
    TeamEventPlay::Arrive(game, "TeamTournamentEvent", TeamEventDay(5));
    TeamTournamentController::instance->ActivateTeamTournament();
    game.Prefs().Set("TeamTournamentScore", points);
    ShowTeamEvent(game, "TeamTournamentMainPopUp", isOver, 8);
    if (showsMembers) game.Tap("membersTab");
  };
}

auto TreasureHunt(int points, int openChests, bool isOver = false) {
  return [=](Game& game) {
    TeamEventPlay::Arrive(game, "TeamTreasureEvent", TeamEventDay(1));
    TeamTreasureController& treasure = *TeamTreasureController::Instance;
    treasure.ActivateTeamTreasure();
    game.Prefs().Set("TeamTreasureScore", points);
    // Claims chests from number 0 on: with openChests at 2 these are chests 0 and 1. The points
    // must be stored before.
    for (int chest = 0; chest < openChests; ++chest) treasure.OnClaimed(chest);
    ShowTeamEvent(game, "TeamTreasureMainPopUp", isOver, 4);
  };
}

void TeamEventWithoutTeam(Game& game) {
  TeamEventPlay::Arrive(game, "TeamTournamentEvent", TeamEventDay(5), "");
  // Takes the player's way through the button on the main screen instead of opening the popup by
  // name.
  game.Tap("tournamentButton/face");
  game.UntilPopup("TeamTournamentInfoPopUp");
}

}  // namespace

SCREEN("TeamTournamentInfoPopUp/no-team", TeamEventWithoutTeam);
SCREEN("TeamTournamentMainPopUp", TournamentStandings(14));
SCREEN("TeamTournamentMainPopUp/members", TournamentStandings(16, false, true));
SCREEN("TeamTournamentMainPopUp/won", TournamentStandings(31, true));
SCREEN("TeamTournamentMainPopUp/lost", TournamentStandings(4, true));

SCREEN("TeamTreasureMainPopUp", TreasureHunt(12, 1));
SCREEN("TeamTreasureMainPopUp/all-open", TreasureHunt(31, 3));
SCREEN("TeamTreasureMainPopUp/won", TreasureHunt(31, 2, true));
SCREEN("TeamTreasureMainPopUp/lost", TreasureHunt(12, 2, true));
