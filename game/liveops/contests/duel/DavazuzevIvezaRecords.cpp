#include "game/liveops/contests/duel/DavazuzevIvezaRecords.h"

#include <charconv>

#include "game/core/helpers/GameUtilities.h"
#include "game/core/store/DBKeys.h"
#include "game/core/store/SPrefs.h"
#include "game/liveops/framework/schedule/CheckEventActivateDeActivate.h"

void DavazuzevIvezaUser::Describe(Description<DavazuzevIvezaUser>& type) {
  using Self = DavazuzevIvezaUser;
  type.Field("UserID", &Self::UserID)
      .Field("DisplayName", &Self::DisplayName)
      .Field("Avtar", &Self::Avtar)
      .Field("Frame", &Self::Frame)
      .Field("StartScore", &Self::startScore)
      .Field("ReachScore", &Self::ReachScore)
      .Field("Rank", &Self::Rank)
      .Field("LevelTime", &Self::LevelTime);
}

void DavazuzevIvezaUsersClass::Describe(Description<DavazuzevIvezaUsersClass>& type) {
  using Self = DavazuzevIvezaUsersClass;
  type.Field("StartDate", &Self::StartDate)
      .Field("End30MinTime", &Self::End30MinTime)
      .Field("ResultTime", &Self::ResultTime)
      .Field("TotalMinutes", &Self::TotalMinutes)
      .Field("IsClaimed", &Self::IsClaimed)
      .Field("CurrentUser", &Self::CurrentUser)
      .Field("OpponentUser", &Self::OpponentUser);
}

void DavazuzevIveza_Scriptable::Describe(Description<DavazuzevIveza_Scriptable>& type) {
  using Self = DavazuzevIveza_Scriptable;
  type.Field("FreeStartEventReward", &Self::FreeStartEventReward)
      .Field("EventRewardsList", &Self::EventRewardsList)
      .Field("PlayBackTimerTime", &Self::PlayBackTimerTime);
}

void MatchMaking::Describe(Description<MatchMaking>& type) {
  type.Field("StartDate", &MatchMaking::StartDate)
      .Field("Current_UserId", &MatchMaking::Current_UserId)
      .Field("Current_StartLevel", &MatchMaking::Current_StartLevel)
      .Field("Opponent_UserId", &MatchMaking::Opponent_UserId)
      .Field("Opponent_StartLevel", &MatchMaking::Opponent_StartLevel);
}

namespace LightningStaticClass {

namespace {

constexpr char kOpenedInLevelScene[] = "IsOpenOnce_InLevelScene";
constexpr char kOpenedInLevelSceneAt[] = "_Date";
constexpr char kOpenedInGamePlayScene[] = "IsOpenOnce_InGamePlayScene";

}  // namespace

int64_t StoredTicks(std::string_view key) {
  const std::string text = SPrefs::GetString(key);
  int64_t ticks = 0;
  std::from_chars(text.data(), text.data() + text.size(), ticks);
  return ticks;
}

bool IsInDuelPeriod(int64_t ticks) {
  return CheckEventActivateDeActivate::CheckEvent_LastupdateTime(DBKeys::DavazuzevIvezaEvent, ticks);
}

std::optional<MatchMaking> GetMatchMaking_FromJson(std::string_view text) { return Json::Read<MatchMaking>(text); }

bool IsOpenOnceInLevelScene() {
  if (!SPrefs::HasKey(kOpenedInLevelSceneAt)) return SPrefs::GetBool(kOpenedInLevelScene);
  return IsInDuelPeriod(StoredTicks(kOpenedInLevelSceneAt));
}

void SetIsOpenOnceInLevelScene(bool value) {
  SPrefs::SetBool(kOpenedInLevelScene, value);
  SPrefs::SetString(kOpenedInLevelSceneAt, Concat(GameUtilities::Now().Ticks()));
}

void DeleteIsOpenOnceInLevelScene() { SPrefs::DeleteKey(kOpenedInLevelScene); }

bool IsOpenOnceInGamePlayScene() { return SPrefs::GetBool(kOpenedInGamePlayScene); }
void SetIsOpenOnceInGamePlayScene(bool value) { SPrefs::SetBool(kOpenedInGamePlayScene, value); }
void DeleteIsOpenOnceInGamePlayScene() { SPrefs::DeleteKey(kOpenedInGamePlayScene); }

}  // namespace LightningStaticClass
