#pragma once

// Switches, counters and tuning numbers that many screens share. They live as long as the process: a restart of the
// game resets none of them.
namespace GlobalVariable {

inline constexpr int dailyQuestUnlockLevel = 20;
inline constexpr char mainScene[] = "MainScene";
inline constexpr char match3Scene[] = "Match3Scene";
// A booster's name follows these to make a term.
inline constexpr char boosterClaimPopupTitleTextKey[] = "BoosterType.title.";
inline constexpr char boosterClaimPopupInfoTextKey[] = "BoosterType.info.";
// The player's id among simulated opponents.
inline constexpr char GuestID[] = "Guest";

// The remote configuration overwrites these.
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
// The highest level that costs no life.
inline int MaxLevelToRemoveLifeDeduction = 5;

inline bool IsSeasonPassOnGoing = false;
// The key's animation is due on the main screen.
inline bool IsSeasonPassKeyCollectedFromLevel = false;
// Until the first result of the running try.
inline bool isFirstAttempLevel = true;
// The ad flow of the start screen has run.
inline bool CanStartingInterstialAdShowed = false;
inline int CurrentSessionLevelChange = 0;
// Of what opens by itself at home: its rewards have been looked through once, the gift of the day was among them, and
// the wheel's turn has come.
inline bool IsFirstTimePopupOpen = false;
inline bool IsFirstTimeDailyRewardPopupOpen = false;
inline bool IsFirstTimeSpinWheelPopupOpen = false;

// 0 not loaded yet, 1 loaded, 2 failed.
inline int StartBannerAdStatus = 0;
inline int BannerAdStatus = 0;
inline int LanguageBannerAdStatus = 0;

// How many interstitials were ever shown; stored.
int InterStialAdCount();
void SetInterStialAdCount(int count);
// The pace of simulated opponents: the mean of the player's shortest and longest level, in seconds.
int BotScoreIncreaseBaseTimer();

}  // namespace GlobalVariable
