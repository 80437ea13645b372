/*
 * Sorts teams, tells who is already connected to the player, and suggests players of a similar
 * level. The suggestions build on the other checks: they need loaded players and teams, and leave
 * out friends and open requests. Two more functions prepare a sprite and a text for the log.
 */
#include "game/services/accounts/teams/HelperFunctions.h"

#include "engine/objects/Strings.h"
#include "engine/time/Random.h"
#include "game/ports/FriendsPort.h"
#include "game/services/accounts/players/AllUsers.h"
#include "game/services/accounts/players/CurrentUser.h"
#include "game/services/accounts/signin/facebookLoginScript.h"
#include "game/services/accounts/teams/APIHandler.h"
#include "game/services/accounts/teams/AllTeams.h"

namespace {

constexpr int kLevelWindowStep = 100;

}  // namespace

std::vector<TeamPtr> HelperFunctions::SortingccordingToReachLevel(std::vector<TeamPtr> unSortedlist) {
  std::ranges::stable_sort(unSortedlist, AllTeams::IsAhead);
  return unSortedlist;
}

bool HelperFunctions::IsFriendWithUser(const std::string& userID) {
  const FriendsPort& friends = FriendsPort::Get();
  return friends.IsFriend(userID) || friends.HasRequestTo(userID) || friends.HasRequestFrom(userID) ||
         IsSocialFriend(userID);
}

bool HelperFunctions::IsSocialFriend(const std::string& userID) {
  return facebookLoginScript::Instance && facebookLoginScript::Instance->IsFbFriend(userID);
}

bool HelperFunctions::IsNearer(int CurrentLevel, int OpponentLevel, int Range) {
  // The range itself is excluded: with a Range of 100, level 150 is near 51 but not near 50. Equal
  // levels match even if Range is 0. The subtraction uses 64 bits, so extreme levels can't
  // overflow.
  return CurrentLevel == OpponentLevel || std::abs(int64_t(CurrentLevel) - OpponentLevel) < Range;
}

std::optional<std::vector<std::string>> HelperFunctions::GetNearerUsers(int reachLevel, int MaxUsers,
                                                                        const std::vector<std::string>& joinedUsers) {
  if (!APIHandler::IsLoadedUsersAndTeams()) return std::nullopt;
  std::vector<std::string> ids;
  const auto isStranger = [&](const std::string& id) {
    return id != CurrentUser::User()->ID && std::ranges::count(ids, id) == 0 &&
           std::ranges::count(joinedUsers, id) == 0 && !IsFriendWithUser(id);
  };
  // The number of loaded players limits the window: with 250 players it takes the values 100 and
  // 200. A wider window meets the nearer players again, and isStranger skips those already taken.
  for (int window = kLevelWindowStep; window < int(AllUsers::Users().size()); window += kLevelWindowStep) {
    for (const auto& [id, user] : AllUsers::Users()) {
      if (int(ids.size()) >= MaxUsers) break;
      if (IsNearer(reachLevel, user->ReachLevel, window) && isStranger(id)) ids.push_back(id);
    }
  }
  Random::Shuffle(ids);
  return ids;
}

SpritePtr HelperFunctions::GetSpriteFromTexcture(TexturePtr texture) {
  // Works on a copy, so the new pivot doesn't change the sprite that Sprite::Of returned.
  const auto sprite = std::make_shared<Sprite>(*Sprite::Of(std::move(texture)));
  sprite->pivot = {};
  return sprite;
}

std::string HelperFunctions::ShowDictionary(const Fields& dict) {
  std::string text = "{ ";
  for (const auto& [key, value] : dict) text += Concat(" { <color=yellow>", key, " : ", value.Text(), "</color> }, ");
  return text + " }";
}
