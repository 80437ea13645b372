#include "tests/driver/TeamQuestPlay.h"

#include "engine/cloud/FakeCloud.h"
#include "engine/cloud/FieldJson.h"
#include "engine/json/Json.h"
#include "game/liveops/teamevents/quest/TeamQuestController.h"
#include "game/services/accounts/records/TeamDetail.h"
#include "game/services/accounts/teams/APIHandler.h"
#include "game/shell/popups/PopupManager.h"
#include "tests/driver/EventPlay.h"

namespace {

constexpr const char* kQuestMates[] = {"Annabel", "Benedikt", "Cleo", "Dario", "Elif", "Femi", "Greta", "Hiro", "Ines"};

void PlantForQuest(Game& game, std::string_view path, const Fields& fields) {
  const std::string text = FieldJson::Write(fields).ToText();
  game.Cloud().SeedText(Concat("{\"FBLeaderBoardNew/LeaderBoard/", path, "\":", text, "}"));
}

void SignInForQuest(Game& game, const std::string& player) {
  GameSteps::PrepareStore();
  if (game.Prefs().GetInt("Level") < 60) game.Prefs().Set("Level", 60);
  game.Prefs().Set("IsLoggedInWithGoogle", 1);
  for (const char* const key : {"Login_UserID", "UserUniqueIDForDataSave"}) game.Prefs().Set(key, player);
}

void LoadPlayersAndTeams(Game& game) {
  APIHandler::THIS->LoadUsersAndTeamsIfNotLoaded_Call();
  game.Until("players and teams are loaded", APIHandler::IsLoadedUsersAndTeams, 20);
  game.Advance(1.5);
}

}  // namespace

DateTime TeamQuestPlay::Day(int day, int hour) { return {2027, 3, day, hour, 0, 0, DateTime::Kind::Utc}; }

std::string TeamQuestPlay::Record(const std::vector<int>& done, int active, int startDay, const std::string& team) {
  TeamQuestPlayerPrefs record{.EventStartDate = Day(1, 0).AddDays(startDay - 1).Ticks(), .currentTeamID = team};
  for (const int quest : done) record.AddDoneTask(Concat("TeamQuest_", quest));
  if (active > 0) record.myActiveTask = Concat("TeamQuest_", active);
  return Json::Write(record);
}

void TeamQuestPlay::PlantTeam(Game& game, const std::vector<std::string>& mates) {
  std::vector<std::string> ids;
  const auto plant = [&](const std::string& id, const char* name, const std::string& record) {
    const int look = int(ids.size()) + 1;
    LBUserDetail player(id, name, "", false, "Peru", 60, 1, kTeam, look, 0, 0, 0, true);
    player.TeamQuestPrefsDatastring = record;
    PlantForQuest(game, "LBData/" + id, player.ToDictionary());
    ids.push_back(id);
  };
  plant("57", "Poppy", "");
  for (size_t i = 0; i < mates.size(); ++i) plant(Concat(61 + i), kQuestMates[i], mates[i]);

  TeamDetail team;
  team.TeamID = kTeam;
  team.TeamName = "Sugar Lions";
  team.TeamIcon = 3;
  team.Leader = ids.back();
  team.Member = int(ids.size());
  team.TeamUserIDs = Strings::Join(ids, ",");
  PlantForQuest(game, Concat("LBTeam/", kTeam), team.ToDictionary());
}

void TeamQuestPlay::ComeHome(Game& game, int day, const std::string& player) {
  SignInForQuest(game, player);
  EventPlay::Arrive(game, "TeamQuestEvent", Day(day));
  for (GamePopup* const popup : PopupManager::Instance->OpenPopups()) popup->Close();
}

void TeamQuestPlay::Arrive(Game& game, int day, const std::string& player) {
  ComeHome(game, day, player);
  LoadPlayersAndTeams(game);
}

void TeamQuestPlay::ArriveBeforeItsTurn(Game& game, int day) {
  SignInForQuest(game, "57");
  game.SetUtc(Day(day));
  GameSteps::GoHome(game);
  LoadPlayersAndTeams(game);
}

void TeamQuestPlay::OpenBoard(Game& game) {
  TeamQuestController::MarkPanelShown();
  game.Advance(1);
  game.Tap("teamQuestButton/face");
  game.UntilPopup("TeamQuestMainPopUp");
  game.Advance(1);
}
