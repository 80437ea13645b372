#pragma once

#include "game/deeds/DocumentNames.h"

// The names in the cloud save. Never change them: they are in the data of all players.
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

// Prefixes of field names. Usually a key of the local store follows; after AreaMarker it is the area's number.
inline constexpr char AreaMarker[] = "MapArea_";
inline constexpr char ChoiceMarker[] = "ScrollData_";
inline constexpr char UnlocksMarker[] = "MainTaskUnlocks_";
inline constexpr char OtherStringMarker[] = "GameOtherStringDataPrefix";
inline constexpr char OtherIntMarker[] = "GameOtherIntDataPrefix";
// The name of a live event follows.
inline constexpr char EventMarker[] = "GameOtherStringDataPrefixLiveEvent_";
inline constexpr char OwedScenesField[] = "GameOtherStringDataPrefixScenesToWatch";
// Old payment notes, in a short form.
inline constexpr char OlderPaymentsField[] = "GameOtherStringDataPrefixGivenBefore";

// The area's number follows.
inline constexpr char AreaKey[] = "Map1_Area_";
inline constexpr char FreeCoinsTimerKey[] = "FreeReward_FreeCoins";
// "<team>:<time of the newest chat message that the player has seen>", in seconds.
inline constexpr char SeenTeamChatKey[] = "TeamChatSeen";
inline constexpr char SeenLettersKey[] = "LettersSeen";
inline constexpr int MostAreas = 499;
inline constexpr int MostEpisodes = 4999;

// Fields that only the sync itself uses. They are not part of the player's progress.
inline constexpr char TalliesField[] = "Purses";
inline constexpr char TalliesOfSavingsField[] = "PursesOfSavings";
inline constexpr char SavesField[] = "Saves";
// In the document "GameOtherStringData". Tells which device is selling a product right now that a player can buy only
// once; see PurchaseLock.
inline constexpr char PurchaseLocksField[] = "Till";
inline constexpr std::string_view BookkeepingFields[] = {TalliesField, TalliesOfSavingsField, SavesField,
                                                         PurchaseLocksField};
inline constexpr char TreasurePhaseKey[] = "ChefEndlessTreasureEventStatus";
inline constexpr char TreasurePhaseEndKey[] = "ChefEndlessTreasureEventTimerKey";

}  // namespace ProgressDocuments
