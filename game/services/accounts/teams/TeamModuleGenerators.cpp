/*
 * Invents players and teams and can write them to the database. Names come first, then players,
 * then teams, because each step draws on the list filled before it. Only the names have a
 * substitute, four random letters. A player joins a team by changes to both records, which refer
 * to each other by id. The upload is a separate last step and sends what the lists hold.
 */
#include <algorithm>

#include "engine/cloud/DocumentClient.h"
#include "engine/cloud/Operator.h"
#include "engine/objects/Strings.h"
#include "engine/time/Clock.h"
#include "engine/time/Random.h"
#include "game/core/cloud/FirebaseDocumentPaths.h"
#include "game/core/services/DebugClass.h"
#include "game/core/services/InternetChecker.h"
#include "game/ports/TeamsPort.h"
#include "game/services/accounts/players/PlayerTexts.h"
#include "game/services/accounts/records/LBUserDetail.h"
#include "game/services/accounts/records/TeamDetail.h"
#include "game/services/accounts/teams/APIHandler.h"
#include "game/services/accounts/teams/TeamModuleScriptable.h"
#include "game/shell/popups/CloudErrors.h"

namespace {

constexpr int kDummyCountries = 5;

std::string AnyDummyCountry() { return TeamModuleScriptable::GetCountryFromIndex(Random::Range(0, kDummyCountries)); }

bool MayKeepDummy(const std::string& id) { return !InternetChecker::IsInternetOff() && !PlayerTexts::IsBlank(id); }

// New ids are compared with the loaded players and teams, so nothing may be invented before these
// are there.
bool AreStoresLoadedElseLog() {
  if (APIHandler::IsLoadedUsersAndTeams()) return true;
  DebugClass::DebugErrorMessage("Please Loaded AllUsers And Teams First!");
  return false;
}

void JoinDummyTeam(LBUserDetail& player, TeamDetail& team) {
  player.TeamID = team.TeamID;
  // Lifts the player to the required level before the level is added to the score. If a team
  // requires 40, a player of level 25 joins with 40 and adds 40.
  player.ReachLevel = std::max(player.ReachLevel, team.RequiredLevel);
  // The count before the increase decides about the comma: the first member gives "1234567", the
  // second makes it "1234567,7654321".
  team.TeamUserIDs += Concat(team.Member++ > 0 ? "," : "", player.ID);
  team.TeamScore += player.ReachLevel;
  team.Help += player.Help;
  team.TeamRequest += player.Request;
}

}  // namespace

std::string TeamModuleScriptable::GetCountryFromIndex(int country) {
  constexpr const char* kCountries[kDummyCountries] = {"India", "Chaina", "USA", "Canada", "Japan"};
  // An index outside the table, such as -1 or 7, gives the first country.
  return kCountries[country > 0 && country < kDummyCountries ? country : 0];
}

std::string TeamModuleScriptable::GetRandomName() const {
  if (!NameList.empty()) return Random::Pick(NameList);
  std::string name;
  for (const char first : {'A', 'a', 'a', 'a'}) name += char(first + Random::Range(0, 26));
  return name;
}

void TeamModuleScriptable::GenerateNameList() {
  if (!NameList.empty()) return;
  const std::string oneLine = Strings::Replace(Strings::Replace(NameTextFile, "\r", " "), "\n", " ");
  for (const std::string& name : Strings::Split(oneLine, ' ')) {
    // Drops names under three bytes, and with them the empty pieces that "\r\n" leaves after both
    // became spaces.
    if (name.size() > 2 && std::ranges::count(NameList, name) == 0) NameList.push_back(name);
  }
}

void TeamModuleScriptable::AddUserIfNotExist(const UserPtr& adduser) {
  if (adduser && MayKeepDummy(adduser->ID) && std::ranges::count(AllUserList, adduser->ID, &LBUserDetail::ID) == 0)
    AllUserList.push_back(adduser);
}

void TeamModuleScriptable::AddTeamIfNotExist(const TeamPtr& addteam) {
  if (!addteam || !MayKeepDummy(addteam->TeamID)) return;
  if (std::ranges::count(AllTeamList, addteam->TeamID, &TeamDetail::TeamID) == 0) AllTeamList.push_back(addteam);
}

void TeamModuleScriptable::TestUsersGenerator() { GenerateDummyUsers(10); }

void TeamModuleScriptable::GenerateDummyUsers(int totaluser) {
  if (!AreStoresLoadedElseLog()) return;
  if (!AllUserList.empty()) return DebugClass::DebugNormalMessage("Already Generated!");
  for (int i = 0; i < totaluser; ++i) {
    const auto user = std::make_shared<LBUserDetail>();
    user->ID = GetUniqueId();
    // Goes round the list: with 3 names, the fourth player gets the first name again.
    user->DisplayName = NameList.empty() ? GetRandomName() : NameList[i % NameList.size()];
    user->AvtarPic = Random::Range(0, int(AvtarSpritePicList.size()) - 1);
    user->AvtarFrame = Random::Range(0, int(AvtarFrameList.size()));
    user->ReachLevel = Random::Range(10, 100);
    user->Country = AnyDummyCountry();
    user->Help = Random::Range(0, 5);
    user->Request = Random::Range(0, 5);
    user->LastUpdateTime = Clock::Utc().Unix();
    AddUserIfNotExist(user);
  }
}

UserPtr TeamModuleScriptable::PickPlayerWithoutTeam() const {
  // Copies only the pointers. Erasing leaves AllUserList as it is, but the player picked is the
  // shared record, so joining a team changes it there too.
  std::vector<UserPtr> free = AllUserList;
  std::erase_if(free, [](const UserPtr& user) { return !user->TeamID.empty(); });
  return free.empty() ? nullptr : Random::Pick(free);
}

TeamPtr TeamModuleScriptable::FoundDummyTeam(LBUserDetail& leader) const {
  const auto team = std::make_shared<TeamDetail>();
  team->TeamID = GetUniqueId();
  team->Leader = leader.ID;
  team->TeamName = "Team" + GetRandomName();
  team->TeamDESC = "Desc" + GetRandomName();
  team->Country = AnyDummyCountry();
  team->TeamIcon = Random::Range(0, int(TeamIconList.size()));
  team->RequiredLevel = leader.ReachLevel;
  // The leader must join before a second player is picked. Having a TeamID by then, the leader
  // can't be picked again.
  JoinDummyTeam(leader, *team);
  const UserPtr second = Random::Chance(0.5f) ? PickPlayerWithoutTeam() : nullptr;
  if (second) JoinDummyTeam(*second, *team);
  return team;
}

void TeamModuleScriptable::GenerateDummyTeams() {
  constexpr int kAttempts = 10;
  constexpr int kLeadersAreAboveLevel = 20;
  if (!AreStoresLoadedElseLog()) return;
  AllTeamList.clear();
  for (int attempt = 0; attempt < kAttempts && AllUserList.size() > 1; ++attempt) {
    const UserPtr leader = PickPlayerWithoutTeam();
    // An attempt can fail, so there may be fewer than ten teams: a leader of level 20 is refused,
    // one of 21 is accepted, and null means that all players have a team.
    if (leader && leader->ReachLevel > kLeadersAreAboveLevel) AddTeamIfNotExist(FoundDummyTeam(*leader));
  }
}

void TeamModuleScriptable::LoadUsersAndTeamsOnServer() {
  if (!DebugClass::IsDebuggablePlatform() || !AreStoresLoadedElseLog()) return;
  for (const UserPtr& user : AllUserList) {
    const DocumentRef record = AsOperator().At(FirebaseDocumentPaths::GetLBUserData(user->ID).Path());
    CloudErrors::LogIfFailed(record.Set(user->ToDictionary()), "an invented player");
  }
  for (const TeamPtr& team : AllTeamList) TeamsPort::Get().AddNewTeamToServer(team);
}
