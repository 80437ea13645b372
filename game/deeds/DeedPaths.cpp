#include "game/deeds/DeedPaths.h"

#include "engine/objects/Strings.h"
#include "game/deeds/DocumentNames.h"

namespace DeedPaths {
namespace {

using namespace FirebaseDocumentPaths;

std::string Below(std::string_view collection, std::string_view id) {
  return id.empty() || id.find('/') != id.npos || collection.empty() ? "" : Concat(collection, "/", id);
}

std::string Social(std::string_view name, std::string_view id) {
  return Below(Concat(FBLeaderBoard, "/", LeaderBoard, "/", name), id);
}

}  // namespace

std::string Player(std::string_view id) { return Social(LBData, id); }
std::string Team(std::string_view id) { return Social(LBTeam, id); }
std::string TeamChat(std::string_view team) { return Below(Social(LBTeamChat, team), LBTeamChatHistory); }
std::string TeamChat(std::string_view team, std::string_view player) { return Below(TeamChat(team), player); }
std::string TeamOutsiders(std::string_view team) { return Social(LBTeamChat, team); }
std::string WorldChat() { return Concat(GlobalChatRoot, "/", GlobalChatDocumentDataID, "/", GlobalChatMessagesDataID); }
std::string WorldChat(std::string_view player) { return Below(WorldChat(), player); }
std::string Lives(std::string_view player) { return Social(LBLivesData, player); }
std::string Letter(std::string_view id) { return Social(LBInbox, id); }
std::string LetterClaim(std::string_view letter, std::string_view player) {
  return Below(Below(Letter(letter), kClaims), player);
}
std::string Jackpot() { return Below(FBLeaderBoard, SpinRootData); }
std::string Friends(std::string_view player) { return Below(UserGameFriendDataBase, player); }
std::string Friendship(std::string_view id) { return Below(UserGameFriendshipDataBase, id); }
std::string Progress(std::string_view player) { return Below(Below(UserGameProgressData, player), ProgressOfUser); }
std::string Accounts(std::string_view player) { return Below(UniqueIDPlatformRoot, player); }
std::string PlayerNotes(std::string_view player) { return Below("PlayerNotes", player); }
std::string TeamNotes(std::string_view team) { return Below("TeamNotes", team); }

}  // namespace DeedPaths
