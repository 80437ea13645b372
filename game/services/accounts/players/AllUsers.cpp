#include "game/services/accounts/players/AllUsers.h"

#include <optional>

#include "engine/objects/PerApp.h"
#include "game/core/helpers/GameUtilities.h"
#include "game/core/services/InternetChecker.h"
#include "game/services/accounts/players/Presence.h"
#include "game/services/accounts/teams/APIHandler.h"

namespace {

struct KnownUsers {
  std::optional<AllUsers::UserMap> AllUsersDictionary;
  bool loaded = false;
  bool needToRearrange = false;
};

PerApp<KnownUsers> knownUsers;

std::vector<UserPtr> FirstUsers(size_t most, const std::optional<std::string>& country) {
  std::vector<UserPtr> users;
  for (const auto& [id, user] : AllUsers::Users()) {
    if (users.size() < most && (!country || user->Country == *country)) users.push_back(user);
  }
  return users;
}

}  // namespace

bool AllUsers::IsInitialized() { return knownUsers->AllUsersDictionary.has_value(); }

void AllUsers::Initialize() { knownUsers->AllUsersDictionary.emplace(); }

AllUsers::UserMap& AllUsers::Users() {
  if (!IsInitialized()) Initialize();
  return *knownUsers->AllUsersDictionary;
}

void AllUsers::SetUsers(UserMap users) {
  if (!InternetChecker::IsInternetOff()) Users() = std::move(users);
}

void AllUsers::AddOrUpdateUserToAllUser(const UserPtr& user) {
  user->ReadAt = GameUtilities::Now().Ticks();
  Users()[user->ID] = user;
}

UserPtr AllUsers::GetUserDetail(std::string_view ID) {
  const UserPtr* const user = IsInitialized() && !ID.empty() ? Users().Find(ID) : nullptr;
  return user ? *user : nullptr;
}

std::vector<UserPtr> AllUsers::GetGlobalUsersList() { return FirstUsers(APIHandler::GlobalLeaderBoardUsersCount, {}); }

std::vector<UserPtr> AllUsers::GetLocalUsersList() {
  return FirstUsers(APIHandler::LocalLeaderBoardUsersCount, GameUtilities::GetCurrentCountry());
}

bool AllUsers::IsAhead(const UserPtr& one, const UserPtr& other) { return one->ReachLevel > other->ReachLevel; }

void AllUsers::SortList() {
  UserMap sorted = Users();
  std::ranges::stable_sort(sorted, IsAhead, [](const auto& row) { return row.second; });
  SetUsers(std::move(sorted));
}

bool AllUsers::IsUserOnline(std::string_view userId) {
  const UserPtr user = GetUserDetail(userId);
  return user && Presence::IsOnline(*user);
}

bool& AllUsers::isUsersLoaded() { return knownUsers->loaded; }

bool& AllUsers::IsUsersNeedToRearrange() { return knownUsers->needToRearrange; }
