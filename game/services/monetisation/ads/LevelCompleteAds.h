#pragma once

#include <string_view>

#include "engine/motion/Tween.h"
#include "engine/objects/Component.h"

// When an interstitial follows a level: always after the first won one, later only after a pause since the last.
class LevelCompleteAds final : public Component {
 public:
  static constexpr int ShowInterstialAfter_Level = 0;

  static inline Ref<LevelCompleteAds> instance;
  // Real time since the last interstitial.
  static inline float ShowInterstialAfter_Seconds = 60;
  static inline float LoadInterstialBefore_Seconds = 30;

  static void Describe(Description<LevelCompleteAds>& type);
  // Sets both times.
  static void SetConfigValue(float configTime);
  // "Level" names the level to be played next, which is 1 from the first look at it.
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

  // The starter pack has been offered for them.
  void ForgetWatched() {
    isWatched_InterstitialAd = false;
    WatchAdCount = 0;
  }

  // What was watched since the starter pack was last offered for it.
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
