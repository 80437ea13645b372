#pragma once

#include <string_view>

#include "engine/cloud/DocumentRef.h"
#include "game/deeds/DocumentNames.h"

// Returns references to the documents that players share, and to those that describe downloads. A reference is empty
// until the cloud has started. It is also empty if an id is "", "." or "..", or contains "/", because ids can come from
// other players.
namespace FirebaseDocumentPaths {

DocumentRef GetLBLeaderBoardDocument();
CollectionRef GetLBDataPath();
DocumentRef GetLBUserData(std::string_view userID);
CollectionRef GetLBTeamPath();
DocumentRef GetLBTeamData(std::string_view teamID);
CollectionRef GetLBTeamChatPath();
DocumentRef GetLBTeamChatHistoryRoot(std::string_view teamID);
CollectionRef GetLBTeamChatHistory(std::string_view teamID);
DocumentRef GetChatUserDoc(std::string_view teamID, std::string_view userID);
DocumentRef GetLBLifeUserData(std::string_view userID);
CollectionRef GetInboxCollection();
DocumentRef GetInboxDocument(std::string_view messageID);
DocumentRef GetSpinJackpotUserRoot();
CollectionRef GetGlobalChatCollection();
DocumentRef GetGlobalChatUserDoc(std::string_view chatUserID);
DocumentRef GetMapBundleDataPath();
DocumentRef GetLevelBundleDataPath();

}  // namespace FirebaseDocumentPaths
