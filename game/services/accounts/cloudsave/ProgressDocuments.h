#pragma once

#include <array>
#include <string>
#include <string_view>
#include <utility>
#include <vector>

#include "game/core/items/BoosterKinds.h"
#include "game/core/store/DBKeys.h"

// The names in the cloud copy. Players' copies hold these texts: they never change.
namespace ProgressDocuments {

inline constexpr char Root[] = "UserGameProgressData";
inline constexpr char Data[] = "Data";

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
// Followed by a live event's name. It begins with the marker of the texts, so that older games take it for one.
inline constexpr char EventMarker[] = "GameOtherStringDataPrefixLiveEvent_";
// The story's scenes that are still to be watched. Older games take it for a text like the others.
inline constexpr char OwedScenesField[] = "GameOtherStringDataPrefixScenesToWatch";

// Followed by the area's number.
inline constexpr char AreaKey[] = "Map1_Area_";
inline constexpr char SpinnerTimerKey[] = "SpinnerTimer";
inline constexpr char GiftTimerKey[] = "GiftOfDayRewardTimer";
inline constexpr char FreeCoinsTimerKey[] = "FreeReward_FreeCoins";
// The days of the calendar whose gift was let go.
inline constexpr char MissedDaysKey[] = "DailyRewardMissedDays";
// Each holds the moment from which the next one is free.
inline constexpr const char* WaitKeys[] = {SpinnerTimerKey, GiftTimerKey, FreeCoinsTimerKey,
                                           DBKeys::lastWelcomeBackRewardDate};
// The rewards for allowing reminders and for the latest update, and the tray game's lessons, which each player gets
// once; the larger number holds.
inline constexpr const char* GivenOnceKeys[] = {
    "GetNotificationRewardKey", DBKeys::lastUpdateVersion, "tut_1", "tut_2", "tut_3", "tut_4"};
inline constexpr char AchievementsKey[] = "AchievementDataKey";
// What the player has been told of once, or has answered: achievements that wait for him, new tasks, the question for
// stars.
inline constexpr const char* ToldKeys[] = {"AlreadyAchievedStringsKey", "IntroducedQuests", "InAppRatingIsDone"};
// "<team>:<second of the newest message in its chat that the player has seen>".
inline constexpr char SeenTeamChatKey[] = "TeamChatSeen";
// A bit for each starter offer that was bought.
inline constexpr char BoughtStarterPacksKey[] = "BoughtStarterPacks";
// What the player calls his pets.
inline constexpr const char* PetNameKeys[] = {DBKeys::CatName, "DogName"};
inline constexpr int MostAreas = 499;
inline constexpr int MostEpisodes = 4999;

// With the story's position they are "GlobalData". Each has a counter of what was spent offline.
inline constexpr auto ResourceKeys = [] {
  std::array<const char*, 3 + std::size(BoosterKinds::kAll)> keys{DBKeys::CoinStorage, DBKeys::StarStorage,
                                                                  DBKeys::Level};
  std::ranges::transform(BoosterKinds::kAll, keys.begin() + 3, &BoosterKind::storageKey);
  return keys;
}();
inline constexpr const char* PositionKeys[] = {DBKeys::ActiveAreaNo, DBKeys::ActiveEpisodeNo, DBKeys::StoryEpisodeNo};

// Integers that stand under their own names in "GameOtherIntData".
inline constexpr const char* CounterKeys[] = {DBKeys::FBLoginRewardCollected,
                                              DBKeys::totalSaleOfferCollectedRewardCount,
                                              DBKeys::totalSpoonTreasureCollectedRewardCount,
                                              DBKeys::totalBoosterTreasureCollectedRewardCount,
                                              DBKeys::CoinPassCollectedKeysCount,
                                              DBKeys::OtherPassCollectedKeysCount,
                                              DBKeys::IsSeasonPassPurchased};
// Integers too, although they carry the marker of the texts.
inline constexpr const char* PassKeyCounts[] = {
    DBKeys::SeasonPassCollectedKeysCount, DBKeys::CoinPassCollectedKeysCount, DBKeys::OtherPassCollectedKeysCount};
// What else the player has saved up: the piggy bank, the extra levels that he has won, whose count begins anew after
// the last one, and the tray game's boosters by their names.
inline constexpr const char* SavingsKeys[] = {
    DBKeys::PiggyBankAmount, DBKeys::TipLevel, "UNDO", "SUGGEST", "SHUFFLE", "Extractor", "AddOneSlot"};
// All that two devices add up: their keys in the store, each with its name in the copy.
inline std::vector<std::pair<std::string, std::string>> SharedBalances() {
  std::vector<std::pair<std::string, std::string>> fields;
  for (const char* const key : ResourceKeys) {
    if (std::string_view(key) != DBKeys::Level) fields.emplace_back(key, key);
  }
  for (const char* const key : SavingsKeys) fields.emplace_back(key, std::string(OtherIntMarker) + key);
  return fields;
}
// How the devices count these, and which saves a document rests on: no part of what the player has done.
inline constexpr char PursesField[] = "Purses";
inline constexpr char PursesOfSavingsField[] = "PursesOfSavings";
inline constexpr char SavesField[] = "Saves";
// In "GameOtherStringData": who is about to pay for what is sold once.
inline constexpr char TillField[] = "Till";
inline constexpr const char* BookkeepingFields[] = {PursesField, PursesOfSavingsField, SavesField, TillField};
// They count within one run of the endless treasure, which its phase and that phase's end tell.
inline constexpr const char* TreasureCounts[] = {DBKeys::totalSaleOfferCollectedRewardCount,
                                                 DBKeys::totalSpoonTreasureCollectedRewardCount,
                                                 DBKeys::totalBoosterTreasureCollectedRewardCount};
inline constexpr char TreasurePhaseKey[] = "ChefEndlessTreasureEventStatus";
inline constexpr char TreasurePhaseEndKey[] = "ChefEndlessTreasureEventTimerKey";

}  // namespace ProgressDocuments
