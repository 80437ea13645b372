#pragma once

// The names from which the paths of documents are built. Use these constants instead of writing the names again.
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
inline constexpr char UserGameFriendDataBase[] = "UserGameFriendDataBase";
inline constexpr char UserGameFriendshipDataBase[] = "UserGameFriendshipDataBase";
inline constexpr char UserGameProgressData[] = "UserGameProgressData";
inline constexpr char ProgressOfUser[] = "Data";
inline constexpr char UniqueIDPlatformRoot[] = "UniqueIDPlatformRoot";

}  // namespace FirebaseDocumentPaths
