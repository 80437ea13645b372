#pragma once

#include <string>
#include <vector>

#include "engine/objects/Enum.h"
#include "game/shell/helpers/ItemAmountPair.h"

// Records hold the numbers and the counters' texts the names, so neither ever changes.
NAMED_ENUM(AchievementType, COMPLETE_LEVELS = 0, COMPLETE_LEVELS_WITHOUT_FAIL = 1, COMPLETE_LEVELS_USING_BOOSTER = 2,
           SPEND_COINS = 3, PURCHASE_PACKS = 4, SEND_HEARTS = 5, REQUEST_HEARTS = 6, COMPLETE_TASKS = 7,
           SPEND_STARS = 8, COMPLETE_ANY_EVENTS = 9, USE_PROPELLER_BOOSTERS = 10, USE_MultiColorBooster_BOOSTERS = 11,
           USE_BOMB_AND_ROCKET_BOOSTERS = 12, USE_HAMMER_BOOSTERS = 13, USE_MAGICWAND_BOOSTERS = 14,
           USE_MULTIROCKET_BOOSTERS = 15, USE_TNT_BOOSTERS = 16, SEND_FRIEND_REQUESTS = 17, COLLECT_FRAME = 18,
           DAILY_LOG_IN = 19,
           // Retired: its count is added to the multi-colour booster's when it is loaded.
           USE_RAINBOW_BOOSTERS = 20);

// One tier.
struct AchievementTargetData {
  static void Describe(Description<AchievementTargetData>& type);

  // Counted from the claim of the tier before.
  int targetAmount = 0;
  ItemAmountPair rewardData;
};

// One achievement.
struct AchievemtCellData {
  static void Describe(Description<AchievemtCellData>& type);

  int TierCount() const { return int(achievementTargetDatas.size()); }

  AchievementType type{};
  // Terms; the description's {0} is the tier's target.
  std::string header;
  std::string description;
  std::vector<AchievementTargetData> achievementTargetDatas;
};

struct AchievementData {
  static void Describe(Description<AchievementData>& type);

  std::vector<AchievemtCellData> achievemtCellDatas;
};

// What is saved of one achievement.
struct AchivementProgressData {
  static void Describe(Description<AchivementProgressData>& type);

  bool HasAllClaimed() const { return ClaimedInARow() == int(Claimed.size()); }
  // From the first tier on, and so also the index of the next one to claim.
  int ClaimedInARow() const;
  // -1 when none is.
  int LastClaimed() const;
  // Tiers are claimed in turn, each from a counter of its own: only the next one can be reached.
  bool IsReachedAndUnclaimed(const AchievemtCellData& data, int tier) const;
  // -1 when none is.
  int FirstReachedAndUnclaimed(const AchievemtCellData& data) const;

  AchievementType type{};
  // A copy of the type's counter.
  int CurrentProgress = 0;
  std::vector<bool> Claimed;
};

struct AchievementProgressClass {
  static void Describe(Description<AchievementProgressClass>& type);

  std::string StartDate;
  std::vector<AchivementProgressData> achivementProgressDatas;
};
