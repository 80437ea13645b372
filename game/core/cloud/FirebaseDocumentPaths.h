#pragma once

#include <string_view>

#include "engine/cloud/DocumentRef.h"
#include "game/deeds/DocumentNames.h"

// References into the tree of the social data and the service documents. One is none before the
// cloud has started, and for an id that is empty, holds "/" or is "." or "..": ids come from other players too.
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
