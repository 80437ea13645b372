#pragma once

#include "game/deeds/DocumentNames.h"

// The names in the cloud copy. Players' copies hold these texts: they never change.
namespace ProgressDocuments {

inline constexpr auto& Root = FirebaseDocumentPaths::UserGameProgressData;
inline constexpr auto& Data = FirebaseDocumentPaths::ProgressOfUser;

inline constexpr char GameModelData[] = "GameModelData";
inline constexpr char GlobalData[] = "GlobalData";
inline constexpr char MapData[] = "MapData";
inline constexpr char GameChoiceScrollData[] = "GameChoiceScrollData";
inline constexpr char GameMainTaskUnlocksData[] = "GameMainTaskUnlocksData";
inline constexpr char GameOtherStringData[] = "GameOtherStringData";
inline constexpr char GameOtherIntData[] = "GameOtherIntData";

// What stands before a key of the store in a field's name.
inline constexpr char AreaMarker[] = "MapArea_";
inline constexpr char ChoiceMarker[] = "ScrollData_";
inline constexpr char UnlocksMarker[] = "MainTaskUnlocks_";
inline constexpr char OtherStringMarker[] = "GameOtherStringDataPrefix";
inline constexpr char OtherIntMarker[] = "GameOtherIntDataPrefix";
// Followed by a live event's name.
inline constexpr char EventMarker[] = "GameOtherStringDataPrefixLiveEvent_";
// The story's scenes that are still to be watched.
inline constexpr char OwedScenesField[] = "GameOtherStringDataPrefixScenesToWatch";
// What remains of older payments.
inline constexpr char OlderPaymentsField[] = "GameOtherStringDataPrefixGivenBefore";

// Followed by the area's number.
inline constexpr char AreaKey[] = "Map1_Area_";
inline constexpr char FreeCoinsTimerKey[] = "FreeReward_FreeCoins";
// "<team>:<second of the newest message in its chat that the player has seen>".
inline constexpr char SeenTeamChatKey[] = "TeamChatSeen";
inline constexpr char SeenLettersKey[] = "LettersSeen";
inline constexpr int MostAreas = 499;
inline constexpr int MostEpisodes = 4999;

// How the devices count the balances, and which saves a document rests on: no part of what the player has done.
inline constexpr char TalliesField[] = "Purses";
inline constexpr char TalliesOfSavingsField[] = "PursesOfSavings";
inline constexpr char SavesField[] = "Saves";
// In "GameOtherStringData": who is about to pay for what is sold once.
inline constexpr char TillField[] = "Till";
inline constexpr std::string_view BookkeepingFields[] = {TalliesField, TalliesOfSavingsField, SavesField, TillField};
inline constexpr char TreasurePhaseKey[] = "ChefEndlessTreasureEventStatus";
inline constexpr char TreasurePhaseEndKey[] = "ChefEndlessTreasureEventTimerKey";

}  // namespace ProgressDocuments
