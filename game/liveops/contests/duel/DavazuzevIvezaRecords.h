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

// The stored record of one duel. Its times are in ticks.
struct DavazuzevIvezaUsersClass {
  static void Describe(Description<DavazuzevIvezaUsersClass>& type);

  int64_t StartDate = 0;
  // When the duel ends. 0 after the player has seen the result.
  int64_t End30MinTime = 0;
  // When the player saw the result.
  int64_t ResultTime = 0;
  int TotalMinutes = 0;
  bool IsClaimed = false;
  DavazuzevIvezaUser CurrentUser;
  DavazuzevIvezaUser OpponentUser;
};

// The settings of the duel: the prizes for winning a free and a paid one, and how many minutes it lasts.
struct DavazuzevIveza_Scriptable {
  static void Describe(Description<DavazuzevIveza_Scriptable>& type);

  std::vector<ItemAmountPair> FreeStartEventReward;
  std::vector<ItemAmountPair> EventRewardsList;
  int PlayBackTimerTime = 30;
};

// A pair of real players. The game does not use this: all duels are against bots.
struct MatchMaking {
  static void Describe(Description<MatchMaking>& type);

  int64_t StartDate = 0;
  std::string Current_UserId;
  int Current_StartLevel = 0;
  std::string Opponent_UserId;
  int Opponent_StartLevel = 0;
};

namespace LightningStaticClass {

// The store's key for the end of the running duel, which is stored as a text of ticks.
inline constexpr char _30MinTimer[] = "_30MinTimer";

// Reads ticks that are stored as a text under `key`. Returns 0 if there are none.
int64_t StoredTicks(std::string_view key);
bool IsInDuelPeriod(int64_t ticks);

template <class Record>
std::string ConvertToJson(const Record& record) {
  return Json::Write(record);
}
std::optional<MatchMaking> GetMatchMaking_FromJson(std::string_view text);

// Returns true if SetIsOpenOnceInLevelScene was called in the event's present round, even with `false`.
bool IsOpenOnceInLevelScene();
void SetIsOpenOnceInLevelScene(bool value);
void DeleteIsOpenOnceInLevelScene();

bool IsOpenOnceInGamePlayScene();
void SetIsOpenOnceInGamePlayScene(bool value);
void DeleteIsOpenOnceInGamePlayScene();

}  // namespace LightningStaticClass
