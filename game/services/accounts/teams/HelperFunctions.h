#pragma once

#include <optional>
#include <vector>

#include "engine/draw/Sprite.h"
#include "game/services/accounts/records/TeamDetail.h"

namespace HelperFunctions {

// Sorts the teams by score, highest first. Levels make no difference.
std::vector<TeamPtr> SortingccordingToReachLevel(std::vector<TeamPtr> unSortedlist);
// Also true if a friend request is open, in either direction.
bool IsFriendWithUser(const std::string& userID);
bool IsSocialFriend(const std::string& userID);
bool IsNearer(int CurrentLevel, int OpponentLevel, int Range);
// Suggests up to `MaxUsers` players to whom the player could send a friend request, without those in `joinedUsers`.
// First takes the best players within 100 levels, then within 200, and so on, and shuffles them. Empty if no more than
// 100 players are loaded. Null until players and teams are loaded.
std::optional<std::vector<std::string>> GetNearerUsers(int reachLevel, int MaxUsers,
                                                       const std::vector<std::string>& joinedUsers);
SpritePtr GetSpriteFromTexcture(TexturePtr texture);
// Returns the fields as one line for the log.
std::string ShowDictionary(const Fields& dict);

}  // namespace HelperFunctions
