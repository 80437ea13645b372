#pragma once

#include <cstdint>
#include <optional>
#include <vector>

#include "game/liveops/common/IBotData.h"
#include "game/shell/helpers/ItemAmountPair.h"

struct DavazuzevIvezaUser : IBotData {
  static void Describe(Description<DavazuzevIvezaUser>& type);
};

// One duel. Its times are ticks.
struct DavazuzevIvezaUsersClass {
  static void Describe(Description<DavazuzevIvezaUsersClass>& type);

  int64_t StartDate = 0;
  // 0 once its result has been taken.
  int64_t End30MinTime = 0;
  int TotalMinutes = 0;
  bool IsClaimed = false;
  DavazuzevIvezaUser CurrentUser;
  DavazuzevIvezaUser OpponentUser;
};

// The prizes of a free and of a paid duel, and its length in minutes.
struct DavazuzevIveza_Scriptable {
  static void Describe(Description<DavazuzevIveza_Scriptable>& type);

  std::vector<ItemAmountPair> FreeStartEventReward;
  std::vector<ItemAmountPair> EventRewardsList;
  int PlayBackTimerTime = 30;
};

namespace LightningStaticClass {

// The end of the running duel, as a text of ticks.
inline constexpr char _30MinTimer[] = "_30MinTimer";
inline constexpr char IsOpenOnceInGamePlayScene[] = "IsOpenOnce_InGamePlayScene";

}  // namespace LightningStaticClass
