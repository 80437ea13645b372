#pragma once

#include <string>
#include <vector>

#include "engine/objects/Enum.h"
#include "game/shell/helpers/ItemAmountPair.h"

// The types are stored by number in the records and by name in the counters, so neither may ever change.
NAMED_ENUM(AchievementType, COMPLETE_LEVELS = 0, COMPLETE_LEVELS_WITHOUT_FAIL = 1, COMPLETE_LEVELS_USING_BOOSTER = 2,
           SPEND_COINS = 3, PURCHASE_PACKS = 4, SEND_HEARTS = 5, REQUEST_HEARTS = 6, COMPLETE_TASKS = 7,
           SPEND_STARS = 8, COMPLETE_ANY_EVENTS = 9, USE_PROPELLER_BOOSTERS = 10, USE_MultiColorBooster_BOOSTERS = 11,
           USE_BOMB_AND_ROCKET_BOOSTERS = 12, USE_HAMMER_BOOSTERS = 13, USE_MAGICWAND_BOOSTERS = 14,
           USE_MULTIROCKET_BOOSTERS = 15, USE_TNT_BOOSTERS = 16, SEND_FRIEND_REQUESTS = 17, COLLECT_FRAME = 18,
           DAILY_LOG_IN = 19,
           // No longer in use. When the counters are loaded, its count is added to USE_MultiColorBooster_BOOSTERS.
           USE_RAINBOW_BOOSTERS = 20);

// One tier of an achievement: a goal and its prize.
struct AchievementTargetData {
  static void Describe(Description<AchievementTargetData>& type);

  // How much the player must do after claiming the previous tier.
  int targetAmount = 0;
  ItemAmountPair rewardData;
};

// An achievement as the content defines it, with all its tiers.
struct AchievemtCellData {
  static void Describe(Description<AchievemtCellData>& type);

  int TierCount() const { return int(achievementTargetDatas.size()); }

  AchievementType type{};
  // These two are text keys. In the description, {0} is replaced with the tier's target.
  std::string header;
  std::string description;
  std::vector<AchievementTargetData> achievementTargetDatas;
};

struct AchievementData {
  static void Describe(Description<AchievementData>& type);

  std::vector<AchievemtCellData> achievemtCellDatas;
};

// The player's progress in one achievement, as it is stored.
struct AchivementProgressData {
  static void Describe(Description<AchivementProgressData>& type);

  bool HasAllClaimed() const { return ClaimedInARow() == int(Claimed.size()); }
  // Returns how many tiers are claimed, from the first one on. That number is also the index of the next tier to claim.
  int ClaimedInARow() const;
  // Returns the index of the last claimed tier, or -1.
  int LastClaimed() const;
  // Whether the player can claim this tier now. Only the next tier can be reached, because a claim resets the counter.
  bool IsReachedAndUnclaimed(const AchievemtCellData& data, int tier) const;
  // Returns the index of the tier that the player can claim now, or -1.
  int FirstReachedAndUnclaimed(const AchievemtCellData& data) const;

  AchievementType type{};
  // A copy of the type's counter in AchievementStaticClass.
  int CurrentProgress = 0;
  std::vector<bool> Claimed;
};

struct AchievementProgressClass {
  static void Describe(Description<AchievementProgressClass>& type);

  std::string StartDate;
  std::vector<AchivementProgressData> achivementProgressDatas;
};
