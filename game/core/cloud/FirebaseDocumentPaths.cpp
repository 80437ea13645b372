/*
 * Builds each path from alternating collections and documents, starting from the names in
 * DocumentNames.h. The longer paths extend the shorter ones, so a change to one function moves
 * everything below it. Nothing is read or written here.
 */
#include "game/core/cloud/FirebaseDocumentPaths.h"

#include "engine/cloud/Documents.h"
#include "game/core/cloud/FirebaseInit.h"

namespace FirebaseDocumentPaths {

namespace {

CollectionRef Top(std::string_view name) {
  // The empty collection stands in until the cloud has started, and what is built on it is empty
  // as well.
  return FirebaseInit::IsInitSuccess() ? Documents::In(name) : CollectionRef();
}

// The shared collections for players, teams, chats, lives and messages all hang below the one
// LeaderBoard document.
CollectionRef Social(std::string_view name) { return Top(FBLeaderBoard).At(LeaderBoard).In(name); }

}  // namespace

DocumentRef GetLBLeaderBoardDocument() { return Documents::In(FBLeaderBoard).At(LeaderBoard); }

CollectionRef GetLBDataPath() { return Social(LBData); }

DocumentRef GetLBUserData(std::string_view userID) { return GetLBDataPath().At(userID); }

CollectionRef GetLBTeamPath() { return Social(LBTeam); }

DocumentRef GetLBTeamData(std::string_view teamID) { return GetLBTeamPath().At(teamID); }

CollectionRef GetLBTeamChatPath() { return Social(LBTeamChat); }

DocumentRef GetLBTeamChatHistoryRoot(std::string_view teamID) { return GetLBTeamChatPath().At(teamID); }

CollectionRef GetLBTeamChatHistory(std::string_view teamID) {
  // Each team has its own document, and its history is a collection inside that, so teams don't
  // mix.
  return GetLBTeamChatHistoryRoot(teamID).In(LBTeamChatHistory);
}

DocumentRef GetChatUserDoc(std::string_view teamID, std::string_view userID) {
  // The key is the user's id, so a user has one document in each team's history.
  return GetLBTeamChatHistory(teamID).At(userID);
}

DocumentRef GetLBLifeUserData(std::string_view userID) { return Social(LBLivesData).At(userID); }

CollectionRef GetInboxCollection() { return Social(LBInbox); }

DocumentRef GetInboxDocument(std::string_view messageID) { return GetInboxCollection().At(messageID); }

// Lies beside the LeaderBoard document, not below it, so Social doesn't fit here.
DocumentRef GetSpinJackpotUserRoot() { return Top(FBLeaderBoard).At(SpinRootData); }

CollectionRef GetGlobalChatCollection() {
  // A collection can't lie directly in another, so a fixed document stands between the two.
  return Top(GlobalChatRoot).At(GlobalChatDocumentDataID).In(GlobalChatMessagesDataID);
}

DocumentRef GetGlobalChatUserDoc(std::string_view chatUserID) { return GetGlobalChatCollection().At(chatUserID); }

DocumentRef GetMapBundleDataPath() { return Top(BundleRoot).At(MapBundleDoc); }

DocumentRef GetLevelBundleDataPath() { return Top(BundleRoot).At(LevelBundleDoc); }

}  // namespace FirebaseDocumentPaths
