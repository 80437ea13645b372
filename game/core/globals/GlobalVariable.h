#pragma once

// Switches, counters and tuning numbers that many screens share. They live as long as the process. If the game restarts
// within the process, they keep their values unless somebody resets them.
namespace GlobalVariable {

inline constexpr int dailyQuestUnlockLevel = 20;
inline constexpr char mainScene[] = "MainScene";
inline constexpr char match3Scene[] = "Match3Scene";
// Add a booster's name to one of these two to get a text key, for example "BoosterType.title.Mallet".
inline constexpr char boosterClaimPopupTitleTextKey[] = "BoosterType.title.";
inline constexpr char boosterClaimPopupInfoTextKey[] = "BoosterType.info.";
// The player's id in contests against simulated opponents.
inline constexpr char GuestID[] = "Guest";

// The remote configuration can overwrite the values from here to `StarterPackAfterNoOfInterstialAds`.
inline bool isStartingFlowAvalible = true;
inline bool IsBubbleAdAvalible = true;
inline float BubbleAdTime = 60;
inline bool CanShowOfflineAd = true;
inline bool CanShowAppOpenAd = true;
inline bool CanShowInterstialAdAtPopupClose = true;
inline bool CanShowStartingInterstialAdFirstTime = true;
inline bool CanShowStartingInterstialAd = true;
inline bool VideoIntroShow = true;
inline int SpinWheelPopupOpenLevelCount = 1;
inline int PremiumPackPopupOpenSessionCount = 1;
inline int StarterPackAfterNoOfInterstialAds = 3;

inline bool IsOutOfMoveAdAvailable = true;
inline int LevelEnterPopupExtraMove = 2;
inline int ExtraMoveInMatch3Scene = 2;
inline int ExtraBoosterInMatch3SceneViaAd = 1;
inline int ExtraMoveInLevelStartExtraMovePopup = 5;
// Levels up to this one cost no life.
inline int MaxLevelToRemoveLifeDeduction = 5;

inline bool IsSeasonPassOnGoing = false;
// True after a won level, until the main screen has shown the season pass's new key.
inline bool IsSeasonPassKeyCollectedFromLevel = false;
// True until the current attempt at a level has its first result, such as running out of moves. Analytics report only
// that one, even if the player buys more moves and wins.
inline bool isFirstAttempLevel = true;
// True once the start screen has had its turn to show ads. It gets only one in each process.
inline bool CanStartingInterstialAdShowed = false;
inline int CurrentSessionLevelChange = 0;
// These three say what SessionStartPort::AddRewards has already done in this session:
//   IsFirstTimePopupOpen: it has run.
//   IsFirstTimeDailyRewardPopupOpen: it has added the popup of the daily reward.
//   IsFirstTimeSpinWheelPopupOpen: it has added the spin wheel, if a free spin was due.
inline bool IsFirstTimePopupOpen = false;
inline bool IsFirstTimeDailyRewardPopupOpen = false;
inline bool IsFirstTimeSpinWheelPopupOpen = false;

// The state of each banner: 0 is not loaded yet, 1 is loaded, 2 is failed.
inline int StartBannerAdStatus = 0;
inline int BannerAdStatus = 0;
inline int LanguageBannerAdStatus = 0;

// These two read and store how many interstitials (full-screen ads between two screens) the player has watched so far.
int InterStialAdCount();
void SetInterStialAdCount(int count);
// Returns how many seconds a simulated opponent usually needs for a level: the mean of the player's shortest and
// longest won level.
int BotScoreIncreaseBaseTimer();

}  // namespace GlobalVariable
