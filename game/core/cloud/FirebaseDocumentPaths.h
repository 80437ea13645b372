#pragma once

#include <string_view>

#include "engine/cloud/DocumentRef.h"

// The one place that spells the tree of the social data and the service documents. A reference is none before the
// cloud has started, and for an id that is empty, holds "/" or is "." or "..": ids come from other players too.
namespace FirebaseDocumentPaths {

inline constexpr char FBLeaderBoard[] = "FBLeaderBoardNew";
inline constexpr char LeaderBoard[] = "LeaderBoard";
inline constexpr char LBData[] = "LBData";
inline constexpr char LBTeam[] = "LBTeam";
inline constexpr char LBTeamChat[] = "LBChat";
inline constexpr char LBTeamChatHistory[] = "Messages";
inline constexpr char LBLivesData[] = "LBLivesData";
inline constexpr char SpinRootData[] = "SpinRootData";
inline constexpr char LBInbox[] = "Inbox";
inline constexpr char BundleRoot[] = "AssetBundle";
inline constexpr char MapBundleDoc[] = "MapBundle";
inline constexpr char LevelBundleDoc[] = "LevelBundle";
inline constexpr char GlobalChatRoot[] = "GlobalChatDataBase";
inline constexpr char GlobalChatDocumentDataID[] = "GlobalChatDocumentData";
inline constexpr char GlobalChatMessagesDataID[] = "GlobalChatMessagesData";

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
