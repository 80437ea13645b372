#pragma once

#include <optional>
#include <vector>

#include "engine/draw/Sprite.h"
#include "game/services/accounts/records/TeamDetail.h"

namespace HelperFunctions {

// By score, highest first.
std::vector<TeamPtr> SortingccordingToReachLevel(std::vector<TeamPtr> unSortedlist);
// A request that is still open, either way, counts too.
bool IsFriendWithUser(const std::string& userID);
bool IsSocialFriend(const std::string& userID);
bool IsNearer(int CurrentLevel, int OpponentLevel, int Range);
// Strangers within a hundred levels, the best first, and only then those further off; shuffled. None until players and
// teams are loaded.
std::optional<std::vector<std::string>> GetNearerUsers(int reachLevel, int MaxUsers,
                                                       const std::vector<std::string>& joinedUsers);
SpritePtr GetSpriteFromTexcture(TexturePtr texture);
// For the log.
std::string ShowDictionary(const Fields& dict);

}  // namespace HelperFunctions
