/*
 * Gives names to fixed texts and numbers, so that code in different places uses the same ones. The
 * constants are inline, so all source files that include them share one copy. Only the text gets
 * into a save, not the constant's name, and several names differ from their texts. Two constants
 * with the same text mean the same entry, so the text of a new key must differ from the others
 * here. Some constants are not keys but endings of keys, values, scene names, tags or plain
 * numbers.
 */
#pragma once

// The keys of the local store, and some names and numbers that the whole game shares. Players' saves contain these
// texts. So never change a text, even if you rename its constant.
namespace DBKeys {

// The local store itself, and the wallet.
inline constexpr char IsFreshGameInstalled[] = "IsFreshGameInstalled";
// These constants are arrays of characters. Comparing two of them with == compares addresses, so
// turn one into a std::string_view first.
inline constexpr char GameDataModelKey[] = "GameDataModelKey";
// The text has an s that the constant lacks. The next three texts are the same as their constants.
inline constexpr char CoinStorage[] = "CoinsStorage";
inline constexpr char StarStorage[] = "StarStorage";
inline constexpr char LifeStorage[] = "LifeStorage";
inline constexpr char WildCardStorage[] = "WildCardStorage";
inline constexpr char MagicWandBoosterStorage[] = "MagicWandBoosterStorage";
// In saves this booster is called a hammer. With a changed text, the amount a player has saved
// would no longer be found.
inline constexpr char MalletBoosterStorage[] = "HammerBoosterStorage";
inline constexpr char CrossBoosterStorage[] = "CrossBoosterStorage";
inline constexpr char BombBoosterStorage[] = "BombBoosterStorage";
// The text of this and the next two constants uses another word than the name: rainbow ball, plane
// and firework. To find such an entry in a save, search for the text.
inline constexpr char MultiColorBoosterStorage[] = "RainbowBallStorage";
inline constexpr char DoublePropellerStorage[] = "DoublePlaneStorage";
inline constexpr char BombAndRocketStorage[] = "BombAndFireworkStorage";
// The capital S in the middle belongs to the text, here and in InterStialAdLastAdLevel.
inline constexpr char InterStialAdCount[] = "InterStialAdCount";
inline constexpr char lastUpdateVersion[] = "lastUpdateVersion";

// The start of the game, and downloads.
inline constexpr char BundleAreaDataKey[] = "BundleAreaDataKey";
inline constexpr char BundleLevelDataKey[] = "BundleLevelDataKey";
inline constexpr char UpdatedAreaDataKey[] = "UpdatedAreaDataKey";
inline constexpr char GameStartFirstTime[] = "GameStartFirstTime";
// An entry of its own, next to GameStartFirstTime. The 2 is part of the text, not a counter.
inline constexpr char GameStartFirstTime2[] = "GameStartFirstTime2";
inline constexpr char GameLongVideoKey[] = "GameLongVideoKey";
inline constexpr char SessionCount[] = "SessionCount";
inline constexpr char LastSessionTime[] = "LastSessionTime";
inline constexpr char MaxLevelInBuild[] = "MaxLevelInBuild";
inline constexpr char MyUserGroupId[] = "MyUserGroupId";

// Settings. Those that are on or off are in Switches.h.
inline constexpr char isLocalNotificationSet[] = "IsLocalNotificationSet";
inline constexpr char NotificationAllowedLevel[] = "NotificationAllowedLevel";
inline constexpr char GameInstalledDate[] = "GameInstalledDate";
inline constexpr char PlayStoreReviewAskKey[] = "PlayStoreReviewAskKey";

// Level progress.
inline constexpr char Level[] = "Level";
inline constexpr char TipLevel[] = "TipLevel";
// The "1" is the key and not a level. If the player started level 37 last, 37 is the value under
// "1". No other entry may use the plain texts "0" and "1", or it would overwrite these two.
inline constexpr char CurrentLevelActiveNo[] = "1";   // the level that the player has started last
inline constexpr char LevelNumberOfAttempts[] = "0";  // how often in a row the player has started that level

// Story, mansion and make-overs.
inline constexpr char ActiveAreaNo[] = "ActiveAreaNo";
inline constexpr char ActiveEpisodeNo[] = "ActiveEpisodeNo";
inline constexpr char StoryEpisodeNo[] = "StoryEpisodeNo";
inline constexpr char UniqueTask[] = "UniqueTask";
inline constexpr char IsDataSafe[] = "IsDataSafe";
inline constexpr char EpisodeCompletedRewardInfos[] = "EpisodeCompletedRewardInfos";
// The text begins with "Game" and has no "String" at its end.
inline constexpr char UnlockedCharacterString[] = "GameUnlockedCharacters";
inline constexpr char NewlyUnlockedCharacterUnlockState[] = "NewlyUnlockedCharacterUnlockState";
inline constexpr char CharacterVisibilityCommandString[] = "CharacterVisibilityCommandString";
inline constexpr char CharacterLastLocatorKey[] = "CharacterLastLocatorKey";
inline constexpr char MapCustomAnimationsPlayKey[] = "MapCustomAnimationsPlayKey";
// In spite of its name, this goes at the end: "Lamp" would become "Lamp_ON". A change here would
// change every key that is built with it.
inline constexpr char invertedPrefix[] = "_ON";                // the end of some keys for map objects
// This is also added at the end, and its underscore separates it from the part before.
inline constexpr char CharacterTAskActionPrefix[] = "_Tasks";  // the end of some keys for characters
inline constexpr char SelectedEpisode[] = "SelectedEpisode";
inline constexpr char SelectedEpisodeView[] = "SelectedEpisodeView";
// Saves contain this spelling, so keep it in the text. The same goes for
// IsGlobalChatWarningShowen.
inline constexpr char isSaloonHintShowen[] = "isSaloonHintShowen";
inline constexpr char GamePlayerName[] = "GamePlayerName";
inline constexpr char CatName[] = "CatName";
// The brackets are part of the pattern. With a cat called Milo, "Feed [CatName]" becomes "Feed
// Milo". The name itself is stored under CatName, without brackets.
inline constexpr char CatPattern[] = "[CatName]";  // the cat's name takes its place in texts

// Accounts and the cloud save.
inline constexpr char Login_UserID[] = "Login_UserID";
// Writing through one of the two names changes what the other one reads, so they can't hold two
// different ids at the same time.
inline constexpr char Login_FBUserID[] = "Login_UserID";  // the same entry as Login_UserID
inline constexpr char Login_UserName[] = "Login_UserName";
inline constexpr char AppleUserIdKey[] = "AppleUserIdKey";
inline constexpr char UserUniqueIDForDataSave[] = "UserUniqueIDForDataSave";
inline constexpr char UserUniqueIDPlatforms[] = "UserUniqueIDPlatforms";
// Keep the spelling "Entrys" in the text, because it is part of the key.
inline constexpr char EmailEntrysForDBDocument[] = "EmailEntrysForDBDocument";
inline constexpr char IsFirstLoginInDevice[] = "IsFirstLoginInDevice";
inline constexpr char LastLoginStatus[] = "LastLoginStatus";
inline constexpr char IsProfileSavedOnce[] = "IsProfileSavedOnce";
inline constexpr char ProfilePicURL[] = "ProfilePicURL";
// The text ends in "Url", while the one above ends in "URL". Upper and lower case must match
// exactly.
inline constexpr char GoogleProfileUrl[] = "GoogleProfileUrl";
inline constexpr char IsSelectFBPhoto[] = "IsSelectFBPhoto";
// The text has the same spelling as the constant. A corrected text would be a new key, without the
// value saved before.
inline constexpr char AvtarKey[] = "AvtarKey";
inline constexpr char FrameKey[] = "FrameKey";
inline constexpr char SloganKey[] = "SloganKey";
inline constexpr char Gender[] = "Gender";
inline constexpr char ZodiacSigns[] = "ZodiacSigns";
inline constexpr char CardFound[] = "CardFound";
inline constexpr char SetCompleted[] = "SetCompleted";
inline constexpr char LoggedInDate[] = "LoggedInDate";
inline constexpr char FBLoginRewardCollected[] = "FBLoginRewardCollected";
inline constexpr char Country[] = "Country";
// Country is the key that belongs to this value.
inline constexpr char DefaultCountry[] = "India";  // a value, not a key
inline constexpr char BonusLevelScore[] = "BonusLevelScore";
inline constexpr char TotalLifeCount[] = "TotalLifeCount";
inline constexpr char minigameData[] = "minigameData";
inline constexpr char OfflineLevelsDataSavedKeyForTestDoc[] = "OfflineLevelsDataSavedKeyForTestDoc";
inline constexpr char OfflineCurrentLevelSavedKeyForTestDoc[] = "OfflineCurrentLevelSavedKeyForTestDoc";
inline constexpr char OfflineFirebaseDataForTestDoc[] = "OfflineFirebaseDataForTestDoc";

// Ads, shop and offers.
inline constexpr char NoAds_PurchasedKey[] = "NoAds_PurchasedKey";
// A separate entry from NoAds_PurchasedKey. Writing one of them doesn't change the other.
inline constexpr char isBoughtNoAds[] = "isBoughtNoAds";
inline constexpr char AdToggle[] = "AdToggle";
inline constexpr char AdOnEveryLevel5Key[] = "AdOnEveryLevel5Key";
inline constexpr char InterStialAdLastAdLevel[] = "InterStialAdLastAdLevel";
inline constexpr char IsTier1Country[] = "IsTier1Country";
inline constexpr char vipOfferPlayerDataKey[] = "vipOfferPlayerDataKey";
// The longer text makes this a separate entry, so data under the key above isn't found here.
inline constexpr char vipOfferPlayerDataKeyNew[] = "vipOfferPlayerDataKeyNew";
inline constexpr char IsVIP[] = "IsVIP";
// The spelling "Inverval" is part of the text as well, so correct it in the constant's name at
// most.
inline constexpr char StarterPackLevelInverval[] = "StarterPackLevelInverval";
inline constexpr char StarterPackOddEvenOpenKey[] = "StarterPackOddEvenOpenKey";
inline constexpr char StarterPackCurrentSelectedKey[] = "StarterPackCurrentSelectedKey";
inline constexpr char StarterPackTimeKey[] = "StarterPackTimeKey";
inline constexpr char StarterPackPopupShow[] = "StarterPackPopupShow";
inline constexpr char NoAdsPopupShow[] = "NoAdsPopupShow";
inline constexpr char VIPOfferPopupShow[] = "VIPOfferPopupShow";
inline constexpr char PiggyBankPopupShow[] = "PiggyBankPopupShow";
inline constexpr char ShopOfferBundleViewIndex[] = "ShopOfferBundleViewIndex";
inline constexpr char ShopCoinBundleViewIndex[] = "ShopCoinBundleViewIndex";
inline constexpr char FirstTimeFreeExtraChance[] = "FirstTimeFreeExtraChance";
// Whether level 5 itself is included depends on the comparison where this number is used.
inline constexpr int adsVisibleAfterThisLevel = 5;
// Independent of the number above, although both are 5. Change each on its own.
inline constexpr int MoreAppsVisibleAfterThisLevel = 5;

// Teams, chat and friends.
inline constexpr char InboxLivesKey[] = "InboxLivesKey";
inline constexpr char TeamIconKey[] = "TeamIconKey";
inline constexpr char IsGlobalChatWarningShowen[] = "IsGlobalChatWarningShowen";
inline constexpr char IsInviteOnce[] = "IsInviteOnce";

// Used by all live events.
inline constexpr char CurrentWinStreak[] = "CurrentWinStreak";
inline constexpr char TotalTryToCompleteLevel[] = "TotalTryToCompleteLevel";
inline constexpr char PiggyBankAmount[] = "PiggyBankAmount";

// Daily rewards, achievements and daily tasks.
inline constexpr char NewUser2DayReward[] = "NewUser2DayReward";
// The text speaks of today, but the constant of the last day on which the game was opened.
inline constexpr char LastGameOpenDate[] = "TodayDateStore";
inline constexpr char LastPresenceDate[] = "LastPresenceDate";
inline constexpr char DailyRewardClaimed[] = "DailyRewardClaimed";
inline constexpr char DailyRewardDayIndex[] = "DailyRewardDayIndex";
inline constexpr char DailyRewardCurrentStreak[] = "DailyRewardCurrentStreak";
inline constexpr char DailyRewardLongestStreak[] = "DailyRewardLongestStreak";
// The constants of this and the next entry have underscores that their texts lack.
inline constexpr char PlayTimeReward_BestTime[] = "PlayTimeRewardBestTime";
inline constexpr char PlayTime_Remaining_Rewards[] = "PlayTimeRemainingRewards";
// This and the next two texts end in "New", but their constants don't.
inline constexpr char lastWelcomeBackRewardDay[] = "lastWelcomeBackRewardDayNew";
inline constexpr char lastWelcomeBackRewardDate[] = "lastWelcomeBackRewardDateNew";
// "New" comes after "_StartTime" here. So you can't build this text by adding "_StartTime" to the
// one above.
inline constexpr char lastWelcomeBackRewardDate_StartTime[] = "lastWelcomeBackRewardDate_StartTimeNew";
// The text contains the word "Prefix" itself. The next two keys begin with "DailyTask" only, so
// they don't start with this text.
inline constexpr char DailyTaskPrefix[] = "DailyTaskPrefix";
inline constexpr char DailyTaskJustUnlocked[] = "DailyTaskJustUnlocked";
inline constexpr char DailyTaskKeyDiamond[] = "DailyTaskKeyDiamond";

// Season passes.
inline constexpr char SeasonPassCollectedKeysCount[] = "SeasonPassCollectedKeyCount";
inline constexpr char CoinPassCollectedKeysCount[] = "CoinPassCollectedKeyCount";
inline constexpr char OtherPassCollectedKeysCount[] = "OtherPassCollectedKeyCount";
inline constexpr char SeasonPassStartTime[] = "SeasonPassStartTime";
inline constexpr char SeasonPassCompleteTime[] = "SeasonPassCompleteTime";
inline constexpr char SeasonPassActiveID[] = "SeasonPassActiveID";
inline constexpr char SeasonPassCollectedRewardsIDs[] = "SeasonPassCollectedRewardsIDs";
inline constexpr char SeasonPassPurchaseIDs[] = "SeasonPassPurchaseIDs";
inline constexpr char IsSeasonPassPurchased[] = "IsSeasonPassPurchased";
inline constexpr char TotalKeysToCollect[] = "TotalKeysToCollect";

// Leagues, tournaments and races.
inline constexpr char CarRaceEvent[] = "CarRaceEvent";
inline constexpr char CarRaceDataKey[] = "CarRaceDataKey";
inline constexpr char BlastScore[] = "BlastScore";
inline constexpr char BlastDataKey[] = "BlastDataKey";
inline constexpr char BlastFeverEvent[] = "BlastFeverEvent";
// The spelling "Curretly" is also in the text, and again in IsCurretlyRunningEndlessTreasureEvent.
inline constexpr char IsCurretlyRunningDavazuzevIvezaEvent[] = "IsCurretlyRunningDavazuzevIvezaEvent";
inline constexpr char DavazuzevIvezaEvent[] = "DavazuzevIvezaEvent";
inline constexpr char DavazuzevIvezaDataKey[] = "DavazuzevIvezaDataKey";
inline constexpr char DavazuzevIvezaScore[] = "DavazuzevIvezaScore";
// The text ends in "InAWeek" where the constant ends in "Key".
inline constexpr char IsActivateOnceKey[] = "IsActivateOnceInAWeek";
inline constexpr char StarLeagueEvent[] = "StarLeagueEvent";
inline constexpr char StarLeagueDataKey[] = "StarLeagueDataKey";
inline constexpr char StarLeagueScore[] = "StarLeagueScore";
inline constexpr char SpringSeasonEvent[] = "SpringSeasonEvent";
inline constexpr char SpringDataKey[] = "SpringDataKey";
inline constexpr char SpringScore[] = "SpringScore";
// The entries from here to TeamTreasureStage have the same eight endings as those of the team
// tournament below. If you add one for one event, check whether the other needs it too.
inline constexpr char TeamTreasureEvent[] = "TeamTreasureEvent";
// Five texts begin with this one: itself and those that add "_Date", "Team", "Before" and "Told".
// Deleting entries by this beginning would remove them all.
inline constexpr char TeamTreasureScore[] = "TeamTreasureScore";
inline constexpr char TeamTreasureDataKey[] = "TeamTreasureDataKey";
inline constexpr char TeamTreasureScore_Date[] = "TeamTreasureScore_Date";
inline constexpr char TeamTreasureScoreTeam[] = "TeamTreasureScoreTeam";
inline constexpr char TeamTreasureScoreBefore[] = "TeamTreasureScoreBefore";
inline constexpr char TeamTreasureScoreTold[] = "TeamTreasureScoreTold";
inline constexpr char TeamTreasureStage[] = "TeamTreasureStage";
inline constexpr char TeamTournamentEvent[] = "TeamTournamentEvent";
inline constexpr char TeamTournamentScore[] = "TeamTournamentScore";
inline constexpr char TeamTournamentDataKey[] = "TeamTournamentDataKey";
// Only the ending for the date has an underscore, here and in the treasure's entries.
inline constexpr char TeamTournamentScore_Date[] = "TeamTournamentScore_Date";
inline constexpr char TeamTournamentScoreTeam[] = "TeamTournamentScoreTeam";
inline constexpr char TeamTournamentScoreBefore[] = "TeamTournamentScoreBefore";
inline constexpr char TeamTournamentScoreTold[] = "TeamTournamentScoreTold";
inline constexpr char TeamTournamentStage[] = "TeamTournamentStage";
inline constexpr char TeamQuestEvent[] = "TeamQuestEvent";
inline constexpr char StreakCount[] = "StreakCount";
inline constexpr int MaxPlayersInTeam = 50;  // not used; the limit is TeamDeeds::kMaxMembers

// Mini events.
inline constexpr char HarvestCurrentProgress[] = "BoosterHarvestCurrentLevelProgress12";
inline constexpr char ActiveHarvestType[] = "ActiveHarvestType";
inline constexpr char ActiveSubHarvestType[] = "ActiveSubHarvestType";
// The texts of PremiumHarvestActiveCellID and CoinHarvestActiveCellID end with this whole text.
// All three are separate entries, so a search for the ending alone would find all of them.
inline constexpr char HarvestActiveCellID[] = "HarvestActiveCellID";
inline constexpr char HarvestActiveStatus[] = "HarvestActiveStatus";
inline constexpr char HarvestEndDate[] = "HarvestEndDate";
inline constexpr char BoosterHarvestFirstTimePlay[] = "BoosterHarvestFirstTimePlay";
// In the texts of these four entries, "Booster" stands for the constants' "Premium", and "Spoon"
// for their "Coin".
inline constexpr char PremiumHarvestActiveCellID[] = "BoosterHarvestActiveCellID";
inline constexpr char CoinHarvestActiveCellID[] = "SpoonHarvestActiveCellID";
inline constexpr char PremiumDishHarvestPurchaseDate[] = "BoosterDishHarvestPurchaseDate";
inline constexpr char CoinDishHarvestPurchaseDate[] = "SpoonDishHarvestPurchaseDate";
inline constexpr char DayTimerKeyForHunt[] = "DayTimerKeyForHunt";
inline constexpr char DailyHuntOddEventKey[] = "DailyHuntOddEventKey";
// The text says "Weakly", while those of the other two DailyHunt entries say "Daily".
inline constexpr char DailyHuntCurrentProgress[] = "WeaklyHuntCurrentProgress";
inline constexpr char DailyHuntGiftCollectedInfosKey[] = "DailyHuntGiftCollectedInfosKey";
// This and the next two texts have "Grany" with one n, but GrannyMissionEvent has two. A key built
// from the wrong one names another entry.
inline constexpr char GranyMissionCurrentLevel[] = "GranyMissionCurrentLevel";
inline constexpr char GranyMissionCurrentProgress[] = "GranyMissionCurrentProgress";
inline constexpr char GranyMissionIsEventRunning[] = "GranyMissionIsEventRunning";
inline constexpr char GrannyMissionEvent[] = "GrannyMissionEvent";
inline constexpr char SecretHatEvent[] = "SecretHatEvent";
inline constexpr char FrozenQuestEvent[] = "FrozenQuestEvent";
inline constexpr char HenryFortuneEvent[] = "HenryFortuneEvent";
inline constexpr char IsCurretlyRunningEndlessTreasureEvent[] = "IsCurretlyRunningEndlessTreasureEvent";
inline constexpr char TotalSaleOfferCollectedRewardCount[] = "TotalSaleOfferCollectedRewardCount";
// Differs from the constant above only in the first letter, and so do the texts. Mixing them up
// still compiles, but uses the other entry.
inline constexpr char totalSaleOfferCollectedRewardCount[] = "totalSaleOfferCollectedRewardCount";
inline constexpr char totalSpoonTreasureCollectedRewardCount[] = "totalSpoonTreasureCollectedRewardCount";
inline constexpr char totalBoosterTreasureCollectedRewardCount[] = "totalBoosterTreasureCollectedRewardCount";
inline constexpr char SpinWatchAd[] = "SpinWatchAd";

// Mini games.
inline constexpr char TileMatchLevel[] = "TileMatchLevelNo";
inline constexpr char TileMatchLoadingScreen[] = "Game";  // the name of a scene, not a key

// Scenes, camera tags and the version of the content cache.
inline constexpr char TAG_MAIN_CAMERA[] = "MainCamera";
inline constexpr char TAG_UI_CAMERA[] = "UI_Camera";
inline constexpr char WELCOME_SCENE[] = "WelcomeScene";
inline constexpr char PRELOADER_SCENE[] = "Preloader";
inline constexpr char MAIN_SCENE[] = "MainScene";
inline constexpr char MATCH3_SCENE[] = "Match3Scene";
// The underscore at the beginning is part of the scene's name. The other scene names here have
// none.
inline constexpr char PINGAME_SCENE[] = "_PingameLevel";
inline constexpr int versionNumberStatic = 8;

}  // namespace DBKeys
