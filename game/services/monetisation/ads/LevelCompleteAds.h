#pragma once

#include <string_view>

#include "engine/motion/Tween.h"
#include "engine/objects/Component.h"

// Decides whether an interstitial follows a level. After the first won level there is always one. Later there is only
// one if the last interstitial was long enough ago.
class LevelCompleteAds final : public Component {
 public:
  static constexpr int ShowInterstialAfter_Level = 0;

  static inline Ref<LevelCompleteAds> instance;
  // The first is how long after an interstitial the next one may be shown, the second is when that one is loaded. In
  // seconds of real time.
  static inline float ShowInterstialAfter_Seconds = 60;
  static inline float LoadInterstialBefore_Seconds = 30;

  static void Describe(Description<LevelCompleteAds>& type);
  // Sets both ShowInterstialAfter_Seconds and LoadInterstialBefore_Seconds.
  static void SetConfigValue(float configTime);
  // Converts the stored "Level" to the number of won levels. "Level" is the next level to play, or 0 if nothing is
  // stored yet.
  static int LevelsWon(int level) { return level > 0 ? level - 1 : level; }
  static int LevelsWon();
  static bool IsAdRequireLevelComplete(int levelFinished) { return levelFinished > ShowInterstialAfter_Level; }
  static void OnLevelChange();

  void OnLevelWin(int levelFinished, std::string_view intertitialAdType);
  bool IsTimeToShowAd() const { return SinceLastAd() > ShowInterstialAfter_Seconds; }
  void OnClose_InterstitialAd();
  void RecordLastAdWatchTime();

  void _Cheat_TimeToShowAd();
  void _Cheat_TimeToLoadAd();

  void OnCreated() override;

  // Call this when the starter pack is offered because the player has seen interstitials.
  void ForgetWatched() {
    isWatched_InterstitialAd = false;
    WatchAdCount = 0;
  }

  // Whether the player has seen interstitials since the starter pack was last offered, and how many.
  bool isWatched_InterstitialAd = false;
  int WatchAdCount = 0;

 private:
  double SinceLastAd() const;
  void OnAdsInitialised();
  void IntertitialLoadCondition();
  void LoadNowAndOnTheBoard();
  void Load_InterstitialAD();
  void OnMatch3SceneLoad();
  bool ShowIfReady(std::string_view placement, bool isFirstLevel);

  double lastTimeShowed = 0;
  Tween LoadRoutine;
};
