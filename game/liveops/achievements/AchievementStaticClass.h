#pragma once

#include <map>
#include <string>

#include "engine/objects/Event.h"
#include "engine/time/DateTime.h"
#include "game/liveops/achievements/AchievementData.h"

// One counter for each type of achievement, with the date of its last change.
class AchievementStaticClass {
 public:
  using PanelUpdate = Event<>;

  static constexpr int UnlockedAt = -1;
  static constexpr char AchievementDataKey[] = "AchievementDataKey";
  static constexpr char ProgressDictKey[] = "ProgressDictKey";
  static constexpr char ProgressDateDictKey[] = "ProgressDateDictKey";

  // Of this run.
  static inline int UsedMagicBoosterCounter = 0;
  static inline int UsedInstaServeCounter = 0;
  static inline int WinLevelWithOutFailedCounter = 0;

  // After every refresh of the records.
  static inline PanelUpdate onPanelUpdate;

  static bool IsUnlocked();
  static void LoadDict();
  static void AddAmount(AchievementType type, int addAmount, bool wantSave);
  static void SetAmount(AchievementType type, int amount, bool wantSave);
  static int GetAmount(AchievementType type);
  // Now, when it has never changed.
  static DateTime GetAchievemetScoreDate(AchievementType type);
  static std::string NowAsText();
  static void SaveProgress();
  // With the counts as they are here.
  static void SaveRecords(std::string records);

  static void ClearProgressDictionary() { ProgressDict.clear(); }
  static void TurnOffIsLoaded() { IsLoaded = false; }
  static void ResetGamePlayKeys();
  // The stored counters, and the copies in the player's record.
  static void ClearKeys();
  static void ClearCurrentUserData();
  static void DeleteData();
  static void RaiseOnPanelUpdate() { onPanelUpdate.Raise(); }

 private:
  static void CountInRecords();

  static inline std::map<AchievementType, int> ProgressDict;
  static inline std::map<AchievementType, std::string> ProgressDateDict;
  static inline bool IsLoaded = false;
  // The counters and the records as they were last read or written. A sign-in or a merge may put others into the store,
  // which then hold; where both count, the records do.
  static inline std::string knownText;
  static inline std::string knownRecords;
};
