#pragma once

#include <map>
#include <string>

#include "engine/objects/Event.h"
#include "engine/time/DateTime.h"
#include "game/liveops/achievements/AchievementData.h"

// Counts what the player does for the achievements. Each type has a stored counter, with the date of its last change.
class AchievementStaticClass {
 public:
  using PanelUpdate = Event<>;

  static constexpr int UnlockedAt = -1;
  static constexpr char AchievementDataKey[] = "AchievementDataKey";
  static constexpr char ProgressDictKey[] = "ProgressDictKey";
  static constexpr char ProgressDateDictKey[] = "ProgressDateDictKey";

  // Nothing counts or reads these three.
  static inline int UsedMagicBoosterCounter = 0;
  static inline int UsedInstaServeCounter = 0;
  static inline int WinLevelWithOutFailedCounter = 0;

  // Raised each time the records have been updated.
  static inline PanelUpdate onPanelUpdate;

  static bool IsUnlocked();
  static void LoadDict();
  static void AddAmount(AchievementType type, int addAmount, bool wantSave);
  static void SetAmount(AchievementType type, int amount, bool wantSave);
  static int GetAmount(AchievementType type);
  // Returns when the counter last changed, or the present time if it never has.
  static DateTime GetAchievemetScoreDate(AchievementType type);
  static std::string NowAsText();
  static void SaveProgress();
  // Stores the records, which must already contain the present counters.
  static void SaveRecords(std::string records);

  static void ClearProgressDictionary() { ProgressDict.clear(); }
  static void TurnOffIsLoaded() { IsLoaded = false; }
  static void ResetGamePlayKeys();
  // Deletes the stored counters. Also deletes the copies of the counters and records in the player's public record.
  static void ClearKeys();
  static void ClearCurrentUserData();
  static void DeleteData();
  static void RaiseOnPanelUpdate() { onPanelUpdate.Raise(); }

 private:
  static void CountInRecords();

  static inline std::map<AchievementType, int> ProgressDict;
  static inline std::map<AchievementType, std::string> ProgressDateDict;
  static inline bool IsLoaded = false;
  // The texts of the counters and of the records, as last read or written here. If the store holds other texts, for
  // example after a sign-in, they are read again. If the two texts disagree about a count, the records are right.
  static inline std::string knownText;
  static inline std::string knownRecords;
};
