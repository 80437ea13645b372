#pragma once

#include <cstdint>
#include <optional>
#include <vector>

#include "engine/json/Json.h"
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
  // When that was.
  int64_t ResultTime = 0;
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

// Two real players who were paired. Duels are fought against bots, and make none.
struct MatchMaking {
  static void Describe(Description<MatchMaking>& type);

  int64_t StartDate = 0;
  std::string Current_UserId;
  int Current_StartLevel = 0;
  std::string Opponent_UserId;
  int Opponent_StartLevel = 0;
};

namespace LightningStaticClass {

// The end of the running duel, as a text of ticks.
inline constexpr char _30MinTimer[] = "_30MinTimer";

// Of a text of ticks under that key; 0 when there are none.
int64_t StoredTicks(std::string_view key);
bool IsInDuelPeriod(int64_t ticks);

template <class Record>
std::string ConvertToJson(const Record& record) {
  return Json::Write(record);
}
std::optional<MatchMaking> GetMatchMaking_FromJson(std::string_view text);

// Once it has been set, it holds for that period of the event.
bool IsOpenOnceInLevelScene();
void SetIsOpenOnceInLevelScene(bool value);
void DeleteIsOpenOnceInLevelScene();

bool IsOpenOnceInGamePlayScene();
void SetIsOpenOnceInGamePlayScene(bool value);
void DeleteIsOpenOnceInGamePlayScene();

}  // namespace LightningStaticClass
